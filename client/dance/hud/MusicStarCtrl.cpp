/*
 * Draws a song's star count and stores it in the room model. The row that woke last is the one
 * Instance gives.
 */
#include "client/dance/hud/MusicStarCtrl.h"

#include "client/role/room/ClientRoom.h"

namespace Modules::UI {

namespace {

struct LiveMusicStars : CSingleton<LiveMusicStars> {
    Ref<MusicStarCtrl> m_row;
};

} // namespace

COMPONENT(MusicStarCtrl)

/* static */ MusicStarCtrl* MusicStarCtrl::Instance() { return LiveMusicStars::Singleton().m_row.Get(); }

void MusicStarCtrl::Awake() { LiveMusicStars::Singleton().m_row = this; }

void MusicStarCtrl::SetStarCount(u32 count)
{
    ClientRoom::Singleton().SetStarCount(count);
    const i64 stars = count, places = m_starArray.size();
    // Nine places show at most 18 stars, and any other count brings up the label instead.
    const bool isRated = stars >= 1 && stars <= 2 * places;
    m_LabelNoStar->Object().SetActive(!isRated);
    m_star->SetActive(isRated);
    // With 12 stars the first 3 are red and the other 6 are "star2". With 5, the signed difference
    // is -4, so none is red and the last 4 are gray.
    for (i32 index = 0; index < places; ++index)
        m_starArray[index].SetSprite(index < stars - places ? "StarRed" : index < stars ? "star2" : "star_gray");
}

} // namespace Modules::UI
