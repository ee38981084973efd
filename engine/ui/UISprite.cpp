/*
 * Turns a named picture of an atlas into textured quads for its widget. The atlas is either handed
 * over by SetAtlas or found by its name in LoadAtlas, which may have to wait for a load; until
 * then Fill adds nothing. Fill looks the sprite up, takes its transparent border off the widget's
 * area and passes the remaining Patch on to be drawn whole, sliced, tiled or partly filled. The
 * setters mark the widget as changed only when the new value differs.
 */
#include "engine/ui/UISprite.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/ui/Localization.h"
#include "engine/ui/PlainAtlas.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UISprite)

namespace {

struct MissingSprites {
    std::set<std::string> m_told;
};

/// A part of a sprite on a part of its widget.
struct Patch {
    Vec2 m_min, m_max;
    Vec2 m_uvMin, m_uvMax;

    Vec2 Position(const Vec2& part) const { return m_min + (m_max - m_min) * part; }
    Vec2 Uv(const Vec2& part) const { return m_uvMin + (m_uvMax - m_uvMin) * part; }
    // Cuts the place and the texture by the same parts, so a piece shows what it would show within
    // the whole.
    Patch Part(const Vec2& from, const Vec2& to) const { return {Position(from), Position(to), Uv(from), Uv(to)}; }
};

Patch WholeSprite(const AtlasSprite& sprite, const Texture& texture, const Vec2& min, const Vec2& max)
{
    const Vec2 size(std::max(texture.Width(), 1), std::max(texture.Height(), 1));
    // The atlas counts a sprite's y from the top, texture coordinates count from the bottom. In a
    // texture 256 high, a sprite at y 10 with height 40 reaches from 206 to 246.
    const Vec2 corner(sprite.m_x, size.y - static_cast<float>(sprite.m_y + sprite.m_height));
    return {min, max, corner / size, (corner + Vec2(sprite.m_width, sprite.m_height)) / size};
}

using Quads = std::vector<UIVertex>;

/// The corners keep their size, the edges stretch one way and the middle both. Where there is too little room for the
/// corners, they shrink.
template <class Add>
void Slice(const Patch& whole, const AtlasSprite& sprite, bool hasCenter, const Add& add)
{
    // Gives the four cuts along one axis, first as parts of the widget's area, then as parts of
    // the picture. Borders of 10 and 20 on a length of 200 and a picture of 60 cut at 0, 0.05,
    // 0.9, 1 and at 0, 0.17, 0.67, 1. On a length of 15 the borders shrink to 5 and 10 and meet at
    // a third, which leaves the middle no room.
    const auto cuts = [](float length, int picture, int first, int last) {
        const float scale = static_cast<float>(first + last) > length ? length / static_cast<float>(first + last) : 1;
        const float size = std::max(length, 1e-3f);
        const float pixels = static_cast<float>(std::max(picture, 1));
        return std::pair<std::array<float, 4>, std::array<float, 4>>{
            {0, static_cast<float>(first) * scale / size, 1 - static_cast<float>(last) * scale / size, 1},
            {0, static_cast<float>(first) / pixels, 1 - static_cast<float>(last) / pixels, 1}};
    };
    const Vec2 size = whole.m_max - whole.m_min;
    const auto [x, u] = cuts(size.x, sprite.m_width, sprite.m_left, sprite.m_right);
    const auto [y, v] = cuts(size.y, sprite.m_height, sprite.m_bottom, sprite.m_top);
    // Pieces without extent are left out, so a sprite without borders gives just its middle.
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            if (x[column] < x[column + 1] && y[row] < y[row + 1] && (hasCenter || row != 1 || column != 1))
                add(Patch{whole.Position({x[column], y[row]}), whole.Position({x[column + 1], y[row + 1]}),
                    whole.Uv({u[column], v[row]}), whole.Uv({u[column + 1], v[row + 1]})});
}

template <class Add>
void Tile(const Patch& whole, const AtlasSprite& sprite, const Add& add)
{
    constexpr float kMostTiles = 64; // each way; beyond that the tiles grow
    const Vec2 size = whole.m_max - whole.m_min;
    // A sprite 10 wide on 1000 units would need 100 tiles, so each grows to 15.6.
    const Vec2 tile = glm::max(glm::max(Vec2(sprite.m_width, sprite.m_height), Vec2(1)), size / kMostTiles);
    for (float y = 0; y < size.y; y += tile.y)
        for (float x = 0; x < size.x; x += tile.x) {
            // The last tile of a row or column is cut, not squeezed: 40 wide tiles on 100 units
            // end with one of 20 that shows half the picture.
            const Vec2 shown = glm::min(tile, size - Vec2(x, y));
            const Vec2 min = whole.m_min + Vec2(x, y);
            add(Patch{min, min + shown, whole.m_uvMin, whole.Uv(shown / tile)});
        }
}

/// Radial filling: a pointer turns around the centre and uncovers what lies between it and its start.
struct Turn {
    Vec2 m_center;
    std::vector<Vec2> m_rim; // where the pointer's tip goes, clockwise
};

// Points are parts of the patch, with 0, 0 at the bottom left. The full circle's rim starts and
// ends at the middle of the top, so that side is split in two.
Turn TurnOf(FillDirection direction)
{
    switch (direction) {
    case FillDirection::Radial90: return {{0, 0}, {{0, 1}, {1, 1}, {1, 0}}};
    case FillDirection::Radial180: return {{0.5f, 0}, {{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
    default: return {{0.5f, 0.5f}, {{0.5f, 1}, {1, 1}, {1, 0}, {0, 0}, {0, 1}, {0.5f, 1}}};
    }
}

void Sweep(Quads& quads, const Patch& whole, Turn turn, bool isInverted, float amount, u32 color)
{
    // The same rim walked backwards turns the pointer anticlockwise from the other end.
    if (isInverted)
        std::ranges::reverse(turn.m_rim);
    const Vec2 center = turn.m_center;
    const auto angle = [&](std::size_t i) {
        const Vec2 a = glm::normalize(turn.m_rim[i] - center), b = glm::normalize(turn.m_rim[i + 1] - center);
        return std::acos(std::clamp(glm::dot(a, b), -1.0f, 1.0f));
    };
    // The amount is a share of the whole angle, measured in the unit square and not in the
    // widget's real proportions. Half of a full circle is 180 degrees: 45 to the top right corner,
    // 90 down the right side and 45 along the bottom, which ends at its middle.
    float left = 0;
    for (std::size_t i = 0; i + 1 < turn.m_rim.size(); ++i)
        left += angle(i);
    left *= amount;
    const auto vertex = [&](const Vec2& part) { quads.push_back({whole.Position(part), whole.Uv(part), color}); };
    for (std::size_t i = 0; i + 1 < turn.m_rim.size() && left > 1e-4f; ++i) {
        const Vec2 from = turn.m_rim[i];
        Vec2 to = turn.m_rim[i + 1];
        const float side = angle(i);
        if (left < side) { // the pointer stops on this side
            // Equal angles do not cover equal lengths of a straight side. The pointer divides the
            // side as the areas of the two triangles beside it, which are in proportion to a and
            // b.
            const float a = glm::length(from - center) * std::sin(left);
            const float b = glm::length(to - center) * std::sin(side - left);
            to = from + (to - from) * (a / (a + b));
        }
        left -= side;
        vertex(center);
        vertex(from);
        vertex(to);
        // Vertices go in fours, so a triangle repeats its last corner.
        vertex(to);
    }
}

} // namespace

/// Lettering has a sprite of its own in some languages.
const AtlasSprite* UISprite::Sprite() const
{
    if (!m_atlas)
        return nullptr;
    static std::string name; // It keeps its memory, because each widget of a moving list asks.
    // For a sprite "title" and a language "French" this asks for "title@French" first, then for
    // the plain name.
    name.assign(m_spriteName).append(1, '@').append(Localization::Language());
    const AtlasSprite* inLanguage = m_atlas->Find(name);
    return inLanguage ? inLanguage : m_atlas->Find(m_spriteName);
}

void UISprite::SetAtlas(Shared<const SpriteAtlas> atlas)
{
    if (atlas.get() == m_atlas.get())
        return;
    m_atlas = std::move(atlas);
    // The name follows the atlas, so a later LoadAtlas finds the two in step and does not load
    // again.
    m_atlasName = m_atlas ? m_atlas->m_name : std::string();
    if (!m_atlasName.empty())
        Single<UISystem>().KnowAtlas(m_atlasName, m_atlas);
    MarkChanged();
}

void UISprite::SetSprite(std::string_view name)
{
    if (m_spriteName == name)
        return;
    m_spriteName = name;
    MarkChanged();
}

void UISprite::SetFillAmount(float amount)
{
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(m_fillAmount, amount) != amount)
        MarkChanged();
}

void UISprite::Start()
{
    UIWidget::Start();
    Single<UISystem>().m_onSpriteStart(this);
}

void UISprite::OnSettings()
{
    UIWidget::OnSettings();
    LoadAtlas();
}

void UISprite::LoadAtlas()
{
    if (m_atlasName.empty() || (m_atlas && m_atlas->m_name == m_atlasName))
        return;
    MarkChanged();
    // An atlas not found leaves null here, so the former atlas's picture disappears while the new
    // one loads.
    m_atlas = m_atlasName == kPlainAtlas ? PlainAtlas() : Single<UISystem>().FindAtlas(m_atlasName);
    if (m_atlas)
        return;
    // Takes a copy of the name, because m_atlasName may be another by the time the load ends; a
    // late reply for the old name is then dropped.
    const auto show = [this, name = m_atlasName](const Shared<const SpriteAtlas>& atlas) {
        if (!atlas || m_atlasName != name) // another atlas came first
            return;
        m_atlas = atlas;
        Single<UISystem>().KnowAtlas(name, atlas);
        MarkChanged();
    };
    Assets::Begin<SpriteAtlas>(m_atlasName)->OnDone(m_life(show));
}

void UISprite::Fill(std::vector<Geometry>& out)
{
    if (!m_atlas || !m_atlas->m_texture || m_spriteName.empty())
        return;
    const AtlasSprite* sprite = Sprite();
    if (!sprite) {
        // Told once for each atlas and name, since Fill can run many times with the same sprite
        // missing.
        if (Single<MissingSprites>().m_told.insert(m_atlas->m_name + "/" + m_spriteName).second)
            Log::Warning("atlas '{0}' has no sprite '{1}'", m_atlas->m_name, m_spriteName);
        return;
    }
    const Vec2 size(m_width, m_height);
    const Vec2 fullPicture(
        sprite->m_padLeft + sprite->m_width + sprite->m_padRight, sprite->m_padBottom + sprite->m_height + sprite->m_padTop);
    // A stretched picture's border stretches with it: 80 wide with 10 on each side, on a widget of
    // 200, has a scale of 2 and lies from 20 to 180. Sliced and tiled ones keep the border's own
    // size.
    const bool isStretched = m_type == SpriteType::Simple || m_type == SpriteType::Filled;
    const Vec2 scale = isStretched ? size / glm::max(fullPicture, Vec2(1)) : Vec2(1);
    const Vec2 min = LocalMin() + Vec2(sprite->m_padLeft, sprite->m_padBottom) * scale;
    const Vec2 max = LocalMax() - Vec2(sprite->m_padRight, sprite->m_padTop) * scale;
    if (min.x >= max.x || min.y >= max.y)
        return;

    const Patch whole = WholeSprite(*sprite, *m_atlas->m_texture, min, max);
    const u32 color = Packed(m_color);
    Quads& quads = QuadsFor(out, m_atlas->m_texture);
    const auto add = [&](const Patch& patch) {
        AddQuad(quads, patch.m_min, patch.m_max, patch.m_uvMin, patch.m_uvMax, color, color);
    };
    switch (m_type) {
    case SpriteType::Simple: add(whole); break;
    case SpriteType::Sliced: Slice(whole, *sprite, m_hasCenter, add); break;
    case SpriteType::Tiled: Tile(whole, *sprite, add); break;
    case SpriteType::Filled:
        if (m_fillAmount <= 0)
            break;
        // Relies on the order of FillDirection: whatever comes after Vertical is radial.
        if (m_fillDirection > FillDirection::Vertical) {
            Sweep(quads, whole, TurnOf(m_fillDirection), m_isInverted, m_fillAmount, color);
            break;
        }
        const Vec2 way = m_fillDirection == FillDirection::Horizontal ? Vec2(1, 0) : Vec2(0, 1);
        // A horizontal amount of 0.3 shows the part from 0 to 0.3, or from 0.7 to 1 when inverted.
        // The picture is cropped and does not shrink.
        add(m_isInverted ? whole.Part(way * (1 - m_fillAmount), Vec2(1))
                         : whole.Part(Vec2(0), Vec2(1) - way * (1 - m_fillAmount)));
        break;
    }
}

void UISprite::MakePixelPerfect()
{
    // The transparent border counts too, so that a simple sprite gets a scale of 1 in Fill.
    if (const AtlasSprite* sprite = Sprite())
        SetSize(
            sprite->m_padLeft + sprite->m_width + sprite->m_padRight, sprite->m_padBottom + sprite->m_height + sprite->m_padTop);
}

} // namespace engine
