/*
 * Tests the Lua host: modules loaded by name from assets, a C++ function replaced by a script,
 * components whose life a Lua table shares, and helpers called from either side. Host loads the
 * given texts as assets and waits for the start, so modules can be asked for as soon as it is
 * built. Scripts leave their traces in globals and in the log, where the checks read them.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

#include "client/app/script/LuaComponentLoader.h"
#include "client/app/script/LuaHelper.h"
#include "client/app/script/ScriptManager.h"
#include "client/core/events/QVGameEvent.h"

namespace {

using Texts = std::vector<std::pair<std::string, std::string>>;

/// A host with the given modules as assets.
struct Host {
    explicit Host(const Texts& modules)
    {
        Content content(m_game.Folder());
        for (const auto& [name, text] : modules)
            content.Add("lua@" + name, AssetKind::Text, "lua/" + name + ".lua.txt", text, {"lua"});
        content.Load();
        ScriptManager::Singleton().Initialize(m_life([this] { ++m_starts; }));
        REQUIRE(m_game.Until([&] { return m_starts == 1; }));
    }
    std::string Global(std::string_view name) { return ScriptManager::Singleton().LuaEnv()->Global(name).As<std::string>(); }

    // Members end in reverse order, so the lifetime of the callbacks goes before the game does.
    Game m_game;
    Lifetime m_life;
    int m_starts = 0;
};

} // namespace

TEST_CASE("the script host runs modules by name, and starts once")
{
    // Main adds an 'x' each time it runs, so a single 'x' proves one run for three requests. Empty
    // sets no table of its own name, and Broken is a syntax error.
    Host host(Texts{{"Main", "runs = (runs or '') .. 'x' Main = {value = 3}"}, {"Empty", ""}, {"Broken", "x ="}});
    ScriptManager& scripts = ScriptManager::Singleton();
    CHECK(scripts.GetLuaTable("Main").Get("value").As<int>() == 3);
    scripts.LoadLuaTable("Main");
    CHECK(scripts.GetLuaTable("Main"));
    CHECK(host.Global("runs") == "x");
    CHECK(!scripts.GetLuaTable("Empty"));
    CHECK(!scripts.GetLuaTable(""));
    CHECK(host.m_game.Logged("string.IsNullOrEmpty(name)"));
    CHECK_THROWS_WITH_AS(scripts.LoadLuaTable("Broken"), doctest::Contains("Broken:1:"), ScriptError);
    CHECK_THROWS_WITH_AS(scripts.GetLuaTable("Missing"), doctest::Contains("module 'Missing' not found"), ScriptError);
    CHECK(host.m_game.Logged("Lua file is not exist, name Missing.lua"));
    CHECK(host.m_game.Logged("Load lua failed: Missing.lua"));
    CHECK_THROWS_AS(scripts.LoadLuaTable("') os.time('"), ScriptError); // a name is no code

    // A second call must not report a start again; the frames give a late callback time to show
    // itself.
    scripts.Initialize(host.m_life([&] { ++host.m_starts; })); // the next login
    host.m_game.Frames(10);
    CHECK(host.m_starts == 1);

    scripts.Dispose();
    // After Dispose, Singleton() gives another manager that has not been initialized, so even
    // 'Main' cannot be loaded.
    CHECK(&ScriptManager::Singleton() != &scripts);
    CHECK_THROWS_AS(ScriptManager::Singleton().LoadLuaTable("Main"), ScriptError);
    CHECK(host.m_game.Logged("m_asset == null"));
}

TEST_CASE("the hot-fix test is silent when scripts replace it")
{
    Game game;
    // 'shown' is set before the error, so it proves that the function was reached. The error ends
    // in the log and does not reach the caller.
    ScriptManager::Singleton().LuaEnv()->Run(
        "GameHelper = {ShowHotfixError = function() shown = 'yes' error('oh') end}", "patch");
    ScriptManager::TestLuaHotfix();
    CHECK(game.Logged("Lua hotfix failed."));
    CHECK(game.Logged("oh"));
    CHECK(ScriptManager::Singleton().LuaEnv()->Global("shown"));
    game.TakeLog();
    // The replacement does nothing, so an empty log shows that the C++ body did not run.
    ScriptManager::Singleton().LuaEnv()->Run("hotfix('ScriptManager.TestLuaHotfix', function() end)", "patch");
    ScriptManager::TestLuaHotfix();
    CHECK(game.TakeLog().empty());
}

TEST_CASE("a script component gives its table a part in the object's life")
{
    Host host(Texts{{"UI_TestWnd", R"(calls = ''
        UI_TestWnd = {}
        for _, name in ipairs {'Awake', 'OnEnable', 'Start', 'Update', 'LateUpdate', 'OnDisable', 'OnDestroy'} do
            UI_TestWnd[name] = function() calls = calls .. name .. ' ' end
        end)"}});
    std::string events;
    Messenger::AddListener(QVGameEvent::Event_OnLuaComponentLoad, host.m_life([&](LuaComponentLoader* loader) {
        events += "load " + loader->ComponentName + (loader->Table() ? "+ " : "- ");
    }));
    Messenger::AddListener(QVGameEvent::Event_OnLuaComponentDestroy, host.m_life([&] { events += "destroy "; }));

    SceneObject& window = SceneObject::Create("window");
    // Kept inactive so that the component gets its name before it wakes; the table is then there
    // for Awake, and the load event reads '+'.
    window.SetActive(false);
    window.Add<LuaComponentLoader>().ComponentName = "UI_TestWnd";
    window.SetActive(true);
    host.m_game.Frame(0.1);
    window.SetActive(false);
    Destroy(&window);
    host.m_game.Frame(0.1);
    CHECK(host.Global("calls") == "Awake OnEnable Start Update LateUpdate OnDisable OnDestroy ");
    CHECK(events == "load UI_TestWnd+ destroy ");

    // Added by code it wakes before it has its name: the table comes later and hears nothing of that.
    events.clear();
    ScriptManager::Singleton().LuaEnv()->Run("calls = ''", "test");
    SceneObject& other = SceneObject::Create("other");
    const ScriptValue table = ScriptManager::AddLuaComponent(other, "UI_TestWnd");
    CHECK(events == "load - ");
    CHECK(table.Get("gameObject").As<SceneObject*>() == &other);
    // A lookup without a name finds the table too, a wrong name finds nothing, and an empty name
    // is an error.
    CHECK(ScriptManager::GetLuaComponent(&other, "UI_TestWnd") == table);
    CHECK(ScriptManager::GetLuaComponent(&other) == table);
    CHECK(!ScriptManager::GetLuaComponent(&other, "Other"));
    CHECK_THROWS_AS(ScriptManager::GetLuaComponent(&other, ""), std::invalid_argument);
    host.m_game.Frame(0.1);
    CHECK(host.Global("calls") == "Start Update LateUpdate ");

    events.clear();
    CHECK(!ScriptManager::AddLuaComponent(other, "Nothing"));
    SceneObject& broken = SceneObject::Create("broken");
    broken.SetActive(false);
    broken.Add<LuaComponentLoader>().ComponentName = "Nothing";
    events.clear();
    // A name without a table is logged and sends no load event, whereas the component that woke
    // without a name sent 'load - '.
    broken.SetActive(true);
    CHECK(host.m_game.Logged("Load lua table failed, no table in Nothing"));
    CHECK(events == "");
}

TEST_CASE("the helpers of scripts")
{
    Game game;
    // Trimming takes a no-break space too, and works on both arguments. A start that is empty, or
    // becomes so by trimming, matches nothing.
    CHECK(LuaHelper::StringStartWith("  name", "\u00A0na", true));
    CHECK(!LuaHelper::StringStartWith("  name", "\u00A0na", false));
    CHECK(!LuaHelper::StringStartWith("name", " ", true));
    CHECK(!LuaHelper::StringStartWith("name", "", false));
    // The sign is kept on the way right, so -8 gives -4. To the left the count is taken modulo 32:
    // 33 shifts by 1 and gives 2.
    CHECK(LuaHelper::BitRight(-8, 1) == -4);
    CHECK(LuaHelper::BitLeft(1, 33) == 2);
    const std::string key = "0123456789abcdef";
    CHECK(LuaHelper::AesEncrypt("", key) == "");
    CHECK(LuaHelper::AesDecrypt(LuaHelper::AesEncrypt("舞 dance", key), key) == "舞 dance");
    // AES keys are 16, 24 or 32 bytes long; 'short' has 5.
    CHECK_THROWS(LuaHelper::AesEncrypt("a", "short"));
    CHECK_THROWS(LuaHelper::AesDecrypt("no base64!", key));

    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    // The function is not yet defined in Lua: the call is logged and returns without throwing.
    LuaHelper::OpenActivity(7);
    CHECK(game.Logged("No func: UI_ActivityWnd.OpenActivityById()"));
    scripts.Run("UI_ActivityWnd = {OpenActivityById = function(id) opened = id + LuaHelper.BitOr(8, 16) end}", "test");
    LuaHelper::OpenActivity(7);
    // 8 | 16 is 24, and the id 7 makes it 31.
    CHECK(scripts.Global("opened").As<int>() == 31);

    scripts.Run(R"(runner = SceneObject.Create('runner', nil):Add('ScriptTaskRunner')
        runner:YieldAndCallback(0.2, function() done = 'yes' end))",
        "test");
    // The callback must not run inside the call itself, but later, as frames pass.
    CHECK(!scripts.Global("done"));
    CHECK(game.Until([&] { return static_cast<bool>(scripts.Global("done")); }, 2));
}
