/*
 * Edits a line or a block of text and draws it through a label. The value is UTF-8 and the caret a
 * byte offset into it, while moves and deletions go by seen characters. Typing and deleting go
 * through Change, which stores, redraws and then notifies. Text that the input method has not
 * settled waits in m_composition, outside the value. UIKeyboard posts its input to the UISystem,
 * and the field that is selected when the post runs receives it. The singleton Keys holds what
 * belongs to the focus and not to one field.
 */
#include "engine/ui/UIInput.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/draw/text/NearestCaret.h"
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
    case InputKind::Multiline: return character >= ' ' || character == '\n';
    default: return character >= ' ' && character != 0x7f;
    }
}

/// A dot for each character.
std::string Dots(std::string_view text)
{
    std::string dots;
    for (std::size_t i = SeenCharacters(text).size(); i > 0; --i)
        dots += "•";
    return dots;
}

} // namespace

// ---- Its value

std::string UIInput::Taken(std::string_view text) const
{
    // Only these two kinds turn tabs and inner line breaks into spaces. A number field drops
    // whatever is no digit, so "12-34" becomes "1234".
    const bool hasLines = m_kind == InputKind::Multiline, hasWords = hasLines || m_kind == InputKind::Standard;
    std::string taken;
    for (const char32_t character : ToCodePoints(hasLines ? text : Trim(text, "\r\n")))
        if (hasWords && (character == '\t' || (character == '\n' && !hasLines)))
            taken += ' '; // they stay apart
        else if (IsTaken(m_kind, character))
            AppendUtf8(taken, character);
    return taken;
}

void UIInput::SetValue(std::string_view value)
{
    std::string text = Taken(value);
    // The limit counts UTF-16 units, as Insert shows, and neither bytes nor seen characters.
    if (m_limit > 0)
        text.resize(Beginning(text, static_cast<std::size_t>(m_limit)).size());
    // Who only shortens what is being typed leaves the caret in its place.
    const std::size_t caret = m_value.starts_with(text) ? std::min(m_caret, text.size()) : text.size();
    Change(std::move(text), caret);
}

void UIInput::Change(std::string value, std::size_t caret)
{
    // The caret must lie within the new value before Show cuts the text at it. The listeners come
    // last, so they may call SetValue themselves.
    m_caret = caret;
    const bool isNew = value != m_value;
    m_value = std::move(value);
    Show();
    if (isNew)
        m_onChange(this);
}

void UIInput::Insert(std::string_view typed)
{
    const std::string taken = Taken(typed);
    const std::size_t limit = static_cast<std::size_t>(m_limit), used = Utf16Length(m_value);
    // The min keeps the subtraction from wrapping when the value is already over the limit. With a
    // limit of 10 and 8 units used, 2 more fit.
    const std::string_view fitting = m_limit > 0 ? Beginning(taken, limit - std::min(used, limit)) : taken;
    m_composition.clear();
    Change(std::string(m_value).insert(m_caret, fitting), m_caret + fitting.size());
}

void UIInput::DeleteBack()
{
    const std::size_t end = m_caret;
    // At the beginning the caret stays where it is, so an empty range is deleted and no change is
    // reported.
    MoveCaret(-1);
    DeleteTo(end);
}

void UIInput::DeleteForward()
{
    const std::size_t first = m_caret;
    MoveCaret(1);
    // The caret goes back to the first byte, and the place that it had reached becomes the end of
    // the deletion.
    DeleteTo(std::exchange(m_caret, first));
}

void UIInput::DeleteTo(std::size_t end) { Change(std::string(m_value).erase(m_caret, end - m_caret), m_caret); }

void UIInput::MoveCaret(int characters)
{
    const std::vector<std::string_view> all = SeenCharacters(m_value);
    const auto before = SeenCharacters(std::string_view(m_value).substr(0, m_caret)).size();
    const i64 place = std::clamp<i64>(static_cast<i64>(before) + characters, 0, std::ssize(all));
    const bool isAtEnd = place == std::ssize(all);
    // The views point into m_value, so the distance of their data is a byte offset. In "aé" a step
    // from 1 leads to the end, which is 3 and not 2.
    m_caret = isAtEnd ? m_value.size() : static_cast<std::size_t>(all[static_cast<std::size_t>(place)].data() - m_value.data());
    Show();
}

