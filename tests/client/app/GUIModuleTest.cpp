/*
 * Tests the message about a lost connection and the showing of couples and their babies. For the
 * couples a player manager of the test takes the place of the real one through a prefab in a
 * copied folder of links; it keeps the load requests, so that a test decides when each avatar
 * arrives, fails or comes too late. The babies run in the whole client instead, with real loading.
 * Answers are bound to the life of an owner that plays the window, and ending that life is how a
 * test closes it.
 */
#include <doctest/doctest.h>

#include <filesystem>

#include "client/app/login/ClientConnent.h"
#include "client/app/restart/Director_ReStartGame.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/preview/UIPlayerManager.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/net/GameLink.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/assets/Assets.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "tests/InGame.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

namespace {

GUIModule& Module() { return AppInterface::GetGUIModule(); }

struct TestPlayer : UIPlayer {
    // Both stay false until the code under test calls the two methods, which do nothing else.
    bool m_isOnGround = false, m_isOnFoot = false;
    void Land() override { m_isOnGround = true; }
    void RideDownVehicle() override { m_isOnFoot = true; }
};

/// Loads avatars when the test says so.
struct TestPlayers : NewPlayer::UIPlayerManager {
    struct Request {
        UIPlayerLook m_look;
        Callback<UIPlayer*> m_complete;
        SceneObject* m_parent;
    };
    std::vector<Request> m_requests;
    std::vector<Own<TestPlayer>> m_players;
    std::vector<u32> m_destroyed;

    void CreateUIPlayer(const UIPlayerLook& look, Callback<UIPlayer*> complete, SceneObject* parent) override
    {
        // Nothing is loaded here: the request waits for Finish, so a test can look at the state
        // between the two loads.
        m_requests.push_back({look, std::move(complete), parent});
    }
    void DestroyUICharacter(u32 number) override { m_destroyed.push_back(number); }

    // Answers the newest request, so there must be one. Requests stay in the list, which lets the
    // tests count them afterwards.
    TestPlayer& Finish()
    {
        TestPlayer& player = *m_players.emplace_back(New<TestPlayer>());
        // The number is the count of avatars so far: the first gets 1, the second 2. The tests
        // compare the answer and the destroyed avatars with these.
        player.number = static_cast<u32>(m_players.size());
        player.allRoot = &SceneObject::Create("allRoot", &Object());
        m_requests.back().m_complete(&player);
        return player;
    }
};
COMPONENT(TestPlayers)

struct CoupleGame : Game {
    Own<Owner> m_window = New<Owner>();
    std::string m_answer;

    CoupleGame()
    {
        namespace fs = std::filesystem;
        const std::string folder = Folder() + "/builtin";
        fs::create_directory(folder);
        // Everything but Prefabs is linked. A link for that one too would lead the write below
        // into the real folder.
        for (const fs::directory_entry& entry : fs::directory_iterator(Assets::BuiltinFolder()))
            if (entry.path().filename() != "Prefabs")
                fs::create_symlink(entry.path(), folder / entry.path().filename());
        Files::Write(folder + "/Prefabs/UIPlayerManager.json",
            R"({"name": "players", "components": [{"kind": "TestPlayers"}], "children": [{"name": "m_ModelRoot"}]})");
        Assets::SetBuiltinFolder(folder);
    }

    // The cast throws if the manager was not made from the test's prefab, so a test cannot go on
    // with the real one by mistake.
    static TestPlayers& Players() { return dynamic_cast<TestPlayers&>(*Module().PlayerManager()); }
    static UIPlayerLook Look(u32 modelID)
    {
        UIPlayerLook look;
        look.modelID = modelID;
        return look;
    }
    void Begin()
    {
        const auto answer = [this](UIPlayer* owner, UIPlayer* partner) {
            m_answer = Format("{0} and {1}", owner->number, partner->number);
        };
        // The answer is bound to the life of m_window, not to that of the module that runs the
        // task.
        Module().GetLife().Run(Module().ShowCoupleModels(Look(1), Look(2), m_window->GetLife()(answer)));
    }
};

} // namespace

