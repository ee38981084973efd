#include "client/guide/novice/NoviceGuide.h"

#include <random>

#include "client/app/messages/UI_LoadingWnd.h"
#include "client/assets/AssetItems.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/guide/novice/GuideTargets.h"
#include "client/guide/novice/UI_NoviceGuideWnd.h"
#include "client/net/GameLink.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/map/WorldMapView.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UI_MsgWaitWnd.h"
#include "client/ui/message/UI_QVUnforceMsgwaitWnd.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/assets/Assets.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace {

constexpr i32 kFirstLoginSystem = 1;

struct RunningGuide : CSingleton<RunningGuide> {
    Ref<NoviceGuide> m_guide;
};

void SetFirstVolume(eAudioChannel channel, std::string_view key, float volume)
{
    if (!Preferences::Has(key))
        AudioManager::SetAudioVol(channel, volume);
}

} // namespace

COMPONENT(NoviceGuide)

NoviceGuide::NoviceGuide() = default;
NoviceGuide::~NoviceGuide() = default;

NoviceGuide* NoviceGuide::Instance() { return RunningGuide::Singleton().m_guide.Get(); }

bool NoviceGuide::TryStart(const GMClient::RoleProgress& progress)
{
    if (!GameConfig::OpenNoviceGuide())
        return false;
    if (Instance())
        return true;
    // The interface's root outlasts every scene.
    NoviceGuide& guide = SceneObject::Create("NoviceGuide", &WidgetAssetItem::WidgetRoot()).Add<NoviceGuide>();
    RunningGuide::Singleton().m_guide = &guide;
    for (const GMClient::RoleProgress::GuideStep& saved : progress.m_listGuide)
        guide.m_process.push_back({saved.m_nSystemId, saved.m_nModuleId, saved.m_nStepId});
    guide.m_life.Run(guide.Initialize());
    return true;
}

void NoviceGuide::TryEndGuide()
{
    if (NoviceGuide* guide = Instance())
        guide->EndGuide();
}

void NoviceGuide::EndGuide()
{
    Clear();
    m_life.End();
    if (m_guideWindow)
        Destroy(&m_guideWindow->Object());
    Destroy(&Object());
}

bool NoviceGuide::IsRunning() { return Instance() && (Instance()->m_currentStep || Instance()->ListensTo(kFirstLoginSystem)); }
bool NoviceGuide::ListeningSpirit()
{
    return Instance() && Instance()->ListensTo("Spirit") && !Instance()->ListensTo(kFirstLoginSystem);
}
bool NoviceGuide::ListeningWishingWell() { return Instance() && Instance()->ListensTo("Wishing"); }

bool NoviceGuide::ListensTo(i32 system) const
{
    return std::ranges::any_of(m_listeningSteps, [&](const StepRef& entry) { return entry->SystemID == system; });
}

bool NoviceGuide::ListensTo(std::string_view tag) const
{
    return std::ranges::any_of(m_listeningSteps, [&](const StepRef& entry) { return entry->Tag == tag; });
}

// ---- Starting

// Without its window or its table there is no guide until the next login.
Task<> NoviceGuide::Initialize()
{
    m_asset = New<WidgetAssetItem>(UIFlag::ui_novice_guide, UIFlag::ui_novice_guide);
    m_asset->Load();
    const Shared<engine::Load<TextAsset>> table = Assets::Begin<TextAsset>(NoviceGuideConfig::FileName);
    co_await table;
    co_await Until([this] { return m_asset->IsDone(); });
    if (!m_asset->Prefab() || !table->Asset()) {
        Modules::UI::TellKey("The guide couldn't be loaded.|新手引导未能加载。", Modules::UI::Tell::Tip);
        EndGuide();
        co_return;
    }
    try {
        m_config.DecodeCSV(table->Asset()->m_text);
    } catch (const std::runtime_error& error) {
        Log::Error("{0}, so the guide does not start", error.what());
        m_config = {};
    }
    m_guideWindow = &m_asset->AddToUIRoot().Need<Modules::UI::UI_NoviceGuideWnd>();
    UnlockScreen();
    StartGuide();
}

