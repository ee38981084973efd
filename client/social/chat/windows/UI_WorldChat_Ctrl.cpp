/*
 * Drives the strip over the world: recent chat lines, a banner for horns, and a grid of buttons
 * that come and go with unread messages, mail, applications and the options of whoever opened it.
 * The events that change a button mostly lead to RefreshButtons, which works out the whole grid
 * from current state. Lines take another way: ShowChatInfo loads them all, OnRefreshChatInfo adds
 * single ones, and both respect the channels switched off in the channel list. Speaker and
 * microphone go through SetVoice, which keeps the flags, the icons and the music volume together.
 */
#include "client/social/chat/windows/UI_WorldChat_Ctrl.h"

#include "client/assets/AssetHelp.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/Named.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/scene/RoomBase.h"
#include "client/settings/ClientSetting.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/chat/cells/ChatLineCells.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/family/ClientFamily.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/hall/DanceGroupRoom.h"
#include "client/social/groups/hall/Director_DanceGroupRoom.h"
#include "client/social/mail/ClientMail.h"
#include "client/social/society/SocietyParam.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Chat_ChannelList)
WINDOW(UI_WorldChat_Ctrl, ui_world_chat_ctrl, ui_world)

namespace {

/// Notes the time and returns true, unless the time noted last is less than so many seconds ago.
bool IsDueAgain(std::optional<double>& last, double seconds)
{
    // A refused call leaves the noted time alone, so steady clicking cannot put off the next
    // success. With 0.5 seconds, calls at 10.0, 10.3 and 10.6 give true, false and true. The very
    // first call succeeds, as no time is noted yet.
    if (last && Clock::SinceStart() - *last < seconds)
        return false;
    last = Clock::SinceStart();
    return true;
}

void OpenGroupApplications()
{
    // Without a dance group there are no applications to look at, so the list of groups opens
    // instead. Members are taken to the group's room with a request to open the applications
    // there.
    if (!ClientDanceRegiment::Singleton().IsJoinDanceGroup())
        return UIManager::Open(UIFlag::ui_dance_regiment_list);
    Quovella::Director_DanceGroupRoom::Go(std::string(Room::DanceGroupRoom::OpenPlayerApplyUI));
}

} // namespace

// Each toggle writes to ClientChat as soon as it changes, but the lines on the strip are not
// filtered anew until a click outside closes the list and calls onClosed.
void UI_Chat_ChannelList::Show(Callback<> onClosed)
{
    using enum eChatTagType;
    Object().SetActive(true);
    for (const auto& [box, tag] : {std::pair(m_ChannelCurrent.Get(), Current), {m_ChannelPriv.Get(), Priv},
             {m_ChannelGroup.Get(), Group}, {m_ChannelHorn.Get(), Horn}, {m_ChannelSystem.Get(), System}}) {
        box->Set(ClientChat::Singleton().GetReceiveChannel(tag), false);
        box->m_onChange.Set(
            m_life([tag](UIToggle* changed) { ClientChat::Singleton().SetReceiveChannel(tag, changed->Value()); }));
    }
    UIEventListener::Get(*m_outside).m_onClick.Set(m_life([this, onClosed] {
        // The list is switched off before the callback runs, so the caller finds it closed
        // already.
        Object().SetActive(false);
        onClosed();
    }));
}

// Changes are saved together here and not at each toggle.
void UI_Chat_ChannelList::OnDisable() { ClientChat::Singleton().SaveReceiveChannel(); }

