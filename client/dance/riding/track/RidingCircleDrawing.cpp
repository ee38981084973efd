// How the local rider's circles look and sound.
#include "client/dance/riding/QVPlayerCamera.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingCircleArt.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/riding/track/RidingTracksController.h"
#include "client/sound/AudioDefine.h"

namespace Quovella {

using Modules::UI::RideEffectType;

// The left side lies at positive x. Drawing and effects both take the side from here, so they stay
// together.
float RidingTrackCircle::CircleHorOffset() const { return IsLeftDir() ? CircleOffsetHor : -CircleOffsetHor; }
const SceneObject& RidingTrackCircle::JuddgeLevelEffectNode() const { return Object(); }

void RidingTrackCircle::DoRender(std::string_view imageName, float horOffset)
{
    // Another rider's circle keeps its object but gets no mesh.
    if (!IsSelf())
        return;
    Track->Parent().CircleArt().DrawCircle(Object(), imageName, horOffset);
    Object().SetLocalAngles({CircleRotateX, 0, 0});
}

void RidingTrackCircle::ShowUIEffect(RideEffectType effectType, const Vec3& worldPos, float duration, bool isCreateNew) const
{
    // Nothing is drawn here. The world position is turned into a screen position with the race's
    // camera, and the listeners to the event show the effect.
    Messenger::Broadcast(QVGameEvent::Event_OnRideDanceJudge, effectType, Track->Parent().PlayerCamera().ToScreen(worldPos),
        duration, isCreateNew);
}

void RidingTrackCircle::ShowSideBoom(const SceneObject& node, bool isLeft) const
{
    ShowUIEffect(isLeft ? RideEffectType::Boom_Left : RideEffectType::Boom_Right, node.Position() + Vec3(CircleHorOffset(), 0, 0),
        1, true);
}

void RidingTrackCircle::PlayLevelEffect(eNoteJudgeLevel level) const
{
    // The rider has gone on while the server's answer was under way, and the circle has stood still.
    const Vec3 ridden = Player()->CircleObj->Position() - m_ringPos;
    // The effect is shifted by as far as the ring now is from m_ringPos: with the ring at 53 and
    // m_ringPos at 50 along the track, it moves on by 3.
    const Vec3 offset = Track->Parent().Parent().CurrentCameraParam().LevelEffectOffset;
    // The level is cast straight to an effect type, so the two enums must keep matching values for
    // the levels.
    ShowUIEffect(static_cast<RideEffectType>(level), JuddgeLevelEffectNode().Position() + ridden + offset, 1, true);
}

void RidingTrackCircle::PlayAudio()
{
    // Only Perfect has a sound of its own; the other levels share the normal one.
    AudioManager::PlayAudio(Note.judgeLevel == eNoteJudgeLevel::Perfect ? AudioDefine::Effect_SingleNote_Perfect
                                                                        : AudioDefine::Effect_SingleNote_Normal,
        eAudioChannel::Sound_Effect);
}

// ---- Notes that are tapped

void RidingTrackCircle_Single::DoRender()
{
    RidingTrackCircle::DoRender(IsLeftDir() ? "sp_note_blue" : "sp_note_red", CircleHorOffset());
}

void RidingTrackCircle_Single::CreateBoomEffect() { ShowSideBoom(Object(), IsLeftDir()); }

void RidingTrackCircle_Both::DoRender() { RidingTrackCircle::DoRender("sp_note_yellow", 0); }
void RidingTrackCircle_Both::CreateBoomEffect() { ShowUIEffect(RideEffectType::Boom_Double, Object().Position(), 1, true); }

// ---- Notes that are held

void RidingTrackCircle_Long::DoRender()
{
    // The parts are children of the circle's object, so they move and hide with it.
    const auto addChild = [this](std::string name, float z, float tilt) {
        SceneObject& child = SceneObject::Create(std::move(name), &Object());
        child.SetLocalPosition({0, 0, z});
        child.SetLocalAngles({tilt, 0, 0});
        return &child;
    };
    // Both ends are made for other riders too, because JuddgeLevelEffectNode and ShowHoldBegin
    // dereference them. Only the local rider gets pictures and a route.
    m_goCircle1 = addChild("Start", 0, CircleRotateX);
    m_goCircle2 = addChild("End", -NoteLength(), CircleRotateX);
    if (!IsSelf())
        return;
    // The route has its origin at the end circle and reaches forward to the start. For a length of
    // 12 it begins at -12 and ends at 0. ShowHold relies on this: scaling along z shrinks the
    // route towards the end circle.
    m_goRoute = addChild("Route", -NoteLength(), 0);
    RidingCircleArt& art = Track->Parent().CircleArt();
    art.DrawCircle(*m_goCircle1, CircleName(), CircleHorOffset());
    art.DrawCircle(*m_goCircle2, CircleName(), CircleHorOffset());
    art.DrawRoute(*m_goRoute, RouteName(), CircleHorOffset(), NoteLength());
}

// DoRender must have run before this, since it creates the node. A held note shows its mark at its
// end, not at its start.
const SceneObject& RidingTrackCircle_Long::JuddgeLevelEffectNode() const { return *m_goCircle2; }

void RidingTrackCircle_Long::PlayAudio()
{
    AudioManager::PlayAudio(AudioDefine::Effect_LongNote_NormalEnd, eAudioChannel::Sound_Effect);
}

void RidingTrackCircle_Long::ShowHoldBegin()
{
    m_loopAudio.Play(AudioDefine::Effect_LongNote_Normal);
    m_goCircle1->SetActive(false);
    // Both timers start at the length of the hold in seconds. At 0.125 seconds per note, a
    // Duration of 8 gives 1 second.
    m_timePassRoute = m_timerRoute = Track->DurationPerNote() * static_cast<float>(Note.Duration);
    ShowSideBoom(*m_goCircle1, IsLeftDir());
}

void RidingTrackCircle_Long::ShowHold()
{
    // This runs again for each frame of the hold, so the effect is short and is not asked for as a
    // new one. It sits at the ring, which moves with the rider, and not at the circle.
    ShowUIEffect(RideEffectType::Boom_Long, Player()->CircleObj->Position() + Vec3(CircleHorOffset(), 0, 0), 0.1f, false);
    m_timerRoute -= Track->FrameTime();
    // With 0.25 of 1 second left, a quarter of the route remains. The test keeps a late frame from
    // turning the scale negative and also rules out a division by zero, as the time left never
    // exceeds the full time. ShowHold needs m_goRoute and so works only for the local rider.
    m_goRoute->SetLocalScale({1, 1, m_timerRoute > 0 ? m_timerRoute / m_timePassRoute : 0});
    m_goRoute->SetActive(m_timerRoute > 0);
}

std::string_view RidingTrackCircle_LongSingle::CircleName() const { return IsLeftDir() ? "sp_long_blue" : "sp_long_red"; }
std::string_view RidingTrackCircle_LongSingle::RouteName() const
{
    return IsLeftDir() ? "TrackLongLine_Blue" : "TrackLongLine_Red";
}
void RidingTrackCircle_LongSingle::CreateBoomEffect() { ShowSideBoom(Object(), true); }

// The start, the end, the route and the hold effect all read this offset, so a 0 here puts the
// whole note on the centre line.
float RidingTrackCircle_LongBoth::CircleHorOffset() const { return 0; }
std::string_view RidingTrackCircle_LongBoth::CircleName() const { return "sp_long_yellow"; }
std::string_view RidingTrackCircle_LongBoth::RouteName() const { return "TrackLongLine_Yellow"; }
void RidingTrackCircle_LongBoth::CreateBoomEffect() { ShowUIEffect(RideEffectType::Boom_Double, Object().Position(), 1, true); }

} // namespace Quovella
