#pragma once
#include "client/role/look/PinchValues.h"

enum class Sex_Type : int;
namespace ClientData {
class ClientItemData;
class ClientSpiritData;
class OtherPlayerInfo;
} // namespace ClientData
namespace GMClient {
struct ItemDiscolor;
}

namespace NewPlayer {

/// How an avatar in a window shall look.
struct UIPlayerLook {
    u32 modelID = 0;
    std::vector<Shared<ClientItemData>> costumes; // Each brings its dye. Null entries are skipped.
    std::optional<Quovella::PinchValues> dataPinchFace; // Without it the avatar has its model's own shape.
    Shared<ClientSpiritData> leadingSpirit;
    bool isUseSpiritSkill = false;
    bool isPlayCostumsAnim = false;
    float offsetY = 0;
    u32 roleId = 0;

    /// The local player in the current outfit, with the leading spirit. She can try clothes on, whatever skill it lends her.
    static UIPlayerLook Self();
    /// The same as others see her: the skill that the spirit lends her changes her look.
    static UIPlayerLook SelfAsSeen();
    /// Anybody, from the fields of a message. Items that the item table lacks are left out.
    static UIPlayerLook Of(u32 modelID, const std::vector<u32>& itemIds, const OrderedMap<u32, u32>& pinch = {});
    /// The same for messages that list the worn items with their dyes.
    static UIPlayerLook Of(u32 modelID, const OrderedMap<u32, ItemDiscolor>& dyedItems, const OrderedMap<u32, u32>& pinch = {});
    static UIPlayerLook Of(const OtherPlayerInfo& profile);
    /// The first model of a sex in these items. It throws if no model has that sex.
    static UIPlayerLook Dummy(Sex_Type sex, const std::vector<u32>& itemIds = {});

    /// Returns the same look without wings, mount and spirit, for close views and small frames.
    UIPlayerLook OnFoot() const;

    static u32 ModelOf(Sex_Type sex);
    static std::vector<Shared<ClientItemData>> Items(const std::vector<u32>& itemIds);
};

} // namespace NewPlayer
