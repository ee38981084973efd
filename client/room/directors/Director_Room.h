#pragma once
#include <set>

#include "client/core/DirectorBase.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/others/ProfileRequest.h"
#include "client/ui/windows/OpenOptions.h"

namespace GMClient {
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient

namespace Quovella {

/// The base of every director in which the player stands in a room. It leaves the server's room before another director
/// takes over, tells the results of creating, entering and quitting, and hides the scene behind full-screen windows.
/// Windows that create rooms or lead to other scenes call the current one.
class Director_Room : public DirectorBase {
public:
    static Ref<Director_Room> Current(); // It is null while the current director is of another kind.

    Own<DirectorBase> Update() override;
    void Enter() override;
    void Exit() override;
    void OnWndShow(UIWndBase* wnd) override;
    void OnWndHide(UIWndBase* wnd) override;
    void OnLuaComLoad(LuaComponentLoader* loader) override;
    void OnLuaComDestroy(LuaComponentLoader* loader) override;

    virtual bool IsInRoom() const { return m_isInRoom; }

    /// Runs the action when the player is out of the server's room, at once if there is none. A later call replaces it.
    void QuitRoom(Callback<> onQuit = {});
    /// Hands over to the next director when the player is out of the server's room.
    void QuitDirector(Own<DirectorBase> nextDirector);
    /// Does this in the city: at once if the player is there, or else when she has left the present scene for it.
    void InCity(Callback<> act);
    /// Asks before the player loses her room and its company. In the city, and where she is alone, she leaves without a question.
    void AskToLeave(Callback<> leave);
    /// Whether the window needs the city, and the player is elsewhere. It opens there if she agrees to leave.
    bool OpensInCity(UIFlag window, const Modules::UI::OpenOptions& options);

    Callback<> m_onReturn; // It runs in the city when the player goes there from this scene, whichever way she takes.

    // Each of these checks the name, tells the player what is wrong with it, and otherwise asks the server.
    void CreateDanceWaitRoom(const std::string& name, const Secret<std::string>& pwd, i32 sceneId, CreateRoomType type,
        u32 starSignId, u8 teamType, u8 musicMode);
    void CreateMarryRoom(const std::string& name, const Secret<std::string>& pwd, i32 sceneId); // It also checks the partner.
    void CreateDanceGroup(const std::string& name); // It also checks the price.

    void ChallengeBoss(); // In the lobby of the star signs.
    /// Leaves the room for the wedding room that the partner has opened.
    void GoCoupleRoom();
    void GoIdol();
    void EnterSpiritCity();
    void TryEnterDanceGroupRoom();
    void EnterDanceGroupRoom();
    /// The server has moved the player into the room of somebody whom he follows. Opens its scene if it belongs to the open
    /// world; a waiting room opens by itself.
    void FollowIntoOpenWorld();

protected:
    void SetIsInRoom(bool isInRoom) { m_isInRoom = isInRoom; }
    virtual void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg);
    /// Joins the scene's own room again after the lobby was left without entering one. Only the city has such a room.
    virtual void ReConnectRoom() {}
    /// The scene stays hidden while anything of such a name is open.
    void OnFullScreenWndLoad(const std::string& name, bool isOpen);

private:
    void OnCreateRoomSuc(const GameMsg_S2C_CreateRoomSuc& msg);
    void OnEnterRoomFail(EEnterRoomRes result);
    void SendCreateRoom(CreateRoomInfo info);
    void RealGoCoupleRoom();
    void CreateDanceGroupRes(u32 code);
    void OnCreateGroupFinish(u32 code);
    void EnterIdolScene();
    void OnFullScreenWndLoad(const UIWndBase& wnd, bool isOpen);
    void JoinAgain();

    bool m_isInRoom = false;
    std::set<std::string> m_showingFullscreenWnd;
    Callback<> m_onQuitRoomSuc;
    Own<DirectorBase> m_parkedDirector; // It becomes the next one when the server confirms the quit.
    std::shared_ptr<Endable> m_foundingGroup; // The wait mask.
    ProfileRequest m_partner; // A wedding room waits for the partner's level.
};

/// A scene without a room on the server.
class Director_OfflineRoom : public Director_Room {
public:
    bool IsInRoom() const override { return false; }
};

} // namespace Quovella
