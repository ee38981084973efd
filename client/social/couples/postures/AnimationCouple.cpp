/*
 * Stages two lovers in a preview and decides what they do there. Reset ends the former show and
 * loads both figures, OnStanding starts the idle loop or the outfit's show once they stand, and
 * Update then begins one card after another. m_animType tells which kind of show is on, and
 * m_PlayOver holds Update back while the outfit's card runs. Coroutines and late callbacks hang on
 * m_show, so it is ended before anything they use is replaced. PropCamera borrows the preview's
 * camera and has to return it before the stage is cleared.
 */
#include "client/social/couples/postures/AnimationCouple.h"

#include "client/config/player/ProfileTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/figures/states/eCharState.h"
#include "client/role/bag/ClientItemData.h"
#include "client/room/hud/cards/ActionCardData.h"
#include "engine/scene/Clock.h"

COMPONENT(AnimationCouple)

using NewPlayer::Player;
using NewPlayer::PlayerVehicle;
using NewPlayer::UIPlayer;

namespace Dance {

CoupleAnimationCard::CoupleAnimationCard(u32 cardId) : AnimationCard(cardId)
{
    if (!m_cardConfig || m_type != eAnimationCardType::Couple)
        return;
    // The key true stands for the one who asks, false for the other. An f_animation of "hug" gives
    // "hug_01" and, for a double card, "hug_02".
    m_roles[true].m_names = {Format(animationNameFormat1, m_cardConfig->f_animation)};
    if (IsDoubleAnim())
        m_roles[false].m_names = {Format(animationNameFormat2, m_cardConfig->f_animation)};
}

} // namespace Dance

namespace {

/// The props film for a wide picture. A narrow one sees as much from side to side, and more above and below.
float FieldOfShow(const Camera& camera)
{
    constexpr float kLeastAspect = 0.86f;
    // The tangent is scaled, not the angle. At 60 degrees and an aspect of 0.43 the factor is 2,
    // and tan 30 = 0.577 becomes 1.155, which gives about 98 degrees. From an aspect of 0.86
    // upwards the factor is 1 and the angle stays.
    const float half = std::tan(glm::radians(camera.m_fieldOfView / 2));
    return glm::degrees(2 * std::atan(half * std::max(kLeastAspect / camera.Aspect(), 1.0f)));
}

} // namespace

void PropCamera::Begin(UIPlayer* preview, SceneObject& prop)
{
    SceneObject* place = prop.FindBelow("Camera");
    if (!place || !preview || !preview->uiPlayerCa())
        return;
    m_preview = preview;
    m_camera = &preview->uiPlayerCa()->Object();
    // Saved before the camera moves under the prop. A second Begin without an End between them
    // would save the zero set below and lose the real place.
    m_position = m_camera->LocalPosition();
    m_camera->SetParent(place, Keep::Local);
    m_camera->SetLocalPosition(Vec3(0));
    m_camera->SetLocalAngles(Vec3(0));
    preview->uiPlayerCa()->m_fieldOfView = FieldOfShow(*preview->uiPlayerCa());
}

void PropCamera::End()
{
    // Emptied first, so a further End does nothing. Callers rely on this: the end of a card, Ride,
    // Reset and Dispose all call it without asking whether a camera is out.
    const Ref<SceneObject> camera = std::exchange(m_camera, nullptr);
    if (!camera || !m_preview || !m_preview->parent)
        return;
    camera->SetParent(m_preview->parent.Get(), Keep::Local);
    camera->SetLocalPosition(m_position);
    camera->SetLocalAngles(UIPlayer::CommonRatation);
    m_preview->ResetCameraFOVValue();
}

AnimationCouple::AnimationCouple() = default;
AnimationCouple::~AnimationCouple() = default;

// Null until there is a stage with a loaded partner, so callers have to check.
Player* AnimationCouple::CoupleCharacter() const
{
    const UIPlayer* partner = m_stage ? m_stage->Partner() : nullptr;
    return partner ? partner->model.get() : nullptr;
}

void AnimationCouple::Reset(PreviewHolder& stage, const PreviewHolder::Look& owner, const PreviewHolder::Look& partner,
    const std::vector<u32>& actionIds, Callback<> callback, bool isShowMount)
{
    // After this, no callback of the former card can arrive any more. What it would have done,
    // returning the camera and setting m_PlayOver, is therefore done here.
    m_show.End();
    m_propCamera.End();
    m_babies.clear();
    m_stage = &stage;
    m_PlayOver = true;
    ResetCards(actionIds);
    const u32 outfit = CheckLoversClothsAnim(owner.costumes);
    // A mount goes before an outfit, and an outfit before the cards. Only the owner's costumes are
    // searched for an outfit.
    m_animType = isShowMount ? AnimationType::AnimMount : outfit != 0 ? AnimationType::AnimCoupleCloths : AnimationType::AnimCard;
    stage.ShowCouple(owner, partner, m_show([this, callback, outfit] { OnStanding(callback, outfit); }));
}

