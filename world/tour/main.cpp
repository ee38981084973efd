#include <cstdio>
#include <filesystem>

#include "client/app/Launch.h"
#include "world/tour/Road.h"

// The client, played through in the demo world: tour CONTENT FOLDER. Each station leaves a picture in the folder.

using namespace World;

namespace {

/// What went wrong; empty when the station was reached.
std::string Visit(Tour& tour, const Station& station)
{
    try {
        station.m_steps(tour);
        return {};
    } catch (const std::exception& error) {
        return error.what();
    }
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER\n", arguments[0]);
        return 2;
    }
    try {
        const std::string folder = arguments[2];
        std::filesystem::remove_all(folder);
        DemoWorld world({.m_content = arguments[1], .m_state = folder + "/data/world.json"});
        PrepareClient(world, folder + "/data");
        Quovella::Launch();
        Tour tour(world);
        int reached = 0, missed = 0;
        for (const Station& station : Road()) {
            const std::string error = Visit(tour, station);
            ++(error.empty() ? reached : missed);
            const std::string name = Format("{0:D2}-{1}", reached + missed, station.m_name);
            tour.Frames(station.m_framesToSettle);
            Tour::SavePicture(Format("{0}/{1}.png", folder, name));
            std::printf("%-24s %s%s\n", name.c_str(), station.m_what, error.empty() ? "" : (": NOT REACHED, " + error).c_str());
            std::fflush(stdout);
            tour.Until("the tip to go", [] { return Tour::TextOf(Newcomer::kTip).empty(); });
        }
        std::printf("%d stations reached, %d missed\n", reached, missed);
        return missed == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the tour ends: %s\n", error.what());
        return 1;
    }
}
