/*
 * Carries out a group's management: its name, announcement, leader, dissolution and terms of
 * admission. Show() activates a panel and calls its Open(), which fills it and subscribes on
 * m_open. The OK button checks the input and sends a request through ClientDanceRegiment or
 * GroupApplications, and the reply comes back as a message to Finish(), which hides the panel on
 * success. Hide() ends m_open, so a hidden panel no longer hears replies.
 */
#include "client/social/groups/management/AdminPanels.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/record/Purse.h"
#include "client/role/record/Unfinished.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/NameCheck.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

COMPONENT(Ctrl_ChangeDGName)
COMPONENT(Ctrl_EditNotice)
COMPONENT(Ctrl_ChangeLeader)
COMPONENT(Ctrl_DissolveDG)
COMPONENT(Ctrl_ApplySet)

namespace {

ClientDanceRegiment& OwnGroup() { return ClientDanceRegiment::Singleton(); }
// May be null, so both callers test it. The price shown and the price checked come from the same
// row.
Row<Item_t_sundry> PriceOfName() { return CommonFunc::GetSundryConfigByType(SundryType::ChangeDRNamePrice); }

} // namespace

void GroupPanel::Awake()
{
    closeBtn->OnClick({this, &GroupPanel::Hide});
    cancelBtn->OnClick({this, &GroupPanel::Hide});
    okBtn->OnClick({this, &GroupPanel::ClickOkBtn});
}

// The old subscriptions must end before Open() adds new ones; otherwise a reply would be handled
// twice, or the new listeners would be dropped.
void GroupPanel::Show()
{
    m_open.End(); // A second tap may have come before the panel lay above the button.
    Object().SetActive(true);
    Open();
}

void GroupPanel::Hide()
{
    m_open.End();
    Object().SetActive(false);
}

/* static */ void GroupPanel::TellRefusal(u32 code) { TellCode(code, Tell::Tip); }

// ---- The name

void Ctrl_ChangeDGName::Open()
{
    input->SetValue("");
    if (const Row<Item_t_sundry> price = PriceOfName()) {
        priceLbl->SetText(Format("x{0}", price->f_Value));
        m_currency->SetSprite(CommonClass::GetCurrencySpriteName(price->f_CurrencyType));
    }
    Messenger::AddListener(
        MessengerEventDef::DanceGroupRename, m_open([this](const GameMsg_S2C_DanceGroup_RenameRes& reply) { Finish(reply); }));
}

void Ctrl_ChangeDGName::ClickOkBtn()
{
    // The price is stored as text. Without a row or a readable number nothing is sent, since the
    // player's money could not be checked.
    const Row<Item_t_sundry> row = PriceOfName();
    const std::optional<u32> price = row ? Parse<u32>(row->f_Value) : std::nullopt;
    if (!price)
        return Log::Error("string to int is error!!!");
    if (!Purse::CheckCurrencyEnoughAndTurnBuy(row->f_CurrencyType, *price))
        return;
    std::string name;
    CommonFunc::FilterEmoji(input->Value(), name);
    // What is checked and sent is the output of FilterEmoji(), not the raw text of the input.
    if (!NameRefused(name, {{NameFault::Empty, "DanceGroup_CreateName"}, {NameFault::Sensitive, "ContainSensitiveWords"}}))
        OwnGroup().SendMsgDanceGroupRename(name);
}

// ---- The announcement

void Ctrl_EditNotice::Open()
{
    // The group's record is read only when the player is in a group; otherwise the field starts
    // empty.
    input->SetValue(OwnGroup().IsJoinDanceGroup() ? OwnGroup().CurrDanceGroupInfo()->BaseInfo.m_strAnno : "");
    // The key carries the group's ID, which keeps a text begun for one group apart from that of
    // another.
    KeepUnfinished(m_open, *input, Format("announcement of group {0}", OwnGroup().SelfDGID()));
    Messenger::AddListener(MessengerEventDef::DanceGroupUpdateAnnouncement,
        m_open([this](const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes& reply) { Finish(reply); }));
}

void Ctrl_EditNotice::ClickOkBtn()
{
    // The shortened text is written back, so the player sees exactly what is sent. A limit of 84
    // holds 84 Latin characters or 84 / 2 = 42 wide ones.
    input->SetValue(CommonFunc::GetStringByLength(input->Value(), LengthLimit));
    if (!NameRefused(input->Value(),
            {{NameFault::Empty, "DanceGroup_InputAnnouncement"}, {NameFault::Sensitive, "ContainSensitiveWords"}}) &&
        !Refused({{!OwnGroup().SelfHasRight(ePosJurisdiction::UpdateAnnouncement), "DanceGroup_NoRightUpdateAnnounce"}}))
        OwnGroup().SendMsgDanceGroupUpdateAnnoncement(input->Value());
}

// ---- The leadership

/// A member who can take over.
class Cell_DGTransferCtrl : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(SceneObject, m_selectedMark);

public:
    void InitInfo(const Shared<RedefineDanceGroupMember>& member, u32 chosenRole)
    {
        m_person->Show(member->memberInfo);
        m_selectedMark->SetActive(member->memberInfo.m_nRoleID == chosenRole);
        // The cell does not know its panel; the message reaches Ctrl_ChangeLeader::RefreshUI().
        // The lambda holds its own Shared, so the member outlives a replacement of the candidates.
        OnClick(Object(), m_life([member] { Messenger::Broadcast(MessengerEventDef::RefreshSelectNewLeader, member); }));
    }
};
COMPONENT(Cell_DGTransferCtrl)

