/*
 * Turns a ranking type into a sprite and a translated title, using one table indexed by the type's
 * number.
 */
#include "client/figures/plates/UI_Billboard_PlatformTop.h"

#include "client/ui/widgets/UIFollow3DPosition.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_PlatformTop)

namespace {

// Entry 0 stands for no ranking, and the order must match the enum's values.
constexpr std::string_view kFlags[] = {"_", "general_title_weekcost", "general_title_level", "general_title_popularity",
    "general_title_valiant", "general_title_horn", "general_title_vip"}; // By ERankType.

} // namespace

/* static */ std::string_view UI_Billboard_PlatformTop::FlagOf(ERankType type)
{
    const auto index = static_cast<std::size_t>(type);
    // A negative type becomes a huge index here, so it also falls back to entry 0.
    return kFlags[index < std::size(kFlags) ? index : 0];
}

void UI_Billboard_PlatformTop::Show(ERankType type)
{
    const auto index = static_cast<std::size_t>(type);
    // Types outside 1 to 6 leave the plate untouched and do not activate it.
    if (index == 0 || index >= std::size(kFlags))
        return;
    sprTypeFlag->SetSprite(kFlags[index]);
    m_rankName->SetKey(Format("Rank_Title_{0}", index));
    FollowPos().QuickUpdate();
    Object().SetActive(true);
}

void UI_Billboard_PlatformTop::Hide() { Destroy(&Object()); }

} // namespace Modules::UI
