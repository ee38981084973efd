/*
 * Stages babies in front of a camera of their own and offers the result as a texture. Create gives
 * each renderer a separate place in the world and sizes its view by type; CreateModel then loads
 * babies under it, and ShowBaby leaves one of them active. Clothes wait in m_toWear until Update
 * finds the shown baby loaded. Poses are cards that the renderer owns while the baby plays them.
 */
#include "client/pets/babies/views/UIBabyImageRenderer.h"

#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Camera.h"

COMPONENT(UIBabyImageRenderer)

namespace {

namespace pictures {
/// Each renderer stands far away from the others, so that no camera sees another's babies.
constexpr Vec3 kSpacing{158, 535, 547};
constexpr int kSizes[][2] = {{720, 720}, {1440, 720}, {500, 500}}; // By BabyTextureType.

// The index of an entry decides where its renderer stands. Entries are never removed, so the
// places of the others do not shift; an empty one is used again.
struct Row {
    std::vector<Ref<UIBabyImageRenderer>> m_all;
};

// Chooses the gesture that shows off a piece of clothing by the part of the body it covers; other
// slots get none.
std::string_view TryOnClip(ItemCloth_3rdType slot)
{
    using enum ItemCloth_3rdType;
    switch (slot) {
    case Hair:
    case Top:
    case Face:
    case Finish: return "child_sc_faxing";
    case Coat:
    case All: return "child_sc_shangyi";
    case Pants: return "child_sc_kuzi";
    case Shoes:
    case Leglet:
    case Socks: return "child_sc_xiezi";
    default: return "";
    }
}
} // namespace pictures

} // namespace

/* static */ UIBabyImageRenderer& UIBabyImageRenderer::Create(BabyTextureType type)
{
    UIBabyImageRenderer& renderer = SceneObject::Create("BabyTextureRenderer").Add<UIBabyImageRenderer>();
    renderer.m_type = type;
    std::vector<Ref<UIBabyImageRenderer>>& all = Single<pictures::Row>().m_all;
    const auto free = std::ranges::find_if(all, [](const Ref<UIBabyImageRenderer>& other) { return !other; });
    const auto place = free == all.end() ? all.insert(all.end(), &renderer) : free;
    *place = &renderer;
    // Adding 1 keeps the first renderer away from the origin: place 0 is at (158, 535, 547), place
    // 1 at (316, 1070, 1094).
    renderer.Object().SetPosition(pictures::kSpacing * static_cast<float>(place - all.begin() + 1));
    renderer.m_view.Open(renderer.Object(), {.m_position = {0, 0.5f, 4.5f}, .m_angles = {0, 180, 0}, .m_far = 10});
    const auto& [width, height] = pictures::kSizes[static_cast<int>(type)];
    renderer.m_view.SetSize(width, height);
    AppInterface::GetGUIModule().GetUIModelLight(1);
    return renderer;
}

Shared<const Texture> UIBabyImageRenderer::BabyImage() const { return m_view.GetCamera()->Target(); }

Baby* UIBabyImageRenderer::CreateModel(u32 modelID, const std::vector<u32>& putOnItems)
{
    Baby& baby = *m_babies.emplace_back(New<Baby>(modelID, 0));
    baby.isStatic = m_type == BabyTextureType::Photo;
    // The first baby counts as shown even before it has loaded, so Wear and Play can be called
    // right after CreateModel.
    if (!m_showingBaby)
        m_showingBaby = &baby;
    baby.BeginLoad(putOnItems, baby.GetLife()([this, &baby] {
        baby.gameObject->SetName(Format("Baby_{0}", m_babies.size()));
        baby.gameObject->SetParent(&Object(), Keep::Local);
        baby.gameObject->SetLocalPosition(Vec3(0));
        baby.gameObject->SetLocalScale(Vec3(1));
        baby.gameObject->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
        // Applies the choice again now that this model exists. A second baby that finishes loading
        // would otherwise stand beside the shown one.
        ShowBaby(m_showingBaby.Get());
    }));
    return &baby;
}

Baby* UIBabyImageRenderer::CreateModel(BabyInfo::Stage stage, Sex_Type sex, const std::vector<u32>& putOnItems)
{
    return CreateModel(BabyInfo::ModelIdOf(stage, sex), putOnItems);
}

Baby* UIBabyImageRenderer::CreateModel(u32 babyID) { return CreateModel(ClientBaby::Singleton().GetBabyByID(babyID)); }

Baby* UIBabyImageRenderer::CreateModel(const Shared<BabyInfo>& babyInfo)
{
    return babyInfo ? CreateModel(babyInfo->modelId(), babyInfo->ClothTypesClone()) : nullptr;
}

void UIBabyImageRenderer::ShowBaby(Baby* baby)
{
    if (!baby)
        return;
    m_showingBaby = baby;
    // Babies still loading are passed over; each calls ShowBaby when it is ready, which catches up
    // on this.
    for (const Own<Baby>& one : m_babies)
        if (one->IsLoadComplete()) {
            one->gameObject->SetActive(one.get() == baby);
            one->PlayIdleAnim();
        }
}

void UIBabyImageRenderer::Wear(std::vector<u32> clothes, const Item& triedOn)
{
    // A later call before the next Update replaces this one. An empty list is still a request, and
    // takes everything off, because the optional then holds a value.
    m_toWear = std::move(clothes);
    m_tryOnClip = triedOn ? pictures::TryOnClip(triedOn->GetClothPos()) : std::string_view();
}

void UIBabyImageRenderer::RotateBaby(float deltaX)
{
    // Only the turn about the vertical axis is kept; the other two angles are set to 0.
    if (m_showingBaby && m_showingBaby->IsLoadComplete())
        m_showingBaby->gameObject->SetLocalAngles({0, m_showingBaby->gameObject->LocalAngles().y - deltaX, 0});
}

// ---- Poses

void UIBabyImageRenderer::Play(Own<BabyAnimationCard> played)
{
    // Without a shown baby the card is dropped here, as played is owned by this call.
    if (!m_showingBaby)
        return;
    if (m_card)
        Retire(std::move(m_card));
    m_card = std::move(played);
    m_showingBaby->PlayCardAnimation(*m_card, nullptr);
}

void UIBabyImageRenderer::PlayAnimation(u32 id) { Play(New<BabyAnimationCard>(id)); }
void UIBabyImageRenderer::PlayPhotoAnim(std::string_view name) { Play(New<BabyAnimationCard>(name)); }

void UIBabyImageRenderer::EndAnimation()
{
    // The card stays in m_card after the stop, and the next Play retires it.
    if (m_card && m_showingBaby)
        m_showingBaby->StopCardAnimation(*m_card, nullptr);
}

void UIBabyImageRenderer::Update()
{
    if (!m_showingBaby)
        return;
    if (m_toWear && m_showingBaby->IsLoadComplete()) {
        // The exchange empties m_toWear, so the costume changes once per request and not in each
        // frame. The gesture follows the change, so that it shows the new clothes.
        m_showingBaby->ChangeAllCostume(*std::exchange(m_toWear, {}));
        if (!m_tryOnClip.empty())
            m_showingBaby->PlayOnceOptionalAnimState(m_tryOnClip);
    }
    // Babies that are not shown get no updates.
    m_showingBaby->Update();
}

void UIBabyImageRenderer::OnDestroy()
{
    m_life.End();
    m_view.Close();
    // The babies go before the card, so that none outlives the card it may be playing.
    m_babies.clear();
    m_card.reset();
}
