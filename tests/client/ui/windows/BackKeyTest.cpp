/*
 * Opens lists and panels on top of windows and checks what the back key or a touch closes. The
 * back key must take the popup first and the window on the second press; a touch may close the
 * list but never its window.
 */
#include "client/core/UIFlag.h"
#include "tests/InGame.h"

TEST_CASE("the back key closes what has popped up last, and leaves its window open")
{
    struct Case {
        UIFlag m_window;
        std::string m_opener, m_popup;
    };
    // The opener is a path inside the window, and the popup is looked for by its name alone.
    const Case cases[] = {
        {UIFlag::ui_personal_info_new, "m_head", "m_ChangePanel"},
        {UIFlag::ui_friend_filtrate, "m_ViewSex", "m_choiceList"},
        {UIFlag::ui_select_room, "m_AllModeBtn", "m_modeList"},
        {UIFlag::ui_spirit_cultivate, "m_skills/cellSkills1/btnInfo", "m_skillShield"},
    };
    InGame game("rich");
    for (const Case& each : cases) {
        CAPTURE(each.m_popup);
        game.Open(each.m_window);
        const std::string window(TextOf(each.m_window));
        game.Touch(Format("{0}/{1}", window, each.m_opener));
        game.Until(each.m_popup, [&] { return InGame::Sees(each.m_popup); });
        game.HoldKey("Escape");
        game.Wait(0.5);
        CHECK_FALSE(InGame::Sees(each.m_popup));
        // One press must not close both, so the window is checked before the key is held again.
        CHECK(InGame::Sees(window));
        game.HoldKey("Escape");
        game.UntilGone(window);
    }
}

TEST_CASE("a finger that misses the choices of an open list leaves it open, and one beside the list closes it")
{
    InGame game("rich");
    game.Open(UIFlag::ui_select_room);
    game.Touch("m_AllModeBtn");
    // Find comes before Seek, whose result is dereferenced without a check.
    game.Find("m_SimpAllModeArray0");
    constexpr float kToTheEdge = 26; // from the middle of the first choice to the panel above it
    const Vec2 choice = InGame::PlaceOf(*InGame::Seek("m_SimpAllModeArray0"));
    game.Touch(choice + Vec2(0, kToTheEdge));
    CHECK(InGame::Sees("m_modeList"));
    // The point is mirrored across the middle of the screen at the same height, which misses the
    // list because it does not lie in the middle.
    game.Touch(Vec2(InGame::kScreen.x - choice.x, choice.y));
    CHECK_FALSE(InGame::Sees("m_modeList"));
    CHECK(InGame::Sees("ui_select_room"));
}