void AnimationCouple::OnStanding(const Callback<>& callback, u32 outfit)
{
    // Open arms fit, or wings, and the feet stay where those of one avatar are.
    constexpr Vec3 kViewOfTwo{0.5f, 0.63f, 0.8f}, kViewOfWings{0.5f, 0.71f, 1};
    Player &owner = *Character(), &partner = *CoupleCharacter();
    if (auto* view = m_stage->Object().Get<UICharacterTextureCtrl>())
        view->ForceReset(owner.IsCanFly() || partner.IsCanFly() ? kViewOfWings : kViewOfTwo);
    // A boy asks a girl, whichever of them is the owner. If both are of the same sex, the owner
    // asks.
    m_selfIsAsker = !owner.IsGirl() || partner.IsGirl();
    if (m_animType != AnimationType::AnimMount) {
        // The clips of the cards bring their own places to the left and right.
        for (Player* lover : {&owner, &partner})
            lover->gameObject->SetPosition(m_stage->Preview()->allRoot->Position());
        PlayIdle();
    }
    // Babies that finished loading before their parents were left hidden and get their places now.
    PlaceBabies();
    // The type is asked and not the outfit, because ShowBabies may have turned it to AnimCard
    // while the figures were loading.
    if (m_animType == AnimationType::AnimCoupleCloths)
        m_show.Run(ShowOutfit(outfit));
    // Comes last, since the callback may call Ride, which ends m_show and starts a show of its
    // own.
    callback();
}

void AnimationCouple::ShowBabies(const std::vector<BabyLook>& looks)
{
    m_babies.clear();
    if (!looks.empty() && m_animType == AnimationType::AnimCoupleCloths)
        m_animType = AnimationType::AnimCard; // The outfit's show has a camera of its own, which looks at the two alone.
    for (const BabyLook& look : looks) {
        Baby& baby = *m_babies.emplace_back(New<Baby>(look.modelID, 0));
        // Tied to the baby's own life, so one that is replaced while loading does not report.
        baby.BeginLoad(look.equips, baby.GetLife()([this] { PlaceBabies(); }));
    }
}

/// Babies and parents load side by side, and the last of them completes the picture.
void AnimationCouple::PlaceBabies()
{
    constexpr Vec3 kBeside{0.75f, 0, 0.25f};
    // Without the owner's figure there is no ground. Loaded babies are then switched off, and
    // OnStanding calls again.
    SceneObject* ground = Character() ? m_stage->Preview()->allRoot.Get() : nullptr;
    for (std::size_t i = 0; i < m_babies.size(); ++i) {
        if (!m_babies[i]->IsLoadComplete())
            continue;
        SceneObject& body = *m_babies[i]->gameObject;
        body.SetActive(ground);
        if (!ground)
            continue;
        body.SetParent(ground, Keep::Local);
        // The first baby stands at x = 0.75 and any other at -0.75, so a third would share the
        // place of the second.
        body.SetLocalPosition(kBeside * Vec3(i == 0 ? 1 : -1, 1, 1));
        body.SetLocalAngles(Vec3(0));
        body.SetLocalScale(Vec3(1));
        body.SetLayerOfTree(ground->Layer());
    }
}

/* static */ u32 AnimationCouple::CheckLoversClothsAnim(const std::vector<Shared<ClientItemData>>& items)
{
    // The first item that belongs to an outfit decides. Empty entries are skipped.
    for (const Shared<ClientItemData>& item : items)
        if (const u32 outfit = item ? Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(item->ItemID()) : 0)
            return outfit;
    return 0;
}

/// The first looping card becomes the idle card for good.
void AnimationCouple::ResetCards(const std::vector<u32>& actionIds)
{
    // Walks the table and not the wanted ids, so an id without a row is ignored. Cards that stay
    // wanted keep their objects.
    for (const Row<Item_t_animation_card> row :
        ActionCardData::GetActionCardListByType(eActionCardType::Couple, eSingleDouble::Double)) {
        const auto isThisCard = [&](const Own<Dance::CoupleAnimationCard>& card) { return card->CardID() == row->f_id; };
        if (static_cast<eCardAnimType>(row->f_anim_type) == eCardAnimType::Stay) {
            if (!m_idleCard)
                m_idleCard = New<Dance::CoupleAnimationCard>(row->f_id);
        } else if (std::ranges::count(actionIds, row->f_id) == 0) {
            const auto dropped = std::ranges::find_if(m_cards, isThisCard);
            if (dropped != m_cards.end()) {
                // Handed over before the erase, which would otherwise destroy the card on the
                // spot, even in the middle of its clip.
                Retire(std::move(*dropped));
                m_cards.erase(dropped);
            }
        } else if (std::ranges::none_of(m_cards, isThisCard)) {
            m_cards.push_back(New<Dance::CoupleAnimationCard>(row->f_id));
        }
    }
    std::ranges::sort(m_cards, {}, [](const Own<Dance::CoupleAnimationCard>& card) { return card->CardID(); });
}

