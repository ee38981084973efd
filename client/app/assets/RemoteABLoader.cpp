/*
 * Fetches the asset catalog and decides from which folder each bundle comes. Init starts
 * LoadCatalog as a task, which sets both folders, waits for the catalog and, on success, installs
 * the hook through which Redirected rewrites bundle paths. Queued loads run apart from this: Add
 * only puts them in line, and Update starts them in that order as places become free.
 */
#include "client/app/assets/RemoteABLoader.h"

#include "client/app/AppComponent.h"
#include "client/app/PackageConfig.h"
#include "client/app/assets/LocalizedArt.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "engine/assets/AssetCatalog.h"

namespace Quovella {

namespace {

constexpr std::string_view kBundleEnding = ".bundle";
constexpr std::string_view kMainFolder = "Main";
constexpr float kBeforeDownload = 33;                          // percent
constexpr float kDownload = 33;

} // namespace

/* static */ RemoteABLoader& RemoteABLoader::Singleton() { return AppComponent<RemoteABLoader>("ABLoader"); }

bool RemoteABLoader::IsCatalogLoaded() const { return m_isCatalogLoaded; }
float RemoteABLoader::PercentComplete() const { return m_percentComplete; }
void RemoteABLoader::OnFailedEvent(Callback<std::string> handler) { m_failed.Set(std::move(handler)); }

const Shared<const Texture>& RemoteABLoader::DefaultRamp() const
{
    // A reference is returned, so the empty result needs an object that outlives the call.
    static const Shared<const Texture> none;
    return m_defaultRamp ? m_defaultRamp->TexObject() : none;
}

void RemoteABLoader::Init(const std::string& mainCatalogName)
{
    // A second Init must stop the first task, or both would write the folders and the progress.
    m_catalogTask.Stop();
    m_catalogTask = m_life.Run(LoadCatalog(mainCatalogName));
}

Task<> RemoteABLoader::LoadCatalog(std::string mainCatalogName)
{
    m_mainABFolder = Format("{0}/{1}/{2}/", PackageConfig::FtpUrl(), PlatformFolder, kMainFolder);
    m_localABFolder = Format("{0}/{1}/", Assets::BuiltinFolder(), PlatformFolder);
    const std::string path = m_mainABFolder + mainCatalogName;
    m_percentComplete = kBeforeDownload;
    Assets::ClearCatalogs();
    Log::Info("#qv start load catalog: {0}", path);
    const Shared<engine::Load<AssetCatalog>> catalog = Assets::LoadCatalog(path);
    while (!catalog->IsDone()) {
        // A Progress of 0.5 gives 33 + 33 * 0.5 = 49.5; 100 is set only once the hook is in place.
        m_percentComplete = kBeforeDownload + kDownload * catalog->Progress();
        co_await NextFrame();
    }
    Log::Info("#qv load catalog finished: {0}", path);
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::LoadCatalog_Main);
    if (!catalog->Error().empty()) {
        m_failed(catalog->Error());
        co_return;
    }

    // The hook holds a Ref, so once the loader is gone it hands back the url unchanged.
    Assets::SetLocationHook([self = Ref<RemoteABLoader>(this)](const std::string& url, const AssetInfo&) {
        return self ? self->Redirected(url, url.ends_with(kBundleEnding)) : url;
    });
    // The exchange lets the sprites be joined only once, however often Init succeeds.
    if (!std::exchange(m_isCatalogLoaded, true))
        LocalizedAtlasLoader::JoinAllSprites();
    m_percentComplete = 100;
    m_defaultRamp = New<ImageAssetItem>(ImageAssetHelp::Subfolder_Ramp, DefaultRampName);
    m_defaultRamp->Load();
}

std::string RemoteABLoader::Redirected(std::string id, bool isBundle) const
{
    std::ranges::replace(id, '\\', '/');
    if (!isBundle)
        return id;
    // Without a slash rfind gives npos, and adding 1 wraps it to 0: the folder is empty and the
    // whole id is the name.
    const std::size_t name = id.rfind('/') + 1;
    const std::string_view folder = std::string_view(id).substr(0, name);
    // Both "x/Main/a.bundle" and "Main/a.bundle" become the main folder plus "a.bundle";
    // "x/NotMain/a.bundle" goes to the local folder.
    const bool isMain = folder.ends_with(Format("/{0}/", kMainFolder)) || folder == Format("{0}/", kMainFolder);
    return (isMain ? m_mainABFolder : m_localABFolder) + id.substr(name);
}

std::shared_ptr<IProgressBar> RemoteABLoader::Add(std::shared_ptr<BaseAB> load)
{
    m_queueToLoadAB.push_back(load);
    return load;
}

void RemoteABLoader::Update()
{
    // Finished loads leave first, so their places can be filled in this same call.
    std::erase_if(m_loadingAB, [](const std::shared_ptr<BaseAB>& load) { return load->IsDone(); });
    while (!m_queueToLoadAB.empty() && m_loadingAB.size() < MaxLoadingCountSameTime) {
        m_loadingAB.push_back(std::move(m_queueToLoadAB.front()));
        m_queueToLoadAB.pop_front();
        m_loadingAB.back()->Load();
    }
}

} // namespace Quovella
