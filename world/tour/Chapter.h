#pragma once
#include "world/tour/Tour.h"

namespace World {

/// A station is reached when its steps end without an error, an unhandled error in the log or an unanswered request.
struct Station {
    const char* m_name;
    const char* m_what;
    std::function<void(Tour&)> m_steps;
    bool m_beginsInCity = false; // It needs no earlier station, so the torture can resume here.
    int m_framesToSettle = 15; // Its picture is taken after these frames, when windows have unfolded.
};

/// About ten stations, played in a process of their own. A chapter registers itself, in a file below world/tour/chapters:
///
///   const std::vector<Station> kBagStations = {
///       {"open", "the bag shows her clothes", [](Tour& tour) { tour.Open(UIFlag::ui_bag); }},
///   };
///   const Chapter kBagChapter("bag", "rich", kBagStations);
class Chapter {
public:
    enum Kind { kPlain, kWithGuest, kInTool, kInRealTime, kAtLogin };

    /// The chapter begins in the game on this prepared account. With an empty one it begins at the client's first frame.
    Chapter(std::string name, std::string account, std::vector<Station> stations, Kind kind = kPlain);
    Chapter(const Chapter&) = delete;

    /// Those that begin at the first frame come first; the others follow by name.
    static std::vector<const Chapter*> All();
    /// Those of one player in the game, which the torture and the monkey play. Those with a guest meet no load or request of
    /// their own, an authoring tool has no way back to the city, real time takes too long, and the login screen
    /// stays silent when its notice cannot be fetched.
    static std::vector<const Chapter*> Plain();

    const std::string m_name;
    const std::string m_account;
    const std::vector<Station> m_stations;
    const Kind m_kind;
};

} // namespace World
