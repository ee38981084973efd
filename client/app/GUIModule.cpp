#include "client/ui/windows/GUIModule.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientConnent.h"
#include "client/app/restart/Director_BackToLogin.h"
#include "client/app/script/ScriptManager.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/preview/UIPlayerManager.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/net/CClientCore.h"
#include "client/net/GameLink.h"
#include "client/net/TCPConnect.h"
#include "client/pets/fishing/preview/UIFishing.h"
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/progress/ranks/RankController.h"
#include "client/progress/wishing/WishingWellController.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/room/map/WorldMapController.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/social/couples/tree/LoveTreeController.h"
#include "client/social/groups/god/UISacrificeBoss.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/assets/Assets.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

using NewPlayer::UIPlayerManager;

namespace {

constexpr std::string_view kPlayerManager = "Prefabs/UIPlayerManager";
constexpr int kModelLayer = static_cast<int>(CameraLayer::UIModel);
constexpr float kBabyDistance = 0.6f; // from the middle between its parents

struct ReconnectOffer {
    u32 m_box = 0; // The number of the last box that asked; 0 if a script sees to the loss.
    double m_since = 0; // That box has been there from then on.
    double m_lastEnded = -1e9; // When the server itself has ended a link, on Clock::UnscaledTime.
    bool m_isPutOut = false; // The server has done it again.

    void NoteBox()
    {
        m_box = UI_MessageBoxWnd::Number();
        m_since = Clock::UnscaledTime();
    }
};

void TellLoss();

/// Whoever taps before he can have read the box was dancing. Then it comes up again, and this returns true.
bool TellsLossAgain()
{
    constexpr double kTimeToRead = 1;
    if (Clock::UnscaledTime() - Single<ReconnectOffer>().m_since >= kTimeToRead)
        return false;
    TellLoss();
    return true;
}

void LeaveGame()
{
    if (!TellsLossAgain())
        Loop::Quit();
}

void ReturnToLogin()
{
    if (!TellsLossAgain())
        Quovella::GameApp::Singleton().ForceToDir(New<Quovella::Director_BackToLogin>(true));
}

/// When somebody logs in to the same account elsewhere, the server ends this link and has no word for it. If both connected again
/// and again, they would put each other out for ever.
void NoteEnd(ReconnectOffer& offer)
{
    constexpr double kSecondsToRemember = 300;
    const bool isEnded = AppInterface::ClientHandle().Net().IsEndedByServer();
    const double now = Clock::UnscaledTime();
    offer.m_isPutOut = isEnded && now - offer.m_lastEnded < kSecondsToRemember;
    if (isEnded)
        offer.m_lastEnded = now;
}

void TellLoss()
{
    ReconnectOffer& offer = Single<ReconnectOffer>();
    offer.m_box = 0;
    if (!offer.m_isPutOut)
        return GUIModule::BackToLogin("network bad");
    UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("Login_PutOut"), &ReturnToLogin);
    offer.NoteBox();
}

/// Another box may have taken the place of the offer, and without it the player would have no way on.
void RenewReconnectOffer()
{
    if (GameLink::IsLost() && Single<ReconnectOffer>().m_box != 0 && !UI_MessageBoxWnd::IsShowing() &&
        !Single<Loop>().IsQuitting())
        TellLoss();
}

} // namespace

GUIModule::GUIModule() = default;
GUIModule::~GUIModule() = default;

void GUIModule::Start()
{
    m_connection.End(); // it starts again after every return to the login
    Messenger::AddListener(ClientConnent::Str_OnDisconnect, {m_connection, this, &GUIModule::OnDisconnect});
}

void GUIModule::Update()
{
    ClientDataManager::Singleton().Update();
    ScriptManager::Singleton().Update();
    LittleRedPointManager::Singleton().Update();
    if (IdolStageController* stage = m_IdolStageCtrl.Peek())
        stage->Update();
    RenewReconnectOffer();
}

// ---- A lost connection

void GUIModule::RemoveDisConnetListener() { GameLink::Set(GameLink::State::Away); }

void GUIModule::OnDisconnect()
{
    if (!GameLink::IsThere())
        return;
    GameLink::Set(GameLink::State::Lost);
    NoteEnd(Single<ReconnectOffer>());
    TellLoss();
}

/* static */ void GUIModule::BackToLogin(std::string_view error)
{
    const std::string text = Localization::Get("Custom.35") + "\nError:" + std::string(error.empty() ? "Unknow" : error);
    UIMessageMgr::ShowMessageBoxOKCancel(text, &GUIModule::OnMsgBoxOKByRestartGame, &LeaveGame);
    Single<ReconnectOffer>().m_isPutOut = false; // What she is asked now may have another reason than the last loss.
    Single<ReconnectOffer>().NoteBox();
}

/* static */ bool GUIModule::IsOfferingReconnect()
{
    return UI_MessageBoxWnd::IsShowing() && UI_MessageBoxWnd::Number() == Single<ReconnectOffer>().m_box;
}

