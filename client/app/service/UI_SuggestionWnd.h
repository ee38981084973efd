/*
 * Declares a window with a text field, a counter and two buttons, which posts the text and waits
 * for the answer behind a mask.
 */
#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/io/Http.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

class WaitMask;

/// Lets the player write to the operators.
class UI_SuggestionWnd : public QVNormalWnd, public LanguageFollower {
    WIDGET(UIButton, m_ButtonClose);
    WIDGET(UIButton, m_ButtonCommit);
    WIDGET(UIInput, m_InputSuggestion);
    WIDGET(UILabel, m_LabelCount);

public:
    UI_SuggestionWnd();
    // Defined in the source file, because destroying m_mask needs the complete WaitMask and this
    // header only declares it.
    ~UI_SuggestionWnd() override;
    void CloseClick();
    void CommitClick();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void OnLanguageSwitched() override;

private:
    void OnSuggestionChange();
    void OnAnswer(const HttpResult& result);

    std::unique_ptr<WaitMask> m_mask; // while the message is pending
};

} // namespace Modules::UI
