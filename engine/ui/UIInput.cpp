#include "engine/ui/UIInput.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/PlainAtlas.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIInput)

namespace {

constexpr float kHintAlpha = 0.5f;
constexpr int kCaretWidth = 2;

bool IsTaken(InputKind kind, char32_t character)
{
    switch (kind) {
    case InputKind::Number: return character >= '0' && character <= '9';
    case InputKind::Name: return character > ' ' && character != 0x7f && character != 0x3000;
    case InputKind::Multiline: return character >= ' ' || character == '\n';
    default: return character >= ' ' && character != 0x7f;
    }
}

std::size_t UnitsOf(char32_t character) { return character > 0xffff ? 2 : 1; }

std::size_t UnitsOf(std::u32string_view text)
{
    std::size_t units = 0;
    for (const char32_t character : text)
        units += UnitsOf(character);
    return units;
}

std::string ToUtf8(std::u32string_view text)
{
    std::string bytes;
    for (const char32_t character : text)
        AppendUtf8(bytes, character);
    return bytes;
}

} // namespace

// ---- Its value

void UIInput::SetValue(std::string_view value)
{
    std::u32string text;
    std::size_t units = 0;
    for (char32_t character : ToCodePoints(value)) {
        if (character == '\n' && m_kind == InputKind::Standard)
            character = ' '; // its words stay apart
        if (!IsTaken(m_kind, character))
            continue;
        units += UnitsOf(character);
        if (m_limit > 0 && units > static_cast<std::size_t>(m_limit))
            break;
        text += character;
    }
    const std::size_t end = text.size();
    Change(std::move(text), end);
}

void UIInput::Change(std::u32string text, std::size_t caret)
{
    m_caret = static_cast<int>(std::min(caret, text.size()));
    std::string value = ToUtf8(text);
    const bool isNew = value != m_value;
    m_value = std::move(value);
    Show();
    if (isNew)
        m_onChange(this);
}

void UIInput::Insert(std::string_view typed)
{
    std::u32string text = ToCodePoints(m_value);
    const std::size_t limit = m_limit > 0 ? static_cast<std::size_t>(m_limit) : std::u32string::npos;
    std::size_t units = UnitsOf(text), caret = std::min(static_cast<std::size_t>(m_caret), text.size());
    for (const char32_t character : ToCodePoints(typed)) {
        if (!IsTaken(m_kind, character))
            continue;
        units += UnitsOf(character);
        if (units > limit)
            break;
        text.insert(caret++, 1, character);
    }
    m_composition.clear();
    Change(std::move(text), caret);
}

void UIInput::DeleteBack()
{
    std::u32string text = ToCodePoints(m_value);
    const std::size_t caret = std::min(static_cast<std::size_t>(m_caret), text.size());
    if (caret > 0)
        Change(text.erase(caret - 1, 1), caret - 1);
}

void UIInput::DeleteForward()
{
    std::u32string text = ToCodePoints(m_value);
    const std::size_t caret = static_cast<std::size_t>(m_caret);
    if (caret < text.size())
        Change(text.erase(caret, 1), caret);
}

void UIInput::MoveCaret(int characters)
{
    const i64 last = static_cast<i64>(ToCodePoints(m_value).size());
    m_caret = static_cast<int>(std::clamp<i64>(static_cast<i64>(m_caret) + characters, 0, last));
    Show();
}

void UIInput::SetComposition(std::string_view text)
{
    m_composition = text;
    Show();
}

void UIInput::Submit() { m_onSubmit(this); }

// ---- The keyboard

namespace {

struct Keys {
    Signal<UIKey> m_onKey;
    std::string m_left; // half typed when its field lost the focus; the input method may still hand it over
    double m_leftSince = 0; // in frame time
};

} // namespace

bool UIInput::IsSelected() const { return IsActive() && UITouches::Selected() == &Object(); }

void UIInput::Select(bool selected)
{
    if (selected)
        UITouches::Select(&Object());
    else if (UITouches::Selected() == &Object())
        UITouches::Select(nullptr);
}

void UIInput::OnSelect(bool isSelected)
{
    if (isSelected)
        m_caret = static_cast<int>(ToCodePoints(m_value).size());
    if (!m_composition.empty()) {
        Single<Keys>().m_left = m_composition;
        Single<Keys>().m_leftSince = Clock::UnscaledTime();
    }
    if (IsActive() && !m_composition.empty()) // What the player sees stays there.
        Insert(std::string(m_composition));
    m_composition.clear();
    Show();
}

bool UIInput::TakeKey(UIKey key)
{
    constexpr int kFar = 1 << 30;
    switch (key) {
    case UIKey::Backspace: DeleteBack(); return true;
    case UIKey::Delete: DeleteForward(); return true;
    case UIKey::Left: MoveCaret(-1); return true;
    case UIKey::Right: MoveCaret(1); return true;
    case UIKey::Home: MoveCaret(-kFar); return true;
    case UIKey::End: MoveCaret(kFar); return true;
    case UIKey::Enter: m_kind == InputKind::Multiline ? Insert("\n") : Submit(); return true;
    case UIKey::Escape: Select(false); return true;
    default: return false;
    }
}

// ---- What it shows

void UIInput::Awake()
{
    UIEventListener::Get(Object());
    if (!m_label)
        m_label = Object().GetBelow<UILabel>(Inactive::Include);
    if (m_label) {
        m_textColor = m_label->m_color;
        m_label->m_hasMarkup = false; // what players type is no code
        if (m_kind != InputKind::Multiline) {
            m_label->m_overflow = Overflow::Clamp;
            m_label->m_maxLines = 1;
        }
    }
    m_isReady = true;
}

