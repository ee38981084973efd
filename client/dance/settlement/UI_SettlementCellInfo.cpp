/*
 * Fills one result row either from a dancer's settlement record or from an assisting player's room
 * data, and turns the filled row to its score side. For a dancer the row keeps a copy of the
 * record, which later decides whether a friend request is offered and to whom it goes. Between
 * AddListener and RemoveListener the row also follows two broadcasts: the toggle turns it to its
 * other side, and a change in the friend lists makes it reconsider the friend button.
 */
#include "client/dance/settlement/UI_SettlementCellInfo.h"

#include "client/config/dance/StarlightTables.h"
#include "client/dance/settlement/UI_SettlementWnd.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_SettlementCellInfo)

void UI_SettlementCellInfo::InitInfo(const SettlementPlayer& data, bool isCoupleDance)
{
    m_currPlayerData = data;
    Object().SetActive(true);
    const bool isSelf = data.roleId == ClientPlayer::Singleton().RoleID();
    if (UISprite* plate = Object().Get<UISprite>())
        plate->SetSprite(isSelf ? "settlement/own_row" : "card");
    m_photo.ShowHead(*m_icon, data.roleId, data.sexType);
    m_NameLbl->SetText(PlainText(data.name));
    m_ScoreLbl->SetText(ToText(data.score));
    m_labelRank->SetText(ToText(i32{data.rank}));
    m_LvSp->SetSprite(NameOf(data.level));
    OfferFriendship();
    OnClick(*addFriendBtn, {this, &UI_SettlementCellInfo::OnClickAddFriend});
    ShowCounts(data);
    SetWidgetState(true);

    // Greats do not count as flaws. With no miss, 3 cools bring up ACSpirit, and 0 cools with 0
    // bads bring up APSpirit; a single miss hides both.
    const bool isFlawed = data.coolCount != 0 || data.badCount != 0;
    ACSpirit->SetActive(data.missCount == 0 && isFlawed);
    APSpirit->SetActive(data.missCount == 0 && !isFlawed);
    spLove->SetActive(isCoupleDance);
    lblLoveValue->SetText(ToText(data.loveValue));
}

void UI_SettlementCellInfo::InitInfo(const RoomPlayerData* info)
{
    // Without a record the row offers no friendship: a later change of the friend lists keeps the
    // button hidden, and OnClickAddFriend does nothing.
    m_currPlayerData.reset();
    Object().SetActive(info != nullptr);
    APSpirit->Parent()->SetActive(false);
    m_LvSp->Object().Parent()->SetActive(false);
    if (!info)
        return m_NameLbl->SetKey("无助战玩家");

    m_photo.ShowHead(*m_icon, info->roleId, info->sextype);
    m_NameLbl->SetText(PlainText(info->roleName));
    const Row<Item_t_perform_assist> assist = Config_t_perform_assist::Singleton().GetByRoleType(1);
    // The table holds hundredths of a percent, so 1500 is shown as 15. Without a table row the
    // bonus is 0.
    m_ScoreLbl->SetText(Format(Localization::Get("分数+{0}%"), assist ? static_cast<float>(assist->f_ScoreAddition) / 100 : 0));
    ShowCounts(SettlementPlayer({}, info->sextype, {}));
    SetWidgetState(true);
    for (SceneObject* part : {&*spLove, &*addFriendBtn, &*m_numInfor})
        part->SetActive(false);
}

void UI_SettlementCellInfo::OfferFriendship()
{
    // This runs at filling and again whenever the friend lists change, so the button follows
    // CanBefriend without a refill.
    addFriendBtn->SetActive(m_currPlayerData && PlayerActions::CanBefriend(m_currPlayerData->roleId));
}

void UI_SettlementCellInfo::ShowCounts(const SettlementPlayer& data)
{
    s_perfectLbl->SetText(ToText(data.perfectCount));
    perfect->SetText(ToText(data.greatCount));
    great->SetText(ToText(data.coolCount));
    cool->SetText(ToText(data.badCount));
    missLbl->SetText(ToText(data.missCount));
    comboLbl->SetText(ToText(data.comboCount));
}

void UI_SettlementCellInfo::AddListener()
{
    Messenger::AddListener(MessengerEventDef::OnSettlementToggle, {m_listening, this, &UI_SettlementCellInfo::SetWidgetState});
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {m_listening, this, &UI_SettlementCellInfo::OfferFriendship});
}

// Both subscriptions were made with m_listening, so ending it drops them together.
void UI_SettlementCellInfo::RemoveListener() { m_listening.End(); }

void UI_SettlementCellInfo::SetWidgetState(bool isBaseInfo)
{
    baseInfoNode->SetActive(isBaseInfo);
    lblNode->SetActive(!isBaseInfo);
}

void UI_SettlementCellInfo::OnClickAddFriend()
{
    if (m_currPlayerData)
        PlayerActions::FriendApply(m_currPlayerData->roleId, m_currPlayerData->sexType, m_currPlayerData->name);
}

} // namespace Modules::UI
