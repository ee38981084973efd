#pragma once
#include "client/room/city/Director_QVMainCity.h"

namespace GMClient {
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient

namespace Quovella {

class OfflineRoom;

/// The town for the player alone, without a room on the server.
class Director_MainCityOffline : public Director_QVMainCity {
public:
    static constexpr u32 SceneID = 80001;

    Director_MainCityOffline();
    ~Director_MainCityOffline() override;

    Own<DirectorBase> Update() override;
    void Exit() override;
    void OnWndHide(UIWndBase* wnd) override;
    bool IsInRoom() const override { return false; }
    NewPlayer::Player* Avatar() const override;
    void SetIsWorldWndOpening(bool isOpening) override;

private:
    Task<bool> EnterRoom() override;

    Own<OfflineRoom> m_room;
};

/// The town as a room on the server, which the player shares with others.
class Director_MainCityJapan : public Director_QVMainCity {
public:
    /// Takes the player from the present scene to the town of a row of the paid scenes.
    static void Visit(u32 sceneId);
    /// Makes the town of such a row for somebody who has come to walk, not for the menu.
    static Own<Director_MainCityJapan> ToWalk(u32 sceneId);

    explicit Director_MainCityJapan(u32 sceneId) : m_sceneId(sceneId) {}

    void Enter() override;
    NewPlayer::Player* Avatar() const override;

private:
    Task<bool> EnterRoom() override;
    void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg) override;
    void ReConnectRoom() override;

    const u32 m_sceneId;
};

} // namespace Quovella
