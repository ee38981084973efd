/*
 * Runs the Python content tools as separate processes on throwaway folders and judges them by exit
 * status, log and files. ContentProject holds a tiny source tree and builds it; its tests change
 * sources between builds to see what is made again, merged or refused. CheckedContent holds an
 * editable copy of the finished content; its tests damage one file at a time and expect exactly
 * one complaint. The tools are those of the real source folder in both.
 */
#include <doctest/doctest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/assets/AssetCatalog.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

using namespace engine;

namespace {

/// A tiny source tree with a cache of its own, and the content build over it.
struct ContentProject {
    // Must stay the first member, because the folder for m_root comes from it.
    Game m_game;
    const std::string m_root = m_game.Folder();
    const std::filesystem::path m_source = SOURCE_FOLDER;

    ContentProject()
    {
        // The steps import made, so the real module is copied into the tiny tree. The table gives
        // the later tests two rows to change or add to.
        Write("world/art/made.py", Files::Read(m_source / "world/art/made.py").value());
        Write("world/content/config/t_pet.txt", "id\tname\tlegs\n1\tcat\t4\n2\then\t2\n");
    }

    void Write(const std::string& place, const std::string& text) { Files::Write(m_root + "/source/" + place, text); }
    std::string Made(const std::string& place)
    {
        // A missing file reads as "absent", so that presence and content can be checked with one
        // comparison.
        return Files::Read(m_root + "/build/world/content/" + place).value_or("absent");
    }
    std::string Log() { return Files::Read(m_root + "/log").value(); }

    bool Build(const std::string& folder = "build")
    {
        // The folder is entered first, so $PWD and the log lie inside the project. The log is
        // overwritten by each build and tells only of the last one. The root stands in single
        // quotes and must not contain one; the build folder is not quoted and must be a plain
        // word.
        const std::string command =
            Format("cd '{0}' && QUOVELLA_SOURCE=$PWD/source QUOVELLA_CONTENT_CACHE=$PWD/cache '{1}' {2} >log 2>&1", m_root,
                (m_source / "tools/make_content.py").string(), folder);
        return std::system(command.c_str()) == 0;
    }
};

} // namespace

TEST_CASE_FIXTURE(ContentProject, "a content step runs again only when a source changes, and what it no longer makes disappears")
{
    Write("world/art/names.py", "NAME = 'first'\n");
    Write("world/art/make_note.py", "import made, names\nINPUTS = ['word.txt']\n"
                                    "made.path(f'notes/{names.NAME}.txt').write_text(open('word.txt').read())\n");
    Write("word.txt", "one");
    REQUIRE(Build());
    CHECK(Made("notes/first.txt") == "one");
    // Another build folder with the same cache: the empty log shows that no step had to run,
    // although nothing was there yet.
    REQUIRE(Build("other_build"));
    CHECK(Log() == "");

    Write("word.txt", "two");
    REQUIRE(Build());
    CHECK(Made("notes/first.txt") == "two");
    // This module is only imported and not listed in INPUTS, yet changing it must run the step
    // again. The note under its old name has to go, or old content would pile up.
    Write("world/art/names.py", "NAME = 'second'\n");
    REQUIRE(Build());
    CHECK(Made("notes/first.txt") == "absent");
    CHECK(Made("notes/second.txt") == "two");

    // Opens a new catalog on each call, with the same catalog.json, so a digest kept there from an
    // earlier call must not outlive a change to the file.
    const auto digest = [&] {
        const AssetCatalog catalog(m_root + "/catalog.json", World::ContentCatalog(m_root + "/build/world/content"));
        return catalog.Find("notes@second").at(0)->m_sha256;
    };
    CHECK(digest() == Sha256Hex(std::string_view("two")));
    const std::string edited = m_root + "/build/world/content/notes/second.txt";
    Files::Write(edited, "six");
    // The new text has three bytes like the old one, so its size gives no hint. Moving the time on
    // by a second makes the change visible even where file times are coarse.
    std::filesystem::last_write_time(edited, std::filesystem::last_write_time(edited) + std::chrono::seconds(1));
    CHECK(digest() == Sha256Hex(std::string_view("six")));
}

