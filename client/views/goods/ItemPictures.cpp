/*
 * Gives the item views a common way to name pictures and grade tiles and to lay an effect over a
 * widget. Nothing is kept here: the caller owns the asset item or the slot.
 */
#include "client/views/goods/ItemPictures.h"

#include "client/role/bag/ClientItem.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/effects/EffectClip.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/UIWidget.h"

Own<ImageAssetItem> ItemPicture(std::string_view iconName)
{
    return New<ImageAssetItem>(Modules::UI::TextureFolders::Str_ItemIconFolderName, iconName);
}

Own<ImageAssetItem> ItemPicture(Row<Item_t_item> item) { return ItemPicture(ClientItem::GetItemIconName(item)); }

// Grades above 3 share the last tile: 2 gives itemLevel_2, and 5 gives itemLevel_3.
std::string ItemGradeSprite(u16 grade) { return Format("itemLevel_{0}", std::min<u16>(grade, 3)); }

void ShowEffectOver(EffectSlot& slot, std::string_view effect, UIWidget& widget, float scale)
{
    EffectSlot::Options options;
    options.m_scale = Vec3(scale);
    // The clip component can only be put on the copy once that exists, hence the callback, which
    // also allows for a null copy.
    options.m_onShown = [](SceneObject* copy) {
        if (copy)
            copy->Need<Modules::UI::EffectClip>();
    };
    slot.Show(EffectAssetHelp::Subfolder_UI, effect, widget.Object(), std::move(options));
}
