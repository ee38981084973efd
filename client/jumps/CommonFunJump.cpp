/*
 * Turns table numbers into jumps and handles the way back from windows with scenes of their own.
 * Trace ids are looked up through QVFuncJumpHelper first.
 */
#include "client/jumps/CommonFunJump.h"

#include "client/core/app/AppHooks.h"
#include "client/jumps/ScriptFunction.h"
#include "client/ui/windows/UIManager.h"

using Modules::UI::UIManager;

void CommonFunJump::FunctionJump(i32 funIndex)
{
    // A negative index becomes a large u32 that the table does not list, so it leads to None.
    QVFuncJumpHelper::Jump(QVFuncJumpHelper::GetJumpType(static_cast<u32>(funIndex)));
}

void CommonFunJump::FunWndSkip(u32 traceID, UIFlag preID, UIFlag hideID)
{
    // Trace 23, for example, is not in the table and goes to the scripts.
    if (const QVFuncJumpType target = QVFuncJumpHelper::GetJumpType(traceID); target != QVFuncJumpType::None)
        QVFuncJumpHelper::Jump(target);
    else if (const ScriptValue skip = ScriptFunction("ScriptGUIManager", "FunWndSkip"))
        skip.Call(traceID, preID, hideID);
    else
        Log::Error("trace {0} leads nowhere: the scripts have no ScriptGUIManager.FunWndSkip", traceID);
}

Modules::UI::UIWndBase* CommonFunJump::GetCurrentRoomUIWnd()
{
    using enum UIFlag;
    for (const UIFlag id : {ui_waite_room, ui_spirit, ui_dance_regiment, ui_marry_room, ui_japan, ui_hawaii, ui_yacht_partyroom})
        if (Modules::UI::UIWndBase* window = UIManager::GetUIWnd(id))
            return window;
    return nullptr;
}

void CommonFunJump::CloseScene(Modules::UI::UIWndBase& window)
{
    // Read before Close, which may end the window's life.
    const UIFlag previous = window.PreUIID();
    window.Close();
    // The task list is reopened in either case, the other two only if no room window is open after
    // the closing.
    if (previous == UIFlag::ui_task ||
        (!GetCurrentRoomUIWnd() && (previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_newflash)))
        UIManager::Open(previous);
}

void CommonFunJump::OpenMarrayLobby(UIFlag preUI, UIFlag hideUI)
{
    // Opening through UIManager bypasses Jump, so the hook is asked here.
    if (!AppHooks::RefusesJump(QVFuncJumpType::WndMarryLobbyRoom))
        UIManager::Open(UIFlag::ui_marry_lobby, {.hides = hideUI, .previous = preUI});
}
