/*
 * Creates red dots under a parent and shows or hides them by a condition. The Create that takes a
 * SceneObject does the work; the others call it, directly or through one another, and then set
 * scale, sprite or anchor. Refresh decides whether the dot shows.
 */
#include "client/reddots/LittleRedPoint.h"

#include "client/unlock/FuncOpenManager.h"
#include "engine/ui/UIWidget.h"

namespace {

// Sits on the widget's object and owns the dot. It also marks that object, so that Create can
// recognise an earlier dot among the parent's children.
struct RedDotKeeper : Component {
    Own<LittleRedPoint> m_point;
};

} // namespace

LittleRedPoint::LittleRedPoint(eFuncOpenKey key, Condition condition, LittleRedPointWidget& widget)
    : m_systemType(key), m_condition(std::move(condition)), m_ui(&widget)
{}

LittleRedPoint* LittleRedPoint::Create(
    eFuncOpenKey key, SceneObject& parent, Condition condition, i32 depth, const Vec3& position)
{
    if (!condition)
        throw std::invalid_argument("a red dot needs a condition");
    // This happens before the new widget is made, so a null result does not mean that the earlier
    // dot was kept.
    for (SceneObject* child : parent.Children())
        if (child->Get<RedDotKeeper>())
            Destroy(child);
    LittleRedPointWidget* widget = LittleRedPointWidget::Create(parent, depth, position);
    if (!widget)
        return nullptr;
    // The keeper owns the dot; the caller gets a pointer that it must not delete.
    return (widget->Object().Add<RedDotKeeper>().m_point = New<LittleRedPoint>(key, std::move(condition), *widget)).get();
}

LittleRedPoint* LittleRedPoint::Create(
    eFuncOpenKey key, UIWidget& parent, Condition condition, const Vec3& position, const Vec3& scale)
{
    LittleRedPoint* dot = Create(key, parent.Object(), std::move(condition), parent.m_depth + 1, position);
    if (dot)
        dot->m_ui->SetScale(scale);
    return dot;
}

LittleRedPoint* LittleRedPoint::Create(
    eFuncOpenKey key, UIWidget& parent, Condition condition, const Vec3& position, std::string_view spriteName)
{
    LittleRedPoint* dot = Create(key, parent, std::move(condition), position);
    if (dot)
        dot->m_ui->SetSprite(spriteName);
    return dot;
}

LittleRedPoint* LittleRedPoint::Create(
    eFuncOpenKey key, UIWidget& parent, Condition condition, Location location, const Vec3& offset)
{
    LittleRedPoint* dot = Create(key, parent, std::move(condition), offset);
    if (dot)
        dot->m_ui->SetAnchor(parent, location, offset);
    return dot;
}

void LittleRedPoint::Refresh()
{
    // Under an inactive parent the condition is not asked and the dot keeps its last state. The
    // condition is also not called while the function is closed.
    if (m_ui && m_ui->Object().Parent()->IsActive())
        m_ui->SetIsShow(FuncOpenManager::IsEnabled(m_systemType) && m_condition());
}
