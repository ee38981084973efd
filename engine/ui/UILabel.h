#pragma once
#include "engine/draw/TextLayout.h"
#include "engine/ui/UIWidget.h"

namespace engine {

ENUM(Overflow, u8, Shrink, Clamp, ResizeFreely, ResizeHeight)

class UILabel : public UIWidget {
public:
    std::string m_text;
    std::string m_key; // a localisation key: shown in the current language
    int m_fontSize = 24;
    Overflow m_overflow = Overflow::Shrink;
    TextAlign m_align = TextAlign::Automatic; // as the pivot says
    TextEffect m_effect = TextEffect::None;
    Color m_effectColor{0, 0, 0, 1};
    Vec2 m_effectDistance{1, 1};
    bool m_hasGradient = false;
    Color m_gradientTop, m_gradientBottom;
    bool m_isBold = false;
    bool m_hasMarkup = true;
    int m_maxLines = 0;
    Vec2 m_spacing{0};
    MORE_SETTINGS(UIWidget, m_text, m_key, m_fontSize, m_overflow, m_align, m_effect, m_effectColor, m_effectDistance,
        m_hasGradient, m_gradientTop, m_gradientBottom, m_isBold, m_hasMarkup, m_maxLines, m_spacing)

    UILabel();

    const std::string& Text() const { return m_text; }
    void SetText(std::string_view text); // these words, whatever the key says
    void SetKey(std::string_view key);
    void SetFontSize(int size);
    Vec2 PrintedSize(); // of the text as it is set now
    TextStyle Style() const; // as the label sets its text now
    const TextLayout& Layout(); // for who needs single glyphs
    Vec2 TextOrigin(); // the layout's top left corner, around the object's position

    void OnEnable() override;
    void OnSettings() override;
    void OnLanguage() override;
    void Fill(std::vector<Geometry>& out) override;
    void MakePixelPerfect() override;

private:
    void ShowText(); // the overflow modes that resize the widget do it at once

    TextLayout m_layout;
    std::string m_laidOutText;
    TextStyle m_laidOutStyle;
    float m_textScale = 0;
    bool m_isLaidOut = false;
};

} // namespace engine