/// That it is connected again is told when it is: by who connects.
/* static */ void GUIModule::OnMsgBoxOKByRestartGame()
{
    Messenger::Broadcast(MessengerEventDef::CleanMarqueeUI);
    Quovella::GameApp::Singleton().ReStartGame();
}

// ---- Models inside windows

UIPlayerManager* GUIModule::PlayerManager() const { return m_playerManager.Get(); }

void GUIModule::DestoryPlayerManagerGameObject()
{
    if (m_playerManager)
        Destroy(&m_playerManager->Object());
}

UIPlayerManager& GUIModule::NeedPlayerManager()
{
    if (!m_playerManager)
        CreatePlayerManagerGameObject();
    return *m_playerManager;
}

void GUIModule::CreatePlayerManagerGameObject()
{
    DestoryPlayerManagerGameObject();
    m_playerManager = Instantiate(*Assets::Builtin<Template>(kPlayerManager)).Get<UIPlayerManager>();
    GetUIModelLight(1);
}

Light& GUIModule::GetUIModelLight(float intensity)
{
    if (!m_uiModelLight) {
        SceneObject& object = SceneObject::Create("UILight", &Quovella::QVUIRoot::Singleton().UICamera()->Object());
        object.SetLocalAngles({0, 145, 0});
        m_uiModelLight = &object.Add<Light>();
        m_uiModelLight->m_layers = 1u << kModelLayer;
    }
    m_uiModelLight->m_color = {};
    m_uiModelLight->m_intensity = intensity;
    return *m_uiModelLight;
}

void GUIModule::ShowUIPlayer(const UIPlayerLook& look, Callback<UIPlayer*> callback)
{
    NeedPlayerManager().CreateUIPlayer(look, std::move(callback));
}

void GUIModule::CreateUISpirit(u32 spiritID, Callback<UISpirit*> callback)
{
    NeedPlayerManager().CreateViewedModel(std::to_string(spiritID), spiritID, std::move(callback));
}

void GUIModule::CreateUISacrificeBoss(u32 bossId, Callback<UISacrificeBoss*> callback)
{
    NeedPlayerManager().CreateViewedModel(Format("God_ID_{0}", bossId), bossId, std::move(callback));
}

void GUIModule::ShowUIFishing(const std::string& fishName, u32 fishID, Callback<UIFishing*> callback)
{
    UIFishing::Show(NeedPlayerManager().NewHolder("UIFishing"), fishName, fishID, std::move(callback));
}

void GUIModule::ShowUIModel(const std::string& assetName, Callback<NewPlayer::UIModel*> callback)
{
    NeedPlayerManager().CreateUIModel(assetName, std::move(callback));
}

void GUIModule::ShowSelfUIPlayer(Callback<UIPlayer*> callback) { ShowUIPlayer(UIPlayerLook::SelfAsSeen(), std::move(callback)); }

void GUIModule::DestroyUICharacter(u32 number)
{
    if (m_playerManager)
        m_playerManager->DestroyUICharacter(number);
}

void GUIModule::DestroyUISpirit(u32 number)
{
    if (m_playerManager && !m_playerManager->DestroyViewedModel(number))
        Log::Error("not find number : {0} at DestroyUISpirit!", number);
}

void GUIModule::DestroyUISacrificeBoss(u32 number)
{
    if (m_playerManager && !m_playerManager->DestroyViewedModel(number))
        Log::Error("not find number : {0} at DestroyUISacrificeBoss!", number);
}

// ---- Couples

struct GUIModule::Couple {
    Ref<UIPlayer> m_owner, m_partner;
    explicit operator bool() const { return m_owner && m_partner; }
};

/// Loads an avatar and takes it off its wings and its mount. None when it cannot be had, or when its manager goes.
Task<Ref<UIPlayer>> GUIModule::LoadGrounded(UIPlayerLook look, Ref<SceneObject> parent)
{
    struct Answer {
        Ref<UIPlayer> m_player;
        bool m_isThere = false;
    };
    const std::shared_ptr<Answer> answer = std::make_shared<Answer>(); // it may come after this task's end
    const Ref<UIPlayerManager> manager(&NeedPlayerManager());
    manager->CreateUIPlayer(look, m_life([answer](UIPlayer* player) { *answer = {player, true}; }), parent.Get());
    co_await Until([&] { return answer->m_isThere || !manager; });
    if (answer->m_player) {
        answer->m_player->Land();
        answer->m_player->RideDownVehicle();
    }
    co_return answer->m_player;
}

/// Nobody, too, when the caller is gone meanwhile: then the avatars go as well.
Task<GUIModule::Couple> GUIModule::LoadCouple(UIPlayerLook owner, UIPlayerLook partner, Life caller)
{
    Couple couple;
    couple.m_owner = co_await LoadGrounded(owner, nullptr);
    if (couple.m_owner) {
        const Ref<SceneObject> parent = couple.m_owner->allRoot;
        couple.m_partner = co_await LoadGrounded(partner, parent);
    }
    if (couple && caller.Now() != Life::State::Gone)
        co_return couple;
    for (const Ref<UIPlayer>& player : {couple.m_partner, couple.m_owner})
        if (player)
            DestroyUICharacter(player->number);
    co_return Couple();
}

