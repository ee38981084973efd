/*
 * Both helpers move a panel and its clip offset together through Place, so neither is left at an
 * old value.
 */
#include "client/ui/helpers/PanelHelpers.h"

COMPONENT(GUIPanelHelper)
COMPONENT(CUIPanelResetHelper)

namespace {

void Place(UIPanel& panel, const Vec3& position, const Vec2& clipOffset)
{
    panel.Object().SetLocalPosition(position);
    panel.SetClipOffset(clipOffset); // last: who hears of it finds the panel in its place
}

} // namespace

void GUIPanelHelper::RefreshPosition(const Vec2& newPos, const Vec2& newClipOff)
{
    if (panel)
        Place(*panel, Vec3(newPos, 0), newClipOff);
}

void GUIPanelHelper::ResetPosition() { RefreshPosition(Vec2(0), Vec2(0)); }

void CUIPanelResetHelper::ResetScroll() { Place(*panel, initPanelLocalPos, initPanelClipOffset); }
// The two shifts cancel out: an offset of 40 puts the panel at -40, so the clipped window stays
// while the content moves.
void CUIPanelResetHelper::SetPanelClipOff(const Vec2& vec2) { Place(*panel, {-vec2.x, 0, 0}, vec2); }
