#pragma once
#include <any>

#include "client/config/TableText.h"
#include "engine/scene/SceneObject.h"

enum class UIFlag : int;

namespace engine {
class Material;
class MeshRenderer;
class Texture;
} // namespace engine

namespace Modules::UI {
class UIWndBase;
}

/// More shortcuts, around windows and widgets.
class QVGameHelper : public TableText {
public:
    static constexpr float MinButtonSize = 60;

    static void SetLayerRecursive(SceneObject* go, int layer);
    template <class T>
    static T* FindComponentInParent(const SceneObject* trans)
    {
        return trans ? trans->GetAbove<T>() : nullptr;
    }

    static Vec3 TransformViewPointToWidgetPos(const Vec3& viewPos); // 0 to 1 on both axes
    static Vec3 FixButtonSize(const Vec3& oldSize)
    {
        return {std::max(oldSize.x, MinButtonSize), std::max(oldSize.y, MinButtonSize), oldSize.z};
    }

    static Shared<const Texture> RampTexture(); // how light falls off in the open room
    static void ResetRamp(Material& mat); // gives it to materials that want one and have none
    static void ResetRamp(MeshRenderer& smr);
    static bool IsInHotSpring(); // the local player, in the open room

    static void Wnd_ClearUnforceMsgWait(); // ends the wait that blocks nothing, however often it was asked for

    /// Opens a window, out of its own package unless another is named; the callback gets it when it is shown.
    static void CreateWnd(UIFlag showID, UIFlag packageID, std::any exData, Callback<Modules::UI::UIWndBase*> callback);
    static void CreateWnd(UIFlag showID, UIFlag packageID, Callback<Modules::UI::UIWndBase*> callback);
    static void CreateWnd(UIFlag showID, std::any exData, Callback<Modules::UI::UIWndBase*> callback);
    static void CreateWnd(UIFlag showID, Callback<Modules::UI::UIWndBase*> callback);
};
