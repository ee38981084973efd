/*
 * Runs two panels for the group's leader, one listing applications and one changing the group's
 * name or logo. Button presses send requests through ClientIdol, and the rows are redrawn from its
 * CurrApplyList when a reply is broadcast. The edit panel sends a rename itself but hands logo
 * work on: the default logo goes out as a broadcast, a picture goes through PhotoCreatHelp.
 */
#include "client/idol/home/IdolGroupPanels.h"

#include "client/config/SystemConfigTable.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/platform/VoskSDKManager.h"
#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/requests/NameCheck.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(IdolApplyItemCtrl)
COMPONENT(UI_IdolApplyCtrl)
COMPONENT(UI_IdolEditCtrl)

// ---- Applications

void IdolApplyItemCtrl::Awake()
{
    OnClick(*agreeBtn, m_life([this] { ReplyApplHandle(true); }));
    OnClick(*refuseBtn, m_life([this] { ReplyApplHandle(false); }));
    OnClick(nameLbl->Object(), m_life([this] { UI_Chat_PlayerBoardWnd::CreateUI(m_roleId, UIFlag::ui_idol_combination); }));
}

void IdolApplyItemCtrl::Show(const IdolApplyInfo& info, bool isStriped)
{
    m_roleId = info.roleId();
    // Sex 0 takes the first colour and any other value the second, so a 2 also gives index 1. The
    // colour code stays outside PlainText, which gets only the player's name.
    nameLbl->SetText(std::string(ChatCommonDef::NameColor_Chat[info.sex() != 0]) + PlainText(info.name()));
    levelLbl->SetText(std::to_string(info.idolLevel));
    musicFeelLbl->SetText(std::to_string(info.feel));
    rythmLbl->SetText(std::to_string(info.beat));
    skillLbl->SetText(std::to_string(info.technique));
    bodyLbl->SetText(std::to_string(info.shape));
    itemBgSpr->SetSprite(isStriped ? "list_bg_2" : " ");
    vipNode->SetVipLevel(info.playerInfo.m_bHideVIP ? 0 : info.playerInfo.m_nVipLev);
}

void IdolApplyItemCtrl::ReplyApplHandle(bool isAllow) const { ClientIdol::Singleton().SendMsgReplyApply(m_roleId, isAllow); }

void UI_IdolApplyCtrl::Awake()
{
    // A row reads CurrApplyList by its place when it is drawn, so RefreshPanel must pass on the
    // new count whenever the list changes; at() throws for a place past the end. Places 1, 3 and 5
    // are striped.
    m_rows.Make(*m_applyGrid, Template::Of(*m_applyPattern), m_life([](IdolApplyItemCtrl& row, int place) {
        row.Show(ClientIdol::Singleton().CurrApplyList.at(static_cast<std::size_t>(place)), place % 2 != 0);
    }));
    OnClick(*closeBtn, {this, &UI_IdolApplyCtrl::Hide});
    OnClick(*refreshBtn, [] { ClientIdol::Singleton().SendMsgGetApplyList(); });
    OnClick(*refuseAllBtn, [] { ClientIdol::Singleton().SendMsgBatchReplyApply(false); });
    OnClick(*agreeAllBtn, [] { ClientIdol::Singleton().SendMsgBatchReplyApply(true); });
}

void UI_IdolApplyCtrl::OnEnable()
{
    // All four messages lead to the same redraw. Binding them to m_open, which OnDisable ends,
    // keeps a hidden panel from reacting and a second opening from adding the listeners twice.
    Messenger::AddListener(ClientIdol::msg_idolGetApplyListFinish, {m_open, this, &UI_IdolApplyCtrl::RefreshPanel});
    Messenger::AddListener(ClientIdol::Notice_ApplyRes, {m_open, this, &UI_IdolApplyCtrl::RefreshPanel});
    Messenger::AddListener(ClientIdol::msg_idolReplyApplyFinish, {m_open, this, &UI_IdolApplyCtrl::RefreshPanel});
    Messenger::AddListener(ClientIdol::msg_idolBaatchReplyApplyFinish, {m_open, this, &UI_IdolApplyCtrl::RefreshPanel});
}

