#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// Where the device is. The phone's platform installs its own with SetSingleton before the game starts.
class LocationService : public CSingletonBase<LocationService> {
public:
    enum class Status { Stopped, Initializing, Running, Failed };

    virtual ~LocationService() = default;

    virtual bool IsEnabledByUser() const = 0; // Whether the player allows the game to know.
    virtual void Start(float desiredAccuracyInMeters, float updateDistanceInMeters) = 0;
    virtual void Stop() = 0;
    virtual Status GetStatus() const = 0;
    virtual Vec2 LastFix() const = 0; // Longitude and latitude in degrees.
};

/// A desktop has no positioning. It is where QUOVELLA_POSITION says ("121.47,31.23"), and tells nobody without that.
class DesktopLocation : public LocationService {
public:
    static void Install(); // Unless a platform has installed its own.

    bool IsEnabledByUser() const override;
    void Start(float desiredAccuracyInMeters, float updateDistanceInMeters) override;
    void Stop() override { m_isRunning = false; }
    Status GetStatus() const override { return m_isRunning ? Status::Running : Status::Stopped; }
    Vec2 LastFix() const override;

private:
    bool m_isRunning = false;
};
