#pragma once
#include <span>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Life.h"

/// COMPONENT(Class), in the class's .cpp file, lets templates, scripts and copies find the class by its name.
#define COMPONENT(Class) COMPONENT_KIND(Class, 0)
#define COMPONENT_KIND(Class, Id)                                                                                                \
    static constinit const engine::Kind kKindOf##Class __attribute__((section("kinds"), used)) = {                               \
        #Class, []() -> engine::Component* { return new Class; }, &typeid(Class), static_cast<int>(Id)};

/// SETTINGS(a, b, c): the members that a template may set and a copy takes over.
#define SETTINGS(...)                                                                                                            \
    void Settings(engine::Archive& archive_) override { archive_.Record(#__VA_ARGS__, __VA_ARGS__); }

/// The same for a class whose base has settings of its own.
#define MORE_SETTINGS(Base, ...)                                                                                                 \
    void Settings(engine::Archive& archive_) override                                                                            \
    {                                                                                                                            \
        Base::Settings(archive_);                                                                                                \
        archive_.Record(#__VA_ARGS__, __VA_ARGS__);                                                                              \
    }

/// WIDGET(UIInput, m_input) declares the member, its place in the template and the script's view of it. The type is a
/// component or SceneObject.
#define WIDGET(Type, name)                                                                                                       \
    engine::Bound<Type> name { *this, #name }
/// A member that a layout may leave out. The code tests it before it uses it.
#define OPTIONAL_WIDGET(Type, name)                                                                                              \
    engine::Bound<Type> name { *this, #name, true }
#define WIDGETS(Type, name, count)                                                                                               \
    engine::BoundList<Type> name { *this, #name, count }

namespace engine {

class BoundBase;
class Component;
class SceneObject;
void Destroy(Component* component);

/// What a component class is called and how one is made. Windows add their identifier.
struct alignas(32) Kind {
    const char* m_name;
    Component* (*m_make)();
    const std::type_info* m_type;
    int m_id;

    static std::span<const Kind> All();
    static const Kind* Find(std::string_view name);
    static const Kind* Find(const std::type_info& type);
    static const Kind* FindById(int id); // of a window; null for 0
};

/// A piece of behaviour on a scene object.
///
/// Awake runs inside Add or Instantiate when the object is active, else at its first activation; then OnEnable;
/// Start once, before the first frame in which it is active. OnDisable and OnDestroy run before anything is freed.
class Component : public Owner {
public:
    ~Component() override;

    SceneObject& Object() const { return *m_object; }

    bool IsEnabled() const { return m_isEnabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const; // enabled, on an object active in the whole tree

    /// Work that shall end whenever the component stops being active.
    Lifetime& ActiveLife() { return m_active; }

    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void FixedUpdate() { m_steps &= ~kFixed; } // a step that is not overridden is not called again
    virtual void Update() { m_steps &= ~kUpdate; }
    virtual void LateUpdate() { m_steps &= ~kLate; }
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnApplicationPause(bool) {}
    virtual void OnApplicationFocus(bool) {}

    /// Late steps run by this number: modules 0, followers 100, inverse kinematics 200, spring bones 300,
    /// cameras 400, lights 500, plates and widgets tied to scene points 600.
    virtual int LateOrder() const { return 0; }

    virtual void Settings(Archive&) {}
    /// Called after settings or bindings were changed from outside: by a template, a script or a copy.
    virtual void OnSettings() {}

    /// Calls an operation by the name that templates and platform callbacks use; false when there is no such operation.
    virtual bool Receive(std::string_view /*operation*/, std::string_view /*argument*/) { return false; }

    const std::vector<BoundBase*>& Bindings() const { return m_bindings; }

private:
    friend class BoundBase;
    friend class Scene;
    friend class SceneObject;
    friend void Destroy(Component* component);

    static constexpr u8 kFixed = 1, kUpdate = 2, kLate = 4;

    void Refresh(); // runs the hooks that its activity now asks for
    void Perish();

    SceneObject* m_object = nullptr;
    Lifetime m_active;
    std::vector<BoundBase*> m_bindings;
    bool m_isEnabled = true;
    bool m_isAwake = false;
    bool m_wasEnabled = false; // OnEnable has run and OnDisable not yet
    bool m_isStarted = false;
    bool m_isGone = false;
    u8 m_steps = kFixed | kUpdate | kLate;
};

/// A member that a template fills.
class BoundBase {
public:
    BoundBase(Component& owner, const char* name, bool isOptional = false);
    BoundBase(const BoundBase&) = delete;
    virtual ~BoundBase() = default;

    const char* Name() const { return m_name; }
    bool IsOptional() const { return m_isOptional; }
    /// How many places there are to fill, and the name of each below the component's object.
    virtual int Count() const { return 1; }
    virtual std::string PlaceName(int /*index*/) const { return m_name; }

    // Bind, BoundOwner and Type are compiled for each bound type, in very many files; the rest once, in Component.cpp.

    /// Takes what it wants from the object; false when that is not there.
    virtual bool Bind(int index, SceneObject& object) = 0;
    virtual Owner* BoundOwner(int index) const = 0; // the member's value, for scripts
    bool IsBound(int index) const { return BoundOwner(index); }
    SceneObject* BoundObject(int index) const;
    /// Puts what it wants onto an object that was made for it.
    void Make(int index, SceneObject& object);

protected:
    virtual const std::type_info& Type() const = 0;
    [[noreturn]] void ThrowUnbound() const;

    Component& m_owner;
    const char* m_name;
    bool m_isOptional;
};

} // namespace engine
