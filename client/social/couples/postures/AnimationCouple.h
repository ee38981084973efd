#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/states/AnimationCard.h"
#include "engine/base/Task.h"

namespace Dance {

/// The action card of a couple: one clip for each of the two, which runs once or as the couple's idle loop.
class CoupleAnimationCard : public AnimationCard {
public:
    static constexpr std::string_view animationNameFormat1 = "{0}_01"; // The one who asks.
    static constexpr std::string_view animationNameFormat2 = "{0}_02";

    explicit CoupleAnimationCard(u32 cardId);
};

} // namespace Dance

class Baby;
struct BabyLook;

/// Lets a preview's camera ride on a card's prop, whose animation then directs the view.
class PropCamera {
public:
    /// Without a child "Camera" in the prop, the view stays as it is.
    void Begin(NewPlayer::UIPlayer* preview, SceneObject& prop);
    void End();

private:
    Ref<NewPlayer::UIPlayer> m_preview;
    Ref<SceneObject> m_camera;
    Vec3 m_position{0};
};

/// Two lovers in a window's preview. They play the couple's posture cards in turn, present a lovers' outfit, or share a mount.
///
///   AnimationCouple& couple = m_preview->Object().Need<AnimationCouple>();
///   couple.Reset(*m_preview, PreviewHolder::Look::Self(), partnersLook, ClientCouple::Singleton().UsedCoupleActions());
class AnimationCouple : public Component {
public:
    static constexpr u32 nullBabyModelId = 999999; // This model stands for no baby.
    static constexpr float IdleDuration = 3; // The least number of seconds from one card to the next.

    AnimationCouple();
    ~AnimationCouple() override;

    CLASS_ENUM(AnimationType, int, None, AnimCard, AnimCoupleCloths, AnimMount)

    /// Replaces the couple. On a mount, the callback puts the mount on.
    void Reset(PreviewHolder& stage, const PreviewHolder::Look& owner, const PreviewHolder::Look& partner,
        const std::vector<u32>& actionIds, Callback<> callback = {}, bool isShowMount = false);
    /// Puts up to two babies beside the couple, until the next Reset.
    void ShowBabies(const std::vector<BabyLook>& looks);
    void ResetCards(const std::vector<u32>& actionIds);
    void PlayIdle();
    /// Seats both on the owner's mount, or brings them back to the ground for the item 0.
    void Ride(u32 mountItem);
    void Dispose();

    NewPlayer::Player* Character() const { return m_stage ? m_stage->Avatar() : nullptr; }
    NewPlayer::Player* CoupleCharacter() const;
    bool PlayOver() const { return m_PlayOver; }
    AnimationType Type() const { return m_animType; }

    /// The lovers' outfit to which something of these items belongs; 0 for none.
    static u32 CheckLoversClothsAnim(const std::vector<Shared<ClientItemData>>& items);

    void Update() override;
    void OnDestroy() override { Dispose(); }

private:
    void OnStanding(const Callback<>& callback, u32 outfit);
    void PlaceBabies();
    void PlayCardAnim(Dance::AnimationCard& card, Callback<> onFinished);
    Task<> ShowOutfit(u32 outfit);
    Task<> SeatPartner();

    Ref<PreviewHolder> m_stage;
    Own<Dance::CoupleAnimationCard> m_idleCard;
    std::vector<Own<Dance::CoupleAnimationCard>> m_cards; // In the order of their ids.
    Own<Dance::AnimationCard> m_loversClothsAnim;
    std::size_t m_cardIndex = 0;
    double m_timer = 0; // When the latest card began.
    bool m_selfIsAsker = true;
    bool m_PlayOver = true;
    AnimationType m_animType = AnimationType::AnimCard;
    PropCamera m_propCamera;
    std::vector<Own<Baby>> m_babies;
    Lifetime m_show;
};
