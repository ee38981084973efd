/*
 * Runs the babies' room: a 3D scene with name plates laid over it, plus the ways to a new baby and
 * to a friend's visiting baby. OnShowWnd draws what is already known and asks for the scene, and
 * OnSceneReady then fills it with models. ResetWnd matches plates and models to OwnBabies, while
 * Update moves the plates to follow the models. Clicks in the scene come back as messages, which
 * open other windows or start a request. The scene exists only between its arrival and OnHideWnd,
 * so m_babyScene is tested before each use.
 */
#include "client/pets/babies/home/UI_BabyHouseWnd.h"

#include "client/config/SexType.h"
#include "client/config/pets/BabyTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/pets/babies/home/UI_BabyEmbryoWnd.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/pets/babies/journeys/UI_BabyAlbumWnd.h"
#include "client/pets/babies/journeys/UI_BabyHandbookWnd.h"
#include "client/pets/babies/journeys/UI_Baby_ShowItemWnd.h"
#include "client/pets/babies/wardrobe/UI_BabyMallWnd.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/settings/Setting.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/eFuncOpenKey.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BabyHouseWnd, ui_baby_house)

namespace {

// Holds the server time of the last successful gift. The default of 0 stands for none yet.
constexpr Setting<u32> kLastPresent("BabyPresent", 0, SettingScope::Server);

void AskFirst(std::string_view question, Callback<> ok)
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(question), std::move(ok));
}

} // namespace

void UI_BabyHouseWnd::InitWndOnAwake()
{
    m_buttonClose->OnClick({this, &UI_BabyHouseWnd::Close});
    // Sends the message that RegisterMessage ties to OnClickBabyBed, so the bed's name plate takes
    // the same way as that message from elsewhere.
    m_btnBedName->OnClick(m_life([] { Messenger::Broadcast(MessengerEventDef::Baby_OnClickedBabyBed); }));
    m_btnShop->OnClick(m_life([] { UI_BabyMallWnd::Create(MallFilter_Main::Recommend); }));
    m_btnPhoto->OnClick(m_life([] { UI_BabyAlbumWnd::Create(); }));
    m_btnBook->OnClick(m_life([] { UI_BabyHandbookWnd::Create(); }));
    m_btnSendFriend->OnClick({this, &UI_BabyHouseWnd::SendSpecialty});
    // The grey layer lies over the room while a visitor is chosen, and a click on it ends that
    // choice.
    OnClick(*m_btnFullscreenGray, m_life([this] { ShowVisitor(false); }));

    UIEventListener& room = UIEventListener::Get(*m_btnFullscreen);
    room.m_onClick.Set(m_life([this] {
        if (m_babyScene)
            m_babyScene->TryClick();
    }));
    DragIsNoTap(*m_btnFullscreen);
    // Only the sideways part of a drag counts. It turns the camera by pixels times DragSceneRate.
    room.m_onDrag.Set(m_life([this](SceneObject*, const Vec2& pixels) {
        if (m_babyScene)
            m_babyScene->RotateCamera(pixels.x * DragSceneRate);
    }));
}

void UI_BabyHouseWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    Messenger::AddListener(Baby_OnClickedFriendBabyModel, m_shown([this] { ShowVisitor(true); }));
    Messenger::AddListener(Baby_OnClothesChangedRes, {m_shown, this, &UI_BabyHouseWnd::OnClothChangedRes});
    Messenger::AddListener(Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyHouseWnd::OnBabyInfoChangedRes});
    Messenger::AddListener(ClientBaby::Str_OnBabyLost, {m_shown, this, &UI_BabyHouseWnd::ResetWnd});
    Messenger::AddListener(Baby_OnClickedBabyBed, {m_shown, this, &UI_BabyHouseWnd::OnClickBabyBed});
    Messenger::AddListener(Baby_OnClickedBabyModel, {m_shown, this, &UI_BabyHouseWnd::OnClickBabyModel});
    Messenger::AddListener(Baby_OnGrowToChild, m_shown([this] { ResetWnd(); })); // The scene makes the child and lets it cheer.
    Messenger::AddListener(MeetChangeStateRes, {m_shown, this, &UI_BabyHouseWnd::OnDivorce});
    Messenger::AddListener(Baby_ShowFriend, {m_shown, this, &UI_BabyHouseWnd::CreateFriend});
    Messenger::AddListener(Baby_HideFriend, {m_shown, this, &UI_BabyHouseWnd::RemoveFriend});
}

