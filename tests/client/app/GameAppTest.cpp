/*
 * Tests how the application switches between directors, and what belongs to a director while it is
 * current. A test director writes its entering, leaving and window events into a diary, together
 * with the name of the one that is current at that moment, so a single string shows both the order
 * and the state. Its callbacks let a test force another switch in the middle of an update, an
 * entry or an exit. The remaining tests cover the launcher, coroutines that end with their
 * director, timers and the pause.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/app/ClientDataManager.h"
#include "client/app/restart/Director_BackToLogin.h"
#include "client/core/DirectorBase.h"
#include "client/core/app/GameApp.h"
#include "client/core/app/QVGameMain.h"
#include "client/core/events/QVGameEvent.h"
#include "client/core/time/TimerManager.h"
#include "client/room/city/CityForms.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace Quovella;

namespace {

struct Diary : CSingleton<Diary> {
    std::string m_text;
};

/// Writes what happens to it, and who was current meanwhile.
struct Stage : DirectorBase {
    char m_name;
    std::function<void()> m_inEnter, m_inUpdate, m_inExit;

    explicit Stage(char name) : m_name(name) {}
    void Write(char what)
    {
        const Stage* current = dynamic_cast<const Stage*>(GameApp::Singleton().CurDirector());
        // Three characters and a space: "b+a " says that b was entered while a was still current.
        // A 0 stands for no Stage being current.
        Diary::Singleton().m_text += {m_name, what, current ? current->m_name : '0', ' '};
    }
    static void Run(const std::function<void()>& call)
    {
        // Calling an empty std::function would throw, and most stages have no callback.
        if (call)
            call();
    }
    void Enter() override
    {
        DirectorBase::Enter();
        Write('+');
        Run(m_inEnter);
    }
    Own<DirectorBase> Update() override
    {
        Run(m_inUpdate);
        return DirectorBase::Update();
    }
    void Exit() override
    {
        DirectorBase::Exit();
        Write('-');
        Run(m_inExit);
    }
    void OnWndShow(UIWndBase*) override { Write('w'); }
    // Only notes the successor; the switch comes with the next frame. Force switches inside the
    // call.
    void GoTo(Own<DirectorBase> next) { m_nextDirector = std::move(next); }
};

std::string TakeDiary() { return std::exchange(Diary::Singleton().m_text, {}); }
void Force(char name) { GameApp::Singleton().ForceToDir(New<Stage>(name)); }

} // namespace

TEST_CASE("the first scene's launcher makes the root, whose first frame enters the start")
{
    Game game;
    SceneObject::Create("scene").Add<Launcher>();
    CHECK(GameApp::Singleton().CurDirector() == nullptr);
    game.Frames(3);
    CHECK(game.LogCount("#QV Enter director: Quovella.Director_InitGame") == 1);
    CHECK(Single<Scene>().Find("scene") == nullptr);
    Single<Scene>().Clear();
    game.Frames(1);
    // The root outlives the clearing of the scene, while the launcher's object was gone before it.
    CHECK(Single<Scene>().Find("GameApp") == &GameApp::Singleton().Object());
}

TEST_CASE("a step's next director is entered before it is current, a forced one is current at once")
{
    Game game;
    GameApp& app = GameApp::Singleton();
    Force('a');
    CHECK(TakeDiary() == "a+a ");
    game.Frames(2);
    CHECK(TakeDiary() == "");
    static_cast<Stage*>(app.CurDirector())->GoTo(New<Stage>('b'));
    game.Frames(1);
    // In a regular step a is left, and b is entered while a still counts as current.
    CHECK(TakeDiary() == "a-a b+a ");
    Messenger::Broadcast(QVGameEvent::Event_OnWndShow, nullptr);
    CHECK(TakeDiary() == "bwb "); // the one that was left hears nothing
    app.ForceToDir(nullptr);
    CHECK(TakeDiary() == "");

    app.BackToLogin();
    app.BackToLogin();
    // The second call finds the login director current or on its way and enters no other.
    CHECK(game.LogCount("Enter director: Quovella.Director_BackToLogin") == 1);
    CHECK_FALSE(app.IsInMainCity());
    struct City : Director_MainCityOffline {
        void Enter() override {} // There is no content to build it of.
    };
    app.ForceToDir(New<City>());
    CHECK(app.IsInMainCity());
}

TEST_CASE("a forced switch wins, and whoever was entered is left once")
{
    Game game;
    GameApp& app = GameApp::Singleton();
    const auto current = [&] { return static_cast<Stage*>(app.CurDirector()); };

    Force('a');
    current()->m_inUpdate = [&] { Force('b'); };
    game.Frames(2);
    // The force comes from inside a's own update: a is left once, b is entered as current, and the
    // step that was under way adds nothing.
    CHECK(TakeDiary() == "a+a a-a b+b ");

    Own<Stage> c = New<Stage>('c'); // forced away while it is being entered
    c->m_inEnter = [&] { Force('d'); };
    current()->GoTo(std::move(c));
    game.Frames(2);
    // c is entered while b is current, as in any step. By the time the force makes it leave, c
    // itself is current, so its exit reads "c-c".
    CHECK(TakeDiary() == "b-b c+b c-c d+d ");

    current()->m_inExit = [&] { Force('f'); }; // while it is being left: e is never entered
    Force('e');
    game.Frames(2);
    // The exit of d forces f. The inner switch wins, and d is not left a second time for e.
    CHECK(TakeDiary() == "d-d f+f ");

    current()->m_inExit = [] { throw std::runtime_error("stuck"); };
    Force('g');
    // An exception in an exit is logged and does not keep g from being entered.
    CHECK(TakeDiary() == "f-f g+g ");
    CHECK(game.Logged("stuck"));
}

TEST_CASE("what a director began ends with it")
{
    Game game;
    struct Loader : DirectorBase {
        int* m_steps;
        Task<> Load()
        {
            for (;; ++*m_steps)
                co_await NextFrame();
        }
        void Enter() override
        {
            DirectorBase::Enter();
            StartCoroutine(Load());
            // Starting an empty task must be harmless; the count below goes on as if it had not
            // been started.
            StartCoroutine({});
        }
    };
    int steps = 0;
    auto loader = New<Loader>();
    loader->m_steps = &steps;
    GameApp::Singleton().ForceToDir(std::move(loader));
    game.Frames(3);
    CHECK(steps == 3);
    Force('a');
    game.Frames(3);
    CHECK(steps == 3);
}

TEST_CASE("the module host drives the timers; a pause is only logged")
{
    Game game;
    GameApp::Singleton().GameMain();
    auto hearer = New<Owner>();
    int rings = 0;
    TimerManager::AddTimer(0, hearer->GetLife()([&] { ++rings; }), 0);
    game.Frames(2);
    // With these zeros the timer rings once a frame: two frames, two rings.
    CHECK(rings == 2);
    game.TakeLog();
    Single<Scene>().Pause(true);
    CHECK(game.TakeLog() == std::vector<std::string>{"OnApplicationPause :True"});
}
