#include <cstdio>
#include <exception>

#include "client/app/Launch.h"
#include "client/config/ConfigTable.h"
#include "engine/base/Singleton.h"
#include "engine/window/Application.h"

int main()
{
    try {
        Quovella::Launch();
        engine::Application::Run();
    } catch (const config::BrokenTable&) { // the log has said why
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    engine::Singletons::EndAll();
    return 0;
}