void UIInput::SetComposition(std::string_view text)
{
    // This is not part of the value yet, so m_onChange stays silent.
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
    std::size_t m_hidden = 0; // bytes of a long text that lie to the left of what is seen of it, in the field that has the focus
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

/// The caret goes where the finger is, but no syllable that is half typed goes with it.
void UIInput::OnPress(bool isDown)
{
    if (!isDown || !m_label || !m_composition.empty())
        return;
    const std::string_view text = m_label->Text();
    const Vec2 place = Vec2(m_label->Object().ToLocal(UITouches::LastHit())) - TextTop();
    // The distance is counted in characters because dots and letters differ in bytes. With the
    // caret after 2 dots and the finger after 5, it moves by 3. While the hint is shown the value
    // is empty, and MoveCaret clamps the result to 0.
    const auto characters = [&](std::size_t end) { return static_cast<int>(SeenCharacters(text.substr(0, end)).size()); };
    // The label may begin in the middle of the value, or show dots in its place.
    MoveCaret(characters(NearestCaret(text, m_label->Style(), place)) - characters(m_shownCaret));
}

void UIInput::Settle()
{
    if (m_composition.empty())
        return;
    // The copy is made before Insert clears the composition. Type compares with it, so that the
    // same text is not entered twice when the input method hands it over late.
    Single<Keys>().m_left = m_composition;
    Single<Keys>().m_leftSince = Clock::UnscaledTime();
    if (IsActive()) // What the player sees stays there.
        Insert(std::string(m_composition));
    m_composition.clear();
}

void UIInput::OnSelect(bool /*isSelected*/)
{
    Settle();
    // The scroll offset is shared by all fields, so the one of the last field must not be carried
    // over.
    Single<Keys>().m_hidden = 0;
    Show();
}

bool UIInput::TakeKey(UIKey key)
{
    // MoveCaret clamps, so a huge step reaches either end.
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
        // Show dims the label for the hint, so the full colour is remembered here first.
        m_textColor = m_label->m_color;
        m_label->m_hasMarkup = false; // what players type is no code
        if (m_kind != InputKind::Multiline) {
            m_label->m_overflow = Overflow::Clamp;
            m_label->m_maxLines = 1;
        }
    }
    // Until now Show does nothing, as the text colour has not been read.
    m_isReady = true;
}

void UIInput::OnEnable() { Show(); }

void UIInput::OnSettings()
{
    // The settings may have brought a shorter value, in which the old caret would lie outside.
    m_caret = m_value.size();
    Show();
}

void UIInput::OnDisable() { Select(false); }

void UIInput::Update()
{
    // The caret is seen in the first half of each second, by a clock that is not scaled.
    const bool isBlinkedOn = std::fmod(Clock::UnscaledTime(), 1.0) < 0.5;
    if (IsSelected() || m_caretMark)
        ShowCaret(IsSelected() && isBlinkedOn);
}

UIInput::Shown UIInput::ShownText() const
{
    // The unsettled text stands at the caret, and the caret is shown behind it.
    std::string before = m_value.substr(0, m_caret) + m_composition, after = m_value.substr(m_caret);
    // The two parts are masked apart, so that the length of the first is still the caret's offset
    // among the dots.
    if (m_kind == InputKind::Password)
        for (std::string* part : {&before, &after})
            *part = Dots(*part);
    const std::string text = before + after;
    const std::size_t caret = before.size();
    if (m_kind == InputKind::Multiline || !IsSelected())
        return {text, caret};

    // Of a text that is too long the label gets only what fits, because it would leave out a word that does so in part.
    TextStyle style = m_label->Style();
    style.m_maxWidth = style.m_maxHeight = 0;
    // The bar is measured along with the text, which leaves some room at its end for the caret.
    const auto fits = [&](std::size_t first, std::size_t end) {
        return LayoutText(text.substr(first, end - first) + "|", style).m_size.x <= static_cast<float>(m_label->m_width);
    };
    std::vector<std::size_t> places; // where a character begins, and the text's end
    for (const std::string_view character : SeenCharacters(text))
        places.push_back(static_cast<std::size_t>(character.data() - text.data()));
    places.push_back(text.size());
    // Finds the earliest beginning from which the text up to end still fits; a later beginning
    // only makes it shorter, so a binary search will do. If four characters and the bar fit, end
    // 10 gives 6 in plain ASCII.
    const auto firstBefore = [&](std::size_t end) {
        return std::min(
            end, *std::ranges::partition_point(places, [&](std::size_t first) { return first < end && !fits(first, end); }));
    };
    // It shows the part before the caret, but stays in its place while the caret moves through what is seen.
    std::size_t& hidden = Single<Keys>().m_hidden;
    const std::size_t least = firstBefore(caret);
    // The old offset holds while the caret is to the right of it and within reach. With 6 hidden
    // of 10, a caret that goes from 10 to 8 moves in a still text; at 6 it touches the left edge,
    // and the view goes back to 2.
    const bool isInView = hidden > least && hidden < caret && std::ranges::count(places, hidden) > 0;
    // An offset beyond this one would leave room unused at the right, as happens after a deletion.
    if (!isInView || hidden > firstBefore(text.size()))
        hidden = least;
    // Adds what fits behind the caret. The place 0 passes the test in any case, so there is an
    // element before the one found.
    const auto end =
        std::ranges::partition_point(places, [&](std::size_t place) { return place <= caret || fits(hidden, place); });
    return {text.substr(hidden, *std::prev(end) - hidden), caret - hidden};
}

