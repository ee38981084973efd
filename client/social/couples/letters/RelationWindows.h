#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_sundry;
enum class MallCurrencyType : int;

namespace Modules::UI {

/// Lets the player choose between a plain love letter and a special one. It opens with the role id of the one to be written to.
class UI_ExpressLoveWnd : public UI_VagueBackgroundWnd {
    WIDGET(UIButton, m_normalExpress);
    WIDGET(UIButton, m_specialExpress);
    WIDGET(UILabel, m_labelPriceNormal);
    WIDGET(UILabel, m_labelPriceSpecial);
    WIDGET(UISprite, m_spritePriceNormal);
    WIDGET(UISprite, m_spritePriceSpecial);

public:
    static bool IsOnline(u32 roleid); // Strangers count as online.
    static std::string_view GetPriceIcon(const Item_t_sundry& config);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void Write(int style);

    u32 m_targetId = 0;
};

/// Celebrates new lovers, and closes by itself.
class UI_BecomeLoversWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);

public:
    static void Create();

    void OnShowWnd(const UIWndData& wndData) override;
};

/// Ends a relation once the player has typed the code that the window shows. It closes when the relation has ended.
class UI_BreakCodeWnd : public UI_VagueBackgroundWnd {
protected:
    WIDGET(UILabel, m_labelCode);
    WIDGET(UIInput, m_input);
    WIDGET(UIButton, m_button);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    virtual void OnConfirmed() = 0;

private:
    void ResetValidateCode();
    void OnClickConfirm();

    std::string m_code;
};

/// Parts two lovers who are not married. The opener may send a Callback<> that runs when they have parted.
class UI_ConfirmBreakUpWnd : public UI_BreakCodeWnd {
public:
    static std::string GenerateValidateCode(int len);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnConfirmed() override;

private:
    void BreakUp();

    Callback<> m_handler;
};

/// Divorces a married couple, for a price.
class UI_ConfirmBreakMarriage : public UI_BreakCodeWnd {
    WIDGET(UILabel, lblPrices);
    WIDGET(UISprite, spCurrency);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnConfirmed() override;

private:
    u32 m_breakPrices = 0;
    MallCurrencyType m_breakType{};
};

} // namespace Modules::UI