void UI_WorldChat_Ctrl::InitWndOnAwake()
{
    UIEventListener::Get(m_ThBG->Object()).m_onClick.Set([] { UI_ChatWnd::Create(); });
    // The lines get a handler of their own, as a click on a line may lead to its speaker, while
    // the background around them just opens the chat.
    UIEventListener::Get(Named(dynamicFlexibleSizeScrollView->Object(), "Scroll"))
        .m_onClick.Set({this, &UI_WorldChat_Ctrl::OnClickLines});
    m_BtnOpenChat->OnClick([] { UI_ChatWnd::Create(); });
    m_BtnExpand->OnClick({this, &UI_WorldChat_Ctrl::OnClickBtnExpand});
    m_BtnChannelList->OnClick(m_life([this] { m_ChannelList->Show({this, &UI_WorldChat_Ctrl::ShowChatInfo}); }));
    // The chat is looked up at the click. If no unread one is left by then, nothing opens.
    m_BtnPrivate->OnClick([] {
        if (const Shared<PrivChatInfo> chat = ClientChat::Singleton().NewestUnreadChat())
            UI_ChatWnd::Create(chat->m_partner);
    });
    m_BtnGroup->OnClick([] { UI_ChatWnd::Create(eChatTagType::Group); });
    // Capturing the window and not the ID makes the click use the mail that arrived last.
    m_BtnNewMail->OnClick(m_life([this] {
        UIManager::Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail, m_MailID}, .previous = UIFlag::ui_world});
    }));
    m_BtnDGQuickApply->OnClick([] { OpenGroupApplications(); });
    m_BtnRecvFamilyApply->OnClick({this, &UI_WorldChat_Ctrl::ShowNextFamilyApple});
    m_BtnOpenMusicBox->OnClick([] { UIManager::Open(UIFlag::ui_music_player); });
    btnOptimize->OnClick({this, &UI_WorldChat_Ctrl::OnClickBtnOptimize});
    btnHide->OnClick([] { Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, false); });
    // Each of the two buttons flips its own flag and passes the other on unchanged.
    m_SPK->OnClick(m_life([this] { SetVoice(!m_isOpenSPK, m_isOpenMIC); }));
    m_Mic->OnClick(m_life([this] { SetVoice(m_isOpenSPK, !m_isOpenMIC); }));
    // The hint comes on release only, so one press does not show it twice.
    UIEventListener::Get(m_BtnVoicUnion->Object()).m_onPress.Set([](SceneObject*, bool isDown) {
        if (!isDown && !ClientDanceRegiment::Singleton().IsJoinDanceGroup())
            TellKey("DanceGroup_Join", Tell::Tip);
    });
    m_musciBoxEffect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_Yuefu", m_BtnOpenMusicBox->Object());
}

void UI_WorldChat_Ctrl::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Without options in the data, those of the last opening stay in force.
    if (const auto options = wndData.Get<ChatCtrlExtend>())
        m_options = *options;
    // Without the voice option RefreshButtons hides both voice buttons, and the player could not
    // turn off what was still on.
    if (!m_options.isOpenVoice && (m_isOpenSPK || m_isOpenMIC))
        SetVoice(false, false);
    RefreshButtons();
    ShowChatInfo();
    RefreshTravelWorldOpenHideState();
    // The plane is refreshed once above and then every five seconds, without waiting for an event.
    Every(5, 5, {m_shown, this, &UI_WorldChat_Ctrl::RefreshTravelWorldOpenHideState});
}

void UI_WorldChat_Ctrl::RefreshTravelWorldOpenHideState()
{
    TravelWorldPlane->Refresh();
    // Laid out after the refresh, so that the grid goes by the plane's new state.
    m_grid->Reposition();
}

void UI_WorldChat_Ctrl::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_banner.End();
    // SetVoice also sets the music volume, so it is called only if there is something to turn off.
    if (m_isOpenSPK || m_isOpenMIC)
        SetVoice(false, false);
}

