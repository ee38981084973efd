#include "client/jumps/CommonFunJump.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/jumps/JumpExtend.h"
#include "client/jumps/ScriptFunction.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

void CommonFunJump::FunctionJump(i32 funIndex)
{
    QVFuncJumpHelper::Jump(QVFuncJumpHelper::GetJumpType(static_cast<u32>(funIndex)));
}

void CommonFunJump::FunWndSkip(u32 traceID, UIFlag preID, UIFlag hideID)
{
    if (const QVFuncJumpType target = QVFuncJumpHelper::GetJumpType(traceID); target != QVFuncJumpType::None)
        return QVFuncJumpHelper::Jump(target);
    if (const ScriptValue skip = ScriptFunction("ScriptGUIManager", "FunWndSkip"))
        skip.Call(traceID, preID, hideID);
    else
        Log::Error("trace {0} leads nowhere: the scripts have no ScriptGUIManager.FunWndSkip", traceID);
}

Modules::UI::UIWndBase* CommonFunJump::GetCurrentRoomUIWnd()
{
    using enum UIFlag;
    for (const UIFlag id : {ui_waite_room, ui_spirit, ui_dance_regiment, ui_marry_room, ui_japan, ui_hawaii, ui_yacht_partyroom})
        if (Modules::UI::UIWndBase* window = UIManager::GetUIWnd(id))
            return window;
    return nullptr;
}

void CommonFunJump::CloseScene(Modules::UI::UIWndBase& window)
{
    const UIFlag previous = window.PreUIID();
    window.Close();
    if (previous == UIFlag::ui_task ||
        (!GetCurrentRoomUIWnd() && (previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_newflash)))
        UIManager::Open(previous);
}

void CommonFunJump::OpenMarrayLobby(UIFlag preUI, UIFlag hideUI)
{
    UIManager::Open(UIFlag::ui_marry_lobby, {.hides = hideUI, .previous = preUI});
}

void CommonFunJump::OpenChatUI(UIFlag hideUI, const JumpExtend& extend)
{
    const std::any partner = extend.chatParam ? std::any(*extend.chatParam) : std::any();
    UIManager::Open(UIFlag::ui_chat, {.data = partner, .hides = hideUI});
}

void CommonFunJump::MeetQuestJumpFun(MeetQuestJump jumpType)
{
    if (jumpType == MeetQuestJump::InteractionAction || jumpType == MeetQuestJump::TogetherDance) {
        EnterMeetRoom();
    } else if (jumpType == MeetQuestJump::PrivateChat) {
        const MeetInfo& meeting = ClientCouple::Singleton().CurrMeetInfo();
        const ChatParam partner{.roleID = meeting.m_nMatchRole,
            .roleName = meeting.m_strMatchName,
            .sex = static_cast<Sex_Type>(meeting.m_nMatchSex)};
        OpenChatUI(UIFlag::ui_come_across, {MakeShared<ChatParam>(partner)});
    }
}

void CommonFunJump::EnterMeetRoom()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    if (!room.isInRoom)
        return Messenger::Broadcast(MessengerEventDef::EnterRoomJumpOverLobby);
    if (static_cast<ERoomType>(room.roomType) == ERoomType::ERoomType_Meet)
        return UIMessageMgr::ShowMessageTipsById("您已经在偶遇专属房间中了");
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("是否离开当前场景，前往偶遇专属房间？"), [] {
        ClientCouple::Singleton().isEnterMeetRoomFromOtherStage = true;
        Messenger::Broadcast(ClientRoom::QuitRoomFun);
    });
}
