#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/base/Signal.h"

namespace Common {
class ImageAssetItem;
}

namespace engine {
class UITexture;
}

/// One tab: a look for each of its two states. The unselected one takes the clicks.
class UI_Tag_Cell : public UI_BaseWidget {
    WIDGET(SceneObject, m_Selected);
    WIDGET(SceneObject, m_Unselected);

public:
    Own<ImageAssetItem> m_ThemeImage; // the owner loads it for the tab's picture

    UI_Tag_Cell();
    ~UI_Tag_Cell() override;

    void SetSelected(bool isSelected);
    void SetSelectedCountry(std::string_view countryName, std::string_view countryIcon); // a text key and a sprite
    void CleanTheme(UITexture* texture);
    SceneObject& Unselected() const { return *m_Unselected; }
};

/// A bar of tabs that switch pages.
class UI_TagManager : public Component {
public:
    struct TagSet {
        std::string cellPath; // from the bar's object
        std::string panelPath;
        FIELDS(cellPath, panelPath)

        Ref<UI_Tag_Cell> m_Cell;
        Ref<SceneObject> m_Panel; // the page; there may be none
    };

    std::vector<TagSet> m_TagArray;
    bool m_IsShowPanel = true; // a tab shows its page and hides the others
    bool m_IsAwakeRun = true; // selects m_InitIndex when it is created
    int m_InitIndex = 0;
    bool m_BeginZeroIndex = true; // callers count from 0; else from 1
    SETTINGS(m_TagArray, m_IsShowPanel, m_IsAwakeRun, m_InitIndex, m_BeginZeroIndex)

    Signal<int> onChooseHandle; // the player chose a tab

    const std::vector<TagSet>& TagArray() const { return m_TagArray; }
    int SelectedIndex() const { return m_selectedIndex; }
    void SetSelectedIndex(int index); // notifies no listener
    void SetTagStatus(int index, bool active); // shows or hides the tab itself
    void SetAllUnSelected();

    void Awake() override;

private:
    int FirstIndex() const { return m_BeginZeroIndex ? 0 : 1; }
    void OnClickTag(SceneObject* go);

    int m_selectedIndex = 0;
};
