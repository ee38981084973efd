/*
 * Runs the chat window around one shared value, ClientChat's CurrShowTag, which says which tab is
 * shown. ShowTag sets it and ShowChannelChat draws from it: the roots, the hint, the unread counts
 * and the list. On the private tab ShowPrivWnd settles the partner first. New lines arrive by
 * event in OnRefreshChat, which adds a single one to the shown list, or redraws all of it if the
 * partner has changed. Text not yet sent belongs to a receiver, and WriteTo swaps it when the
 * receiver changes. HideAnim slides the panel out, and the window closes after that.
 */
#include "client/social/chat/windows/UI_ChatWnd.h"

#include "client/core/scene/Named.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/Unfinished.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

WINDOW(UI_ChatWnd, ui_chat, ui_world)

namespace {

// The order has to match the tabs of m_tabs, because a tab's index is used as the position in this
// array and the other way round.
constexpr eChatTagType kChatTabs[] = {eChatTagType::Total, eChatTagType::Current, eChatTagType::Horn, eChatTagType::Group,
    eChatTagType::Priv, eChatTagType::System, eChatTagType::Idol};
constexpr Vec3 kOffScreen{-760, 0, 0};
constexpr float kSlideSeconds = 0.18f;
constexpr u32 kNobodyYet = 0; // A private chat without a partner.

bool HasIdolGroup() { return ClientIdol::Singleton().IsHadGroup(); }

/// The tab that was shown last. After a horn it is the one for those nearby, or the next line would go to everybody.
eChatTagType TagToReturnTo()
{
    // CurrShowChanellTag is read here and not CurrShowTag, which OnHideWnd sets back to Total.
    const eChatTagType last = ClientChat::Singleton().CurrShowChanellTag;
    return last == eChatTagType::Horn ? eChatTagType::Current : last;
}

/// What was written and not sent, by the partner of a private chat. The other tabs share one.
std::string& Draft(std::optional<u32> receiver)
{
    // Partner 42 has the key "private line to 42", nobody yet has "private line to 0", and no
    // receiver at all has "line". The result is a reference, so callers store a draft through it
    // and also empty it.
    return UnfinishedText(receiver ? Format("private line to {0}", *receiver) : "line");
}

} // namespace

/* static */ void UI_ChatWnd::Create(std::any data, UIFlag hideID)
{
    UIManager::Open(UIFlag::ui_chat, {.data = std::move(data), .hides = hideID, .previous = UIFlag::ui_world});
}

/* static */ void UI_ChatWnd::OfferHorns(HornType type, u32 wanted, u32 missing, UIFlag asker)
{
    constexpr u32 kMostInOnePurchase = 9999;
    // One purchase is capped: with 12000 missing the order is for 9999. The message still names
    // the full number wanted. Everything is captured by value, as the question is answered after
    // this method has returned.
    const auto buy = [type, count = std::min(missing, kMostInOnePurchase), asker] {
        const UI_QuickBuyWnd::QuickBuyExData order{.buyID = ChatCommonDef::GetHornID(type), .buyCount = count};
        UIManager::Open(UIFlag::ui_quick_buy, {.data = order, .previous = asker});
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("AutoChat_HornNotEnough"), ChatCommonDef::GetHornName(type), wanted),
        ClientChat::Singleton().GetLife()(buy));
}

/* static */ void UI_ChatWnd::PickSymbol(const UIButton& button)
{
    if (!UIManager::IsUIShowing(UIFlag::ui_chat_symbol)) // It closes by itself when its button is clicked again.
        UIManager::Open(UIFlag::ui_chat_symbol, {.data = button.Object().Position()});
}

/* static */ void UI_ChatWnd::AddSymbol(UIInput& input, const std::string& token)
{
    // A limit of 0 means that there is none. The token is ASCII, so its size in bytes equals its
    // UTF-16 length. With a limit of 50 and 47 units written, "#35#" would make 51 and is left out
    // whole, since half a token would no longer be an emoji.
    if (input.m_limit == 0 || std::cmp_less_equal(Utf16Length(input.Value()) + token.size(), input.m_limit))
        input.Insert(token);
    input.Select(); // A long line shows the caret only then, and the player goes on writing there.
}

