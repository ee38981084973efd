/*
 * Holds the tree of objects together: an object is owned by its parent's m_children or, without a
 * parent, by the scene's m_roots, and Siblings picks the list. Moving and destroying both begin
 * with TakeOut, which hands that ownership over. Changes of place only raise a version through
 * Touch, and WorldMatrix recomputes when it is next asked. Changes of activity or parent run down
 * the branch through RefreshTree. Destroy works in two stages: the branch leaves the tree at once,
 * while its memory goes to the Loop until the end of the frame, and Perish then ends what is left.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <deque>

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/euler_angles.hpp>

#include "engine/base/Log.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

/// Counts the changes of all objects' places, so that the latest one of a branch tells whether anything in it changed,
/// also after the branch went to another parent.
struct PlaceChanges {
    // Starts at 1 like m_placeVersion, while m_worldVersion starts at 0, so the first WorldMatrix
    // of a new object is computed and not taken from the cache.
    u64 m_count = 1;
};

} // namespace

SceneObject::SceneObject(std::string name) : m_name(std::move(name)) {}

// Perish runs here while the components and children still exist. Their own destructors come to it
// again later, and m_isGone turns that second call away.
SceneObject::~SceneObject() { Perish(); }

SceneObject& SceneObject::Create(std::string name, SceneObject* parent)
{
    Own<SceneObject> made = New<SceneObject>(std::move(name));
    SceneObject& object = *made;
    // Siblings() chooses its list by m_parent, so the parent must be set first.
    object.m_parent = parent;
    object.Siblings().push_back(std::move(made));
    return object;
}

void SceneObject::SetLayerOfTree(int layer)
{
    m_layer = layer;
    for (const Own<SceneObject>& child : m_children)
        child->SetLayerOfTree(layer);
}

// ---- Tree

std::vector<Own<SceneObject>>& SceneObject::Siblings() const { return m_parent ? m_parent->m_children : Single<Scene>().m_roots; }

// Gives up the owning pointer; the object ends with the result unless the caller puts it
// somewhere. It is empty when the list does not hold the object, as after an earlier TakeOut.
// m_parent stays as it was.
Own<SceneObject> SceneObject::TakeOut()
{
    std::vector<Own<SceneObject>>& siblings = Siblings();
    const auto found = std::ranges::find(siblings, this, [](const Own<SceneObject>& object) { return object.get(); });
    if (found == siblings.end())
        return {};
    Own<SceneObject> self = std::move(*found);
    siblings.erase(found);
    return self;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep)
{
    if (parent == m_parent)
        return;
    // IsBelow counts the object itself, so hanging it below itself is refused along with any of
    // its descendants. Such a ring would make every walk up the parents endless.
    if (parent && parent->IsBelow(*this))
        throw std::logic_error(Format("'{0}' cannot hang below itself", m_name));
    // The world place must be read before m_parent changes, since all three are worked out through
    // the parents.
    const Vec3 position = Position();
    const Quat rotation = Rotation();
    const Vec3 scale = Scale();
    Own<SceneObject> self = TakeOut();
    if (!self)
        throw Gone(Format("'{0}' was moved after its end", m_name));
    m_parent = parent;
    Siblings().push_back(std::move(self));
    // Needed for Keep::Local as well: the local values stay, but under another parent they mean
    // another place in the world.
    Touch();
    if (keep == Keep::World) {
        SetPosition(position);
        SetRotation(rotation);
        // Divides the old world scale by the new parent's, axis by axis: 6 under a parent of 2
        // becomes 3. Where the parent's is 0, the world value is taken over undivided.
        const Vec3 above = parent ? parent->Scale() : Vec3(1);
        const auto ratio = [](float mine, float theirs) { return theirs != 0 ? mine / theirs : mine; };
        SetLocalScale({ratio(scale.x, above.x), ratio(scale.y, above.y), ratio(scale.z, above.z)});
    }
    // The new parents may be active where the old ones were not, or the other way round.
    RefreshTree();
}

// A negative index becomes a huge unsigned one, so at() throws for it too.
SceneObject& SceneObject::ChildAt(int index) const { return *m_children.at(static_cast<std::size_t>(index)); }

std::vector<SceneObject*> SceneObject::Children() const
{
    std::vector<SceneObject*> children;
    children.reserve(m_children.size());
    for (const Own<SceneObject>& child : m_children)
        children.push_back(child.get());
    return children;
}

SceneObject* SceneObject::Child(std::string_view path) const
{
    // A name may itself hold a slash; the longest match of a whole name wins.
    for (const Own<SceneObject>& child : m_children)
        if (child->m_name == path)
            return child.get();
    // Splits at each slash in turn, the shortest head first: "a/b/c" tries "a" with "b/c", then
    // "a/b" with "c". A child whose head fits but whose rest is missing does not end the search,
    // so a sibling of the same name gets its chance.
    for (std::size_t slash = path.find('/'); slash != std::string_view::npos; slash = path.find('/', slash + 1))
        for (const Own<SceneObject>& child : m_children)
            if (child->m_name == path.substr(0, slash))
                if (SceneObject* found = child->Child(path.substr(slash + 1)))
                    return found;
    return nullptr;
}

SceneObject* SceneObject::FindBelow(std::string_view name) const
{
    // A queue gives the order by levels. The object itself is not compared, and inactive ones are
    // found too.
    std::deque<const SceneObject*> level{this};
    while (!level.empty()) {
        for (const Own<SceneObject>& child : level.front()->m_children) {
            if (child->m_name == name)
                return child.get();
            level.push_back(child.get());
        }
        level.pop_front();
    }
    return nullptr;
}

int SceneObject::SiblingIndex() const
{
    const std::vector<Own<SceneObject>>& siblings = Siblings();
    const auto found = std::ranges::find(siblings, this, [](const Own<SceneObject>& object) { return object.get(); });
    return found == siblings.end() ? -1 : static_cast<int>(found - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    Own<SceneObject> self = TakeOut();
    if (!self)
        return;
    std::vector<Own<SceneObject>>& siblings = Siblings();
    // The index counts in the list without this object: moving A to 1 in A, B, C gives B, A, C.
    // Values outside are clamped, so -1 means the front and 99 the end.
    siblings.insert(siblings.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(siblings)), std::move(self));
}

bool SceneObject::IsBelow(const SceneObject& other) const
{
    for (const SceneObject* at = this; at; at = at->m_parent)
        if (at == &other)
            return true;
    return false;
}

std::string SceneObject::Path() const { return m_parent ? m_parent->Path() + "/" + m_name : m_name; }

// The answer true means go on, so a skipped inactive branch answers true and its siblings are
// still visited. The start object is tested by its own flag alone, not by its parents'. The lists
// of children are walked directly, so a visitor must not add, move or remove objects in them.
template <class Object>
/* static */ bool SceneObject::WalkFrom(Object& object, Inactive inactive, const std::function<bool(Object&)>& visit)
{
    if (inactive == Inactive::Skip && !object.m_isActive)
        return true;
    if (!visit(object))
        return false;
    return std::ranges::all_of(
        object.m_children, [&](const Own<SceneObject>& child) { return WalkFrom<Object>(*child, inactive, visit); });
}

