/*
 * Draws the places around the god as free or taken and, on a click on one, broadcasts its number
 * for the local player to go there. The state is read from GroupBlessing when the window shows,
 * then kept up to date by the messages for added and removed players, each of which names one
 * place. A taken place has its collider disabled, so that it no longer takes clicks.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Text.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Lets a member pick a free place around the guardian god.
class UI_DanceStageSetting : public UI_PopupWnd {
    WIDGET(SceneObject, stageParent); // Its children are the places by their numbers, and the god's.

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowPlace(u8 pos, bool isTaken);
    void OnClickStage(SceneObject* go);

    // ShowPlace() uses a place's number as the index here, so the children of stageParent must
    // come in the order of their numbers, from 0 up, with the god's node skipped.
    std::vector<Ref<SceneObject>> m_stagePosList;
};
WINDOW(UI_DanceStageSetting, ui_dance_stage_setting, ui_dance_regiment)

void UI_DanceStageSetting::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Str_SyncAddBlessPlayer, m_shown([this](u32, u8 pos) { ShowPlace(pos, true); }));
    Messenger::AddListener(
        MessengerEventDef::Str_UISyncRemoveBlessPlayer, m_shown([this](u32, u8 pos) { ShowPlace(pos, false); }));
}

void UI_DanceStageSetting::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    m_stagePosList.clear();
    for (SceneObject* place : stageParent->Children()) {
        if (place->Name() == "PatronSaintPos")
            continue;
        // Must come before ShowPlace(), which looks the place up in this list: place 0 needs a
        // size of at least 1.
        m_stagePosList.emplace_back(place);
        UIEventListener::Get(*place).m_onClick.Set({this, &UI_DanceStageSetting::OnClickStage});
        const u8 pos = ParseOrZero<u8>(place->Name());
        ShowPlace(pos, GroupBlessing::Singleton().GetDancePosIsHaveRole(pos));
    }
}

void UI_DanceStageSetting::ShowPlace(u8 pos, bool isTaken)
{
    // With 8 places, 0 to 7 pass and 8 is ignored.
    if (pos >= m_stagePosList.size())
        return;
    m_stagePosList[pos]->Need<UISprite>().SetSprite(isTaken ? "stage_hide" : "stage_light");
    m_stagePosList[pos]->Need<BoxCollider>().SetEnabled(!isTaken);
}

void UI_DanceStageSetting::OnClickStage(SceneObject* go)
{
    const auto dancers = GroupBlessing::Singleton().CurrBlessData().size();
    if (Refused({{std::cmp_greater_equal(dancers, stageParent->ChildCount()), "暂时没有赐福位置，稍后再试哦!"}}))
        return;
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToBless, ParseOrZero<u8>(go->Name()));
    CloseWnd();
}

} // namespace Modules::UI
