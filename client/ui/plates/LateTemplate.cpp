/*
 * Builds a usable component before its template exists and later merges the template's look into
 * it. MakePlain makes an object with bare widgets; Furnish makes a second plain one as a
 * yardstick, copies the template in and puts the bound widgets in the place of their counterparts.
 * A setting that differs from the yardstick counts as set meanwhile and wins over the template's.
 */
#include "client/ui/plates/LateTemplate.h"

#include <nlohmann/json.hpp>

#include "engine/ui/UILabel.h"

namespace {

Json SettingsOf(Component& component)
{
    Json settings = Json::object();
    JsonWriter writer(settings);
    component.Settings(writer);
    return settings;
}

void Set(Component& component, const Json& settings)
{
    JsonReader reader(settings);
    component.Settings(reader);
    component.OnSettings();
}

Component* Twin(const SceneObject& object, const Component& component)
{
    // The types must match exactly; a derived component is no twin.
    for (const Own<Component>& other : object.Components())
        if (typeid(*other) == typeid(component))
            return other.get();
    return nullptr;
}

/// The settings that differ between what was made and what it is now.
Json Changes(const SceneObject& made, Component& now)
{
    Json changes = SettingsOf(now);
    Component* untouched = Twin(made, now);
    const Json before = untouched ? SettingsOf(*untouched) : Json::object();
    // A setting still equal to the plain one is dropped, so the template decides it. If the text
    // was set but the font size was not, just the text is left.
    for (const auto& [name, value] : before.items())
        if (changes[name] == value)
            changes.erase(name);
    return changes;
}

/// The widget takes the place of the template's one, with its components and what lies below it.
void TakePlace(SceneObject& widget, const SceneObject& made, SceneObject& original)
{
    for (const Own<Component>& look : original.Components()) {
        Component* own = Twin(widget, *look);
        const Json changes = own ? Changes(made, *own) : Json::object();
        const Kind* kind = Kind::Find(typeid(*look));
        // A component that only the template has is made new and takes the template's settings
        // whole, because changes is empty.
        if (!own && kind)
            own = &widget.Add(*kind->m_make());
        if (!own)
            continue;
        // The template's settings come first and the changes overwrite them by name.
        Json settings = SettingsOf(*look);
        settings.update(changes);
        Set(*own, settings);
    }
    if (widget.LocalPosition() == made.LocalPosition())
        widget.SetLocalPosition(original.LocalPosition());
    if (widget.LocalScale() == made.LocalScale())
        widget.SetLocalScale(original.LocalScale());
    // Bound widgets may lie inside one another: a replaced parent hands its children on, so either
    // order of replacement works.
    for (SceneObject* child : original.Children())
        child->SetParent(&widget, Keep::Local);
    const int place = original.SiblingIndex();
    widget.SetParent(original.Parent(), Keep::Local);
    widget.SetSiblingIndex(place);
    Destroy(&original);
}

} // namespace

Component& MakePlain(const Kind& kind, SceneObject& parent)
{
    SceneObject& object = SceneObject::Create(kind.m_name, &parent);
    object.SetActive(false);
    Component& component = object.Add(*kind.m_make());
    for (BoundBase* binding : component.Bindings())
        for (int i = 0; i < binding->Count(); ++i) {
            SceneObject& widget = SceneObject::Create(binding->PlaceName(i), &object);
            binding->Make(i, widget);
            if (UILabel* label = widget.Get<UILabel>())
                label->m_overflow = Overflow::ResizeFreely;
        }
    return component;
}

void Furnish(Component& component, const Template& original)
{
    SceneObject& object = component.Object();
    const bool isActive = object.ActiveSelf();
    object.SetActive(false); // so that nothing of the template wakes on its own
    Component& made = MakePlain(*Kind::Find(typeid(component)), object);
    SceneObject& look = Instantiate(original, &object);
    // Both components are of one type, so the same index means the same binding.
    if (const Component* twin = Twin(look, component))
        for (std::size_t at = 0; at < component.Bindings().size(); ++at)
            for (int i = 0; i < component.Bindings()[at]->Count(); ++i) {
                SceneObject* widget = component.Bindings()[at]->BoundObject(i);
                SceneObject* place = twin->Bindings()[at]->BoundObject(i);
                if (widget && place)
                    TakePlace(*widget, *made.Bindings()[at]->BoundObject(i), *place);
            }
    // The rest of the copy, with the widgets now placed in it, moves over before its holder is
    // destroyed.
    for (SceneObject* child : look.Children())
        child->SetParent(&object, Keep::Local);
    Destroy(&look);
    Destroy(&made.Object());
    object.SetActive(isActive);
}
