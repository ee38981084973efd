#pragma once
#include "client/settings/LanguageSetting.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

/// One entry of the list of languages.
class LanguageItemWidget : public UI_BaseWidget {
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_objBG);

public:
    Callback<Language> OnClick;

    void Reset(Language language);
    void Start() override;

private:
    void OnClickObj() { OnClick(m_language); }

    Language m_language = Language::English;
};

/// The drop-down that switches the language. It appears only in the main city, and only if the selection is allowed.
class LanguageSettingCtrl : public Component, public LanguageFollower {
    WIDGET(UILabel, m_labelLanguage);
    WIDGET(UIButton, m_btnDropDown);
    WIDGET(BackAndForthWindow, m_dropList);
    WIDGET(SceneObject, m_outside);
    WIDGET(SceneObject, m_choices); // The list's hide animation shrinks it.
    WIDGET(LanguageItemWidget, m_template);
    WIDGET(UIGrid, m_grid);

public:
    static void SwtichLanguage(Language target);

    void Start() override;
    void OnDisable() override;
    void OnLanguageSwitched() override;

private:
    void OnClickLanguage(Language language);
    void OnClickDropDown();
    void Hide();

    CellList<LanguageItemWidget> m_items;
    bool m_dropShowing = false;
};
