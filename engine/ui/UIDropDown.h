#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace engine {

/// A field that shows one of several choices and opens a list of them when it is touched.
class UIDropDown : public Component, public UITouchHandler {
public:
    std::string m_choiceText; // the choices at the start, separated by semicolons
    WIDGET(UILabel, m_chosenLabel);
    WIDGET(SceneObject, m_choiceList); // is active while the list is open
    WIDGET(SceneObject, m_choiceShield); // a touch on it closes the list
    WIDGET(UIGrid, m_choiceGrid);
    WIDGET(SceneObject, m_choiceRow); // the pattern of a row: a label, and a child "Mark" for the chosen one
    SETTINGS(m_choiceText)

    void SetChoices(std::vector<std::string> keys, int chosen = 0); // localisation keys or texts
    int Chosen() const { return m_chosen; } // -1 while there are no choices
    void Choose(int index, bool notify = true); // an index outside the choices is ignored

    Signal<int> m_onChange;

    void Awake() override;
    void OnDisable() override { Close(); }
    void OnClick() override;

private:
    void Close();
    void OnRow(SceneObject* row);

    std::vector<std::string> m_choices;
    int m_chosen = -1;
};

} // namespace engine
