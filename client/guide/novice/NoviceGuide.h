#pragma once
#include "client/config/TableText.h"
#include "client/guide/novice/NoviceGuideConfig.h"
#include "engine/base/Task.h"
#include "engine/scene/Component.h"

namespace Common {
class WidgetAssetItem;
}
namespace GMClient {
struct GameMsg_S2C_Item_SkipGuideRes;
struct RoleProgress;
} // namespace GMClient
namespace Modules::UI {
class UI_NoviceGuideWnd;
}

/// Runs the novice guide: it waits until a step's conditions hold, runs the step and saves the progress on the server.
/// The table has several independent lines, called systems; system 1 is the guide of the first login.
class NoviceGuide : public Component {
public:
    using StepRef = NoviceGuideConfig::StepRef;
    static constexpr float MaxBlockTime = 10; // A step that cannot start gives the screen back after so many seconds.

    NoviceGuide();
    ~NoviceGuide() override;

    /// Returns false if the game's configuration switches the guide off. A guide that runs already stays as it is.
    static bool TryStart(const GMClient::RoleProgress& progress);
    static void TryEndGuide();
    static NoviceGuide* Instance(); // It is null while there is no guide.
    static bool IsRunning();
    static bool ListeningSpirit();
    static bool ListeningWishingWell();
    static std::string GetRandomPassword(int len);

    const StepRef& NoviceGuideStep() const { return m_currentStep; }
    void SetCurrentStep(StepRef step);
    void Clear() { SetCurrentStep(nullptr); }
    void TryTriggerNextStep();
    void UnlockScreen();
    void OnSkipClickHandler();
    void EndSpiritGuide();
    std::vector<TableText::RewardItem> GetBubbleGuideRewards() const;
    void EndGuide();

    void Update() override;

private:
    struct Process {
        i32 SystemId, ModuleId, StepId;
    };

    Task<> Initialize();
    void StartGuide();
    void Listen();
    void AwaitTrigger();
    void WatchTriggeredStep();
    void RunStep();
    void PreviewWorld();
    void AutoBreak();
    void FinishSystem(i32 system);
    void ChooseHint();
    void SaveProgress(const NoviceGuideConfig::Step& step);
    void SkipGuideRes(const GMClient::GameMsg_S2C_Item_SkipGuideRes& res);
    void OnSkipRefused();
    StepRef GetBreakStep(i32 systemId, i32 moduleId) const;
    bool ListensTo(i32 system) const;
    bool ListensTo(std::string_view tag) const;
    bool TriggeredSucceed() const;
    static bool SatisfyCondition(const NoviceGuideConfig::Step& step);

    Own<Common::WidgetAssetItem> m_asset;
    Ref<Modules::UI::UI_NoviceGuideWnd> m_guideWindow;
    NoviceGuideConfig m_config;
    std::vector<Process> m_process; // The progress at the login.
    std::vector<StepRef> m_listeningSteps; // The entry step of each unfinished system.
    StepRef m_currentStep;
    StepRef m_unForceStep; // The hint, which only points.
    Lifetime m_step; // It ends when the current step is replaced.
    bool m_triggered = false, m_unForceStepTriggered = false, m_loadedConfigFinished = false;
    bool m_isSkipping = false; // The step waits for the answer to a skip, or for its rewards to be taken.
    float m_breakTimer = 0, m_blockTimer = 0;
};