void UI_ChatWnd::InitWndOnAwake()
{
    using W = UI_ChatWnd;
    // Read before the first slide, as OnShowWnd moves the panel away from this place and both
    // slides are reckoned from it.
    m_home = m_TpRoot->LocalPosition();
    m_BtnClose->OnClick({this, &W::HideAnim});
    UIEventListener::Get(*m_BGBoxCollider).m_onClick.Set({this, &W::HideAnim});
    m_tabs->onChooseHandle.Set(m_life([this](int tab) { ShowTag(kChatTabs[tab]); }));
    m_BtnSendContent->OnClick({this, &W::OnClickBtnSend});
    m_InputContent->m_onSubmit.Set({this, &W::OnClickBtnSend});
    m_BtnAutoVoice->OnClick({this, &W::OnClickAutoVoice});
    m_BtnCleanScreen->OnClick({this, &W::OnClickCleanScreen});
    m_BtnSymbol->OnClick(m_life([this] { PickSymbol(*m_BtnSymbol); }));
    m_BtnShowRecordingChat->OnClick(m_life([this] {
        if (!ClientChat::Singleton().HasRecordingContent())
            return UIMessageMgr::ShowMessageTips("You haven't sent a message yet.|你还没有发送过消息。");
        m_InputContent->SetValue(ClientChat::Singleton().GetOneRecordingContent(false));
    }));
    m_BtnOpenExtend->OnClick(m_life([this] { m_ChatExtend->Toggle(); }));
    m_BtnHorn->SetChoices(
        {"Chat_SmallHorn", "Chat_BigHorn", "Chat_GroupHorn"}, static_cast<int>(ClientChat::Singleton().CurrSendHornType));
    m_BtnHorn->m_onChange.Set({this, &W::SetSendChannel});
    btnMsgTip->OnClick([] { Messenger::Broadcast(DynamicFlexibleSizeScrollView::Str_ChatReposion); });
    m_ListPrivRoleCell.Make(*m_WrapPrivRole, *m_partnerPattern);
}

void UI_ChatWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The draft goes back into the input before a tab is shown, because WriteTo may then store the
    // input's text under m_receiver. In the other order it would put an old or empty text over the
    // draft. The exchange leaves the stored copy empty.
    m_InputContent->SetValue(std::exchange(Draft(m_receiver), {}));
    const auto tag = wndData.Number<eChatTagType>();
    if (const auto partner = wndData.Get<ChatParam>())
        OnShowPrivChatWnd(*partner);
    else
        ShowTag(tag ? *tag : TagToReturnTo());
    // The slide starts 760 units to the left of home, wherever an earlier slide has left the
    // panel.
    m_TpRoot->SetLocalPosition(m_home + kOffScreen);
    TweenPosition::Begin(*m_TpRoot, kSlideSeconds, m_home);
}

// A request without a partner or a tag leaves the shown tab as it is, unlike OnShowWnd, which then
// picks one.
void UI_ChatWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    if (const auto partner = wndData.Get<ChatParam>())
        OnShowPrivChatWnd(*partner);
    else if (const auto tag = wndData.Number<eChatTagType>())
        ShowTag(*tag);
}

void UI_ChatWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Stored under the receiver it was written for, so that a private line cannot turn up on a tab
    // that everybody reads.
    Draft(m_receiver) = m_InputContent->Value();
    // Only CurrShowTag is set back. CurrShowChanellTag keeps the last tab for TagToReturnTo.
    ClientChat::Singleton().CurrShowTag = eChatTagType::Total;
}

void UI_ChatWnd::RegisterMessage()
{
    Messenger::AddListener(ClientChat::Str_OnRefreshChat, {m_shown, this, &UI_ChatWnd::OnRefreshChat});
    Messenger::AddListener(DynamicFlexibleSizeScrollView::Str_RefreshTipCount, {m_shown, this, &UI_ChatWnd::RefreshTipCount});
    Messenger::AddListener(ChatCommonDef::Str_OnShowPrivChatWnd, {m_shown, this, &UI_ChatWnd::OnShowPrivChatWnd});
    // Cleaned private data matters to the view only on the private tab; another tab looks its data
    // up when it is changed.
    Messenger::AddListener(ClientFriend::Str_CleanPrvChatDataCallback, m_shown([this] {
        if (ClientChat::Singleton().CurrShowTag == eChatTagType::Priv)
            ShowChannelChat();
    }));
    // The picker broadcasts to whoever listens. While the auto horn window is showing, a token is
    // not meant for this input.
    Messenger::AddListener(ChatCommonDef::Str_AddSymbolName, m_shown([this](const std::string& token) {
        if (!UIManager::IsUIShowing(UIFlag::ui_chat_auto_horn))
            AddSymbol(*m_InputContent, token);
    }));
}

