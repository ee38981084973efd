#pragma once
#include "client/items/outfits/UI_Cell_ClothItem.h"
#include "engine/ui/UIControls.h"

namespace Quovella {
enum class PartDetail : i32;
class QVPinchFace;
} // namespace Quovella

namespace Modules::UI {

/// A row of the slider list: the heading of a part, or the slider of one detail.
class UI_Cell_PinchRow : public Component {
    WIDGET(SceneObject, m_heading);
    WIDGET(UILabel, m_partName);
    WIDGET(SceneObject, m_detail);
    WIDGET(UILabel, m_detailName);
    WIDGET(UISlider, m_slider);
    WIDGET(UILabel, m_value);

public:
    void ShowHeading(std::string_view key);
    void ShowDetail(Quovella::QVPinchFace& pinch, Quovella::PartDetail detail);
};

class UI_Cell_PinchPreset : public Component {
    WIDGET(UITexture, m_icon);
    WIDGET(UILabel, m_name);

public:
    static constexpr std::string_view PresetIconSubFolder = "Quovella/PinchFace/PresetIcon/";

    void Show(u32 id, std::string name, std::string_view icon);

private:
    ImageSlot m_picture;
};

/// A piece of make-up, with its price unless the player owns it.
class UI_Cell_MakeUp : public UI_Cell_ClothItem {
    WIDGET(SceneObject, m_owned);
    WIDGET(SceneObject, m_price);
    WIDGET(UISprite, m_currency);
    WIDGET(UILabel, m_amount);

public:
    void Show(u32 itemId);
};

} // namespace Modules::UI
