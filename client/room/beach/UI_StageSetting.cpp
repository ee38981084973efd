/*
 * Shows which positions on the dance stage are free and sends the player to the one that is
 * clicked. A position's number is its place among the children of stageParent, so their order must
 * match the numbers that ClientWorld uses. OnShowWnd connects the clicks and draws the first
 * state, and the messages about a dance's beginning or end redraw it while the window is open.
 */
#include "client/progress/travel/ClientWorld.h"
#include "client/role/room/RoomEvents.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Lets the player pick a free position on the room's dance stage.
class UI_StageSetting : public UI_PopupWnd {
    WIDGET(SceneObject, stageParent); // Its children are the positions, in their order.

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void RefreshPositions();
    void OnClickStage(SceneObject* position);
};
WINDOW(UI_StageSetting, ui_stage_setting, ui_travel_world)

void UI_StageSetting::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    for (SceneObject* position : stageParent->Children()) {
        position->SetName(std::to_string(position->SiblingIndex()));
        UIEventListener::Get(*position).m_onClick.Set({this, &UI_StageSetting::OnClickStage});
    }
    RefreshPositions();
}

void UI_StageSetting::RegisterMessage()
{
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, {m_shown, this, &UI_StageSetting::RefreshPositions});
    Messenger::AddListener(ClientWorld::Str_EndTaikoDance, {m_shown, this, &UI_StageSetting::RefreshPositions});
}

void UI_StageSetting::RefreshPositions()
{
    for (const SceneObject* position : stageParent->Children()) {
        // Role 0 means that nobody dances there.
        const bool isFree = ClientWorld::Singleton().GetDancePosRoleID(static_cast<u8>(position->SiblingIndex())) == 0;
        position->Get<UISprite>()->SetSprite(isFree ? "stage_light" : "stage_hide");
        // A taken position loses its collider as well as its light, so a click cannot choose it.
        position->Get<BoxCollider>()->SetEnabled(isFree);
    }
}

void UI_StageSetting::OnClickStage(SceneObject* position)
{
    // The message carries only the number. Moving the player is up to its listeners.
    Messenger::Broadcast(MessengerEventDef::str_MoveToStagePos, static_cast<u8>(position->SiblingIndex()));
    Close();
}

} // namespace Modules::UI
