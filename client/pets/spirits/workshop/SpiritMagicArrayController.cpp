/*
 * Builds and runs the 3D stage of the magic array. Init opens a camera on a holder far from the
 * scene, loads the model, collects its numbered slots and then loads the effect; the callback
 * follows the effect, or the model load if there is no stage. After that the owner sets locks and
 * spirits by slot index, and turns picture points into slots and back. Until the stage is built
 * m_slots is empty, so SetLocked and CheckSpiritModel do nothing.
 */
#include "client/pets/spirits/workshop/SpiritMagicArrayController.h"

#include "client/assets/AssetItems.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/ui/widgets/ScreenPicture.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"

namespace {

constexpr Vec3 kOffTheScene{1000, 1200, 0};
constexpr float kSpiritScale = 2.1f;
constexpr std::string_view kGlow = "qidong", kReward = "huoqu"; // Parts of the array's effect.

} // namespace

SpiritMagicArrayController::SpiritMagicArrayController() : m_holder(&SceneObject::Create("MagicArray"))
{
    m_holder->SetPosition(kOffTheScene);
}

SpiritMagicArrayController::~SpiritMagicArrayController()
{
    // The spirits stand on places inside the stage, so they and the view go before the holder,
    // which has the stage beneath it.
    Leave();
    m_slots.clear();
    m_view.Close();
    Destroy(m_holder.Get());
}

void SpiritMagicArrayController::Init(Callback<> onLoaded)
{
    ModelView::Lens lens;
    lens.m_position = {0, 2.75f, 6.2f};
    lens.m_angles = {23, 180, 0};
    lens.m_fieldOfView = 34;
    lens.m_near = 0.5f;
    lens.m_far = 20;
    m_view.Open(*m_holder, lens).Object().Add<ScreenPicture>();
    m_asset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "magic_array");
    m_asset->Load(m_life([this, onLoaded] {
        if (m_asset->Prefab())
            Build(*m_asset->Prefab());
        // Without a model the callback still runs, so the caller does not wait for ever and can
        // ask HasStage.
        if (!HasStage())
            return onLoaded();
        m_effect.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_ZhenFa", *m_transRotate,
            {.m_onShown = m_life([this, onLoaded](SceneObject*) {
                // Both parts are hidden before the caller is told, so a glow that it turns on in
                // the callback stays on.
                ShowPart(kGlow, false);
                ShowPart(kReward, false);
                onLoaded();
            })});
    }));
}

void SpiritMagicArrayController::Build(const Template& stage)
{
    SceneObject& object = Instantiate(stage, m_holder.Get());
    // The layer matters for clicks too, since OnClickRay tests this layer alone.
    object.SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    m_transRotate = object.Child("Rotate");
    // Slots are found by name, "0", "1" and so on, up to the first that is missing. Children 0, 1
    // and 3 would give two slots.
    for (std::size_t pos = 0; SceneObject* slot = m_transRotate ? m_transRotate->Child(std::to_string(pos)) : nullptr; ++pos) {
        Slot& added = m_slots.emplace_back();
        added.m_place = slot->Child("Place");
        added.m_lock = slot->Child("Lock");
    }
    FaceCamera();
}

void SpiritMagicArrayController::ShowOn(UITexture& widget) const
{
    m_view.GetCamera()->Object().Need<ScreenPicture>().ShowOn(widget);
}

/// However the array is turned, the spirits look at the player.
void SpiritMagicArrayController::FaceCamera() const
{
    // Places and locks hang below the part that turns, so their rotation must be set again after
    // each turn.
    for (const Slot& slot : m_slots)
        for (SceneObject* object : {slot.m_place.Get(), slot.m_lock.Get()})
            if (object)
                object->SetRotation(Quat(1, 0, 0, 0));
}

void SpiritMagicArrayController::SetLocked(u8 pos, bool isLocked)
{
    if (pos < m_slots.size() && m_slots[pos].m_lock)
        m_slots[pos].m_lock->SetActive(isLocked);
}

void SpiritMagicArrayController::CheckSpiritModel(u8 pos, u32 spiritID)
{
    if (pos >= m_slots.size() || !m_slots[pos].m_place)
        return;
    Own<Room::RoomSpirit>& spirit = m_slots[pos].m_spirit;
    // An empty slot counts as 0. If the id is unchanged the model stays, so repeated calls cause
    // no reload.
    if ((spirit ? spirit->SpiritID : 0) == spiritID)
        return;
    // The old spirit goes before the lookup, so an id without a table row leaves the slot empty.
    spirit.reset();
    const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(spiritID);
    if (!row)
        return;
    spirit = New<Room::RoomSpirit>(row, *m_slots[pos].m_place);
    // The callback holds a bare pointer to the spirit, so it is bound to the life of that spirit:
    // the slot may get another one before the load ends.
    spirit->BeginLoad(spirit->GetLife()([shown = spirit.get()] {
        if (shown->SpiritObject())
            shown->SpiritObject()->SetLocalScale(Vec3(kSpiritScale));
    }));
}

void SpiritMagicArrayController::ShowPart(std::string_view name, bool isShown) const
{
    // Does nothing while the effect is not shown or lacks the part.
    if (SceneObject* part = m_effect.Shown() ? m_effect.Shown()->Child(name) : nullptr)
        part->SetActive(isShown);
}

void SpiritMagicArrayController::SetQiDongEffectState(bool isOn) { ShowPart(kGlow, isOn); }

std::optional<u8> SpiritMagicArrayController::OnClickRay(const Vec2& point) const
{
    constexpr float kReach = 100;
    const std::optional<RaycastHit> hit = Physics::Raycast(m_view.Pick(point), kReach, LayerMask({CameraLayer::UIModel}));
    // The name of the object that was hit is read as the slot number, which matches the names used
    // in Build.
    return hit ? Parse<u8>(hit->m_object->Name()) : std::nullopt;
}

Vec2 SpiritMagicArrayController::PlaceOf(u8 pos) const
{
    constexpr Vec3 kAboveHead{0, 0.9f, 0};
    // Needs a slot that exists and has a place: at() throws for an index past the end.
    return Vec2(m_view.GetCamera()->WorldToViewport(m_slots.at(pos).m_place->Position() + kAboveHead));
}

void SpiritMagicArrayController::OnDrag(const Vec2& pixels)
{
    constexpr float kDegreesPerPixel = 0.2f;
    // The drag must be more sideways than upright. 50 by 10 pixels turns the array by 10 degrees,
    // 10 by 10 not at all.
    if (!m_transRotate || std::abs(pixels.x) <= std::abs(pixels.y))
        return;
    m_transRotate->SetLocalAngles(m_transRotate->LocalAngles() - Vec3(0, pixels.x * kDegreesPerPixel, 0));
    FaceCamera();
}

void SpiritMagicArrayController::ShowGetRewardEffect(Callback<> onFinish)
{
    constexpr float kSeconds = 2;
    ShowPart(kGlow, false);
    ShowPart(kReward, true);
    // The reward part stays on after the callback, until HideGetRewardEffect is called.
    After(kSeconds, m_life([onFinish] { onFinish(); }));
}

void SpiritMagicArrayController::HideGetRewardEffect() { ShowPart(kReward, false); }
