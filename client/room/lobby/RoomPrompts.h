#pragma once
#include "client/core/Core.h"
#include "client/protocol/room/RoomRecords.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// What a lobby's password prompt and search box ask of their window.
class ILobbyFun {
public:
    virtual ~ILobbyFun() = default;
    virtual void EnterRoom(u32 roomId, const Secret<std::string>& pwd) = 0;
};

/// The same for a window that also lists yacht parties.
class IRoomFun : public ILobbyFun {
public:
    virtual void EnterYachtRoom(u32 roomid) = 0;
};

/// Asks for a room's password. It lies inside the window that it serves.
class UI_RoomPwd : public Component {
    WIDGET(SceneObject, m_GoBackBtn);
    WIDGET(SceneObject, m_ConfirmBtn);
    WIDGET(SceneObject, m_CancelBtn);
    WIDGET(UIInput, m_InputPwd);

public:
    ILobbyFun* m_LobbyWnd = nullptr;

    /// Empties the field and notes the room for which the next password is meant, and whether one is being tried.
    void Prepare(u32 roomId, bool isTrying = false);
    /// Opens the prompt. Whoever is asked a second time hears that the first password was wrong.
    void Ask();
    void Awake() override;

private:
    void OnClickConfirmBtn();
    void OnClickCancelBtn();

    u32 m_RoomId = 0;
    bool m_isTrying = false;
};

class UI_EnterRoomPwd : public UI_RoomPwd {};

/// Asks for a room's number. It stays open after the request.
class UI_SearchRoomCtrl : public Component {
    WIDGET(SceneObject, cancelBtn);
    WIDGET(SceneObject, okBtn);
    WIDGET(SceneObject, closeBtn);
    WIDGET(UIInput, input);

public:
    ILobbyFun* lobbyWnd = nullptr;

    void Show();
    void Hide();
    void Awake() override;

protected:
    virtual void Enter(u32 number);

private:
    void OnClickOkBtn();
};

/// The search box of the window that also lists yacht parties.
class UI_Select_Search : public UI_SearchRoomCtrl {
public:
    IRoomFun* selectWnd = nullptr;

    void Show(CreateRoomType type);

private:
    void Enter(u32 number) override;

    CreateRoomType m_roomType = CreateRoomType::Normal;
};

} // namespace Modules::UI