TEST_CASE_FIXTURE(ContentProject, "a step runs again only when a sign or a row that it looks up has changed")
{
    // Each line of things.txt is a step of its own: "gift,box red" draws the two signs gift and
    // box, both with the text red. The offer then looks up only the sign box and the price of row
    // 1.
    Write("world/art/signs/draw_things.py",
        "import made\nEACH_ENTRY = 'world/art/signs/things.txt'\nnames, color = made.STEP.split()\n"
        "for name in names.split(','):\n    made.sign(name, 128).write_text(color)\n");
    Write("world/art/make_offer.py", "import made, prices\nbox = made.drawn_sign('box', 128).read_text()\n"
                                     "made.path('offer.txt').write_text(f'{box} {prices.PRICES[1]}')\n");
    const auto offer = [&](const std::string& signs, const std::string& prices) {
        Write("world/art/signs/things.txt", signs);
        Write("world/art/prices.py",
            Format("import made\nENTRIES = 'ROWS'\nROWS = [{0}]\nPRICES = made.Entries(__file__, dict(ROWS))\n", prices));
        REQUIRE(Build());
        return Made("offer.txt");
    };
    CHECK(offer("gift,box red\ngem blue\n", "(1, 5), (2, 90)") == "red 5");
    // Both sources change, but only in the sign gem and row 2, which the offer does not use. The
    // gem step must run and the offer must not.
    CHECK(offer("gift,box red\ngem green\n", "(1, 5), (2, 80)") == "red 5");
    CHECK(Log().find("gem green") != std::string::npos);
    CHECK(Log().find("make_offer") == std::string::npos);
    // Now the sign that the offer uses changes while its price stays; the next call changes only
    // the price. Either one alone must make the offer again.
    CHECK(offer("gift,box gold\n", "(1, 5)") == "gold 5");
    CHECK(offer("gift,box gold\n", "(1, 6)") == "gold 6");
}

TEST_CASE_FIXTURE(ContentProject, "rows of features and scripts change the cells that they name, and features win over defaults")
{
    // The columns stand in another order than in the main table, so cells must be matched by the
    // header.
    Write("world/content/config/t_pet/farm.txt", "legs\tid\n4\t3\n0\t1\n6\t5\n");
    Write("world/art/make_fish.py", "import made\nmade.rows('t_pet', [dict(id=4, name='carp')])\n");
    Write("world/art/make_names.py",
        "import made\nDEFAULTS = True\nmade.rows('t_pet', [dict(id=5, name='ant', legs=1), dict(id=6, name='bee', legs=6)])\n");
    REQUIRE(Build());
    // The cat's 4 legs become 0, which counts as a value and not as an empty cell. Row 5 takes its
    // name from the defaults but keeps the 6 legs from farm.txt over the default 1. Cells that
    // nobody names stay empty, and new rows follow the old ones: those of the text file, then of
    // features, then of defaults.
    CHECK(Made("config/t_pet.txt") == "id\tname\tlegs\n1\tcat\t0\n2\then\t2\n3\t\t4\n5\tant\t6\n4\tcarp\t\n6\tbee\t6\n");
    CHECK(Made("config/t_pet/farm.txt") == "absent");
}

TEST_CASE("the content build refuses what would lose or garble content")
{
    // Each case adds one file to a project that would build without it. Among them are a column
    // the table lacks, a row with more cells than its header, a key given twice, and two steps
    // that draw the same sign.
    const struct {
        std::string place, text, complaint;
    } cases[] = {
        {"world/content/config/t_pet/a.txt", "id\twings\n5\t2\n", "wings"},
        {"world/content/config/t_pet/a.txt", "name\nowl\n", "key column id"},
        {"world/content/config/t_pet/a.txt", "id\n5\towl\n", "a.txt:2"},
        {"world/content/config/t_pet/a.txt", "id\n5\n5\n", "already added"},
        {"world/content/config/t_pets/a.txt", "id\n5\n", "no table"},
        {"world/art/make_a.py", "import made\nmade.json('config/t_pet.txt', 1)\n", "comes both"},
        {"world/art/make_a.py", "raise ValueError('out of paint')\n", "out of paint"},
        {"world/art/make_a.py", "import made\nENTRIES = 'ROWS'\nROWS = [(1, 'cat'), (1, 'hen')]\n", "taken twice"},
        {"world/art/signs/draw_a.py", "import made\nSTEPS = ['a', 'b']\nmade.sign('gem', 128).write_text(made.STEP)\n",
            "sign gem too"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.text);
        // A new project for each case keeps the files and the cache of one from reaching the next.
        ContentProject project;
        project.Write(one.place, one.text);
        CHECK_FALSE(project.Build());
        // A build can fail for many reasons, so the log must also name the expected one.
        CHECK(project.Log().find(one.complaint) != std::string::npos);
    }
}

