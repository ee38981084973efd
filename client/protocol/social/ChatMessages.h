/*
 * Carries chat in both directions, the messages that gathered while a player was away, and the
 * settings for automatic speech. A line goes out as GameMsg_C2S_Chat and reaches others as
 * GameMsg_S2C_Chat, while a private line also comes back to its speaker in a type of its own.
 * Offline messages arrive as raw pieces that must be joined before they can be read as
 * OfflineChatMsg records.
 */
#pragma once
#include "client/protocol/Names.h"

namespace GMClient {

// Numbers count on from 768, which makes MSG_C2S_CHAT 774 and MSG_S2C_CHAT 776. New types can't go
// in between without moving the later ones.
ENUM(ChatMsgType, u16, MSG_CHAT_BEGIN = 768, MSG_CHAT_CHAT, MSG_GM_Quest, MSG_GM_GetQuest, MSG_S2C_Disconnect, MSG_S2C_SysChat,
    MSG_C2S_CHAT, MSG_C2S_CHAT_PRIV, MSG_S2C_CHAT, MSG_S2C_CHAT_PRIV, MSG_S2C_CHAT_PRIVTOSELF, MSG_S2C_Chat_OfflineMsg,
    MSG_S2C_Chat_SyncOfflineMsg, MSG_C2S_AskAllFriendsInfoByRoleId, MSG_S2C_AskAllFriendsInfoByRoleId, MSG_S2C_SyncAutoChatInfo,
    MSG_S2C_AutoChatResponse, WChatMsg_BeginID, MSG_S2G_ChatForward, MSG_S2G_ChatBackward, MSG_G2S_ChatForward,
    MSG_G2S_ChatBackward, WChatMsg_EndID)

struct OfflineChatContent {
    u32 time{};
    std::string content;
    FIELDS(time, content)
};

/// What one sender said while the player was away.
struct OfflineChatMsg {
    u32 senderRoleId{};
    u8 senderSex{};
    u8 senderVipLevel{};
    bool senderHideVip{};
    std::string senderName;
    // One sender's lines are grouped here with their own times, so the sender's details are stored
    // once.
    std::vector<OfflineChatContent> contentList;
    NAMES_AND_FIELDS((senderName), senderRoleId, senderSex, senderVipLevel, senderHideVip, senderName, contentList)
};

struct GameMsg_C2S_Chat : ClientMsg<ChatMsgType::MSG_C2S_CHAT> {
    // The client sends bare role ids; the server's message has a full BasePlayerInfo in place of
    // the sender's id.
    u32 m_nSenderRoleID{};
    u32 m_nReceiverRoleID{};
    u8 m_nChannel{};
    std::string m_strText;
    bool m_bIsVoice{};
    u8 m_nHornType{};
    bool m_bIsAutoSpeech{};
    std::vector<u8> m_idContainsKeyInSpeakerAct; // activity keywords that the horn's text contains
    FIELDS(m_nSenderRoleID, m_nReceiverRoleID, m_nChannel, m_strText, m_bIsVoice, m_nHornType, m_bIsAutoSpeech,
        m_idContainsKeyInSpeakerAct)
};
struct GameMsg_S2C_Chat : ServerMsg<ChatMsgType::MSG_S2C_CHAT> {
    BasePlayerInfo m_playerSender;
    u8 m_nChannel{};
    u16 m_nChatBubbleID{};
    std::string m_strText;
    bool m_bIsVoice{};
    u8 m_nHornType{};
    FIELDS(m_playerSender, m_nChannel, m_nChatBubbleID, m_strText, m_bIsVoice, m_nHornType)
};

/// What the local player said to somebody, sent back.
struct GameMsg_S2C_Chat_PrivateSelf : ServerMsg<ChatMsgType::MSG_S2C_CHAT_PRIVTOSELF> {
    BasePlayerInfo m_playerSender; // whom he said it to
    std::string m_strTxt;
    bool m_bIsVoice{};
    u8 m_nHornType{};
    FIELDS(m_playerSender, m_strTxt, m_bIsVoice, m_nHornType)
};

struct GameMsg_S2C_Chat_OfflineMsg : ServerMsg<ChatMsgType::MSG_S2C_Chat_OfflineMsg> {
    u32 chatTime{};
    std::string content;
    FIELDS(chatTime, content)
};

/// A piece of the offline messages. All pieces joined are a list of OfflineChatMsg.
struct GameMsg_S2C_Chat_SyncOfflineMsg : ServerMsg<ChatMsgType::MSG_S2C_Chat_SyncOfflineMsg> {
    // Append m_chunk in order of arrival and parse only after the piece with isEnd set, whose own
    // bytes belong to the list too. A piece may end in the middle of a record.
    bool isEnd{};
    Bytes m_chunk;
    FIELDS(isEnd, m_chunk)
};

struct GameMsg_S2C_SyncAutoChatInfo : ServerMsg<ChatMsgType::MSG_S2C_SyncAutoChatInfo> {
    float m_nAutoSpeechSendSpace{}; // seconds between two lines
    float m_nAutoSpeechDoneSpace{}; // unused
    FIELDS(m_nAutoSpeechSendSpace, m_nAutoSpeechDoneSpace)
};

struct GameMsg_S2C_AutoSpeechResponse : ServerMsg<ChatMsgType::MSG_S2C_AutoChatResponse> {
    bool m_bSendSuc{};
    FIELDS(m_bSendSuc)
};

} // namespace GMClient
