/*
 * Shows the week's champions on a throne stage, with worship and gift buttons under their chairs.
 * On opening, one task asks for the champions, hides the city, starts the stage, waits for it,
 * places the buttons and then lets the window appear. The window and its seats read the champions
 * from ClientIdol's throneInfo, and a worship reply fills the seats from it again. Hiding the
 * window brings the city back and destroys the stage.
 */
#include "client/idol/throne/UI_IdolThroneWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/map/WorldMapController.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/draw/Camera.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(IdolThroneBtnsItemCtrl)
WINDOW(UI_IdolThroneWnd, ui_idol_throne, ui_idol)

// ---- A seat

void IdolThroneBtnsItemCtrl::Awake()
{
    OnClick(*worshipBtn, {this, &IdolThroneBtnsItemCtrl::OnClickWorship});
    OnClick(*sendGiftBtn, {this, &IdolThroneBtnsItemCtrl::OnClickSendGift});
}

void IdolThroneBtnsItemCtrl::Show(const IdolThroneBtnsItem& item)
{
    m_currData = item;
    // The throne has one worship flag for all seats, so one worship swaps the button on each of
    // them. throneInfo must not be null here, which RefreshAllWorshipBtn checks before it calls
    // Show.
    const bool hasWorshipped = ClientIdol::Singleton().throneInfo->IsWorshiped();
    worshipNameLbl->SetText(PlainText(item.roleName));
    worshipTimesLbl->SetText(std::to_string(item.worshipCount) + Localization::Get("次"));
    worshipBtn->SetActive(!hasWorshipped);
    invilidWorshipBtn->SetActive(hasWorshipped);
    Object().SetActive(true);
}

void IdolThroneBtnsItemCtrl::OnClickWorship()
{
    if (!Refused({{m_currData.roleId == ClientPlayer::Singleton().RoleID(), "不能自己膜拜自己哦!"}}))
        ClientIdol::Singleton().SendMsgWorshipChampion(m_currData.roleId);
}

void IdolThroneBtnsItemCtrl::OnClickSendGift()
{
    if (!Refused({{m_currData.roleId == ClientPlayer::Singleton().RoleID(), "不能给自己送礼哦!"},
            {Friends::IsKnownOffline(m_currData.roleId), "该玩家不在线"}}))
        UI_PresentGiftWnd::Create(m_currData.roleId, m_currData.roleName, UIFlag::ui_society);
}

// ---- The window

void UI_IdolThroneWnd::InitWndOnAwake() { closeBtn->OnClick({this, &UI_IdolThroneWnd::OnClickCloseBtn}); }

void UI_IdolThroneWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const ExtendThroneWnd* const extend = wndData.Get<ExtendThroneWnd>();
    // Opened without this data, the window takes the previous window's id instead. It must be set
    // before InitData runs, since SetPreWndStatus decides by it whether to hide the city.
    m_currExtend = extend ? *extend : ExtendThroneWnd{wndData.PreUIID()};
    SetReadyShow(false);
    UIMessageMgr::ShowLoadingWnd(50, true);
    m_shown.Run(InitData());
}

void UI_IdolThroneWnd::RegisterMessage()
{
    Messenger::AddListener(ClientIdol::MsgWorshipChampionRes, {m_shown, this, &UI_IdolThroneWnd::WorshipRoleRes});
}

/// The window opens without the champions when the server does not answer.
Task<> UI_IdolThroneWnd::InitData()
{
    ClientIdol& idol = ClientIdol::Singleton();
    idol.SendMsgGetThroneChampionInfo();
    const double deadline = Clock::SinceStart() + TimedRequest::kPatience;
    co_await Until([&] { return idol.throneInfo || Clock::SinceStart() > deadline; });
    SetPreWndStatus(false);
    GUIModule& gui = AppInterface::GetGUIModule();
    gui.DestroyIdolStageCtrl(); // The group's own stage may still be there.
    gui.IdolStageCtrlStart({IdolStageType::IdolThrone, IdolStageNameDefinition::IdolThroneStage});
    // The controller is asked for anew at each check, and its absence also ends the wait, so a
    // stage destroyed meanwhile does not hold up the window.
    co_await Until([&] { return !gui.GetIdolStageCtrl() || gui.GetIdolStageCtrl()->IsLoadAllModelFinished(); });
    throneTimeLbl->SetText(ClientIdol::GetCurrWeekSeequallyonRange());
    // Needs the finished stage, because it reads where the chairs are. It also hides the buttons,
    // so it has to come before ShowChampion, which shows those in use.
    PlaceButtons();
    if (idol.throneInfo)
        ShowChampion(*idol.throneInfo);
    UIMessageMgr::ShowLoadingWnd(100, true);
    SetReadyShow(true);
}

