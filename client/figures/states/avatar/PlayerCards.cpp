// The action cards of Player.

#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/kinds/SeatStates.h"
#include "engine/scene/Template.h"

namespace NewPlayer {

using Dance::Behavior::CharacterStateFactory;

namespace {

void StandWhere(SceneObject& body, const SceneObject& other)
{
    body.SetPosition(other.Position());
    body.SetRotation(other.Rotation());
}

} // namespace

/// Only the newest wish of an avatar is served, and none whose partner has gone while the card loaded.
void Player::WhenCardIsLoaded(Dance::AnimationCard& card, Player* partner, Callback<> play)
{
    // Ending the wait first voids the callback of an earlier card, so a slow first card cannot
    // start after a quick second one.
    m_cardWait.End();
    // hasPartner keeps two cases apart that both end in a null reference. With no partner asked
    // for, the card is played alone; with a partner who has been destroyed meanwhile, it is not
    // played at all.
    const Callback<> onLoaded = m_life([this, play, hasPartner = partner != nullptr, other = Ref<Player>(partner)] {
        if (gameObject && (!hasPartner || (other && other->gameObject)))
            play();
    });
    card.LoadAnimation(m_cardWait([onLoaded] { onLoaded(); }));
}

void Player::TakeCard(Dance::AnimationCard& card, Player* partner, bool isAsker)
{
    RideDownVehicle(); // Nobody plays it on a mount, which would stay behind empty.
    // A card's last state clears the marks when it is left, and may outlast them. A ride puts him down where he got on, and only
    // there may his partner join him.
    using namespace Dance::Behavior;
    if (PlayingCard ||
        (stateController && (stateController->CurrAs<CharacterCardAnimState>() || stateController->CurrAs<RideSeatState>())))
        PlayIdleAnim();
    // The marks are set only after the idle state above has been entered, because leaving the old
    // card's state clears them. Set earlier, they would be wiped at once.
    PlayingCard = &card;
    PlayingCardPartner = partner;
    PlayingCardBaby = nullptr;
    card.AddClips(*this, isAsker);
}

void Player::PlayCardAnimation(Dance::AnimationCard& card, Player* partner)
{
    constexpr eAnimationCardType kPlayed[] = {eAnimationCardType::Action, eAnimationCardType::HotSpring,
        eAnimationCardType::LoversAnim, eAnimationCardType::SingleDance, eAnimationCardType::DoubleDance};
    // In a hot spring only cards made for the water are played. Outside it, such a card is
    // accepted like the other kinds in the list.
    const bool isForWater = card.CardType() == eAnimationCardType::HotSpring;
    if ((IsInHotSpring && !isForWater) || std::ranges::count(kPlayed, card.CardType()) == 0)
        return;
    const auto play = [this, &card, partner] {
        // TakeCard() may send the avatar to idle, so it has to come before the card's own state,
        // which it would otherwise replace.
        TakeCard(card, partner, true);
        ChangeState(CharacterStateFactory::GetAskerCardAnimBeginState(&card));
        if (!partner)
            return;
        if (card.CardType() == eAnimationCardType::LoversAnim)
            for (Player* lover : {this, partner})
                lover->gameObject->SetLocalScale(Vec3(1));
        // The partner takes the card before the places are matched, since getting off a ride can
        // still move him. Here the asker goes to the partner; in PlayCoupleCardAnim() it is the
        // partner who comes to the asker.
        partner->TakeCard(card, this, false);
        StandWhere(*gameObject, *partner->gameObject);
        partner->ChangeState(CharacterStateFactory::GetReceiveCardAnimBeginState(&card));
    };
    WhenCardIsLoaded(card, partner, m_life(play));
}

void Player::PlayCoupleCardAnim(Dance::AnimationCard& card, Player* partner, Callback<> callback)
{
    if (card.CardType() != eAnimationCardType::LoversAnim && card.CardType() != eAnimationCardType::Couple)
        return;
    const auto play = [this, &card, partner, callback] {
        TakeCard(card, partner, true);
        if (card.AnimType() == eCardAnimType::Stay)
            ChangeState(CharacterStateFactory::GetAskCoupleAnimIdleState(&card));
        else if (card.AnimType() == eCardAnimType::Once)
            ChangeState(CharacterStateFactory::GetAskCoupleAnimOnceState(&card, callback));
        if (!partner)
            return;
        partner->TakeCard(card, this, false);
        StandWhere(*partner->gameObject, *gameObject);
        if (card.AnimType() == eCardAnimType::Stay)
            partner->ChangeState(CharacterStateFactory::GetReceiveCoupleAnimIdleState(&card));
        else if (card.AnimType() == eCardAnimType::Once)
            partner->ChangeState(CharacterStateFactory::GetReceiveCoupleAnimOnceState(&card));
    };
    WhenCardIsLoaded(card, partner, m_life(play));
}

void Player::PlayBabyCardAnimation(Dance::AnimationCard& card, Baby* baby)
{
    if (!card.IsForBaby())
        return;
    // This card is played without a wait for loading, so an earlier card that still loads must be
    // called off here, or it would break in later.
    m_cardWait.End();
    TakeCard(card, nullptr, true);
    // TakeCard() clears the baby, so it is set afterwards, and before the state that may need it.
    PlayingCardBaby = baby;
    ChangeState(CharacterStateFactory::GetAskerCardAnimBeginState(&card));
}

void Player::StopCardAnimation()
{
    // The wait ends even when no card is playing, so stopping also calls off one that is still
    // loading. A card already in its end state is left to finish.
    m_cardWait.End();
    if (!PlayingCard || IsIn({eCharState::AskerCardAnimEnd, eCharState::ReceiveCardAnimEnd}))
        return;
    // A card that plays once has no closing clip and goes straight to idle. The others go through
    // an end state chosen by the avatar's role.
    if (PlayingCard->AnimType() == eCardAnimType::Once)
        PlayIdleAnim();
    else if (IsAnimCardAsker())
        ChangeState(CharacterStateFactory::GetAskerCardAnimEndState(PlayingCard));
    else
        ChangeState(CharacterStateFactory::GetReceiveCardAnimEndState(PlayingCard));
}

void Player::LoadCardAnimationItem(const Shared<const Template>& prop, std::string_view name)
{
    DestroyCardAnimationItem();
    if (!prop || !gameObject)
        return;
    // The part after the last '@' names the bone: "fan@Hand" gives mark 3 and the bone "Hand".
    // With no '@', or no such bone, the item hangs on the avatar itself.
    const std::size_t mark = name.rfind('@');
    SceneObject* bone = mark == std::string_view::npos ? nullptr : GetBone(name.substr(mark + 1));
    m_cardItemObj = &Attach(*prop, bone ? *bone : *gameObject);
}

void Player::DestroyCardAnimationItem() { engine::Destroy(std::exchange(m_cardItemObj, nullptr).Get()); }

SceneObject& Player::Attach(const Template& model, SceneObject& parent)
{
    // The copy sits exactly on its parent, whatever place, angle or size the template had. It
    // takes the parent's layer too, so cameras that choose by layer treat both alike.
    SceneObject& object = Instantiate(model, &parent);
    object.SetLocalPosition(Vec3(0));
    object.SetLocalAngles(Vec3(0));
    object.SetLocalScale(Vec3(1));
    object.SetLayerOfTree(parent.Layer());
    object.SetActive(true);
    return object;
}

} // namespace NewPlayer
