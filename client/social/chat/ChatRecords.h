#pragma once
#include "client/config/SexType.h"
#include "client/role/others/ChatParam.h"

/// What a line is sent and received in.
ENUM(eChatChannel, u8, None, Private, Current, Global, World, DanceGroup, System, Admin, Idol, Max)
/// The lists of lines that the windows show.
ENUM(eChatTagType, u8, Total, Current, Horn, Group, Priv, System, BigHorn, Idol, Max)
ENUM(HornType, u8, SmallHorn, BigHorn, GroupHorn, Max)

namespace ClientData {

/// One line of a chat.
struct ChatInfo {
    std::string OriginContent;
    eChatChannel Channel = eChatChannel::Current;
    u32 SenderRoleID = 0; // On the player's own private line, this and the other sender fields describe the partner.
    std::string SenderRoleName;
    Sex_Type SenderRoleSex{};
    u8 ExtreType = 0; // It is 1 on the echo of the player's own private line.
    u16 VIPLevel = 0;
    bool bHideVIP = false;
    bool IsVoice = false;
    ::HornType HornType{};
    bool IsSenderSelf = false;
    u32 danceGroupId = 0;
    u16 chatBubbleID = 0;
    u32 offlineTime = 0;
    bool isOffline = false;
    u32 FrameID = 0;

    bool IsVIP() const { return VIPLevel != 0 && !bHideVIP; }
    /// Whether a player speaks in it, and not the system.
    bool IsOfPlayer() const
    {
        return Channel != eChatChannel::System && Channel != eChatChannel::Admin && (SenderRoleID != 0 || IsSenderSelf);
    }
    /// A line without a sender is shown as the system's, except in the channels of groups.
    eChatChannel DisplayChannel() const
    {
        return SenderRoleID == 0 && Channel <= eChatChannel::World ? eChatChannel::System : Channel;
    }
};

using ChatLines = std::vector<Shared<ChatInfo>>; // The oldest comes first.

/// One private conversation.
struct PrivChatInfo {
    ChatParam m_partner;
    ChatLines m_ListChat;
    i64 m_CreateTime = 0; // When it was begun or last chosen, on the server's clock.
};

} // namespace ClientData

/// An emoji to draw over a label.
struct SymbolInfo {
    u32 id = 0; // The set.
    u32 num = 0; // From 1.
    Vec2 pos{0}; // Its middle, from the text's top left corner.
    i32 index = 0; // The byte of the text at which its gap begins.
};

/// The optional buttons of the chat strip.
struct ChatCtrlExtend {
    bool isOpenVoice = false;
    bool isOpenOptimize = false;
    bool isOpenHideBtn = false;
};
