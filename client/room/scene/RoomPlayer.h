#pragma once
#include "client/figures/avatar/Player.h"
#include "client/role/room/RoomPlayerData.h"

struct Item_t_scene_interaction;

namespace engine {
class Camera;
class NavMeshAgent;
} // namespace engine
namespace Dance {
class AnimationCard;
}
namespace Modules::UI {
struct CharacterTopParam;
class UI_Billboard_CharacterTop;
} // namespace Modules::UI

namespace Room {

class RoomBase;
enum class Activity : u8;
using Interaction = Row<Item_t_scene_interaction>;

/// One participant of the running room. It pairs an avatar with its record and turns the room's commands into the avatar's.
/// Positions are in world space unless an operation says otherwise.
class RoomPlayer : public Owner {
public:
    const Own<NewPlayer::Player> player;
    const Shared<const RoomPlayerData> roomPlayer; // ClientRoom keeps this record current.
    const u32 roleId;
    bool isRun;
    bool IsNeedChangeCloth = false; // The clothes changed while the avatar was loading.
    bool IsInChangeBabyView = false;
    Ref<NavMeshAgent> agent;

    RoomPlayer(RoomBase& room, Shared<const RoomPlayerData> record);
    ~RoomPlayer() override;
    void BeginLoad();
    void InitAgent();
    /// Destroys the avatar and gives the plate back.
    void Dispose();
    virtual void Update() { player->Update(); }
    void LateUpdate() { player->LateUpdate(); }

    SceneObject& Body() const { return *player->gameObject; }

    // Walking. These return whether the avatar has set off; the last step follows only if it arrives.
    bool MoveTo(const Vec3& pos, Callback<> finished = {});
    bool MoveToAndSitDown(const Vec3& pos, u8 chairId);
    bool MoveToAndFish(const Vec3& pos, SceneObject& spot);
    void StartFishing(SceneObject& spot);

    bool IsSwimming() const;
    bool IsAtRest() const; // It stands still where it could also walk on.
    Vec3 ServerPlace() const; // Where the server has him, or is sending him.
    bool IsWhereServerHasHim() const;

    // Seats and props. The avatar sits down when the server says so. It stands up at once.
    bool IsSitDownIng() const { return roomPlayer->isSitDown; }
    void SendMsgStandUp();
    void ResObjectInterection(SceneObject& chairTrans, Interaction config);
    void KeepSitDown(SceneObject& chairTrans, Interaction config);
    void PlayRoomInterection(SceneObject* chairTrans, SceneObject* endEffect, Interaction config);
    void PlayRoomInterection2(SceneObject* chairTrans, Interaction config, Shared<const Template> prop);
    void SitDownWheel(SceneObject& sitDownPos, SceneObject* caPos, bool isLeft);
    void StandUpWheel();
    void SitDownSeesaw(SceneObject& sitDownPos, SceneObject& standUpPos, Callback<> loadCallback);
    void SitDownMuwu(SceneObject& sitDownPos, SceneObject& standUpPos);
    void SitDownCopter(SceneObject& sitDownPos, Animation* copterAnim, float flyTime);

    // Looks
    virtual void RefreshClothAndEquip();
    void ResetPinchFace();
    void ResetAnimCards();
    void ResetDiscolor(const OrderedMap<u32, ItemDiscolor>& dyes);
    void SwitchOptimize(bool isOpenOptimize);

    // Mounts, flight and cards
    /// Mounts, dismounts, rises or lands, as that way to move asks. Any other activity changes nothing.
    void TakeUp(Activity way);
    /// Takes up the way to move that the record names. Whoever plays a card does so afterwards.
    void FollowMoveType();
    /// Only the local participant chooses her way to move. She tells it to the server, with her place in the room's space if that
    /// is not zero.
    virtual void ChangeMoveType(RoomRoleMoveType, const Vec3& = Vec3(0)) {}
    void RideOnPrivilegeVehicle(u32 itemID);
    void RideDownPrivilegeVehicle();
    void RideOnSpiritVehicle(u32 spiritId);
    /// Returns the mount that belongs to the participant's own outfit.
    std::optional<u32> GetCurrentVehicle() const;
    void PlayCardAnimation(Dance::AnimationCard& card, RoomPlayer* partner);
    void PlayInviteCardVehicle(NewPlayer::PlayerVehicle* vehicle, bool isAsker);
    void ChangeFlightState(bool isFlight, const Vec3& landingPos);
    /// Returns the walkable point below the avatar, if there is one.
    std::optional<Vec3> CanLanding() const;
    static std::optional<Vec3> GroundBelow(const Vec3& place); // where one can land
    /// The position is in the room's space.
    virtual void EnterHotSpring(bool isEnter, const Vec3& pos);

