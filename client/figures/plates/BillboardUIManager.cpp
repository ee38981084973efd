/*
 * Keeps the plates that float over characters, spirits, babies and models, with one pool for each
 * kind. Getters take a plate from its pool and cast it to its own type, and the Recycle methods
 * hand it back to the same pool. Pooled plates hang under one root, which shows only when both the
 * player's setting and the current screen allow it. Podium labels are created one by one under a
 * second root that follows the screen alone. Destroy removes both roots.
 */
#include "client/figures/plates/BillboardUIManager.h"

#include "client/assets/AssetItems.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/plates/UI_Billboard_Baby.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/figures/plates/UI_Billboard_PlatformTop.h"
#include "client/figures/plates/UI_Billboard_SpiritBubble.h"
#include "client/figures/plates/UI_Billboard_SpiritTopUI.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/plates/PlatePool.h"
#include "client/ui/plates/PlateSpacing.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIWidget.h"

namespace Modules::UI {

namespace {

constexpr Vec3 kOverHead{0, 0.1f, 0};
constexpr Vec3 kOverSpirit{0, 0.4f, 0};
constexpr Vec3 kUnderPodium{0, -0.5f, 0};

// Creates a root under the billboard object of the UI and gives it the same layer. The UI root
// therefore has to have its billboard object before this manager is constructed.
SceneObject& Layer(const char* name)
{
    SceneObject* billboards = Quovella::QVUIRoot::Singleton().Billboard();
    SceneObject& layer = SceneObject::Create(name, billboards);
    layer.SetLayer(billboards->Layer());
    return layer;
}

// The pools return the base type. A cast to the wrong type throws std::bad_cast, so the typeid
// given to a pool in the constructor has to match the type its getter asks for.
template <class T>
T& As(UI_Billboard& plate)
{
    return dynamic_cast<T&>(plate);
}

} // namespace

BillboardUIManager::BillboardUIManager()
    : m_childParent(&Layer("Root")), m_notHideUIParent(&Layer("notHideRoot")),
      m_isOpen(ClientSetting::Singleton().GetTopUIOnoff())
{
    // Only the pooled plates get spacing; the root of the podium labels has none.
    m_childParent->Add<PlateSpacing>();
    m_childParent->SetActive(m_isOpen);
    Messenger::AddListener(MessengerEventDef::OnChangeTopUIOpenState, {this, &BillboardUIManager::OnChangeToUIOpenState});
    m_characters = New<PlatePool>("ui_character_top", typeid(UI_Billboard_CharacterTop), *m_childParent);
    m_spirits = New<PlatePool>("ui_spirit_top", typeid(UI_Billboard_SpiritTopUI), *m_childParent);
    m_babies = New<PlatePool>("ui_baby_top", typeid(UI_Billboard_Baby), *m_childParent);
    m_models = New<PlatePool>("ui_model_name_top", typeid(UI_Billboard_ModelName), *m_childParent);
    m_spiritBubbles = New<PlatePool>("ui_spirit_skill_reward", typeid(UI_Billboard_SpiritBubble), *m_childParent);
    // There is no pool for this one: only the asset is kept, so that its template can be handed
    // out, and its loading has to be started here.
    m_weddingTop = New<WidgetAssetItem>(PlatePool::kPackage, "ui_wedding_character_top");
    m_weddingTop->Load();
}

// Defined here because the header only declares the types behind the Own members, while releasing
// them needs the full definitions. The roots are removed by Destroy, not here.
BillboardUIManager::~BillboardUIManager() = default;

void BillboardUIManager::Destroy()
{
    m_life.End();
    engine::Destroy(m_childParent.Get());
    engine::Destroy(m_notHideUIParent.Get());
}

// ---- Plates

UI_Billboard_CharacterTop& BillboardUIManager::GetCharacterTopUI(SceneObject* followTrans, Camera* ca)
{
    return As<UI_Billboard_CharacterTop>(m_characters->Get(followTrans, ca, kOverHead));
}

UI_Billboard_SpiritTopUI& BillboardUIManager::GetSpiritTopUI(SceneObject* followTrans, Camera* ca)
{
    return As<UI_Billboard_SpiritTopUI>(m_spirits->Get(followTrans, ca, kOverHead));
}

UI_Billboard_Baby& BillboardUIManager::GetBabyTopUI(SceneObject* followTrans, Camera* ca)
{
    return As<UI_Billboard_Baby>(m_babies->Get(followTrans, ca, kOverHead));
}

UI_Billboard_ModelName& BillboardUIManager::GetModelTopUI(SceneObject* followTrans, Camera* ca, float offsetY)
{
    // The caller sets the height here, in place of the fixed offset of the other getters.
    return As<UI_Billboard_ModelName>(m_models->Get(followTrans, ca, {0, offsetY, 0}));
}

// Each plate has to return to the pool of its own kind. A plate that has gone meanwhile arrives
// there as null.
void BillboardUIManager::RecycleCharacterUI(const Ref<UI_Billboard_CharacterTop>& topUI) { m_characters->Recycle(topUI.Get()); }
void BillboardUIManager::RecycleSpiritUI(const Ref<UI_Billboard_SpiritTopUI>& topUI) { m_spirits->Recycle(topUI.Get()); }
void BillboardUIManager::RecycleBabyUI(const Ref<UI_Billboard_Baby>& topUI) { m_babies->Recycle(topUI.Get()); }
void BillboardUIManager::RecycleModelUI(const Ref<UI_Billboard_ModelName>& topUI) { m_models->Recycle(topUI.Get()); }

Shared<const Template> BillboardUIManager::PrefabWeddingTop() const { return m_weddingTop->Prefab(); }
Shared<const Template> BillboardUIManager::PrefabSpiritBubble() const { return m_spiritBubbles->Prefab(); }
Shared<const Template> BillboardUIManager::PrefabSpiritTop() const { return m_spirits->Prefab(); }
Shared<const Template> BillboardUIManager::PrefabCharacterTop() const { return m_characters->Prefab(); }
Shared<const Template> BillboardUIManager::PrefabBabyTop() const { return m_babies->Prefab(); }
Shared<const Template> BillboardUIManager::PrefabModelTop() const { return m_models->Prefab(); }

// ---- The spirit's bubble

void BillboardUIManager::ShowSpiritBubble(SceneObject* targetTrans, Camera* ca)
{
    // The bubble is taken from the pool once and then kept between uses. It is fetched anew only
    // when the reference no longer holds one.
    if (!m_billboardSpiritBubble)
        m_billboardSpiritBubble = &As<UI_Billboard_SpiritBubble>(m_spiritBubbles->Get(targetTrans, ca, kOverSpirit));
    // Repeated on every call, so that a bubble already in use moves to the new target and camera.
    m_billboardSpiritBubble->Follow(targetTrans, ca, kOverSpirit);
    // A bubble that is already active just follows the new target; Show does not run a second
    // time.
    if (m_billboardSpiritBubble->Object().ActiveSelf())
        return;
    m_billboardSpiritBubble->Object().SetActive(true);
    m_billboardSpiritBubble->Show();
}

void BillboardUIManager::HideSpiritBubble()
{
    if (m_billboardSpiritBubble)
        m_billboardSpiritBubble->Hide();
}

// ---- Podiums

UI_Billboard_PlatformTop* BillboardUIManager::GetPlatformTop(SceneObject* followTrans, Camera* ca)
{
    const Shared<const Template>& original = UIManager::SingleUIMgr().PrefabBillboardRankPlatformTop;
    // The caller has to expect null here, unlike with the pooled plates.
    if (!original)
        return nullptr;
    SceneObject& object = AddChild(*m_notHideUIParent, *original);
    // The label is returned inactive, so the caller has to activate it after filling it.
    object.SetActive(false);
    UI_Billboard_PlatformTop& label = object.Need<UI_Billboard_PlatformTop>();
    label.Follow(followTrans, ca, kUnderPodium);
    return &label;
}

void BillboardUIManager::RecyclePlatformTopUI(const Ref<UI_Billboard_PlatformTop>& platformUI)
{
    // No pool stands behind these labels, so giving one back only hides it.
    if (platformUI)
        platformUI->Hide();
}

// ---- Visibility

/// The setting wins until a screen speaks again.
void BillboardUIManager::OnChangeToUIOpenState(bool open)
{
    // Kept as well as applied, because SetParentRootActive combines it with the wish of later
    // screens. The podium labels are left alone.
    m_isOpen = open;
    m_childParent->SetActive(m_isOpen);
}

void BillboardUIManager::SetParentRootActive(bool isShow)
{
    // With the setting off and isShow true, the pooled plates stay hidden while the podium labels
    // appear.
    m_childParent->SetActive(m_isOpen && isShow);
    m_notHideUIParent->SetActive(isShow);
}

} // namespace Modules::UI
