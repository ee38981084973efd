/*
 * Opens the song authoring tools through InTool, which is given a tool and a song, and drives them
 * as a user would. The tests wait for a text or a song position, tap or touch, and look at what
 * the screen then shows. Positions are seconds into the song, so a test can stop just before a
 * mark or a note and check the frames around it. A song without charts must still open, while one
 * that has neither a chart nor a row gets a message.
 */
#include "client/dance/charts/MusicData.h"
#include "client/dance/tools/PaPon.h"
#include "client/sound/AudioManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/sound/Sound.h"
#include "tests/client/dance/tools/InTool.h"
#include "world/tour/dance/AutoPlayer.h"

TEST_CASE("tools: an unknown tool is refused with the list, and an unknown song is named")
{
    InTool game("beat", "no_such_song");
    game.Read("no_such_song cannot be played: it has neither a chart nor a row");
    CHECK_THROWS_WITH(AuthoringTool::Choose("tuba"), doctest::Contains("papon"));
}

TEST_CASE("tools: the beat tool judges against the chosen song")
{
    InTool game("beat", "neon_tide");
    game.Read("120 BPM");
    game.UntilPosition(2.0); // The first mark is at 2.25 seconds.
    // The tap comes about a quarter of a second before the mark and is still close enough to rank
    // as cool.
    World::AutoPlayer::Tap("Space");
    game.Frames(1);
    CHECK(Ref(game.Seek("beat_tool/sp_rank"))->Get<UISprite>()->m_spriteName == "sp_rank_cool");
}

TEST_CASE("tools: every tool opens a song that has no charts yet")
{
    for (const char* tool : {"beat", "lanes", "papon", "track"}) {
        CAPTURE(tool);
        InTool game(tool, "bgm_city");
        game.Read("bgm_city");
        game.UntilPosition(0.5);
    }
}

TEST_CASE("tools: the pa-pon prototype shows each note a lead before its beat")
{
    InTool game("papon", "neon_tide");
    game.Read("120 BPM");
    const auto shown = [&] { return Ref(game.Seek("PaPonRoot/NoteRoot"))->AllBelow<Modules::UI::UI_PaPonNoteBase>(); };
    game.UntilPosition(7.15); // The first note falls on beat 17, at 8.25 seconds.
    // Nothing shows 1.1 seconds before the note falls, and five frames later it does, so the lead
    // is a little under 1.1 seconds.
    CHECK(shown().empty());
    game.Frames(5);
    REQUIRE(shown().size() == 1);
    CHECK(shown()[0]->NoteData.EndTime == doctest::Approx(8.25));
    game.UntilPosition(50);
    for (const Modules::UI::UI_PaPonNoteBase* note : shown())
        CHECK(note->KeyType == note->NoteData.Type);
}

TEST_CASE("tools: the lane tool plays a chart by itself, and begins anew with Restart")
{
    InTool game("lanes", "first_steps");
    const auto untilCombo = [&](const char* combo) {
        game.Until("the combo", [&] { return game.TextOf("ui_dance_vos/lblCombo") == combo; });
    };
    game.Read("first_steps: 0 /");
    CHECK_FALSE(game.Sees("ui_login"));
    game.Touch("lane_tool/Auto");
    untilCombo("10");
    game.Touch("lane_tool/Restart");
    game.Read("first_steps: 0 /");
    // A combo of 2 after one of 10 proves the new beginning. Auto is not touched again, so the
    // tool must still be playing by itself.
    untilCombo("2");
}
