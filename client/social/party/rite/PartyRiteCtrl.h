#pragma once
#include "client/core/events/Messenger.h"
#include "client/core/helpers/Occupied.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/social/wedding/ceremony/WeddingSiteTimeline.h"
#include "engine/base/Task.h"

class MarryAnimEvent;
namespace Common {
class SceneAssetItem;
}
namespace NewPlayer {
class PlayerVehicle;
}

namespace Room {

class RoomBase;
class RoomPlayer;

/// Plays the ceremony of a party on the yacht's deck. Characters in the costumes of the guests act in a scene of its own, and
/// the residents of t_marry_npc take the empty places. Every client plays it for itself; the server only starts it.
class PartyRiteCtrl : public Owner {
public:
    static constexpr Event<> str_OnPartyRiteOver{"str_OnPartyRiteOver"};
    static constexpr std::string_view PartyMusicName = "party";
    static constexpr u32 kBirthdayRide = 89101; // The mount on which the birthday star arrives.

    PartyRiteCtrl();
    ~PartyRiteCtrl() override;

    /// The room's own avatars and their companions would otherwise stand in the picture.
    static void ShowAvatar(const RoomBase& room, const RoomPlayer& participant, bool isShown);

    void BeginRite(const SceneObject& stage, std::vector<Shared<RoomPlayerData>> playerList);
    void Update();
    void Destroy();

private:
    void InitCharacter();
    Task<> LoadScene();
    void SetUpScene();
    void GiveUp();
    void OnHideLoading();
    void OnPartyEventTigger(const std::string& eventName);

    const Occupied m_occupied;
    std::vector<Shared<RoomPlayerData>> m_playerDataList;
    std::vector<Own<WeddingSite::WeddingCharacter>> m_characterList;
    std::vector<WeddingSite::WeddingSiteTimeline::Seat> m_seats; // A host who has no place in this ceremony is missing.
    std::vector<WeddingSite::WeddingSiteTimeline> m_parts;
    Ref<WeddingSite::WeddingCharacter> m_mainPlayer1; // The owner's.
    Own<NewPlayer::PlayerVehicle> m_birthdayRide;
    Own<Common::SceneAssetItem> m_assetScene;
    Ref<SceneObject> m_objRoot, m_beginEffObj, m_endEffObj;
    Ref<engine::TimelinePlayer> m_mainPD;
    Ref<MarryAnimEvent> m_animEvent;
    Vec3 m_place{0};
    bool m_isBirthday = false;
};

} // namespace Room