std::vector<ILittleRedPoint*> UI_BabyHouseWnd::GetLittleRedPoint()
{
    constexpr Vec3 kCorner{36, 30, 0};
    // Takes a pointer to a flag of ClientBaby and reads it each time the dot asks, so the dot
    // follows later changes of the flag.
    const auto dotOn = [&](UIButton& button, bool ClientBaby::*flag) {
        return LittleRedPoint::Create(
            eFuncOpenKey::None, button.Object().Need<UIWidget>(), [flag] { return ClientBaby::Singleton().*flag; }, kCorner);
    };
    return {dotOn(*m_btnPhoto, &ClientBaby::isHasNewPhoto), dotOn(*m_btnBook, &ClientBaby::isHasNewHandbook)};
}

void UI_BabyHouseWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_friendBabyName->Object().SetActive(false);
    ShowVisitor(false);
    const bool canTravel = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel);
    m_btnPhoto->Object().SetActive(canTravel);
    m_btnBook->Object().SetActive(canTravel);
    // The scene may not be there yet, so this sets only the plates in that case. ShowBabies brings
    // ResetWnd back later to make the models.
    ResetWnd();
    // A room that is still here is used again, and the babies are just fetched anew.
    if (m_babyScene)
        return ShowBabies();
    SetReadyShow(false);
    BabyHouseScene::Create({m_shown, this, &UI_BabyHouseWnd::OnSceneReady}); // No room is made for a window that has closed.
}

void UI_BabyHouseWnd::OnSceneReady(BabyHouseScene* scene)
{
    // Comes before the test for failure, so that neither way out leaves the window waiting.
    SetReadyShow(true);
    m_babyScene = scene;
    if (!scene) {
        Log::Error("the babies' room could not be loaded");
        TellKey("Window_LoadFailed", Tell::Tip);
        return Close();
    }
    SetScene(&scene->CameraObj()->Object());
    ShowBabies();
    // A friend announced before the room was there could not be made, since CreateFriend returns
    // without a scene. This makes up for it.
    if (ClientBaby::Singleton().isHaveFriend)
        CreateFriend();
}

// Asks ClientBaby for the babies and lets ResetWnd draw them when they have come.
void UI_BabyHouseWnd::ShowBabies() { ClientBaby::Singleton().GetBabies({this, &UI_BabyHouseWnd::ResetWnd}); }

void UI_BabyHouseWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // An item chosen after the window has gone must not start a gift.
    m_picker.End();
    // The member is cleared before the scene is destroyed, so code that runs meanwhile already
    // finds no scene.
    if (const Ref<BabyHouseScene> scene = std::exchange(m_babyScene, nullptr))
        scene->Destroy();
}

BabyHouseScene* UI_BabyHouseWnd::HouseScene() const { return m_babyScene.Get(); }

// ---- The babies

void UI_BabyHouseWnd::ResetWnd()
{
    const std::vector<Shared<BabyInfo>>& babies = OwnBabies::All();
    bool hasChild = false;
    // Models of lost babies go first, before the loop creates or updates those that remain.
    if (m_babyScene)
        m_babyScene->DestroyLostBabies();
    for (int i = 0; i < m_babyCtrls.size(); ++i) {
        // A plate's index is the baby's place in OwnBabies, and Update relies on the same order.
        // With one baby, plate 1 gets null and is hidden. An unborn baby keeps its place but shows
        // neither plate nor model.
        const Shared<BabyInfo> baby = static_cast<std::size_t>(i) < babies.size() ? babies[i] : nullptr;
        const bool isBorn = baby && baby->EnumStage() != BabyInfo::Stage::Embryo;
        hasChild |= isBorn && baby->EnumStage() == BabyInfo::Stage::Child;
        m_babyCtrls[i].SetIsShow(isBorn);
        if (!isBorn)
            continue;
        m_babyCtrls[i].Init(baby->m_nID);
        m_babyCtrls[i].Reset();
        if (m_babyScene)
            m_babyScene->CreateOrUpdateBaby(baby->m_nID, i);
    }
    // One child is enough to show these buttons. Younger babies do not count.
    m_gridButtons->Object().SetActive(hasChild);
}

