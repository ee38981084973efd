#pragma once
#include "client/assets/AssetItems.h"

class EffectSlot;
struct Item_t_item;
namespace engine {
class UIWidget;
}

/// These make the asset item for an ImageSlot: m_icon.Show(*m_texture, ItemPicture(row)).
Own<ImageAssetItem> ItemPicture(std::string_view iconName);
Own<ImageAssetItem> ItemPicture(Row<Item_t_item> item);

/// Returns the name of the tile behind an item of this grade (f_LabelType).
std::string ItemGradeSprite(u16 grade);

/// Shows an effect of the interface just above a widget. Scrolling panels clip it.
void ShowEffectOver(EffectSlot& slot, std::string_view effect, UIWidget& widget, float scale = 1);
