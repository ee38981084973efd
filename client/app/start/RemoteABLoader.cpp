#include "client/app/start/RemoteABLoader.h"

#include <filesystem>

#include "client/app/start/PatchTrust.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "client/assets/LocalizedArt.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/app/AppComponent.h"
#include "engine/assets/AssetCatalog.h"

namespace Quovella {

namespace {

constexpr std::string_view kBundleEnding = ".bundle";
constexpr std::string_view kMainFolder = "Main";
constexpr float kBeforeDownload = 33; // percent
constexpr float kDownload = 33;

} // namespace

/* static */ RemoteABLoader& RemoteABLoader::Singleton() { return AppComponent<RemoteABLoader>("ABLoader"); }

bool RemoteABLoader::IsCatalogLoaded() const { return m_isCatalogLoaded; }
float RemoteABLoader::PercentComplete() const { return m_percentComplete + (m_catalog ? kDownload * m_catalog->Progress() : 0); }
void RemoteABLoader::OnFailedEvent(Callback<std::string> handler) { m_failed.Set(std::move(handler)); }

const Shared<const Texture>& RemoteABLoader::DefaultRamp() const
{
    static const Shared<const Texture> none;
    return m_defaultRamp ? m_defaultRamp->TexObject() : none;
}

void RemoteABLoader::Init(const std::string& mainCatalogName)
{
    m_catalogStep.End();
    if (m_catalog) // else it would come in unchecked
        std::exchange(m_catalog, {})->Release();
    m_mainABFolder = Format("{0}/{1}/{2}/", PackageConfig::FtpUrl(), PlatformFolder, kMainFolder);
    m_localABFolder = Format("{0}/{1}/", Assets::BuiltinFolder(), PlatformFolder);
    m_catalogPath = m_mainABFolder + mainCatalogName;
    m_percentComplete = kBeforeDownload;
    PatchTrust::GetSignature(m_catalogPath, {m_catalogStep, this, &RemoteABLoader::LoadCatalog});
}

void RemoteABLoader::LoadCatalog(const std::string& signature)
{
    Assets::ClearCatalogs();
    Log::Info("#qv start load catalog: {0}", m_catalogPath);
    m_catalog = Assets::LoadCatalog(m_catalogPath);
    m_catalog->OnDone(m_catalogStep([this, signature] { OnCatalog(signature); }));
}

void RemoteABLoader::OnCatalog(const std::string& signature)
{
    const Shared<engine::Load<AssetCatalog>> catalog = std::exchange(m_catalog, {});
    Log::Info("#qv load catalog finished: {0}", m_catalogPath);
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::LoadCatalog_Main);
    if (!catalog->Asset())
        return m_failed(catalog->Error());
    if (const std::optional<std::string> refusal = PatchTrust::AdmitCatalog(m_catalogPath, *catalog->Asset(), signature)) {
        Assets::ClearCatalogs(); // before anybody can load from it
        Log::Error("the catalog is refused: {0}", *refusal);
        return m_failed(*refusal);
    }

    Assets::SetLocationHook([self = Ref<RemoteABLoader>(this)](const std::string& url, const AssetInfo&) {
        return self ? self->Redirected(url, url.ends_with(kBundleEnding)) : url;
    });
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
    const std::size_t name = id.rfind('/') + 1;
    const bool isMain = name > 0 && std::filesystem::path(id.substr(0, name - 1)).stem() == kMainFolder;
    return (isMain ? m_mainABFolder : m_localABFolder) + id.substr(name);
}

std::shared_ptr<IProgressBar> RemoteABLoader::Add(std::shared_ptr<BaseAB> load)
{
    m_queueToLoadAB.push_back(load);
    return load;
}

void RemoteABLoader::Update()
{
    std::erase_if(m_loadingAB, [](const std::shared_ptr<BaseAB>& load) { return load->IsDone(); });
    while (!m_queueToLoadAB.empty() && m_loadingAB.size() < MaxLoadingCountSameTime) {
        m_loadingAB.push_back(std::move(m_queueToLoadAB.front()));
        m_queueToLoadAB.pop_front();
        m_loadingAB.back()->Load();
    }
}

} // namespace Quovella
