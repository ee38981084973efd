#pragma once
#include "client/platform/ads/AdvertisementService.h"
#include "engine/base/Task.h"

namespace Quovella {

/// Shows films that the player is rewarded for.
class QVAdvertisement : public CSingleton<QVAdvertisement>, public AdvertisementListener {
public:
    static std::string_view GameID(); // this game's, at the advertisement service
    static std::string_view SlotPlacementID(); // the slot machine's place there

    void ShowSlotMachineAds(Callback<AdvertisementResult> onFinished);

    /// As soon as the service is ready. A later call takes the place of one that still waits. The callback runs once;
    /// where there are no advertisements, never.
    void ShowAds(std::string_view placementID, Callback<AdvertisementResult> onFinished);

    void OnAdsReady(std::string_view placementID) override;
    void OnAdsError(std::string_view message) override;
    void OnAdsStart(std::string_view placementID) override;
    void OnAdsFinish(std::string_view placementID, AdvertisementResult result) override;

private:
    Task<> YieldShowAds(std::string placementID);

    Callback<AdvertisementResult> m_onFinished;
    TaskHandle m_waiting;
};

} // namespace Quovella