void UI_BabyHouseWnd::Update()
{
    if (!m_babyScene || !m_babyScene->CameraObj())
        return;
    const Camera& camera = *m_babyScene->CameraObj();
    // Turns a point in the room into a place on the screen and then into widget coordinates. The
    // depth is dropped, and the extra height is added in widget units.
    const auto place = [&](SceneObject& label, const Vec3& point, float above = 0) {
        const Vec3 spot = GameHelper::TransformScreenPosToWidgetPos(camera.WorldToScreen(point));
        label.SetLocalPosition({spot.x, spot.y + above, 0});
    };
    place(m_btnBedName->Object(), m_babyScene->BedPos());

    const std::vector<Shared<BabyInfo>>& babies = OwnBabies::All();
    for (std::size_t i = 0; i < babies.size() && i < static_cast<std::size_t>(m_babyCtrls.size()); ++i) {
        const auto model = m_babyScene->BabyModels().find(babies[i]->m_nID);
        // A model may be missing or still loading. Its plate then stays where it was.
        if (model == m_babyScene->BabyModels().end() || !model->second->IsLoadComplete())
            continue;
        // The plate sits at the top of the model, which is higher for a child than for a baby.
        const float height = model->second->IsChild() ? BabyHouseScene::ChildHeight : BabyHouseScene::BabyHeight;
        place(m_babyCtrls[static_cast<int>(i)].Object(), model->second->gameObject->Position() + Vec3(0, height, 0));
    }
    constexpr float kAboveHair = 38;
    if (const Baby* visitor = m_babyScene->friendBabyModel(); visitor && visitor->IsLoadComplete())
        place(m_friendBabyName->Object(), visitor->gameObject->Position() + Vec3(0, BabyHouseScene::ChildHeight, 0), kAboveHair);
}

void UI_BabyHouseWnd::OnClickBabyModel(u32 babyID)
{
    // Runs after a forgotten baby has been remembered, so that the plates show the new state.
    const auto showPlatesAgain = [this] {
        for (int i = 0; i < m_babyCtrls.size(); ++i)
            m_babyCtrls[i].Reset();
    };
    UI_BabyQuickActionWnd::Create(babyID, m_shown(showPlatesAgain));
}

void UI_BabyHouseWnd::OnBabyInfoChangedRes()
{
    // The scene is told to create or update the models before their clothes are refreshed.
    ResetWnd();
    if (m_babyScene)
        m_babyScene->UpdateClothes();
}

void UI_BabyHouseWnd::OnClothChangedRes(u32 code)
{
    if (code == 0 && m_babyScene)
        m_babyScene->UpdateClothes();
}

void UI_BabyHouseWnd::OnDivorce(u32 state)
{
    // State 0 closes the baby windows. Other states leave them alone.
    if (state == 0)
        ClientBaby::CloseWindows();
}

// ---- A wish for a baby

void UI_BabyHouseWnd::OnClickBabyBed()
{
    const std::vector<Shared<BabyInfo>>& babies = OwnBabies::All();
    // An unborn baby is looked for before the babies are counted, so it opens its own window
    // whether or not it has a sibling. Without one, no babies lead to the first question, one to
    // the certificate question, and more to the refusal.
    const auto embryo = std::ranges::find(babies, BabyInfo::Stage::Embryo, [](const auto& baby) { return baby->EnumStage(); });
    if (embryo != babies.end())
        UI_BabyEmbryoWnd::Create((*embryo)->m_nID);
    else if (babies.empty())
        AskFirst("您与您的爱人，还未拥有爱情的结晶。是否开始孕肓宝宝？", {this, &UI_BabyHouseWnd::StartBreed});
    else if (babies.size() == 1)
        AskFirst("您与您的爱人，已经拥有1个宝宝了。消耗【二胎证】可再孕育1个宝宝，是否现在孕肓？",
            {this, &UI_BabyHouseWnd::OfferSecondBaby});
    else
        TellKey("最多只能拥有2个宝宝", Tell::Box);
}