bool SceneObject::Walk(Inactive inactive, const std::function<bool(const SceneObject&)>& visit) const
{
    return WalkFrom(*this, inactive, visit);
}

bool SceneObject::Walk(Inactive inactive, const std::function<bool(SceneObject&)>& visit)
{
    return WalkFrom(*this, inactive, visit);
}

bool SceneObject::Send(std::string_view operation, std::string_view argument)
{
    // A receiver may add or destroy components, so the loop goes over a copy of checked
    // references.
    std::vector<Ref<Component>> components;
    for (const Own<Component>& component : m_components)
        components.emplace_back(component.get());
    bool isReceived = false;
    // The |= always makes the call, so one receiver does not keep the operation from the next.
    for (const Ref<Component>& component : components)
        if (component)
            isReceived |= component->Receive(operation, argument);
    return isReceived;
}

// ---- Activity

bool SceneObject::IsActive() const
{
    for (const SceneObject* at = this; at; at = at->m_parent)
        if (!at->m_isActive || at->m_isGone)
            return false;
    return true;
}

void SceneObject::SetActive(bool active)
{
    if (std::exchange(m_isActive, active) != active)
        RefreshTree();
}

void SceneObject::RefreshTree()
{
    // Hooks may add, move and destroy: the walk holds checked references.
    std::vector<Ref<Component>> components;
    for (const Own<Component>& component : m_components)
        components.emplace_back(component.get());
    for (const Ref<Component>& component : components)
        if (component)
            component->Refresh();
    std::vector<Ref<SceneObject>> children;
    for (const Own<SceneObject>& child : m_children)
        children.emplace_back(child.get());
    // A child switched off itself was inactive before and stays so, whatever its parents do; its
    // branch needs no refresh.
    for (const Ref<SceneObject>& child : children)
        if (child && child->m_isActive)
            child->RefreshTree();
}

// ---- Place

Vec3 SceneObject::LocalAngles() const
{
    // Taking the matrix apart as Y, X, Z matches the order of turning, in which z acts first.
    float y = 0, x = 0, z = 0;
    glm::extractEulerAngleYXZ(glm::mat4_cast(m_rotation), y, x, z);
    const auto degrees = [](float angle) {
        // Negative angles are lifted by a full turn: -90 is given as 270.
        const float value = glm::degrees(angle);
        return value < 0 ? value + 360 : value;
    };
    return {degrees(x), degrees(y), degrees(z)};
}

