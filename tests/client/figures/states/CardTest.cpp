/*
 * Plays cards for two in the yard and follows both avatars through begin, idle and end until they
 * stand free again. Cards and patches load in the background, so the tests wait for a state or a
 * component before they look at positions and clips. The last case works on the patches alone,
 * without a card.
 */
#include "tests/client/figures/states/AvatarYard.h"

#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/StateEvents.h"
#include "client/figures/states/ik/IKActionPatch.h"
#include "engine/motion/ik/AimIK.h"
#include "engine/scene/Template.h"

using Dance::AnimationCard;
using Dance::Behavior::IKActionPatch;
using NewPlayer::Player;

TEST_CASE("all pairs that start a card while it loads play it, but for one whose partner has gone")
{
    AvatarYard yard;
    const Own<AnimationCard> card = New<AnimationCard>(1u);
    std::vector<Player*> players;
    // The avatars stand at x 0 to 5 and form the pairs 0 and 1, 2 and 3, 4 and 5.
    for (int i = 0; i < 6; ++i)
        players.push_back(&yard.Spawn(Vec3(i, 0, 5)));
    // All three pairs share one card object and ask before it has loaded, so it must remember each
    // of them.
    for (const int i : {0, 2, 4})
        players[i]->PlayCardAnimation(*card, players[i + 1]);
    // The partner goes while the card is still loading. Its asker must then be left free, not
    // stuck in a card for two.
    players[5]->Destroy();
    REQUIRE(yard.Reaches(*players[0], eCharState::AskerCardAnimBegin));
    CHECK(players[3]->CurrentAnimState()->Name() == "clap_02");
    // The asker takes the partner's place, at x 3, before the clips start.
    CHECK(StandsAt(*players[2], {3, 0, 5}));
    CHECK(!players[4]->IsPlayingAnimCard());
    CHECK(!players[0]->MoveTo({0, 0, 8}, false));

    // The yard runs 30 frames a second, so this is two seconds, enough for clips of one second to
    // end.
    yard.Frames(60);
    CHECK(StandsAt(*players[0], {0.2f, 0, 5})); // it has stepped to its left
    for (const int i : {0, 1}) {
        CHECK(players[i]->IsIn({eCharState::Idle}));
        CHECK(!players[i]->IsPlayingAnimCard());
    }
}

TEST_CASE("a movable card carries the partner along under one patch, from its begin to its end")
{
    AvatarYard yard;
    const Own<AnimationCard> card = New<AnimationCard>(2u);
    Player &asker = yard.Spawn({4, 0, 5}), &partner = yard.Spawn({5, 0, 5});
    // A larger partner has its head at 1.6 * 1.1 = 1.76, so the hand must be led to a height of
    // 1.56 instead of following the plain body.
    partner.gameObject->SetLocalScale(Vec3(1.1f));
    asker.PlayCardAnimation(*card, &partner);
    REQUIRE(yard.Reaches(partner, eCharState::ReceiveCardAnimIdle));
    REQUIRE(yard.Until([&] { return asker.gameObject->Get<IKActionPatch>(); }));
    // Watches the patch without owning it. It must be the same one through the whole walk and be
    // gone after the end.
    const Ref<IKActionPatch> patch = asker.gameObject->Get<IKActionPatch>();

    // The carried partner cannot walk by itself. It moves because the asker does, and changes to
    // its own walking clip.
    CHECK(!partner.CanMove());
    CHECK(!partner.MoveTo({0, 0, 5}, false));
    REQUIRE(asker.MoveTo({5, 0, 8}, true));
    CHECK(partner.CurrentAnimState()->Name() == "carry_zoulu_02");
    REQUIRE(yard.Reaches(asker, eCharState::AskerCardAnimIdle));
    // Leaves the partner time to follow the asker's change from walking back to idle.
    yard.Frames(2);
    CHECK(partner.IsIn({eCharState::ReceiveCardAnimIdle}));
    CHECK(StandsAt(partner, {5, 0, 8}));
    CHECK(patch);
    // The same offset as in the patch of the yard. Both face along z here, so it can be added
    // without turning it.
    const Vec3 hold = partner.GetBone("Bip001 Head")->Position() + Vec3(0, -0.2f, 0.3f);
    CHECK(glm::distance(asker.GetBone("Bip001 R Hand")->Position(), hold) < 0.01f);

    asker.MoveTo({5, 0, 2}, true);
    partner.StopCardAnimation(); // before the asker, in mid-walk
    asker.StopCardAnimation();
    // Stopping leads into the closing clip first. The card is over for both when that has played.
    CHECK(partner.IsIn({eCharState::ReceiveCardAnimEnd}));
    yard.Frames(60);
    CHECK(!patch);
    CHECK(!asker.IsPlayingAnimCard());
    CHECK(!partner.IsPlayingAnimCard());
    CHECK(partner.IsIn({eCharState::Idle}));
}

