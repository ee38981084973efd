/*
 * Runs a ranked match from the search to the start of the dance. Search asks the server for an
 * opponent and starts CountDown; Meet, called once a room exists, swaps the countdown for Draw,
 * which reveals mode, song and level and then changes the director. Both tasks run in m_match, so
 * starting one means ending the other. The flags m_isSearching and m_isDrawing tell End which
 * message the server needs when the player leaves early.
 */
#include "client/progress/challenge/ChallengeMatch.h"

#include "client/assets/AssetHelp.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/GameApp.h"
#include "client/figures/preview/ParticipantLook.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/progress/challenge/ChallengeEvents.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/progress/challenge/Director_ChallengeDance.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(ChallengeMatch)

namespace {

using Draws = std::array<std::string, 3>; // The mode, the song and the level.

// The level's number is the count of stars, so level 3 gives three. A song that is not in the
// table leaves its place empty.
Draws DrawOf(eDanceGameMode mode, const Row<Item_t_music>& song, SongLevel level)
{
    Draws draw{Localization::Get(NameOf(mode)), song ? song->f_Name() : "", ""};
    for (int star = 0; star < static_cast<int>(level); ++star)
        draw.back() += "★";
    return draw;
}

/// Something that might have been drawn. It rolls past while the player waits.
Draws AnyDraw()
{
    using enum eDanceGameMode;
    constexpr eDanceGameMode kModes[] = {Bubble, Audition, Dynamic, Track};
    const auto& songs = Config_t_music::Singleton().Array;
    // An empty table has no row to pick, so the song is then left out.
    const Row<Item_t_music> song =
        songs.empty() ? Row<Item_t_music>() : Row<Item_t_music>(&Config_t_music::Singleton().RandomRow());
    // The upper bound of Range is left out, as the array index requires, so the levels run from 1
    // to 3.
    return DrawOf(
        kModes[Random::Range(0, static_cast<i32>(std::size(kModes)))], song, static_cast<SongLevel>(Random::Range(1, 4)));
}

} // namespace

void ChallengeMatch::Awake() { cancelMatchBtn->OnClick({this, &ChallengeMatch::Stop}); }

void ChallengeMatch::ShowDancer(PreviewHolder& place, const PreviewHolder::Look& look, EffectSlot& platform)
{
    constexpr float kSize = 0.48f; // So that all of it fits into the picture.
    // Half of the scale, here 0.24, so the offset keeps in step when kSize changes.
    static constexpr Vec3 kTopAtFeet{0, 0.5f * kSize, 0};
    platform.Clear(); // Each avatar has a place of its own.
    // The platform is hung beside the avatar, so it has to wait until the preview exists. The
    // callback holds references to members and is therefore bound to m_life.
    place.Show(look, m_life([&place, &platform] {
        platform.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Rank, "RankYuanTai"), *place.Preview()->parent,
            {.m_position = kTopAtFeet, .m_scale = Vec3(kSize)});
    }));
}

void ChallengeMatch::Search()
{
    searchNode->SetActive(true);
    randomInfoNode->SetActive(false);
    // An opponent from an earlier match must not stand there during the new search.
    m_otherPlatform.Clear();
    matchOther->Clear();
    matchOtherName->SetText("?");
    matchSelfName->SetText(PlainText(ClientPlayer::Singleton().RoleInfo()->RoleName()));
    ShowDancer(*matchSelf, PreviewHolder::Look::Self(), m_ownPlatform);
    ClientRoom::Singleton().SendMsgAutoMatch();
    m_isSearching = true;
    // Ends a countdown that may still run; two of them would write to the same label and each
    // could stop the search.
    m_match.End();
    m_match.Run(CountDown(), TaskHost::UI);
}

Task<> ChallengeMatch::CountDown()
{
    constexpr int kLongestSearch = 30;
    // Shows 30 down to 1. The hours are checked after each second, so a search that outlasts them
    // ends with a message box instead of the tip.
    for (int left = kLongestSearch; left > 0; --left) {
        matchTimeCoundDownLbl->SetText(std::to_string(left));
        co_await Seconds(1);
        if (!ClientChallenge::Singleton().IsCanMatch()) {
            UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("Challenge_MatchTimeEnd"));
            // Stop ends m_match, the life of this very task, so nothing but the return may follow.
            Stop();
            co_return;
        }
    }
    TellKey("Challenge_MatchAgain", Tell::Tip);
    Stop();
}

