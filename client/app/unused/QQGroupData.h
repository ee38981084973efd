#pragma once
#include "client/core/Core.h"

/// A group of players on the messenger, with the keys by which the phones join it. Only scripts make one.
struct QQGroupData {
    i32 id = 0;
    std::string name, num, androidKey, uin, iOSKey;
    FIELDS(id, name, num, androidKey, uin, iOSKey)

    std::string ToString() const
    {
        return Format(
            "QQGroupData:id \t{0} name \t{1} num \t{2} androidKey \t{3} iosKey \t{4}", id, name, num, androidKey, iOSKey);
    }
};