std::vector<ILittleRedPoint*> UI_ChatWnd::GetLittleRedPoint()
{
    // The dot reads the count at each check, and ShowChannelChat sets that count to 0 when the
    // private tab is shown.
    return {LittleRedPoint::Create(
        eFuncOpenKey{}, *m_ChannelPriv, [] { return ClientChat::Singleton().PrivateChatTipsCount != 0; }, 1000, {64, 18, 0})};
}

void UI_ChatWnd::HideAnim()
{
    // Clicks are turned off before the slide, so that a second one cannot start it again or press
    // a button on the leaving panel.
    SetTakesClicks(Object(), false);
    TweenPosition::Begin(*m_TpRoot, kSlideSeconds, m_home + kOffScreen)
        .m_onFinished.Set({m_shown, this, &UI_ChatWnd::OnHideFinished});
}

void UI_ChatWnd::OnHideFinished()
{
    // When the window was opened from one of these two, that window is opened again as a return
    // before this one closes.
    if (PreUIID() == UIFlag::ui_task || PreUIID() == UIFlag::ui_dance_base)
        UIManager::Open(PreUIID(), {.hides = UIID(), .previous = UIID(), .isReturn = true});
    Close();
}

// ---- Tabs

void UI_ChatWnd::ShowTag(eChatTagType tag)
{
    // A tag without a tab of its own, such as BigHorn, ends at index 0, which is Total.
    const auto tab = std::ranges::find(kChatTabs, tag);
    const int index = tab == std::end(kChatTabs) ? 0 : tab - kChatTabs;
    m_tabs->SetSelectedIndex(index);
    // Both values are set before ShowChannelChat, which takes the tab from CurrShowTag and not
    // from a parameter.
    ClientChat::Singleton().CurrShowTag = ClientChat::Singleton().CurrShowChanellTag = kChatTabs[index];
    if (kChatTabs[index] == eChatTagType::Horn)
        m_BtnHorn->Choose(static_cast<int>(ClientChat::HornAtHand(ClientChat::Singleton().CurrSendHornType)));
    ShowChannelChat();
}

void UI_ChatWnd::OnShowPrivChatWnd(const ChatParam& partner)
{
    // The ID is set and the conversation prepared before ShowTag, since ShowPrivWnd looks the
    // conversation up by this ID and falls back to another one if it finds none.
    m_NowPrivRoleID = partner.roleID;
    ClientChat::Singleton().PreparePriveChatInfo(partner);
    ShowTag(eChatTagType::Priv);
}

// The list of big horns is not returned for any tab, so its unread lines do not count in the tip.
DynamicFlexibleSizeScrollView& UI_ChatWnd::ShownList() const
{
    const eChatTagType tag = ClientChat::Singleton().CurrShowTag;
    return tag == eChatTagType::Priv   ? *priveDFSScrollView
           : tag == eChatTagType::Horn ? *hornDFSScrollView
                                       : *commonDFSScrollView;
}

// The strip's list raises the event too, so the count is read from the list that this window shows.
void UI_ChatWnd::RefreshTipCount()
{
    const int count = ShownList().UnreadCount();
    btnMsgTip->Object().SetActive(count > 0);
    if (count > 0)
        msgTipLabel->SetText(std::to_string(count));
}

// Draws the whole view anew for CurrShowTag. It runs after a change of tab or partner and after a
// cleanup, so it must set every part that depends on the tab and cannot rely on what was shown
// before.
void UI_ChatWnd::ShowChannelChat()
{
    using enum eChatTagType;
    ClientChat& chat = ClientChat::Singleton();
    const eChatTagType tag = chat.CurrShowTag;
    m_PriveChatRoot->SetActive(tag == Priv);
    m_HornChatRoot->SetActive(tag == Horn);
    m_CommonChatRoot->SetActive(tag != Priv && tag != Horn);
    m_BtnHorn->Object().SetActive(tag == Horn);
    btnMsgTip->Object().SetActive(false);
    const bool lacksGroup = tag == Group && !ClientDanceRegiment::Singleton().IsJoinDanceGroup();
    const bool lacksPartner = tag == Priv && chat.GetPrivRoleInfo().empty();
    // One label serves three cases. When none of them holds, the next line still sets the last
    // text, but the label is hidden.
    m_NoGroupTips->Object().SetActive(lacksGroup || lacksPartner || (tag == Idol && !HasIdolGroup()));
    m_NoGroupTips->SetKey(lacksGroup ? "您还没有家族" : lacksPartner ? "Chat_FindPartner" : "您还没有组合");

    // The exchange marks the lines as read and tells whether there were unread ones. The strip in
    // the world redraws its buttons on this event, so it is sent only if the count has changed.
    if (tag == Priv && std::exchange(chat.PrivateChatTipsCount, 0) != 0)
        Messenger::Broadcast(ClientChat::Str_RefreshWorldChatTips);
    if (tag == Group && std::exchange(chat.GroupChatTipsCount, 0) != 0)
        Messenger::Broadcast(ClientChat::Str_RefreshWorldGroupChatTips);
    // The horn tab has two lists. This one takes the lines of the BigHorn tag, and ShownList gives
    // the other.
    if (tag == Horn)
        bigHornDFSScrollView->ShowAllItems(chat.GetChatInfoByTag(BigHorn));
    if (tag != Priv) {
        WriteTo(std::nullopt);
        return ShownList().ShowAllItems(chat.GetChatInfoByTag(tag));
    }
    // This comes before the lookup, because it may replace m_NowPrivRoleID by another partner or
    // by nobody. Without a conversation the list is emptied.
    ShowPrivWnd();
    const Shared<PrivChatInfo> conversation = chat.GetPrivChatInfoByID(m_NowPrivRoleID);
    ShownList().ShowAllItems(conversation ? conversation->m_ListChat : ChatLines());
}

