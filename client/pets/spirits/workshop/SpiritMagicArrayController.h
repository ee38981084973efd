#pragma once
#include "client/figures/preview/models/ModelView.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "client/ui/bricks/EffectSlot.h"

namespace engine {
class UITexture;
}

/// The stage of the magic array: a dais with a place for each slot. It stands far from every scene, and a camera of its own shows
/// it.
class SpiritMagicArrayController : public Owner {
public:
    SpiritMagicArrayController();
    ~SpiritMagicArrayController() override;

    /// The callback also runs if the stage cannot be loaded.
    void Init(Callback<> onLoaded);
    bool HasStage() const { return bool(m_transRotate); } // It has none if the model could not be loaded.
    void ShowOn(UITexture& widget) const; // It covers the screen.

    void SetLocked(u8 pos, bool isLocked);
    /// Brings the slot in line with the spirit, which is 0 for none.
    void CheckSpiritModel(u8 pos, u32 spiritID);
    void SetQiDongEffectState(bool isOn); // The light of an array that works.

    // Points of the picture run from (0, 0) at the bottom left to (1, 1).
    std::optional<u8> OnClickRay(const Vec2& point) const;
    Vec2 PlaceOf(u8 pos) const; // Above the head of a spirit that stands there.
    void OnDrag(const Vec2& pixels);

    void ShowGetRewardEffect(Callback<> onFinish);
    void HideGetRewardEffect();

private:
    struct Slot {
        Ref<SceneObject> m_place, m_lock;
        Own<Room::RoomSpirit> m_spirit;
    };

    void Build(const Template& stage);
    void FaceCamera() const;
    void ShowPart(std::string_view name, bool isShown) const;

    Ref<SceneObject> m_holder, m_transRotate;
    Own<ModelAssetItem> m_asset;
    std::vector<Slot> m_slots;
    ModelView m_view;
    EffectSlot m_effect;
};
