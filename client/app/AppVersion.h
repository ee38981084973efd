#pragma once
#include <string_view>

/// The version that the data server accepts or refuses.
inline constexpr std::string_view kAppVersion = "1.0.0";
