#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/figures/clips/IDanceAnimController.h"
#include "client/protocol/room/RoomRecords.h"

namespace Dance {

/// Chooses one dancer's clips by the song's clock. The figure's dance state keeps each clip on the beat.
class DanceAnimController : public Behavior::IDanceAnimController {
public:
    using Cues = std::vector<MusicTool::DanceBeatAnim>;

    DanceAnimController() = default;
    DanceAnimController(ERoomTeamType team, bool isSecond, eDanceGameMode mode)
        : m_teamType(team), m_danceMode(mode), m_isSecDancer(isSecond)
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

    Animation* GetItemAnimation(std::string_view animName, bool isBaby) override;
    void ChangeNextAnim() override;
    void ReturnToDanceAnim() override;
    bool IsPlayingShowTimeAnim() const override { return m_isPlayingShowTimeAnim; }

private:
    const std::string& ClipOf(const MusicTool::DanceBeatAnim& cue) const;
    Cues Danceable(Cues cues) const;
    bool HasNextCue() const { return m_animIndex + 1 < m_animList.size(); }
    void StartCue(const MusicTool::DanceBeatAnim& cue);
    void SuspendToDueDance();

    const ERoomTeamType m_teamType{};
    const eDanceGameMode m_danceMode = eDanceGameMode::Bubble;
    const bool m_isSecDancer = false;

    Ref<IDancerController> m_dancer;
    DanceSong::Timings m_dataDics;
    std::map<std::string, Ref<SceneObject>> m_itemAnimDic;
    float m_bpm = 0;
    float m_danceEndTime = 0;

    Cues m_animList, m_showTimeAnimList;
    std::size_t m_animIndex = 0, m_curShowTimeIndex = 0;
    bool m_isDancing = false;
    bool m_isPlayingShowTimeAnim = false;
    bool m_isEnded = false;
};

} // namespace Dance
