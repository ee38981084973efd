/*
 * Floats a number upwards from a given point and reports its arrival. RefreshVal sets text, start
 * and goal and starts the tweens; Update compares the object's position with the goal and
 * broadcasts the label once it is near.
 */
#include "client/ui/message/labels/LabelCtrl.h"

#include "client/ui/helpers/WidgetUtil.h"
#include "client/ui/message/MessageEvents.h"

namespace Modules::UI {

COMPONENT(LabelCtrl)

namespace {

constexpr Vec3 kWay{0, 50, 0};
constexpr float kNear = 0.2f;
constexpr Vec3 kOutOfSight{1000, 0, 0};

} // namespace

void LabelCtrl::RefreshVal(i32 val, const Vec3& pos)
{
    if (!label)
        label = Object().Get<UILabel>();
    if (!m_ta)
        m_ta = Object().Get<TweenAlpha>();
    if (!m_tp)
        m_tp = Object().Get<TweenPosition>();
    // Negative numbers bring their own minus: 5 shows as +5, -5 as -5, and 0 has no sign.
    WidgetUtil::SetLblText(label.Get(), Format(val > 0 ? "+{0}" : "{0}", val));
    Object().SetLocalPosition(pos);
    m_targetPos = pos + kWay;
    m_tp->m_from = pos;
    m_tp->m_to = m_targetPos;
    for (UITweener* tween : {static_cast<UITweener*>(m_ta.Get()), static_cast<UITweener*>(m_tp.Get())})
        if (tween) {
            tween->PlayForward();
            tween->ResetToBeginning();
        }
    Object().SetActive(true);
}

void LabelCtrl::Stop() { Object().SetActive(false); }

void LabelCtrl::Update()
{
    if (!m_tp || glm::distance(Object().LocalPosition(), m_targetPos) > kNear)
        return;
    m_tp->SetEnabled(false); // it would bring the label back: it must not be pooled twice
    // Out here it is far from its usual goals, so the next Update returns early instead of
    // broadcasting again.
    Object().SetLocalPosition(kOutOfSight);
    Messenger::Broadcast(MessengerEventDef::DisposeLabelGameNode, this);
}

} // namespace Modules::UI
