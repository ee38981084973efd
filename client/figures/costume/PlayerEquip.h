#pragma once
#include "client/core/events/Messenger.h"
#include "client/figures/costume/ModelPart.h"

struct Item_t_america_equip_position;

namespace NewPlayer {

class Player;

/// A rigid accessory on one bone: wings, a tail, a bangle, something in the hand.
class PlayerEquip : public ModelPart {
public:
    explicit PlayerEquip(const DiscolorCustomData& request);

    bool IsGirl() const { return PlayerSexType == 1; }
    /// Returns the row that places the accessories of this slot, or null.
    Row<Item_t_america_equip_position> ConfigEquipPos() const;
    SceneObject* getItemRoot() const;
    Vec3 getItemLocalPos() const;
    Vec3 getItemLocalEuler() const;
    static Vec3 GetVectorFromString(std::string_view str);

    void PutOn(ICharacterCostumeFun& wearer) override;
    void PutOff() override;
    void SwitchOptimize() override;

private:
    void Place();
    void OnPlayerChangeSkinColor(Player* player, Color color);
};

} // namespace NewPlayer

namespace MessengerEventDef {

inline constexpr Event<NewPlayer::Player*, Color> OnPlayerChangeSkinColor{"OnPlayerChangeSkinColor"};

} // namespace MessengerEventDef