void NoviceGuide::StartGuide()
{
    if (m_config.Items().empty())
        return EndGuide();
    SetFirstVolume(eAudioChannel::BGM, AudioManager::m_BGM, 0.7f);
    SetFirstVolume(eAudioChannel::Sound_Effect, AudioManager::m_SoundEF, 0.8f);
    const i32 lastSystem = std::min<i32>(m_config.Items().back()->SystemID, std::numeric_limits<u8>::max());
    for (i32 system = 1; system <= lastSystem; ++system) {
        const auto saved = std::ranges::find(m_process, system, &Process::SystemId);
        if (const StepRef entry = saved == m_process.end() ? m_config.GetInvalidStep(system, 1, 1)
                                                           : m_config.GetResumeStep(GetBreakStep(system, saved->ModuleId)))
            m_listeningSteps.push_back(entry);
    }
    if (m_listeningSteps.empty())
        return EndGuide();
    std::stable_sort(m_listeningSteps.begin() + 1, m_listeningSteps.end(),
        [](const StepRef& one, const StepRef& other) { return one->FingerOrder < other->FingerOrder; });
    ChooseHint();
    m_loadedConfigFinished = true;
}

NoviceGuide::StepRef NoviceGuide::GetBreakStep(i32 systemId, i32 moduleId) const
{
    for (const Process& saved : m_process)
        if (saved.SystemId == systemId && saved.ModuleId == moduleId)
            return m_config.GetInvalidStep(systemId, moduleId, saved.StepId);
    return nullptr;
}

void NoviceGuide::ChooseHint()
{
    if (ListensTo(kFirstLoginSystem))
        return;
    for (const StepRef& entry : m_listeningSteps) {
        const StepRef first = m_config.GetStep(entry->SystemID, entry->ModuleID, 1);
        if (first && first->Type == NoviceGuideConfig::GuideType::FreeFinger) {
            m_unForceStep = first;
            return;
        }
    }
}

// ---- Each frame

void NoviceGuide::Update()
{
    if (!m_loadedConfigFinished || Modules::UI::UIManager::GetUIWnd(UIFlag::ui_newflash))
        return;
    if (!GameLink::IsThere() || !m_guideWindow)
        EndGuide();
    else if (!m_currentStep)
        Listen();
    else if (m_isSkipping)
        return;
    else if (m_triggered)
        WatchTriggeredStep();
    else
        AwaitTrigger();
}

void NoviceGuide::Listen()
{
    if (m_listeningSteps.empty())
        return EndGuide();
    for (const StepRef& entry : m_listeningSteps)
        if (SatisfyCondition(*entry))
            return SetCurrentStep(entry);
    if (m_unForceStep && !m_unForceStepTriggered && SatisfyCondition(*m_unForceStep)) {
        m_guideWindow->StartStep(m_unForceStep);
        m_unForceStepTriggered = true;
    }
}

void NoviceGuide::AwaitTrigger()
{
    if (SatisfyCondition(*m_currentStep)) {
        m_step.End();
        m_breakTimer = m_blockTimer = 0;
        m_triggered = true;
        if (m_currentStep->DelaySeconds > 0)
            After(m_currentStep->DelaySeconds, m_step([this] { RunStep(); }));
        else
            RunStep();
    } else if (m_currentStep->SkipWhenConditionNotSatisfy) {
        TryTriggerNextStep();
    } else if ((m_blockTimer += Clock::Delta()) > MaxBlockTime) {
        m_blockTimer = 0;
        UnlockScreen();
    }
}

void NoviceGuide::WatchTriggeredStep()
{
    if (m_currentStep->AutoBreakTime > 0 && (m_breakTimer += Clock::Delta()) > m_currentStep->AutoBreakTime)
        return AutoBreak();
    m_blockTimer = TriggeredSucceed() ? 0 : m_blockTimer + Clock::Delta();
    if (m_blockTimer > MaxBlockTime)
        SetCurrentStep(m_currentStep); // The finger never appeared, so the step triggers again.
}

bool NoviceGuide::TriggeredSucceed() const
{
    return m_currentStep->Type >= NoviceGuideConfig::GuideType::FreeFinger || m_guideWindow->TriggeredSucceed();
}