    // The spirit
    /// Takes out the spirit that the participant leads now, or none.
    void LeadingSpirit();
    void PlaceSpirit();
    void ShowSpiritName();

    // The name plate
    void ShowTopUI(Camera& ca, u32 ringId, bool isWaitRoom);
    void ShowTopUI(u32 ringId, bool isWaitRoom);
    void RefreshTopUI();
    void FollowHead(); // The plate floats over the shape that is seen: his own, or that of his spirit.
    void ChangeTopUIState(bool active);
    void SetRoomStateEffect(RoleRoomState state);
    void DestroyTopUI();

    // The party's wish game
    bool IsGameWish() const { return m_isGameWish; }
    void ChangePartyGameWishState(bool isIn, bool isTarget);
    void ChangePartyGameScore(u32 score);

    virtual bool IsLocal() const { return false; }
    virtual Shared<ClientSpiritData> Spirit() const { return roomPlayer->leadingSpirit; }

protected:
    virtual std::vector<u32> WornItems() const { return roomPlayer->equipIdList; }
    virtual const Quovella::PinchValues& Shape() const { return roomPlayer->DataPinchFace; }
    virtual Modules::UI::CharacterTopParam TopParam() const;
    /// Returns what the avatar shows, which the spirit's skill may change; it is null while the spirit stands in for it.
    std::optional<std::vector<u32>> ShownItems() const;
    bool IsStoppedAtLink() const;

    RoomBase& m_room;

private:
    Interaction m_currinteractedConfig; // The seat or prop that the participant used last.
    Ref<Modules::UI::UI_Billboard_CharacterTop> m_characterTopUI;
    std::optional<RoleRoomState> m_shownState; // Only some rooms show it.
    bool m_isGameWish = false;
};

/// Every other participant. It crosses a link of the walkable mesh only when the server places it beyond.
class RemoteRoomPlayer : public RoomPlayer {
public:
    using RoomPlayer::RoomPlayer;
    void Update() override;
    /// The server has told of a new place. Whatever stops the avatar on this screen, it gets there.
    void GoToPlace();

private:
    bool IsNearPlace() const;
    void GoOn();

    bool m_isOnWay = false;
    bool m_hadPartner = false; // In a card, which may have put him beside the other one.
    Vec3 m_setOffFrom{0}; // Where the avatar had stopped when it went on last.
    int m_tries = 0; // How often it has gone on without progress.
};

/// The local participant. It takes its looks from the local data and reports its changes to the server.
class LocalRoomPlayer : public RoomPlayer {
public:
    LocalRoomPlayer(RoomBase& room, Shared<const RoomPlayerData> record);

    void Update() override;
    void RefreshClothAndEquip() override;
    void ChangeMoveType(RoomRoleMoveType moveType, const Vec3& pos = Vec3(0)) override;
    void EnterHotSpring(bool isEnter, const Vec3& pos) override;
    bool IsLocal() const override { return true; }
    Shared<ClientSpiritData> Spirit() const override;

private:
    std::vector<u32> WornItems() const override;
    const Quovella::PinchValues& Shape() const override;
    Modules::UI::CharacterTopParam TopParam() const override;
    void ReportPlace();
    bool PrepareMountChange();
    void CrossPoolEdge(bool isEntering);

    Vec3 m_meshLinkEndPos{0}; // The far end of the link at which the avatar stopped last.
    bool m_hasAsked = false; // The player has been asked during this push against the step of the hot spring.
    bool m_makesRoom = false; // She steps aside after a shared card.
};

} // namespace Room
