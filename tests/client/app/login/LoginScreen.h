#pragma once
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "engine/ui/UIInput.h"
#include "tests/client/platform/RecordingPlatform.h"
#include "tests/client/ui/DemoInterface.h"
#include "world/DemoWorld.h"
#include "world/data/UpdateSite.h"
#include "world/net/GameServer.h"

/// The client with the demo world on the other side. It begins at the login screen.
struct LoginScreen : DemoInterface, Owner {
    World::DemoWorld m_world;
    std::unique_ptr<RecordingPlatform> m_platform; // when players log in through one
    std::string m_tip; // the last one

    enum class Way { Account, Platform }; // how players log in with this package
    explicit LoginScreen(Way way = Way::Account);
    ~LoginScreen();

    World::DemoWorld::Options WorldOptions() const;
    void ShowLogin(); // and waits for the window

    /// "UI_Login/…" below the login window.
    static engine::SceneObject& Wnd(std::string_view name);
    static bool IsShown(std::string_view name) { return Wnd(name).IsActive(); }
    static std::string Value(std::string_view input);
    static void Type(std::string_view input, std::string_view text);
    void Press(std::string_view button) { Touch(Wnd(button)); }

    static std::string Director(); // the current one's class
    bool ComesTo(std::string_view director);
    bool Tells(std::string_view tip); // in English

    void Register(std::string_view account, std::string_view password);
    /// Registers, and creates a role of the same name.
    void CreatePlayer(std::string_view account, std::string_view password);
    void BackToLogin();
    bool IsDressed(std::string_view account); // Whether the world has given the role its first outfit.

    bool AsksInBox(std::string_view text); // waits for a message box that has these words
    void Answer(std::string_view button); // of that box; an error when something lies over it
    void CutLink();
    void Wait(double seconds); // of the game's time

protected:
    explicit LoginScreen(Unloaded);

private:
    void JoinWorld();
};

/// The same as it is installed: Launch starts it, and it fetches all that it needs from the demo world.
struct InstalledClient : LoginScreen {
    InstalledClient() : LoginScreen(Unloaded()) {}

    void Launch();
    std::string StartBox(); // waits for the box of the start: its text
    void Run(std::string_view script);
    std::string Global(std::string_view name); // a text that scripts left there
};