void ChallengeMatch::Stop()
{
    // The server is told and the flags are cleared before the listeners hear of it, so a listener
    // may start a new search at once.
    End();
    m_onStopped();
    Messenger::Broadcast(MessengerEventDef::HideRandomQMark);
}

void ChallengeMatch::End()
{
    // The exchange clears the flag as it reads it, so a second End sends nothing more.
    if (std::exchange(m_isSearching, false))
        ClientRoom::Singleton().SendMsgCancelAutoMatch();
    if (std::exchange(m_isDrawing, false))
        ClientRoom::SendMsgQuitHalfway();
    m_match.End();
}

bool ChallengeMatch::Meet()
{
    const Shared<RoomPlayerData> other = ClientRoom::Singleton().CurrRoomInfo().GetMatchedPlayerData();
    // A room without an opponent is left and the search is asked for again. m_isSearching and the
    // countdown stay as they are, so the player gets the seconds that remain, not a fresh 30.
    if (!other) {
        Log::Error("the ranked match has no opponent, so the search goes on");
        ClientRoom::SendMsgQuitHalfway();
        ClientRoom::Singleton().SendMsgAutoMatch();
        return false;
    }
    // From here leaving means quitting a room, not cancelling a search, so the flags change over
    // together.
    m_isSearching = false;
    m_isDrawing = true;
    // Without this the countdown would run on and stop the match in the middle of the draw.
    m_match.End();
    searchNode->SetActive(false);
    matchOtherName->SetText(PlainText(other->roleName));
    ShowDancer(*matchOther, LookOf(*other), m_otherPlatform);
    m_match.Run(Draw(), TaskHost::UI);
    return true;
}

/// The results roll and stop one after the other.
Task<> ChallengeMatch::Draw()
{
    constexpr float kRoll = 2, kStep = 0.08f, kPause = 0.2f, kSecondsToRead = 2;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The result is read once, before the rolling starts, so the labels show one consistent draw.
    const Draws drawn =
        DrawOf(room.chooseGameMode, Config_t_music::Singleton().GetConfigById(room.chooseSongId), room.chooseGameLevel);
    randomInfoNode->SetActive(true);
    for (const Ref<UILabel>& label : randomLbls)
        label->SetText("?");
    Messenger::Broadcast(MessengerEventDef::StartPlayRandomAni, 1);
    for (int i = 0; i < randomLbls.size(); ++i) {
        const auto place = static_cast<std::size_t>(i);
        // Each label rolls for 2 seconds with a new text every 0.08, about 25 in all. With the
        // pauses and the time to read, the whole draw takes about 8.6 seconds.
        for (const double end = Clock::SinceStart() + kRoll; Clock::SinceStart() < end;) {
            randomLbls[i].SetText(AnyDraw().at(place));
            co_await Seconds(kStep);
        }
        randomLbls[i].SetText(drawn.at(place));
        // The label jumps to 1.6 times its size and shrinks back in 0.25 seconds, slightly longer
        // than the pause, so the next one starts rolling before it has settled.
        randomLbls[i].Object().SetLocalScale(Vec3(1.6f));
        TweenScale::Begin(randomLbls[i].Object(), 0.25f, Vec3(1));
        Messenger::Broadcast(MessengerEventDef::BulimGatherRandomResult, i + 1);
        Messenger::Broadcast(MessengerEventDef::StartPlayRandomAni, i + 2);
        co_await Seconds(kPause);
    }
    co_await Seconds(kSecondsToRead);
    // Cleared before the windows go, or an End during their closing would quit the room that the
    // dance needs.
    m_isDrawing = false; // From here on the round sees to its end.
    UIManager::CleanAllWnd();
    Quovella::GameApp::Singleton().ForceToDir(New<Quovella::Director_ChallengeDance>());
}

} // namespace Modules::UI
