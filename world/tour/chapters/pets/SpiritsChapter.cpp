/*
 * Shows how a player cares for her spirits: skills, a name, food, evolution and levels, and then
 * the spirits in her company. Most stations work in the cultivation window that OpenSpirits brings
 * up, opening a smaller window over it that the next station closes. Where a change takes time,
 * the script waits for the new state itself, such as the name or the satiety. The last three
 * stations leave the city and need none of its windows.
 */
#include "client/figures/avatar/Player.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

void OpenSpirits(Tour& tour)
{
    VisitSpiritCity(tour);
    tour.Touch("ui_spirit/btnFeed");
    tour.UntilShown(UIFlag::ui_spirit_cultivate);
    // A shown window is not enough: the level button must also be within a finger's reach, which
    // is taken as the sign that the model is there.
    tour.Until("the spirit's model", [] { return Finger::Reaches("ui_spirit_cultivate/btnLevelUp"); });
}

const std::vector<Station> kSpiritStations = {
    {"spirits", "a veteran looks after her spirits", [](Tour& tour) { OpenSpirits(tour); }, true},
    {"skill", "she reads what the spirit does for her",
        [](Tour& tour) { tour.Touch("ui_spirit_cultivate/m_skills/cellSkills1/btnInfo"); }},
    {"name", "she has thought of a name for it",
        [](Tour& tour) {
            // Touching the shield puts away the skill description before the button for the name
            // is used.
            tour.Touch("ui_spirit_cultivate/m_skillShield");
            tour.Touch("ui_spirit_cultivate/btnChangeName");
            tour.Type("ui_spirit_change_name/inputName", "Mooncake");
        }},
    {"hunger", "it has its name, and grows hungry",
        [](Tour& tour) {
            tour.Touch("ui_spirit_change_name/btnOK");
            // The label must equal the typed name to the letter. It changes some time after OK, so
            // it is read until it does.
            tour.Until("the name", [] { return Tour::TextOf("ui_spirit_cultivate/lbl_Name") == "Mooncake"; });
            tour.Touch("ui_spirit_cultivate/btnOpenFeedingTips");
            tour.UntilShown(UIFlag::ui_spirit_feed_help);
        }},
    {"feeding", "it gets a biscuit",
        [](Tour& tour) {
            tour.Touch("ui_spirit_feed_help/btnOK");
            tour.Touch("ui_spirit_cultivate/btnFeed");
            // Read before the biscuit is used, because a value read afterwards might already
            // include the meal and the wait would never end. From 40, for example, 41 is enough.
            // The leading spirit is fetched anew at each check, so no old object is held.
            const u16 before = ClientSpirit::Singleton().LeadingSpirit()->CurrentSatiety();
            tour.Touch("ui_spirit_feed/items0/btnUse");
            tour.Until("a fuller spirit", [&] { return ClientSpirit::Singleton().LeadingSpirit()->CurrentSatiety() > before; });
        }},
    {"chain", "all forms of its kind stand side by side",
        [](Tour& tour) {
            tour.Touch("ui_spirit_feed/btnTopClose");
            tour.Touch("ui_spirit_cultivate/btnShowEvolveChain");
            tour.UntilShown(UIFlag::ui_spirit_evolve_chain);
        }},
    {"skill preview", "an avatar tries a skill",
        [](Tour& tour) {
            tour.Touch("ui_spirit_evolve_chain/btnSkillPreview2");
            tour.UntilShown(UIFlag::ui_spirit_skill_preview);
            // The figures in the preview have to be ready before a skill is chosen, or the three
            // seconds would pass without them.
            tour.UntilPreviews();
            tour.Touch("ui_spirit_skill_preview/centerGrid/#1");
            tour.Wait(3);
        }},
    {"level", "sweets give another spirit levels",
        [](Tour& tour) {
            tour.Touch("ui_spirit_skill_preview/btnClose");
            tour.Touch("ui_spirit_evolve_chain/btnTopClose");
            tour.Touch("ui_spirit_cultivate/btnNextSpirit");
            tour.Touch("ui_spirit_cultivate/btnLevelUp");
            // For some spirits the page for evolution comes up instead of the one with sweets, and
            // the tab has to be changed first. Otherwise this touch is left out.
            if (Finger::Sees("ui_spirit_cultivate/evolutionRoot"))
                tour.Touch("ui_spirit_cultivate/tagManager/#1/m_Unselected");
            // This picks the sweets. The level itself is gained in the next station, by the button
            // under levelUpRoot.
            tour.Touch("ui_spirit_cultivate/expItemRoot/#2/m_press");
        }},
    {"levelled", "it has grown",
        [](Tour& tour) {
            tour.Touch("ui_spirit_cultivate/levelUpRoot/btnLevelUp");
            tour.UntilShown(UIFlag::ui_spirit_levelup);
            tour.Wait(1);
        }},
    {"preview", "a fully grown spirit stands beside her",
        [](Tour& tour) {
            tour.Touch("ui_spirit_levelup/btnClose");
            tour.Touch("ui_spirit_cultivate/btnClose");
            // The same button is needed twice: the page for levels lies inside this window, so one
            // touch leaves the page and the other the window.
            tour.Touch("ui_spirit_cultivate/btnClose");
            LeaveSpiritCity(tour);
            // The window is created for a given spirit by its own function, after the city has
            // been left.
            Modules::UI::UI_SpiritPreviewWnd::CreateSpiritPreviewWnd(403, 20);
            tour.UntilShown(UIFlag::ui_spirit_preview);
            tour.UntilPreviews();
        }},
    {"company", "her spirit follows her into a room",
        [](Tour& tour) {
            tour.Touch("ui_spirit_preview/closeBtn");
            HostRoom(tour, 2);
            tour.Wait(2);
        }},
    {"quick carry", "she may take another one along",
        [](Tour& tour) {
            // Opened directly through the UIManager while she is in the room she hosts, so the
            // script needs no button for it.
            Modules::UI::UIManager::Open(UIFlag::ui_spirit_quick_carry);
            tour.UntilShown(UIFlag::ui_spirit_quick_carry);
        }},
};
const Chapter kSpiritsChapter("spirits", "rich", kSpiritStations);

} // namespace

} // namespace World
