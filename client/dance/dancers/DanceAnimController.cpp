/*
 * Plays a dancer's clips in time with the song. InitController prepares the cues, clips and props,
 * and UpdateState then compares the music clock with the next cue and starts it when due. A
 * show-time cue suspends the regular ones until ReturnToDanceAnim finds the place the song has
 * reached. Dispose takes the clips and props away again.
 */
#include "client/dance/dancers/DanceAnimController.h"

#include "client/dance/dancers/PlaceEffect.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/sound/AudioManager.h"
#include "engine/motion/Animation.h"
#include "engine/sound/Sound.h"

namespace Dance {

using MusicTool::DanceBeatAnim;

namespace {

/// While no song plays, the music clock reads 0, which may be the time of the first cue.
bool IsSongPlaying()
{
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    return source && source->IsPlaying();
}

} // namespace

/* static */ bool DanceAnimController::HasShowTimeCues(eDanceGameMode mode)
{
    return mode == eDanceGameMode::Audition || mode == eDanceGameMode::Dynamic || mode == eDanceGameMode::BurstAu;
}

/* static */ const DanceAnimController::Cues& DanceAnimController::CuesOf(
    const MusicTool::MusicData& chart, ERoomTeamType team, eDanceGameMode mode)
{
    const bool isDuet = team == ERoomTeamType::ERoomTeamType_Couple && !chart.DueDanceAnimList.empty() && !HasShowTimeCues(mode);
    return isDuet ? chart.DueDanceAnimList : chart.DanceAnimList;
}

const std::string& DanceAnimController::ClipOf(const DanceBeatAnim& cue) const
{
    // Only the second dancer of a couple takes the partner's clip, and a cue that names none gives
    // both the same one.
    const bool isPartner = m_teamType == ERoomTeamType::ERoomTeamType_Couple && m_isSecDancer && !cue.DueDanceAnim.empty();
    return isPartner ? cue.DueDanceAnim : cue.DanceAnim;
}

DanceAnimController::Cues DanceAnimController::Danceable(Cues cues) const
{
    // StartCue looks up the timing without a check, so a cue whose clip has none must not get into
    // a list. The result depends on the team type and on which partner this is, so both must be
    // set before.
    std::erase_if(cues, [this](const DanceBeatAnim& cue) { return !m_dataDics.contains(ClipOf(cue)); });
    return cues;
}

void DanceAnimController::InitController(IDancerController& character, const DanceSong& song)
{
    const MusicTool::MusicData& chart = *song.Chart();
    m_dancer = &character;
    m_bpm = chart.BPM;
    // The chart counts in milliseconds and the music clock in seconds, so 95500 becomes 95.5.
    m_danceEndTime = static_cast<float>(chart.LastBeatTime) / 1000;
    // The timings must be in place before Danceable runs, or it would drop every cue.
    m_dataDics = song.GetTimings();
    m_animList = Danceable(CuesOf(chart, m_teamType, m_danceMode));
    // Beats count from 1 here, so a cue on beat 0 gets the time of beat 1.
    for (DanceBeatAnim& cue : m_animList)
        cue.DanceTime = chart.TimeOf(std::max(cue.DanceBeat, 1), 0);

    if (Animation* animation = character.ModelAnim())
        for (const auto& [name, clip] : song.Clips(character.Body()))
            animation->AddClip(clip, name);
    if (SceneObject* model = character.ModelObj()) {
        for (const auto& [name, prefab] : song.Props(character.Body())) {
            SceneObject& prop = PlaceEffect(*prefab, *model);
            prop.SetLayerOfTree(model->Layer());
            m_itemAnimDic[name] = &prop;
        }
    }
    BeginDance();
}

void DanceAnimController::Dispose()
{
    // The map is emptied before the props are destroyed, so GetItemAnimation cannot find one that
    // is going away, and a second call has nothing left to destroy.
    for (const auto& [name, prop] : std::exchange(m_itemAnimDic, {}))
        Destroy(prop.Get());
    if (Animation* animation = m_dancer ? m_dancer->ModelAnim() : nullptr)
        for (const auto& [name, timing] : m_dataDics)
            animation->RemoveClip(timing->AnimName);
    m_dancer = nullptr;
}

Animation* DanceAnimController::GetItemAnimation(std::string_view animName, bool isBaby)
{
    const auto prop = m_itemAnimDic.empty() ? m_itemAnimDic.end() : m_itemAnimDic.find(DanceSong::PropOf(animName, isBaby));
    return prop != m_itemAnimDic.end() && prop->second ? prop->second->Get<Animation>() : nullptr;
}

void DanceAnimController::BeginDance()
{
    m_isDancing = m_isPlayingShowTimeAnim = m_isEnded = false;
    m_animIndex = 0;
    SetIdleState();
}

void DanceAnimController::SetIdleState()
{
    if (m_dancer)
        m_dancer->PlayDanceIdleAnim();
}

void DanceAnimController::UpdateState()
{
    if (!m_dancer || m_isEnded || m_isPlayingShowTimeAnim || !IsSongPlaying())
        return;
    const float audioTime = AudioManager::GetAudioTime(eAudioChannel::BGM);
    // The first cue is started without moving the index. From then on the index stands on the cue
    // that is playing, and the one after it is awaited.
    if (!m_isDancing && !m_animList.empty() && audioTime >= m_animList[m_animIndex].DanceTime) {
        m_isDancing = true;
        StartCue(m_animList[m_animIndex]);
    } else if (m_isDancing && HasNextCue() && audioTime >= m_animList[m_animIndex + 1].DanceTime) {
        // One regular cue at most starts in each call, so after a stall the list catches up over
        // several updates.
        StartCue(m_animList[++m_animIndex]);
    }
    // This comes last, so a show-time cue that is due takes over from a regular cue started in the
    // same call.
    if (m_curShowTimeIndex < m_showTimeAnimList.size() && audioTime >= m_showTimeAnimList[m_curShowTimeIndex].DanceTime)
        SuspendToDueDance();
}

void DanceAnimController::StartCue(const DanceBeatAnim& cue)
{
    if (!IsSongPlaying()) // A stall may have skipped the song's end.
        return SetIdleState();
    if (m_dancer)
        m_dancer->PlayDanceAnim(m_dataDics.at(ClipOf(cue)), cue.DanceTime, m_bpm, *this);
}

void DanceAnimController::ChangeNextAnim()
{
    // The next cue starts at once, whatever the clock says. The index moves with it, so
    // UpdateState does not start the same cue again.
    if (HasNextCue() && !m_isEnded)
        StartCue(m_animList[++m_animIndex]);
    else
        SetIdleState();
}

void DanceAnimController::SuspendToDanceMiss()
{
    if (m_dancer)
        m_dancer->PlayDanceMissAnim(*this);
}

void DanceAnimController::ReturnToDanceAnim()
{
    m_isPlayingShowTimeAnim = false;
    const float audioTime = AudioManager::GetAudioTime(eAudioChannel::BGM);
    // If the first cue has not come up yet, the dancer idles and UpdateState starts it at its
    // time.
    if (!m_isDancing || m_isEnded || audioTime >= m_danceEndTime)
        return SetIdleState();
    // Cues that passed during the interruption are skipped. With cues at 10, 14 and 18 seconds and
    // the clock at 15, the index moves from the first to the second, and the third is left to
    // UpdateState.
    while (HasNextCue() && m_animList[m_animIndex + 1].DanceTime <= audioTime)
        ++m_animIndex;
    StartCue(m_animList[m_animIndex]);
}

void DanceAnimController::SetShowTimeAnimData(const Cues& list)
{
    // InitController must have run, because cues are kept only if their timing is known. Unlike
    // there, the cue times are used as they come, and they must rise, since only the front of the
    // list is watched.
    m_showTimeAnimList = Danceable(list);
    m_curShowTimeIndex = 0;
}

void DanceAnimController::SuspendToDueDance()
{
    // The flag holds UpdateState back until ReturnToDanceAnim or BeginDance clears it.
    m_isPlayingShowTimeAnim = true;
    // The index moves on as the cue starts, so the same show-time cue is not started twice.
    StartCue(m_showTimeAnimList[m_curShowTimeIndex++]);
}

} // namespace Dance