void UI_BabyHouseWnd::OfferSecondBaby()
{
    // A certificate in hand leads straight on. Without one, the player is asked to buy it, and
    // StartBreed is handed to the purchase as its follow-up.
    if (ClientItem::Singleton().GetItemAllCount(SecondChildCertificateId) != 0)
        return StartBreed();
    const auto buy = [this] {
        UI_QuickBuyWnd::CreateWnd(SecondChildCertificateId, 1, {this, &UI_BabyHouseWnd::StartBreed}, true);
    };
    AskFirst("您没有二胎证，无法孕育宝宝，是否购买？", m_life(buy));
}

void UI_BabyHouseWnd::StartBreed()
{
    // The new baby's ID comes with the answer and is used only after code 0.
    ClientBaby::Singleton().BreadBaby(m_shown([](u32 code, const BabyInfo& baby) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        UI_BabyEmbryoWnd::Create(baby.m_nID);
    }));
}

// ---- A friend's baby

void UI_BabyHouseWnd::CreateFriend()
{
    // Both the finished scene and the message about a friend lead here, so an existing visitor
    // must not be made twice.
    if (!m_babyScene || m_babyScene->friendBabyModel())
        return;
    // The visitor is looked up again when its model is done, as it may have left by then. The name
    // appears only now because its colour depends on the model's sex.
    const auto showName = [this] {
        const Baby* visitor = m_babyScene ? m_babyScene->friendBabyModel() : nullptr;
        if (!visitor)
            return;
        const std::string_view color = visitor->BabySex() == Sex_Type::Boy ? "[3ba5ff]{0}[-]" : "[ff458b]{0}[-]";
        m_friendBabyName->SetText(Format(color, Localization::Get("好友宝宝")));
        m_friendBabyName->Object().SetActive(true);
    };
    m_babyScene->CreateFriendBaby(m_shown(showName));
}

void UI_BabyHouseWnd::RemoveFriend()
{
    // The name and the gift button go with the model, or they would stay behind over an empty
    // spot.
    m_friendBabyName->Object().SetActive(false);
    ShowVisitor(false);
    if (m_babyScene)
        m_babyScene->DestroyFriendModel();
}

void UI_BabyHouseWnd::ShowVisitor(bool isShown)
{
    // The button and the grey layer change together, so the layer never blocks the room without
    // the button.
    m_btnSendFriend->Object().SetActive(isShown);
    m_btnFullscreenGray->SetActive(isShown);
}

void UI_BabyHouseWnd::SendSpecialty()
{
    ShowVisitor(false);
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    // Turns hours into seconds, widened first so that the product has room: 2 hours make 7200.
    // Without rules the wait is 0 and the clock test below lets the gift pass.
    const i64 visit = rules ? i64{rules->f_Duration_Visit} * 3600 : 0;
    // With a wait of 7200 and a gift at 10000, the time 17199 is refused and 17200 passes.
    if (ServerClock::SavedServerTime() - kLastPresent.Get() < visit)
        return TellKey("每个好友宝宝，只能赠送1次特产", Tell::Tip);
    // Ends a choice that was begun earlier, so that two clicks on the button do not leave two
    // listeners and send two gifts.
    m_picker.End();
    Messenger::AddListener(MessengerEventDef::Baby_AddTravelTool, {m_picker, this, &UI_BabyHouseWnd::OnSpecialtyChosen});
    UI_Baby_ShowItemWnd::Create(ItemExpendable_2ndType::BabyNative, ClientItem::Singleton().GetFilteredBagOfBabyHandbook());
}

void UI_BabyHouseWnd::OnSpecialtyChosen(const Shared<ClientItemData>& item)
{
    // One choice is enough. Listening ends before the null test, so a choice without an item ends
    // it as well.
    m_picker.End();
    if (!item)
        return;
    ClientBaby::Singleton().PresentNative(item->ItemID(), m_shown([](const GameMsg_S2C_SendBabyTravelItemRes& reply) {
        // The time is saved only after a success, so a failed gift can be tried again at once.
        if (reply.code != 0)
            return TellCode(reply.code, Tell::Tip);
        UI_ItemRewardWnd::Create(reply.rewardList);
        kLastPresent.Set(static_cast<u32>(ServerClock::SavedServerTime()));
    }));
}

} // namespace Modules::UI
