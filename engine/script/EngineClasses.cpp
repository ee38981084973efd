/*
 * Offers scene objects, components, widgets, the clock, localized texts and the log to scripts, as
 * rows that pair a C++ function with a dotted name. Index in Objects.cpp joins the readable name
 * of an object's class, a dot and the wanted key, and looks for a row of that name. It goes
 * through the bases as well, so a row for a base class also serves the classes derived from it.
 * The part before the last dot must therefore match the class's readable name exactly.
 */
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/script/Classes.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"

// What scripts need of the engine. Members that templates can set (label.m_text, sprite.m_color) need no row here.

namespace engine::script {

namespace {

/// By the class's name or that of one of its bases.
Component* ComponentNamed(SceneObject& object, std::string_view name)
{
    // Components are tried in the order the object holds them, and the first whose class, base or
    // part has the name is returned. typeid looks through the reference at what the component was
    // made as. A base's name can fit several components; the later ones are then not reached.
    for (const Own<Component>& component : object.Components())
        for (const Base& base : BasesOf(typeid(*component)))
            if (base.m_name == name)
                return component.get();
    // An unknown name and a component that is not there look the same to the caller: both give
    // null.
    return nullptr;
}

// A row whose name begins with Set does double duty. When a script assigns to a component's
// m_alpha and no recorded member takes the value, CallSetter looks for SetAlpha, so renaming
// UIWidget.SetAlpha would also break that assignment. Free functions such as ComponentNamed take
// the object as their first parameter, which is what a script's object:Get(name) passes. Create
// and Copy hand out the address of what their C++ functions return by reference.
SHOW_TO_SCRIPTS = {
    Show<[](std::string name, SceneObject* parent) { return &SceneObject::Create(std::move(name), parent); }>(
        "SceneObject.Create"),
    Show<[](std::string_view name) { return Single<Scene>().Find(name); }>("SceneObject.Find"),
    Show<[](SceneObject& object) { Destroy(&object); }>("SceneObject.Destroy"),
    Show<[](const SceneObject& object, SceneObject* parent) { return &Instantiate(object, parent); }>("SceneObject.Copy"),
    Show<&SceneObject::Name>("SceneObject.Name"),
    Show<&SceneObject::SetName>("SceneObject.SetName"),
    Show<&SceneObject::Path>("SceneObject.Path"),
    Show<&SceneObject::IsActive>("SceneObject.IsActive"),
    Show<&SceneObject::SetActive>("SceneObject.SetActive"),
    Show<&SceneObject::Parent>("SceneObject.Parent"),
    Show<[](SceneObject& object, SceneObject* parent) { object.SetParent(parent); }>("SceneObject.SetParent"),
    Show<&SceneObject::Children>("SceneObject.Children"),
    Show<&SceneObject::Child>("SceneObject.Child"),
    Show<&SceneObject::FindBelow>("SceneObject.FindBelow"),
    Show<&SceneObject::Position>("SceneObject.Position"),
    Show<&SceneObject::SetPosition>("SceneObject.SetPosition"),
    Show<&SceneObject::LocalPosition>("SceneObject.LocalPosition"),
    Show<&SceneObject::SetLocalPosition>("SceneObject.SetLocalPosition"),
    Show<&SceneObject::LocalAngles>("SceneObject.LocalAngles"),
    Show<&SceneObject::SetLocalAngles>("SceneObject.SetLocalAngles"),
    Show<&SceneObject::LocalScale>("SceneObject.LocalScale"),
    Show<&SceneObject::SetLocalScale>("SceneObject.SetLocalScale"),
    Show<&ComponentNamed>("SceneObject.Get"),
    Show<[](SceneObject& object, std::string_view name) { return object.Add(name); }>("SceneObject.Add"),

    Show<&Component::Object>("Component.Object"),
    Show<&Component::IsEnabled>("Component.IsEnabled"),
    Show<&Component::SetEnabled>("Component.SetEnabled"),
    Show<[](Component& component) { Destroy(&component); }>("Component.Destroy"),

    Show<&UIWidget::SetSize>("UIWidget.SetSize"),
    Show<&UIWidget::SetDepth>("UIWidget.SetDepth"),
    Show<&UIWidget::SetColor>("UIWidget.SetColor"),
    Show<&UIWidget::SetAlpha>("UIWidget.SetAlpha"),
    Show<&UILabel::Text>("UILabel.Text"),
    Show<&UILabel::SetText>("UILabel.SetText"),
    Show<&PlainText>("UILabel.PlainText"),
    Show<&UISprite::SetSprite>("UISprite.SetSprite"),
    Show<&UISprite::SetFillAmount>("UISprite.SetFillAmount"),
    Show<[](UIButton& button, Callback<SceneObject*> handler) { button.OnClick(std::move(handler)); }>("UIButton.OnClick"),
    Show<&UIButton::SetOn>("UIButton.SetOn"),
    Show<&UIToggle::Value>("UIToggle.Value"),
    Show<[](UIToggle& toggle, bool value) { toggle.Set(value); }>("UIToggle.Set"),
    Show<&UISlider::Value>("UISlider.Value"),
    Show<[](UISlider& slider, float value) { slider.Set(value); }>("UISlider.Set"),
    Show<&UIInput::Value>("UIInput.Value"),
    Show<&UIInput::SetValue>("UIInput.SetValue"),
    Show<&UIGrid::Reposition>("UIGrid.Reposition"),
    Show<&OnClick>("SceneObject.OnClick"),

    Show<&Clock::Time>("Clock.Time"),
    Show<&Clock::Delta>("Clock.Delta"),
    Show<&Clock::SinceStart>("Clock.SinceStart"),
    Show<[](std::string_view key) { return Localization::Get(key); }>("Localization.Get"),
    Show<[](const std::string& text) { Log::Write(LogLevel::Info, text); }>("Log.Info"),
    Show<[](const std::string& text) { Log::Write(LogLevel::Warning, text); }>("Log.Warning"),
    Show<[](const std::string& text) { Log::Write(LogLevel::Error, text); }>("Log.Error"),
};

} // namespace

} // namespace engine::script
