#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"

namespace engine {
class Material;
class MeshRenderer;
} // namespace engine

namespace Quovella {

/// The pictures of a race's circles, and the one material that all circles with the same picture share. The route of a held one
/// has its own, because its picture repeats with its length.
class RidingCircleArt : public Owner {
public:
    static constexpr std::string_view ImageFolder = "Quovella/RideDance";
    static constexpr float CircleRenderHeight = 3, CircleOffsetVer = 0.1f;
    static constexpr int CircleRenderQueue = 3120;

    /// Adds the pictures to the loads, which must outlast this object.
    explicit RidingCircleArt(Loads& loads);

    // A missing picture is logged and leaves the object undrawn.
    void DrawCircle(SceneObject& object, std::string_view imageName, float horOffset);
    void DrawRoute(SceneObject& object, std::string_view imageName, float horOffset, float length);

private:
    const Texture* TextureOf(std::string_view imageName) const;
    MeshRenderer& DoRender(SceneObject& object, std::string_view imageName, const std::array<Vec3, 4>& vertices, int renderQueue);

    std::map<std::string_view, const ImageAssetItem*> m_images;
    std::map<std::string_view, Shared<Material>> m_cacheMats;
};

} // namespace Quovella
