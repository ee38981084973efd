/*
 * Puts invitations to joint actions before the player one by one and sends the answers to the
 * room. Add hands a callback to Invitations, which leads to ShowAskPanel; the box or its timer
 * then leads through Accept, CancelHandle or directly to Answer. The asked invitation stays in
 * m_asked until Answer or a newer card from the same inviter clears it, and the box's handlers and
 * timer live as long as m_asking.
 */
#include "client/room/hud/cards/ActionAskQueue.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

void ActionAskQueue::Add(Row<Item_t_animation_card> config, u32 inviteRoleId)
{
    if (!config || !CanAct(inviteRoleId))
        return;
    if (m_asked && m_asked->inviteRoleId == inviteRoleId &&
        m_asked->config != config) { // The server knows his newest offer only.
        m_asking.End();
        m_asked.reset();
    }
    const auto show = [this, ask = ActionAskTipStruct{inviteRoleId, config}] { ShowAskPanel(ask); };
    Invitations::Singleton().Ask({Invitations::Kind::Card, {inviteRoleId}, m_others(show), config->f_id});
}

void ActionAskQueue::ShowAskPanel(const ActionAskTipStruct& ask)
{
    // The inviter may have left or become unable to act while the invitation waited, so both are
    // checked again.
    const Shared<RoomPlayerData> inviter = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(ask.inviteRoleId);
    if (!inviter || !CanAct(ask.inviteRoleId))
        return;
    if (m_asked && m_asked->inviteRoleId != ask.inviteRoleId)
        Answer(false); // Another box has taken the place of his question.
    // Needed when the same inviter asks again: without it the earlier timer would go on and
    // decline the new question too soon.
    m_asking.End();
    m_asked = ask;
    const Row<Item_t_item> card = Config_t_item::Singleton().GetConfig(ask.config->f_item);
    const std::string name =
        Format(inviter->sextype == Sex_Type::Boy ? "[0071e4]{0}[-]" : "[ff28c5]{0}[-]", PlainText(inviter->roleName));
    const std::string question =
        Localization::Get(ask.config->f_type == 1 ? "IsAchieveInviteAction" : "IsAchieveInviteActionByVehicle");
    UIMessageMgr::ShowMessageBoxOKCancel(Format(question, name, card ? card->f_Name() : std::string()),
        {m_asking, this, &ActionAskQueue::Accept}, {m_asking, this, &ActionAskQueue::CancelHandle});
    After(timeDue, m_asking([this] { Answer(false); }));
}

void ActionAskQueue::Accept()
{
    // Nothing is sent here and m_asked stays set, so the running timer still finds the question
    // and declines it.
    if (!CanAct(m_asked->inviteRoleId)) { // The inviter gets his answer when the time is over.
        if (ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(m_asked->inviteRoleId))
            TellKey("游泳中无法使用交互动作!", Tell::Tip);
        return;
    }
    // A refusal here leaves m_others alone, so the waiting invitations can still be asked.
    if (m_mustDecline && m_mustDecline())
        return Answer(false);
    Answer(true);
    m_others.End();
}

void ActionAskQueue::CancelHandle()
{
    // Must come before Answer, which clears the m_asked that the id is read from. The timeout
    // skips this call and only declines.
    Invitations::Singleton().TurnDown({m_asked->inviteRoleId});
    Answer(false);
}

void ActionAskQueue::Answer(bool isAccepted)
{
    ClientRoom::Singleton().RespAniCardInvite(m_asked->config->f_id, m_asked->inviteRoleId, isAccepted);
    m_asked.reset();
    m_asking.End();
}

} // namespace Modules::UI
