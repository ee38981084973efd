#pragma once
#include "client/protocol/app/ConnectionMessages.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One line of the server, and how full it is.
class UI_ChangeLineWidget : public UI_BaseWidget, public LanguageFollower {
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelState);
    WIDGET(UISlider, m_bar);
    WIDGET(SceneObject, m_objSelected);
    WIDGET(SceneObject, m_objUnselected);

public:
    Callback<UI_ChangeLineWidget*> OnClick;

    void Init(const CGameServerInfo& info, bool selected);
    const CGameServerInfo& Info() const;
    bool Selected() const;
    void SetSelected(bool selected);

    static std::string_view GetState(float load); // the word for it: a text key

    void Start() override;
    void OnLanguageSwitched() override;

private:
    void OnClickSelf();

    CGameServerInfo m_info;
};

} // namespace Modules::UI