TEST_CASE("a lost connection is told once, and not while it is being made again; the player may connect or leave")
{
    DemoInterface game;
    Module(); // It listens from now on.
    const auto lose = [&] {
        Messenger::Broadcast(ClientConnent::Str_OnDisconnect);
        game.Frames(1);
    };
    GameLink::Set(GameLink::State::Away);
    lose();
    CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
    // The state must be There for a loss to be told; the same broadcast in the state Away has just
    // shown nothing.
    GameLink::Set(GameLink::State::There);
    lose();
    CHECK(game.TextOf("UI_MessageBox/m_Content") ==
          "[505050]The connection to the server was lost. Reconnect?\nError:network bad[-]");
    CHECK(GameLink::IsLost());
    game.Touch("UI_MessageBox/m_BtnOK");
    CHECK(dynamic_cast<Quovella::Director_ReStartGame*>(Quovella::GameApp::Singleton().CurDirector()));
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BG")); // nothing is back yet
    GameLink::Set(GameLink::State::There); // She has come back.
    lose();
    game.Touch("UI_MessageBox/m_BtnCancel"); // where a note was when the box came
    CHECK_FALSE(Single<Loop>().IsQuitting());
    CHECK(UI_MessageBoxWnd::IsShowing());
    // The same touch did nothing right after the box came. After 40 frames, about 1.3 seconds, it
    // counts.
    game.Frames(40);
    game.Touch("UI_MessageBox/m_BtnCancel");
    CHECK(Single<Loop>().IsQuitting());
    Module().RemoveDisConnetListener();
    lose();
    CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
}

TEST_CASE("a couple is shown when both have loaded, on their own feet and beside each other")
{
    CoupleGame game;
    game.Begin();
    TestPlayer& owner = game.Players().Finish();
    game.Frames(1);
    // The partner is asked for once the owner is there, since the owner's allRoot serves as the
    // parent of the second load.
    CHECK(game.Players().m_requests.back().m_look.modelID == 2);
    CHECK(owner.allRoot == game.Players().m_requests.back().m_parent);
    CHECK(game.m_answer.empty());
    TestPlayer& partner = game.Players().Finish();
    game.Frames(1);
    CHECK(game.m_answer == "1 and 2");
    for (const TestPlayer* player : {&owner, &partner}) {
        CHECK(player->m_isOnGround);
        CHECK(player->m_isOnFoot);
    }
}

TEST_CASE("a couple's callback stays away when a load fails or the manager goes; for a closed window the avatars go too")
{
    CoupleGame game;
    game.Begin();
    // A null avatar stands for a failed load. The partner is then never asked for, so the list
    // stays at one request.
    game.Players().m_requests.back().m_complete(nullptr);
    game.Frames(2);
    CHECK(game.Players().m_requests.size() == 1);

    game.Begin();
    game.Players().Finish();
    game.Frames(1);
    // The window closes between the two loads. The partner is still loaded, as number 2, and then
    // both are destroyed, the partner first.
    game.m_window->GetLife().End();
    game.Players().Finish();
    game.Frames(1);
    CHECK(game.Players().m_destroyed == std::vector<u32>{2, 1});

    game.Begin();
    // The manager goes while the owner's load is open. The answer is still empty here, after three
    // attempts that each ended differently.
    Module().DestoryPlayerManagerGameObject();
    game.Frames(2);
    CHECK_FALSE(Module().PlayerManager());
    CHECK(game.m_answer.empty());
}

TEST_CASE("babies are handed over while they load, take their places later, and leave when the scene has changed")
{
    InGame game;
    const Own<Owner> window = New<Owner>();
    std::vector<Shared<Baby>> babies;
    const auto begin = [&](u32 first, u32 second) {
        // Without this the wait below would be satisfied at once by the two babies of the call
        // before.
        babies.clear();
        const auto answer = [&](UIPlayer*, UIPlayer*, const Shared<Baby>& one, const Shared<Baby>& other) {
            babies = {one, other};
        };
        const UIPlayerLook look = UIPlayerLook::Self();
        Module().GetLife().Run(
            Module().ShowCoupleAndBabyModels(look, look, {first, {}}, {second, {}}, window->GetLife()(answer)));
        game.Until("the couple", [&] { return babies.size() == 2; });
    };
    begin(AnimationCouple::nullBabyModelId, AnimationCouple::nullBabyModelId);
    // The null model still gives an answer with two entries, but both are empty pointers.
    CHECK_FALSE(babies[0]);
    CHECK_FALSE(babies[1]);

    begin(3, 4);
    CHECK_FALSE(babies[1]->IsLoadComplete());
    game.Until("the daughter", [&] { return babies[1]->IsLoadComplete(); });
    const SceneObject& model = *babies[1]->gameObject;
    CHECK(model.Name() == "Baby_4");
    CHECK(model.Parent() == Module().PlayerManager()->m_ModelRoot.Get());
    CHECK(model.LocalPosition() == Vec3(-0.6f, 0, 0));
    CHECK(model.Layer() == 10);

    begin(1, 2);
    // The manager goes while the babies load. The load still completes, and the baby, kept alive
    // by the shared pointer, ends up without an object.
    Module().DestoryPlayerManagerGameObject();
    game.Until("the son", [&] { return babies[0]->IsLoadComplete(); });
    CHECK_FALSE(babies[0]->gameObject);
}
