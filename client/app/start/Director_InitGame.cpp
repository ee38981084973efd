/*
 * Takes the client from its launch to the login. Enter prepares screen, sound and first texts,
 * then GetUpdateInfo fetches the update information, and ReadUpdateInfo stores it, checks the
 * version and starts the catalog load. For an accepted version the first patch is requested
 * alongside, and RunFirstPatch creates the login director, which Update hands over once the
 * catalog has loaded too. Both offers to retry lead back to GetUpdateInfo, which starts the whole
 * attempt afresh.
 */
#include "client/app/start/Director_InitGame.h"

#include <ctime>

#include <nlohmann/json.hpp>

#include "client/app/AppVersion.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/Director_Login.h"
#include "client/app/script/ScriptManager.h"
#include "client/app/start/PatchTrust.h"
#include "client/app/start/RemoteABLoader.h"
#include "client/app/start/UI_BeforeLoginWnd.h"
#include "client/app/start/UI_SystemMessageBoxWnd.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/app/GameApp.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/platform/web/WebServer.h"
#include "client/settings/ClientQuality.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Localization.h"
#include "engine/window/Application.h"

namespace Quovella {

namespace {

constexpr std::string_view kFirstTexts = "Config/start_texts"; // what has to be said before there is a catalog

struct LoginBGM {
    Ref<SceneObject> m_music;
};

/// Whether it can follow the data server's address without leading out of it.
bool LeadsBelow(std::string_view path) { return !path.empty() && std::ranges::count(Split(path, "/\\"), "..") == 0; }

std::string LocalTime()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &local)};
}

} // namespace

// ---- Login music

/* static */ void Director_InitGame::PlayLoginBGM()
{
    Ref<SceneObject>& music = Single<LoginBGM>().m_music;
    // Only one music object exists at a time, so a repeated call does not start the music again.
    if (music)
        return;
    if (const Shared<const Template> original = Assets::Builtin<Template>("Quovella/Prefab/LoginBGM")) {
        music = &Instantiate(*original);
        // Without this the music would end with the scene; it has to play on until StopLoginBGM.
        music->KeepOnSceneLoad();
        AudioManager::Follow(music->Need<AudioSource>(), eAudioChannel::BGM);
    }
}

/* static */ void Director_InitGame::StopLoginBGM() { Destroy(Single<LoginBGM>().m_music.Get()); }

// ---- The road to the login

void Director_InitGame::Enter()
{
    DirectorBase::Enter();
    Screen::KeepAwake(true);
    AudioManager::Init(&GameApp::Singleton().Object());
    ClientQuality::Singleton().Initial();
    FitScreen();
    // These texts are added before the first window and the first request, because AskForUpdate
    // looks up its message while the catalog may still be loading.
    if (const Shared<const TextAsset> texts = Assets::Builtin<TextAsset>(kFirstTexts))
        Localization::Add(texts->m_text);
    Modules::UI::UI_BeforeLoginWnd::Create();
    QVDanceRoot::Create();
    GetUpdateInfo();
    PlayLoginBGM();
}

Own<DirectorBase> Director_InitGame::Update()
{
    // The catalog and the patch may finish in either order. Null means to stay here, and that is
    // also what m_nextDirector holds until RunFirstPatch has set it.
    return RemoteABLoader::Singleton().IsCatalogLoaded() ? std::move(m_nextDirector) : nullptr;
}

void Director_InitGame::FitScreen()
{
    const Vec2 size = Screen::Size();
    const float aspect = size.x / size.y;
    // A screen of 1920 by 1080 has 1.78 and keeps its settings; one of 1024 by 768 has 1.33, below
    // 1.5, and is fitted by width.
    if (MinAsp > aspect) {
        UIRoot& root = QVUIRoot::Singleton().WidgetRoot();
        root.m_fitWidth = true;
        root.m_fitHeight = false;
    }
    Log::Info("#QV Aspect ratio: {0}, size: ({1}, {2})", aspect, size.x, size.y);
}

void Director_InitGame::GetUpdateInfo()
{
    // The earlier attempt ends before the new request, so that its late answers do not mix with
    // the new ones. Its director goes too, or Update could leave for the login on the strength of
    // the old attempt.
    m_attempt.End();
    m_nextDirector.reset();
    // The local time makes the address differ from one second to the next, which keeps a cache
    // from answering with an older copy.
    const std::string url = Format("{0}?{1}", PackageConfig::FirstGameConfigUrl(), Http::Escape(LocalTime()));
    Log::Info("Get update info, url: {0}", url);
    WebServer::instance().GetDataByUrl(url, {m_attempt, this, &Director_InitGame::OnUpdateInfo});
}