// Settles who the private partner is, hands the input over to them and draws the list of partners.
// It can run again for each incoming private line, and changes nothing in the input while the
// partner stays the same.
void UI_ChatWnd::ShowPrivWnd()
{
    Shared<PrivChatInfo> chosen = ClientChat::Singleton().GetPrivChatInfoByID(m_NowPrivRoleID);
    if (!chosen) {
        // If the partner's conversation is gone, their text is put away and the text for nobody
        // comes into the input. Only if that is empty is the first conversation chosen. Otherwise
        // nobody is selected, and the line waits for a click on a partner.
        WriteTo(kNobodyYet);
        if (m_InputContent->Value().empty()) // Otherwise the player chooses who gets it.
            chosen = ClientChat::Singleton().GetPrivChatInfoByFirstOne(kNobodyYet);
    }
    m_NowPrivRoleID = chosen ? chosen->m_partner.roleID : kNobodyYet;
    WriteTo(m_NowPrivRoleID);
    const std::vector<Shared<PrivChatInfo>>& all = ClientChat::Singleton().GetPrivRoleInfo();
    m_ListPrivRoleCell.Show(all.size(), [&](PersonCell& cell, int i) {
        const ChatParam& partner = all[i]->m_partner;
        cell.Show(Person{partner.roleID, partner.sex, partner.roleName});
        Named(cell.Object(), "m_Selected").SetActive(all[i] == chosen);
        // The ID is copied, since the reference to the partner belongs to a list that may have
        // changed by the time of the click.
        UIEventListener::Get(cell.Object()).m_onClick.Set(m_life([this, roleID = partner.roleID] {
            OnClickPrivChatRole(roleID);
        }));
    });
}

/// What is being written stays with its receiver. Only a private line for nobody yet goes along to whoever is chosen.
void UI_ChatWnd::WriteTo(std::optional<u32> receiver)
{
    // With "hi" written for nobody, choosing partner 42 without a draft keeps "hi" in the input
    // and makes it theirs. If 42 has the draft "yo", "hi" is stored under 0 and "yo" is shown.
    const bool goesAlong = m_receiver == kNobodyYet && receiver && Draft(receiver).empty();
    if (receiver != m_receiver && !goesAlong) {
        // Storing comes before loading, as SetValue overwrites the only copy of what is being
        // written. The exchange then empties the new receiver's stored draft, so a line that has
        // been sent does not come back from it.
        Draft(m_receiver) = m_InputContent->Value();
        m_InputContent->SetValue(std::exchange(Draft(receiver), {}));
    }
    m_receiver = receiver;
}

void UI_ChatWnd::OnClickPrivChatRole(u32 roleID)
{
    m_NowPrivRoleID = roleID;
    ShowChannelChat();
}

// Lines of channels that the shown tab does not cover are dropped from the view only;
// ShowChannelChat reads the history from ClientChat when their tab is opened.
void UI_ChatWnd::OnRefreshChat(const Shared<ChatInfo>& line, [[maybe_unused]] bool isAutoPlay)
{
    const eChatTagType tag = ClientChat::Singleton().CurrShowTag;
    if (!ClientChat::CheckChannelIsInTag(tag, line->Channel))
        return;
    if (tag == eChatTagType::Priv) {
        // With nobody chosen, an incoming line can make ShowPrivWnd choose its conversation. The
        // ID then differs from before, and the whole conversation is drawn instead of one line.
        const u32 before = m_NowPrivRoleID;
        ShowPrivWnd();
        if (m_NowPrivRoleID != before)
            return ShowChannelChat(); // All that the two have said.
        if (line->SenderRoleID != m_NowPrivRoleID)
            return;
    }
    m_NoGroupTips->Object().SetActive(false);
    // A world line with a horn other than the small one goes into both lists of the horn tab, just
    // as ShowChannelChat fills both.
    if (tag == eChatTagType::Horn && line->Channel == eChatChannel::World && line->HornType != HornType::SmallHorn)
        bigHornDFSScrollView->ShowSingleItem(line);
    ShownList().ShowSingleItem(line);
}

