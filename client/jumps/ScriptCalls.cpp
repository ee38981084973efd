/*
 * Lets C++ call functions that live in script tables, and lets scripts open a window by the
 * address of its template. Has, Show and Holds look their function up anew through ScriptFunction,
 * which yields nil for a missing table or function, so absence becomes false or a tip to the
 * player.
 */
#include "client/jumps/ScriptCalls.h"

#include "client/jumps/ScriptFunction.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/assets/Assets.h"
#include "engine/base/Task.h"
#include "engine/scene/Template.h"
#include "engine/script/ScriptValue.h"
#include "engine/script/Show.h"

namespace {

// Takes the address by value, since the coroutine can outlast the string that the script passed.
Task<> OpenScriptWindow(std::string address)
{
    // Lives in the coroutine's frame, so it lasts through the wait and ends on either branch.
    const Modules::UI::WaitMask mask;
    const Shared<Load<Template>> load = Assets::Begin<Template>(address);
    co_await load;
    if (load->Asset())
        Instantiate(*load->Asset(), &Quovella::QVUIRoot::Singleton().Object());
    else
        Modules::UI::UIMessageMgr::ShowMessageTipsById("Window_LoadFailed");
}

SHOW_TO_SCRIPTS = {
    script::Show<[](const std::string& address) {
        Quovella::QVUIRoot::Singleton().GetLife().Run(OpenScriptWindow(address), TaskHost::UI);
    }>("ScriptWindow.Open"),
};

} // namespace

bool ScriptCalls::Has(std::string_view table, std::string_view function) { return bool(ScriptFunction(table, function)); }

void ScriptCalls::Show(std::string_view window)
{
    if (const ScriptValue show = ScriptFunction(window, "Show"))
        show.Call();
    else
        Modules::UI::UIMessageMgr::ShowSystemUnopenedMsgTip();
}

bool ScriptCalls::Holds(std::string_view table, std::string_view function, std::optional<i32> argument)
{
    const ScriptValue query = ScriptFunction(table, function);
    try {
        // The optional is tested, not its value, so an argument of 0 is still passed.
        return query && (argument ? query.Call<bool>(*argument) : query.Call<bool>());
    } catch (const ScriptError& error) {
        Log::Error("{0}.{1} gave no answer: {2}", table, function, error.what());
        return false;
    }
}
