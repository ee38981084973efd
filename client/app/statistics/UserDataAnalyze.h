#pragma once
#include "client/core/Core.h"

/// How far a new player came, told once for each installation.
class UserDataAnalyze {
public:
    CLASS_ENUM(ActionType, i32, Min, FirstOpen, LoadCatalog_Main, LoadCatalog_Art, LoadCatalog_Music, LoginWndOpen, ClickLoginBtn,
               VoskSDKLogin, CreateRole_StartLoadStage, CreateRole_LoadStageComplete, CreateRole_SelectSex, CreateRole_ClickCreateRole,
               LoadMainCityStage_Start, LoadMainCityStage_Finished, EnterMainCity, StartNoviceGuide, NoviceGuide_EnterStarlight,
               NoviceGuide_StarlightStartGuide, NoviceGuide_StarlightEndGuide, NoviceGuide_StarlightStartDance,
               NoviceGuide_StarlightEndDance, NoviceGuide_StarlightEndDance_ClickBackInCity, Max)

    static void TryMark(ActionType) {}                         // the posts come here
};
