#pragma once
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "engine/draw/Texture.h"

namespace engine {

struct AtlasSprite {
    int m_x = 0, m_y = 0, m_width = 0, m_height = 0; // pixels from the top left
    int m_left = 0, m_right = 0, m_bottom = 0, m_top = 0; // the borders that slicing keeps
    int m_padLeft = 0, m_padRight = 0, m_padBottom = 0, m_padTop = 0; // empty room around the sprite
    FIELDS(m_x, m_y, m_width, m_height, m_left, m_right, m_bottom, m_top, m_padLeft, m_padRight, m_padBottom, m_padTop)
};

/// Many small pictures in one texture. Its file is JSON: { "texture": "ui.png", "sprites": { "name": {"m_x": 0, …} } }.
class SpriteAtlas {
public:
    std::string m_name;
    Shared<const Texture> m_texture;
    OrderedMap<std::string, AtlasSprite> m_sprites;

    const AtlasSprite* Find(std::string_view name) const { return m_sprites.Find(name); }
};

} // namespace engine