void UI_IdolApplyCtrl::OnDisable() { m_open.End(); }

void UI_IdolApplyCtrl::Show()
{
    // Activation comes first, so that OnEnable has the listeners in place before the request goes
    // out. The list already held is drawn meanwhile.
    Object().SetActive(true);
    RefreshPanel();
    ClientIdol::Singleton().SendMsgGetApplyList();
}

void UI_IdolApplyCtrl::RefreshPanel()
{
    const std::vector<IdolApplyInfo>& applications = ClientIdol::Singleton().CurrApplyList;
    if (applications.empty())
        return Hide();
    m_rows.Update(applications.size());
}

// ---- Name and logo

void UI_IdolEditCtrl::Awake()
{
    OnClick(*closeBtn, {this, &UI_IdolEditCtrl::Hide});
    OnClick(*makeSureBtn, {this, &UI_IdolEditCtrl::OnClickMakeBtn});
    OnClick(*takePhotoBtn, m_life([this] { PickPhoto(true); }));
    OnClick(*photosBtn, m_life([this] { PickPhoto(false); }));
    OnClick(*defaultBtn, {this, &UI_IdolEditCtrl::OnClickDefaultBtn});
}

void UI_IdolEditCtrl::Show()
{
    // The price is fixed here for the whole opening: OnClickMakeBtn tests this stored copy, the
    // same one that the labels show.
    m_price = IdolPrice::Of(SystemSetting::kIdolGroupRenamePrice);
    m_gemCost->SetActive(m_price.m_showsGems);
    priceGemLbl->SetText(std::to_string(m_price.m_gems));
    pricePtLbl->SetText(std::to_string(m_price.m_points));
    Object().SetActive(true);
}

void UI_IdolEditCtrl::OnClickMakeBtn()
{
    const std::string name = inputName->Value();
    // The price is tested first and && stops there, so one refusal is told at a time. The panel
    // stays open until the window's GroupRenameResult hides it.
    if (!Refused({{!m_price.IsPayable(), "EWishingWellCallError_ResNotEnough"}}) &&
        !NameRefused(name, {{NameFault::Empty, "IdolGroupNameNotNull"}, {NameFault::Sensitive, "ContainSensitiveWords"}}))
        ClientIdol::Singleton().SendMsgGroupRename(name);
}

/* static */ bool UI_IdolEditCtrl::CanChangeLogo()
{
    // The message says that the logo cannot be changed during the competition.
    return !Refused({{ClientIdol::Singleton().IsShowCompeteRedPoint(), "比赛期间不可修改Logo!"}});
}

void UI_IdolEditCtrl::OnClickDefaultBtn()
{
    if (!CanChangeLogo())
        return;
    Hide();
    Messenger::Broadcast(ClientIdol::SetDefaultIdolIcon);
}

void UI_IdolEditCtrl::PickPhoto(bool isCamera)
{
    constexpr i32 idolIconSize = 128;
    if (!CanChangeLogo())
        return;
    Hide();
    // Both ids are read when the callback runs, not at the click. Server 7 and group 1234 give the
    // folder Idol7 and the file 1234.
    const auto pick = [isCamera] {
        const std::string folder = Format("Idol{0}", CommonPlayerInfo::SereverID());
        const std::string file = std::to_string(ClientIdol::Singleton().mineGroupId());
        PhotoCreatHelp::instance().SetSize(idolIconSize).SetPhotoType(PhotoType::Idol).SetAvartar(isCamera, folder, file);
    };
    // The callback hangs on m_life and not on the panel being active, because Hide has already run
    // by now.
    VoskSDKManager::Singleton().CheckPermissionToAndroid(GameConfig::Permissions::CAMERA, m_life(pick));
}

} // namespace Modules::UI
