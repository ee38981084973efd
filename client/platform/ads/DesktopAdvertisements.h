#pragma once
#include "client/platform/ads/AdvertisementService.h"

namespace Common {
class WidgetAssetItem;
}

/// Takes the place of an advertisement network on a desktop: it shows a short film about the game itself.
class DesktopAdvertisements : public AdvertisementService, public Owner {
public:
    /// Installs the one instance, unless a service is installed already.
    static void Install();
    DesktopAdvertisements();
    ~DesktopAdvertisements() override;

    void Initialize(std::string_view, bool) override { m_isInitialized = true; }
    bool IsInitialized() const override { return m_isInitialized; }
    bool IsReady() const override { return true; }
    void SetListener(AdvertisementListener* listener) override { m_listener = listener; }
    void Show(std::string_view placementID) override;

private:
    void OnLoaded();
    void Finish(AdvertisementResult result);

    Own<WidgetAssetItem> m_film;
    std::string m_placementID;
    AdvertisementListener* m_listener = nullptr;
    bool m_isInitialized = false;
};