TEST_CASE("a pair's landing is reported once, whether it arrives or is interrupted")
{
    AvatarYard yard;
    const Own<AnimationCard> card = New<AnimationCard>(AnimationCard::DoubleFlightCardID);
    Player &asker = yard.Spawn({5, 4, 5}), &partner = yard.Spawn({5, 4, 5});
    // Writes down the role of each landing in the order of the reports, so a double report would
    // show as an extra number.
    Messenger::AddListener(MessengerEventDef::OnPlayCardAnimLandingOver,
        yard.m_owner.GetLife()([&](u32 role) { yard.m_record += Format("{0} ", role); }));
    asker.PlayCardAnimation(*card, &partner);
    REQUIRE(yard.Reaches(asker, eCharState::AskerCardAnimIdle));
    u32 role = 0;
    for (Player* player : {&asker, &partner}) {
        player->Flighting(false, true);
        // The part after the @ names the bone that the item hangs on.
        player->LoadCardAnimationItem(Template::Parse(R"({"name": "cup"})"), "cup@Bip001 R Hand");
        CHECK(player->CardItemObj()->Parent()->Name() == "Bip001 R Hand");
        player->LandingOnGround({5, 0, 5}, ++role);
    }
    // Breaks off the partner's landing in the air. It must report at once, while the asker reports
    // on arrival, which is why role 2 comes before role 1.
    partner.PlayIdleAnim();
    CHECK(partner.IsIn({eCharState::Idle}));
    yard.Frames(90);
    CHECK(yard.Record() == "2 1 ");
    for (const Player* player : {&asker, &partner}) {
        CHECK(player->IsIn({eCharState::Idle}));
        CHECK(!player->IsPlayingAnimCard());
        // The cup was put in the hand for the card and has to go with it.
        CHECK(!player->CardItemObj());
    }
}

TEST_CASE("a couple's card is played only as such, and calls back until its caller ends it")
{
    AvatarYard yard;
    // Card 99 has no table row. Creating it logs the missing id but still gives an object, which
    // can be passed on below.
    const Own<AnimationCard> card = New<AnimationCard>(3u), unknown = New<AnimationCard>(99u);
    CHECK(yard.Logged("Item_t_animation_card id:99"));
    Player &asker = yard.Spawn({4, 0, 5}), &partner = yard.Spawn({5, 0, 5});
    asker.PlayCoupleCardAnim(*card, &partner, yard.Note("over"));
    // Neither call may disturb the couple's card that was just asked for: the first plays a
    // couple's card in the plain way, the second has no data.
    asker.PlayCardAnimation(*card, &partner);
    asker.PlayCardAnimation(*unknown, &partner);
    REQUIRE(yard.Reaches(partner, eCharState::ReceiveCoupleAnimOnce));
    // Here the partner comes to the asker, the other way round from a plain card.
    CHECK(StandsAt(partner, {4, 0, 5}));
    // The second word shows that the clip starts again by itself. It takes the stop below to end
    // it.
    REQUIRE(yard.Until([&] { return yard.m_record == "over over "; }));
    asker.StopCardAnimation();
    CHECK(!asker.IsPlayingAnimCard());
}

TEST_CASE("a patch is found by its exact name, and a kiss aims the mouth after its delay if the sizes differ")
{
    AvatarYard yard;
    SceneObject &one = *yard.Spawn({4, 0, 5}).gameObject, &other = *yard.Spawn({5, 0, 5}).gameObject;
    const auto find = [&](const char* name) {
        // Keeps a request without an answer apart from one that was answered with null.
        std::optional<IKActionPatch*> found;
        IKActionPatch::GetOrCreate(one, name, yard.m_owner.GetLife()([&](IKActionPatch* patch) { found = patch; }));
        REQUIRE(yard.Until([&] { return found.has_value(); }));
        return *found;
    };
    // Case matters: the list has "Kiss".
    CHECK(!find("kiss"));
    CHECK(!find("Lost"));
    const Ref<IKActionPatch> offset = find("Card_2"), kiss = find("Kiss");
    CHECK(kiss == find("Kiss"));
    // Both avatars have the same size, so the mouths meet without help. After 10 frames, a third
    // of a second, the delay of 0.2 has passed and still no aim was added. The offset patch has
    // made way for the kiss.
    kiss->Begin(true, &one, &other);
    yard.Frames(10);
    CHECK(!offset);
    CHECK(!one.Get<AimIK>());

    // Now the other head is at 1.6 * 1.2 = 1.92, and the mouth has to be aimed upwards.
    other.SetLocalScale(Vec3(1.2f));
    kiss->Begin(true, &one, &other);
    yard.Frames(10);
    const SceneObject& mouth = *one.FindBelow("IKBoneMouth");
    // A dot product above 0.999 allows about 2.5 degrees between the mouth's direction and the
    // line to the other mouth.
    CHECK(glm::dot(mouth.Forward(), glm::normalize(other.FindBelow("IKBoneMouth")->Position() - mouth.Position())) > 0.999f);
    kiss->Exit();
    // Leaving the patch must turn the bone back, or the head would stay tilted in later clips.
    CHECK(mouth.Forward() == Vec3(0, 0, 1));

    auto& look = one.Add<Dance::Behavior::IKCharacterLookAt>();
    look.BeginLookAt(&other);
    yard.Frames(2);
    // The other avatar stands one unit away along x. Looking turns the up axis of this bone
    // towards it, where the kiss turns the forward axis.
    CHECK(mouth.Up().x > 0.8f);
    look.EndLookAt();
    CHECK(!one.Get<AimIK>());
}
