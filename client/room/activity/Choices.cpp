/*
 * Checks a wanted activity against the local player's present one by way of MayChoose.
 * ReasonAgainst only returns the tip, while MayBeginNow also looks at the avatar's state and
 * passes its refusals on to be told.
 */
#include "client/room/activity/Choices.h"

#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"

namespace Room {

std::string_view ReasonAgainst(const RoomBase& room, Activity next)
{
    // Without a local player, the wanted activity is compared with itself.
    const Activity now = room.LocalPlayer() ? room.Doings().Of(*room.LocalPlayer()) : next;
    return MayChoose(now, next) ? "" : TipToEnd(now);
}

bool MayBeginNow(const RoomBase& room, Activity next)
{
    using Modules::UI::Tell;
    const RoomPlayer* self = room.LocalPlayer();
    if (!self)
        return false;
    const NewPlayer::Player& avatar = *self->player;
    const Activity now = room.Doings().Of(*self);
    const std::string_view tip = TipToEnd(now);
    return !Modules::UI::Refused({
        {!MayChoose(now, next), tip, tip.empty() ? Tell::Silent : Tell::Tip},
        {avatar.IsPlayingAnimCard(), TipToEnd(Activity::Card)}, // A wave is no activity, but it shall be seen.
        {avatar.IsSpiritAvatar(), "请先解除化身技能再执行此操作。"},
        {self->roomPlayer->IsBabyView() && !TraitsOf(next).m_allowsChild, "请先解除宝宝视角再执行此操作。"},
        {avatar.IsInSitDownState(), "", Tell::Silent},
    });
}

} // namespace Room
