#pragma once
#include "client/dance/theatre/UI_StarlightTheatreAlbumsWidget.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"

/// The tab of one theme.
class UI_StarlightTheatreThemeWidget : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_objStars);
    WIDGETS(SceneObject, m_toggleStars, 3);
    WIDGET(UILabel, m_labelLevelLimit);
    WIDGET(UIWidget, m_spriteStarBG);

public:
    i32 m_index = 0; // It is the place of its row in the table of themes.
    SETTINGS(m_index)

    static bool IsLocked(const Item_t_perform_theme& theme);
    Row<Item_t_perform_theme> ConfigTheme() const; // It is null for a tab that is left over.
    UILabel& LabelName() const { return *m_labelName; }
    void Reset();
};

class UI_StarlightTheatreThemesWidget : public UI_BaseWidget {
    WIDGETS(UI_StarlightTheatreThemeWidget, m_themeWidgets, 4);
    WIDGET(SceneObject, m_effectParent);

public:
    void Reset();
    std::vector<ILittleRedPoint*> GetLittleRedPoint() const;

private:
    EffectSlot m_effect;
};

namespace Modules::UI {

/// The entrance of the starlight theatre: the themes, and the albums of the chosen one. It may be opened with a theme's row.
class UI_StarlightTheatreWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_buttonClose);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(UITexture, m_textureBackground);
    WIDGET(UI_StarlightTheatreThemesWidget, m_themesWidget);
    WIDGET(UI_StarlightTheatreAlbumsWidget, m_albumsWidget);
    WIDGET(UI_TagManager, m_UI_TagManager);

public:
    static constexpr std::string_view BackgroundImage = "bg_starlight_theatre1";

    static void OpenThemes();
    static void OpenAlbums(Row<Item_t_perform_theme> theme);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void TagChangeByIndex(i32 index);
    void UnShowSelectedBg();
    void OnClickClose();

    ImageSlot m_imageAsset;
    i32 m_currentIndex = 0;
};

} // namespace Modules::UI
