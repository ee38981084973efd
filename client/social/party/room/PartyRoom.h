#pragma once
#include "client/core/helpers/Occupied.h"
#include "client/room/waiting/GatheringRoom.h"
#include "client/room/world/JapanNPC.h"
#include "client/social/party/room/SendWishCtrl.h"

namespace ClientData {
struct ClientPartyGame;
}

namespace Room {

class Fireworks;
class PartyRiteCtrl;

/// The yacht of a party: a deck with rides, the sea to swim in, fireworks, the ceremony and the blessing game.
class PartyRoom : public GatheringRoom, public IWorldWideRoom {
public:
    static constexpr std::string_view kStage = "PartyStage";
    static constexpr u32 kScene = 100001; // Its characters and furniture belong to this scene at both kinds of party.

    // The player asks a character for a ride.
    static constexpr Event<> PartyRoomSitDownSkyWheel{"PartyRoomSitDownSkyWheel"};
    static constexpr Event<> PartyRoomSitDownCopter{"PartyRoomSitDownCopter"};

    PartyRoom();
    ~PartyRoom() override;

    void Start(const RoomParam& param) override;
    void Update() override;
    void LateUpdate() override;
    void Dispose() override;
    bool IsGameStart() const { return m_game.has_value(); }

private:
    void LoadStageComplete() override;
    void LoadOther(Loads& loads) override;
    void LoadOtherComplete() override;
    std::vector<Window> Windows() const override;
    void RegisterMessage() override;
    void BeginEnterRoom() override;
    void OnPlayerPlaced(RoomPlayer& player) override;
    bool PlayEnterRoomAction(RoomPlayer& player) override { return PlayCostumeEntrance(player); }

    bool CheckHitFeedback(SceneObject& hit) override;

    Task<> HoldCeremony();
    void OnPartyRiteOver();
    void OnPartyGameStart();
    void OnPartyGameEnd(const ClientData::ClientPartyGame& lastGame);
    void OnSycSelfGameScore(u32 score);
    void SelfSendWish();
    void OnWishHitCharacter(u32 roleId, const Vec3& point);
    void EndRite();

    SendWishCtrl m_wishCtrl;
    Own<PartyRiteCtrl> m_riteCtrl; // It is null unless a ceremony is playing.
    Own<Fireworks> m_fireworks;
    Ref<EffectAssetItem> m_wishLineAsset, m_wishBoomAsset;
    Ref<SceneObject> m_wishLineObj, m_wishBoomObj;
    std::optional<Occupied> m_game; // The blessing game, while it runs.
};

} // namespace Room
