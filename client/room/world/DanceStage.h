#pragma once
#include "client/core/Core.h"
#include "client/core/events/Messenger.h"
#include "engine/base/Task.h"
#include "engine/scene/Collider.h"

struct Config_t_music;
enum class UIFlag : int;
namespace Dance {
class RoomDancerController;
}

namespace Room {

class RoomBase;
class RoomPlayer;

/// The dance stage of an open-world room. A player who takes one of its positions dances idly, song after song, until he
/// stops. On some stages he may drum instead.
class DanceStage : public Owner {
public:
    struct Traits {
        UIFlag m_window; // The room's own, which gives way to the dance's.
        u32 (Config_t_music::*m_randomSong)() const;
        bool m_hasDrums = false;
    };

    DanceStage(RoomBase& room, const Traits& traits);
    ~DanceStage() override;

    /// Puts those who dance already on their positions, and follows the world tour from now on.
    void Begin(const SceneObject& stage);
    /// Whoever has stepped onto the stage while his avatar was loading dances there.
    void Admit(const RoomPlayer& newcomer);
    void Update();
    void Dispose();

    Dance::RoomDancerController& Dancers() const { return *m_dancerCtrl; }
    bool IsDancer(u32 roleId) const;
    void RemoveDancer(u32 roleId);

private:
    SceneObject* PositionAt(u8 pos) const; // It returns null for a position that the stage lacks.
    void GoToRoomDancePos(u8 pos);
    void DancerCtrlAddPlayer(u32 roleId, u8 pos);
    void OnChangeBabyView(u32 roleId, bool isBabyView);
    void OnBeginRoomDance(u8 pos, bool isByItself);
    void OnEndRoomDance(u32 roleId, u8 pos);
    void SelfBeginOnHook();
    void LeaveOnHook();
    Task<> SelfBeginTaikoDance();
    void MakeWayForDrums();
    void KeepBelowOthers(UIFlag window);
    void PutDrumsAway();
    void OnDanceMusicComplete();

    u32 RandomSong() const;

    RoomBase& m_room;
    const Traits m_traits;
    Own<Dance::RoomDancerController> m_dancerCtrl;
    Ref<SceneObject> m_dancePosRoot;
    std::optional<Bounds> m_danceArea;
    bool m_isInDancingArea = false;
    bool m_isOnHook = false;
    bool m_isDrumming = false;
    int m_drumsDepth = 0; // The depth at which the first song's drums came up.
    Lifetime m_opening; // The opening of the window for the local player's dance, or of the next song that he drums to.
    Lifetime m_drumsStand; // The room's controls are out of sight meanwhile.
    int m_checkTimer = 0;
};

} // namespace Room

namespace MessengerEventDef {

inline constexpr Event<bool> str_ChangeDancingAreaState{"changeDancingAreaState"};

} // namespace MessengerEventDef
