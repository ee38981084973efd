/*
 * Places crystals around a character's root bone, where they hover until they fly back. Launch
 * picks a random spot, Appear starts the bobbing there, and Flyback stops it before the base class
 * takes over.
 */
#include "client/dance/track/TrackCritCrystalController.h"

#include "engine/base/Random.h"
#include "engine/ui/UITweens.h"

namespace Dance {

COMPONENT(Cell_CritCrystal)

void Cell_CritCrystal::Appear(const Curve&, const Vec3& begin, const Vec3& end)
{
    m_beginPos = begin;
    ShowTrail(false);
    ResetData();
    const Vec3 bob(0, Random::Range(0.1f, 0.2f), 0);
    // The crystal starts at the bottom of its swing, so the tween to the top and back is centred
    // on the given end point.
    Object().SetPosition(end - bob);
    m_tpRoot = &TweenPosition::Begin(Object(), Random::Range(2.0f, 3.0f), end + bob, true);
    m_tpRoot->m_style = TweenStyle::PingPong;
}

void Cell_CritCrystal::Flyback(SceneObject& endTrans, Callback<> onFinished)
{
    // The hover also sets the position, so it would compete with the flight.
    if (m_tpRoot)
        m_tpRoot->SetEnabled(false);
    Cell_CritBall::Flyback(endTrans, std::move(onFinished));
}

namespace MusicTool {

Cell_CritBall& TrackCritCrystalController::CellOf(SceneObject& ball) const { return ball.Need<Cell_CritCrystal>(); }

void TrackCritCrystalController::Launch(Cell_CritBall& ball) const
{
    constexpr float minR = 0.2f, maxR = 1;
    const float radius = Random::Range(minR, maxR), angle = glm::radians(Random::Range(0.0f, 360.0f));
    const Vec3 bone = m_bipRootTrans->Position();
    // The curve is empty because Appear ignores it.
    ball.Appear(
        {}, bone + Vec3(0, 0.2f, 0), bone + Vec3(radius * std::cos(angle), Random::Range(-0.5f, 0.5f), radius * std::sin(angle)));
}

} // namespace MusicTool
} // namespace Dance
