#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

/// Which pictures of particle effects also lie on a shared sheet, and where. It sits on the object "particle_atlas".
class ParticleAtlases : public Component {
public:
    struct TextureItem {
        std::string Name; // of the effect's own picture
        std::string ShaderName; // and of its own shader
        i32 NumTilesX = 1, NumTilesY = 1;
        i32 Index = 0;
        engine::Color Color; // multiplies the particles' own
        i32 Depth = 0; // the sheet's queue at the least; 0 or less: any
        FIELDS(Name, ShaderName, NumTilesX, NumTilesY, Index, Color, Depth)
    };
    struct Atlas {
        std::string MaterialName; // its address
        std::vector<TextureItem> Textures;
        FIELDS(MaterialName, Textures)

        Shared<engine::Material> Material; // shows the sheet; null when it could not be loaded
    };

    std::vector<Atlas> Atlases; // the first one that has a picture wins
    SETTINGS(Atlases)
};

/// Sits on a particle effect and lets it draw with the material of a shared sheet, when one has its picture.
class ParticleAtlasLoader : public Component {
public:
    /// Loads the sheets. Effects that start before that has ended stay as they are.
    static Task<> Initialize();

    void Start() override;

private:
    Task<> TryLoad();
};
