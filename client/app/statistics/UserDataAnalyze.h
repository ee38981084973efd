#pragma once
#include "client/core/Core.h"

namespace Quovella {

/// Tells the statistics server how far a new player comes: each step once, and only in the first run of an installation.
class UserDataAnalyze {
public:
    CLASS_ENUM(ActionType, i32, Min, FirstOpen, LoadCatalog_Main, LoadCatalog_Art, LoadCatalog_Music, LoginWndOpen, ClickLoginBtn,
        VoskSDKLogin, CreateRole_StartLoadStage, CreateRole_LoadStageComplete, CreateRole_SelectSex, CreateRole_ClickCreateRole,
        LoadMainCityStage_Start, LoadMainCityStage_Finished, EnterMainCity, StartNoviceGuide, NoviceGuide_EnterStarlight,
        NoviceGuide_StarlightStartGuide, NoviceGuide_StarlightEndGuide, NoviceGuide_StarlightStartDance,
        NoviceGuide_StarlightEndDance, NoviceGuide_StarlightEndDance_ClickBackInCity, Max)
    CLASS_ENUM(PhoneType, i32, None, Android, IOS)

    static void TryMark(ActionType action);
    static void TryMaskAtGuiding(ActionType action); // only while the novice guide runs

    static bool IsFirstLogin(); // this is the installation's first run
    static bool IsValid(); // also false if no statistics server is configured
    static const std::string& Url();

    static PhoneType Phone();
    static std::string DeviceID();
    static std::string FormatDeviceID(std::string_view old); // an empty one stays empty
    static std::string ComputeHash(std::string_view buffer); // the same

private:
    static void RealMark(ActionType action);
};

} // namespace Quovella
