#pragma once
#include "client/core/Core.h"

namespace ClientData {

/// The words of the operators' notice.
struct NoticeText {
    std::string titleUp, titleMiddle, titleDown;
    std::string content;

    /// Tells whether the photo server answered, and the words; none when it has none that can be read.
    static void Fetch(Callback<bool, const std::optional<NoticeText>&> done);
};

} // namespace ClientData
