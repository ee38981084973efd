/*
 * Keeps the invitations in a queue where only the front one is asked about, and answers it through
 * the message box or the countdown in Step. A refusal, by button or by timeout, is sent for the
 * front invitation alone, which then makes way for the next. An acceptance answers the front one
 * and empties the queue, so those behind it get no answer from here.
 */
#include "client/room/hud/cards/CardInvitations.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

constexpr float kSecondsToAnswerCard = 10;

} // namespace

void CardInvitations::Add(Row<Item_t_animation_card> card, u32 inviter)
{
    askQueue.push_back({inviter, card});
    currDue = kSecondsToAnswerCard;
    ShowAskPanel();
}

void CardInvitations::ShowAskPanel()
{
    const ActionAskTipStruct& ask = askQueue.front();
    const Shared<RoomPlayerData> inviter = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(ask.inviteRoleId);
    // Without a record of the inviter in the room no box opens. The invitation stays in front
    // until Step has counted down and refuses it.
    if (!inviter)
        return;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(ask.config->f_item);
    const std::string name =
        Format(inviter->sextype != Sex_Type::Boy ? "[ff28c5]{0}[-]" : "[0071e4]{0}[-]", PlainText(inviter->roleName));
    const std::string text =
        Localization::Get(ask.config->f_type == 1 ? "IsAchieveInviteAction" : "IsAchieveInviteActionByVehicle");
    m_isAsking = true;
    UIMessageMgr::ShowMessageBoxOKCancel(Format(text, name, item ? item->f_Name() : std::string()),
                                         {this, &CardInvitations::Accept}, {this, &CardInvitations::Refuse});
}

void CardInvitations::Accept()
{
    m_isAsking = false;
    if (!askQueue.empty())
        ClientRoom::Singleton().RespAniCardInvite(askQueue.front().config->f_id, askQueue.front().inviteRoleId, true);
    askQueue.clear();
}

void CardInvitations::Refuse()
{
    if (askQueue.empty())
        return;
    currDue = kSecondsToAnswerCard;
    ClientRoom::Singleton().RespAniCardInvite(askQueue.front().config->f_id, askQueue.front().inviteRoleId, false);
    askQueue.pop_front();
    // The box must go before ShowAskPanel opens the next one, which would otherwise be hidden
    // instead.
    if (std::exchange(m_isAsking, false))
        UIMessageMgr::HideMessageBoxImmediate();
    if (!askQueue.empty())
        ShowAskPanel();
}

void CardInvitations::Step()
{
    if (!askQueue.empty() && (currDue -= Clock::Delta()) <= 0)
        Refuse();
}

} // namespace Modules::UI
