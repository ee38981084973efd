#pragma once
#include "engine/ui/UILabel.h"

namespace engine {

ENUM(InputKind, u8, Standard, Name, Number, Password, Multiline)

/// A field to type into. Lengths count UTF-16 units.
class UIInput : public Component {
public:
    std::string m_value;
    std::string m_hint;                                        // shown while it is empty; a localisation key or a text
    InputKind m_kind = InputKind::Standard;
    int m_limit = 0;                                           // 0: none
    WIDGET(UILabel, m_label);
    SETTINGS(m_value, m_hint, m_kind, m_limit)

    const std::string& Value() const { return m_value; }
    void SetValue(std::string_view value);                     // cut to the limit; tells m_onChange when it differs
    bool IsSelected() const;
    void Select(bool selected = true);
    void Submit();

    // What the keyboard does.
    void Insert(std::string_view text);
    void DeleteBack();
    void DeleteForward();
    void MoveCaret(int characters);
    int Caret() const { return m_caret; }
    void SetComposition(std::string_view text);                // what an input method has not settled yet

    Signal<UIInput*> m_onChange;
    Signal<UIInput*> m_onSubmit;

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void Show();

    std::string m_composition;
    int m_caret = 0;
};

} // namespace engine
