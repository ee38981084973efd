/*
 * Presents a chosen song, lets the player pick friends as assistants, and starts the round.
 * ShowWidget stores the song and clears the slots; a lesson then starts at once, while other songs
 * wait for the button. The start is a coroutine in m_starting: it fetches the assistants'
 * profiles, asks the server to begin, and on a good reply hands the song and the dancers to the
 * director. The slots hold the choice, and m_selectedPlayers holds the dancers built from it.
 */
#include "client/dance/theatre/UI_StarlightTheatreSongInfoWidget.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/Director_StarlightDance.h"
#include "client/dance/theatre/StarlightTheatreDance.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/ui/requests/LateAnswer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_StarlightTheatreSongInfoWidget)

namespace {

// Builds a room player from a friend's profile, as an assistant has not joined the room and has no
// such data there.
Shared<RoomPlayerData> AssistingDancer(const OtherPlayerInfo& profile, i32 position)
{
    const auto dancer = MakeShared<RoomPlayerData>();
    dancer->roleId = profile.RoleID();
    dancer->roleName = profile.Name();
    dancer->roleLevel = profile.Level();
    dancer->modelIndex = profile.ModelID();
    dancer->sextype = profile.RoleSex();
    dancer->roleRoomType = RoleRoomType::Dancer;
    dancer->rolePos = position;
    OrderedMap<u32, ItemDiscolor> worn;
    // An item without a discolor gets a default one, so each worn item has an entry.
    for (const Shared<ClientItemData>& item : profile.Equip())
        worn.Set(item->ItemID(), item->itemDiscolor ? *item->itemDiscolor : ItemDiscolor());
    dancer->Wear(worn);
    dancer->DataPinchFace = *profile.DataPinchFace();
    return dancer;
}

} // namespace

void UI_StarlightTheatreSongInfoWidget::Awake()
{
    OnClick(*m_buttonFold, {this, &UI_StarlightTheatreSongInfoWidget::Close});
    OnClick(*m_buttonStartDance, {this, &UI_StarlightTheatreSongInfoWidget::OnClickStartDance});
    OnClick(*m_buttonOneKeyReq, {this, &UI_StarlightTheatreSongInfoWidget::OnClickOneKeyReq});
    for (i32 index = 0; index < m_reqButtons.size(); ++index)
        OnClick(m_reqButtons[index].Object(), m_life([this, index] { ClickReqButton(index); }));
}

void UI_StarlightTheatreSongInfoWidget::ShowWidget(const Content& content)
{
    using Reply = GameMsg_S2C_Perform_GetAssistedRes;
    m_content = content;
    // A start still being prepared for the previous song must not go on with the new content.
    m_starting.End();
    SetIsShow(!content.IsLesson());
    // The slots are cleared before a lesson starts, so no assistant from an earlier song is taken
    // into it.
    ClearAssistInfo();
    // A lesson needs no choice, so the widget stays hidden and neither its labels nor the list of
    // assisted roles is asked for.
    if (content.IsLesson())
        return OnClickStartDance();
    Reset();
    const Callback<const Reply&> onReply = m_life([this](const Reply& reply) { m_assistedRoles = reply.m_setRoleID; });
    AppInterface::Requests<StarlightTheatreRequests>().SendMsg_Perform_GetAssisted(m_request.Await(onReply));
}

void UI_StarlightTheatreSongInfoWidget::Reset()
{
    const Item_t_perform_music& song = *m_content.Config;
    // The chart is dereferenced here, so a song that is not a lesson must come with one.
    const i32 scoreOfS = Dance::StarlightTheatreDance::GetLevelScore(eSettlementLevel::S, song, *m_content.MusicData);
    m_labelConditionC->SetText(Format(Localization::Get("通关分数：{0}"), m_content.PassScore()));
    m_labelConditionS->SetText(Format(Localization::Get("S评价分数：{0}"), scoreOfS));
    m_labelHighestScore->SetText(
        Format(Localization::Get("历史最高分：{0}"), m_content.Data ? ToText(m_content.BestScore()) : Localization::Get("暂无")));
    // Title and reward turn on the same test, so a cleared song shows the repeat reward under the
    // matching title.
    m_labelRewardTitle->SetKey(m_content.IsCleared() ? "通关奖励" : "首通奖励");
    m_rewards->Show(m_content.IsCleared() ? song.f_Award : song.f_FirstAward);
}

void UI_StarlightTheatreSongInfoWidget::Close()
{
    SetIsShow(false);
    OnHide();
}

// ---- The assistants

void UI_StarlightTheatreSongInfoWidget::ClearAssistInfo()
{
    for (const Ref<UI_StarlightTheatreReqButton>& slot : m_reqButtons)
        slot->Reset(nullptr);
    m_selectedPlayers.clear();
    ResetAssistInfo();
}

// Lists the friends who can still assist. Those in m_assistedRoles are left out in any case, and
// those already in a slot only on request.
FriendList UI_StarlightTheatreSongInfoWidget::GetCanAssistFriends(bool isChosenLeftOut) const
{
    std::vector<u32> leftOut = m_assistedRoles;
    for (const Ref<UI_StarlightTheatreReqButton>& slot : m_reqButtons)
        if (isChosenLeftOut && slot->Assistant())
            leftOut.push_back(slot->Assistant()->m_RoleID);
    FriendList friends = Friends::ListFriend();
    std::erase_if(friends, [&](const Shared<FriendInfo>& one) { return std::ranges::count(leftOut, one->m_RoleID) > 0; });
    return friends;
}

