/*
 * Builds a content folder of links to the demo world, loads its catalog, tables and texts, and
 * brings up the client with its message windows. The default constructor does all of this in order
 * and throws when the windows fail to appear. Afterwards tests look up widgets by path through
 * Find, on which IsSeen and TextOf rest, and touch them with the tour's finger.
 */
#include "tests/client/ui/DemoInterface.h"

#include <filesystem>

#include "client/core/app/GameApp.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISystem.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

using namespace engine;
using Modules::UI::UIManager;
using Quovella::QVUIRoot;

namespace {

/// What the client's windows and stages are made of. Songs, which are large, stay out.
constexpr const char* kFolders[] = {"ui_message", "ui_billboard", "ui_help", "ui_function_help", "ui_guardian_angle", "ui_login",
    "ui_change_line", "ui_service", "ui_facebook", "text", "effect", "image", "english", "ui_create_role", "model", "animation",
    "common", "ui_world"};

} // namespace

DemoInterface::DemoInterface()
{
    const std::string content = Folder() + "/content";
    std::filesystem::create_directory(content);
    // Links instead of copies keep the setup cheap, and leave the catalog with just the folders
    // named above.
    for (const std::string folder : kFolders)
        std::filesystem::create_directory_symlink(DemoContent::Folder() + "/" + folder, content + "/" + folder);
    for (const auto& file : std::filesystem::directory_iterator(DemoContent::Folder())) // The side assets of garments.
        if (file.path().string().ends_with("_config.json"))
            std::filesystem::create_symlink(file, content / file.path().filename());
    // A real folder with one link in it, so that of the config folder only the bones enter the
    // catalog.
    std::filesystem::create_directory(content + "/config");
    std::filesystem::create_directory_symlink(DemoContent::Folder() + "/config/bone", content + "/config/bone");
    // Comes after the links, because the catalog is made from what the folder holds at this
    // moment.
    Files::Write(content + "/catalog.json", World::ContentCatalog(content));
    const auto catalog = Assets::LoadCatalog(content + "/catalog.json");
    Until([&] { return catalog->IsDone(); });

    DemoContent::LoadTables();
    DemoContent::LoadTexts();
    Localization::SetLanguage("English");
    Screen::SetSize(1280, 720);
    Quovella::GameApp::Singleton();
    UIManager::LoadMsgUI();
    // The windows load over several frames. Each pointer stays null until its window is there, so
    // all seven are waited for.
    const bool areThere = Until([] {
        const UIManager& windows = UIManager::SingleUIMgr();
        return windows.MsgWaitObj && windows.MessageTipsObj && windows.MessageBoxObj && windows.LoadingObj &&
               windows.MarqueeObj && windows.LittleTipObj && windows.MessageBoxAcceptObj;
    });
    // The log goes into the error, as it is the likeliest place to tell which window failed and
    // why.
    if (!areThere)
        throw std::runtime_error("the message windows did not load: " + Join(TakeLog(), "\n"));
    Frames(2);
}

SceneObject& DemoInterface::Find(std::string_view name)
{
    // Splits at the first slash only: "a/b/c" is the window a, a direct child of the root, and
    // "b/c" below it. Without a slash the whole name is the window, since substr accepts npos as a
    // length.
    const std::size_t slash = name.find('/');
    SceneObject* found = QVUIRoot::Singleton().Object().Child(name.substr(0, slash));
    if (found && slash != name.npos)
        found = found->FindBelow(name.substr(slash + 1));
    if (!found)
        throw std::runtime_error("the interface has no '" + std::string(name) + "'");
    return *found;
}

bool DemoInterface::IsSeen(std::string_view name) { return Find(name).IsActive(); }

std::string DemoInterface::TextOf(std::string_view name)
{
    // A missing widget throws in Find, whereas a widget without a label, or with an inactive one,
    // gives an empty text.
    const UILabel* label = Find(name).Get<UILabel>();
    return label && label->Object().IsActive() ? label->Text() : std::string();
}

void DemoInterface::Touch(const SceneObject& object) { World::Finger().Touch(object); }
