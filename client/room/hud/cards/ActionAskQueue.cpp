#include "client/room/hud/cards/ActionAskQueue.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

void ActionAskQueue::Add(Row<Item_t_animation_card> config, u32 inviteRoleId)
{
    if (!config || (m_canAct && !m_canAct(inviteRoleId)))
        return;
    m_askQueue.push_back({inviteRoleId, config});
    ShowAskPanel();
}

void ActionAskQueue::ShowAskPanel()
{
    m_asking.End();
    if (m_askQueue.empty())
        return;
    m_currDue = timeDue;
    const ActionAskTipStruct& ask = m_askQueue.front();
    const Shared<RoomPlayerData> inviter = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(ask.inviteRoleId);
    if (!inviter)
        return;
    const Row<Item_t_item> card = Config_t_item::Singleton().GetConfig(ask.config->f_item);
    const std::string name =
        Format(inviter->sextype == Sex_Type::Boy ? "[0071e4]{0}[-]" : "[ff28c5]{0}[-]", PlainText(inviter->roleName));
    const std::string question =
        Localization::Get(ask.config->f_type == 1 ? "IsAchieveInviteAction" : "IsAchieveInviteActionByVehicle");
    UIMessageMgr::ShowMessageBoxOKCancel(Format(question, name, card ? card->f_Name() : std::string()),
        {m_asking, this, &ActionAskQueue::Accept}, {m_asking, this, &ActionAskQueue::CancelHandle});
}

void ActionAskQueue::Update()
{
    if (!m_askQueue.empty() && (m_currDue -= Clock::Delta()) <= 0)
        CancelHandle();
}

void ActionAskQueue::Accept()
{
    const ActionAskTipStruct ask = m_askQueue.front();
    if (m_canAct && !m_canAct(ask.inviteRoleId)) { // The entry stays until its time is over.
        if (ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(ask.inviteRoleId))
            TellKey("游泳中无法使用交互动作!", Tell::Tip);
        return;
    }
    if (m_mustDecline && m_mustDecline())
        return CancelHandle();
    ClientRoom::Singleton().RespAniCardInvite(ask.config->f_id, ask.inviteRoleId, true);
    m_askQueue.clear();
    m_asking.End();
}

void ActionAskQueue::CancelHandle()
{
    ClientRoom::Singleton().RespAniCardInvite(m_askQueue.front().config->f_id, m_askQueue.front().inviteRoleId, false);
    m_askQueue.pop_front();
    ShowAskPanel();
}

} // namespace Modules::UI
