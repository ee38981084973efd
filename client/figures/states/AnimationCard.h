#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "client/config/SexType.h"

struct Item_t_animation_card;

namespace NewPlayer {
class Player;
}

ENUM(eAnimationCardType, int, Action = 1, Vehicle, Wings, SpriteMount, Couple, Baby, Child, HotSpring, LoversAnim, SingleDance,
    DoubleDance)
/// A staying card has a begin, a loop and an end; a movable one can also walk.
ENUM(eCardAnimType, int, Once = 1, Stay, Movable, SingleLoop)

namespace Dance {

/// A social animation for one or two avatars, with its clips and props. It loads once and serves any number of plays.
class AnimationCard : public Owner {
public:
    static constexpr u32 DoubleFlightCardID = 4000;

    /// The clips of one role; a name is empty when the card has no such phase.
    struct Clips {
        std::string m_begin, m_idle, m_move, m_end;
    };

    AnimationCard() = default;
    explicit AnimationCard(u32 cardId);

    u32 CardID() const { return m_cardId; }
    Row<Item_t_animation_card> CardConfig() const { return m_cardConfig; } // null for an unknown card
    eAnimationCardType CardType() const { return m_type; }
    eCardAnimType AnimType() const { return m_animType; }
    bool IsForBaby() const { return m_type == eAnimationCardType::Baby || m_type == eAnimationCardType::Child; }
    u32 EquipID() const;
    int AnimPlayerCount() const;
    bool IsDoubleAnim() const { return AnimPlayerCount() == 2; }
    Sex_Type AkserGender() const;
    Sex_Type ReceiveGender() const;

    const Clips& ClipsOf(bool isAsker) const { return m_roles[isAsker].m_names; }
    std::string_view PropName(bool isAsker) const; // empty when that role holds nothing
    Shared<const Template> Prop(bool isAsker) const; // null until it is loaded

    /// Every caller is answered when all loads have ended, well or not; at once when they have already.
    void LoadAnimation(Callback<> callback);
    /// Gives the avatar the clips of its role and sex, but for those whose names it has.
    void AddClips(NewPlayer::Player& character, bool isAkser) const;
    void Destroy(); // releases the clips and props

protected:
    struct Role {
        Clips m_names;
        std::vector<Ref<AnimAssetItem>> m_male, m_female;
        Ref<ModelAssetItem> m_prop;
    };

    virtual std::string_view ClipFolder(bool isAsker, bool isGirl) const;
    virtual std::vector<std::string> ClipNames(bool isAsker) const;

    Row<Item_t_animation_card> m_cardConfig;
    u32 m_cardId = 0;
    eAnimationCardType m_type{};
    eCardAnimType m_animType{};
    std::array<Role, 2> m_roles; // the receiver, then the asker

private:
    void OnLoaded();

    Loads m_loads;
    Signal<> m_waiting;
    bool m_isStarted = false, m_isAnimLoaded = false;
};

} // namespace Dance
