#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Template;

enum class Inactive : bool { Skip, Include };
enum class Keep : bool { Local, World };

/// A node of the scene: a name, a place, components and children. The order and the names of children are data.
class SceneObject final : public Owner {
public:
    explicit SceneObject(std::string name = {});
    ~SceneObject() override;

    /// A new object at the end of the parent's children, or of the scene's roots.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int Layer() const { return m_layer; } // 0 to 31
    void SetLayer(int layer) { m_layer = layer; }
    void SetLayerOfTree(int layer);

    // Tree
    SceneObject* Parent() const { return m_parent; }
    void SetParent(SceneObject* parent, Keep keep = Keep::World);
    int ChildCount() const { return static_cast<int>(m_children.size()); }
    SceneObject& ChildAt(int index) const; // an error when there is none
    std::vector<SceneObject*> Children() const; // a copy: the tree may change while it is walked
    SceneObject* Child(std::string_view path) const; // "name" or "a/b/c", one level each; null if missing
    SceneObject* FindBelow(std::string_view name) const; // anywhere below, nearest levels first
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsBelow(const SceneObject& other) const; // or the same
    std::string Path() const;

    /// Survives the loading of another scene, with everything below it.
    void KeepOnSceneLoad() { m_isKept = true; }
    bool IsKeptOnSceneLoad() const { return m_isKept; }

    // Activity
    bool ActiveSelf() const { return m_isActive; }
    bool IsActive() const; // it and all its parents
    void SetActive(bool active);

    // Place. Angles are degrees around x, y and z; z turns first, then x, then y.
    const Vec3& LocalPosition() const { return m_position; }
    const Quat& LocalRotation() const { return m_rotation; }
    const Vec3& LocalScale() const { return m_scale; }
    Vec3 LocalAngles() const;
    void SetLocalPosition(const Vec3& position);
    void SetLocalRotation(const Quat& rotation);
    void SetLocalAngles(const Vec3& degrees);
    void SetLocalScale(const Vec3& scale);
    Vec3 Position() const;
    Quat Rotation() const;
    Vec3 Scale() const;
    void SetPosition(const Vec3& position);
    void SetRotation(const Quat& rotation);
    Vec3 ToWorld(const Vec3& localPoint) const;
    Vec3 ToLocal(const Vec3& worldPoint) const;
    const glm::mat4& WorldMatrix() const;
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    /// Increases whenever the transform of the object or of a parent changes; renderers compare it.
    u64 PlaceVersion() const;

    // Components. Look-ups take any base class or interface.
    template <class T>
    T& Add()
    {
        return static_cast<T&>(Add(*new T));
    }
    Component& Add(Component& made);
    Component* Add(std::string_view kind); // by name; null, and a log line, when unknown
    const std::vector<Own<Component>>& Components() const { return m_components; }

    template <class T>
    T* Get() const
    {
        for (const Own<Component>& component : m_components)
            if (T* found = dynamic_cast<T*>(component.get()))
                return found;
        return nullptr;
    }
    template <class T>
    T& Need() // adds one when there is none
    {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    T* GetBelow(Inactive inactive = Inactive::Skip) const // it and everything below, itself first
    {
        T* found = nullptr;
        Walk(inactive, [&](const SceneObject& object) { return !(found = object.Get<T>()); });
        return found;
    }
    template <class T>
    std::vector<T*> AllBelow(Inactive inactive = Inactive::Skip) const
    {
        std::vector<T*> all;
        Walk(inactive, [&](const SceneObject& object) {
            for (const Own<Component>& component : object.m_components)
                if (T* found = dynamic_cast<T*>(component.get()))
                    all.push_back(found);
            return true;
        });
        return all;
    }
    template <class T>
    T* GetAbove() const // it and its parents
    {
        for (const SceneObject* at = this; at; at = at->m_parent)
            if (T* found = at->Get<T>())
                return found;
        return nullptr;
    }

    /// Visits this object and all below, parents first, until the visitor answers false.
    bool Walk(Inactive inactive, const std::function<bool(const SceneObject&)>& visit) const;
    bool Walk(Inactive inactive, const std::function<bool(SceneObject&)>& visit);

    /// Calls an operation by name on each component that has it.
    bool Send(std::string_view operation, std::string_view argument = {});

private:
    friend class Component;
    friend class Scene;
    friend void Destroy(SceneObject* object);
    friend void Destroy(Component* component);

    template <class Object>
    static bool WalkFrom(Object& object, Inactive inactive, const std::function<bool(Object&)>& visit);

    std::vector<Own<SceneObject>>& Siblings() const;
    Own<SceneObject> TakeOut();
    void LeaveTree();
    void RefreshTree();
    void Touch();
    void Perish();

    std::string m_name;
    std::string m_tag;
    SceneObject* m_parent = nullptr;
    std::vector<Own<SceneObject>> m_children;
    std::vector<Own<Component>> m_components;
    Vec3 m_position{0};
    Quat m_rotation{1, 0, 0, 0};
    Vec3 m_scale{1};
    mutable glm::mat4 m_world{1};
    mutable u64 m_worldVersion = 0;
    u64 m_placeVersion = 1;
    int m_layer = 0;
    bool m_isActive = true;
    bool m_isKept = false;
    bool m_isGone = false;
};

/// Removes the object or the component at once and frees its memory at the end of the frame. Null is ignored.
void Destroy(SceneObject* object);
void Destroy(Component* component);

/// A member bound to one component of type T, or to an object when T is SceneObject.
template <class T>
class Bound : public BoundBase, public Ref<T> {
public:
    using BoundBase::BoundBase;
    using Ref<T>::operator bool;

    Bound& operator=(T* other)
    {
        Ref<T>::operator=(Ref<T>(other));
        return *this;
    }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (Ref<T>::operator==(nullptr) && !m_wasBound)
            ThrowUnbound();
        return Ref<T>::operator*();
    }

    bool Bind(int, SceneObject& object) override
    {
        if constexpr (std::is_same_v<T, SceneObject>)
            *this = &object;
        else
            *this = object.template Get<T>();
        return m_wasBound = static_cast<bool>(*this);
    }
    Owner* BoundOwner(int) const override { return this->Get(); }

private:
    const std::type_info& Type() const override { return typeid(T); }

    bool m_wasBound = false;
};

/// A fixed row of such members: m_stars0, m_stars1 …
template <class T>
class BoundList : public BoundBase {
public:
    BoundList(Component& owner, const char* name, int count) : BoundBase(owner, name), m_members(static_cast<std::size_t>(count))
    {}

    T& operator[](int index) const { return *m_members.at(static_cast<std::size_t>(index)); }
    T* Get(int index) const { return index >= 0 && index < Count() ? m_members[static_cast<std::size_t>(index)].Get() : nullptr; }
    auto begin() const { return m_members.begin(); }
    auto end() const { return m_members.end(); }
    int size() const { return Count(); }

    int Count() const override { return static_cast<int>(m_members.size()); }
    std::string PlaceName(int index) const override { return m_name + std::to_string(index); }
    bool Bind(int index, SceneObject& object) override
    {
        Ref<T>& member = m_members.at(static_cast<std::size_t>(index));
        if constexpr (std::is_same_v<T, SceneObject>)
            member = &object;
        else
            member = object.template Get<T>();
        return static_cast<bool>(member);
    }
    Owner* BoundOwner(int index) const override { return m_members.at(static_cast<std::size_t>(index)).Get(); }

private:
    const std::type_info& Type() const override { return typeid(T); }

    std::vector<Ref<T>> m_members;
};

} // namespace engine