void UIInput::OnEnable() { Show(); }
void UIInput::OnSettings() { Show(); }

void UIInput::OnDisable()
{
    if (UITouches::Selected() == &Object())
        UITouches::Select(nullptr);
}

void UIInput::Update()
{
    const bool isBlinkedOn = std::fmod(Clock::UnscaledTime(), 1.0) < 0.5;
    if (IsSelected() || m_caretMark)
        ShowCaret(IsSelected() && isBlinkedOn);
}

UIInput::Shown UIInput::ShownText() const
{
    std::u32string text = ToCodePoints(m_value);
    const std::u32string unsettled = ToCodePoints(m_composition);
    std::size_t caret = std::min(static_cast<std::size_t>(m_caret), text.size());
    text.insert(caret, unsettled);
    caret += unsettled.size();
    if (m_kind == InputKind::Password)
        text.assign(text.size(), U'•');
    Shown shown{ToUtf8(std::u32string_view(text).substr(0, caret)), 0};
    shown.m_caret = shown.m_text.size();
    shown.m_text += ToUtf8(std::u32string_view(text).substr(caret));
    if (m_kind == InputKind::Multiline || !IsSelected())
        return shown;

    // A text that is too long shows the part before the caret.
    TextStyle style = m_label->Style();
    style.m_maxWidth = style.m_maxHeight = 0;
    const float hidden =
        CaretPlace(shown.m_text, style, static_cast<int>(shown.m_caret)).x - static_cast<float>(m_label->m_width);
    if (hidden <= 0)
        return shown;
    for (const Glyph& glyph : LayoutText(shown.m_text, style).m_glyphs)
        if (const auto first = static_cast<std::size_t>(glyph.m_index); glyph.m_min.x >= hidden && first <= shown.m_caret)
            return {shown.m_text.substr(first), shown.m_caret - first};
    return {shown.m_text.substr(shown.m_caret), 0};
}

void UIInput::Show()
{
    if (!m_isReady || !m_label)
        return;
    Shown shown = ShownText();
    const bool isHint = shown.m_text.empty() && !IsSelected() && !m_hint.empty();
    m_shownCaret = shown.m_caret;
    if (shown.m_text.ends_with('\n'))
        shown.m_text += "\u200b"; // The caret has room in the last line, which is empty.
    m_label->SetColor({m_textColor.r, m_textColor.g, m_textColor.b, m_textColor.a * (isHint ? kHintAlpha : 1)});
    if (isHint)
        m_label->SetKey(m_hint);
    else
        m_label->SetText(shown.m_text);
    ShowCaret(IsSelected());
}

Vec2 UIInput::CaretOffset() const
{
    UILabel& label = *m_label;
    const Vec2 line(0, static_cast<float>(label.m_fontSize) * kLineHeight);
    const Vec2 origin = label.Layout().m_lines > 0 ? label.TextOrigin() : label.TextOrigin() + line * (1 - label.PivotOffset().y);
    return origin + CaretPlace(label.Text(), label.Style(), static_cast<int>(m_shownCaret));
}

Vec2 UIInput::CaretPosition() const
{
    return m_label ? Vec2(m_label->Object().ToWorld(Vec3(CaretOffset(), 0))) : Vec2(Object().Position());
}

void UIInput::ShowCaret(bool isShown)
{
    if (!m_label || (!isShown && !m_caretMark))
        return;
    if (!m_caretMark) {
        UISprite& mark = SceneObject::Create("Caret", &m_label->Object()).Add<UISprite>();
        mark.SetAtlas(PlainAtlas());
        mark.SetSprite("box");
        mark.m_pivot = Pivot::TopLeft;
        mark.SetDepth(m_label->m_depth + 1);
        m_caretMark = &mark;
    }
    m_caretMark->SetColor({m_textColor.r, m_textColor.g, m_textColor.b, isShown ? 1.0f : 0.0f});
    if (!isShown)
        return;
    m_caretMark->SetSize(kCaretWidth, m_label->m_fontSize);
    const Vec3 place(CaretOffset() - Vec2(0, 0.125f * static_cast<float>(m_label->m_fontSize)), 0);
    if (m_caretMark->Object().LocalPosition() != place)
        m_caretMark->Object().SetLocalPosition(place);
}

// ---- UIKeyboard

UIInput* UIKeyboard::Target()
{
    const SceneObject* selected = UITouches::Selected();
    UIInput* input = selected ? selected->Get<UIInput>() : nullptr;
    return input && input->IsActive() ? input : nullptr;
}

Signal<UIKey>& UIKeyboard::OnKey() { return Single<Keys>().m_onKey; }

void UIKeyboard::Type(std::string_view text)
{
    Single<UISystem>().Post([typed = std::string(text)] {
        constexpr double kLatest = 0.5; // seconds; whoever types the same later means it
        std::string& left = Single<Keys>().m_left;
        if (Clock::UnscaledTime() - Single<Keys>().m_leftSince > kLatest)
            left.clear();
        const bool isLate = !left.empty() && left.starts_with(typed); // a long one comes in pieces
        left.erase(0, isLate ? typed.size() : left.size());
        if (UIInput* input = isLate ? nullptr : Target())
            input->Insert(typed);
    });
}

void UIKeyboard::Compose(std::string_view text)
{
    Single<UISystem>().Post([unsettled = std::string(text)] {
        if (!unsettled.empty())
            Single<Keys>().m_left.clear();
        if (UIInput* input = Target())
            input->SetComposition(unsettled);
    });
}

void UIKeyboard::Press(UIKey key)
{
    Single<UISystem>().Post([key] {
        if (UIInput* input = Target(); !input || !input->TakeKey(key))
            OnKey()(key);
    });
}

} // namespace engine
