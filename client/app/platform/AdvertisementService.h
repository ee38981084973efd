#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

ENUM(AdvertisementResult, int, Failed, Skipped, Finished)

/// Hears, on the main thread, what becomes of advertisements.
class AdvertisementListener {
public:
    virtual ~AdvertisementListener() = default;
    virtual void OnAdsReady(std::string_view placementID) = 0;
    virtual void OnAdsError(std::string_view message) = 0;
    virtual void OnAdsStart(std::string_view placementID) = 0;
    virtual void OnAdsFinish(std::string_view placementID, AdvertisementResult result) = 0;
};

/// Who brings advertisements to a device. Installed with SetSingleton before the game begins, for good, and only where
/// the device can show them.
class AdvertisementService : public CSingletonBase<AdvertisementService> {
public:
    virtual ~AdvertisementService() = default;
    virtual void Initialize(std::string_view gameID, bool isTestMode) = 0;
    virtual bool IsInitialized() const = 0;
    virtual bool IsReady() const = 0; // to show its default placement
    virtual void SetListener(AdvertisementListener* listener) = 0;
    virtual void Show(std::string_view placementID) = 0;
};
