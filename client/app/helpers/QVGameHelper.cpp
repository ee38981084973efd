/*
 * Offers short forms of common interface calls, most of them passed straight on to GameHelper, the
 * room module or UIManager. The ramp functions build on each other: RampTexture picks the texture,
 * and ResetRamp puts it into the materials that still lack one. The CreateWnd overloads fill in
 * what the caller left out and meet in the first.
 */
#include "client/ui/helpers/QVGameHelper.h"

#include "client/app/start/RemoteABLoader.h"
#include "client/core/app/AppInterface.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UI_QVUnforceMsgwaitWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/MeshRenderer.h"

using Modules::UI::UIManager;
using Modules::UI::UIWndBase;

void QVGameHelper::SetLayerRecursive(SceneObject* go, int layer) { GameHelper::SetLayerRecursive(go, layer); }

Vec3 QVGameHelper::TransformViewPointToWidgetPos(const Vec3& viewPos)
{
    // View coordinates run from 0 to 1, so (0.5, 0.5) becomes (0, 0).
    return Vec3(GameHelper::GetWidgetSize() * (Vec2(viewPos) - 0.5f), 0);
}

Shared<const Texture> QVGameHelper::RampTexture()
{
    const Shared<const Texture> ramp = AppInterface::GetRoomModule().RampTexture();
    // The room's ramp takes precedence. The default can still be null, as the loader creates it
    // only after its catalog.
    return ramp ? ramp : Quovella::RemoteABLoader::Singleton().DefaultRamp();
}

void QVGameHelper::ResetRamp(Material& mat)
{
    // A ramp that is already set stays, so calling this again is harmless.
    if (mat.Has("_Ramp") && !mat.GetTexture("_Ramp"))
        mat.SetTexture("_Ramp", RampTexture());
}

void QVGameHelper::ResetRamp(MeshRenderer& smr)
{
    for (const Shared<Material>& material : smr.Materials())
        ResetRamp(*material);
}

bool QVGameHelper::IsInHotSpring() { return AppInterface::GetRoomModule().IsLocalPlayerInHotSpring(); }

void QVGameHelper::Wnd_ClearUnforceMsgWait() { Modules::UI::UI_QVUnforceMsgwaitWnd::Clear(); }

void QVGameHelper::CreateWnd(UIFlag showID, UIFlag packageID, std::any exData, Callback<UIWndBase*> callback)
{
    // QVShowUI takes the package first, the reverse of the order here.
    UIManager::QVShowUI(packageID, showID, std::move(exData), std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, UIFlag packageID, Callback<UIWndBase*> callback)
{
    CreateWnd(showID, packageID, {}, std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, std::any exData, Callback<UIWndBase*> callback)
{
    // Without a package of its own the window's flag serves as both.
    CreateWnd(showID, showID, std::move(exData), std::move(callback));
}

void QVGameHelper::CreateWnd(UIFlag showID, Callback<UIWndBase*> callback) { CreateWnd(showID, showID, {}, std::move(callback)); }
