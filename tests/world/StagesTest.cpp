/*
 * Loads the demo world's scenery through the asset catalog, as the game would, and checks that it
 * can be used. The fixture links the content into the game's folder, writes and loads a catalog
 * for it, and creates a root under which the stages are put. Most tests then look up places by
 * their path in a stage and ask the navigation mesh for a way there from CrashLandingPos. Others
 * let frames pass and watch an animation, the cameras or the log.
 */
#include <doctest/doctest.h>

#include <filesystem>
#include <sstream>

#include "client/config/room/SceneTables.h"
#include "client/ui/animation/ActionRunner.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Camera.h"
#include "engine/io/Files.h"
#include "engine/motion/Timeline.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/motion/VirtualCamera.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Template.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

using namespace engine;

namespace {

/// The demo world's made scenery, under a root that stands where the game's does.
struct Scenery : Game {
    // Created after the Game base and before the constructor's body, so it can count on a running
    // game.
    SceneObject& m_root = SceneObject::Create("root");

    Scenery()
    {
        // Links spare a copy of the content. They have to stand before the catalog is made from
        // this folder.
        for (const std::string folder :
            {"config", "model", "effect", "image", "english", "camera_rig", "main", "ui_travel_world"})
            std::filesystem::create_directory_symlink(DemoContent::Folder() + "/" + folder, Folder() + "/" + folder);
        Files::Write(Folder() + "/catalog.json", World::ContentCatalog(Folder()));
        const auto catalog = Assets::LoadCatalog(Folder() + "/catalog.json");
        REQUIRE(Until([&] { return catalog->IsDone(); }));
        DemoContent::LoadTables();
        m_root.SetPosition({200, 0, 0});
    }

    template <class T>
    Shared<const T> Loaded(const std::string& address)
    {
        // Addresses are put together from names in the tables, so capitals are evened out here.
        const auto load = Assets::Begin<T>(ToLower(address));
        REQUIRE(Until([&] { return load->IsDone(); }));
        REQUIRE_MESSAGE(load->Asset(), address);
        return load->Asset();
    }

    // Loads the template, waiting until it is there, and places a copy under the given parent, or
    // under the root if there is none. The copy stays until it is destroyed.
    SceneObject& Put(const std::string& address, SceneObject* parent = nullptr)
    {
        return Instantiate(*Loaded<Template>(address), parent ? parent : &m_root);
    }

    // A missing child ends the test case and names its path, so callers can use the reference
    // without a check.
    static SceneObject& At(const SceneObject& stage, const std::string& path)
    {
        REQUIRE_MESSAGE(stage.Child(path), path);
        return *stage.Child(path);
    }

    // A way counts only if it is complete and its last corner lies within 0.3 of the goal; one
    // that ends further beside it does not. The start is the stage's own CrashLandingPos, so a
    // stage without one ends the test case.
    static bool Leads(const SceneObject& stage, const Vec3& to)
    {
        const NavMeshPath path = NavMesh::FindPath(At(stage, "CrashLandingPos").Position(), to);
        return path.m_status == PathStatus::Complete && glm::distance(path.m_corners.back(), to) < 0.3f;
    }
};

} // namespace

TEST_CASE_FIXTURE(Scenery, "in each room a player can walk from every spawn point to every seat")
{
    for (const auto& [id, folder] : {std::pair(10001u, "stage"), {80001u, "stage@worldwide"}, {90001u, "stage@worldwide"}}) {
        const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(id);
        const std::string name(scene->f_Resources);
        CAPTURE(name);
        SceneObject& stage = Put(Format("model@{0}@{1}", folder, name));
        // Brackets and commas become spaces, so "[1,0,2],[3,0,4]" is read as two points of three
        // numbers. The loop ends when no full point is left.
        std::istringstream points(Replace(Replace(Replace(scene->f_Coordinates, "[", " "), "]", " "), ",", " "));
        // The table's points are relative to the stage, which stands where the root does, at x =
        // 200.
        for (Vec3 point; points >> point.x >> point.y >> point.z;)
            CHECK(Leads(stage, m_root.Position() + point));
        for (SceneObject* seat : At(stage, "Chair").Children()) {
            CAPTURE(seat->Name());
            CHECK(Leads(stage, At(*seat, "MovePoint").Position()));
            // A seat is named by its number, which is also its key in the table. The piece of
            // furniture given there has to stand less than 1 from the seat.
            const auto row = Config_t_scene_interaction::Singleton().GetConfig(id, static_cast<u8>(std::stoi(seat->Name())));
            CHECK(glm::distance(At(stage, Format("{0}/{1}", name, row->f_FurnitureName)).Position(), seat->Position()) < 1);
        }
        // The next room is put in the same place, so this one has to go first, or its ground could
        // lend the other a way.
        Destroy(&stage);
        Frames(1);
    }
    CHECK(TakeLog().empty());
}

TEST_CASE_FIXTURE(Scenery, "the town's hot spring is entered by a link, and its fishing spot can be reached")
{
    SceneObject& town = Put("model@stage@worldwide@japanstage");
    const NavMeshPath path = NavMesh::FindPath(At(town, "CrashLandingPos").Position(), At(town, "Steam").Position());
    CHECK(path.m_status == PathStatus::Complete);
    // Exactly one link on the way shows that the spring cannot be entered by walking alone.
    CHECK(path.m_linkStarts.size() == 1);
    const SceneObject& area = At(Put("ui_travel_world@japannpcpos", &At(town, "NpcPos")), "FishingPos/AreaRoot/1");
    // The spot to stand on lies 5 behind the area, against the direction in which it faces.
    CHECK(Leads(town, area.Position() - area.Forward() * 5.f));
}

