/*
 * Steps a Baby through the frames of a game and checks its clothes, its flying, its clips and its
 * card animations. Loading takes frames, so a test asks for something, waits with Settle or Until
 * and then looks. Two tests ask for a second thing before the first has loaded, because the later
 * request must win.
 */
#include "client/figures/babies/Baby.h"

#include "client/core/events/Messenger.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "engine/motion/Animation.h"
#include "tests/InGame.h"

namespace {

constexpr u32 kBoy = 3, kGirl = 4;
constexpr u32 kBearRomper = 26001, kDinoRomper = 26002, kJeans = 26010, kCar = 26006, kWings = 26004;

/// A child that the test steps, as a room does.
struct Model {
    explicit Model(InGame& game, u32 id) : m_game(game), m_baby(New<Baby>(id, 0))
    {
        // The child is updated through this hook, so it has to be set before Settle waits for the
        // load. A game has one such hook, so a second Model in the same game would replace the
        // first one's.
        m_game.m_afterFrame = [this] {
            m_baby->Update();
            m_baby->LateUpdate();
        };
        m_baby->BeginLoad({}, {});
        Settle();
    }
    // The hook captures this model and must not outlive it.
    ~Model() { m_game.m_afterFrame = {}; }

    void Settle()
    {
        m_game.Until("the child", [this] { return m_baby->IsDone(); });
    }
    bool Shows(ItemCloth_3rdType slot, u32 item) const
    {
        const NewPlayer::PlayerCostumeBase* part = m_baby->GetCurCloth(slot);
        return part && part->IsPutOn() && part->ItemID == item;
    }

    InGame& m_game;
    Own<Baby> m_baby;
};

} // namespace

TEST_CASE("a child wears what was asked for last, and its own clothes where a suit has gone")
{
    InGame game;
    Model girl(game, kGirl);
    girl.m_baby->LoadAndPutOnCostume({kBearRomper});
    // There is no Settle in between, so the second suit is asked for before the first was waited
    // for.
    girl.m_baby->LoadAndPutOnCostume({kDinoRomper});
    girl.Settle();
    CHECK(girl.Shows(ItemCloth_3rdType::All, kDinoRomper));
    CHECK_FALSE(girl.m_baby->IsPutOnCostume(ItemCloth_3rdType::Coat));

    girl.m_baby->LoadAndPutOnCostume({kJeans});
    girl.Settle();
    CHECK(girl.Shows(ItemCloth_3rdType::Pants, kJeans));
    // The jeans push out the suit, which had taken the place of the coat too, so the child's own
    // coat returns.
    CHECK(girl.m_baby->IsPutOnCostume(ItemCloth_3rdType::Coat));
    CHECK_FALSE(girl.m_baby->IsPutOnCostume(ItemCloth_3rdType::All));
}

TEST_CASE("a child flies with wings, but not on a vehicle, whose clips it plays")
{
    InGame game;
    Model boy(game, kBoy);
    boy.m_baby->Fly();
    // Without wings the call leaves the child on the ground.
    CHECK_FALSE(boy.m_baby->IsFly());
    boy.m_baby->LoadAndPutOnCostume({kWings});
    boy.Settle();
    boy.m_baby->Fly();
    CHECK(boy.m_baby->GetBabyIdleAnimName() == "Child_daiji_fly");
    boy.m_baby->Land();
    boy.m_baby->LoadAndPutOnCostume({kCar});
    boy.Settle();
    // The clip's name carries the item id of the car, 26006.
    CHECK(boy.m_baby->GetBabyMoveAnimName() == "ride_26006_zoulu_b");
    boy.m_baby->Fly();
    CHECK_FALSE(boy.m_baby->IsFly());
    boy.m_baby->ChangeRideState(false);
    CHECK(boy.m_baby->GetBabyIdleAnimName() == "Child_daiji");
}

TEST_CASE("a clip that loads slowly does not begin any more once the child does something else")
{
    InGame game;
    Model girl(game, kGirl);
    const std::string_view slow = AnimationDefine::Child_Xiuxian_1;
    // If the clip were there already, the wait below would prove nothing.
    REQUIRE_FALSE(girl.m_baby->ClipState(slow));
    girl.m_baby->PlayCommonAnim(slow);
    girl.m_baby->CharacterCrossAnim(girl.m_baby->IdleAnimName());
    game.Until("the clip", [&] { return girl.m_baby->ClipState(slow) != nullptr; });
    // The clip has arrived, and two more frames would let a belated start show.
    game.Frames(2);
    CHECK_FALSE(girl.m_baby->ClipState(slow)->IsPlaying());
}

TEST_CASE("a card that plays once ends at rest, and one that stays ends when it is stopped")
{
    constexpr u32 kWave = 5032, kReading = 5037;
    InGame game;
    Model girl(game, kGirl);
    const auto wave = New<BabyAnimationCard>(kWave), reading = New<BabyAnimationCard>(kReading);
    girl.m_baby->PlayCardAnimation(*wave, nullptr);
    game.Until("the act", [&] { return girl.m_baby->IsPlayCardAnim(); });
    game.Until(
        "its end", [&] { return girl.m_baby->CurrentState() == eBabyState::Idle; }, 5);

    girl.m_baby->PlayCardAnimation(*reading, nullptr);
    game.Until(
        "the loop", [&] { return girl.m_baby->CurrentState() == eBabyState::CardIdle; }, 5);
    // Time alone must not end this card, unlike the one before.
    game.Wait(5);
    CHECK(girl.m_baby->CurrentState() == eBabyState::CardIdle);
    girl.m_baby->StopCardAnimation(*reading, nullptr);
    // The state changes within the call, before another frame runs; rest follows later.
    CHECK(girl.m_baby->CurrentState() == eBabyState::CardEnd);
    game.Until(
        "its end", [&] { return girl.m_baby->CurrentState() == eBabyState::Idle; }, 5);
}