void SceneObject::SetLocalPosition(const Vec3& position)
{
    m_position = position;
    Touch();
}

void SceneObject::SetLocalRotation(const Quat& rotation)
{
    m_rotation = rotation;
    Touch();
}

void SceneObject::SetLocalAngles(const Vec3& degrees) { SetLocalRotation(RotationOf(degrees)); }

void SceneObject::SetLocalScale(const Vec3& scale)
{
    m_scale = scale;
    Touch();
}

// The count is shared, so a new version is higher than all earlier ones. An object at 5 below a
// parent at 9 shows 9; moved below a parent at 3 it is touched, becomes 10, and its cached matrix
// is seen to be old.
void SceneObject::Touch() { m_placeVersion = ++Single<PlaceChanges>().m_count; }

u64 SceneObject::PlaceVersion() const { return m_parent ? std::max(m_placeVersion, m_parent->PlaceVersion()) : m_placeVersion; }

const glm::mat4& SceneObject::WorldMatrix() const
{
    const u64 version = PlaceVersion();
    if (version != m_worldVersion) {
        // Scale acts first, then rotation, then translation: with scale 2, no rotation and
        // position 5, a point at 1 lands at 7.
        const glm::mat4 local = glm::scale(glm::translate(glm::mat4(1), m_position) * glm::mat4_cast(m_rotation), m_scale);
        m_world = m_parent ? m_parent->WorldMatrix() * local : local;
        m_worldVersion = version;
    }
    return m_world;
}

Vec3 SceneObject::Position() const { return Vec3(WorldMatrix()[3]); }
Quat SceneObject::Rotation() const { return m_parent ? m_parent->Rotation() * m_rotation : m_rotation; }
// Scales are multiplied axis by axis, without regard to rotations between the levels.
Vec3 SceneObject::Scale() const { return m_parent ? m_parent->Scale() * m_scale : m_scale; }
Vec3 SceneObject::ToWorld(const Vec3& localPoint) const { return Vec3(WorldMatrix() * Vec4(localPoint, 1)); }
Vec3 SceneObject::ToLocal(const Vec3& worldPoint) const { return Vec3(glm::inverse(WorldMatrix()) * Vec4(worldPoint, 1)); }
void SceneObject::SetPosition(const Vec3& position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }
void SceneObject::SetRotation(const Quat& rotation)
{
    // Undoes the parent's rotation, so that Rotation(), which multiplies it back in front, returns
    // the one given.
    SetLocalRotation(m_parent ? glm::inverse(m_parent->Rotation()) * rotation : rotation);
}

// ---- Components

Component& SceneObject::Add(Component& made)
{
    m_components.emplace_back(&made);
    // Set before Refresh, whose hooks may ask the component for its object.
    made.m_object = this;
    made.Refresh();
    return made;
}

Component* SceneObject::Add(std::string_view kind)
{
    if (const Kind* found = Kind::Find(kind))
        return &Add(*found->m_make());
    Log::Error("'{0}' wants a component {1}, but there is no such class", m_name, kind);
    return nullptr;
}

// ---- End

void SceneObject::LeaveTree()
{
    Leave();
    for (const Own<Component>& component : m_components)
        component->Leave();
    for (const Own<SceneObject>& child : m_children)
        child->LeaveTree();
}

void SceneObject::Perish()
{
    if (std::exchange(m_isGone, true))
        return;
    // Sizes are read anew on each turn, because the end of one component may change the list.
    // Components go before children, and the object's own life ends last.
    for (std::size_t i = 0; i < m_components.size(); ++i)
        m_components[i]->Perish();
    for (std::size_t i = 0; i < m_children.size(); ++i)
        m_children[i]->Perish();
    m_life.End();
}

void Destroy(SceneObject* object)
{
    if (!object || object->m_isGone || object->Being().Now() != Life::State::Alive)
        return;
    Own<SceneObject> self = object->TakeOut();
    object->LeaveTree();
    // Empty for a root while Scene::BeforeEnd runs: the list being cleared there still owns it and
    // frees it.
    if (self)
        Single<Loop>().FreeAtEndOfFrame(std::move(self));
}

void Destroy(Component* component)
{
    if (!component || component->m_isGone || component->Being().Now() != Life::State::Alive)
        return;
    std::vector<Own<Component>>& siblings = component->m_object->m_components;
    const auto found = std::ranges::find(siblings, component, [](const Own<Component>& other) { return other.get(); });
    if (found == siblings.end())
        return;
    Own<Component> self = std::move(*found);
    siblings.erase(found);
    component->Leave();
    // Out of the object's list, the component is no longer reached by the object's Perish, so its
    // own is tied to the end of its life.
    component->GetLife().AtEnd([component] { component->Perish(); });
    Single<Loop>().FreeAtEndOfFrame(std::move(self));
}

} // namespace engine
