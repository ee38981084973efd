/*
 * Lets a test drive a dance round by playing the server's part. Start hands the round to the dance
 * module, UntilLoaded waits for the client's report that it is ready, OpenScene and UntilPlaying
 * push the messages that lead into the song, and EndWith pushes the results. Play runs the steps
 * up to the song in that order. Start hands over m_param, so a test changes it before.
 */
#pragma once
#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ModeDance.h"
#include "client/figures/avatar/Player.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Scene.h"
#include "tests/InGame.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/WaitingRoom.h"

/// A mode without notes. It ends with the song's last beat.
struct SilentPlay : Dance::DancePlay {
    SilentPlay() : DancePlay({.m_coversDancers = false}) {}
    // IsEnd reads the round kept here, so Begin has to come first.
    void Begin(Dance::BaseDance& round) override { m_round = &round; }
    void Update() override {}
    bool IsEnd() const override
    {
        // The song's time is in seconds and LastBeatTime in milliseconds: a last beat at 70000
        // ends the mode once the time reaches 70.
        return m_round->DanceMusicTime() * 1000 >= static_cast<float>(m_round->musicData()->LastBeatTime);
    }

    Ref<Dance::BaseDance> m_round;
};

/// The player's waiting room with some residents, where the test plays the server's side of a round.
struct OnStage : InGame {
    static constexpr u32 kShortSong = 10008, kLongSong = 10001;

    explicit OnStage(std::size_t residents) : InGame("rich"), m_room(World::HostRoom(*this, residents))
    {
        // The test itself answers for the server, so the world has nothing to do with these. They
        // are still recorded: UntilLoaded counts WaitToStart through Sent.
        GetWorld().Ignore<GameMsg_C2S_PreparingProgress>();
        GetWorld().Ignore<GameMsg_C2S_WaitToStart>();
        GetWorld().Ignore<GameMsg_C2S_WaitToEnd>();
        GetWorld().Ignore<GameMsg_C2S_QuitHalfway>();
        m_param.MusicID = kShortSong;
        m_param.StageName = "NeonRooftop";
    }

    static Dance::DanceModule& Module() { return AppInterface::GetDanceModule(); }
    static ClientRoomInfo& RoomInfo() { return World::RoomModel(); }
    // The cast is to a reference, so a logic that is no BaseDance throws here instead of giving
    // null.
    static Dance::BaseDance& Round() { return dynamic_cast<Dance::BaseDance&>(*Ref(Module().DanceLogic())); }
    static Dance::DancerController& Dancer(std::size_t index) { return *Round().DancersCtrl().at(index); }
    static std::string ClipOf(const Dance::DancerController& dancer)
    {
        return ToLower(dancer.player->CurrentAnimState()->Name());
    }
    static std::size_t ObjectCount()
    {
        std::size_t count = 0;
        for (const SceneObject* root : Single<Scene>().Roots())
            root->Walk(Inactive::Include, [&](const SceneObject&) { return ++count > 0; });
        return count;
    }
    static bool Stands(const Dance::DancerController& dancer, float x, float z)
    {
        // Height is left out; the dancer may be off by less than 0.001 on the floor plane.
        return glm::distance(Vec2(dancer.LocalPosition().x, dancer.LocalPosition().z), Vec2(x, z)) < 0.001f;
    }

    /// The first two dancers become the red couple and the next two the blue one.
    void FormCouples()
    {
        // Start clones the dancers' data, so couples have to be formed before it.
        RoomInfo().teamType = ERoomTeamType::ERoomTeamType_Couple;
        for (const Shared<RoomPlayerData>& dancer : RoomInfo().GetListDancer())
            dancer->TeamColor = dancer->rolePos < 2 ? ERoomTeamColor::ERoomTeamColor_Red : ERoomTeamColor::ERoomTeamColor_Blue;
    }
    void Start(eDanceGameMode mode = eDanceGameMode::Bubble) { Start(New<Dance::ModeDance>(mode, New<SilentPlay>())); }
    void Start(Own<Dance::ICoreGame> round)
    {
        // Remembered before the round starts, so that UntilLoaded waits for a new message and is
        // not satisfied by one from an earlier round.
        m_waits = Sent<GameMsg_C2S_WaitToStart>().size();
        m_param.DancePlayerDataList.clear();
        // The copies are made while the room is still there, since QuitRoom follows.
        for (const Shared<RoomPlayerData>& dancer : RoomInfo().GetListDancer())
            m_param.DancePlayerDataList.push_back(dancer->Clone());
        AppInterface::GetRoomModule().QuitRoom();
        Module().StartDance(std::move(round), m_param);
    }
    void UntilLoaded()
    {
        Until("the round has loaded", [this] { return Sent<GameMsg_C2S_WaitToStart>().size() > m_waits; });
    }
    void OpenScene(bool isVoteOpen = false)
    {
        GameMsg_S2C_EnterDancingScene open;
        open.m_bVoteOpen = isVoteOpen;
        Push(open);
    }
    void UntilPlaying()
    {
        Push(GameMsg_S2C_StartDancing());
        Until("the song", [] { return Round().IsBeginDancing(); });
    }
    void Play(eDanceGameMode mode = eDanceGameMode::Bubble)
    {
        Start(mode);
        UntilLoaded();
        OpenScene();
        UntilPlaying();
    }
    void UntilSongTime(float seconds)
    {
        // The limit grows with the wanted time: waiting for second 30 allows 35.
        Until(
            "that time of the song", [&] { return Module().DanceMusicTime() >= seconds; }, seconds + 5);
    }
    /// Sends the results. The roles are in the order of their places.
    void EndWith(const std::vector<u32>& roles, i32 mark = 0, u8 grade = 1)
    {
        GameMsg_S2C_EndDancing end;
        // The place is worked out before the row is appended, so the first role gets 0 + 1 = 1,
        // the next 2, and so on.
        for (const u32 role : roles)
            end.m_listResult.push_back({.m_nRoleID = role,
                .m_nPlace = static_cast<u8>(end.m_listResult.size() + 1),
                .m_nGrade = grade,
                .m_nMark = mark});
        Push(end);
    }
    void Quits(u32 role)
    {
        GameMsg_S2C_QuitHalfway quit;
        quit.m_nRoleID = role;
        Push(quit);
    }

    World::GameRoom& m_room;
    Dance::DanceParameter m_param;
    std::size_t m_waits = 0;
};
