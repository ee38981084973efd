#include "client/social/groups/hall/Director_DanceGroupRoom.h"

#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"

namespace Quovella {

/* static */ void Director_DanceGroupRoom::Go(const std::string& extra)
{
    const Ref<Director_Room> current = Director_Room::Current();
    if (current && !dynamic_cast<Director_DanceGroupRoom*>(current.Get()))
        current->AskToLeave(current->GetLife()([current, extra] { current->QuitDirector(New<Director_DanceGroupRoom>(extra)); }));
}

Director_DanceGroupRoom::Director_DanceGroupRoom(const std::string& extra)
    : Director_Outing(Room::eRoomModel::DanceGroup, {.m_StageName = std::string(ClientDanceRegiment::DanceGroupStageName()),
                                                        .m_StageID = ClientDanceRegiment::DanceGroupSceneID,
                                                        .extend = extra})
{}

void Director_DanceGroupRoom::Enter()
{
    namespace Events = MessengerEventDef;
    Director_Outing::Enter();
    // The group's windows tell why the server has refused to dissolve or to leave it.
    const auto leaveIfDone = [this](const auto& reply) {
        if (reply.m_nMsgCode == 0)
            ToQuitDanceGroup();
    };
    Messenger::AddListener(Events::SendMsgDanceGroupDismissRes,
        m_current([=](const GameMsg_S2C_DanceGroup_DismissRes& reply) { leaveIfDone(reply); }));
    Messenger::AddListener(
        Events::Str_QuitDanceGroup, m_current([=](const GameMsg_S2C_DanceGroup_QuitRes& reply) { leaveIfDone(reply); }));
    Messenger::AddListener(Events::PushMsgDanceGroupDismiss, {m_current, this, &Director_DanceGroupRoom::ToQuitDanceGroup});
    Messenger::AddListener(ClientRoom::QuitRoomFun, {m_current, this, &Director_DanceGroupRoom::ToQuitDanceGroup});
}

void Director_DanceGroupRoom::ToQuitDanceGroup() { QuitDirector(Director_QVMainCity::CreateMainCity()); }

} // namespace Quovella
