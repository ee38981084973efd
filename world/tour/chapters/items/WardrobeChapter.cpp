#include "client/items/bag/ClientItem.h"
#include "client/items/outfits/ClientClothGroups.h"
#include "client/items/outfits/dye/UI_DiscolorWnd.h"
#include "client/ui/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/WaitingRoom.h"

namespace World {

namespace {

void OpenWithAvatar(Tour& tour, UIFlag window, std::any data = {})
{
    tour.Open(window, std::move(data));
    tour.UntilPreviews();
}

const std::vector<Station> kWardrobeStations = {
    {"face", "she gives herself larger eyes",
     [](Tour& tour) {
         OpenWithAvatar(tour, UIFlag::ui_pinch_face);
         tour.Touch("ui_pinch_face/m_tagFace/Tab1");
         tour.Drag("ui_pinch_face/EyeSize/m_slider", {90, 0});
     },
     true},
    {"presets", "she tries another figure",
     [](Tour& tour) {
         tour.Touch("ui_pinch_face/m_tagLeft/Body");
         tour.Touch("ui_pinch_face/m_tagRight/Tab0");
         tour.Touch("ui_pinch_face/m_gridPreset/#2");
     }},
    {"body", "and turns round to tune it",
     [](Tour& tour) {
         tour.Touch("ui_pinch_face/m_tagRight/Tab1");
         tour.Drag("ui_pinch_face/m_characterCtrl", {70, 0});
     }},
    {"make_up", "she puts on blusher and saves it all",
     [](Tour& tour) {
         tour.Drag("ui_pinch_face/m_characterCtrl", {-50, 0});
         tour.Touch("ui_pinch_face/m_tagLeft/MakeUp");
         tour.Touch("ui_pinch_face/m_tagMakeUp/Tab4");
         tour.Touch("ui_pinch_face/m_gridGoods/#1");
         tour.Touch("ui_pinch_face/m_btnSave");
         tour.ReadKey("形象保存成功！");
     }},
    {"outfits", "she changes into her gala outfit",
     [](Tour& tour) {
         tour.Touch("ui_pinch_face/m_btnSuit");
         tour.Touch("ui_cloth_groups/groupCellRoot/#2");
         tour.Touch("ui_cloth_groups/btn_UseGroup");
         tour.Until("the outfit", [] { return ClientClothGroups::Singleton().CurGroupID() == 1; });
         tour.UntilPreviews();
     }},
    {"dye", "she dyes the dress",
     [](Tour& tour) {
         Modules::UI::UIManager::HideUIWnd({UIFlag::ui_cloth_groups, UIFlag::ui_pinch_face});
         OpenWithAvatar(tour, UIFlag::ui_discolor,
                        Modules::UI::UI_DiscolorWnd::Payload{{}, ClientItem::Singleton().GetItemByItemID(58001)});
         tour.Drag("ui_discolor/m_Slider0", {-100, 0});
     },
     true},
    {"slots", "the dyed dress waits in a magic slot, and she unlocks another",
     [](Tour& tour) {
         tour.Touch("ui_discolor/m_SpriteSave");
         tour.ReadKey("染色成功");
         tour.Open(UIFlag::ui_bag);
         tour.Touch("ui_bag/m_btnMagicChange");
         tour.Touch("m_slotGrid/#4/m_button");
         tour.Touch("UI_MessageBox/m_BtnOK");
         tour.Wait(3);
     }},
    {"name", "she names it",
     [](Tour& tour) {
         tour.Touch("m_slotGrid/#4/m_button");
         tour.Type("ui_cloth_groups_change_name/inputName", "Beach");
     }},
    {"editor", "and puts its outfit together",
     [](Tour& tour) {
         tour.Touch("ui_cloth_groups_change_name/btnOK");
         tour.UntilGone("ui_cloth_groups_change_name");
         tour.Touch("m_slotGrid/#4/m_button");
         tour.Touch("ui_transformation_change_cloth/m_WrapContentHelp/#1/#3");
         tour.UntilPreviews();
     }},
    {"wand", "in a room the slots are one tap away",
     [](Tour& tour) {
         Modules::UI::UIManager::HideUIWnd(
             {UIFlag::ui_transformation_change_cloth, UIFlag::ui_magic_translation_theatre, UIFlag::ui_bag});
         HostRoom(tour, 1);
         tour.Open(UIFlag::ui_change_clothes);
     },
     true},
    {"changed", "a wave of the wand, and she wears her street clothes",
     [](Tour& tour) {
         tour.Touch("ui_change_clothes/m_slotGrid/#3/m_button");
         tour.Until("the outfit", [] { return ClientClothGroups::Singleton().CurGroupID() == 2; });
         tour.Wait(2);
     }},
};
const Chapter kWardrobeChapter("wardrobe", "rich", kWardrobeStations);

} // namespace

} // namespace World
