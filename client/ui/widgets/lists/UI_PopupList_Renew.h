#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITweens.h"

/// A few choices that drop down. The names of the cells end with their number, after two characters.
class UI_PopupList_Renew : public Component {
    WIDGET(SceneObject, boxColl); // the area around the list; a click there closes it
    WIDGET(SceneObject, cellRoot);
    WIDGET(TweenAlpha, taPanel);
    WIDGET(TweenScale, tsBG);
    WIDGET(SceneObject, selected); // the mark on the chosen cell

public:
    Callback<int> onPopupListChange; // when it closes, also by a click beside it

    void Show(int index);
    void Hide();

    void Awake() override;
    void Start() override;

private:
    void OnFinished();
    void SelectedCell(SceneObject* go);
    void OnClickBox();
    void Mark(int index);

    std::vector<Ref<SceneObject>> m_cells;
    int m_curChoose = 0; // as it was shown
    bool m_isShown = false;
};
