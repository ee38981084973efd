/*
 * Opens pairs of windows back to back and compares the depths of their active panels. The two
 * ranges must not overlap, but either window may be the upper one. One pair is tried in both
 * orders.
 */
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIPanel.h"
#include "tests/InGame.h"

TEST_CASE("Two windows that open in the same frame do not mix their panels")
{
    using Modules::UI::UIManager;
    const auto depthsOf = [](UIFlag window) {
        std::set<int> depths;
        for (const UIPanel* panel : UIPanel::Below(Ref(UIManager::GetUIWnd(window))->Object(), Inactive::Skip))
            depths.insert(panel->m_depth);
        // An empty set would make the begin() and rbegin() below invalid to read.
        REQUIRE(!depths.empty());
        return depths;
    };
    InGame game("rich");
    for (const auto& [one, other] : {std::pair(UIFlag::ui_society, UIFlag::ui_music_player),
             {UIFlag::ui_music_player, UIFlag::ui_society}, {UIFlag::ui_society, UIFlag::ui_service}}) {
        UIManager::Open(one);
        UIManager::Open(other);
        game.UntilShown(one);
        game.UntilShown(other);
        const std::set<int> first = depthsOf(one), second = depthsOf(other);
        // The sets are sorted, so comparing the highest of one with the lowest of the other is
        // enough: {3, 4} and {5, 9} pass, {3, 6} and {5, 9} do not.
        CHECK((*first.rbegin() < *second.begin() || *second.rbegin() < *first.begin()));
        UIManager::HideUIWnd({one, other});
        game.Frames(30);
    }
}
