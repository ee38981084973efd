#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"

/// Each test begins with one: it ends every singleton of the test before it, keeps the log's lines and gives the
/// client an empty data folder.
class Game {
public:
    Game();
    ~Game();

    void Frame(double seconds); // one frame that long after the last
    void Frames(int count)
    {
        while (count-- > 0)
            Frame(1.0 / 30);
    }

    /// Runs frames until the condition holds; false after so many real seconds.
    template <class F>
    bool Until(const F& condition, double seconds = 10);

    bool Logged(std::string_view part) const { return LogCount(part) > 0; }
    int LogCount(std::string_view part) const;
    std::vector<std::string> TakeLog();

    /// A folder for files of the test; it goes with the test.
    const std::string& Folder() const { return m_folder; }

private:
    static double Now();
    static void Rest();

    std::string m_folder;
};

template <class F>
bool Game::Until(const F& condition, double seconds)
{
    for (const double end = Now() + seconds; !condition();) {
        if (Now() > end)
            return false;
        Frame(1.0 / 30);
        Rest();
    }
    return true;
}
