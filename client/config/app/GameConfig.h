/*
 * Holds switches and the fixed words and numbers for talking to the platform's bridge. Two
 * switches are read from the built-in config table at each call; the rest are compile-time
 * constants. The bridge knows the words by their text, so a changed spelling breaks the call even
 * though the client still compiles.
 */
#pragma once
#include "client/config/app/StartupTables.h"

/// Switches of this package, and the words that the platform's bridge understands.
struct GameConfig {
    static bool OpenVoskSDK() { return Config_t_qv_game_config::Singleton().IsOpenVoskSDK; }
    static bool OpenNoviceGuide() { return Config_t_qv_game_config::Singleton().IsOpenNoviceGuide; }
    static constexpr bool OpenSkipNoviceGUI = false;

    static constexpr std::string_view BridgeClassName = "zod.eduvirod.adarav.OVEZovedod";
    static constexpr std::string_view Fun_SDKLogin = "login";
    static constexpr std::string_view Res_SDKLoginFailed = "loginFailed";
    static constexpr std::string_view Fun_SDKLogout = "logout";
    static constexpr std::string_view Res_SDKLogoutSucc = "logoutSucc";
    static constexpr std::string_view Res_SDKLogoutFailed = "logoutFailed";
    static constexpr std::string_view Fun_SDKReconnect = "reConnect";
    // These two are texts, not bools, so an answer has to be compared as a string.
    static constexpr std::string_view Res_SDKCancle = "false";
    static constexpr std::string_view Res_SDKSure = "true";
    static constexpr std::string_view Fun_SDKPay = "pay";
    // The value is what counts for the bridge; the constant's own name may differ from it, as
    // here.
    static constexpr std::string_view Fun_SDKAddQQGrounp = "addQQun";
    static constexpr std::string_view Fun_SDKSendUserInfo = "setUserInfo";
    static constexpr std::string_view Fun_SDKGetLocationInfo = "getLocation";
    static constexpr std::string_view Fun_SDKGetDeviceId = "getDeviceId";
    static constexpr std::string_view Fun_CheckPermission = "checkPermission";
    static constexpr std::string_view Fun_GetPermission = "getPermission";
    static constexpr std::string_view Fun_CopyToClipBoard = "copyToClipboard";
    static constexpr std::string_view Fun_Share = "share";

    // What a report about the player is about.
    static constexpr i32 Event_EnterGame = 0;
    // The numbers are written out so that a reordering of the lines cannot change them.
    static constexpr i32 Event_CreateRole = 1;
    static constexpr i32 Event_RoleUpgrade = 2;
    static constexpr i32 Event_ExitGame = 3;
    static constexpr i32 Event_PayStatis = 4;

    // Both enums start at 1, so a zero value matches none of their members.
    CLASS_ENUM(Permissions, i32, ACCESS_FINE_LOCATION = 1, WRITE_EXTERNAL_STORAGE = 2, CAMERA = 3, RECORD_AUDIO = 4,
        READ_PHONE_STATE = 5)
    CLASS_ENUM(ShareType, i32, SHARE_LINK = 1, SHARE_IMAGE = 2, SHARE_VIDEO = 3)
};
