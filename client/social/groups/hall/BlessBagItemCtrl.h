#pragma once
#include "client/protocol/SharedRecords.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One of the bags that open as the blessing of the guardian god rises. A tap shows what is in it.
class BlessBagItemCtrl : public Component {
    WIDGET(UIButton, btnCommon);
    WIDGET(UIButton, btnGray);
    WIDGET(UILabel, countLbl);
    WIDGET(UILabel, blessValLbl);

public:
    void Awake() override;
    /// Bags are numbered from 1.
    void ShowInfo(const RewardItemElem& elem, u32 blessVal, u8 number);
    /// Follows the present blessing, and tells the player once that the bag is theirs.
    void RefreshStatus();

private:
    void SetBlessBagStatus(bool isGray);
    void OnClickBag();

    RewardItemElem m_currRewardItem;
    u32 m_currBlessVal = 0;
    u8 m_currIndex = 0;
};

} // namespace Modules::UI
