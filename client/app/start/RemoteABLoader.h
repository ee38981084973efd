#pragma once
#include <deque>

#include "client/assets/AssetItems.h"
#include "client/core/scene/GameBehaviour.h"

namespace Quovella {

/// Brings the asset catalog of this run's version before the login. Besides, it loads assets for callers that have very
/// many, 50 at a time.
class RemoteABLoader : public GameBehaviour {
public:
    static constexpr std::string_view DefaultRampName = "model_ramp_default";
    static constexpr std::string_view PlatformFolder = "Android";
    static constexpr std::size_t MaxLoadingCountSameTime = 50;

    static RemoteABLoader& Singleton();

    /// Fetches the catalog and checks that it can be trusted. There is no login without it, so the failure handler offers another
    /// try.
    void Init(const std::string& mainCatalogName);
    void OnFailedEvent(Callback<std::string> handler);

    bool IsCatalogLoaded() const;
    float PercentComplete() const; // of the catalog, 0 to 100
    const Shared<const Texture>& DefaultRamp() const; // for avatars whose room has none; null until it is loaded

    /// Loads an asset when its turn comes. The callback runs once, with none when it cannot be had.
    template <class T>
    std::shared_ptr<IProgressBar> Load(std::string addressName, Callback<Shared<const T>> callback)
    {
        return Add(std::make_shared<AB<T>>(std::move(addressName), std::move(callback)));
    }

    /// Where a file is fetched from. Bundles in a folder "Main" belong to the version, others came with the program.
    std::string Redirected(std::string id, bool isBundle) const;

    void Update() override;

private:
    /// A load that waits, runs or is done.
    class BaseAB : public IProgressBar {
    public:
        virtual void Load() = 0;
    };
    template <class T>
    class AB final : public BaseAB {
    public:
        AB(std::string addressName, Callback<Shared<const T>> callback)
            : m_addressName(std::move(addressName)), m_callback(std::move(callback))
        {}
        void Load() override
        {
            m_load = Assets::Begin<T>(m_addressName);
            m_load->OnDone(std::move(m_callback));
        }
        float Progress() const override { return m_load ? m_load->Progress() : 0; }
        bool IsDone() const override { return m_load && m_load->IsDone(); }

    private:
        const std::string m_addressName;
        Callback<Shared<const T>> m_callback;
        Shared<engine::Load<T>> m_load;
    };

    std::shared_ptr<IProgressBar> Add(std::shared_ptr<BaseAB> load);
    void LoadCatalog(const std::string& signature);
    void OnCatalog(const std::string& signature);

    std::string m_mainABFolder;
    std::string m_localABFolder;
    bool m_isCatalogLoaded = false;
    float m_percentComplete = 0;
    Signal<std::string> m_failed;
    std::string m_catalogPath;
    Shared<engine::Load<AssetCatalog>> m_catalog; // while it is pending
    Lifetime m_catalogStep;
    Own<ImageAssetItem> m_defaultRamp;
    std::deque<std::shared_ptr<BaseAB>> m_queueToLoadAB;
    std::vector<std::shared_ptr<BaseAB>> m_loadingAB;
};

} // namespace Quovella
