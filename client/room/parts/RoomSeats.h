#pragma once
#include "client/room/parts/RoomPart.h"

struct Item_t_scene_interaction;
namespace engine {
class Material;
}

namespace Room {

using Interaction = Row<Item_t_scene_interaction>;
class SwingController;

/// Furniture that does more than a chair, such as the rides of the yacht. A part that is this too serves its own pieces.
class SpecialFurniture {
public:
    virtual ~SpecialFurniture() = default;
    /// Returns what somebody on this piece does, or nothing if it is an ordinary seat.
    virtual std::optional<Activity> ActivityOn(u8 index) const = 0;
    /// Seats the participant, or lets him off.
    virtual void Use(RoomPlayer& guest, u8 index, bool isSeated) = 0;
    /// Returns the seat that a tap on this one leads to.
    virtual u8 FreeSeat(u8 index) const = 0;
    /// Plays a piece that is used up at once. Returns false if it is an ordinary one.
    virtual bool PlayOnce(RoomPlayer& guest, u8 index) = 0;
};

/// The chairs, swings and slides of a room. They lie in the stage's "Chair", by their numbers.
class RoomSeats : public RoomPart {
public:
    using RoomPart::RoomPart;

    void OnStage(SceneObject& stage) override;
    void Listen() override;
    void OnPlaced(RoomPlayer& guest) override { KeepSitDownChair(guest); }
    bool OnTap(SceneObject& tapped) override;
    void OnSetOff(RoomPlayer& walker, Vec3& goal) override;
    void Update() override;

    /// It tells the local player why not.
    bool CheckSelfCanUseChair() const;
    /// Asks the server for a seat. If the local player walks on before it answers, the seat is given back.
    void Take(u8 index);
    /// Returns whether the participant is on his seat. The server may still keep one that he has left.
    bool Holds(const RoomPlayer& guest) const;
    void ResetChairShader();
    Interaction InteractionOf(u8 index) const;
    SceneObject* GetChairTransformByIndex(u8 index) const;

private:
    struct ChairData {
        Shared<Material> instanceMat;
        std::string originShader;
    };

    enum class Manner { AtOnce, SitsDown, WalksOn };

    SpecialFurniture* Special() const;
    Activity ActivityOn(u8 index) const;
    bool HasSeat(u8 index) const;
    void Seat(RoomPlayer& guest, Manner manner);
    void KeepSitDownChair(RoomPlayer& guest);
    void ResObjectInterection(u32 roleId, u8 index);
    void PlayOnceChairInterection(u32 roleId, u8 index);
    void CheckClickChair(SceneObject& seat);
    SceneObject* GetChairModel(u8 index) const;
    void ChangeChairShader(u8 index);
    SwingController GetSwingCtrl(Interaction config) const;

    std::vector<ChairData> m_highlighted; // The seat to which the local player is walking.
    std::optional<u8> m_asked; // The seat for which the server has been asked,
    bool m_hasWalkedOn = false; // and whether the local player has set off again since.
};

} // namespace Room
