/*
 * Starts the client and turns the way it ends into an exit code: 0 after a normal run or after
 * printing the script names, 1 after a caught exception.
 */
#include <cstdio>
#include <exception>

#include "client/app/Launch.h"
#include "client/app/script/ScriptNames.h"
#include "client/config/ConfigTable.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/scene/Shutdown.h"
#include "engine/window/Application.h"

int main(int count, char** arguments)
{
    try {
        const std::string_view wish = count > 1 ? arguments[1] : "";
        if (wish == "--script-names") {
            for (const std::string& line : ScriptNames())
                std::puts(line.c_str());
            return 0;
        }
        // The choice is made before Launch, and the normal start follows. Arguments left out
        // become empty strings.
        if (wish == "--tool")
            AuthoringTool::Choose(count > 2 ? arguments[2] : "", count > 3 ? arguments[3] : "");
        Quovella::Launch();
        engine::Application::Run();
    } catch (const config::BrokenTable&) { // the log has said why
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    // Reached after Run has returned; the early returns above go without it.
    engine::Shutdown();
    return 0;
}
