/*
 * Tries to rename the player twice, first to a resident's name, which is refused, and then to a
 * free one, which costs gems. Both attempts end in the same check of name and gem count.
 */
#include "client/config/items/ItemTables.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// Both must match at the same moment, and the gem count exactly, so a wrong charge keeps the wait
// from ending.
void UntilNameAndGems(Tour& tour, const std::string& name, u64 gems)
{
    tour.Until(Format("the name {0} and {1} gems", name, gems),
        [&] { return Tour::TextOf("m_UIInfoCtrl/m_labelName") == name && tour.Me().Count(eConsumeItemType::Gem) == gems; });
}

const std::vector<Station> kRenameStations = {
    {"typed", "a veteran wants a resident's name",
        [](Tour& tour) {
            OpenOwnProfile(tour);
            tour.Touch("m_buttonChangeName");
            tour.Type("ui_fix_name/m_NewNickName", tour.Resident(0).Name());
        },
        true},
    {"refused", "it is taken, so she keeps her name and her gems",
        [](Tour& tour) {
            const u64 gems = tour.Me().Count(eConsumeItemType::Gem);
            tour.Touch("ui_fix_name/m_ConfirmBtn");
            // Name and gems are unchanged after a refusal, so the check below could pass too early
            // without this message.
            tour.ReadKey(std::to_string(kNameTaken));
            UntilNameAndGems(tour, "Aurelia", gems);
        }},
    {"renamed", "she pays for a free one",
        [](Tour& tour) {
            const u64 gems = tour.Me().Count(eConsumeItemType::Gem);
            tour.Touch("UI_MessageBox/m_BtnOnlyOK");
            tour.Type("ui_fix_name/m_NewNickName", "Starling");
            // The price is read before the confirmation, while the window still shows it. With 500
            // gems and a label of 100, the wait is for 400.
            const u64 price = ParseOrZero<u64>(Tour::TextOf("ui_fix_name/m_CostDiaLabel"));
            tour.Touch("ui_fix_name/m_ConfirmBtn");
            tour.ReadKey("CHANGEROLENAME_SUCCESS");
            UntilNameAndGems(tour, "Starling", gems - price);
        }},
};
const Chapter kRenameChapter("rename", "rich", kRenameStations);

} // namespace

} // namespace World
