#pragma once
#include "client/core/Core.h"

/// The tour through the blind boxes' current page (ClientBlindBox::GuideModule).
struct BlindBoxGuide {
    static void Show();
    /// Shows the tour when this role sees the page for the first time.
    static void ShowOnce(std::string_view page);
};
