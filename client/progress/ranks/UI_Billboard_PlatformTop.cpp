/*
 * Dresses the signs of the hall's platforms by ranking, using the type's number as an index into a
 * table of sprites. Both kinds are placed before they are switched on, and hiding one destroys it.
 */
#include "client/progress/ranks/UI_Billboard_PlatformTop.h"

#include "client/core/app/AppInterface.h"
#include "client/progress/ranks/RankController.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_PlatformTop)
COMPONENT(RankGeneralCtrl)

namespace {

// The order must follow the enum's values, because the number also goes into the key of the title.
constexpr std::string_view kFlags[] = {"_", "general_title_weekcost", "general_title_level", "general_title_popularity",
    "general_title_valiant", "general_title_horn", "general_title_vip"}; // By ERankType.

} // namespace

void UI_Billboard_PlatformTop::Show(ERankType type)
{
    const auto index = static_cast<std::size_t>(type);
    // A type without a flag leaves the sign as it was. Number 2 gives general_title_level and the
    // key Rank_Title_2.
    if (index == 0 || index >= std::size(kFlags))
        return;
    sprTypeFlag->SetSprite(kFlags[index]);
    m_rankName->SetKey(Format("Rank_Title_{0}", index));
    FollowPos().QuickUpdate();
    Object().SetActive(true);
}

void UI_Billboard_PlatformTop::Hide() { Destroy(&Object()); }

void RankGeneralCtrl::Init(ERankType type, SceneObject& platform)
{
    const auto index = static_cast<std::size_t>(type);
    // A number beyond the table falls back to the first entry, where Show would return.
    rankNameSpr->SetSprite(kFlags[index < std::size(kFlags) ? index : 0]);
    rankNameSpr->MakePixelPerfect();
    Follow(&platform, AppInterface::GetGUIModule().RankCtrl().StageCam(), Vec3(0, 0, 1));
    FollowPos().QuickUpdate();
    Object().SetActive(true);
}

void RankGeneralCtrl::Hide() { Destroy(&Object()); }

} // namespace Modules::UI