void UI_StarlightTheatreSongInfoWidget::ClickReqButton(i32 index)
{
    // The chosen are left out, so one friend can't fill two slots. That includes the friend in the
    // clicked slot, who is not offered again.
    UI_StarlightTheatreRequestFriendWnd::Content content{GetCanAssistFriends(true)};
    if (content.Friends.empty())
        return TellKey("无助战玩家，请添加更多的好友。", Tell::Box);
    content.OnSelected = m_life([this, index](const Shared<FriendInfo>& chosen) {
        m_reqButtons[index].Reset(chosen);
        ResetAssistInfo();
    });
    UIManager::Open(UIFlag::ui_starlight_theatre_request_friend,
        {.data = content, .previous = UIFlag::ui_starlight_theatre_song, .isReturn = true});
}

void UI_StarlightTheatreSongInfoWidget::OnClickOneKeyReq()
{
    // The chosen stay in the list because all slots are filled afresh, so nobody can end up in two
    // of them.
    const FriendList candidates = GetCanAssistFriends(false);
    if (candidates.empty())
        return TellKey("无助战玩家，请添加更多的好友。", Tell::Box);
    // Slots beyond the candidates are emptied: two friends fill the first two, and the others get
    // null.
    for (i32 index = 0; index < m_reqButtons.size(); ++index)
        m_reqButtons[index].Reset(index < std::ssize(candidates) ? candidates[index] : nullptr);
    ResetAssistInfo();
}

void UI_StarlightTheatreSongInfoWidget::ResetAssistInfo()
{
    u64 sum = 0;
    for (const Ref<UI_StarlightTheatreReqButton>& slot : m_reqButtons)
        sum += slot->Assistant() ? AssistScoreAddition() : 0;
    // The sum is in hundredths of a percent and is rounded to the nearest whole: 250 gives (250 +
    // 50) / 100 = 3%.
    const std::string bonus =
        sum > 0 ? Format(Localization::Get("分数+{0}"), Format("{0}%", (sum + 50) / 100)) : Localization::Get("暂无");
    m_labelFriendHelp->SetText(Format(Localization::Get("助战增益：{0}"), bonus));
}

// ---- The start

void UI_StarlightTheatreSongInfoWidget::OnClickStartDance()
{
    if (!Quovella::Director_StarlightDance::GetScene(*m_content.Config))
        return TellKey("EChangeDanceInfoRes_WrongScene", Tell::Tip);
    // A second click replaces the start that is running, so two of them do not fill
    // m_selectedPlayers together.
    m_starting.End();
    m_starting.Run(PrepareDataAndDance());
}

/// Fetches the assistants' profiles one after the other, and returns whether all have come in time.
Task<bool> UI_StarlightTheatreSongInfoWidget::GetOtherPlayers()
{
    // The deadline is set once, so the patience covers all the profiles together and not each of
    // them.
    const double deadline = Clock::SinceStart() + TimedRequest::kPatience;
    const WaitMask mask;
    // A failed attempt can leave some dancers behind, and the next one must not add to them.
    m_selectedPlayers.clear();
    for (i32 index = 0; index < m_reqButtons.size(); ++index) {
        if (!m_reqButtons[index].Assistant())
            continue;
        // The callback below writes to this local by reference, so it must not run after this pass
        // or the coroutine has ended.
        Shared<OtherPlayerInfo> profile;
        ProfileRequest request;
        request.Ask(m_reqButtons[index].Assistant()->m_RoleID,
            m_starting([&](const Shared<OtherPlayerInfo>& arrived) { profile = arrived; }));
        // Waiting ends with the profile or at the deadline, so the check below is needed to tell
        // which it was.
        co_await Until([&] { return profile || Clock::SinceStart() > deadline; });
        if (!profile)
            co_return false;
        // Positions count the filled slots from 1 without gaps: with slots 0 and 2 filled, the
        // dancers get 1 and 2.
        m_selectedPlayers.push_back(AssistingDancer(*profile, static_cast<i32>(m_selectedPlayers.size()) + 1));
    }
    co_return true;
}

Task<> UI_StarlightTheatreSongInfoWidget::PrepareDataAndDance()
{
    // With no assistants chosen this is true without any wait, and the request goes out with an
    // empty map.
    const bool hasProfiles = co_await GetOtherPlayers();
    if (!hasProfiles)
        co_return TellKey("Request_NoAnswer", Tell::Tip);
    OrderedMap<u32, u8> assistants;
    for (const Shared<RoomPlayerData>& player : m_selectedPlayers)
        assistants.Set(player->roleId, static_cast<u8>(AssistType::Friend));
    const Callback<const GameMsg_S2C_Perform_StartMusicRes&> onReply =
        Checked(this, &UI_StarlightTheatreSongInfoWidget::EnterDanceRoom, Tell::Box);
    // This quits the room that the server has opened when the start is no longer wanted. It is
    // passed with the life of ClientRoom and not of this widget, which may be gone by then.
    const auto giveBack = [](const GameMsg_S2C_Perform_StartMusicRes&) { ClientRoom::SendMsgQuitHalfway(); };
    AppInterface::Requests<StarlightTheatreRequests>().SendMsg_Perform_StartMusic(static_cast<i32>(m_content.Config->f_AlbumID),
        m_content.Config->f_MusicIndex, assistants,
        OrGiveBack(ClientRoom::Singleton().GetLife(), m_request.Await(onReply), giveBack));
}

void UI_StarlightTheatreSongInfoWidget::EnterDanceRoom()
{
    // Without a current room scene there is nothing to leave, and the dance is not entered.
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current())
        scene->QuitDirector(New<Quovella::Director_StarlightDance>(m_content, m_selectedPlayers));
}

} // namespace Modules::UI