Task<> GUIModule::ShowCoupleModels(UIPlayerLook owner, UIPlayerLook partner, Callback<UIPlayer*, UIPlayer*> onLoaded)
{
    const Life caller = onLoaded.OwnersLife();
    const Couple couple = co_await LoadCouple(owner, partner, caller);
    if (couple)
        onLoaded(couple.m_owner.Get(), couple.m_partner.Get());
}

Task<> GUIModule::ShowCoupleAndBabyModels(UIPlayerLook owner, UIPlayerLook partner, BabyLook baby1, BabyLook baby2,
    Callback<UIPlayer*, UIPlayer*, Shared<Baby>, Shared<Baby>> onLoaded)
{
    const Life caller = onLoaded.OwnersLife();
    const Couple couple = co_await LoadCouple(owner, partner, caller);
    if (!couple)
        co_return;
    const Shared<Baby> first = BeginBaby(baby1, kBabyDistance), second = BeginBaby(baby2, -kBabyDistance);
    onLoaded(couple.m_owner.Get(), couple.m_partner.Get(), first, second);
}

/// None for the model that stands for no baby.
Shared<Baby> GUIModule::BeginBaby(const BabyLook& look, float side)
{
    if (look.modelID == AnimationCouple::nullBabyModelId)
        return nullptr;
    const Shared<Baby> baby(std::shared_ptr<Baby>(New<Baby>(look.modelID, 0)));
    const auto place = [self = baby.get(), manager = m_playerManager, side] {
        if (!manager) { // the scene has changed meanwhile
            Destroy(self->gameObject.Get());
            return;
        }
        if (!self->gameObject) // it could not be loaded
            return;
        SceneObject& object = *self->gameObject;
        object.SetName(Format("Baby_{0}", self->BabyID()));
        object.SetParent(manager->m_ModelRoot.Get(), Keep::Local);
        object.SetLocalPosition({side, 0, 0});
        object.SetLocalAngles(Vec3(0));
        object.SetLocalScale(Vec3(1));
        object.SetLayerOfTree(kModelLayer);
    };
    NeedPlayerManager().GetLife().AtEnd([baby] {}); // The manager keeps the baby, whether or not the caller does.
    baby->BeginLoad(look.equips, baby->GetLife()(place));
    return baby;
}

// ---- Plates over heads

BillboardUIManager& GUIModule::BillboardUI() { return m_BillboardUI.Get(); }

void GUIModule::DestroyBillboardUI()
{
    if (!m_BillboardUI.Peek())
        return;
    m_BillboardUI.End(&BillboardUIManager::Destroy);
    m_BillboardUI.Get();
}

// ---- Scenes

WishingWellController& GUIModule::WishingWellCtrl() { return m_WishingWellCtr.Get(); }
void GUIModule::DestroyWishingWell() { m_WishingWellCtr.End(&WishingWellController::Dispose); }
LoveTreeController& GUIModule::loveTreeCtrl() { return m_loveTreeCtr.Get(); }
void GUIModule::DestroyLoveTree() { m_loveTreeCtr.End(&LoveTreeController::Dispose); }
WorldMapController& GUIModule::WorldMapCtrl() { return m_WorldMapCtrl.Get(); }
void GUIModule::DestroyWorldMap() { m_WorldMapCtrl.End(&WorldMapController::Destroy); }
RankController& GUIModule::RankCtrl() { return m_RankCtrl.Get(); }
void GUIModule::DestroyRankCtrl() { m_RankCtrl.End(&RankController::Dispose); }

void GUIModule::IdolStageCtrlStart(const ParamIdolStage& param)
{
    if (param.StageType == IdolStageType::IdolCombination) {
        DestroyIdolStageCtrl();
        m_IdolStageCtrl.Set(New<IdolCombinationController>());
    } else if (param.StageType == IdolStageType::IdolThrone && !m_IdolStageCtrl.Peek()) {
        m_IdolStageCtrl.Set(New<IdolThroneController>());
    }
    if (IdolStageController* stage = GetIdolStageCtrl())
        stage->Start(param);
}

void GUIModule::DestroyIdolStageCtrl() { m_IdolStageCtrl.End(&IdolStageController::Dispose); }
IdolStageController* GUIModule::GetIdolStageCtrl() const { return m_IdolStageCtrl.Peek(); }

Vec3 GUIModule::GetThroneChairScreenPos(int index) const
{
    const IdolStageController* stage = GetIdolStageCtrl();
    return stage ? stage->GetChairScreenPosByIndex(index) : Vec3(0);
}

} // namespace Modules::UI
