#pragma once
#include "client/figures/preview/UIPlayerLook.h"
#include "client/figures/preview/models/ModelView.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"

namespace engine {
class UILabel;
}
namespace Modules::UI {
class Discolor;
}

namespace NewPlayer {

class Player;

/// An avatar that a window shows, standing off the scene with a camera of its own. The UIPlayerManager owns it. Windows use
/// it through a PreviewHolder or keep a Ref, which is null from Destroy on.
class UIPlayer : public Owner {
public:
    using Item = Shared<ClientItemData>;
    static constexpr Vec3 CommonRatation{0.6f, 180, 0}, RideRatation{-1.5f, 180, 0};

    u32 number = 0;
    Ref<SceneObject> parent; // The holder. It is destroyed with the preview.
    Ref<SceneObject> allRoot; // The avatar stands on it, and the controls turn it.
    Own<Player> model;
    bool isLoadComplete = false;
    bool isUpdateAni = true; // A window clears it to freeze the avatar.

    UIPlayer();
    UIPlayer(SceneObject& par, u32 modleID, bool isPlayCostumeAnim, float offsetY);
    ~UIPlayer() override;

    /// Ends when the avatar stands dressed and shaped, or has failed; isLoadComplete tells which.
    Task<> AsyncLoadModel(UIPlayerLook look);
    void Update();
    void LateUpdate();
    void Destroy();
    SceneObject* PlayerModelTrans() const { return allRoot.Get(); }

    // ---- The camera

    /// A second call counts one more user and returns the camera unchanged. On a 3D ground it draws onto the screen.
    Camera& CreateRoleCamera(int width, int heigth, bool is3DGroundBG);
    Camera& CreateRoleCamera(bool is3DGroundBG) { return CreateRoleCamera(1080, 720, is3DGroundBG); }
    void DestroyRoleCamera() { m_view.Close(); }
    Camera* uiPlayerCa() const { return m_view.GetCamera(); }
    /// Whether the avatar rides, hovers or makes its entrance, and so needs a wider view.
    bool NeedsRoom() const;
    void CheckCameraFOVValue();
    void ResetCameraFOVValue() { Frame(kNarrowView, CommonRatation); }

    // ---- Dressing. Without an avatar these do nothing.

    void PutOnOneCostumes(const Item& item) { PutOnOneCostumesWithDiscolor(item, {}); }
    /// The callback gets the cloth's dye component once it is worn.
    void PutOnOneCostumesWithDiscolor(const Item& item, Callback<Modules::UI::Discolor*> discolor);
    void PutOnAllCostumes(const std::vector<Item>& items);
    void ChangeAllCostumes(const std::vector<Item>& items);
    void PutOffOneCostumes(const Item& item);
    void PutOffAllCostumes();
    void PlayModleTryOnAnimation();
    void CheckCanFly();
    virtual void Land();
    void RideOnVehicle();
    virtual void RideDownVehicle();

    // ---- Wedding rings. The id 0 hides them.

    void AddRingEffect(u32 ringId);
    void DestroyRingEffect() { m_ringEffect.Clear(); }
    void AddRing(u32 ringId, UILabel& ringParent);
    void DestroyRing() { m_ring.Clear(); }

    // ---- The looks that a spirit's skill gives. The type is an eSpiritSkillType.

    void UseSpiritSkill(int skillType);
    /// Changes the look behind a cloud. The change belongs to the preview and ends with it.
    Task<> AsyncUseSpiritSkill(int skillType, bool isUse);
    void DestoryMaskObj();

private:
    static constexpr float kNarrowView = 15, kWideView = 22;

    void LoadComplete(const UIPlayerLook& look);
    void Frame(float fieldOfView, const Vec3& angles);
    void SettleOutfit(bool hadEntrance);
    void ApplySpiritLook(int skillType);
    void RemoveSpiritLook(int skillType);
    void ShowSpirit(bool isShown);
    Task<> ChangeSpiritLook(int skillType, bool isUse);

    ModelView m_view;
    float m_offsetY = 0;
    bool m_isPlayCostumeAnim = false;
    bool m_wasDressing = false;
    float m_cameraFOV = kNarrowView;
    Vec3 m_cameraRotation = CommonRatation;
    EffectSlot m_ringEffect, m_ring, m_smallMask, m_bigMask;
};

} // namespace NewPlayer
