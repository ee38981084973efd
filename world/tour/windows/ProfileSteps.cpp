/*
 * Gathers the steps around profiles and their photos: opening a profile, answering the desktop's
 * file chooser and measuring the picture that results. ChooseFileNext has to come before the tap
 * that opens the chooser, and UntilChosen after it.
 */
#include "world/tour/windows/ProfileSteps.h"

#include <thread>

#include "client/core/UIFlag.h"
#include "client/platform/DesktopPlatform.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UITexture.h"

namespace World {

void OpenOwnProfile(Tour& tour)
{
    tour.Touch("ui_world/m_BtnPersonalInfo");
    tour.UntilShown(UIFlag::ui_personal_info_new);
    tour.UntilPreviews();
}

void VisitProfile(Tour& tour, u32 roleID)
{
    tour.Touch("ui_world/m_btnSocity");
    tour.Touch("ui_society/m_BtnAddFriend");
    tour.Type("ui_search_friend/m_Input", std::to_string(roleID));
    tour.Touch("ui_search_friend/m_BtnSearch");
    // The first entry is tapped only once no second one is left, so that it is the player searched
    // for and not one of a longer list.
    tour.UntilGone("ui_search_friend/m_NodeFriend/#2");
    tour.Touch("ui_search_friend/m_NodeFriend/#1");
    tour.UntilShown(UIFlag::ui_other_player_info_new);
    tour.UntilPreviews();
}

void ChooseFileNext(const std::string& path)
{
    DesktopPlatform::Install();
    Single<DesktopPlatform>().m_choosers = {{"echo", path}};
}

std::string SamplePhoto(Tour& tour, std::string_view name)
{
    return Format("{0}/image/album/{1}.png", tour.GetWorld().ContentFolder(), name);
}

void UntilChosen(Tour& tour, const std::string& what, const std::function<bool()>& holds)
{
    tour.Until(what, [&] {
        // The chooser runs outside the game's frames, so each check gives it a little real time.
        std::this_thread::sleep_for(std::chrono::milliseconds(3));
        return holds();
    });
}

int PictureWidthOf(const std::string& path)
{
    const SceneObject* object = Tour::Seek(path);
    const UITexture* widget = object ? object->Get<UITexture>() : nullptr;
    return widget && widget->MainTexture() ? widget->MainTexture()->Width() : 0;
}

} // namespace World