bool NoviceGuide::SatisfyCondition(const NoviceGuideConfig::Step& step)
{
    using namespace Modules::UI;
    if (UI_MsgWaitWnd::IsShowing() || UI_QVUnforceMsgwaitWnd::IsShowing() || UI_LoadingWnd::IsShowing())
        return false;
    for (const UIFlag banner : {UIFlag::ui_level_up, UIFlag::ui_new_fun_tip}) // They close by themselves.
        if (UIManager::IsUICaching(banner) || UIManager::IsUIShowing(banner))
            return false;
    return std::ranges::all_of(step.Conditions, &NoviceGuideConfig::Condition::Satisfy) &&
           (step.Type == NoviceGuideConfig::GuideType::OnlyText || step.TargetUI.empty() || FindGuideTarget(step.TargetUI));
}

// ---- Steps

void NoviceGuide::SetCurrentStep(StepRef step)
{
    m_step.End();
    m_currentStep = std::move(step);
    m_triggered = m_isSkipping = false;
    m_blockTimer = 0;
}

void NoviceGuide::RunStep()
{
    using enum NoviceGuideConfig::GuideType;
    const StepRef step = m_currentStep;
    SaveProgress(*step);
    AudioManager::Stop(eAudioChannel::Sound_Effect);
    SceneObject* target = FindGuideTarget(step->TargetUI);
    switch (step->Type) {
    case HideUI:
        if (target)
            target->SetActive(false);
        break;
    case Click:
        if (UIEventListener* listener = target ? target->Get<UIEventListener>() : nullptr)
            listener->m_onClick(target);
        break;
    case SetRandomPassword:
        if (UIInput* input = target ? target->Get<UIInput>() : nullptr)
            input->SetValue(GetRandomPassword(6));
        else
            Log::Error("The novice guide finds no input field at {0}", step->TargetUI);
        break;
    case UnlockScreen: NoviceGuide::UnlockScreen(); break;
    case ResetProgressBar:
        if (UISlider* bar = target ? target->Get<UISlider>() : nullptr)
            bar->Set(0);
        break;
    case DoNothing: break;
    case PriviewWorld: PreviewWorld(); break;
    default: m_guideWindow->StartStep(step);
    }
    if (step->Type >= HideUI && step->Type != PriviewWorld)
        TryTriggerNextStep();
    m_unForceStepTriggered = false;
    if (step->ShowReward && !step->Rewards().empty())
        Modules::UI::UI_ItemRewardWnd::Create(TableText::ParseRewardItems(step->Rewards()));
}

void NoviceGuide::PreviewWorld()
{
    constexpr auto kBuilding = WorldMapView::BuildingType::Theatre;
    WorldMapView* map = ShowingWorldMap();
    if (!map || !map->GetBuilding(kBuilding))
        return TryTriggerNextStep();
    for (const std::string_view window : {"ui_world", "ui_world_up_button", "ui_world_chat_ctrl", "ui_novice_guide"})
        if (const Ref<SceneObject> hidden = FindGuideTarget(Format("UI Root/{0}", window))) {
            hidden->SetActive(false);
            m_step.AtEnd([hidden] {
                if (hidden)
                    hidden->SetActive(true);
            });
        }
    const Callback<> goOn = m_step([this] { TryTriggerNextStep(); });
    map->MoveBuildingToCenter(kBuilding, goOn, 2, 1);
    After(MaxBlockTime, goOn); // The map may be closed before it gets there.
}

void NoviceGuide::TryTriggerNextStep()
{
    if (!m_currentStep)
        return;
    const StepRef done = m_currentStep;
    i32 next = done->StepID + 1;
    const StepRef broken = GetBreakStep(done->SystemID, done->ModuleID);
    if (broken && broken->ModuleBreakRules == NoviceGuideConfig::BreakRules::Resume) {
        const auto link =
            std::ranges::adjacent_find(broken->ResumeSteps, [&](i32 from, i32 to) { return from == done->StepID && to > 0; });
        if (link != broken->ResumeSteps.end())
            next = *(link + 1);
    }
    SetCurrentStep(m_config.GetInvalidStep(done->SystemID, done->ModuleID, next));
    if (!m_currentStep)
        FinishSystem(done->SystemID);
}

void NoviceGuide::FinishSystem(i32 system)
{
    if (std::erase_if(m_listeningSteps, [&](const StepRef& entry) { return entry->SystemID == system; }) > 0) {
        if (m_unForceStep && m_unForceStep->SystemID == system)
            m_unForceStep = nullptr;
        ChooseHint();
    }
    UnlockScreen();
}

