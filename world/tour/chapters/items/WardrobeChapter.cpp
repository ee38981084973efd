/*
 * Shapes and dresses a character in two chapters. The wardrobe chapter goes from the salon through
 * outfits and dyes to the magic slots and their use in a room; the salon chapter enlarges eyes and
 * head, then looks at the result as another player. Stations hand their open windows on to the
 * next, and those flagged true bring up their own. Waits on cloth group ids and face details tie
 * the steps to the client's state, while fixed pauses stand where nothing is checked.
 */
#include "client/figures/avatar/Player.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/outfits/dye/UI_DiscolorWnd.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/NewLogin.h"

namespace World {

namespace {

// Opens a window directly instead of by touching a button, moving the optional payload into the
// call. It returns after the previews are ready, so a caller can go straight on with the avatar.
void OpenWithAvatar(Tour& tour, UIFlag window, std::any data = {})
{
    tour.Open(window, {.data = std::move(data)});
    tour.UntilPreviews();
}

// Both chapters come in this way from the world window, so that window's buttons must be within
// reach. Waiting for the window and then for its preview lets callers touch tabs and sliders at
// once.
void EnterSalon(Tour& tour)
{
    tour.Touch("ui_world/m_btnMoreFunc");
    tour.Touch("ui_world/m_btnPinchFace");
    tour.UntilShown(UIFlag::ui_pinch_face);
    tour.UntilPreviews();
}

const std::vector<Station> kWardrobeStations = {
    {"face", "she gives herself larger eyes",
        [](Tour& tour) {
            EnterSalon(tour);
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
            // The body station dragged the figure by 70. Dragging back by 50 leaves 20 of that
            // turn for the make-up.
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
            // The entry's number is one above the group id: #2 leads to group 1, just as #3 leads
            // to group 2 in the last station.
            tour.Until("the outfit", [] { return ClientClothGroups::Singleton().CurGroupID() == 1; });
            tour.UntilPreviews();
        }},
    {"dye", "she dyes the dress",
        [](Tour& tour) {
            // The station before leaves both windows open, and the dye window is opened directly
            // rather than from one of them.
            Modules::UI::UIManager::HideUIWnd({UIFlag::ui_cloth_groups, UIFlag::ui_pinch_face});
            // The payload carries the bag's item 58001, so the dress must be in the bag before
            // this station starts.
            OpenWithAvatar(tour, UIFlag::ui_discolor,
                Modules::UI::UI_DiscolorWnd::Payload{{}, ClientItem::Singleton().GetItemByItemID(58001)});
            tour.Drag("ui_discolor/m_Slider0", {-100, 0});
        },
        true},
    {"slots", "the dyed dress waits in a magic slot, and she unlocks another",
        [](Tour& tour) {
            tour.Touch("ui_discolor/m_SpriteSave");
            tour.ReadKey("染色成功");
            OpenBag(tour);
            tour.Touch("ui_bag/m_btnMagicChange");
            // The same button does three different things as the slot changes: here it unlocks, in
            // the next station it asks for a name, and after that it opens the outfit editor. The
            // three stations therefore cannot change places.
            tour.Touch("m_slotGrid/#4/m_button");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // No state is checked after the confirmation, so this pause is the time the slot gets
            // before the next station touches it again.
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
            // The slot is touched again after the name window has gone, as it is the named slot
            // that leads to the editor.
            tour.UntilGone("ui_cloth_groups_change_name");
            tour.Touch("m_slotGrid/#4/m_button");
            tour.Touch("ui_transformation_change_cloth/m_WrapContentHelp/#1/#3");
            tour.UntilPreviews();
        }},
    {"wand", "in a room the slots are one tap away",
        [](Tour& tour) {
            // An outfit still open in the editor is saved and confirmed before its window is
            // hidden. When the tour starts here, there is none to save.
            if (Tour::Sees("ui_transformation_change_cloth")) {
                tour.Touch("ui_transformation_change_cloth/m_BtnSave");
                tour.Touch("UI_MessageBox/m_BtnOK");
                tour.Wait(1);
            }
            Modules::UI::UIManager::HideUIWnd(
                {UIFlag::ui_transformation_change_cloth, UIFlag::ui_magic_translation_theatre, UIFlag::ui_bag});
            HostRoom(tour, 1);
            tour.Touch("ui_room_common/Clothes");
            tour.UntilShown(UIFlag::ui_change_clothes);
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

/// Whether the avatar below this path has the large eyes and the large head of the salon's chapter.
bool IsPinched(const std::string& preview)
{
    // A missing object or an avatar that is not there yet counts as not pinched, so a wait built
    // on this simply goes on. An object found at the path must have a PreviewHolder, because that
    // is used without a test.
    const SceneObject* holder = Tour::Seek(preview);
    const NewPlayer::Player* avatar = holder ? holder->Get<PreviewHolder>()->Avatar() : nullptr;
    // Both values must be above 80; exactly 80 does not count, and neither does one large part
    // alone.
    return avatar && avatar->PinchFace->GetDetail(Quovella::PartDetail::EyeSize) > 80 &&
           avatar->PinchFace->GetDetail(Quovella::PartDetail::Head) > 80;
}

const std::vector<Station> kSalonStations = {
    {"eyes", "she gives herself large eyes",
        [](Tour& tour) {
            EnterSalon(tour);
            tour.Touch("ui_pinch_face/m_tagFace/Tab1");
            // The slider is dragged further than in the wardrobe chapter, 140 against 90, and the
            // eyes later have to measure more than 80.
            tour.Drag("ui_pinch_face/EyeSize/m_slider", {140, 0});
        },
        true},
    {"head", "and a large head, and saves both",
        [](Tour& tour) {
            tour.Touch("ui_pinch_face/m_tagLeft/Body");
            tour.Drag("ui_pinch_face/Head/m_slider", {140, 0});
            // The shape is checked on the salon's own figure before saving, so a slider that moved
            // too little shows up here and not at the other player's.
            tour.Until("the new shape", [] { return IsPinched("ui_pinch_face/m_characterCtrl"); });
            tour.Touch("ui_pinch_face/m_btnSave");
            tour.ReadKey("形象保存成功！");
        }},
    {"seen", "she asks another player to be her friend, and he sees her new shape",
        [](Tour& tour) {
            // The request has to go out before the new login, while Me is still the one who asks.
            // Preparing the other player first supplies the role id it is addressed to.
            GameMsg_C2S_FriendApplication application;
            application.m_RoleID = tour.Prepare("richboy").Id();
            tour.Me().Ask(application);
            LogInAnew(tour, "richboy");
            tour.Touch("ui_world/m_btnSocity");
            tour.Touch("ui_society/m_verifyTab");
            tour.TouchText("Aurelia");
            // This figure stands in the friend window of the other login, so the large eyes and
            // head must have come with her saved data and not from the salon's sliders.
            tour.Until("her shape", [] { return IsPinched("ui_society/m_CharacterCtr"); });
            tour.UntilPreviews();
        }},
};
const Chapter kSalonChapter("salon", "rich", kSalonStations);

} // namespace

} // namespace World
