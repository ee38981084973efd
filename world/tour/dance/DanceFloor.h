#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/tour/Tour.h"

// Steps of a dance round, for tests and stations. The player is in a waiting room (WaitingRoom.h) whose dancers are ready.

namespace World {

constexpr u32 kShortSong = 10008; // It lasts 40 seconds and has no show time.
constexpr u32 kSongWithShowTime = 10001;
constexpr u32 kDeathSong = 10007;

// These change the room for the rounds that follow.
void DanceAsCouples(Tour& tour);
void DanceAgainstBoss(Tour& tour, u8 starSign);
void WatchFromAudience(Tour& tour); // The first resident of the room becomes its host.

/// Chooses the dance as the host does, and asks for the start. It returns when the round has begun to load.
void StartRound(Tour& tour, eDanceGameMode mode, u32 song = kShortSong, u8 level = 1, u8 reverseKeys = 1);
/// Waits until a round that the host has started begins to load.
void UntilRound(Tour& tour);
/// Waits through the loading and the opening show, and then until the music clock has reached the time.
void UntilSongTime(Tour& tour, float seconds);
/// Waits until the settlement stands, with its avatar.
void UntilSettlement(Tour& tour);
/// Leaves the settlement, and waits for the waiting room.
void LeaveSettlement(Tour& tour);

/// Returns the world's record of the room in which the player dances.
GameRoom& MyDanceRoom(Tour& tour);
/// Returns that of her running or last round.
DanceRound& RoundOf(Tour& tour);
RoundDancer& MyDancing(Tour& tour);

// The automatic player dances without error through these.
void DanceUntil(Tour& tour, float seconds);
void DanceUntilGone(Tour& tour, const std::string& path);
/// Dances on until the path shows, and then for a little longer.
void DanceUntilSeen(Tour& tour, const std::string& path, double seconds);
void DanceToTheEnd(Tour& tour); // It expects only Perfect.

/// Waits for the results, and makes sure that all judgements were of one level and that the screen shows the world's sum.
void ExpectOnly(Tour& tour, eNoteJudgeLevel level);

/// Dances the round that is loading by the wall clock, against the running mixer. Only a frame that the machine delays may
/// cost a Perfect. It returns a line with what it measured.
std::string DanceInRealTime(Tour& tour);

} // namespace World
