#pragma once
#include "client/core/Core.h"

namespace ClientData {

/// The words of the operators' notice.
struct NoticeText {
    std::string titleUp, titleMiddle, titleDown;
    std::string content;

    /// Reports whether the photo server answered, and the text; the text is null if it is missing or unreadable.
    static void Fetch(Callback<bool, const std::optional<NoticeText>&> done);
};

} // namespace ClientData