TEST_CASE_FIXTURE(Scenery, "the beach's dance floor and pier can be reached, and its treasure lies in the water")
{
    SceneObject& beach = Put("model@stage@worldwide@hawaiistage");
    for (SceneObject* place : At(beach, "DancePos").Children())
        CHECK(Leads(beach, place->Position()));
    const SceneObject& area = At(Put("ui_travel_world@hawaiinpcpos", &At(beach, "NpcPos")), "FishingPos/PosRoot/1");
    CHECK(Leads(beach, area.Position() - area.Forward() * 5.f));

    // Each bound is a plane that faces the water, and a place is in the water if it lies in front
    // of all of them. With a bound at x = 0 facing along x, a place at x = 3 gives 3 and is
    // inside, one at x = -1 gives -1 and is outside.
    const auto isInWater = [&](const SceneObject* place) {
        return std::ranges::all_of(At(beach, "SwimArea").Children(),
            [&](const SceneObject* bound) { return glm::dot(place->Position() - bound->Position(), bound->Forward()) > 0; });
    };
    CHECK(std::ranges::all_of(At(beach, "BoxPos").Children(), isInWater));
    // The counterexample matters: if SwimArea had no bounds, all_of would hold for any place, and
    // this check would fail.
    CHECK_FALSE(isInWater(&At(beach, "CrashLandingPos")));
}

TEST_CASE_FIXTURE(Scenery, "the courtyard's spirits stand where the player can walk")
{
    SceneObject& yard = Put("model@stage@courtyard@courtyardexternal");
    for (SceneObject* place : At(yard, "InitPos").Children())
        CHECK_MESSAGE(Leads(yard, place->Position()), place->Name());
}

TEST_CASE_FIXTURE(Scenery, "a building of the map bounces and comes to rest")
{
    for (const char* name : {"worldmap2", "worldmap2_2"}) {
        SceneObject& hall = At(Put(Format("model@stage@{0}", name)), "City/Buildings/DanceHall");
        auto& runner = *hall.Get<UIAnimation::Actions::ActionRunner>();
        REQUIRE(runner.Run());
        // The stretch has to show after three frames. After fifteen more, the runner must have
        // stopped by itself with the height back at 1.
        Frames(3);
        CHECK(hall.LocalScale().y > 1.05f);
        Frames(15);
        CHECK(runner.Status() == UIAnimation::Actions::ActionRunner::RunnerStatus::Stop);
        CHECK(hall.LocalScale().y == doctest::Approx(1));
    }
    CHECK(TakeLog().empty());
}

TEST_CASE_FIXTURE(Scenery, "the dance's cameras keep the dancer in view all through their timeline")
{
    const Shared<const Timeline> timeline = Loaded<Timeline>("main@timeline@default1");
    SceneObject& camera = SceneObject::Create("camera");
    camera.Add<Camera>();
    camera.Add<CameraBrain>();
    TimelinePlayer& player = camera.Add<TimelinePlayer>();
    player.SetTimeline(timeline);
    player.Bind(timeline->tracks.at(0).name, &camera);
    // Each clip of the camera track is named after the rig that films it. All rigs follow the
    // root, which stands in for the dancer.
    for (const Timeline::Clip& shot : timeline->tracks.at(0).clips) {
        VirtualCamera* rig = Put("camera_rig@default1@" + shot.name).Get<VirtualCamera>();
        rig->m_follow = &m_root;
        player.BindShot(shot.name, rig);
    }
    player.Play();
    // A cosine: 1 means looking straight at the dancer, and the smallest value kept belongs to the
    // widest angle. The limit of 6 degrees is a cosine of about 0.9945.
    float worst = 1;
    // Runs a second past the end, so the view after the last shot is checked too.
    for (float time = 0; time < timeline->length + 1; time += 0.1f) {
        Frame(0.1);
        worst =
            std::min(worst, glm::dot(camera.Forward(), glm::normalize(m_root.Position() + Vec3(0, 1.2f, 0) - camera.Position())));
    }
    CHECK(glm::degrees(std::acos(worst)) < 6);
}

TEST_CASE_FIXTURE(Scenery, "every effect and every stage of the dance loads and plays without a complaint")
{
    const std::filesystem::path content = DemoContent::Folder();
    // The address is the path below the content folder without its ending: effect/a/b.json becomes
    // effect@a@b.
    for (const auto& file : std::filesystem::recursive_directory_iterator(content / "effect"))
        if (file.path().extension() == ".json")
            Put(Replace(file.path().lexically_relative(content).replace_extension().string(), "/", "@"));
    for (const int kind : {2, 100})
        for (const Row<Item_t_scene>& scene : Config_t_scene::Singleton().GetRoomDatasByType(kind))
            if (scene->f_SceneID != 0)
                Put(Format("model@stage@{0}", scene->f_Resources));
    // Everything put so far plays at once for these frames, so complaints from loading and from
    // playing end up in the same log.
    Frames(10);
    // Fails once for each line and goes on, so one run shows all complaints.
    for (const std::string& line : TakeLog())
        FAIL_CHECK(line);
}