void Ctrl_ChangeLeader::Open()
{
    // 0 stands for no choice. A choice from an earlier opening must not carry over.
    m_chosenRole = 0;
    if (!m_members.IsMade())
        m_members.Make(*m_memberGrid, Template::Of(*m_memberPattern), m_life([this](Cell_DGTransferCtrl& row, int item) {
            // Reads the fields when a row is drawn, so a row made once follows later changes of
            // the candidates and of the choice.
            row.InitInfo(m_candidates.at(static_cast<std::size_t>(item)), m_chosenRole);
        }));
    ShowCandidates();
    m_members.Show(m_candidates.size()); // From the start.
    Messenger::AddListener(MessengerEventDef::PushMsgDanceGroupBaseInfo, {m_open, this, &Ctrl_ChangeLeader::ShowCandidates});
    Messenger::AddListener(MessengerEventDef::RefreshSelectNewLeader, {m_open, this, &Ctrl_ChangeLeader::RefreshUI});
    Messenger::AddListener(MessengerEventDef::DanceGroupChangeLeadeRes,
        m_open([this](const GameMsg_S2C_DanceGroup_ChangeLeaderRes& reply) { Finish(reply); }));
}

/// Members may leave or join while the panel is open.
void Ctrl_ChangeLeader::ShowCandidates()
{
    // A chosen member who has left is dropped, so that OK cannot send that role; one who is still
    // there stays chosen.
    if (!OwnGroup().Member(m_chosenRole)) {
        m_chosenRole = 0;
        selectMemberLbl->SetKey("DR_SelcetMember");
    }
    // Assigned before Update(), because the rows read their members from this list by index.
    m_candidates = OwnGroup().GetMemberList(false);
    m_members.Update(m_candidates.size());
    m_nobody->SetActive(m_candidates.empty());
}

void Ctrl_ChangeLeader::RefreshUI(const Shared<RedefineDanceGroupMember>& member)
{
    m_chosenRole = member->memberInfo.m_nRoleID;
    selectMemberLbl->SetText(PlainText(member->memberInfo.m_strName));
    // Redraws the rows so that the mark moves from the former choice to the new one.
    m_members.Refresh();
}

void Ctrl_ChangeLeader::ClickOkBtn()
{
    if (!Refused({{m_chosenRole == 0, "DanceGroup_UnSelectPlayer"}}))
        OwnGroup().SendMsgDanceGroupChangeLeader(m_chosenRole);
}

// ---- The end of the group

void Ctrl_DissolveDG::Open()
{
    Messenger::AddListener(MessengerEventDef::SendMsgDanceGroupDismissRes,
        m_open([this](const GameMsg_S2C_DanceGroup_DismissRes& reply) { Finish(reply); }));
}
// Sends at once without a further question; the panel with its cancel button is the confirmation.
void Ctrl_DissolveDG::ClickOkBtn() { OwnGroup().SendMsgDanceGroupDismiss(); }

// ---- Admission

void Ctrl_ApplySet::Awake()
{
    // Without this call the close, cancel and OK buttons would have no handlers.
    GroupPanel::Awake();
    addBtn->OnClick(m_life([this] { Step(1); }));
    subtractBtn->OnClick(m_life([this] { Step(-1); }));
    // Admission at once knows no level, so a change of this box puts the level back to 1.
    checkBoxArray[0].m_onChange.Add(m_life([this] { SetLevel(1); }));
}

void Ctrl_ApplySet::Open()
{
    Messenger::AddListener(
        MessengerEventDef::GetApplySettingRes, m_open([this](const GameMsg_S2C_DanceGroup_GetApplySettingRes& reply) {
            if (reply.m_nMsgCode == 0)
                ShowSetting(reply.m_nApplyType, reply.m_nApplyLevel);
        }));
    Messenger::AddListener(MessengerEventDef::DanceGroupUpdateApplySettingRes,
        m_open([this](const GameMsg_S2C_DanceGroup_UpdateApplySettingRes& reply) {
            Finish(reply);
            // Closes the panel after a refusal too, whereas the other panels stay open then.
            Hide();
        }));
    // Sent after the listeners are in place, so that the reply finds one.
    GroupApplications::Singleton().SendMsgGetApplySetting();
}

void Ctrl_ApplySet::ShowSetting(EDanceGroupApplyType type, u16 level)
{
    const bool needsReply = type == EDanceGroupApplyType::EDanceGroupApplyType_Reply;
    // The box comes before the level, because a change of box 0 resets the level to 1. A Reply
    // setting with level 30 ticks box 1 and shows 30; an Auto setting ticks box 0 and shows 1.
    checkBoxArray[needsReply ? 1 : 0].Set(true);
    SetLevel(needsReply ? level : 1);
}

void Ctrl_ApplySet::SetLevel(i32 level)
{
    // Keeps the level between 1 and 65535, so the cast to u16 in ClickOkBtn() loses nothing.
    // Step(-1) at 1 gives 0 and is raised to 1 again.
    m_currLevel = std::clamp<i32>(level, 1, std::numeric_limits<u16>::max());
    levelLLbl->SetText(std::to_string(m_currLevel));
}

void Ctrl_ApplySet::Step(i32 change)
{
    // The level can be changed only while the box for admission by answer is ticked.
    if (!Refused({{!checkBoxArray[1].Value(), "DanceGroup_SelectWrong"}}))
        SetLevel(m_currLevel + change);
}

void Ctrl_ApplySet::ClickOkBtn()
{
    GroupApplications::Singleton().SendMsgDanceGroupUpdateApplySetting(checkBoxArray[1].Value()
                                                                           ? EDanceGroupApplyType::EDanceGroupApplyType_Reply
                                                                           : EDanceGroupApplyType::EDanceGroupApplyType_Auto,
        static_cast<u16>(m_currLevel));
}

} // namespace Modules::UI
