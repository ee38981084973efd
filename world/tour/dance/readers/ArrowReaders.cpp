/*
 * Plays the arrow modes by key. At each step a reader looks up the group of arrows that the
 * round's controller shows now, compares the music clock with the time for the next key, and taps
 * at most one key. The game itself moves the arrow index on after a hit, so the readers keep no
 * state of their own.
 */
#include "client/dance/arrows/audition/AuditionDance.h"
#include "client/dance/arrows/burst/BurstAuDance.h"
#include "client/dance/arrows/dynamic/DynamicDance.h"
#include "client/dance/charts/MusicData.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

template <class Controller>
const Controller& ArrowsControllerOf(Dance::ModeDance& round)
{
    // Neither cast is checked, so a reader must ask for the controller type that belongs to the
    // modes it is registered for below.
    return static_cast<const Controller&>(*static_cast<Dance::ArrowsPlay&>(round.Play()).ArrowsCtrl());
}

/// Enters the row in the three beats after it appears, and presses the beat key on the target.
template <class Group>
struct ArrowRowReader : AutoPlayer::Reader {
    void Step(AutoPlayer& player, Dance::ModeDance& round) override
    {
        const auto& controller = ArrowsControllerOf<Dance::ArrowRowController>(round);
        const auto* group = static_cast<const Group*>(controller.CurrGroup());
        if (!group || !group->isShow)
            return;
        // With the whole row entered, only the beat key is left. The return also keeps the arrow
        // lookup below from running when no arrow remains.
        if (group->IsAllHit()) {
            if (player.IsDue(controller.TargetTime(*group)))
                AutoPlayer::Tap("Space");
            return;
        }
        // The arrows are spread evenly over three beats. In a row of four, the first is due 0.75
        // beats after the row appears and the last after 3.
        const float share = static_cast<float>(group->curArrowIndex + 1) / static_cast<float>(group->arrowsList.size());
        if (player.MusicTime() < group->displayTime + 3 * share * round.musicData()->BeatSeconds())
            return;
        constexpr std::string_view kKeys[] = {"Up", "Down", "Left", "Right"};
        const auto& arrow = group->arrowsList.at(static_cast<std::size_t>(group->curArrowIndex));
        // Directions count from 1, and opposite keys are neighbours in the table, so flipping the
        // lowest bit turns a key round. Direction 1 gives index 0, Up; if the arrow is reversed it
        // gives index 1, Down.
        AutoPlayer::Tap(kKeys[(static_cast<int>(arrow.arrowsDir) - 1) ^ (arrow.arrowType == AuditionArrowType::reverse)]);
    }
};

/// Presses a beat's first arrow on the beat, and each further one a frame later.
struct DynamicReader : AutoPlayer::Reader {
    void Step(AutoPlayer& player, Dance::ModeDance& round) override
    {
        const DynamicGroup* group = ArrowsControllerOf<Dance::DynamicArrowsController>(round).CurrGroup();
        if (!group || !group->isInitJudgeRange)
            return;
        const Dance::DynamicOneBeatKeys& beat = group->beatKeys.at(static_cast<std::size_t>(group->curKeysIndex));
        // The first beat to play is the fourth after the group appears. At 0.5 seconds a beat,
        // keys index 2 is due 3 seconds after it.
        const float moment = group->displayTime + static_cast<float>(4 + group->curKeysIndex) * round.musicData()->BeatSeconds();
        constexpr std::string_view kKeys[] = {"Q", "L", "A", "P"};
        // The moment stays due once it has passed, so further arrows of the beat follow in later
        // steps, until the beat is judged.
        if (!beat.isJudge && player.IsDue(moment))
            AutoPlayer::Tap(kKeys[static_cast<int>(beat.arrows.at(static_cast<std::size_t>(beat.curArrowsIndex)).ArrowDir) - 1]);
    }
};

// Both row modes share one reader and differ only in their group type.
const AutoPlayer::Mode<Dance::AuditionPlay, ArrowRowReader<AuditionGroup>> kAuditionMode;
const AutoPlayer::Mode<Dance::BurstAuPlay, ArrowRowReader<BurstAuGroup>> kBurstMode;
const AutoPlayer::Mode<Dance::DynamicPlay, DynamicReader> kDynamicMode;

} // namespace

} // namespace World
