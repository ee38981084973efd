#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's settings on this device. The others come here.
class ClientSetting : public CSingleton<ClientSetting> {
public:
    bool GetTopUIOnoff() const; // whether he wants to see the plates over heads
    void SetTopUIOnoff(bool isOpen);
    float VOSBtnDistence() const; // between the buttons of the lane mode, from 0 to 1
};

} // namespace ClientData
