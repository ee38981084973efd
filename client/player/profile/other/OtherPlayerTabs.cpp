/*
 * Fills the tabs of another player's profile: personal details with the album, presents with their
 * givers, and the dance group with its join button. Each tab is filled by its Reset, which may run
 * again for another player. The first two draw from the given record, and only a missing album is
 * loaded later. The group tab starts with just an id, so it asks for the group and draws when the
 * answers come through the messenger, checking them against m_groupId.
 */
#include "client/player/profile/other/OtherPlayerTabs.h"

#include "client/assets/AssetHelp.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/presents/UI_MoreGiftWnd.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/directors/Director_Room.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_OtherPlayer_Info)
COMPONENT(UI_OtherPlayer_Gift)
COMPONENT(UI_OtherPlayer_Crew)

void UI_OtherPlayer_Info::Reset(const Shared<OtherPlayerInfo>& info)
{
    // Without a record the tab keeps what it showed before.
    if (!info)
        return Log::Error("info == null");
    // This must come before ShowRing and ResetPhoto, which read the member and not the parameter.
    m_roleInfo = info;
    OnClick(*m_spriteMorePhoto, {this, &UI_OtherPlayer_Info::ClickMorePhoto});
    ShowPerson(Person::Of(info->BaseInfo()), info->Popularity(), info->Wealth());
    m_spriteSex->SetSprite(info->RoleSex() == Sex_Type::Boy ? "sex_0" : "sex_1");
    m_labelOnLine->SetActive(info->IsOnline());
    m_labelOffLine->SetActive(!info->IsOnline());
    m_labelSign->SetText(
        info->Signature().empty() ? Localization::Get("这家伙很懒，什么都没留下。") : PlainText(info->Signature()));
    int year = 0, month = 0, day = 0;
    GameHelper::ParseBirthday(info->BirthDay(), year, month, day);
    ShowBirthday(month, day);
    ShowRing();
    ShowBadges(info->BadgeList());
    m_achievements->ResetOther(info->ListAchievement);
    // The photo part is drawn at once with what the record holds. If that is no photos, the album
    // is loaded and the same method draws again.
    ResetPhoto();
    if (info->photoData().empty())
        PhotoLoadHelp::instance().LoadAlbum(info, {this, &UI_OtherPlayer_Info::ResetPhoto});
}

void UI_OtherPlayer_Info::ShowRing()
{
    // A ring needs a partner and a couple day that isn't 0. Otherwise the row stays null, as it
    // does for an unknown ring id, and the effect's root is hidden.
    const bool isMarried = !m_roleInfo->IsSingle() && m_roleInfo->CoupleDayData() != 0;
    const Row<Item_t_marry_ring> ring =
        isMarried ? Config_t_marry_ring::Singleton().GetConfig(m_roleInfo->RingID()) : Row<Item_t_marry_ring>();
    m_RingEffect->SetActive(bool(ring));
    if (ring)
        m_effectRing.Show(EffectAssetHelp::Subfolder_UI_Ring, ring->f_RingEffect, *m_RingEffect);
}

void UI_OtherPlayer_Info::ResetPhoto()
{
    // The album may arrive while the photo part is closed; nothing is drawn then.
    if (CheckIsPhotoOpen())
        m_Photo->ResetOtherPlayer(m_roleInfo);
}

void UI_OtherPlayer_Info::ClickMorePhoto() { UI_MorePhotoWnd::Create({false, UIInfoCtrl_Photo::OtherCellCount(*m_roleInfo)}); }

void UI_OtherPlayer_Gift::Reset(const OtherPlayerInfo& info)
{
    m_CurrAllPresentInfo = info.Presents;
    // The largest count comes first, and presents with equal counts keep their order. The sorted
    // copy is kept for ShowAllPresents.
    std::ranges::stable_sort(m_CurrAllPresentInfo, std::greater(), &PresentDB::m_nCount);
    std::vector<PopularityRankData> givers;
    for (const PlayerPopularity& giver : info.PopularityRank())
        givers.push_back({nullptr, static_cast<u32>(givers.size()) + 1, giver.m_nPopularityValue, giver.m_nRoleID});
    Show(m_CurrAllPresentInfo, givers);
}

void UI_OtherPlayer_Gift::ShowAllPresents() { UI_MoreGiftWnd::Create(m_CurrAllPresentInfo); }

