#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace engine {

ENUM(InputKind, u8, Standard, Number, Password, Multiline)
ENUM(UIKey, u8, Enter, Escape, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End)

/// A field to type into. Lengths count UTF-16 units. It shows its text on a label: the bound one or the first below.
class UIInput : public Component, public UITouchHandler {
public:
    std::string m_value;
    std::string m_hint; // shown while it is empty; a localisation key or a text
    InputKind m_kind = InputKind::Standard; // Number takes digits only
    int m_limit = 0; // 0: none
    OPTIONAL_WIDGET(UILabel, m_label);
    SETTINGS(m_value, m_hint, m_kind, m_limit)

    const std::string& Value() const { return m_value; }
    void SetValue(std::string_view value); // cut to the limit; tells m_onChange when it differs
    bool IsSelected() const;
    void Select(bool selected = true);
    void Submit();

    // What the keyboard does.
    void Insert(std::string_view text);
    void DeleteBack();
    void DeleteForward();
    void MoveCaret(int characters);
    void SetComposition(std::string_view text); // what an input method has not settled yet
    void Settle(); // takes that as it is, for whoever needs the value now
    std::pair<Vec2, Vec2> CaretEnds() const; // in the world, the upper one first: input methods open their list below

    Signal<UIInput*> m_onChange;
    Signal<UIInput*> m_onSubmit;

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnSettings() override;
    void Update() override;
    void OnPress(bool isDown) override;
    void OnSelect(bool isSelected) override;

private:
    friend class UIKeyboard;
    /// The text as it is seen, and the byte of it before which the caret stands.
    struct Shown {
        std::string m_text;
        std::size_t m_caret = 0;
    };

    bool TakeKey(UIKey key);
    std::string Taken(std::string_view text) const; // what its kind allows
    void Change(std::string value, std::size_t caret);
    void DeleteTo(std::size_t end); // from the caret
    void Show();
    Shown ShownText() const;
    Vec2 TextTop() const; // in the label's place
    Vec2 CaretOffset() const; // its upper end, in the label's place
    void ShowCaret(bool isShown);

    std::string m_composition;
    Color m_textColor;
    Ref<UISprite> m_caretMark;
    std::size_t m_caret = 0; // the byte before which it stands, in the value
    std::size_t m_shownCaret = 0; // the same in the label's text
    bool m_isReady = false;
};

/// What the window tells of the keyboard. It is delivered in the next frame's input phase, in order with the touches.
class UIKeyboard {
public:
    static void Type(std::string_view text); // settled text
    static void Compose(std::string_view text); // what an input method has not settled yet; "" ends it
    static void Press(UIKey key); // again for each repeat

    /// The field that takes the text; null while no text is wanted, so the window can put its input method away.
    static UIInput* Target();
    static Signal<UIKey>& OnKey(); // keys that no field took
};

} // namespace engine
