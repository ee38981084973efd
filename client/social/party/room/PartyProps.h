#pragma once
#include <map>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

class AutoRotation;
namespace engine {
class Animation;
}

namespace Room {

class RoomPlayer;

/// The big wheel, with a seat for each index from 60 to 77. It stands at the same angle for everybody.
class SkyWheelCtrl {
public:
    static constexpr u8 BeginIndex = 60, EndIndx = 78;
    static bool IsSkyWheelPos(u8 index) { return index >= BeginIndex && index < EndIndx; }

    void Init(const SceneObject& stage);
    void CheckSkyWheelAngle(); // in every frame
    u8 GetCanSitDownIndex() const; // It is 0 when all seats are taken.
    void SitDownWheel(RoomPlayer& player, u8 index);
    void StandUpWheel(u8 index);

private:
    struct OneWheel {
        Ref<SceneObject> sitPos, caPos;
        Ref<RoomPlayer> player;
    };

    Ref<AutoRotation> m_rotationRoot;
    std::map<u8, OneWheel> m_dicWheel;
};

/// Four seesaws. The even index from 32 to 38 is the left seat, and the next one the right seat.
class SeesawCtrl : public Owner {
public:
    static constexpr u8 BeginIndex = 32, EndIndx = 40;

    void Init(const SceneObject& stage);
    void SitDown(RoomPlayer& player, u8 index);
    void StandUp(u8 index);

private:
    struct OneBeat {
        Ref<SceneObject> movePoint, sitPoint;
        Ref<RoomPlayer> player;
    };
    struct OneSeesaw {
        Ref<Animation> seesawAnim;
        OneBeat m_seats[2]; // Left and right.
    };

    OneSeesaw* Find(u8 index);
    static void LoadClips(OneSeesaw& seesaw);
    static void PlayWhenLoaded(OneSeesaw& seesaw);

    std::map<u8, OneSeesaw> m_dicSeesaw; // By the left seat.
};

/// Two wooden houses with room for two. The even index, 40 or 42, is the left place.
class MuwuCtrl {
public:
    static constexpr u8 BeginIndex = 40, EndIndx = 44;
    static bool IsMuwuPos(u8 index) { return index >= BeginIndex && index < EndIndx; }

    void Init(const SceneObject& stage);
    /// The seat that a tap on a house goes to: its right one if only that is free.
    u8 GetSitDownIndex(u8 index) const;
    void SitDown(RoomPlayer& player, u8 index);
    void StandUp(u8 index);

private:
    struct OneMuwu {
        Ref<SceneObject> sitPos, movePos;
        Ref<RoomPlayer> m_players[2];
    };

    static void PlayClips(const OneMuwu& house);

    std::map<u8, OneMuwu> m_dicMuwu; // By the left place.
};

/// The helicopter, which takes one guest at a time round the yacht.
class CopterCtrl {
public:
    static constexpr float flyTime = 60, SelfCDTime = 60; // A flight's seconds, and a guest's pause between two of them.

    void Init(const SceneObject& stage);
    bool CanFly() const; // It tells the player why not.
    void Fly(RoomPlayer& player);
    /// Seats a guest who was in the air before the room had loaded, unless the flight is about to end.
    void KeepFly(RoomPlayer& player);

private:
    Ref<SceneObject> m_sitDownPos;
    Ref<Animation> m_copterAnim;
};

} // namespace Room
