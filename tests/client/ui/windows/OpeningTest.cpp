/*
 * Runs a whole game and checks what reaches the screen when pages open: their pictures, and how
 * many cameras draw a scene. The cases open pages through UIManager or the game's own helper, let
 * frames pass until the page is active, and then count the cameras that have no target. Where a
 * case goes through single pages, it closes one before it opens the next, since a page left open
 * would add to the count.
 */
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UITexture.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"

using Modules::UI::UIManager;

TEST_CASE("a page appears with all pictures that its layout names")
{
    InGame game("rich");
    for (const UIFlag page :
        {UIFlag::ui_bag, UIFlag::ui_task, UIFlag::ui_personal_info_new, UIFlag::ui_rank, UIFlag::ui_aquarium}) {
        CAPTURE(NameOf(page));
        UIManager::Open(page);
        game.Until("the page", [&] { return UIManager::GetUIWnd(page) && UIManager::GetUIWnd(page)->Object().IsActive(); });
        for (const UITexture* picture : UIManager::GetUIWnd(page)->Object().AllBelow<UITexture>()) {
            CAPTURE(picture->Object().Path());
            // A picture without a name has nothing to load and passes; one with a name must have
            // its texture by now.
            CHECK((picture->m_textureName.empty() || picture->MainTexture()));
        }
        game.AwaitAnswer();
        UIManager::HideUIWnd(page);
        game.Wait(1);
    }
}

/// The cameras that draw to the screen, without that of the interface.
static auto ScenesInSight()
{
    // The interface's own camera has no target either, so it is taken off: with one scene in sight
    // the sum is 2 - 1 = 1.
    return std::ranges::count_if(Camera::All(), [](const Camera* camera) { return !camera->Target(); }) - 1;
}

TEST_CASE("the city's map stays in sight until the page that it opens stands with its scene")
{
    InGame game("rich");
    World::OpenMap(game);
    for (const UIFlag page : {UIFlag::ui_rank, UIFlag::ui_wishingwell, UIFlag::ui_baby_house, UIFlag::ui_lovetree}) {
        CAPTURE(NameOf(page));
        game.Frames(2);
        UIManager::Open(page);
        game.Until("the page", [&] {
            // Checked inside the condition, so that it holds at each poll while the page loads: a
            // gap without a scene fails with 0, an overlap of two with 2.
            CHECK(ScenesInSight() == 1);
            return UIManager::GetUIWnd(page) && UIManager::GetUIWnd(page)->Object().IsActive();
        });
        CHECK(!InGame::Sees("ui_world_map"));
        game.AwaitAnswer();
        UIManager::HideUIWnd(page);
        CHECK(InGame::Sees("ui_world_map"));
    }
}

TEST_CASE("of two pages that open at once only the upper one's scene is drawn")
{
    for (const auto& [one, other] : {std::pair(UIFlag::ui_wishingwell, UIFlag::ui_rank), {UIFlag::ui_baby_house, UIFlag::ui_rank},
             {UIFlag::ui_rank, UIFlag::ui_lovetree}}) {
        CAPTURE(NameOf(one));
        InGame game("rich");
        UIManager::Open(one);
        UIManager::Open(other);
        game.Wait(2);
        CHECK(ScenesInSight() == 1);
        // The case does not lay down which page ends up above. The active one is taken for the
        // upper, and closing it must bring back the other.
        const bool isOneAbove = UIManager::GetUIWnd(one)->Object().IsActive();
        UIManager::HideUIWnd(isOneAbove ? one : other);
        game.Frames(2);
        CHECK(UIManager::GetUIWnd(isOneAbove ? other : one)->Object().IsActive());
        CHECK(ScenesInSight() == 1);
    }
}

TEST_CASE("a page that is closed and opened again in one frame has its scene")
{
    InGame game("rich");
    for (const UIFlag page : {UIFlag::ui_rank, UIFlag::ui_wishingwell, UIFlag::ui_baby_house, UIFlag::ui_lovetree}) {
        CAPTURE(NameOf(page));
        game.Open(page);
        // No frame is let pass before the page is asked for again, so what the closing leaves
        // behind meets the new opening.
        UIManager::HideUIWnd(page);
        game.Open(page);
        game.Wait(1);
        CHECK(ScenesInSight() == 1);
        UIManager::HideUIWnd(page);
    }
}
