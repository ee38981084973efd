#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

// Two small tables that ship with the program, readable before there is a catalog.

/// The text of the file that an environment variable puts in a built-in setting's place; none when it names none.
/// An error when the file cannot be read.
std::optional<std::string> ReadFileNamedBy(const char* variable);

struct Item_t_qv_game_config {
    bool IsOpenNoviceGuide = false; // a switch is on when its value is exactly 1
    bool IsOpenVoskSDK = false; // login, payment and sharing go through the platform
    u32 PackageID = 0;
    bool IsShowNetworkLog = false;
    bool IsShowFPS = false;
    bool EditorLanIsCN = false;
    bool IsLoadLocalAsset = false;
    FIELDS(IsOpenNoviceGuide, IsOpenVoskSDK, PackageID, IsShowNetworkLog, IsShowFPS, EditorLanIsCN, IsLoadLocalAsset)
};

/// Switches and the number of this package, one on each line behind its name. Only the order of the lines counts.
struct Config_t_qv_game_config : Item_t_qv_game_config, CSingleton<Config_t_qv_game_config> {
    Config_t_qv_game_config();
    explicit Config_t_qv_game_config(std::string_view text);
};

struct Item_t_package_config {
    u32 f_id = 0;
    std::string f_type;
    std::string f_packageName;
    std::string f_assetPath; // of the update information, on the data server
    std::string f_ftpServer; // the data server
    std::string f_photoServer;
    std::string f_facebookPage;
    std::string f_facebookShareUrl;
    std::string f_facebookShareImage;
    std::string f_analyticsKey;
    std::string f_statServer;
    FIELDS(f_id, f_type, f_packageName, f_assetPath, f_ftpServer, f_photoServer, f_facebookPage, f_facebookShareUrl,
        f_facebookShareImage, f_analyticsKey, f_statServer)
};

/// The packages, each with its servers.
struct Config_t_package_config : CSingleton<Config_t_package_config> {
    std::vector<Item_t_package_config> Array;

    static bool IsOwn(); // false for packages that lead to somebody else's servers

    Config_t_package_config();
    explicit Config_t_package_config(std::string_view text);
};
