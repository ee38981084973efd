#pragma once
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "world/tour/Tour.h"

namespace World {
class LogWatch;
}

/// The part of InGame that must exist before the world and outlast it.
class InGameSetup {
public:
    const std::string& Folder() const { return m_game.Folder(); } // For the test's files. It is removed afterwards.
    bool Logged(std::string_view part) const;
    std::string LastLines() const; // A test that ends by an exception prints them.

protected:
    InGameSetup();
    ~InGameSetup();

    Game m_game;
    std::unique_ptr<World::LogWatch> m_log;
};

/// The whole client on the real content, logged in to a demo world of its own and standing in the main city.
///
///   InGame game("new");
///   game.Touch("ui_world/m_btnMission");
///   game.UntilShown(UIFlag::ui_task);
///   CHECK(game.Sees("activeTaskCtrl/activeGrid/6"));
///
/// World::Finger and World::Tour have the operations. The test fails if an error is logged as unhandled or a request goes
/// unanswered. The residents answer, but do nothing by themselves until GetWorld().SetResidentsActive(true).
class InGame : public InGameSetup, public World::Tour {
public:
    /// The account is "new", "rich" or "richboy". The function may change the world and the player before the login.
    explicit InGame(std::string_view account = "new", const std::function<void(World::Player&)>& prepare = {});
    ~InGame() override;

    /// Returns the unhandled errors and unanswered requests so far, which then no longer fail the test.
    std::vector<std::string> TakeFaults();
    /// Lets the windows unfold and saves the screen as out/tests/NAME.png below the current folder.
    void Picture(std::string_view name);
};
