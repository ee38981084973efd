#pragma once
#include <string_view>

#include "client/core/Core.h"

namespace Analysis {

ENUM(AnalysisEventType, int, OPEN_GAME = 1, BEGIN_DOWNLOAD = 2, DOWNLOAD_SUCCESS = 3, ACCOUNT_REGIST_SUCCESS = 4,
    CLICK_LOGIN_BUTTON = 5, CLICK_CREATE_ROLE = 6, LOGIN_SUCCESS = 7, COMPLETE_NOVICE_TUTORIAL = 8, PAYMENT_SUCCESS = 9)

/// The place where an analytics service would be told of the player's steps. No service is installed, so nothing is sent.
class AnalysisManager {
public:
    static void TrackCommonEvent(AnalysisEventType /*type*/) {}
    static void TrackRechargeEvent(double /*amount*/, std::string_view /*currency*/, std::string_view /*orderID*/) {}
};

} // namespace Analysis
