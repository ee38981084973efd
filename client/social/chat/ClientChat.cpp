/*
 * Takes in the chat messages of the server, turns each into a shared line and files it by tag or
 * by partner, and sends the player's own texts. A pushed line goes through LineOf, which cuts it
 * to size, then Announce, which files it through AddInfo before it tells the windows by an event.
 * Offline lines are filed in one batch without that refresh event. Sending shows nothing by
 * itself; it only remembers the text, so that it can be recalled and its receiver found again. The
 * automatic horn is a small state machine that Update drives and the server's answers move on.
 */
#include "client/social/chat/ClientChat.h"

#include "client/core/app/AppHooks.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/social/ChatRequests.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "client/social/chat/ChatCommonDef.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/script/ScriptValue.h"

namespace ClientData {

CLIENT_DATA(ClientChat)

namespace {

// The first bounds both the texts kept for recall and the private lines kept for ReceiverOf. The
// second is the number of tags from Current to Idol, and must follow eChatTagType when a tag is
// added.
constexpr std::size_t maxRecordListCount = 10, kFilteredTags = 7;

constexpr Setting<std::string> kReceivedTags("ReceiveChannel"); // A digit for each tag: "1|0|1".
constexpr Setting<int> kCurrentChannel("currChannel"), kGroupChannel("danceGroupChannel"), kHornChannel("hornChannel"),
    kPrivateChannel("perChannel");

/// Asks the scripts which activities' keywords a horn's text contains.
std::vector<u8> SpeakerIds(HornType hornType, const std::string& text)
{
    // The ids travel as bytes, so at most this many entries of the list are read, and an entry
    // that is negative, above 255 or not whole is left out: of 3, 2.5 and 300 only 3 is kept.
    constexpr int kMostIds = 255;
    std::vector<u8> ids;
    // A script that fails must not keep the player's line from being sent, so the error ends here
    // in the log.
    try {
        const ScriptValue table = AppHooks::ScriptTable("ClientActivity");
        const ScriptValue function = table ? table.Get("SpeakerContainsKey") : ScriptValue();
        const ScriptValue list = function ? function.Call<ScriptValue>(static_cast<int>(hornType), text) : ScriptValue();
        // Script lists count from 1.
        for (int i = 1; list.IsTable() && i <= std::min(list.Count(), kMostIds); ++i)
            if (const double id = list.Get(i).As<double>(); id >= 0 && id <= 255 && id == std::floor(id))
                ids.push_back(static_cast<u8>(id));
    } catch (const std::exception& error) {
        Log::Info("the line is sent without the keywords of activities: {0}", Split(error.what(), "\n").front());
    }
    return ids;
}

// Fills in what both ways of sending share. SendChatContent adds the receiver and the voice flag,
// SendAutoInfo the mark of an automatic line.
GameMsg_C2S_Chat ChatMessage(const std::string& text, eChatChannel channel, HornType hornType)
{
    GameMsg_C2S_Chat msg;
    msg.m_nSenderRoleID = ClientPlayer::Singleton().RoleID();
    msg.m_nChannel = static_cast<u8>(channel);
    msg.m_strText = text;
    msg.m_nHornType = static_cast<u8>(hornType);
    msg.m_idContainsKeyInSpeakerAct = SpeakerIds(hornType, text);
    return msg;
}

// Builds a line from what every kind of message carries. The name is cut first and then loses its
// markup. The horn, the voice flag, the offline marks and IsSenderSelf keep their defaults, so the
// caller must set them before it files the line, because AddInfo decides by them.
Shared<ChatInfo> LineOf(const BasePlayerInfo& sender, eChatChannel channel, std::string_view text)
{
    const Shared<ChatInfo> line = MakeShared<ChatInfo>(ChatInfo{CommonFunc::GetStringByLength(text, ChatCommonDef::kWidestLine),
        channel, sender.m_nRoleID, StripMarkup(CommonFunc::GetStringByLength(sender.m_strName, ChatCommonDef::kWidestName))});
    line->SenderRoleSex = static_cast<Sex_Type>(sender.m_nSex);
    line->VIPLevel = sender.m_nVipLev;
    line->bHideVIP = sender.m_bHideVIP;
    line->FrameID = sender.m_nHeadFrame;
    line->danceGroupId = sender.m_nDanceGroupId;
    return line;
}

} // namespace

void ClientChat::RegisterMessage()
{
    // All tags start switched on, and the saved digits then overwrite as many as there are.
    // "1|0|1" turns Horn off and leaves the four tags after Group on; a piece that is no number
    // also counts as on.
    m_DicReceiveChannel.assign(kFilteredTags, 1);
    const std::string saved = kReceivedTags.Get();
    const std::vector<std::string_view> pieces = Split(saved, "|", Empty::Drop);
    for (std::size_t i = 0; i < std::min(pieces.size(), kFilteredTags); ++i)
        m_DicReceiveChannel[i] = Parse<u8>(pieces[i]).value_or(1);

    auto client = AppInterface::Requests<ChatRequests>();
    client.RegPushMsgChatInfo({this, &ClientChat::OnChatResHandle});
    client.RegPushMsgChatPrivToSelf({this, &ClientChat::OnPushMsgChatPrivToSelf});
    client.RegPushChatOfflineMsg({this, &ClientChat::OnPushChatOfflineMsg});
    // Nothing is filed before the message that marks the end of the offline lines.
    client.RegPushSyncOfflineMsg(m_life([this](const GameMsg_S2C_Chat_SyncOfflineMsg& msg) {
        if (msg.isEnd)
            FileOfflineLines();
    }));
    client.RegPushMsgSyncAutoChatInfo(m_life([this](const GameMsg_S2C_SyncAutoChatInfo& msg) {
        // The wait is a tenth of a second longer than the server's figure: 10 becomes 10.1. Until
        // this message has come, the optional is empty and Update sends no horn.
        m_EveryTimeSpace = msg.m_nAutoSpeechSendSpace + 0.1f;
        m_AutoSpeechDoneSpace = msg.m_nAutoSpeechDoneSpace;
    }));
    client.RegPushMsgChatAutoSpeech(m_life([this](const GameMsg_S2C_AutoSpeechResponse& msg) {
        if (msg.m_bSendSuc)
            CompleteOneSpeech();
    }));
}

/// The automatic horn goes on when the server has told its interval again. An answer that was under way will not come.
void ClientChat::ClearData()
{
    m_EveryTimeSpace.reset();
    m_auto.m_AfterSendTime = 0;
    // While an answer is pending the flag is false. Without this line a running horn would wait
    // for ever for an answer that was lost.
    m_auto.m_IsSendNextSpeech = CurrentState() == AutoSpeechState::Speeching;
}

// Empties what belongs to one role, so that the next one sees no foreign lines, counts or recalled
// texts. The tag filter and the server's intervals stay.
void ClientChat::ForgetRole()
{
    m_DicChat.clear();
    m_AdminQueue.clear();
    m_ListPrivInfo.clear();
    m_recordContentList.clear();
    m_lastPrivateLines.clear();
    PrivateChatTipsCount = GroupChatTipsCount = 0;
    m_getContentIndex = m_newestUnreadFrom = 0;
    StopAutoSpeech();
}

// ---- Channels and tags

eChatTagType ClientChat::GetChatTagType(eChatChannel channel)
{
    using enum eChatTagType;
    // The order is that of eChatChannel, from None to Idol, so a new channel needs its entry at
    // the same place. Both horn channels, Global and World, share one tag; None, Admin and values
    // out of range give Total.
    constexpr eChatTagType kTags[] = {Total, Priv, Current, Horn, Horn, Group, System, Total, Idol};
    return channel < eChatChannel::Max ? kTags[static_cast<int>(channel)] : Total;
}

HornType ClientChat::GetHornType(eChatChannel channel)
{
    return channel == eChatChannel::Global       ? HornType::SmallHorn
           : channel == eChatChannel::DanceGroup ? HornType::GroupHorn
                                                 : HornType::BigHorn;
}

eChatChannel ClientChat::GetChatChannel(eChatTagType tag, HornType hornType)
{
    using enum eChatChannel;
    // The order is that of eChatTagType. Total and BigHorn have no channel of their own to write
    // in and fall back to Current. For Horn the type decides: a small horn speaks in Global, any
    // other in World.
    const eChatChannel channels[] = {
        Current, Current, hornType == HornType::SmallHorn ? Global : World, DanceGroup, Private, System, Current, Idol};
    return tag < eChatTagType::Max ? channels[static_cast<int>(tag)] : Current;
}

u32 ClientChat::OwnedHorns(HornType type) { return ClientItem::Singleton().GetItemAllCount(ChatCommonDef::GetHornID(type)); }

HornType ClientChat::HornAtHand(HornType wanted)
{
    // The small horn is tried before the big one, and a group horn is returned only if it was
    // wanted. With no horn at all the wanted type comes back, so the result is no proof that the
    // player owns one.
    for (const HornType type : {wanted, HornType::SmallHorn, HornType::BigHorn})
        if (OwnedHorns(type) != 0)
            return type;
    return wanted;
}

bool ClientChat::CheckChannelIsInTag(eChatTagType tag, eChatChannel channel)
{
    return tag == eChatTagType::Total || tag == GetChatTagType(channel);
}

bool ClientChat::GetReceiveChannel(eChatTagType tag) const
{
    // The switches begin at Current, so Current has place 0 and Idol place 6. For Total the
    // subtraction wraps round to a huge number, which the range check rejects: Total reads as off,
    // and CheckChannelHide therefore hides the channels None and Admin.
    const std::size_t place = static_cast<std::size_t>(tag) - 1;
    return place < m_DicReceiveChannel.size() && m_DicReceiveChannel[place] != 0;
}

// Changes the switch in memory only; SaveReceiveChannel writes it to the settings. Total has no
// switch, and setting it does nothing.
void ClientChat::SetReceiveChannel(eChatTagType tag, bool isSelected)
{
    if (const std::size_t place = static_cast<std::size_t>(tag) - 1; place < m_DicReceiveChannel.size())
        m_DicReceiveChannel[place] = isSelected;
}

void ClientChat::SaveReceiveChannel() const
{
    std::vector<std::string> pieces;
    for (const u8 isOn : m_DicReceiveChannel)
        pieces.push_back(std::to_string(isOn));
    kReceivedTags.Set(Join(pieces, "|"));
}

void ClientChat::SetCurrChannelState(int state) { kCurrentChannel.Set(state); }
void ClientChat::SetDanceGroupChannelState(int state) { kGroupChannel.Set(state); }
void ClientChat::SetHornChannelState(int state) { kHornChannel.Set(state); }
void ClientChat::SetPerChannelState(int state) { kPrivateChannel.Set(state); }
// Only a stored 1 counts as on, here and in the three getters below.
bool ClientChat::GetCurrChannelState() { return kCurrentChannel.Get() == 1; }
bool ClientChat::GetDanceGroupChannelState() { return kGroupChannel.Get() == 1; }
bool ClientChat::GetHornChannelState() { return kHornChannel.Get() == 1; }
bool ClientChat::GetPerChannelState() { return kPrivateChannel.Get() == 1; }

// ---- Receiving

void ClientChat::OnChatResHandle(const GameMsg_S2C_Chat& msg)
{
    const u32 sender = msg.m_playerSender.m_nRoleID;
    if (Friends::IsInBlackList(sender))
        return;
    const Shared<ChatInfo> line = LineOf(msg.m_playerSender, static_cast<eChatChannel>(msg.m_nChannel), msg.m_strText);
    // Message codes are expanded only in lines that no player wrote; a player's text stays as
    // typed. IsSenderSelf is not set yet, so the channel and the sender's id alone decide here.
    if (!line->IsOfPlayer())
        line->OriginContent =
            CommonFunc::GetStringByLength(CommonFunc::ParsingMsgCode(msg.m_strText), ChatCommonDef::kWidestLine);
    line->HornType = static_cast<HornType>(msg.m_nHornType);
    line->IsVoice = msg.m_bIsVoice;
    line->chatBubbleID = msg.m_nChatBubbleID;
    // The check for 0 keeps a line without a sender from passing as the player's own while the
    // role id is 0 too.
    line->IsSenderSelf = sender != 0 && sender == ClientPlayer::Singleton().RoleID();
    Announce(line);
}

void ClientChat::OnPushMsgChatPrivToSelf(const GameMsg_S2C_Chat_PrivateSelf& msg)
{
    const Shared<ChatInfo> line = LineOf(msg.m_playerSender, eChatChannel::Private, msg.m_strTxt);
    if (line->SenderRoleID == ClientPlayer::Singleton().RoleID()) // Some servers name the writer and not the partner.
        line->SenderRoleID = ReceiverOf(msg.m_strTxt);
    line->ExtreType = 1;
    line->HornType = static_cast<HornType>(msg.m_nHornType);
    line->IsVoice = msg.m_bIsVoice;
    line->IsSenderSelf = true;
    // The black list is asked only now, because the partner's id may have been corrected above.
    if (!Friends::IsInBlackList(line->SenderRoleID))
        Announce(line);
}

void ClientChat::OnPushChatOfflineMsg(const GameMsg_S2C_Chat_OfflineMsg& msg)
{
    if (!ClientPlayer::Singleton().m_RoleInfo)
        return Log::Warning("an offline line has arrived before the role, and is ignored");
    // The message carries no receiver, so the partner is looked up by the text. The uncut text is
    // passed, since SendChatContent remembered it uncut.
    const Shared<ChatInfo> line = LineOf({ReceiverOf(msg.content)}, eChatChannel::Private, msg.content);
    line->SenderRoleName = ClientPlayer::Singleton().m_RoleInfo->RoleName();
    line->isOffline = line->IsSenderSelf = true;
    line->offlineTime = msg.chatTime;
    Announce(line);
}

u32 ClientChat::ReceiverOf(std::string_view text) const
{
    // The newest match wins. After "hi" to role 5 and then "ok" to role 7, "hi" gives 5, an
    // unknown text gives 7, and with nothing sent the result is 0.
    const auto sent = std::ranges::find(m_lastPrivateLines, text, &std::pair<std::string, u32>::first);
    return sent != m_lastPrivateLines.end() ? sent->second : m_lastPrivateLines.empty() ? 0 : m_lastPrivateLines.front().second;
}

void ClientChat::FileOfflineLines()
{
    for (const OfflineChatMsg& from : AppInterface::Requests<ChatRequests>().TakeOfflineMsgs()) {
        if (Friends::IsInBlackList(from.senderRoleId))
            continue;
        const BasePlayerInfo sender{from.senderRoleId, from.senderSex, from.senderName, from.senderVipLevel, from.senderHideVip};
        for (const OfflineChatContent& said : from.contentList) {
            const Shared<ChatInfo> line = LineOf(sender, eChatChannel::Private, said.content);
            line->isOffline = true;
            line->offlineTime = said.time;
            // These lines skip Announce, so no refresh event is raised for each, but AddInfo still
            // counts them as unread.
            if (!said.content.empty())
                AddInfo(line);
        }
    }
}

void ClientChat::Announce(const Shared<ChatInfo>& info)
{
    // Filing comes first, so that a window that reads the lists on the event already finds the
    // line there.
    AddInfo(info);
    if (info->Channel == eChatChannel::Admin)
        Messenger::Broadcast(Str_OnMargueeInfo);
    else
        Messenger::Broadcast(Str_OnRefreshChat, info, true);
}

void ClientChat::AddInfo(const Shared<ChatInfo>& info)
{
    using enum eChatTagType;
    // Administrators' lines enter no list. They wait in the queue until GetOneAdminInfo takes
    // them, oldest first.
    if (info->Channel == eChatChannel::Admin)
        return m_AdminQueue.push_back(info);
    ChatCommonDef::AddLine(m_DicChat[Total], info);
    const eChatTagType tag = GetChatTagType(info->Channel);
    // A private line is kept in Total and in its conversation, but has no list of its own tag.
    if (tag == Priv)
        return FileInConversation(info);
    // A channel without a tag of its own maps to Total, where the line already is; without this
    // check it would be there twice.
    if (tag != Total)
        ChatCommonDef::AddLine(m_DicChat[tag], info);
    // A horn line in World can thus stand in three lists: Total, Horn and BigHorn. All share the
    // same object.
    if (info->Channel == eChatChannel::World && (info->HornType == HornType::BigHorn || info->HornType == HornType::GroupHorn))
        ChatCommonDef::AddLine(m_DicChat[BigHorn], info);
    if (tag == Group && IsUnread(*info, Group)) {
        ++GroupChatTipsCount;
        Messenger::Broadcast(Str_RefreshWorldGroupChatTips);
    }
}

void ClientChat::FileInConversation(const Shared<ChatInfo>& info)
{
    Shared<PrivChatInfo> chat = GetPrivChatInfoByID(info->SenderRoleID);
    const ChatParam partner{info->SenderRoleID, info->SenderRoleName, info->VIPLevel, info->bHideVIP, info->SenderRoleSex};
    // A line from the partner refreshes his name, level and sex. The player's own line must not,
    // because its name can be the player's, as in OnPushChatOfflineMsg.
    if (chat && !info->IsSenderSelf) {
        chat->m_partner = partner;
    } else if (!chat && info->SenderRoleID != 0) {
        chat = MakeShared<PrivChatInfo>(PrivChatInfo{partner, {}, ServerClock::SavedServerTime()});
        m_ListPrivInfo.insert(m_ListPrivInfo.begin(), chat);
    }
    // With the partner unknown, that is id 0, and no conversation found, the line stays in Total
    // only and is not counted.
    if (!chat)
        return;
    ChatCommonDef::AddLine(chat->m_ListChat, info);
    if (IsUnread(*info, eChatTagType::Priv)) {
        ++PrivateChatTipsCount;
        m_newestUnreadFrom = info->SenderRoleID;
        Messenger::Broadcast(Str_RefreshWorldChatTips);
    }
}

Shared<ChatInfo> ClientChat::GetOneAdminInfo()
{
    if (m_AdminQueue.empty())
        return nullptr;
    const Shared<ChatInfo> oldest = std::move(m_AdminQueue.front());
    m_AdminQueue.pop_front();
    return oldest;
}

void ClientChat::ClearDataByTag(eChatTagType tag, u32 roleID)
{
    // The role id matters only for Priv, where the whole conversation goes; its lines remain in
    // Total. If there is none, the finder gives null, which matches no entry.
    if (tag == eChatTagType::Priv)
        std::erase(m_ListPrivInfo, GetPrivChatInfoByID(roleID));
    else
        m_DicChat[tag].clear();
}

// ---- Conversations

void ClientChat::PreparePriveChatInfo(const ChatParam& param)
{
    Shared<PrivChatInfo> chat = GetPrivChatInfoByID(param.roleID);
    if (!chat)
        chat = m_ListPrivInfo.emplace_back(MakeShared<PrivChatInfo>());
    chat->m_partner = param; // He may have a new name.
    chat->m_CreateTime = ServerClock::SavedServerTime();
    // The order is ascending, so the latest time comes last, and conversations of equal time keep
    // their order.
    std::ranges::stable_sort(m_ListPrivInfo, {}, [](const Shared<PrivChatInfo>& other) { return other->m_CreateTime; });
}

Shared<PrivChatInfo> ClientChat::GetPrivChatInfoByID(u32 roleID) const
{
    const auto found =
        std::ranges::find(m_ListPrivInfo, roleID, [](const Shared<PrivChatInfo>& chat) { return chat->m_partner.roleID; });
    return found == m_ListPrivInfo.end() ? nullptr : *found;
}

Shared<PrivChatInfo> ClientChat::GetPrivChatInfoByFirstOne(u32 roleID) const
{
    const Shared<PrivChatInfo> chat = GetPrivChatInfoByID(roleID);
    // Falls back to the first conversation of the list, and gives null only when the list is
    // empty.
    return chat || m_ListPrivInfo.empty() ? chat : m_ListPrivInfo.front();
}

// If nothing unread has come yet, or that conversation has been deleted, this gives the first one
// of the list.
Shared<PrivChatInfo> ClientChat::NewestUnreadChat() const { return GetPrivChatInfoByFirstOne(m_newestUnreadFrom); }

// ---- Sending

void ClientChat::SendChatContent(
    const std::string& content, u32 receiverRoleID, eChatChannel channel, bool isVoice, HornType hornType)
{
    // A repeated text moves to the front instead of standing twice: after A, B, A the list is A,
    // B. The recall starts again from the newest.
    if (!isVoice && !content.empty()) {
        m_getContentIndex = 0;
        std::erase(m_recordContentList, content);
        m_recordContentList.push_front(content);
        m_recordContentList.resize(std::min(m_recordContentList.size(), maxRecordListCount));
    }
    if (channel == eChatChannel::Private) {
        // Repeats are kept here, since the same text may go to different receivers. It is noted
        // before the send, so the echo can find it.
        m_lastPrivateLines.emplace_front(content, receiverRoleID);
        m_lastPrivateLines.resize(std::min(m_lastPrivateLines.size(), maxRecordListCount));
    }
    GameMsg_C2S_Chat msg = ChatMessage(content, channel, hornType);
    msg.m_nReceiverRoleID = receiverRoleID;
    msg.m_bIsVoice = isVoice;
    AppInterface::Requests<ChatRequests>().SendMsgChat(msg);
}

std::string ClientChat::GetOneRecordingContent(bool isResetIndex)
{
    if (isResetIndex)
        m_getContentIndex = 0;
    // With B sent after A, the calls give B, A, an empty text, and then B again.
    if (m_getContentIndex < m_recordContentList.size())
        return m_recordContentList[m_getContentIndex++];
    m_getContentIndex = 0;
    return {};
}

// ---- The automatic horn

void ClientChat::StartAutoSpeech(const std::string& content, i32 count, HornType hornType)
{
    // The number carries on from the last run, so a horn restarted during a pause goes on at (4)
    // after (3); after a stop it begins at 1. Both timers return to 0, so the first send comes one
    // interval later.
    m_auto = {AutoSpeechState::Speeching, content, hornType, count, m_auto.m_CurrentNumber, true};
}

void ClientChat::PauseAutoSpeech()
{
    m_auto.m_CurrentState = AutoSpeechState::Pause;
    m_auto.m_IsSendNextSpeech = false;
    m_auto.m_AfterSendTime = 0;
}

void ClientChat::Update()
{
    // A pause that lasts as long as the server's limit becomes a stop, which also discards the
    // text and the number.
    if (CurrentState() == AutoSpeechState::Pause && (m_auto.m_AutoSpeechDoneTime += Clock::Delta()) >= m_AutoSpeechDoneSpace)
        StopAutoSpeech();
    // The timer runs only while a send is due and the interval is known, so the time spent waiting
    // for an answer does not count.
    if (m_auto.m_IsSendNextSpeech && m_EveryTimeSpace && (m_auto.m_AfterSendTime += Clock::Delta()) >= *m_EveryTimeSpace)
        SendAutoInfo();
}

void ClientChat::SendAutoInfo()
{
    m_auto.m_AfterSendTime = 0;
    // Horns can run out between two sends. The pause keeps the text, the number and the remaining
    // count.
    if (OwnedHorns(CurrentHornType()) == 0)
        return PauseAutoSpeech();
    if (AutoSpeechContent().empty())
        return;
    // The number goes up only in CompleteOneSpeech, so the text "Hello" is sent as "Hello(1)"
    // until the server has confirmed it.
    const std::string text = Format("{0}({1})", AutoSpeechContent(), m_auto.m_CurrentNumber);
    GameMsg_C2S_Chat msg = ChatMessage(text, GetChatChannel(eChatTagType::Horn, CurrentHornType()), CurrentHornType());
    msg.m_bIsAutoSpeech = true;
    // Blocks further sends until CompleteOneSpeech, ClearData or a new start sets the flag again.
    m_auto.m_IsSendNextSpeech = false;
    AppInterface::Requests<ChatRequests>().SendMsgChat(msg);
}

void ClientChat::CompleteOneSpeech()
{
    // An answer that comes after the stop must not touch the fresh state, or the next run would
    // not begin at 1.
    if (CurrentState() == AutoSpeechState::Stop)
        return;
    ++m_auto.m_CurrentNumber;
    // With a count of 2, the first answer leaves 1 and the horn goes on; the second leaves 0 and
    // pauses it.
    if (--m_auto.m_AutoSpeechCount <= 0)
        PauseAutoSpeech();
    // The state is read after the possible pause above, so neither the last answer nor one that
    // arrives during a pause starts another send.
    m_auto.m_IsSendNextSpeech = CurrentState() == AutoSpeechState::Speeching;
}

} // namespace ClientData
