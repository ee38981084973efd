/*
 * Draws circles and hold routes as flat textured quads whose meshes are built here. The
 * constructor hands the pictures to the loader and keeps pointers to the load items; the draw
 * methods work out the corners, and DoRender adds the renderer and makes a picture's material on
 * its first use. The pictures must have been loaded before anything is drawn.
 */
#include "client/dance/riding/track/RidingCircleArt.h"

#include "engine/draw/MeshRenderer.h"

namespace Quovella {

RidingCircleArt::RidingCircleArt(Loads& loads)
{
    for (const std::string_view name : {"sp_note_blue", "sp_note_red", "sp_note_yellow", "sp_long_blue", "sp_long_red",
             "sp_long_yellow", "TrackLongLine_Blue", "TrackLongLine_Red", "TrackLongLine_Yellow"})
        m_images[name] = &loads.Add(New<ImageAssetItem>(ImageFolder, name));
}

const Texture* RidingCircleArt::TextureOf(std::string_view imageName) const
{
    // A name that the constructor did not list makes at() throw, while a listed picture without a
    // texture gives null.
    const Texture* texture = m_images.at(imageName)->TexObject().get();
    if (!texture)
        Log::Error("texture is null");
    return texture;
}

void RidingCircleArt::DrawCircle(SceneObject& object, std::string_view imageName, float horOffset)
{
    const Texture* texture = TextureOf(imageName);
    if (!texture)
        return;
    const float y = CircleOffsetVer, z = CircleRenderHeight / 2;
    // Both z and w are half sizes. The height is fixed at 3 and the width follows the picture: 200
    // by 100 pixels give w = 1.5 * 2 = 3, a quad 6 wide.
    const float w = z * static_cast<float>(texture->Width()) / static_cast<float>(texture->Height());
    DoRender(object, imageName, {{{horOffset - w, y, -z}, {horOffset - w, y, z}, {horOffset + w, y, z}, {horOffset + w, y, -z}}},
        CircleRenderQueue);
}

void RidingCircleArt::DrawRoute(SceneObject& object, std::string_view imageName, float horOffset, float length)
{
    if (!TextureOf(imageName))
        return;
    // The strip is half as wide as a circle is high, 0.75 to each side, and starts at the object's
    // origin.
    const float y = CircleOffsetVer, from = horOffset - CircleRenderHeight / 4, to = horOffset + CircleRenderHeight / 4;
    MeshRenderer& route =
        DoRender(object, imageName, {{{from, y, 0}, {from, y, length}, {to, y, length}, {to, y, 0}}}, CircleRenderQueue - 1);
    // The scale depends on this route's length, so it must not go into the shared material.
    route.OwnMaterial()->m_textureScale = {length * 8 / CircleRenderHeight, 1};
}

MeshRenderer& RidingCircleArt::DoRender(
    SceneObject& object, std::string_view imageName, const std::array<Vec3, 4>& vertices, int renderQueue)
{
    // The key is only a view, so the name must outlive this object, as a literal does. The queue
    // is set just once, by the first call for a picture.
    Shared<Material>& material = m_cacheMats[imageName];
    if (!material) {
        material = MakeShared<Material>("Vazezov/Dance/Vazezov-RidingDanceCircle");
        material->SetTexture("_MainTex", m_images.at(imageName)->TexObject());
        material->SetQueue(renderQueue);
    }
    // The order matches that of the vertices: near left, far left, far right, near right.
    constexpr Vec2 kCorners[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    std::vector<MeshVertex> quad;
    for (std::size_t i = 0; i < vertices.size(); ++i)
        quad.push_back({.m_position = vertices[i], .m_uv = kCorners[i]});

    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(MakeShared<Mesh>(std::move(quad), std::vector<u32>{0, 1, 2, 0, 2, 3}));
    renderer.SetMaterials({material});
    return renderer;
}

} // namespace Quovella
