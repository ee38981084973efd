#pragma once
#include "client/core/Core.h"

/// A mark on a button that tells of something new there.
class ILittleRedPoint {
public:
    virtual ~ILittleRedPoint() = default;
    virtual void Refresh() = 0;
};

/// A window that has such marks.
class ILittleRedPointable {
public:
    virtual ~ILittleRedPointable() = default;
    virtual std::vector<ILittleRedPoint*> GetLittleRedPoint() = 0;
};