void UI_OtherPlayer_Crew::Reset(const OtherPlayerInfo& info)
{
    // The id changes before anything is asked, so a late answer about the former player's group no
    // longer matches.
    const u32 group = m_groupId = info.BaseInfo().m_nDanceGroupId;
    m_noFamily->SetActive(group == 0);
    m_CrewRoot->SetActive(m_currData && m_currData->m_nDanceGroupID == group); // It may show another player's group.
    if (group == 0)
        return;
    OnClick(*m_spriteJoinCrew, {this, &UI_OtherPlayer_Crew::OnJoinCrewClick});
    // The button stays hidden until the player's own applications are known and this group isn't
    // among them. They are asked for here only if the player has no group.
    m_spriteJoinCrew->SetActive(false);
    ListenForGroup();
    ClientDanceRegiment& model = ClientDanceRegiment::Singleton();
    if (!model.IsJoinDanceGroup())
        GroupApplications::Singleton().GetSelfApplyList();
    GroupApplications::Singleton().SearchDanceGroupById(group);
}

void UI_OtherPlayer_Crew::ListenForGroup()
{
    namespace events = MessengerEventDef;
    // The listeners of an earlier Reset end here; otherwise each answer would be handled once for
    // every Reset.
    m_answers.End();
    const auto found = [this](const std::vector<DanceGroupListInfo>& groups, i32 rank, bool) {
        if (!groups.empty() && groups[0].m_nDanceGroupID == m_groupId)
            ShowGroup(groups[0], rank);
    };
    const auto listed = [this](const std::vector<DanceGroupListInfo>& groups, bool areOwnApplications) {
        // The event also carries lists that aren't the player's own applications, and those must
        // not change the button.
        if (areOwnApplications)
            m_spriteJoinCrew->SetActive(std::ranges::count(groups, m_groupId, &DanceGroupListInfo::m_nDanceGroupID) == 0);
    };
    const auto applied = [this](const GameMsg_S2C_DanceGroup_ApplyRes& reply, const DanceGroupListInfo& group) {
        // Any code but 0 is a refusal and is told to the player. A success counts only for the
        // group on show.
        if (reply.m_nMsgCode != 0)
            TellCode(reply.m_nMsgCode, Tell::Tip);
        else if (group.m_nDanceGroupID == m_groupId)
            OnApplied();
    };
    Messenger::AddListener(events::SearchDanceGroupRes, m_answers(found));
    Messenger::AddListener(events::RefreshDanceGroupList, m_answers(listed));
    Messenger::AddListener(events::ApplyDanceGroupRes, m_answers(applied));
}

void UI_OtherPlayer_Crew::ShowGroup(const DanceGroupListInfo& group, i32 rank)
{
    // The copy serves the later click on the join button and the answer to it.
    m_currData = group;
    m_CrewRoot->SetActive(true);
    m_badge.Show(*m_TxIcon, group.m_nDanceGroupID, group.m_nIsCustomPhoto);
    m_labelCrewName->SetText(PlainText(group.m_strName));
    m_labelCrewID->SetText(std::to_string(group.m_nDanceGroupID));
    m_labelCrewRank->SetText(Format(Localization::Get("[FFFFFF]排名[-]:[08FFA5]{0}[-]"), rank));
    m_labelCrewNum->SetText(Format(Localization::Get("[FFFFFF]人数[-]:[08FFA5]{0}[-]"), group.m_nMemberCount));
    m_labelLeaderName->SetText(Format(Localization::Get("[FFFFFF]团长[-]:[08FFA5]{0}[-]"), PlainText(group.m_strLeaderName())));
    m_labelAnnouncement->SetText(PlainText(group.m_strAnnouncement));
}

void UI_OtherPlayer_Crew::OnJoinCrewClick()
{
    // Until the group's data has come, a click does nothing; this test also has to precede the
    // conditions, which read that data.
    if (!m_currData ||
        Refused({{m_currData->m_nMemberCount >= ClientDanceRegiment::GetMemberCountUpperLimitByLevel(m_currData->m_nLevel),
                     "DanceGroup_MemberFull"},
            {ClientPlayer::Singleton().RoleInfo()->Level() < m_currData->m_nApplyLevel, "DanceGroup_NotEnoughApplyLv"},
            {!GroupApplications::Singleton().CanApply(), "DanceGroup_ApplyLimit"}}))
        return;
    GroupApplications::Singleton().ApplyDanceGroup(*m_currData);
}

void UI_OtherPlayer_Crew::OnApplied()
{
    m_spriteJoinCrew->SetActive(false);
    // Only a group that accepts applicants automatically leads on to its room, and only while
    // there is a current room director. For other groups the player is just told that the
    // application went through.
    if (m_currData->m_nApplyType != EDanceGroupApplyType::EDanceGroupApplyType_Auto)
        return UIMessageMgr::ShowMessageTipsById("申请加入成功");
    if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        director->EnterDanceGroupRoom();
}

} // namespace Modules::UI
