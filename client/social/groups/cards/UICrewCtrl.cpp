/*
 * Shows the player's dance group in the profile, or a way to the group list when there is none.
 * Reset switches between the two and fills in what belongs to the group's identity, then calls
 * ShowGroup for the texts that change more often; events call one or the other. The rank comes
 * separately, as the answer to a search for the group's own id.
 */
#include "client/social/groups/cards/UICrewCtrl.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UICrewCtrl)

void UICrewCtrl::Awake()
{
    m_inputCrewNotice->m_onSubmit.Add({this, &UICrewCtrl::OnCrewNoticeSubmit});
    OnClick(*m_spriteJoinCrew, [] {
        if (!FuncOpenManager::Refuses(eFuncOpenKey::DanceGroup))
            UIManager::Open(UIFlag::ui_dance_regiment_list);
    });
    const auto found = [this](const std::vector<DanceGroupListInfo>& groups, i32 rank, bool) {
        // Other searches end in the same event, so the rank is taken only if the first result is
        // the player's own group.
        if (!groups.empty() && groups[0].m_nDanceGroupID == ClientDanceRegiment::Singleton().SelfDGID())
            m_labelCrewRank->SetText(Format(Localization::Get("[FFFFFF]排名:{0}[-]"), rank));
    };
    Messenger::AddListener(MessengerEventDef::SearchDanceGroupRes, m_life(found));
    Messenger::AddListener(
        MessengerEventDef::DanceGroupUpdateAnnouncement, m_life([](const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes& reply) {
            // Only a refusal is told here.
            if (reply.m_nMsgCode != 0)
                TellCode(reply.m_nMsgCode, Tell::Tip);
        }));
    // These can change whether there is a group at all, or need the whole card redrawn. The events
    // below only refresh the texts, without a new search or badge.
    for (const Event<>* event : {&MessengerEventDef::RefreshAnnounceContent, &MessengerEventDef::DanceGroupSyncInfo,
             &MessengerEventDef::PushMsgDanceGroupDismiss})
        Messenger::AddListener(*event, {this, &UICrewCtrl::Reset});
    for (const Event<>* event : {&MessengerEventDef::PushMsgDanceGroupBaseInfo,
             &MessengerEventDef::PushMsgDanceGroupeUpdateMemberInfo, &MessengerEventDef::PushMsgDanceGroupRefreshRightUI})
        Messenger::AddListener(*event, {this, &UICrewCtrl::ShowGroup});
    Messenger::AddListener(MessengerEventDef::PushMsgDanceGroupRenameHandle, {this, &UICrewCtrl::ShowGroup});
}

void UICrewCtrl::Reset()
{
    const ClientDanceRegiment& model = ClientDanceRegiment::Singleton();
    const bool hasGroup = model.IsJoinDanceGroup();
    m_CrewRoot->SetActive(hasGroup);
    m_DotCrewRoot->SetActive(!hasGroup);
    // Everything below reads the group's base info, so it has to stop here without a group.
    if (!hasGroup)
        return;
    const DanceGroupBaseInfo& base = model.Base();
    GroupApplications::Singleton().SearchDanceGroupById(base.m_nID); // It brings the rank.
    m_labelCrewID->SetText(std::to_string(base.m_nID));
    m_badge.Show(*m_TxIcon, base.m_nID, base.m_nIsCustomPhoto);
    ShowGroup();
}

/// Everything here may change while the player looks at it.
void UICrewCtrl::ShowGroup()
{
    const ClientDanceRegiment& model = ClientDanceRegiment::Singleton();
    // The events lead here directly, not only through Reset, so membership is checked again.
    if (!model.IsJoinDanceGroup())
        return;
    const DanceGroupBaseInfo& base = model.Base();
    m_labelCrewName->SetText(PlainText(base.m_strName));
    // While the leader isn't known, the label keeps its former text.
    if (const Shared<DanceGroupMember> leader = model.LeaderInfo())
        m_labelLeaderName->SetText(Format(Localization::Get("[FFFFFF]团长：{0}[-]"), PlainText(leader->m_strName)));
    m_labelCrewNum->SetText(Format(Localization::Get("[FFFFFF]人数：{0}[-]"), model.CurrMemberCount()));
    m_labelAnnouncement->SetText(PlainText(base.m_strAnno));
    // Members without the right see the announcement only in the label.
    m_inputCrewNotice->Object().SetActive(model.SelfHasRight(ePosJurisdiction::UpdateAnnouncement));
    m_notice.Show(*m_inputCrewNotice, base.m_strAnno, Format("announcement of group {0} in the profile", base.m_nID));
}

void UICrewCtrl::OnCrewNoticeSubmit()
{
    const std::string& text = m_inputCrewNotice->Value();
    // An empty or sensitive text is refused with its own message and nothing is sent.
    if (!NameRefused(text, {{NameFault::Empty, "DanceGroup_InputAnnouncement"}, {NameFault::Sensitive, "ContainSensitiveWords"}}))
        ClientDanceRegiment::Singleton().SendMsgDanceGroupUpdateAnnoncement(text);
}

} // namespace Modules::UI
