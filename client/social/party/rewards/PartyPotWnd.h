#pragma once
#include "client/social/party/PartyTerms.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// The base of the windows in which a host pays gems and gold into the pot of the blessing game. The first press of the button
/// asks for a second one, and so does each change after it. The kit part is <party-pot>.
class PartyPotWnd : public QVNormalWnd {
protected:
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(SceneObject, m_SecondaryOKBtn);
    WIDGET(UIToggle, m_CheckBoxAddGem);
    WIDGET(UIToggle, m_CheckBoxAddGold);
    WIDGET(UIInput, m_Add_GemInput);
    WIDGET(UIInput, m_Add_GoldInput);
    WIDGET(UIButton, m_Add_AddGemBtn);
    WIDGET(UIButton, m_Add_AddGoldBtn);

public:
    void InitWndOnAwake() override;

protected:
    void SetLimits(const PartyPot& least, const PartyPot& most, const PartyPot& chosen);
    PartyPot Typed() const { return {static_cast<u32>(m_gems.Value()), static_cast<u32>(m_gold.Value())}; }
    PartyPot Offered() const; // The amounts whose box is ticked.

    bool HasChosen() const { return m_CheckBoxAddGem->Value() || m_CheckBoxAddGold->Value(); }
    static bool CanPay(const PartyPot& offer); // Says so if not.
    static bool HasEnoughGuests();
    bool IsSecondPress();
    void AskAnew();

private:
    CountPicker m_gems, m_gold;
    bool m_isClickOK = false;
};

} // namespace Modules::UI
