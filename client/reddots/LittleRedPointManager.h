#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// A mark on a button that tells of something new there.
class ILittleRedPoint : public Owner {
public:
    virtual void Refresh() = 0;
};

/// A window that has such marks.
class ILittleRedPointable {
public:
    virtual ~ILittleRedPointable() = default;
    virtual std::vector<ILittleRedPoint*> GetLittleRedPoint() = 0;
};

/// Keeps the marks of all windows up to date, twice a second while there is a server to ask.
class LittleRedPointManager : public CSingleton<LittleRedPointManager> {
public:
    void Register(ILittleRedPointable* obj);
    void Update();
    void Clear() { m_points.clear(); }

private:
    std::vector<Ref<ILittleRedPoint>> m_points;
    float m_timer = 0;
};
