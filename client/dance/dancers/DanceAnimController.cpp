#include "client/dance/dancers/DanceAnimController.h"

#include "client/dance/dancers/PlaceEffect.h"
#include "client/guide/audio/AudioManager.h"
#include "client/protocol/room/RoomRecords.h"
#include "engine/motion/Animation.h"
#include "engine/sound/Sound.h"

namespace Dance {

using MusicTool::DanceBeatAnim;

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
    const bool isPartner = teamType == ERoomTeamType::ERoomTeamType_Couple && isSecDancer && !cue.DueDanceAnim.empty();
    return isPartner ? cue.DueDanceAnim : cue.DanceAnim;
}

DanceAnimController::Cues DanceAnimController::Danceable(Cues cues) const
{
    std::erase_if(cues, [this](const DanceBeatAnim& cue) { return !DataDics.contains(ClipOf(cue)); });
    return cues;
}

void DanceAnimController::InitController(IDancerController& character, const DanceSong& song)
{
    const MusicTool::MusicData& chart = *song.Chart();
    dancer = &character;
    bpm = chart.BPM;
    danceEndTime = static_cast<float>(chart.LastBeatTime) / 1000;
    DataDics = song.GetTimings();
    AnimList = Danceable(CuesOf(chart, teamType, danceMode));
    for (DanceBeatAnim& cue : AnimList)
        cue.DanceTime = chart.TimeOf(std::max(cue.DanceBeat, 1), 0);

    if (Animation* animation = character.ModelAnim())
        for (const auto& [name, clip] : song.Clips(character.Body()))
            animation->AddClip(clip, name);
    if (SceneObject* model = character.ModelObj()) {
        for (const auto& [name, prefab] : song.Props(character.Body())) {
            SceneObject& prop = PlaceEffect(*prefab, *model);
            prop.SetLayerOfTree(model->Layer());
            itemAnimDic[name] = &prop;
        }
    }
    BeginDance();
}

void DanceAnimController::Dispose()
{
    for (const auto& [name, prop] : std::exchange(itemAnimDic, {}))
        Destroy(prop.Get());
    if (Animation* animation = dancer ? dancer->ModelAnim() : nullptr)
        for (const auto& [name, timing] : DataDics)
            animation->RemoveClip(timing->AnimName);
    dancer = nullptr;
}

Animation* DanceAnimController::GetItemAnimation(std::string_view animName, bool isBaby)
{
    const auto prop = itemAnimDic.empty() ? itemAnimDic.end() : itemAnimDic.find(DanceSong::PropOf(animName, isBaby));
    return prop != itemAnimDic.end() && prop->second ? prop->second->Get<Animation>() : nullptr;
}

void DanceAnimController::BeginDance()
{
    isDancing = isPlayingShowTimeAnim = m_isEnded = false;
    animIndex = 0;
    SetIdleState();
}

void DanceAnimController::SetIdleState()
{
    if (dancer)
        dancer->PlayDanceIdleAnim();
}

void DanceAnimController::UpdateState()
{
    // While no song plays, the clock reads 0, which may be the time of the first cue.
    const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
    if (!dancer || m_isEnded || isPlayingShowTimeAnim || !source || !source->IsPlaying())
        return;
    const float audioTime = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (!isDancing && !AnimList.empty() && audioTime >= AnimList[animIndex].DanceTime) {
        isDancing = true;
        StartCue(AnimList[animIndex]);
    } else if (isDancing && HasNextCue() && audioTime >= AnimList[animIndex + 1].DanceTime) {
        StartCue(AnimList[++animIndex]);
    }
    if (curShowTimeIndex < ShowTimeAnimList.size() && audioTime >= ShowTimeAnimList[curShowTimeIndex].DanceTime)
        SuspendToDueDance();
}

void DanceAnimController::StartCue(const DanceBeatAnim& cue)
{
    currentAnimName = ClipOf(cue);
    if (dancer)
        dancer->PlayDanceAnim(DataDics.at(currentAnimName), cue.DanceTime, bpm, *this);
}

void DanceAnimController::ChangeNextAnim()
{
    if (HasNextCue() && !m_isEnded)
        StartCue(AnimList[++animIndex]);
    else
        SetIdleState();
}

void DanceAnimController::SuspendToDanceMiss()
{
    if (dancer)
        dancer->PlayDanceMissAnim(*this);
}

void DanceAnimController::ReturnToDanceAnim()
{
    isPlayingShowTimeAnim = false;
    const float audioTime = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (!isDancing || m_isEnded || audioTime >= danceEndTime)
        return SetIdleState();
    while (HasNextCue() && AnimList[animIndex + 1].DanceTime <= audioTime)
        ++animIndex;
    StartCue(AnimList[animIndex]);
}

void DanceAnimController::SetShowTimeAnimData(const Cues& list)
{
    ShowTimeAnimList = Danceable(list);
    curShowTimeIndex = 0;
}

void DanceAnimController::SuspendToDueDance()
{
    isPlayingShowTimeAnim = true;
    StartCue(ShowTimeAnimList[curShowTimeIndex++]);
}

} // namespace Dance