// ---- Buttons

void UI_ChatWnd::SetSendChannel(int horn) { ClientChat::Singleton().CurrSendHornType = static_cast<HornType>(horn); }

void UI_ChatWnd::OnClickBtnSend()
{
    using enum eChatChannel;
    ClientChat& chat = ClientChat::Singleton();
    const std::string text = m_InputContent->Value();
    const bool isHorn = chat.CurrShowTag == eChatTagType::Horn;
    // Outside the horn tab the type is fixed to BigHorn, whatever the drop-down holds. A GroupHorn
    // left chosen there would otherwise ask for a dance group on any tab.
    const HornType horn = isHorn ? chat.CurrSendHornType : HornType::BigHorn;
    const eChatChannel channel = ClientChat::GetChatChannel(chat.CurrShowTag, horn);
    if (text.empty())
        return;
    // Without a horn the player is offered one, and the text stays in the input, because the
    // return comes before it is cleared.
    if (isHorn && ClientChat::OwnedHorns(horn) == 0)
        return OfferHorns(horn, 1, 1, UIID());
    if (Refused({{channel == Idol && !HasIdolGroup(), "Chat_JoinInIdol"},
            {horn == HornType::GroupHorn && !ClientDanceRegiment::Singleton().IsJoinDanceGroup(), "Chat_JoinInDanceGroup"},
            {channel == Private && m_NowPrivRoleID == 0, "Chat_SelectPrivitRole"},
            {channel == System, "Chat_CantSendSystemMsg"}}))
        return; // What was written stays for another try.
    m_InputContent->SetValue("");
    // The partner's ID goes along only for a private line. m_NowPrivRoleID keeps its value on the
    // other tabs, so it has to be replaced by 0 there.
    chat.SendChatContent(text, channel == Private ? m_NowPrivRoleID : 0, channel, false, horn);
}

void UI_ChatWnd::OnClickAutoVoice()
{
    // The state is checked again in here, because the speech may have ended while the question was
    // open. Pausing comes before the other window opens.
    const auto open = [] {
        if (ClientChat::Singleton().CurrentState() == AutoSpeechState::Speeching)
            ClientChat::Singleton().PauseAutoSpeech();
        UIManager::Open(UIFlag::ui_chat_auto_horn, {.previous = UIFlag::ui_chat});
    };
    if (ClientChat::Singleton().CurrentState() == AutoSpeechState::Speeching)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("AutoChat_Underway"), m_shown(open));
    else
        open();
}

void UI_ChatWnd::OnClickCleanScreen()
{
    const eChatTagType tag = ClientChat::Singleton().CurrShowTag;
    // On the private tab there must be a conversation to clean and to name in the question. On
    // other tabs this may be null and is not used.
    const Shared<PrivChatInfo> chat = ClientChat::Singleton().GetPrivChatInfoByID(m_NowPrivRoleID);
    if (tag == eChatTagType::Priv && !chat)
        return;
    const std::string question =
        tag == eChatTagType::Priv
            ? Format(Localization::Get("Chat_CleanupTipByRole"),
                  ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, chat->m_partner.sex, chat->m_partner.roleName))
            : Format(Localization::Get("Chat_CleanupTip"), ChatCommonDef::GetChatTagName(tag));
    // Tag and partner are captured when the question is asked, so the answer cleans what the
    // question named, even if another tab or partner has been chosen since.
    UIMessageMgr::ShowMessageBoxOKCancel(question, m_shown([this, tag, roleID = m_NowPrivRoleID] {
        ClientChat::Singleton().ClearDataByTag(tag, roleID);
        ShowChannelChat();
        // The strip in the world shows the Total lines too and reloads them on this event.
        if (tag == eChatTagType::Total)
            Messenger::Broadcast(ClientChat::Str_ClearnTotlaScreen);
    }));
}

// The tag is passed on explicitly, so OnShowWnd opens the horn tab itself, which TagToReturnTo
// would replace by Current.
FUNC_JUMP(WndChatHorn, [] { UI_ChatWnd::Create(eChatTagType::Horn); })

} // namespace Modules::UI
