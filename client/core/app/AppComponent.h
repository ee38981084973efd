#pragma once
#include "client/core/app/GameApp.h"
#include "engine/base/Singleton.h"

/// The one component of its class, on an object of its own below the application's root. Made on first use, and anew
/// after it was destroyed.
template <class T>
T& AppComponent(std::string objectName)
{
    struct Place {
        Ref<T> m_component;
    };
    Ref<T>& component = Single<Place>().m_component;
    if (!component)
        component = &SceneObject::Create(std::move(objectName), &Quovella::GameApp::Singleton().Object()).template Add<T>();
    return *component;
}
