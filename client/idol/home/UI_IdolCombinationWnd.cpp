/*
 * Drives the home window of the player's idol group: its heading, its logo, the leader's panels
 * and the ways to other windows. Clicks mostly send requests through ClientIdol, and the answers
 * come back as Messenger events that refresh single parts or, through ShowInfo, the whole heading.
 * Listeners hang on m_shown and so live only as long as the window is shown, while m_editing
 * covers the wait for a chosen picture. A logo upload is tied to neither and may outlast the
 * window. The window also starts a stage when none exists and must remove just that one.
 */
#include "client/idol/home/UI_IdolCombinationWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/idol/members/UI_IdolMemberWnd.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/jumps/CommonFunJump.h"
#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

using Common::IdolIconLoadHelp;

WINDOW(UI_IdolCombinationWnd, ui_idol_combination, ui_idol)

namespace {

/// Returns the event of the idol road that is under way, or 0.
u32 RunningEvent()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // The id is read only while an event runs, so one left over from an ended event counts as 0.
    // The clock on the road button and OnClickRoadBtn both rely on this.
    return idol.IsEventRunning() ? idol.IdolRoadInfo.m_nEventID : 0;
}

} // namespace

void UI_IdolCombinationWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_IdolCombinationWnd::OnClickClose});
    OnClick(*editBtn, {this, &UI_IdolCombinationWnd::OnClickEditBtn});
    OnClick(*messageBtn, [] { UI_IdolMemberWnd::Create(ClientIdol::Singleton().m_groupInfo, UIFlag::ui_idol_combination); });
    OnClick(*annunciateBtn, [] { UIManager::Open(UIFlag::ui_idol_annunciate); });
    OnClick(*listBtn, {this, &UI_IdolCombinationWnd::OnClickListBtn});
    OnClick(*exchangeBtn, m_life([this] {
        // The exchange window opens only from the reply. Since that callback hangs on m_shown, a
        // reply that comes after this window has closed opens nothing.
        ClientIdol::Singleton().SendMsgGetExchangeInfo(
            m_shown([] { UIManager::Open(UIFlag::ui_idol_exchange, {.previous = UIFlag::ui_idol_combination}); }));
    }));
    OnClick(*selectionBtn, [] { UIManager::Open(UIFlag::ui_bulim_gather, {.previous = UIFlag::ui_idol_combination}); });
    OnClick(*throneBtn, {this, &UI_IdolCombinationWnd::OnClickThroneBtn});
    OnClick(*headBtn, m_life([this] { idolApplyCtrl->Show(); }));
    OnClick(*leaveBtn, {this, &UI_IdolCombinationWnd::OnClickLeaveBtn});
    OnClick(*roadBtn, {this, &UI_IdolCombinationWnd::OnClickRoadBtn});
    OnClick(*btnChat, [] { UIManager::Open(UIFlag::ui_chat); });
}

void UI_IdolCombinationWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ClientIdol::Singleton().SetWayBack(UIFlag::none);
    // Both panels are closed at each showing, as they may still have been open when the window was
    // last hidden.
    idolEditCtrl->Hide();
    idolApplyCtrl->Hide();
    GUIModule& gui = AppInterface::GetGUIModule();
    // This must be asked before the stage is started, because afterwards a controller exists in
    // either case and OnHideWnd could not tell whose it is.
    m_ownsStage = !gui.GetIdolStageCtrl(); // In the idols' scene the director has made it.
    if (m_ownsStage)
        gui.IdolStageCtrlStart({IdolStageType::IdolCombination, IdolStageNameDefinition::IdolWaitRoomStage});
    ShowInfo();
}

void UI_IdolCombinationWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // A picture finished after this point is no longer heard, so it starts no upload.
    m_editing.End();
    // The exchange clears the flag while reading it, so a second hide destroys nothing, and a
    // stage that was there before the window stays.
    if (std::exchange(m_ownsStage, false))
        AppInterface::GetGUIModule().DestroyIdolStageCtrl();
}

