/*
 * Waits in a task until the advertisement service is ready, shows one placement and hands the
 * result to the caller's callback. ShowAds stores the callback and starts YieldShowAds; the
 * service then reports to this object as its listener, and OnAdsFinish delivers the result. One
 * callback and one task handle are kept at a time.
 */
#include "client/platform/ads/QVAdvertisement.h"

#include "client/config/app/GameConfigTables.h"
#include "client/core/app/GameDefine.h"

namespace Quovella {

/* static */ std::string_view QVAdvertisement::GameID() { return Config_t_game_config::Singleton().AdsGameId_Android; }
/* static */ std::string_view QVAdvertisement::SlotPlacementID()
{
    return Config_t_game_config::Singleton().SlotAdsPlacementID_Android;
}

void QVAdvertisement::ShowSlotMachineAds(Callback<AdvertisementResult> onFinished)
{
    ShowAds(SlotPlacementID(), std::move(onFinished));
}

void QVAdvertisement::ShowAds(std::string_view placementID, Callback<AdvertisementResult> onFinished)
{
    if (!AdvertisementService::Singleton())
        return Log::Info("Advertisement is not supported in this platform");
    m_onFinished = std::move(onFinished);
    m_waiting.Stop(); // else two films would follow each other, for one reward
    // The task owns its copy of the name, since the view may end before the service is ready.
    m_waiting = GameDefine::Runner().GetLife().Run(YieldShowAds(std::string(placementID)));
}

Task<> QVAdvertisement::YieldShowAds(std::string placementID)
{
    AdvertisementService* service = AdvertisementService::Singleton();
    if (!service)
        co_return;
    if (!service->IsInitialized())
        service->Initialize(GameID(), ADVERTISEMENT_TEST_MODE);
    co_await Until([&] { return service->IsInitialized() && service->IsReady(); });
    // The listener is set before Show so that it can hear of the start too.
    service->SetListener(this);
    service->Show(placementID);
}

void QVAdvertisement::OnAdsReady(std::string_view placementID) { Log::Info("Advertisement ready: {0}", placementID); }
void QVAdvertisement::OnAdsError(std::string_view message) { Log::Warning("Advertisement error: {0}", message); }
void QVAdvertisement::OnAdsStart(std::string_view placementID) { Log::Info("Advertisement started: {0}", placementID); }

void QVAdvertisement::OnAdsFinish(std::string_view placementID, AdvertisementResult result)
{
    Log::Info("Advertisement finished: {0}, {1}", placementID, TextOf(result));
    // Emptied before the call: clearing it afterwards would also wipe a callback that a ShowAds
    // inside it has just stored.
    std::exchange(m_onFinished, {})(result); // it may show the next one
}

} // namespace Quovella