void UI_WorldChat_Ctrl::RegisterMessage()
{
    using W = UI_WorldChat_Ctrl;
    Messenger::AddListener(ClientChat::Str_OnRefreshChat, {m_shown, this, &W::OnRefreshChatInfo});
    Messenger::AddListener(ClientChat::Str_ClearnTotlaScreen, {m_shown, this, &W::ShowChatInfo});
    // The chat window sends this after it has cleaned the Total tab, whose lines are the ones
    // shown here.
    Messenger::AddListener(ClientChat::Str_RefreshWorldChatTips, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(ClientChat::Str_RefreshWorldGroupChatTips, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(ClientChat::Str_InitRealVoiceMsgState, m_shown([this] { SetVoice(false, false); }));
    Messenger::AddListener(ClientMail::Str_OnMailSynced, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(ClientMail::Str_OnMailReceiveNew, {m_shown, this, &W::OnMailReceiveNew});
    Messenger::AddListener(ClientMail::Str_OnMailClicked, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(ClientFamily::strRecvFamilyApplyRes, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(ClientCouple::CheckLoveLetter, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(Str_RefreshActivityPos, {m_shown, this, &W::RefreshButtons});
    Messenger::AddListener(GroupApplications::Str_DGQuickApplyShowOrHide, {m_shown, this, &W::ShowDGQuickApplyHandle});
    Messenger::AddListener(
        MessengerEventDef::Str_IsShowFishUI, m_shown([this](bool isFishing) { m_Root->SetActive(!isFishing); }));
    // The state is kept in a flag, because any later RefreshButtons sets the music box button
    // again and would undo a direct change.
    Messenger::AddListener(MessengerEventDef::Str_IsShowGodBlessUI, m_shown([this](bool isBlessing) {
        m_isBlessing = isBlessing;
        RefreshButtons();
    }));
}

void UI_WorldChat_Ctrl::ResetUIData() { RefreshButtons(); }

// The dot only takes part in the dance group's red dots; it stands outside the screen.
std::vector<ILittleRedPoint*> UI_WorldChat_Ctrl::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(eFuncOpenKey::DanceGroup, Object(),
        [] { return GroupApplications::Singleton().HavePlayersInAskList(); }, 100, {999999, 9999999, 0})};
}

// Both options follow the same flag, so the optimize and hide buttons appear and vanish together.
// They overwrite what OnShowWnd took from its data.
void UI_WorldChat_Ctrl::SetIsCloseToBottom(bool isWalking)
{
    m_TPChat->Play(isWalking);
    m_options.isOpenOptimize = m_options.isOpenHideBtn = isWalking;
    RefreshButtons();
}

void UI_WorldChat_Ctrl::ShowDGQuickApplyHandle(bool isShown)
{
    if (std::exchange(m_hasGroupApplicants, isShown && GameLogic::IsInWordMap()) != m_hasGroupApplicants)
        RefreshButtons();
}

// Works through the applications one at a time: it asks about the first, and either answer sends
// the reply and calls this method again, until no applicant is left.
void UI_WorldChat_Ctrl::ShowNextFamilyApple()
{
    // Refreshing comes before the early return, so the button is also brought up to date after the
    // last application.
    RefreshButtons();
    const BasePlayerInfo* inviter = ClientFamily::Singleton().FirstApplyFamilyPlayer();
    if (!inviter)
        return;
    // Makes a callback for one answer. The inner function is bound to m_life and carries its own
    // copy of the answer, since this one is gone when the box is answered.
    const auto answer = [this](bool isAccepted) {
        return Callback<>(m_life([this, isAccepted] {
            ClientFamily::Singleton().SendMsgAppectFamilyApple(isAccepted);
            ShowNextFamilyApple();
        }));
    };
    // Only the first of the three callbacks accepts; both others refuse.
    Messenger::Broadcast(MessengerEventDef::ShowMsgBoxAccept, std::string(),
        Format(Localization::Get("{0}邀请你成为家属"), ClientFamily::ColoredName(*inviter)), answer(true), answer(false),
        answer(false));
}

// Sets every button from current state and not from what has changed, so it can be called at any
// time and any number of times. A new button belongs in the table with its condition, or nothing
// here will show or hide it.
void UI_WorldChat_Ctrl::RefreshButtons()
{
    const ClientChat& chat = ClientChat::Singleton();
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const std::pair<UIButton*, bool> buttons[] = {
        {m_BtnPrivate.Get(), chat.PrivateChatTipsCount != 0},
        {m_BtnGroup.Get(), chat.GroupChatTipsCount != 0},
        {m_BtnNewMail.Get(), ClientMail::Singleton().IsGetNewMail},
        {m_BtnDGQuickApply.Get(), m_hasGroupApplicants},
        {m_BtnRecvFamilyApply.Get(), ClientFamily::Singleton().HasApplicant()},
        {m_BtnOpenMusicBox.Get(), !m_isBlessing && !(room && room->EModel == Room::eRoomModel::Hawaii)},
        {btnOptimize.Get(), m_options.isOpenOptimize},
        {btnHide.Get(), m_options.isOpenHideBtn},
        {m_SPK.Get(), m_options.isOpenVoice},
        {m_Mic.Get(), m_options.isOpenVoice},
        {m_BtnVoiceWorld.Get(), !m_options.isOpenVoice},
        {m_BtnVoicUnion.Get(), !m_options.isOpenVoice},
    };
    for (const auto& [button, isShown] : buttons)
        button->Object().SetActive(isShown);
    m_loveLetters->Refresh();
    // A count above the limit is shown as the limit itself. The stored count is not changed.
    m_LblPrivateInfoCount->SetText(std::to_string(std::min(chat.PrivateChatTipsCount, ClientChat::WorldPrivInfoLimit)));
    m_LblGroupInfoCount->SetText(std::to_string(std::min(chat.GroupChatTipsCount, ClientChat::WorldGroupInfoLimit)));
    // The icon stands for what a click will do: it is "off" while optimizing is on.
    m_optimizeIcon->SetSprite(ClientSetting::Singleton().IsOpenClothOptimize() ? "btn_optimize_off" : "btn_optimize_on");
    // This comes last, as the layout depends on which buttons are active.
    m_grid->Reposition();
}

void UI_WorldChat_Ctrl::ShowChatInfo()
{
    ChatLines lines = ClientChat::Singleton().GetChatInfoByTag(eChatTagType::Total);
    // Lines are removed from a local list only. The history keeps them, and they return when their
    // channel is switched on again and this method runs.
    std::erase_if(lines, [](const Shared<ChatInfo>& line) { return ClientChat::Singleton().CheckChannelHide(line->Channel); });
    dynamicFlexibleSizeScrollView->ShowAllItems(std::move(lines));
}

void UI_WorldChat_Ctrl::OnRefreshChatInfo(const Shared<ChatInfo>& info, [[maybe_unused]] bool isAutoPlay)
{
    // A group's horn is answered with the button in its line, which the banner lacks.
    if (ClientChat::GetChatTagType(info->Channel) == eChatTagType::Horn && info->HornType != HornType::GroupHorn) {
        // The earlier banner's wait has to end first. If a second horn came after four seconds,
        // the first wait would hide it one second later.
        m_banner.End();
        m_banner.Run(ShowHornContent(info));
    }
    // The channel filter applies to the list alone. A horn has gone to the banner by now even if
    // its channel is switched off, and it appears in the list as well if it is not.
    if (!ClientChat::Singleton().CheckChannelHide(info->Channel))
        dynamicFlexibleSizeScrollView->ShowSingleItem(info);
}

Task<> UI_WorldChat_Ctrl::ShowHornContent(Shared<ChatInfo> info)
{
    constexpr float m_MaxShowTime = 5, kPadding = 18, kLowest = 64;
    m_SpriteHornBG->Object().SetActive(true);
    m_hornType->SetSprite(info->HornType == HornType::SmallHorn ? "smallHorn" : "bigHorn");
    // The text height is rounded up, padded by 18 and held at 64 or more. A text of 30.4 gives 31
    // + 18 = 49 and so 64, while one of 50.2 gives 69.
    const float height = std::max(std::ceil(ShowSpokenLine(*m_LabelHornContent, *m_hornVip, *info)) + kPadding, kLowest);
    m_SpriteHornBG->SetHeight(static_cast<int>(height));
    m_SpriteHornBG->Object().SetLocalPosition({0, height, 0}); // It grows upwards.
    co_await Seconds(m_MaxShowTime);
    m_SpriteHornBG->Object().SetActive(false);
}

/// A player's line leads to the player, and everything else to the chat.
void UI_WorldChat_Ctrl::OnClickLines()
{
    // A touch between lines finds no line, and a line may have no player behind it. Both give 0
    // and open the chat.
    const Shared<ChatInfo> line = dynamicFlexibleSizeScrollView->LineAt(UITouches::LastPosition());
    if (const u32 speaker = line ? PlayerBehind(*line) : 0)
        OpenPlayerBoard(speaker);
    else
        UI_ChatWnd::Create();
}

void UI_WorldChat_Ctrl::OnClickBtnExpand()
{
    constexpr int kLow = 60, kHigh = 144; // Two short lines and five, with the gaps between them and the soft edges.
    m_IsExpand = !m_IsExpand;
    // The growth is 84 or -84 and is added to the present height and position, so opening and
    // closing cancel out whatever the layout started with. What stands above the strip moves by
    // the same amount. The list gets a fixed maximum instead.
    const int growth = m_IsExpand ? kHigh - kLow : kLow - kHigh;
    m_ThBG->SetHeight(m_ThBG->m_height + growth);
    m_above->SetLocalPosition(m_above->LocalPosition() + Vec3(0, growth, 0));
    TweenRotation::Begin(m_BtnExpand->Object(), 0.2f, glm::angleAxis(glm::radians(m_IsExpand ? 180.0f : 0.0f), Vec3(0, 0, 1)));
    dynamicFlexibleSizeScrollView->SetMaxHeight(m_IsExpand ? kHigh : kLow);
}

void UI_WorldChat_Ctrl::OnClickBtnOptimize()
{
    // A second click within half a second is ignored, so a double click does not switch the
    // setting there and back.
    if (!IsDueAgain(m_clickBtnOptimizeTime, 0.5))
        return;
    ClientSetting::Singleton().SetIsOpenClothOptimize(!ClientSetting::Singleton().IsOpenClothOptimize());
    RefreshButtons();
}

void UI_WorldChat_Ctrl::OnMailReceiveNew(i64 id)
{
    // Kept for the mail button, which opens the mail window at this one. A newer mail replaces it.
    m_MailID = id;
    RefreshButtons();
    // The sound plays at most once in two seconds, so a batch of mails arriving together rings
    // once. The package is checked first, and in other packages no time is noted.
    if (PackageConfig::IsCN() && IsDueAgain(m_newMailTime, 2))
        AudioManager::PlayAudio("newmail", eAudioChannel::Sound_UI);
}

// The single place where the two flags change, which keeps the icons and the volume in step with
// them. It takes both states at once, so callers pass on the one they leave alone.
void UI_WorldChat_Ctrl::SetVoice(bool isSpeakerOn, bool isMicOn)
{
    m_isOpenSPK = isSpeakerOn;
    m_isOpenMIC = isMicOn;
    m_spkIcon->SetSprite(m_isOpenSPK ? "new/wnd/spk_open" : "new/wnd/spk_close");
    m_micIcon->SetSprite(m_isOpenMIC ? "new/wnd/mic_open" : "new/wnd/mic_close");
    // With speaker or microphone on, the music is set to a third of the volume read here, so 0.6
    // becomes 0.2; with both off that volume is set undivided.
    AudioManager::SetAudioVolume(
        eAudioChannel::BGM, AudioManager::GetAudioVolume(eAudioChannel::BGM) / (m_isOpenSPK || m_isOpenMIC ? 3 : 1));
}

} // namespace Modules::UI
