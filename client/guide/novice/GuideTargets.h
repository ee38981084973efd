#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class UITexture;
}
class WorldMapView;
enum class UIFlag : int;

enum class GuideTargetKind : u8 { Unknown, Widget, Building, StageObject };

GuideTargetKind KindOfGuideTarget(std::string_view path);

/// Returns the active object at a path of the guide's tables, or null. Below "UI Root" and the map, a name that is no direct
/// child is searched at any depth, so a path need not list a layout's rows and columns.
SceneObject* FindGuideTarget(std::string_view path);
template <class T>
T* FindGuideTarget(std::string_view path)
{
    const SceneObject* target = FindGuideTarget(path);
    return target ? target->Get<T>() : nullptr;
}

/// Returns the shown windows that are no part of the main city's own screen.
std::vector<UIFlag> WindowsAboveCity();

/// Returns null unless the world map is showing.
WorldMapView* ShowingWorldMap();

/// Leaves the inside of a frame undimmed. The place is in widget units from the screen's middle; a size of 0 dims all.
void HighlightBackground(const UITexture& background, const Vec2& place, const Vec2& frameSize);
