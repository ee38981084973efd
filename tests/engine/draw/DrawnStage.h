/*
 * Gives tests a stage with a real window, helpers that put plain coloured widgets and shapes on
 * it, and ways to read the result back. A test builds its scene, then asks Seen for a string of
 * letters or At for one exact colour. Both count from the picture's centre with y up, so the
 * places given to widgets can be used again for reading.
 */
#pragma once
#include "tests/engine/ui/Stage.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/ui/UITexture.h"
#include "engine/window/Application.h"

inline constexpr int kWidth = 1280, kHeight = 720;

/// A stage that is really drawn. Places count from its centre, y up.
struct DrawnStage : Stage {
    DrawnStage() { Application::Open({"test", kWidth, kHeight}); }

    static Color At(const Texture& picture, const Vec2& place)
    {
        // Rows are stored from the top, so y is turned round. In a picture of 1280 by 720 the
        // place (0, 0) is column 640 of row 359, the pixel right above the middle line.
        const int x = picture.Width() / 2 + static_cast<int>(place.x), y = picture.Height() / 2 - static_cast<int>(place.y) - 1;
        const u8* pixel = picture.Pixels().data() + (y * picture.Width() + x) * 4;
        return {static_cast<float>(pixel[0]) / 255, static_cast<float>(pixel[1]) / 255, static_cast<float>(pixel[2]) / 255,
            static_cast<float>(pixel[3]) / 255};
    }

    UITexture& Plain(SceneObject& parent, const Vec2& place, int width, int height, int depth, const Color& color)
    {
        UITexture& widget = Widget<UITexture>(parent, place, width, height, depth);
        // One opaque white pixel, so that the widget shows just the colour set on it.
        widget.SetTexture(MakeShared<const Texture>(1, 1, Bytes(4, 255)));
        widget.SetColor(color);
        return widget;
    }

    /// An unlit shape of one colour, on its parent's layer.
    static MeshRenderer& Shape(SceneObject* parent, MeshShape shape, const Vec3& place, const Vec3& size, const Color& color,
        std::string shader = "Unlit")
    {
        SceneObject& object = SceneObject::Create("shape", parent);
        object.SetLayer(parent ? parent->Layer() : 0);
        object.SetLocalPosition(place);
        object.SetLocalScale(size);
        MeshRenderer& renderer = object.Add<MeshRenderer>();
        renderer.m_shape = shape;
        renderer.m_shader = std::move(shader);
        renderer.m_color = color;
        // The fields above are assigned directly, so this has to follow them.
        renderer.OnSettings();
        return renderer;
    }

    /// What the screen shows at these places, a letter for each: red, green, blue, white, a dot for black, else a question mark.
    static std::string Seen(std::initializer_list<Vec2> places);

    /// Two by two frames, from the top left: red, green, blue, white.
    static Shared<const Texture> Sheet()
    {
        constexpr u8 kFrames[][4] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 255, 255}};
        Bytes pixels;
        for (int i = 0; i < 64; ++i)
            pixels.insert(pixels.end(), kFrames[i / 32 * 2 + i % 8 / 4], kFrames[i / 32 * 2 + i % 8 / 4] + 4);
        return MakeShared<const Texture>(8, 8, std::move(pixels));
    }
};

inline bool IsNear(const Color& one, const Color& other)
{
    // The four differences are added up, so all the channels together may be off by about 12 steps
    // of 255.
    return std::abs(one.r - other.r) + std::abs(one.g - other.g) + std::abs(one.b - other.b) + std::abs(one.a - other.a) < 0.05f;
}

inline constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1}, kWhite{1, 1, 1, 1}, kBlack{0, 0, 0, 1};

inline std::string DrawnStage::Seen(std::initializer_list<Vec2> places)
{
    constexpr std::pair<Color, char> kLetters[] = {{kRed, 'r'}, {kGreen, 'g'}, {kBlue, 'b'}, {kWhite, 'w'}, {kBlack, '.'}};
    // One capture serves all the places, so the letters describe the same moment.
    const Shared<Texture> screen = Screen::Capture();
    std::string seen;
    for (const Vec2& place : places) {
        // Alpha counts too: a transparent black is no dot but a question mark.
        const auto found = std::ranges::find_if(kLetters, [&](const auto& one) { return IsNear(At(*screen, place), one.first); });
        seen += found == std::end(kLetters) ? '?' : found->second;
    }
    return seen;
}
