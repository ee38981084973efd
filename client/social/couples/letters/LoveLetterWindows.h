#pragma once
#include "client/social/couples/ClientCouple.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

struct Item_t_sundry;

namespace Modules::UI {

/// What a letter costs.
Row<Item_t_sundry> LetterPrice(LoveLetterStyle style);

/// Base of the two letter windows: a sheet of paper, plain or special, with the sender's name.
class UI_LoveLetterWnd : public UI_VagueBackgroundWnd {
protected:
    OPTIONAL_WIDGET(UILabel, m_labelFrom);
    WIDGET(UIButton, m_btnConfirm);
    WIDGET(UIButton, m_btnCancel);
    WIDGET(SceneObject, m_normalBackground);
    WIDGET(SceneObject, m_specialBackground);

public:
    void InitWndOnAwake() override;
    void Reset(LoveLetterStyle style, std::string_view from);

    virtual void OnClickConfirm() = 0;
    virtual void OnClickCancel() = 0;
};

/// The player writes to somebody. It opens with a Content.
class UI_WriteLoveLetterWnd : public UI_LoveLetterWnd {
    WIDGET(UIInput, m_inputContent);

public:
    struct Content {
        u32 TargetId = 0;
        LoveLetterStyle Style = LoveLetterStyle::Normal;
    };

    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void OnClickConfirm() override;
    void OnClickCancel() override;

private:
    Content m_letter;
};

/// The letters that wait for the player's answer, one at a time.
class UI_ReceiveLoveLetterWnd : public UI_LoveLetterWnd {
    WIDGET(UILabel, m_labelContent);
    WIDGET(UIButton, m_btnSender);
    WIDGET(UIButton, m_btnLeft);
    WIDGET(UIButton, m_btnRight);
    WIDGET(UILabel, m_labelPage);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickConfirm() override;
    void OnClickCancel() override;

private:
    Shared<ClientCouple::LoveLetter> Current() const;
    void Select(int index);
    void Refresh();
    void OnClickSender();
    void ProcessLoveLetter(bool accept);

    int m_index = 0;
};

/// The button on the chat strip that counts the waiting letters.
class UI_LoveLetterListener : public Component {
    WIDGET(UIButton, m_btnLoveLetter);
    WIDGET(UILabel, m_labelLetterCount);

public:
    void Awake() override;
    /// The button shows while letters wait, unless the player wants to see none.
    void Refresh();
};

} // namespace Modules::UI
