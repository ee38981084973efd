/*
 * Pins down the exact results of small client helpers: time and colour texts, filtering by key,
 * component lookup by object path, scoped callbacks, collision layers read from a scene, and a
 * reusable string buffer. Each case creates its own Game first and then compares plain values, so
 * a changed separator, rounding or error text fails here. The cases on scopes and on the buffer
 * depend on the order of their steps, since they watch when something is given back.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/app/unused/Help.h"
#include "client/core/scene/LayersManager.h"
#include "client/core/time/GameTime.h"
#include "engine/base/Task.h"
#include "engine/scene/Template.h"

TEST_CASE("durations as text")
{
    Game game;
    // Fractions are cut off, not rounded, so 59.9 stays 59. Negative times show as zero, and hours
    // run on past a day: 360000 / 3600 = 100.
    const std::pair<float, const char*> clocks[] = {
        {3661, "01:01:01"}, {59.9f, "00:00:59"}, {-5, "00:00:00"}, {360'000, "100:00:00"}};
    for (const auto& [seconds, text] : clocks)
        CHECK(GameTime::GetTimeStr(seconds) == text);
    // Here leading units that are zero are left out: 90061 = 86400 + 3600 + 60 + 1 shows a day, 61
    // only minutes and seconds. Zero gives an empty text, not "00".
    const std::pair<i32, const char*> formats[] = {
        {90'061, "1天01:01:01"}, {3600, "01:00:00"}, {61, "01:01"}, {59, "59"}, {5, "05"}, {0, ""}};
    for (const auto& [seconds, text] : formats)
        CHECK(CustomTime(seconds).GetTimeFormat() == text);
}

TEST_CASE("the first of each key, colours as text, and components by path")
{
    Game game;
    const std::vector<std::string> words{"one", "two", "three", "four", "seven"};
    // The keys are the lengths 3, 3, 5, 4, 5, so "two" and "seven" come too late and the order of
    // the rest is kept.
    CHECK(Help::Linq::DistinctBy(words, [](const std::string& word) { return word.size(); }) ==
          std::vector<std::string>{"one", "three", "four"});

    // Half of 255 is 127.5, which rounds up to 128, hex 80. Alpha comes last.
    CHECK(Help::Color::ColorToHex({1, 0.5f, 0, 1}) == "FF8000FF");
    CHECK(Help::Color::HexToColor("FF000080") == engine::Color{1, 0, 0, 128 / 255.0f});
    // Alpha is required, so six digits are refused, as is a digit beyond F.
    CHECK_THROWS(Help::Color::HexToColor("FF0000"));
    CHECK_THROWS(Help::Color::HexToColor("FF0000G0"));

    SceneObject& root = SceneObject::Create("Root");
    SceneObject& button = SceneObject::Create("Button", &SceneObject::Create("Panel", &root));
    // Without the last argument the lookup only searches; with true it adds the missing component
    // to the object at the path.
    CHECK(Help::UI::GetComponent<LayersManager>(&root, "Panel/Button") == nullptr);
    LayersManager* added = Help::UI::GetComponent<LayersManager>(&root, "Panel/Button", true);
    CHECK(added == button.Get<LayersManager>());
    CHECK_THROWS_WITH(Help::UI::GetComponent<LayersManager>(nullptr, "Panel"), " GetComponent obj is null");
    // The path counts from the given object step by step: Button is a grandchild of Root and is
    // not found by its name alone.
    CHECK_THROWS_WITH(Help::UI::GetComponent<LayersManager>(&root, "Button"), "transform  transform is null");

    CHECK(TransformExtend::GetTransformPathOfParent(button) == "Panel/Button");
    CHECK(TransformExtend::GetTransformPathOfParent(*button.Parent()) == "Panel");
    // The topmost object is left out of the paths below it, but its own path is its name.
    CHECK(TransformExtend::GetTransformPathOfParent(root) == "Root");
}

TEST_CASE("a scope's end is told once, also when its task is ended early")
{
    Game game;
    std::string told;
    struct Loader : Owner {
        std::string* m_told;
        Task<> Load()
        {
            const UsingHelper scope([this] { *m_told += "begin "; }, [this] { *m_told += "end"; });
            // The condition never holds, so the task stays suspended inside the scope and only the
            // end of its owner's life can leave it.
            co_await Until([] { return false; });
        }
    };
    auto loader = New<Loader>();
    loader->m_told = &told;
    loader->GetLife().Run(loader->Load());
    CHECK(told == "begin ");
    loader->GetLife().End();
    CHECK(told == "begin end");
}

TEST_CASE("a scene sets what characters collide with")
{
    Game game;
    Instantiate(
        *Template::Parse(R"({"name": "scene", "components": [{"kind": "LayersManager", "collisionLayers": 6, "walkable": 4}]})"));
    CHECK(LayersManager::colLayers() == 6);
    CHECK(LayersManager::walk() == 4);
}

TEST_CASE("a text's memory is lent to one at a time, and not kept when it is large")
{
    using Cache = Help::StringBuilderCache;
    Game game;
    std::string first = Cache::Acquire(400);
    first += "words";
    CHECK(Cache::GetStringAndRelease(std::move(first)) == "words");
    const std::string again = Cache::Acquire(16);
    // The buffer released above comes back emptied but with its old room, though only 16
    // characters were asked for.
    CHECK((again.empty() && again.capacity() >= 400));
    // The kept buffer is still held by the variable above, so a second borrower gets a fresh,
    // smaller one.
    CHECK(Cache::Acquire(16).capacity() < 400);
    // A buffer of 1024 is dropped on release, so the next request starts small again.
    Cache::Release(Cache::Acquire(1024));
    CHECK(Cache::Acquire(16).capacity() < 400);
}
