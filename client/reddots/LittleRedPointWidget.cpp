/*
 * Makes a small mark that sits on a widget and ties an animation to its visibility. Create clones
 * the template hidden; SetAnchor stores a widget, and Update then keeps the mark on its corner.
 * OnEnable starts the runner found on the parent.
 */
#include "client/reddots/LittleRedPointWidget.h"

#include "client/ui/animation/ActionRunner.h"
#include "engine/scene/Template.h"
#include "engine/ui/UISprite.h"

COMPONENT(LittleRedPointWidget)

namespace {

/// The depths of a layout grow from widget to widget, so those in a large window lie above the depth that a caller asks for.
i32 AboveAllIn(const SceneObject& parent, i32 depth)
{
    for (const UIWidget* widget : parent.AllBelow<UIWidget>(Inactive::Include))
        depth = std::max(depth, widget->m_depth + 1);
    return depth;
}

} // namespace

LittleRedPointWidget* LittleRedPointWidget::Create(SceneObject& parent, i32 depth, const Vec3& position)
{
    const Shared<const engine::Template> original = Template();
    if (!original)
        return nullptr;
    // Measured before the clone becomes a child, or its own widgets would raise the depth too.
    // With widgets at 3 and 7 and an asked depth of 5, the result is 8.
    depth = AboveAllIn(parent, depth);
    SceneObject& object = Instantiate(*original, &parent);
    object.SetActive(false);
    object.SetName("[LittleRedPoint]");
    object.SetLayerOfTree(parent.Layer());
    LittleRedPointWidget& dot = object.Need<LittleRedPointWidget>();
    dot.m_anim = parent.Get<UIAnimation::Actions::ActionRunner>();
    dot.SetDepth(depth);
    dot.SetPos(position);
    return &dot;
}

Vec3 LittleRedPointWidget::GetPos(const UIWidget& parent, Location location)
{
    const float x = static_cast<float>(parent.m_width) / 2, y = static_cast<float>(parent.m_height) / 2;
    switch (location) {
    case Location::LeftTop: return {-x, y, 0};
    case Location::RightTop: return {x, y, 0};
    case Location::LeftBottom: return {-x, -y, 0};
    case Location::RightBottom: return {x, -y, 0};
    case Location::Center: return {};
    }
    throw std::logic_error(Format("Unknown pos: {0}", static_cast<i32>(location)));
}

UISprite& LittleRedPointWidget::Icon() const { return *Ref<UISprite>(Object().GetBelow<UISprite>(Inactive::Include)); }
void LittleRedPointWidget::SetSprite(std::string_view name) { Icon().SetSprite(name); }

void LittleRedPointWidget::SetDepth(i32 depth)
{
    // Taken before the loop, which moves the icon too. For a depth of 10, an icon at 2 and a layer
    // at 3 shift by 8 to 10 and 11.
    const i32 shift = depth - Icon().m_depth;
    for (UIWidget* layer : Object().AllBelow<UIWidget>(Inactive::Include))
        layer->SetDepth(layer->m_depth + shift);
}

void LittleRedPointWidget::SetAnchor(UIWidget& parent, Location location, const Vec3& offset)
{
    m_parent = &parent;
    m_location = location;
    m_offset = offset;
    Update();
}

void LittleRedPointWidget::SetIsShow(bool value)
{
    // The runner sits on the parent and would go on after the dot is hidden, so it stops first.
    if (!value && IsShow() && m_anim)
        m_anim->Stop();
    UI_BaseWidget::SetIsShow(value);
}

void LittleRedPointWidget::OnEnable()
{
    if (!m_anim)
        return;
    m_anim->Stop();
    m_anim->Run();
}

void LittleRedPointWidget::Update()
{
    // Without an anchor the dot stays where SetPos put it; with one, the next Update overrides
    // SetPos.
    if (m_parent)
        SetPos(GetPos(*m_parent, m_location) + m_offset);
}
