#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

/// A message box for the time before there is a catalog. Boxes stack; each lives until one of its buttons is clicked.
class UI_SystemMessageBoxWnd : public Component {
public:
    static void Show(std::string_view title, std::string_view content, Callback<> onConfirm = {}, Callback<> onClose = {});
    static void OfferRetry(std::string_view detail, Callback<> again); // something could not be loaded

    void Reset(std::string_view title, std::string_view content, Callback<> onConfirm, Callback<> onClose);
    void OnClickConfirm();
    void OnClickClose();

    void Start() override;

private:
    void Leave(Callback<> action);

    WIDGET(UILabel, m_labelTitle);
    WIDGET(UILabel, m_labelContent);
    WIDGET(UIButton, m_btnConfirm);
    WIDGET(UIButton, m_btnClose);
    Callback<> m_onClose;
    Callback<> m_onConfirm;
};