// Answers to applications, single or batch, pass their code to one handler. Events that can change
// who leads run ShowInfo again, because the edit and application buttons depend on it.
void UI_IdolCombinationWnd::RegisterMessage()
{
    using Idol = ClientIdol;
    using Wnd = UI_IdolCombinationWnd;
    Messenger::AddListener(Idol::msg_idolRenameGroupFinish, {m_shown, this, &Wnd::GroupRenameResult});
    Messenger::AddListener(Idol::msg_idolReplyApplyFinish,
        m_shown([this](const GameMsg_S2C_Idol_ReplyApplyRes& reply) { OnApplicationsAnswered(reply.code); }));
    Messenger::AddListener(Idol::msg_idolBaatchReplyApplyFinish,
        m_shown([this](const GameMsg_S2C_Idol_BatchReplyApplyRes& reply) { OnApplicationsAnswered(reply.code); }));
    Messenger::AddListener(Idol::msg_idolGetApplyListFinish, {m_shown, this, &Wnd::RefreshApplyBtnStatus});
    Messenger::AddListener(Idol::Notify_idolRenameGroupFinish, {m_shown, this, &Wnd::RefreshGroupName});
    Messenger::AddListener(Idol::SetDefaultIdolIcon, {m_shown, this, &Wnd::SetDefaultIcon});
    Messenger::AddListener(Idol::Refresh_SelfIdolInfo, {m_shown, this, &Wnd::ShowInfo});
    Messenger::AddListener(Idol::MsgIdolLevelUpgrade, m_shown([this] {
        if (Object().IsActive()) // Otherwise the window above tells it.
            upgradeCtrl->Show();
    }));
    Messenger::AddListener(Idol::msg_idolNotifyChangeLeader, {m_shown, this, &Wnd::ShowInfo});
    Messenger::AddListener(Idol::msg_idolChangeLeaderFinish, m_shown([this](u32, u32) { ShowInfo(); }));
    Messenger::AddListener(Idol::msg_idolGetGroupListFinish, {m_shown, this, &Wnd::ShowGroupListWnd});
    Messenger::AddListener(Idol::msg_idolBeRemovedGroup, {m_shown, this, &Wnd::Close});
    Messenger::AddListener(Idol::Notice_ApplyRes, {m_shown, this, &Wnd::RefreshApplyBtnStatus});
    Messenger::AddListener(Idol::msg_idolQuitGroupFinish, m_shown([this](u32 code) { OnLeft(code, "IdolQuitGroupSuccess"); }));
    Messenger::AddListener(
        Idol::msg_idolDismissGroupFinish, m_shown([this](u32 code) { OnLeft(code, "IdolDismissGroupSuccess"); }));
}

std::vector<ILittleRedPoint*> UI_IdolCombinationWnd::GetLittleRedPoint()
{
    // The first two marks belong to the Idol function key; the clock uses None and sits at this
    // offset from the road button. The conditions capture nothing and ask ClientIdol afresh at
    // each call.
    const Vec3 onEdge{100, 20, 0};
    return {
        LittleRedPoint::Create(
            eFuncOpenKey::Idol, *headBtn->Get<UIWidget>(), [] { return ClientIdol::Singleton().IsShowApplyRedPoint(); }),
        LittleRedPoint::Create(
            eFuncOpenKey::Idol, *annunciateBtn->Get<UIWidget>(), [] { return ClientIdol::Singleton().IsShowNoticeRedPoint(); }),
        LittleRedPoint::Create(
            eFuncOpenKey::None, *roadBtn->Get<UIWidget>(), [] { return RunningEvent() != 0; }, onEdge, "clock"),
    };
}

// ---- The heading

