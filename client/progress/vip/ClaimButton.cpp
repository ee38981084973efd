/*
 * Switches a button's sprite and label colour together, by whether there is something to claim.
 */
#include "client/progress/vip/ClaimButton.h"

#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

void ShowClaimable(SceneObject& button, bool canClaim)
{
    button.Get<UISprite>()->SetSprite(canClaim ? "button_gold" : "button_quiet");
    // An inactive label is coloured too; without a label only the sprite changes.
    if (UILabel* text = button.GetBelow<UILabel>(Inactive::Include))
        text->SetColor(canClaim ? Color(0x5a / 255.0f, 0x2a / 255.0f, 0, 1) : Color(1, 1, 1, 0.6f));
}
