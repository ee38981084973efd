#pragma once
#include "client/core/scene/GameBehaviour.h"

ENUM(eGameInfoStat, i32, none, first_open, decompress_begin, decompress_50p, decompress_complete, check_update_new_res,
    update_res_begin, download_begin, download_50p, download_end, update_res_complete, account_login, game_login, opencreaterole,
    create_role, role_login)

struct StatInfo {
    std::string deviceIdentifier;
    i32 action = 0;
    i32 roleid = 0;
};

/// Tells the statistics server what an installation does for the first time.
class GameInfoStat : public GameBehaviour {
public:
    static GameInfoStat& instance();

    void SendGameStat(eGameInfoStat stat, i32 roleid); // sends once for each installation, whether or not the request succeeds
    bool CheckIsFirstAction(eGameInfoStat stat); // true the first time
    void PostGameInfoStat(const StatInfo& info);

    static bool isFirstOpenGame(); // true the first time
};