void UI_IdolCombinationWnd::ShowInfo()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    RefreshApplyBtnStatus();
    editBtn->SetActive(idol.isLeader());
    // The steps below dereference m_groupInfo and need a group. The two leader's buttons are set
    // before this test, so that they are also right for a player without one.
    if (!idol.IsHadGroup())
        return;
    RefreshGroupName();
    groupIdLbl->SetText(Format(Localization::Get("IdolGroupId"), idol.mineGroupId()));
    RefreshExp();
    m_logo.SetGroupLogo(*texIcon, idol.m_groupInfo->isCustomLogo, idol.mineGroupId(), true);
}

void UI_IdolCombinationWnd::RefreshExp()
{
    const Shared<ClientIdolRoleInfo>& role = ClientIdol::Singleton().m_roleInfo;
    u32 done = 0, whole = 0;
    if (role) {
        // The call fills done and whole for the label besides returning the bar's share.
        frontBar->SetFillAmount(ClientIdol::GetExpBarValLevel(role->idolLevel, role->fans, done, whole));
    } else {
        // Without a role record the player is shown at level 1 with no fans, and the goal comes
        // from the row of level 2. If that row says 500, the label ends in 0/500; without the row
        // it ends in 0/0.
        const Row<Item_t_idollevel> second = Config_t_idollevel::Singleton().GetConfig(2);
        whole = second ? second->f_IdolExp : 0;
        frontBar->SetFillAmount(0);
    }
    idolLevelLbl->SetText(std::to_string(role ? role->idolLevel : 1));
    expLbl->SetText(Format("{0} {1}/{2}", Localization::Get("粉丝数:"), done, whole));
}

void UI_IdolCombinationWnd::RefreshGroupName()
{
    if (const Shared<ClientIdolGroupInfo>& group = ClientIdol::Singleton().m_groupInfo)
        idolNameLbl->SetText(PlainText(group->groupName));
}

void UI_IdolCombinationWnd::GroupRenameResult(const GameMsg_S2C_Idol_RenameRes& reply)
{
    // A refused rename leaves the edit panel open, so the player can try another name.
    if (reply.code != 0)
        return TellCode(reply.code, Tell::Tip);
    RefreshGroupName();
    idolEditCtrl->Hide();
}

// ---- The logo

void UI_IdolCombinationWnd::OnClickEditBtn()
{
    // Ending the former wait first leaves one listener however often the button is pressed;
    // otherwise a single picture would be uploaded several times.
    m_editing.End();
    Messenger::AddListener(PhotoCreatHelp::MsgEditIdolIconOver, {m_editing, this, &UI_IdolCombinationWnd::OnIdolEditOver});
    idolEditCtrl->Show();
}

void UI_IdolCombinationWnd::OnIdolEditOver(const Shared<const Texture>& picture)
{
    // Each opening of the panel takes one picture at most. Another needs a new press of the edit
    // button.
    m_editing.End();
    const ClientIdol& idol = ClientIdol::Singleton();
    // Leadership is asked again, because it may have passed to someone else while the player was
    // choosing.
    if (!picture || !idol.isLeader())
        return;
    IdolIconLoadHelp& logos = IdolIconLoadHelp::Instance();
    // The callback keeps the picture and the group record of this moment alive, but refers to the
    // icon only through a Ref, which can become empty.
    const auto stored = [picture, group = idol.m_groupInfo, icon = Ref<UITexture>(texIcon.Get())] {
        // The player may have changed groups during the upload. The request names no group, so
        // sending it now could mark the wrong one as having a custom logo.
        if (ClientIdol::Singleton().m_groupInfo != group)
            return;
        ClientIdol::SendMsgChangeGroupLogo(true);
        if (icon) // The window may have closed meanwhile.
            icon->SetTexture(picture);
    };
    // The callback hangs on the loader's life instead of m_shown, so the server still hears of the
    // new logo if the window closes during the upload.
    logos.UploadIdolIconItemToWeb(CommonPlayerInfo::SereverID(), idol.mineGroupId(), *picture, logos.GetLife()(stored));
}

