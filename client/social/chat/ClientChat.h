#pragma once
#include <deque>
#include <map>
#include <optional>
#include <string>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/social/chat/ChatRecords.h"

namespace GMClient {
struct BasePlayerInfo;
struct GameMsg_C2S_Chat;
struct GameMsg_S2C_Chat;
struct GameMsg_S2C_Chat_OfflineMsg;
struct GameMsg_S2C_Chat_PrivateSelf;
} // namespace GMClient

ENUM(AutoSpeechState, u8, Stop, Speeching, Pause)

namespace ClientData {

/// The data module of chat. It files the lines by tag and by partner, sends the player's lines and runs the automatic horn.
class ClientChat : public CSingleton<ClientChat>, public IClentDataProcesser {
public:
    static constexpr Event<const Shared<ChatInfo>&, bool> Str_OnRefreshChat{"OnRefreshChat"};
    static constexpr Event<> Str_OnMargueeInfo{"OnMargueeInfo"}; // An administrator's line has been queued.
    static constexpr Event<> Str_RefreshWorldChatTips{"RefreshWorldChatTips"};
    static constexpr Event<> Str_RefreshWorldGroupChatTips{"RefreshWorldGroupChatTips"};
    static constexpr Event<> Str_InitRealVoiceMsgState{"InitRealVoiceMsgState"}; // Only scripts raise it.
    static constexpr Event<> Str_ClearnTotlaScreen{"ClearnTotlaScreen"};
    static constexpr u16 WorldPrivInfoLimit = 99, WorldGroupInfoLimit = 99;

    // The chat window writes these.
    eChatTagType CurrShowTag = eChatTagType::System;
    eChatTagType CurrShowChanellTag = eChatTagType::Total; // The tag that was shown last.
    HornType CurrSendHornType = HornType::BigHorn;
    u16 PrivateChatTipsCount = 0, GroupChatTipsCount = 0;
    std::deque<Shared<ChatInfo>> m_AdminQueue;

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;
    void Update() override;

    static eChatTagType GetChatTagType(eChatChannel channel);
    static HornType GetHornType(eChatChannel channel);
    static eChatChannel GetChatChannel(eChatTagType tag, HornType hornType);
    static bool CheckChannelIsInTag(eChatTagType tag, eChatChannel channel);
    static u32 OwnedHorns(HornType type);
    /// Returns the wanted horn. A player who has none of it, but a small or a big one, uses that.
    static HornType HornAtHand(HornType wanted);

    // Lines
    void AddInfo(const Shared<ChatInfo>& info);
    const ChatLines& GetChatInfoByTag(eChatTagType tag) { return m_DicChat[tag]; }
    Shared<ChatInfo> GetOneAdminInfo(); // It returns null when none waits.
    void ClearDataByTag(eChatTagType tag, u32 roleID);

    // Conversations. The finders return null when there is none.
    void PreparePriveChatInfo(const ChatParam& param);
    const std::vector<Shared<PrivChatInfo>>& GetPrivRoleInfo() const { return m_ListPrivInfo; }
    Shared<PrivChatInfo> GetPrivChatInfoByID(u32 roleID) const;
    Shared<PrivChatInfo> GetPrivChatInfoByFirstOne(u32 roleID) const;
    Shared<PrivChatInfo> NewestUnreadChat() const;

    // The strip's filter
    bool CheckChannelHide(eChatChannel channel) const { return !GetReceiveChannel(GetChatTagType(channel)); }
    bool GetReceiveChannel(eChatTagType tag) const;
    void SetReceiveChannel(eChatTagType tag, bool isSelected);
    void SaveReceiveChannel() const;

    // The four switches of the settings. Only the settings read them.
    static void SetCurrChannelState(int state);
    static void SetDanceGroupChannelState(int state);
    static void SetHornChannelState(int state);
    static void SetPerChannelState(int state);
    static bool GetCurrChannelState();
    static bool GetDanceGroupChannelState();
    static bool GetHornChannelState();
    static bool GetPerChannelState();

    // Sending. A line is shown when the server sends it back.
    void SendChatContent(const std::string& content, u32 receiverRoleID, eChatChannel channel, bool isVoice, HornType hornType);
    /// Returns the texts that were sent last, one for each call; after the oldest comes an empty text.
    std::string GetOneRecordingContent(bool isResetIndex);
    bool HasRecordingContent() const { return !m_recordContentList.empty(); }

    // The automatic horn
    void StartAutoSpeech(const std::string& content, i32 count, HornType hornType);
    void PauseAutoSpeech();
    void StopAutoSpeech() { m_auto = {}; }
    AutoSpeechState CurrentState() const { return m_auto.m_CurrentState; }
    const std::string& AutoSpeechContent() const { return m_auto.m_StrAutoSpeechContent; }
    HornType CurrentHornType() const { return m_auto.m_HornType; }

private:
    void OnChatResHandle(const GameMsg_S2C_Chat& msg);
    void OnPushMsgChatPrivToSelf(const GameMsg_S2C_Chat_PrivateSelf& msg);
    void OnPushChatOfflineMsg(const GameMsg_S2C_Chat_OfflineMsg& msg);
    void FileOfflineLines();
    void FileInConversation(const Shared<ChatInfo>& info);
    void Announce(const Shared<ChatInfo>& info);
    /// Whether another player wrote it while its tag was not on the screen.
    bool IsUnread(const ChatInfo& info, eChatTagType tag) const { return !info.IsSenderSelf && CurrShowTag != tag; }
    /// Returns to whom the player has lately written that text, or else the last receiver.
    u32 ReceiverOf(std::string_view text) const;
    void SendAutoInfo();
    void CompleteOneSpeech();

    std::map<eChatTagType, ChatLines> m_DicChat;
    std::vector<Shared<PrivChatInfo>> m_ListPrivInfo;
    std::vector<u8> m_DicReceiveChannel; // One switch for each tag from Current on.
    u32 m_newestUnreadFrom = 0;
    std::deque<std::string> m_recordContentList; // The newest comes first.
    std::size_t m_getContentIndex = 0;
    std::deque<std::pair<std::string, u32>> m_lastPrivateLines; // Text and receiver; the newest comes first.

    struct AutoHorn {
        AutoSpeechState m_CurrentState = AutoSpeechState::Stop;
        std::string m_StrAutoSpeechContent;
        HornType m_HornType = HornType::BigHorn;
        i32 m_AutoSpeechCount = 0; // The sends that are left.
        i32 m_CurrentNumber = 1;
        bool m_IsSendNextSpeech = false; // It is false while the server's answer is pending.
        float m_AfterSendTime = 0;
        double m_AutoSpeechDoneTime = 0; // The seconds spent paused.
    } m_auto;
    std::optional<float> m_EveryTimeSpace; // The server tells both.
    float m_AutoSpeechDoneSpace = 0;
};

} // namespace ClientData
