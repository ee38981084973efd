#pragma once
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Explains one function. It is opened with the number of the text.
class UI_FunctionHelp : public UI_PopupWnd, public LanguageFollower {
    WIDGET(UILabel, lblConent);

public:
    CLASS_ENUM(eFunctionHelpType, int, FunBag, FunWaitRoom, FunStarlight, FunConstellation, FunHonor, FunSpiritCultivate,
        FunSpiritHatch, FunSpiritMagicArray, FunIdolMember, FunIdolNotice, FunIdolCombination, FunIdolThrone, FunIdolCompete,
        FunIdolGroupApply, FunGuardianAngle, FunGuardianFeta, FunMeet, FunRing, FunBabyBagMall, FunBabyGame, FunBabyStudy,
        FunBabyTravel, FunBabyHandbook, FunBabyHouse, FunJapanFashionPuzzle, FunDGVoteMasterTip, FunBlindBoxMall, FunBlindBoxBuy,
        FunHawaiTips, IdolRoadTip, FunFamily, FunTransformation, FunUSADrawColor, FunUSASynthesis)

    void OnShowWnd(const UIWndData& wndData) override;
    void OnLanguageSwitched() override;

private:
    void ShowText();

    std::optional<u16> m_funId;
};

/// Sits on a help button and says what it explains.
class UI_FunctionHelpListening : public Component, public UITouchHandler {
public:
    UI_FunctionHelp::eFunctionHelpType HelpType{};
    SETTINGS(HelpType)

    void OnClick() override;
};

} // namespace Modules::UI