namespace {

/// A copy of the made content whose tables, texts and charts may be changed.
struct CheckedContent {
    Game m_game;
    const std::filesystem::path m_made = DemoContent::Folder(), m_copy = m_game.Folder() + "/world/content";

    CheckedContent()
    {
        // The made content lies in world/content below the build folder, so two steps up lead to
        // that folder.
        const std::filesystem::path build = m_made.parent_path().parent_path();
        std::filesystem::create_directories(m_copy);
        // Only these three folders are real copies. A test may write in them and nowhere else
        // below the content, because the folders linked next lead to the made content itself.
        for (const char* folder : {"config", "text", "music_data"})
            std::filesystem::copy(m_made / folder, m_copy / folder, std::filesystem::copy_options::recursive);
        for (const char* folder : {"animation", "assetdata", "audio_music", "dance_anim_data", "image", "model", "track_data"})
            std::filesystem::create_directory_symlink(m_made / folder, m_copy / folder);
        std::filesystem::create_directory_symlink(build / "content", m_game.Folder() + "/content");
        std::filesystem::create_symlink(build / "demoworld", m_game.Folder() + "/demoworld");
    }

    // Runs one checking tool over the copy and returns what it printed. The source tree may be
    // replaced by another one, while the tool itself still comes from the real one.
    std::string Faults(std::string_view check, std::string_view source = SOURCE_FOLDER) const
    {
        const std::string log = m_game.Folder() + "/log";
        const int status = std::system(Format(
            "QUOVELLA_SOURCE='{0}' '{1}/tools/{2}.py' '{3}' >'{4}' 2>&1", source, SOURCE_FOLDER, check, m_game.Folder(), log)
                                           .c_str());
        const std::string text = Files::Read(log).value();
        // The exit status and the output must agree: success prints nothing, and a failure says
        // why.
        CHECK((status == 0) == text.empty());
        return text;
    }

    /// Checks that with another text in a file this one fault is told.
    void Expect(std::string_view check, const std::string& place, const std::string& text, const std::string& complaint) const
    {
        CAPTURE(complaint);
        // The sound text is kept and written back at the end, so each case starts from undamaged
        // content. The checks in between do not stop the test when they fail, so the file is
        // restored then too.
        const std::string file = (m_copy / place).string(), sound = Files::Read(file).value();
        Files::Write(file, text);
        const std::string found = Faults(check);
        CHECK_MESSAGE(found.find(complaint) != std::string::npos, found);
        // One line break means one complaint: a single damaged place must not bring further faults
        // with it.
        CHECK_MESSAGE(std::ranges::count(found, '\n') == 1, found);
        Files::Write(file, sound);
    }
};

} // namespace