void Director_InitGame::OnUpdateInfo(const HttpResult& result)
{
    std::string error = result.m_error;
    if (result.Ok())
        try {
            // Throws if the text is no update information. A failed request and an unreadable
            // answer thus end in the same offer to retry.
            ReadUpdateInfo(result.m_body);
            return;
        } catch (const std::exception& broken) { // some page that is not ours: a hotel's login, say
            error = broken.what();
        }
    Log::Error("Get update info failed, error: {0}", error);
    UI_SystemMessageBoxWnd::OfferRetry(error, {m_current, this, &Director_InitGame::GetUpdateInfo});
}

void Director_InitGame::ReadUpdateInfo(const std::string& text)
{
    const Json info = ParseJson(text);
    const std::string folder = JsonText(info, "folder");
    const std::string catalog = JsonText(info, "catalogmain");
    // Checked before anything is stored, so a refused answer leaves the version day and the server
    // list as they were. Only whole path parts count: "a/../b" is refused, "a..b" passes.
    if (!LeadsBelow(folder) || !LeadsBelow(catalog))
        throw std::runtime_error("the answer of the data server is no update information");
    Log::Info("Get update info succeed, text: {0}", text);
    PackageConfig::SetVersionDay(folder);
    const auto servers = info.find("server");
    ClientServer::Singleton().UpdateData(servers == info.end() ? std::string() : servers->dump());

    const auto versions = info.find("parallelversion");
    // A list that is missing or no array counts as not accepted, the same as one without this
    // version.
    const bool isAccepted = versions != info.end() && versions->is_array() &&
                            std::ranges::any_of(*versions, [](const Json& version) { return version == kAppVersion; });
    RemoteABLoader& loader = RemoteABLoader::Singleton();
    if (isAccepted) {
        GetFirstPatch();
        loader.OnFailedEvent(m_attempt([this](const std::string& error) { // the server may name another folder by now
            UI_SystemMessageBoxWnd::OfferRetry(error, {m_current, this, &Director_InitGame::GetUpdateInfo});
        }));
    } else {
        // No patch is requested on this path, so m_nextDirector stays null and the login does not
        // follow, even when the catalog has loaded.
        AskForUpdate(JsonText(info, "androidurl"));
    }
    loader.Init(catalog);
}

void Director_InitGame::AskForUpdate(const std::string& url)
{
    // Both buttons of the box get this callback, so either choice quits and opens the download
    // page. The address is copied, as the click comes long after this method has returned.
    const Callback<> update = m_current([url] {
        Loop::Quit();
        Application::OpenUrl(url);
    });
    UI_SystemMessageBoxWnd::Show(
        {}, Localization::Get("当前版本过低，点击确定前往更新。请下载完成以后重新安装！"), update, update);
}

// ---- The first script patch

void Director_InitGame::GetFirstPatch()
{
    WebServer::instance().GetData(PatchName, {m_attempt, this, &Director_InitGame::OnFirstPatch});
}

void Director_InitGame::OnFirstPatch(const HttpResult& result)
{
    if (!result.Ok())
        Log::Error("Get first lua patch failed, error: {0}", result.m_error);
    // Kept in a member because the signature arrives later, in another callback. A failed request
    // clears what an earlier attempt left here.
    m_patch = result.Ok() ? result.m_body : std::string();
    // Even without a patch the next step has to run, since it creates the login director.
    if (m_patch.empty())
        return RunFirstPatch({});
    PatchTrust::GetSignature(
        PackageConfig::FtpUrl() + std::string(PatchName), {m_attempt, this, &Director_InitGame::RunFirstPatch});
}

void Director_InitGame::RunFirstPatch(const std::string& signature)
{
    // Created before the checks, so that a patch which is missing, refused or broken does not keep
    // the player from the login.
    m_nextDirector = New<Director_Login>();
    if (m_patch.empty())
        return;
    if (const std::optional<std::string> refusal = PatchTrust::AdmitPatch(PackageConfig::FtpUrl(), m_patch, signature)) {
        Log::Error("Get first lua patch failed, error: {0}", *refusal);
        return;
    }
    // The new text is stored before it runs, so a patch that throws is not run again by a retry
    // either. With the same text as last time the exchange returns an equal string and the method
    // ends; a changed text runs.
    if (std::exchange(m_lastPatch, m_patch) == m_patch)
        return; // an earlier attempt has got as far as this
    Log::Info("#QV First lua patch:\n{0}", m_patch);
    try {
        ScriptManager::Singleton().LuaEnv()->Run(m_patch, "chunk");
    } catch (const std::exception& error) {
        Log::Error("First patch has error: {0}", error.what());
    }
}

} // namespace Quovella
