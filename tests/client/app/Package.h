#pragma once
#include <string>

#include "tests/Game.h"

/// Lets a server of the test be all the client's servers while it stands, trusted without signatures.
/// Before the client first asks for them.
class Package {
public:
    Package(const Game& game, const std::string& server, const std::string& type = "demo_cn",
        const std::string& path = "/update.json");
    ~Package();
    Package(const Package&) = delete;
};
