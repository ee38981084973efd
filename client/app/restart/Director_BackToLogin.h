#pragma once
#include "client/core/DirectorBase.h"

namespace Quovella {

/// Takes the game down and shows the login again.
class Director_BackToLogin : public DirectorBase {
public:
    explicit Director_BackToLogin(bool isPutOut = false) : m_isPutOut(isPutOut) {}

    static void ClearGame(); // and leaves the modules as they were before the login
    static void TakeDown(bool withScriptWindows); // the part that connecting again in place needs too

    void Enter() override;

private:
    const bool m_isPutOut; // By a login on another device.
};

} // namespace Quovella