void UIInput::Show()
{
    if (!m_isReady || !m_label)
        return;
    Shown shown = ShownText();
    const bool isHint = shown.m_text.empty() && !IsSelected() && !m_hint.empty();
    // OnPress and CaretOffset read this together with the label's text, so both must be brought up
    // to date here.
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

Vec2 UIInput::TextTop() const
{
    UILabel& label = *m_label;
    const float line = static_cast<float>(label.m_fontSize) * kLineHeight;
    // A label without lines has no height to begin from. One line is assumed: it rises by its full
    // height above a pivot at the bottom, by half above a centred one and not at all at the top.
    return label.TextOrigin() + Vec2(0, label.Layout().m_lines > 0 ? 0 : line * (1 - label.PivotOffset().y));
}

Vec2 UIInput::CaretOffset() const
{
    return TextTop() + CaretPlace(m_label->Text(), m_label->Style(), static_cast<int>(m_shownCaret));
}

std::pair<Vec2, Vec2> UIInput::CaretEnds() const
{
    // Without a label both ends fall on the field's own position.
    if (!m_label)
        return {Vec2(Object().Position()), Vec2(Object().Position())};
    const Vec2 upper = CaretOffset(), lower = upper - Vec2(0, static_cast<float>(m_label->m_fontSize) * kLineHeight);
    return {Vec2(m_label->Object().ToWorld(Vec3(upper, 0))), Vec2(m_label->Object().ToWorld(Vec3(lower, 0)))};
}

void UIInput::ShowCaret(bool isShown)
{
    // A caret that was never shown needs no sprite to hide, so the mark is made at its first
    // showing.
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
    // It is hidden by its alpha and stays in the scene, as it blinks every second.
    m_caretMark->SetColor({m_textColor.r, m_textColor.g, m_textColor.b, isShown ? 1.0f : 0.0f});
    if (!isShown)
        return;
    m_caretMark->SetSize(kCaretWidth, m_label->m_fontSize);
    // The mark begins an eighth of the font size below the top of the line: 2 units at size 16.
    const Vec3 place(CaretOffset() - Vec2(0, 0.125f * static_cast<float>(m_label->m_fontSize)), 0);
    // Update comes here in each frame of the visible half, so an unchanged place is not set again.
    if (m_caretMark->Object().LocalPosition() != place)
        m_caretMark->Object().SetLocalPosition(place);
}

// ---- UIKeyboard

UIInput* UIKeyboard::Target()
{
    const SceneObject* selected = UITouches::Selected();
    UIInput* input = selected ? selected->Get<UIInput>() : nullptr;
    // A selected object that has no field, or an inactive one, gives null, and the input goes
    // elsewhere or is dropped.
    return input && input->IsActive() ? input : nullptr;
}

Signal<UIKey>& UIKeyboard::OnKey() { return Single<Keys>().m_onKey; }

void UIKeyboard::Type(std::string_view text)
{
    // The text is copied because the view may be gone when the post runs.
    Single<UISystem>().Post([typed = std::string(text)] {
        constexpr double kLatest = 0.5; // seconds; whoever types the same later means it
        std::string& left = Single<Keys>().m_left;
        if (Clock::UnscaledTime() - Single<Keys>().m_leftSince > kLatest)
            left.clear();
        // With "han" left over, a late "ha" is swallowed and leaves "n", which swallows the next
        // piece. Any text that does not match clears the rest and is typed as usual.
        const bool isLate = !left.empty() && left.starts_with(typed); // a long one comes in pieces
        left.erase(0, isLate ? typed.size() : left.size());
        if (UIInput* input = isLate ? nullptr : Target())
            input->Insert(typed);
    });
}

void UIKeyboard::Compose(std::string_view text)
{
    Single<UISystem>().Post([unsettled = std::string(text)] {
        // A new composition shows that the input method has moved on, so nothing old is awaited.
        // An empty text only clears the field's composition.
        if (!unsettled.empty())
            Single<Keys>().m_left.clear();
        if (UIInput* input = Target())
            input->SetComposition(unsettled);
    });
}

void UIKeyboard::Press(UIKey key)
{
    Single<UISystem>().Post([key] {
        // Listeners of OnKey get the key only when no field is selected or the field has no use
        // for it.
        if (UIInput* input = Target(); !input || !input->TakeKey(key))
            OnKey()(key);
    });
}

} // namespace engine
