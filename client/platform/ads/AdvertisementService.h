#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

ENUM(AdvertisementResult, int, Failed, Skipped, Finished)

/// Receives the events of advertisements, on the main thread.
class AdvertisementListener {
public:
    virtual ~AdvertisementListener() = default;
    virtual void OnAdsReady(std::string_view placementID) = 0;
    virtual void OnAdsError(std::string_view message) = 0;
    virtual void OnAdsStart(std::string_view placementID) = 0;
    virtual void OnAdsFinish(std::string_view placementID, AdvertisementResult result) = 0;
};

/// The provider of advertisements. A device that can show them installs one with SetSingleton before the game starts.
class AdvertisementService : public CSingletonBase<AdvertisementService> {
public:
    virtual ~AdvertisementService() = default;
    virtual void Initialize(std::string_view gameID, bool isTestMode) = 0;
    virtual bool IsInitialized() const = 0;
    virtual bool IsReady() const = 0; // to show its default placement
    virtual void SetListener(AdvertisementListener* listener) = 0;
    virtual void Show(std::string_view placementID) = 0;
};
