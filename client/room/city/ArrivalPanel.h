#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

/// Who has arrived, and the ways on from the dance floor: another line, another language, or back to the login.
class ArrivalPanel : public Component {
public:
    void Start() override;

private:
    void ShowPlayer();
    void ChooseLine();
    void SwitchLanguage();
    void AskToLeave();

    WIDGET(UILabel, m_name);
    WIDGET(UILabel, m_where);
    WIDGET(UIButton, m_btnLine);
    WIDGET(UIButton, m_btnLanguage);
    WIDGET(UIButton, m_btnLeave);
};
