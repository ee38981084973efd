#include <cstdio>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/io/Files.h"
#include "engine/window/Application.h"
#include "world/gallery/Gallery.h"

// Pictures and checks layouts: gallery OUT LAYOUT.xml... It runs in the repository's folder and prints a line for each
// fault. With "-" as OUT it only checks. run.py starts it several times side by side.

int main(int count, char** arguments)
{
    namespace fs = std::filesystem;
    if (count < 3) {
        std::fprintf(stderr, "usage: %s OUT LAYOUT.xml...\n", arguments[0]);
        return 2;
    }
    try {
        const std::string out = std::string_view(arguments[1]) == "-" ? "" : arguments[1];
        const fs::path build = fs::read_symlink("/proc/self/exe").parent_path();
        World::Gallery::Options options{{build / "world/content", engine::Assets::BuiltinFolder()}, build / "made/samples", out};
        engine::Files::SetDataFolder("out/gallery/data");
        if (!out.empty())
            engine::Application::Open({});
        World::Gallery gallery(std::move(options));
        for (int i = 2; i < count; ++i)
            gallery.Show(arguments[i]);
        for (const std::string& fault : gallery.Faults())
            std::printf("%s\n", fault.c_str());
        return gallery.Faults().empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::printf("the gallery ends: %s\n", error.what());
        return 2;
    }
}
