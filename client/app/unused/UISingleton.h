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

/// One that is made when it is missing, and that ends with its scene. It hears of both moments.
template <class T>
class UISceneSingleton : public Component {
public:
    static T& Instance()
    {
        Place& place = Single<Place>();
        if (!place.m_instance) {
            const Kind* kind = Kind::Find(typeid(T));
            place.m_instance = &SceneObject::Create(kind ? kind->m_name : typeid(T).name()).template Add<T>();
            place.m_instance->m_isInstance = true;
            place.m_instance->OnInstantiated();
        }
        return *place.m_instance;
    }

    virtual void OnInstantiated() {}
    virtual void OnDestroyed() {}

    /// The end of any component of the class ends the instance too.
    void OnDestroy() override
    {
        if (m_isInstance)
            OnDestroyed();
        else
            Destroy(Single<Place>().m_instance.Get());
    }

private:
    struct Place {
        Ref<T> m_instance;
    };

    bool m_isInstance = false;
};

} // namespace DravikUISystem
