#pragma once
#include "client/dance/round/ModeDance.h"

namespace Dance {

/// A match of the idols' playoffs, on a stage of its own with cameras of its own. It ends with the champion, whom the stage's
/// centre raises before the settlement opens.
class IdolDance : public ModeDance {
public:
    using ModeDance::ModeDance;

    void EnableCameraMove(bool enable) override;
    void BeginShowTime() override;
    void QuitShowTime() override;

protected:
    Task<bool> LoadStage() override;
    void LoadStageFinish() override;
    void LoadOpeningShow() override;
    void CameraBeginMove() override;
    void ShowResults(const std::vector<DancingResult>& results) override;

private:
    void StartNewCameraAnimation(SceneObject* object); // It may be null: the stage lacks that camera.
    void EndNewCameraAnimation(SceneObject* object);
    void SwitchCamera(Camera& camera, bool isStageCamera);
    void PlayIdolEndAnim(const DancerController* winner);
    Task<> CameraMoveInStart();
    Task<> SetPlayerEndPosAndCenterUp(Ref<DancerController> first, Shared<SettlementInfo> info);

    Ref<SceneObject> m_danceCenter;
    Ref<SceneObject> m_idolCameraInStart, m_idolCameraInShowTime, m_idolCameraInEnd;
};

} // namespace Dance
