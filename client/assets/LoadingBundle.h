#pragma once
#include "client/assets/IProgressBar.h"
#include "client/core/Core.h"
#include "engine/assets/Assets.h"
#include "engine/base/Signal.h"

namespace Common {

/// Paths become addresses: in lower case, with "@" for every slash.
std::string AssetAddress(std::string_view path);

/// Base of all asset items. An item forms an asset's address, loads it and calls its callbacks. At its end it releases its
/// reference; other holders of the asset keep theirs.
template <class T>
class LoadingBundle : public Owner, public Quovella::IProgressBar {
public:
    ~LoadingBundle() override { ReleaseLoad(); }

    virtual std::string AddressName() const = 0;

    /// Callbacks run once, also when the load fails: check the asset or IsFailed() there.
    void Load() { AddressLoad(); }
    void Load(Callback<> callback)
    {
        m_isFailed = false; // The callback waits for the new try.
        OnLoadedEvent(std::move(callback));
        Load();
    }
    /// Adds a callback. It is called at once if the load has ended already, well or not.
    void OnLoadedEvent(Callback<> callback)
    {
        if (IsDone())
            callback();
        else
            m_onLoaded.Add(std::move(callback));
    }

    /// Releases the asset, or cancels its load without calling back. The item can load again.
    void Destroy()
    {
        m_onLoaded.Clear();
        AddressRelease();
    }

    const Shared<const T>& AssetObj() const { return m_assetObj; }
    virtual bool IsLoadComplete() const { return static_cast<bool>(m_assetObj); }
    bool IsFailed() const { return m_isFailed; } // the last load brought nothing
    float PercentComplete() const { return IsLoadComplete() ? 1 : m_load ? m_load->Progress() : 0; }

    float Progress() const override { return IsDone() ? 1 : PercentComplete(); }
    bool IsDone() const override { return IsLoadComplete() || m_isFailed; }

protected:
    virtual void AddressLoad()
    {
        ReleaseLoad();
        m_isFailed = false;
        m_load = Assets::Begin<T>(AddressName());
        m_load->OnDone({this, &LoadingBundle::OnLoad});
    }
    virtual void AddressRelease()
    {
        ReleaseLoad();
        m_assetObj = nullptr;
        m_isFailed = false;
    }
    virtual void OnLoadSucceed()
    {
        const Signal<> waiting = std::exchange(m_onLoaded, {});
        waiting();
    }

    void OnLoad(const Shared<const T>& asset)
    {
        m_assetObj = asset;
        m_isFailed = !asset;
        ReleaseLoad();
        OnLoadSucceed();
    }

    Signal<> m_onLoaded;

private:
    void ReleaseLoad()
    {
        if (m_load)
            std::exchange(m_load, {})->Release();
    }

    Shared<engine::Load<T>> m_load; // while it runs
    Shared<const T> m_assetObj;
    bool m_isFailed = false;
};

} // namespace Common