void UI_IdolCombinationWnd::SetDefaultIcon()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    if (!idol.isLeader())
        return;
    IdolIconLoadHelp::Instance().DeleteIdolIconItemFromWeb(CommonPlayerInfo::SereverID(), idol.mineGroupId());
    ClientIdol::SendMsgChangeGroupLogo(false);
    // The default logo appears at once, without waiting for an answer to the two requests above.
    m_logo.SetGroupLogo(*texIcon, false, idol.mineGroupId(), true);
}

// ---- Applications

void UI_IdolCombinationWnd::RefreshApplyBtnStatus()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // A member who does not lead never sees this button, even if the list holds entries.
    headBtn->SetActive(idol.isLeader() && !idol.CurrApplyList.empty());
}

void UI_IdolCombinationWnd::OnApplicationsAnswered(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    RefreshApplyBtnStatus();
}

// ---- The ways on

void UI_IdolCombinationWnd::OnClickClose()
{
    Close();
    // Outside the idols' scene the Ref is empty and closing the window is all that happens.
    if (const Ref<Quovella::Director_Idol> scene = Quovella::Director_Idol::Current())
        scene->OnClose();
}

void UI_IdolCombinationWnd::OnClickListBtn() { ClientIdol::Singleton().BrowseGroups(false); }

void UI_IdolCombinationWnd::ShowGroupListWnd(u16 page, const std::vector<IdolGroupListInfo>& list)
{
    if (UIManager::IsUIShowing(UIFlag::ui_idol_grouplist)) // That window turns its page.
        return;
    // Only an empty first page means that there are no groups: page 0 without entries tells the
    // player so, while an empty page 2 passes this test.
    if (!Refused({{page == 0 && list.empty(), "IdolGroupListNullWithMe"}}))
        UIManager::Open(UIFlag::ui_idol_grouplist, {.data = list, .previous = UIFlag::ui_idol_combination});
}

void UI_IdolCombinationWnd::OnClickLeaveBtn()
{
    // The role is read once, so the question and the request agree even if the leadership changes
    // while the box is open.
    const bool dismisses = ClientIdol::Singleton().isLeader();
    UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get(dismisses ? "IdolGroupDismissTip" : "IdolQuitGroupTip"), m_shown([dismisses] {
            if (dismisses)
                ClientIdol::Singleton().SendMsgDismissGroup();
            else
                ClientIdol::Singleton().SendMsgQuitGroup();
        }));
}

void UI_IdolCombinationWnd::OnLeft(u32 code, std::string_view success)
{
    // On failure the player is still in the group, so the group's data and the window both stay.
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey(success, Tell::Tip);
    ClientIdol::Singleton().ClearGroupMessage();
    Close();
}

void UI_IdolCombinationWnd::OnClickThroneBtn()
{
    constexpr u32 kThroneTrace = 24;
    // The box asks whether to go to the idol throne. After Close the callback uses no member of
    // the window, only a constant and a static call.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("是否要跳转到偶像王座界面?"), m_shown([this] {
        Close();
        CommonFunJump::FunWndSkip(kThroneTrace, UIFlag::ui_world);
    }));
}

void UI_IdolCombinationWnd::OnClickRoadBtn()
{
    // The road window opens first, so that the event window laid over it has something to return
    // to.
    UIManager::Open(UIFlag::ui_idol_road, {.previous = UIFlag::ui_idol_combination});
    const u32 event = RunningEvent();
    if (event == 0)
        return;
    // The first level that lists the event wins; if none does, the road window stays alone. The
    // loop must go by reference, because the Row passed on points at the table's own entry and
    // would otherwise point at a local copy.
    for (const Item_t_idolroad_level& level : Config_t_idolroad_level::Singleton().Array)
        if (std::ranges::count(level.EventIDList(), event) > 0)
            return UIManager::Open(
                UIFlag::ui_idol_cityevent, {.data = Row<Item_t_idolroad_level>(&level), .previous = UIFlag::ui_idol_road});
}

} // namespace Modules::UI
