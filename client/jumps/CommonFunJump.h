#pragma once
#include "client/core/Singleton.h"
#include "client/jumps/QVFuncJumpHelper.h"

enum class UIFlag : int;
namespace Modules::UI {
class UIWndBase;
}

/// What "go" buttons call with the numbers of their tables.
class CommonFunJump : public CSingleton<CommonFunJump> {
public:
    u32 guideGrowthTagIndex = 0; // The group that the growth guide shows; 0 is the first.

    static void FunctionJump(i32 funIndex);
    /// A trace id without a jump goes to the scripts.
    static void FunWndSkip(u32 traceID, UIFlag preID = {}, UIFlag hideID = {});
    // They return false if the quest's function is still closed.
    static bool QuestJump(EQuest_Complete_Type questType) { return QVFuncJumpHelper::Jump(questType); }
    static bool SevenDaysJump(EQuest_Complete_Type questType) { return QuestJump(questType); }
    static bool StarLightJump(EQuest_Complete_Type questType) { return QuestJump(questType); }

    static Modules::UI::UIWndBase* GetCurrentRoomUIWnd(); // Null outside a room.
    /// Closes a window with a scene of its own. The room's window comes back, and so does the list that led to the scene.
    static void CloseScene(Modules::UI::UIWndBase& window);
    static void OpenMarrayLobby(UIFlag preUI, UIFlag hideUI);
};