// The call goes to the asker and takes the other along. If either figure is missing, nothing plays
// and onFinished is not called.
void AnimationCouple::PlayCardAnim(Dance::AnimationCard& card, Callback<> onFinished)
{
    Player *owner = Character(), *partner = CoupleCharacter();
    if (owner && partner)
        (m_selfIsAsker ? owner : partner)->PlayCoupleCardAnim(card, m_selfIsAsker ? partner : owner, std::move(onFinished));
}

void AnimationCouple::PlayIdle()
{
    if (m_idleCard)
        PlayCardAnim(*m_idleCard, {});
}

void AnimationCouple::Update()
{
    // Ahead of the checks below, so the babies also move while no card is due.
    for (const Own<Baby>& baby : m_babies)
        baby->Update();
    const Player* owner = Character();
    // The time counts from the start of a card, and the next one also waits for the idle state.
    // After a card begun at 10 that lasts one second, the idle loop runs until past 13. After one
    // of five seconds, the next follows as soon as the idle state is back.
    if (m_animType == AnimationType::AnimMount || !owner || !CoupleCharacter() || m_cards.empty() || !m_PlayOver ||
        Clock::SinceStart() - m_timer <= IdleDuration ||
        !owner->IsIn({eCharState::AskerCoupleAnimIdle, eCharState::ReceiveCoupleAnimIdle}))
        return;
    // ResetCards may have shortened the list: an index of 4 with three cards left becomes 1.
    m_cardIndex %= m_cards.size();
    m_timer = Clock::SinceStart();
    PlayCardAnim(*m_cards[m_cardIndex], {this, &AnimationCouple::PlayIdle});
    ++m_cardIndex;
}

/// The outfit's card brings a prop whose camera looks at the two while it plays.
Task<> AnimationCouple::ShowOutfit(u32 outfit)
{
    const Row<Item_t_lovers_intimacy> row = Config_t_lovers_intimacy::Singleton().GetConfig(outfit);
    m_loversClothsAnim = New<Dance::AnimationCard>(row->f_CardID);
    // Set before the card starts, so that Update does not put a posture card in between.
    m_PlayOver = false;
    PlayCardAnim(*m_loversClothsAnim, m_show([this] {
        m_PlayOver = true;
        m_propCamera.End(); // The prop goes with the card.
    }));
    const Ref<Player> asker(m_selfIsAsker ? Character() : CoupleCharacter());
    // Until the asker has taken up this card, its prop could still be that of the card before.
    co_await Until([&] { return !asker || asker->PlayingCard == m_loversClothsAnim.get(); });
    // A card may end without having shown a prop, so its end also stops the wait.
    co_await Until([&] { return m_PlayOver || !asker || asker->CardItemObj(); });
    if (asker && asker->CardItemObj())
        m_propCamera.Begin(m_stage->Preview(), *asker->CardItemObj());
    co_await Until([&] { return m_PlayOver; });
    PlayIdle();
}

void AnimationCouple::Ride(u32 mountItem)
{
    Player *owner = Character(), *partner = CoupleCharacter();
    if (!owner || !partner)
        return;
    // Drops the outfit's callback, so the two lines below do its work.
    m_show.End();
    m_PlayOver = true;
    m_propCamera.End();
    if (mountItem == 0) {
        // The passenger gets down while the mount is still there.
        partner->PassengerDownVehicle();
        for (UIPlayer* preview : {m_stage->Partner(), m_stage->Preview()})
            preview->RideDownVehicle();
        m_animType = AnimationType::AnimCard;
        m_stage->Preview()->allRoot->SetLocalAngles(Vec3(0));
        return PlayIdle();
    }
    for (Player* lover : {owner, partner})
        lover->StopCardAnimation();
    // This type keeps Update from starting cards while the two ride.
    m_animType = AnimationType::AnimMount;
    m_stage->Preview()->allRoot->SetLocalAngles({0, 50, 0}); // From the front, the rider hides the passenger.
    m_stage->Preview()->PutOnOneCostumes(ClientItemData::CreateItem(mountItem));
    m_show.Run(SeatPartner());
}

/// The mount may still be loading.
Task<> AnimationCouple::SeatPartner()
{
    // Also ends when the owner's figure is gone. The partner is then not seated, just as when no
    // mount came of the loading.
    co_await Until([this] { return !Character() || !Character()->IsLoadingCostumes(); });
    if (PlayerVehicle* mount = Character() ? Character()->CurrentVehicle() : nullptr; mount && CoupleCharacter())
        CoupleCharacter()->PassengerOnVehicle(*mount);
}

void AnimationCouple::Dispose()
{
    // The show ends first and the camera returns before the stage is cleared. A second call, as
    // from OnDestroy after an explicit one, finds nothing left to do.
    m_show.End();
    m_babies.clear();
    m_propCamera.End();
    if (m_stage)
        m_stage->Clear();
    m_stage = nullptr;
}
