/*
 * Builds small stages far from the scene, each with its spirits and one camera that renders them
 * into a texture. A derived constructor calls Put and then OpenCamera; Load must finish before
 * Spirit can give the models, and only then can Show play the evolution. The places keep their
 * index throughout, even where a spirit is unknown.
 */
#include "client/pets/spirits/preview/SpiritStages.h"

#include "client/config/pets/SpiritTables.h"
#include "client/figures/clips/AnimationDefine.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

namespace {

constexpr float kDistance = 4;
constexpr Vec3 kOffTheScene{1000, 1000, 0};

float HeightOf(u32 spiritID)
{
    const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(spiritID);
    return row ? row->f_ShootGameColliderHeight : 0.4f;
}

} // namespace

SpiritStage::SpiritStage() : m_holder(&SceneObject::Create("SpiritStage")) { m_holder->SetPosition(kOffTheScene); }

SpiritStage::~SpiritStage()
{
    // The spirits go before the holder, because the points they were given are its children.
    Leave();
    m_view.Close();
    m_spirits.clear();
    Destroy(m_holder.Get());
}

void SpiritStage::Put(const std::vector<Place>& places)
{
    for (const Place& place : places) {
        SceneObject& point = SceneObject::Create(std::to_string(place.m_spiritID), m_holder.Get());
        point.SetLocalPosition({place.m_x, 0, 0});
        const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(place.m_spiritID);
        // An unknown spirit leaves a null entry, so later ones keep the index by which Spirit
        // finds them.
        m_spirits.push_back(row ? New<Room::RoomSpirit>(row, point) : nullptr);
    }
}

Task<> SpiritStage::Load()
{
    for (const Own<Room::RoomSpirit>& spirit : m_spirits)
        if (spirit) {
            // Counted before BeginLoad, so the sum is right even if the callback runs at once.
            ++m_pending;
            spirit->BeginLoad(m_life([this] { --m_pending; }));
        }
    co_await Until([this] { return m_pending == 0; });
    for (std::size_t place = 0; place < m_spirits.size(); ++place)
        if (SceneObject* spirit = Spirit(place))
            spirit->SetLocalScale(Vec3(1));
    // This comes after the wait so that the loaded models are in the tree and get the camera's
    // layer too.
    m_holder->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
}

void SpiritStage::OpenCamera(float width, float height, int pixelsWide, int pixelsHigh, float below)
{
    // The camera must show both the full height and the full width, so the width is turned into a
    // height by the picture's proportions. A width of 1.86 at 1100 by 462 needs 0.78; if height is
    // only 0.5, 0.78 wins and the field of view is about 11 degrees at distance 4.
    const float shown = std::max(height, width * static_cast<float>(pixelsHigh) / static_cast<float>(pixelsWide));
    ModelView::Lens lens;
    lens.m_position = {0, height / 2 - below, kDistance};
    lens.m_angles = {0, 180, 0};
    lens.m_near = 0.1f;
    lens.m_far = 10;
    lens.m_fieldOfView = glm::degrees(2 * std::atan(shown / 2 / kDistance));
    m_view.Open(*m_holder, lens);
    m_view.SetSize(pixelsWide, pixelsHigh);
}

SceneObject* SpiritStage::Spirit(std::size_t place) const
{
    const Own<Room::RoomSpirit>& spirit = m_spirits.at(place);
    return spirit ? spirit->SpiritObject() : nullptr;
}

Shared<const Texture> SpiritStage::Picture() const { return m_view.GetCamera() ? m_view.GetCamera()->Target() : nullptr; }

SpiritEvolutionController::SpiritEvolutionController(u32 frontID, u32 nextID)
{
    // Both forms share one spot, since Show has only one of them active at a time. The camera is
    // fitted to the next form.
    Put({{frontID, 0}, {nextID, 0}});
    const float height = HeightOf(nextID);
    OpenCamera(0, height * 2.6f, 1280, 720, height * 0.54f); // Below the spirit there is a button, and above it a tip.
}

Task<> SpiritEvolutionController::Show()
{
    constexpr float kSecondsBefore = 6.5f, kSecondsAfter = 2, kMostTurns = 1080; // Degrees each second.
    // Without both models nothing is played, which is also the case if Load has not finished.
    SceneObject *const before = Spirit(0), *const after = Spirit(1);
    if (!before || !after)
        co_return;
    const Vec3 middle{0, 0.2f, 0};
    after->SetActive(false);
    m_light.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_JingHua", Holder(), {.m_position = middle});
    float angle = 0;
    for (float time = 0; time < kSecondsBefore; time += Clock::Delta()) {
        const float share = time / kSecondsBefore;
        // The speed grows with the cube of the elapsed share: halfway it is 1080 / 8 = 135 degrees
        // each second. Multiplying by the frame's time keeps it independent of the frame rate.
        angle += kMostTurns * share * share * share * Clock::Delta();
        before->SetLocalAngles({0, angle, 0});
        before->SetLocalPosition({0, 0.12f * share, 0});
        co_await NextFrame();
    }
    before->SetActive(false);
    after->SetActive(true);
    m_light.Clear();
    m_burst.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_JingHua_Boom", Holder(), {.m_position = middle});
    if (Animation* animation = after->GetBelow<Animation>())
        animation->CrossFade(AnimationDefine::spirit_action_1);
    co_await Seconds(kSecondsAfter);
    if (Animation* animation = after->GetBelow<Animation>())
        animation->CrossFade(AnimationDefine::spirit_idle);
}

SpiritEvolveChainController::SpiritEvolveChainController(const Rows<Item_t_spirit>& chain)
{
    constexpr float kStep = 0.62f;
    std::vector<Place> places;
    float height = 0;
    for (std::size_t i = 0; i < chain.size(); ++i) { // The camera looks back, so the first one stands on the far right.
        // The row is centred on 0: three forms stand at 0.62, 0 and -0.62.
        places.push_back({chain[i]->f_SpiritID, kStep * (static_cast<float>(chain.size() - 1) / 2 - static_cast<float>(i))});
        height = std::max(height, chain[i]->f_ShootGameColliderHeight);
    }
    Put(places);
    OpenCamera(kStep * static_cast<float>(chain.size()), height * 1.25f, 1100, 462);
}

} // namespace Modules::UI
