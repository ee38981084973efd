/*
 * Walks through the life of an album photo, from the empty slot and the upload to its use as head
 * icon, the view from a second account and the deletion. The table lists the stations in order
 * with a name, a caption and a function, and they share the running game, so a later one relies on
 * the windows and photos an earlier one left. Uploads go through the helper that ends once the
 * role's data has the photo, while displayed pictures are judged by their width.
 */
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// A texture of exactly this width counts as an upload that has arrived; with another width the
// waits below go on.
constexpr int kUploadedWidth = 512; // The default head icons are smaller.

// Slots count from 1 and grid cells from 0, so slot 2 is filled through m_grid/1. The source is
// the name of the button under AddPhoto.
void AddAlbumPhoto(Tour& tour, u32 slot, std::string_view picture, const std::string& source)
{
    // The file is prepared before the source button is touched, so that the choice it starts has
    // its answer.
    ChooseFileNext(SamplePhoto(tour, picture));
    tour.Touch(Format("m_Photo/m_grid/{0}", slot - 1));
    tour.Touch("AddPhoto/" + source);
    UntilChosen(tour, "the upload", [slot] { return ClientPlayer::Singleton().RoleInfo()->HasPhoto(slot); });
}

/// Choosing the info tab again fetches the pictures that have not come.
void UntilOthersPictures(Tour& tour, const std::vector<std::string>& paths)
{
    const auto areThere = [&] {
        return std::ranges::all_of(paths, [](const std::string& path) { return PictureWidthOf(path) == kUploadedWidth; });
    };
    // If the pictures are there already, no tab is touched. Otherwise the gift tab comes first,
    // because the info tab must be left before it can be chosen again.
    if (!areThere()) {
        tour.Touch("ui_other_player_info_new/TabGift/#1");
        tour.Touch("ui_other_player_info_new/TabInfo/#1");
    }
    tour.Until("the pictures", areThere);
}

const std::vector<Station> kAlbumStations = {
    {"source", "an empty slot of her album offers the camera and the library",
        [](Tour& tour) {
            OpenOwnProfile(tour);
            // This cell must still be empty: once it holds a photo, the same touch opens
            // PhotoDetail, as in the station "photo".
            tour.Touch("m_Photo/m_grid/0");
            tour.Find("AddPhoto/m_butonCamera");
        },
        true},
    {"uploaded", "she uploads two picture files",
        [](Tour& tour) {
            // The helper touches the empty cell itself, so the choice left open by the last
            // station is closed first.
            tour.Touch("AddPhoto/m_buttonClose");
            AddAlbumPhoto(tour, 1, "concert", "m_buttonPhotoLibrary");
            AddAlbumPhoto(tour, 2, "beach", "m_butonCamera");
        }},
    {"photo", "she opens the first",
        [](Tour& tour) {
            tour.Touch("m_Photo/m_grid/0");
            tour.Find("PhotoDetail/m_BtnSetHeadIcon");
        }},
    {"head", "and makes it her head icon",
        [](Tour& tour) {
            tour.Touch("PhotoDetail/m_BtnSetHeadIcon");
            tour.Until(
                "the head icon", [] { return PictureWidthOf("ui_personal_info_new/m_head/m_personPhoto") == kUploadedWidth; });
        }},
    {"card", "a third picture goes behind her avatar",
        [](Tour& tour) {
            ChooseFileNext(SamplePhoto(tour, "garden"));
            tour.Touch("m_btnBeautify");
            tour.Touch("m_qvBtnBeatyBg");
            tour.Touch("m_qvCtrlBeautyBg/m_buttonPhotoLibrary");
            UntilChosen(tour, "the card's photo",
                [] { return ClientBeautify::Singleton().mineNewDecorateDic.Contains(EBeautifySetting::CardBackground); });
        }},
    {"seen", "another account finds her, and sees the head icon and the album",
        [](Tour& tour) {
            // Her number is read before the restart, while she is still the player, because the
            // visit needs it afterwards.
            const u32 owner = tour.Me().Id();
            tour.Restart("richboy");
            VisitProfile(tour, owner);
            UntilOthersPictures(
                tour, {"m_info/m_head/m_personPhoto", "m_info/m_grid/0/m_TextureIcon", "m_info/m_grid/1/m_TextureIcon"});
        }},
    {"large", "he looks at one photo",
        [](Tour& tour) {
            tour.Touch("m_info/m_grid/1");
            tour.Find("m_photoCtrl/m_buttonClose");
        }},
    {"deleted", "back on her account, she deletes it",
        [](Tour& tour) {
            tour.Restart("rich");
            OpenOwnProfile(tour);
            tour.Touch("m_spriteMorePhoto");
            tour.Until("the photo", [] { return PictureWidthOf("ui_more_photo/m_grid/1/m_TextureIcon") == kUploadedWidth; });
            tour.Touch("ui_more_photo/m_grid/1");
            tour.Touch("PhotoDetail/m_BtnDelete");
            // The plus sign in the same cell proves the deletion. Cell 1 is slot 2, the "beach"
            // picture.
            tour.Until("the empty slot", [] { return Tour::Sees("ui_more_photo/m_grid/1/m_SpritePlus"); });
        }},
};
const Chapter kAlbumChapter("album", "rich", kAlbumStations);

} // namespace

} // namespace World
