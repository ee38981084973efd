#pragma once
#include "client/core/Core.h"

enum class Sex_Type : int;

namespace ClientData {

/// An amount of something that players pay with.
struct ItemConsume {
    i32 consumeType = 0; // an eConsumeItemType
    u32 count = 0;
};

/// Items that the code knows by their ids.
class ItemCommonDef {
public:
    static constexpr u32 SpiritFood1 = 301, SpiritFood2 = 302, SpiritFood3 = 303;
    static constexpr std::string_view DefaultPlayerFrame = "head_frame_default";
    // The mermaid outfit and what it transforms into.
    static constexpr u32 RenYuItemIDsBoy[] = {10497, 22497, 19497};
    static constexpr u32 RenYuItemIDsGirl[] = {50497, 62497, 59497};
    static constexpr u32 RenYuTransformIDsBoy[] = {10545, 22545};
    static constexpr u32 RenYuTransformIDsGirl[] = {50545, 62545};

    static std::string_view GetPlayerFrameName(u32 frameID);
    static bool CheckIsRenyu(const std::vector<u32>& itemIDs, Sex_Type sex);
    /// Returns the sentence that tells where an item can be obtained.
    static std::string GetItemGainPathString(std::string_view gainPath);
};

} // namespace ClientData
