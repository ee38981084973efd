#pragma once
#include "client/core/Core.h"
#include "engine/base/Singleton.h"
#include "engine/scene/Scene.h"

namespace DravikUISystem {

/// A component with one globally reachable instance: class X : public UISingleton<X>. It lives as long as its scene.
template <class T>
class UISingleton : public Component {
public:
    static T* Instance() { return Single<Place>().m_instance.Get(); } // null before CreateInstance
    static T* CreateInstance() // looks for it in the scene
    {
        Ref<T>& instance = Single<Place>().m_instance;
        if (!instance)
            instance = Single<Scene>().FindComponent<T>();
        return instance.Get();
    }

    void OnDestroy() override { Single<Place>().m_instance = nullptr; } // whichever of them it is

private:
    struct Place {
        Ref<T> m_instance;
    };
};

/// The same for one that is made when it is missing, and that outlives its scene.
template <class T>
class UIPermanentSingleton : public Component {
public:
    static T& Instance()
    {
        Ref<T>& instance = Single<Place>().m_instance;
        if (!instance)
            instance = Single<Scene>().FindComponent<T>();
        if (!instance) {
            const Kind* kind = Kind::Find(typeid(T));
            SceneObject& object = SceneObject::Create(kind ? kind->m_name : typeid(T).name());
            object.KeepOnSceneLoad();
            instance = &object.Add<T>();
        }
        return *instance;
    }
    static bool HasInstance() { return static_cast<bool>(Single<Place>().m_instance); }

    void OnDestroy() override { Destroy(std::exchange(Single<Place>().m_instance, nullptr).Get()); } // whichever of them it is

private:
    struct Place {
        Ref<T> m_instance;
    };
};

} // namespace DravikUISystem
