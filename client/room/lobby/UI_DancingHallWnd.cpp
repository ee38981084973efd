/*
 * Shows three buttons: one closes the window, the others open the room list and the star signs.
 * Both targets are opened with ui_world as their previous window, not this hub.
 */
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/unlock/MenuLocks.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A small hub that leads to the room list and to the star signs.
class UI_DancingHallWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnSelectRoom);
    WIDGET(SceneObject, m_BtnConstellation);

public:
    void InitWndOnAwake() override;
    void ClickSelectRoom();
    void ClickConstellation();
};

WINDOW(UI_DancingHallWnd, ui_dance_selectroom)

void UI_DancingHallWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_DancingHallWnd::Close});
    OnClick(*m_BtnSelectRoom, {this, &UI_DancingHallWnd::ClickSelectRoom});
    OnClick(*m_BtnConstellation, {this, &UI_DancingHallWnd::ClickConstellation});
}

void UI_DancingHallWnd::ClickSelectRoom() { UIManager::Open(UIFlag::ui_select_room, {.previous = UIFlag::ui_world}); }
void UI_DancingHallWnd::ClickConstellation()
{
    // The star chart can still be locked for the player, in which case the tap opens nothing. The
    // room list has no such check.
    if (!FuncOpenManager::Refuses(MenuLocks::kStarChart))
        UIManager::Open(UIFlag::ui_constellation, {.previous = UIFlag::ui_world});
}

} // namespace Modules::UI