TEST_CASE_FIXTURE(
    CheckedContent, "the checks of the content find what a row names or holds in vain, and a translation that lost a value")
{
    // The content must pass before anything is damaged, or the single complaint expected below
    // could not be told from older ones.
    CHECK(Faults("check_rows") == "");
    // The last eight cells of a song's row, which both song cases share.
    const std::string kStars = "\t0\t0\t0\t0\t0\t1|1\t1|1\t1|1";
    // Each row is added to the end of its file and has one fault. Several numbers hold the letter
    // O in place of a zero, as in 1O0 and 2O|40, which is easy to overlook. The last case drops
    // {0} from one language, so the player would not be told the amount.
    const struct {
        std::string check, place, row, complaint;
    } cases[] = {
        {"check_rows", "config/t_mall_goods.txt", "999999\t1", "f_ItemID names '999999', which is not in t_item"},
        {"check_rows", "config/t_mall_goods.txt", "126\t1\t0\t0\t1O0\t100", "f_Price is '1O0', which is no whole number from 0"},
        {"check_rows", "config/t_mall_goods.txt", "126\t1\t0\t0\t-5\t100", "f_Price is '-5', which is no whole number from 0"},
        {"check_rows", "config/t_purchase_times.txt", "99\t1\t1\t2O|40\t1",
            "f_MoneyQuantity is '2O|40', which holds more than numbers"},
        {"check_rows", "config/t_Transformation.txt", "99\t3\t1", "f_ID is '99', and the game leaves its row out"},
        {"check_rows", "config/t_check.txt", "99\t1\t1\t3,10|888888,1\t3,10", "names '888888', which is not in t_item"},
        {"check_rows", "config/t_animation_card.txt", "99\tcard_1\tyuehui\t1\t36001\t\t\t1\t1\t0\t2",
            "f_animation is 'yuehui', but there is no animation/male/yuehui_01.glb"},
        {"check_rows", "config/t_scene.txt", "77001\t7\tscene_90001\tNoStage", "names 'nostage', which is not in model/stage"},
        {"check_rows", "config/t_music.txt",
            "10099\tmusic_10001\tneon_tide\tno_cover\t\t91.25\t120\t1\t2\t0\tneon_tide.xml" + kStars,
            "names 'no_cover', which is not in image/songicon"},
        {"check_rows", "config/t_music.txt",
            "10099\tmusic_10001\tneon_tide\tneon_tide\t\t91.25\t12\t1\t2\t0\tneon_tide.xml" + kStars,
            "f_BPM is '12', but the song's chart has 120"},
        {"check_rows", "config/t_title.txt", "99\tno_title", "names 'no_title', which is not in text"},
        {"check_texts", "text/rename.txt", "won_gold\tYou won gold.\t你赢得了{0}金币。",
            "'won_gold' shows a value, such as {0}, in one"},
    };
    for (const auto& one : cases)
        Expect(one.check, one.place, Files::Read(m_copy / one.place).value() + one.row + "\n", one.complaint);

    Files::Write(m_game.Folder() + "/source/world/content/config/t_check/a.txt", "f_ID\tf_Month\n1\t1\n2\n");
    CHECK(Faults("check_rows", m_game.Folder() + "/source") ==
          "world/content/config/t_check/a.txt:3: the row has 1 cells, but the header has 2\n");
}

TEST_CASE_FIXTURE(CheckedContent, "the checks of the content find what makes a song unplayable")
{
    const std::string place = "music_data/neon_tide.chart", chart = Files::Read(m_copy / place).value();
    // Each case replaces one piece of a working chart. Removing a bracket breaks the JSON itself;
    // the others leave it readable but wrong, such as a note moved from x -282 to -2820, or a
    // misspelt field name that would otherwise go unnoticed.
    const struct {
        std::string from, to, complaint;
    } cases[] = {
        {"\"BPM\":120", "\"BPM\":\"12O\"", "BPM: wanted a number, found \"12O\""},
        {"}]", "}", "[json.exception.parse_error.101] parse error at line 1"},
        {"\"Duration\":91.25", "\"Duration\":90", "the Duration is 90, but the sound lasts 91.2"},
        {"\"NoteLeadBeat\"", "\"NoteLeadBeet\"", "the game knows no field 'NoteLeadBeet'"},
        {"dance_swing", "dance_swang", "there is no dance 'dance_swang' for beat 1"},
        {"[-282,-85]", "[-2820,-85]", "the EasyBubbleNote at beat 17 lies outside the screen, at [-2820, -85]"},
        {"\"Channel\":\"Single\",\"Type\":\"Normal\"", "\"Channel\":\"Singel\",\"Type\":\"Normal\"",
            "EasyBubbleNotes 1 Channel: there is no value named 'Singel'"},
    };
    for (const auto& one : cases) {
        // Only the first match is replaced, in a fresh copy of the chart. If the piece is not
        // there the test stops, since the chart would stay whole and the case would prove nothing.
        const std::size_t at = chart.find(one.from);
        REQUIRE(at != std::string::npos);
        Expect("check_rows", place, std::string(chart).replace(at, one.from.size(), one.to), place + ": " + one.complaint);
    }
}
