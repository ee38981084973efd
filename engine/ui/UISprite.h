#pragma once
#include "engine/assets/SpriteAtlas.h"
#include "engine/ui/UIWidget.h"

namespace engine {

ENUM(SpriteType, u8, Simple, Sliced, Tiled, Filled)
ENUM(FillDirection, u8, Horizontal, Vertical, Radial90, Radial180, Radial360)

/// A picture out of an atlas. A name may hold slashes. An unknown name shows nothing.
/// A filled one grows from the left or the bottom; a radial one turns clockwise: the quarter from the top around the
/// bottom left corner, the half from the left around the middle of the bottom, the whole from the top around the centre.
class UISprite : public UIWidget {
public:
    std::string m_atlasName; // the atlas's address, for templates
    std::string m_spriteName;
    SpriteType m_type = SpriteType::Simple;
    FillDirection m_fillDirection = FillDirection::Horizontal;
    float m_fillAmount = 1;
    bool m_isInverted = false; // fills from the other end, or anticlockwise
    bool m_hasCenter = true; // of a sliced one
    MORE_SETTINGS(UIWidget, m_atlasName, m_spriteName, m_type, m_fillDirection, m_fillAmount, m_isInverted, m_hasCenter)

    const Shared<const SpriteAtlas>& Atlas() const { return m_atlas; }
    void SetAtlas(Shared<const SpriteAtlas> atlas);
    void SetSprite(std::string_view name);
    void SetFillAmount(float amount); // cut to 0 to 1
    const AtlasSprite* Sprite() const; // null when the atlas has no such name

    void Start() override;
    void OnSettings() override; // loads the atlas that a template names
    void Fill(std::vector<Geometry>& out) override;
    void MakePixelPerfect() override;

private:
    void LoadAtlas();

    Shared<const SpriteAtlas> m_atlas;
};

} // namespace engine
