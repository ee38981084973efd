#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// Receives the platform's answers. If the package uses the platform's login, its scene object has the name that the platform
/// sends them to.
class VoskSDK : public Component {
public:
    static constexpr std::string_view SDKObjName = "VoskSDK";

    void Awake() override;
    bool Receive(std::string_view operation, std::string_view argument) override;

private:
    void LoginCallback(std::string_view res);
    void LogoutCallback(std::string_view res);
    void sdkGetADID(std::string_view res);
    void checkPermissionCallBack(std::string_view res);
    void getPermissionCallBack(std::string_view res);
    void changeAdultCallback(std::string_view adult);
};
