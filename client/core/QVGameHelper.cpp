/*
 * Forwards shortcuts for layers, widget positions, the room and windows to the classes that do the
 * work.
 */
#include "client/core/QVGameHelper.h"

#include "client/app/AppInterface.h"
#include "client/core/GameHelper.h"
#include "client/room/RoomModule.h"
#include "client/ui/UIManager.h"

using Modules::UI::UIManager;
using Modules::UI::UIWndBase;

void QVGameHelper::SetLayerRecursive(SceneObject* go, int layer) { GameHelper::SetLayerRecursive(go, layer); }

Vec3 QVGameHelper::TransformViewPointToWidgetPos(const Vec3& viewPos)
{
    // Moves the origin to the centre: view point (0.5, 0.5) gives (0, 0), and (1, 1) gives half
    // the widget size. The depth is dropped.
    return Vec3(GameHelper::GetWidgetSize() * (Vec2(viewPos) - 0.5f), 0);
}

bool QVGameHelper::IsInHotSpring() { return AppInterface::GetRoomModule().IsLocalPlayerInHotSpring(); }

void QVGameHelper::CreateWnd(UIFlag showID, UIFlag packageID, std::any exData, Callback<UIWndBase*> callback)
{
    // QVShowUI takes the package first. Both are UIFlag, so the compiler would accept them
    // swapped.
    UIManager::QVShowUI(packageID, showID, std::move(exData), std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, UIFlag packageID, Callback<UIWndBase*> callback)
{
    CreateWnd(showID, packageID, {}, std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, std::any exData, Callback<UIWndBase*> callback)
{
    // The window's own id serves as its package.
    CreateWnd(showID, showID, std::move(exData), std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, Callback<UIWndBase*> callback) { CreateWnd(showID, showID, {}, std::move(callback)); }
