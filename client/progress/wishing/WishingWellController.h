#pragma once
#include "client/assets/AssetItems.h"
#include "client/progress/wishing/WishingTypes.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

/// The wishing well as a scene of its own, behind the window. The window module keeps the only one.
class WishingWellController : public Owner {
public:
    eWishingWellCallType countType = eWishingWellCallType::One; // The running wish. Several at once get a greater light.

    void LoadModel(); // Loads the scene, or puts its camera back into its place.
    bool IsLoadFinished() const { return m_IsLoadModelFinished && m_IsLoadCoinFinished; } // Also after a failure.
    bool HasScene() const { return bool(m_ModelRoot); }
    SceneObject* Eye() const; // Null without a scene. The window shows it.
    void ResetAll(); // No coin and no light; the camera stands in its place.

    // The well is dressed for the spirits or for the angels.
    void ShowJlObject() { Dress(true); }
    void ShowTsObject() { Dress(false); }

    void ShowCoin(eWishingWellType type) { m_Type = type; } // Chooses the coin and the light.
    void ShowEff();
    void SetCoinPos(const Vec2& screenPosition); // The coin follows a finger.
    /// The camera rises above the water, within a second.
    void DoMoveCamera(Callback<> onFinished);
    /// Throws the coin into the water. The direction is the way of a finger in a frame, in parts of the screen's height.
    void InsertCoin(const Vec3& direction, Callback<> onFinished);
    /// Where a coin flies that is thrown from there: from, above the middle of the way, and into the water.
    static std::array<Vec3, 3> ThrowPath(const Vec3& from, const Vec3& direction);

    void Dispose();

private:
    struct Coin {
        Own<ModelAssetItem> m_asset;
        Ref<SceneObject> m_object;
    };

    void OnLoadModelHandel();
    void LoadCoinModel();
    void OnLoadCoinModelHandel(Coin& coin);
    void ResetCamera();
    void Dress(bool isForSpirits);
    Coin& CurrentCoin() { return m_Coins.at(static_cast<std::size_t>(m_Type)); }
    SceneObject* EffObj() const;
    Task<> Fly(std::array<Vec3, 3> path, Callback<> onFinished);
    Task<> MoveCamera(Callback<> onFinished);

    Own<ModelAssetItem> m_ModelAsset;
    Ref<SceneObject> m_ModelRoot;
    Ref<Camera> m_Ca;
    std::array<Coin, 2> m_Coins; // By pool.
    bool m_IsLoadModelFinished = false, m_IsLoadCoinFinished = false;
    bool m_isForSpirits = true;
    eWishingWellType m_Type = eWishingWellType::Angel;
    Lifetime m_throw, m_cameraMove;
};
