/*
 * Lets particle effects draw from shared sheets. Initialize copies the list of sheets out of a
 * template, loads their materials one by one and stores the finished list in Loaded in one step.
 * Start of an effect looks into that list; TryLoad seeks an entry with the same picture and
 * shader, and MoveToSheet then swaps material, tile and colour.
 */
#include "client/assets/ParticleAtlasLoader.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/draw/Colors.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/script/Show.h"

COMPONENT(ParticleAtlases)
COMPONENT(ParticleAtlasLoader)

namespace {

SHOW_TO_SCRIPTS = {script::Show<&ParticleAtlasLoader::Initialize>("ParticleAtlasLoader.Initialize")};

struct Loaded {
    std::vector<ParticleAtlases::Atlas> m_atlases;
};

// Apart from TwoColors, every mode ends as one plain colour, m_color times the tint; gradients are
// not carried over.
void Tint(StartColor& start, const Color& tint)
{
    switch (start.m_mode) {
    case StartColor::Mode::TwoColors:
        start.m_color = Times(start.m_color, tint);
        start.m_otherColor = Times(start.m_otherColor, tint);
        return;
    case StartColor::Mode::Color:
    case StartColor::Mode::Gradient:
    case StartColor::Mode::TwoGradients:
    case StartColor::Mode::RandomColor: start = {StartColor::Mode::Color, Times(start.m_color, tint)}; return;
    }
    Log::Error("Unknown mode: {0}", static_cast<int>(start.m_mode));
}

void MoveToSheet(
    ParticleSystem& system, ParticleRenderer& renderer, const Shared<Material>& sheet, const ParticleAtlases::TextureItem& item)
{
    renderer.SetMaterials({sheet});
    // At least 1 each, as both are divisors below.
    const int across = std::max(item.NumTilesX, 1), down = std::max(item.NumTilesY, 1);
    // The tile's place as a fraction of the sheet: index 5 on 4 by 2 tiles gives 5 / 4 / 2 =
    // 0.625.
    const float frame = static_cast<float>(item.Index) / static_cast<float>(across) / static_cast<float>(down);
    system.m_sheet = {.m_isEnabled = true, .m_tilesX = across, .m_tilesY = down, .m_frameOverTime = Vec2(frame)};
    // The tint goes into the effect's own start colour because the material belongs to all effects
    // on the sheet.
    Tint(system.m_startColor, item.Color);
    sheet->SetColor("_TintColor", {});
    // The queue only rises: a depth of 3100 lifts 3000 to 3100, and a later 3050 leaves it there.
    if (item.Depth > 0 && sheet->Queue() < item.Depth)
        sheet->SetQueue(item.Depth);
}

} // namespace

Task<> ParticleAtlasLoader::Initialize()
{
    const Shared<Load<Template>> load = Assets::Begin<Template>("particle_atlas");
    co_await load;
    if (!load->Asset())
        co_return;
    SceneObject& object = Instantiate(*load->Asset());
    const ParticleAtlases* data = object.Get<ParticleAtlases>();
    std::vector<ParticleAtlases::Atlas> atlases = data ? data->Atlases : std::vector<ParticleAtlases::Atlas>();
    // The list was copied above, since data points into this object.
    Destroy(&object);
    for (ParticleAtlases::Atlas& atlas : atlases) {
        const Shared<Load<Material>> material = Assets::Begin<Material>(atlas.MaterialName);
        co_await material;
        // A copy, so that the changes to queue and colour do not reach the loaded asset.
        if (material->Asset())
            atlas.Material = MakeShared<Material>(*material->Asset());
    }
    Single<Loaded>().m_atlases = std::move(atlases);
}

void ParticleAtlasLoader::Start()
{
    if (!Single<Loaded>().m_atlases.empty())
        m_life.Run(TryLoad());
}

Task<> ParticleAtlasLoader::TryLoad()
{
    // Held as Ref because the object can go away during the wait, which the loop checks each
    // frame.
    const Ref<ParticleRenderer> renderer = Object().Get<ParticleRenderer>();
    const Ref<ParticleSystem> system = Object().Get<ParticleSystem>();
    // Must be read before the wait; afterwards it would be false.
    const bool wasLoading = renderer && renderer->IsLoading();
    while (renderer && renderer->IsLoading()) // the picture's name comes with the picture
        co_await NextFrame();
    const Shared<Material> own = renderer ? renderer->SharedMaterial() : nullptr;
    const Shared<const Texture> picture = own ? own->GetTexture("_MainTex") : nullptr;
    // An effect that already uses a tile sheet keeps it, as MoveToSheet would overwrite its
    // settings.
    if (!picture || !system || system->m_sheet.m_isEnabled)
        co_return;
    for (const ParticleAtlases::Atlas& atlas : Single<Loaded>().m_atlases)
        for (const ParticleAtlases::TextureItem& item : atlas.Textures)
            if (atlas.Material && item.Name == picture->Name() && item.ShaderName == own->ShaderName()) {
                MoveToSheet(*system, *renderer, atlas.Material, item);
                if (wasLoading && system->IsPlaying()) { // those born meanwhile, unseen, have the old colour
                    system->Stop();
                    system->Clear();
                    system->Play();
                }
                co_return;
            }
}
