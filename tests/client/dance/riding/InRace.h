/*
 * Gives race tests a hosted room, short ways to the running race and its riders, and the steps
 * that lead into it. Start comes first, then UntilLoaded or UntilRunning; the accessors need a
 * race that exists.
 */
#pragma once
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/riding/track/RidingTracksController.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "tests/InGame.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Race.h"
#include "world/tour/places/WaitingRoom.h"

/// The player's waiting room with some residents, from which races start.
struct InRace : InGame {
    explicit InRace(std::size_t residents) : InGame("rich") { World::HostRoom(*this, residents); }

    static Quovella::RidingDance& Race() { return World::TheRace(); }
    static Quovella::RidingPlayer& Rider() { return *Race().LocalRider(); }
    static std::vector<Quovella::RidingPlayer*> Riders() { return Race().TracksController()->AllPlayers(); }

    /// Starts a race to the short song, and lets the function change its chart before the tracks are made.
    void Start(const std::function<void(Dance::MusicTool::MusicData&)>& change = {})
    {
        World::StartRound(*this, eDanceGameMode::Ride);
        // Stops as soon as the race has a chart. A change made later would miss the tracks, which
        // are built from the chart's notes.
        Until("the chart", [] { return World::RunningRace() && Race().musicData(); });
        if (change)
            change(*Race().musicData());
    }
    void UntilLoaded()
    {
        Until("the race has loaded", [this] { return !Sent<GameMsg_C2S_WaitToStart>().empty(); });
    }
    void UntilRunning() { World::UntilSongTime(*this, -1); }
    // Takes the server's part and pushes a rank for one rider to the client, without a press
    // having been made.
    void Mark(u32 roleId, u8 rank, u16 round = 999)
    {
        GameMsg_S2C_SyncRoundMark mark;
        mark.m_nRoleID = roleId;
        mark.m_nKeyRank = rank;
        mark.m_nRound = round;
        Push(mark);
    }
};
