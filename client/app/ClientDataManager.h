#pragma once
#include "client/core/IClentDataProcesser.h"

namespace ClientData {

/// Drives all client-data modules together: registers them once the login has its tables, steps them, and takes
/// everything back on the way to the login and before a reconnect.
class ClientDataManager : public CSingleton<ClientDataManager>, public Owner {
public:
    void Init(); // clear before calling it again
    void RegisterAllMessage();
    void RemoveAllMessage();
    void ClearAllData();
    void ForgetRole();
    void Update();

private:
    template <class Step>
    void Each(const char* what, const Step& step);

    std::vector<IClentDataProcesser*> m_ServerArray;
    bool m_IsInit = false;
};

} // namespace ClientData