void NoviceGuide::UnlockScreen()
{
    if (m_guideWindow)
        m_guideWindow->SetShow(false);
}

void NoviceGuide::AutoBreak()
{
    const StepRef broken = m_currentStep;
    UnlockScreen();
    if (Quovella::Director_QVMainCity::Current()) { // Nothing would bring back the city's bars or a room's windows.
        std::vector<UIFlag> windows = WindowsAboveCity();
        std::erase(windows, UIFlag::ui_world_map);
        std::ranges::reverse(windows);
        Modules::UI::UIManager::HideUIWnd(std::move(windows));
    }
    if (const auto saved = std::ranges::find(m_process, broken->SystemID, &Process::SystemId); saved != m_process.end())
        *saved = {broken->SystemID, broken->ModuleID, broken->StepID};
    SetCurrentStep(m_config.GetResumeStep(broken));
}

void NoviceGuide::SaveProgress(const NoviceGuideConfig::Step& step)
{
    const StepRef broken = GetBreakStep(step.SystemID, step.ModuleID);
    if (!broken || broken->ModuleID != step.ModuleID || broken->StepID < step.StepID)
        AppInterface::Requests<PlayerRequests>().SendMsg_SaveNoviceGuideProgress(
            static_cast<u8>(step.SystemID), static_cast<u8>(step.ModuleID), static_cast<u8>(step.StepID));
}

void NoviceGuide::EndSpiritGuide()
{
    const std::vector<StepRef>& steps = m_config.Items();
    const auto last = std::find_if(steps.rbegin(), steps.rend(), [](const StepRef& step) { return step->Tag == "Spirit"; });
    if (last == steps.rend())
        return;
    SaveProgress(**last);
    FinishSystem((*last)->SystemID);
}

// Whoever repeats the lesson after that step has had them.
std::vector<TableText::RewardItem> NoviceGuide::GetBubbleGuideRewards() const
{
    const auto place = [](const NoviceGuideConfig::Step& step) { return std::tuple(step.SystemID, step.ModuleID, step.StepID); };
    for (const StepRef& step : m_config.Items())
        if (step->Tag == "BubbleGuideRewards" && m_currentStep && place(*m_currentStep) <= place(*step))
            return TableText::ParseRewards(step->Rewards());
    return {};
}

std::string NoviceGuide::GetRandomPassword(int len)
{
    std::random_device source;
    std::string password;
    while (std::ssize(password) < len)
        password += static_cast<char>('0' + std::uniform_int_distribution(0, 8)(source));
    return password;
}

// ---- Skipping

void NoviceGuide::OnSkipClickHandler()
{
    if (!m_currentStep || std::exchange(m_isSkipping, true))
        return;
    m_step.End();
    AppInterface::Requests<PlayerRequests>().SendMsg_SkipGuide(static_cast<u8>(m_currentStep->SystemID),
        static_cast<u8>(m_currentStep->ModuleID), static_cast<u8>(m_currentStep->StepID),
        Modules::UI::Ask(this, &NoviceGuide::SkipGuideRes, Modules::UI::Tell::Box, {this, &NoviceGuide::OnSkipRefused}));
}

void NoviceGuide::SkipGuideRes(const GMClient::GameMsg_S2C_Item_SkipGuideRes& res)
{
    UnlockScreen();
    NoviceGuideConfig::Step reached;
    reached.SystemID = res.m_systemId;
    reached.ModuleID = res.m_moduleId;
    reached.StepID = res.m_stepId;
    SetCurrentStep(MakeShared<NoviceGuideConfig::Step>(reached));
    if (res.m_listSkipRewards.empty()) {
        TryTriggerNextStep();
    } else {
        m_isSkipping = true;
        Modules::UI::UI_ItemRewardWnd::Create(res.m_listSkipRewards, {m_step, this, &NoviceGuide::TryTriggerNextStep});
    }
    if (FindGuideTarget("DanceRoot/SpiritStage(Clone)") && Modules::UI::UIManager::IsUIShowing(UIFlag::ui_spirit))
        ClientRoom::Singleton().SendMsgQuitRoom();
}

void NoviceGuide::OnSkipRefused()
{
    UnlockScreen();
    TryTriggerNextStep();
}