void UI_IdolThroneWnd::ShowChampion(const IdolThroneInfo& throne)
{
    constexpr u8 kNone = 0, kChampion = 1, kDismissed = 2;
    const bool isEmpty = throne.m_Status == kNone || throne.m_Status == kDismissed;
    nodeThrone->SetActive(isEmpty);
    noThroneLbl->SetKey(throne.m_Status == kDismissed ? "本周冠军组合已被解散" : "本周未产生冠军组合");
    const std::string name = throne.m_Status == kChampion ? PlainText(throne.m_groupInfo.groupName) : "???";
    groupNameLbl->SetText(isEmpty || throne.m_Status == kChampion ? Format(Localization::Get("IdolThroneTitle"), name) : "");
    RefreshAllWorshipBtn();
}

void UI_IdolThroneWnd::PlaceButtons()
{
    constexpr float kBelowSeat = 0.05f;
    const Camera* const camera = Quovella::QVUIRoot::Singleton().UICamera();
    for (int seat = 0; seat < throneBtnsArray.size(); ++seat) {
        // Seats count from 0 here and chairs from 1, so seat 0 stands under Chair_1. The chair's
        // screen point becomes a place in the UI camera's world, then moves down: a y of 0.30
        // becomes 0.25.
        const Vec3 point = AppInterface::GetGUIModule().GetThroneChairScreenPos(seat + 1);
        const Vec3 place = camera->ScreenToWorld({point.x, point.y, 0});
        throneBtnsArray[seat].Object().SetPosition({place.x, place.y - kBelowSeat, 0});
        throneBtnsArray[seat].Hide();
    }
}

void UI_IdolThroneWnd::RefreshAllWorshipBtn()
{
    const Shared<IdolThroneInfo> throne = ClientIdol::Singleton().throneInfo;
    if (!throne) // The window has been opened again, and waits for it.
        return;
    const std::vector<IdolThroneBtnsItem>& seats = throne->m_ListIdolThroneBtnsItem;
    // The shorter list sets the end. With 5 button groups and 3 champions, 3 are shown and the
    // other 2 stay hidden from PlaceButtons.
    for (int seat = 0; seat < std::min<int>(throneBtnsArray.size(), static_cast<int>(seats.size())); ++seat)
        throneBtnsArray[seat].Show(seats[static_cast<std::size_t>(seat)]);
}

void UI_IdolThroneWnd::WorshipRoleRes(const GameMsg_S2C_Idol_WorshipRes& reply)
{
    // A refused worship changes nothing on the seats, so the code is told and the buttons stay as
    // they are.
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    UI_ItemRewardWnd::Create(reply.m_RewardLsit);
    RefreshAllWorshipBtn();
}

/// The city and its map would otherwise be drawn behind the throne.
void UI_IdolThroneWnd::SetPreWndStatus(bool active) const
{
    if (m_currExtend.preWnd != UIFlag::ui_world)
        return;
    // The city window may be gone by now, so it is checked, while the map is switched in either
    // case.
    if (UIWndBase* city = UIManager::GetUIWnd(UIFlag::ui_world))
        city->SetActiveByRoot(active);
    AppInterface::GetGUIModule().WorldMapCtrl().SetActive(active);
}

void UI_IdolThroneWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Undoes what InitData did, and also runs when the window is hidden before that task has come
    // to the stage.
    SetPreWndStatus(true);
    AppInterface::GetGUIModule().DestroyIdolStageCtrl();
}

void UI_IdolThroneWnd::OnClickCloseBtn() { Close(); }

} // namespace Modules::UI
