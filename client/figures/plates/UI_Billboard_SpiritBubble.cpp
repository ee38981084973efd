/*
 * Shows the icon of the carried spirit's skill in a bubble, and asks for the reward when the
 * bubble is tapped.
 */
#include "client/figures/plates/UI_Billboard_SpiritBubble.h"

#include "client/role/spirits/CarriedSpirit.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_SpiritBubble)

void UI_Billboard_SpiritBubble::Awake() { btnGet->OnClick({this, &UI_Billboard_SpiritBubble::OnClickBubbleUI}); }

void UI_Billboard_SpiritBubble::Show()
{
    // Without a spirit no new icon is set, so the old one must go first.
    m_icon.Clear();
    if (const Shared<ClientSpiritData> spirit = CarriedSpirit::Data())
        m_icon.Show(*txIcon, ItemPicture(SpiritCommonDef::GetSpiritTakeSkillIconName(spirit->TakeSkillType())));
    FollowPos().QuickUpdate();
}

void UI_Billboard_SpiritBubble::OnClickBubbleUI()
{
    // The bubble goes before the request is sent, which leaves nothing to tap a second time.
    Hide();
    CarriedSpirit::SendMsgGetCarrySkillReward();
}

} // namespace Modules::UI
