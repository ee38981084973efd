/*
 * Picks the sprite of an arrow cell from its state, type and direction, and passes key presses up
 * to the window.
 */
#include "client/dance/arrows/UI_AuditionArrows.h"

namespace Modules::UI {

COMPONENT(UI_AuditionArrows)
COMPONENT(UI_AuditionDrumBeat)

void UI_AuditionArrows::SetState(bool isHit, bool isCoupleLove)
{
    // A hit outweighs the type: an unhit arrow has style 1 if common and 3 otherwise, so style 3
    // with direction 2 gives "arrow_32".
    ShowStyle(isHit ? 2 : arrowType == AuditionArrowType::common ? 1 : 3, isHit && isCoupleLove);
}

void UI_AuditionArrows::ShowStyle(i32 style, bool hasHeart)
{
    spArrows->SetSprite(Format(arrowName, style, static_cast<i32>(arrowDir)));
    if (spLove)
        spLove->Object().SetActive(hasHeart);
}

void UI_AuditionArrows::Reset() { Object().SetActive(false); }

std::optional<Vec3> UI_AuditionArrows::HeartPosition() const
{
    return spLove && spLove->Object().IsActive() ? std::optional(spLove->Object().Position()) : std::nullopt;
}

void UI_AuditionDrumBeat::OnPress(bool isDown)
{
    if (IAuditionDrumDown* window = Object().GetAbove<IAuditionDrumDown>(); window && isDown)
        window->OnDrumDown(beatType);
}

} // namespace Modules::UI
