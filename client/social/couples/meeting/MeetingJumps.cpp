/*
 * Takes the player from a meeting quest to the place where it is done: a private chat with the
 * matched partner, or the meeting room.
 */
#include "client/social/couples/meeting/MeetingJumps.h"

#include "client/role/others/ChatParam.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

void MeetingJumps::MeetQuestJumpFun(MeetQuestJump jumpType)
{
    // Both quests are done in the meeting room. Jump types not named here do nothing.
    if (jumpType == MeetQuestJump::InteractionAction || jumpType == MeetQuestJump::TogetherDance) {
        EnterMeetRoom();
    } else if (jumpType == MeetQuestJump::PrivateChat) {
        const MeetInfo& meeting = ClientCouple::Singleton().CurrMeetInfo();
        const ChatParam partner{.roleID = meeting.m_nMatchRole,
            .roleName = meeting.m_strMatchName,
            .sex = static_cast<Sex_Type>(meeting.m_nMatchSex)};
        UIManager::Open(UIFlag::ui_chat, {.data = partner, .hides = UIFlag::ui_come_across});
    }
}

void MeetingJumps::EnterMeetRoom()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // Outside a room there is nothing to leave, so no question is asked.
    if (!room.isInRoom)
        return Messenger::Broadcast(MessengerEventDef::EnterRoomJumpOverLobby);
    if (static_cast<ERoomType>(room.roomType) == ERoomType::ERoomType_Meet)
        return UIMessageMgr::ShowMessageTipsById("您已经在偶遇专属房间中了");
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("是否离开当前场景，前往偶遇专属房间？"), [] {
        // The flag is set before the quit message, so that whoever handles it finds the flag in
        // place. Declining changes nothing.
        Relation::Singleton().isEnterMeetRoomFromOtherStage = true;
        Messenger::Broadcast(ClientRoom::QuitRoomFun);
    });
}
