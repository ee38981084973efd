#pragma once
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/round/eDanceGameMode.h"
#include "client/player/states/IDanceAnimController.h"
#include "client/protocol/room/RoomRecords.h"

namespace Dance {

/// Chooses one dancer's clips by the song's clock. The figure's dance state keeps each clip on the beat.
class DanceAnimController : public Behavior::IDanceAnimController {
public:
    using Cues = std::vector<MusicTool::DanceBeatAnim>;

    DanceAnimController() = default;
    DanceAnimController(ERoomTeamType team, bool isSecond, eDanceGameMode mode)
        : teamType(team), danceMode(mode), isSecDancer(isSecond)
    {}
    ~DanceAnimController() override { Dispose(); }

    /// In the arrow modes couples dance the solo cues, and come together only for show time.
    static bool HasShowTimeCues(eDanceGameMode mode);
    static const Cues& CuesOf(const MusicTool::MusicData& chart, ERoomTeamType team, eDanceGameMode mode);

    /// Gives the figure the song's clips and props, and lets it stand idle. Cues without timing are left out.
    void InitController(IDancerController& character, const DanceSong& song);
    /// Takes the clips and the props away again.
    void Dispose();

    void BeginDance();
    /// No more cues start until BeginDance.
    void EndDance() { m_isEnded = true; }
    void UpdateState();
    void SetIdleState();
    void SuspendToDanceMiss();
    /// Each cue starts at its DanceTime and interrupts the dance.
    void SetShowTimeAnimData(const Cues& list);

    const std::string& CurrentAnimName() const { return currentAnimName; }

    Animation* GetItemAnimation(std::string_view animName, bool isBaby) override;
    void ChangeNextAnim() override;
    void ReturnToDanceAnim() override;
    bool IsPlayingShowTimeAnim() const override { return isPlayingShowTimeAnim; }

private:
    const std::string& ClipOf(const MusicTool::DanceBeatAnim& cue) const;
    Cues Danceable(Cues cues) const;
    bool HasNextCue() const { return animIndex + 1 < AnimList.size(); }
    void StartCue(const MusicTool::DanceBeatAnim& cue);
    void SuspendToDueDance();

    const ERoomTeamType teamType{};
    const eDanceGameMode danceMode = eDanceGameMode::Bubble;
    const bool isSecDancer = false;

    Ref<IDancerController> dancer;
    DanceSong::Timings DataDics;
    std::map<std::string, Ref<SceneObject>> itemAnimDic;
    float bpm = 0;
    float danceEndTime = 0;

    Cues AnimList, ShowTimeAnimList;
    std::size_t animIndex = 0, curShowTimeIndex = 0;
    std::string currentAnimName;
    bool isDancing = false;
    bool isPlayingShowTimeAnim = false;
    bool m_isEnded = false;
};

} // namespace Dance
