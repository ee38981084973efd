#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// How finely the scene is drawn, from 0 to 3.
class ClientQuality : public CSingleton<ClientQuality> {
public:
    static ClientQuality& instance() { return Singleton(); }

    i32 GetQuality() const;
    void SetQuality(i32 level); // Stores the level and applies it.
    void Initial(); // Applies the stored level.
    /// Without a graphics card, a player who has chosen no level gets the lowest one.
    void SuitRenderer(bool isSoftware);

private:
    bool m_isSoftware = false;
};
