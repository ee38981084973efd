#pragma once
#include "client/dance/dancers/IDancerController.h"

class Baby;

namespace Room {
class RoomPlayer;
}

namespace Dance {

class DanceAnimController;
class DanceSong;

/// A participant of a room who dances to the room's song. In the baby view the baby dances, off its mount.
class RoomDancer : public Owner {
public:
    const u32 RoleID;

    RoomDancer(u32 roleId, Room::RoomPlayer& player, Baby* baby);
    ~RoomDancer() override;

    Room::RoomPlayer* GetRoomPlayer() const; // It is null once the participant has left the room.
    IDancerController& Figure() const { return *m_dancer; }
    Animation* DancerAnim() const { return m_dancer->ModelAnim(); }
    bool IsBabyView() const { return m_dancer->Body() == DanceBody::Baby; }
    SceneObject* BipHead() const;

    void InitDanceAnim(const DanceSong& song);
    void Update();
    /// Stands idle and gives the song's clips up.
    void Dispose();
    /// Goes back to what the participant did before the dance.
    void Leave() const;

private:
    const Ref<Room::RoomPlayer> m_dancerPlayer;
    const Ref<Baby> m_baby;
    const Own<IDancerController> m_dancer;
    Own<DanceAnimController> m_danceCtrl;
};

/// Lets the participants of an open room dance to one song in place of the background music. Nothing is judged.
class RoomDancerController : public Owner {
public:
    RoomDancerController();
    ~RoomDancerController() override;

    /// Loads a song in place of the last one. If it cannot be loaded, the player is told, the background music returns, and
    /// only completeCallback runs; otherwise that runs when the music has played out.
    void BeginDance(u32 musicID, Callback<> completeCallback, Callback<> loadedCallback);
    void PlayDancingMusic();
    /// Releases the song and brings the background music back. The dancers stay registered.
    void EndDance();
    bool Dancing() const { return m_isDancing; }
    bool IsReady() const { return m_isReadyAllRes; }
    u32 MusicID() const { return m_nowMusicID; }

    /// A dancer who joins in the middle of the song catches up. A role that dances already is ignored.
    void AddDancer(u32 roleId, Room::RoomPlayer& player, Baby* baby = nullptr);
    void RemoveOneDancer(u32 roleId);
    void RemoveAllDancer();
    void AllDancerPlayIdle();
    RoomDancer* GetDancer(u32 roleId) const;

    void Update();
    /// Ends the dance and removes all dancers.
    void CleanData();
    /// Does the same without touching the background music.
    void Destroy();

private:
    Task<> Load(Callback<> loadedCallback);
    void ClearMusicAsset();

    u32 m_nowMusicID = 0;
    bool m_isReadyAllRes = false;
    bool m_isDancing = false;
    Callback<> m_bgmCompleteCallback;
    Own<DanceSong> m_song;
    std::vector<Own<RoomDancer>> m_listDancers; // in the order in which they joined
    Lifetime m_loading;
};

} // namespace Dance
