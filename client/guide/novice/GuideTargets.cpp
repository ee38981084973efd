#include "client/guide/novice/GuideTargets.h"

#include "client/assets/AssetItems.h"
#include "client/core/app/AppInterface.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/map/WorldMapView.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Material.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UITexture.h"

namespace {

SceneObject* ActiveBelow(SceneObject& parent, std::string_view name)
{
    if (SceneObject* child = parent.Child(name))
        return child->IsActive() ? child : nullptr;
    SceneObject* found = nullptr;
    parent.Walk(Inactive::Skip, [&](SceneObject& object) {
        if (&object != &parent && object.Name() == name)
            found = &object;
        return !found;
    });
    return found;
}

} // namespace

GuideTargetKind KindOfGuideTarget(std::string_view path)
{
    if (path.starts_with("UI Root"))
        return GuideTargetKind::Widget;
    if (path.starts_with("WorldMap(Clone)") || path.starts_with("WorldMap2(Clone)"))
        return GuideTargetKind::Building;
    return path.starts_with("DanceRoot") ? GuideTargetKind::StageObject : GuideTargetKind::Unknown;
}

SceneObject* FindGuideTarget(std::string_view path)
{
    const GuideTargetKind kind = KindOfGuideTarget(path);
    SceneObject* object = nullptr;
    if (kind == GuideTargetKind::Widget)
        object = &WidgetAssetItem::WidgetRoot();
    else if (kind != GuideTargetKind::Building)
        object = path.empty() ? nullptr : Single<Scene>().Find(path);
    else if (const WorldMapView* map = ShowingWorldMap())
        object = &map->Object();

    if (kind == GuideTargetKind::Widget || kind == GuideTargetKind::Building) {
        const std::vector<std::string_view> names = Split(path, "/", Empty::Drop);
        // The tables name the windows as children of the camera; they are its siblings.
        const bool passesCamera = kind == GuideTargetKind::Widget && names.size() > 2 && names[1] == "Camera";
        for (std::size_t i = passesCamera ? 2 : 1; i < names.size() && object; ++i)
            object = ActiveBelow(*object, names[i]);
    }
    return object && object->IsActive() ? object : nullptr;
}

std::vector<UIFlag> WindowsAboveCity()
{
    using enum UIFlag;
    constexpr UIFlag kOfCity[] = {
        ui_world, ui_world_up_button, ui_world_chat_ctrl, ui_chat_bubble, ui_joy_stick, ui_room_common, ui_japan};
    std::vector<UIFlag> shown = Modules::UI::UIManager::GetAllShowingUI();
    std::erase_if(shown, [&](UIFlag window) { return std::ranges::count(kOfCity, window) > 0; });
    return shown;
}

WorldMapView* ShowingWorldMap()
{
    const WorldMapController& map = AppInterface::GetGUIModule().WorldMapCtrl();
    return map.Showing() ? map.View() : nullptr;
}

void HighlightBackground(const UITexture& background, const Vec2& place, const Vec2& frameSize)
{
    constexpr float kFrameMargin = 20;
    const Vec2 screen = GameHelper::GetWidgetSize();
    const Vec2 middle = place / screen + 0.5f, half = (frameSize / 2.0f - kFrameMargin) / screen;
    const Vec4 area(middle.x - half.x, middle.x + half.x, middle.y - half.y, middle.y + half.y);
    if (const Shared<Material>& material = background.GetMaterial())
        material->SetVector("_HightLightArea", frameSize == Vec2(0) ? Vec4(0) : area);
}
