/*
 * Shows the gallery one small layout after another and looks for the fault it should report. Each
 * pair of the table holds the elements and a piece of the expected text. The loop writes the
 * elements to a file in a fresh game's folder, shows that file and searches the joined faults.
 */
#include "world/gallery/Gallery.h"

#include <doctest/doctest.h>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/ui/UILabel.h"
#include "tests/Game.h"

namespace {

using namespace engine;

// Its m_caption must be a label: the second case offers a box of that name and is reported. The
// first case has no m_extra and must still pass.
class GalleryProbe : public Component {
    WIDGET(UILabel, m_caption);
    OPTIONAL_WIDGET(UILabel, m_extra);
};
COMPONENT(GalleryProbe)

} // namespace

TEST_CASE("the gallery finds each kind of fault, in hidden parts and other states too, and none in a sound layout")
{
    const std::pair<const char*, const char*> cases[] = {
        {R"(<col class="GalleryProbe" justify="center"><label id="m_caption" text="Bag|背包"/><button text="=OK"/></col>)", ""},
        {R"(<box name="A" class="GalleryProbe"><box name="m_caption"/></box>)",
            "'A' has no element of the right type for its member m_caption"},
        {R"(<box id="m_stray"/>)", "'m_stray' is an id that no class declares"},
        {R"(<label is="hidden" text="No_Such_Key"/>)", "has no Chinese text for 'No_Such_Key'"},
        {R"(<box is="hidden" bg="icon:no_such_icon"/>)", "shows the unknown sprite"},
        {R"(<picture texture="no@such"/>)", "shows the unknown picture"},
        {R"(<label w="90" text="Go|这句话放不进去"/>)", "shrinks from 22"},
        {R"(<label text="=One"/><label text="=Two" state="other"/>)", "overlaps"},
        {R"(<button at="left" shift="-100 0"/>)", "leaves the screen"},
        {R"(<box size="30" is="tap"/>)", "is too small for a finger"},
        {R"(<button/><box name="Lid" size="300" is="tap"/>)", "cannot be touched: 'Lid' lies above"},
        {R"(<box bg="white" m_typo="1"/>)", "has no setting 'm_typo'"},
        {"<box>", "case.xml:1: Start-end tags mismatch"},
    };
    for (const auto& [elements, fault] : cases) {
        Game game;
        const std::string file = game.Folder() + "/case.xml";
        Files::Write(file, Format("<window>{0}</window>", elements));
        World::Gallery gallery({});
        gallery.Show(file);
        const std::string found = Join({gallery.Faults().begin(), gallery.Faults().end()}, "\n");
        INFO(std::string(elements), " gave: ", found);
        // An empty text demands that there is no fault at all. Any other has only to occur
        // somewhere, so further faults beside it are let through.
        CHECK((*fault ? found.find(fault) != found.npos : found.empty()));
    }
}
