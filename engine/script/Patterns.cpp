/*
 * Matches patterns by backtracking and puts its own find, match, gmatch and gsub into Lua's string
 * table. Each function builds a Matcher over the text and the pattern, tries MatchAt at one place
 * after another and pushes the captures before the next attempt overwrites them. Inside, MatchRest
 * walks the pattern in a loop and goes through Match wherever it may have to come back, which
 * bounds the recursion. CountSteps adds up the work and calls WatchTime now and then. Matcher
 * points into strings that Lua owns, so these must stay on the stack or in upvalues while it is
 * used.
 */
#include <cctype>

#include "engine/script/Border.h"

// The functions of Lua's library that take a text pattern. A pattern with several repeats can need hours for one page of text,
// and the library cannot be stopped meanwhile, so these keep an eye on the clock.

namespace engine::script {

namespace {

constexpr int kMostCaptures = 32;
// Counts nested calls of Match, which use up the C stack. Plain characters are handled in a loop
// and add nothing; captures and repeats do.
constexpr int kDeepest = 200;
constexpr int kLettersPerLook = 100'000; // tried between two looks at the clock: about a millisecond

// The letter must be 0 to 255, as the functions of cctype demand.
bool IsInClass(int letter, char name)
{
    bool isIn = false;
    switch (std::tolower(static_cast<unsigned char>(name))) {
    case 'a': isIn = std::isalpha(letter) != 0; break;
    case 'c': isIn = std::iscntrl(letter) != 0; break;
    case 'd': isIn = std::isdigit(letter) != 0; break;
    case 'g': isIn = std::isgraph(letter) != 0; break;
    case 'l': isIn = std::islower(letter) != 0; break;
    case 'p': isIn = std::ispunct(letter) != 0; break;
    case 's': isIn = std::isspace(letter) != 0; break;
    case 'u': isIn = std::isupper(letter) != 0; break;
    case 'w': isIn = std::isalnum(letter) != 0; break;
    case 'x': isIn = std::isxdigit(letter) != 0; break;
    case 'z': isIn = letter == 0; break; // out of date, but still known
    // Returns at once, so that an upper-case letter that names no class stands for itself instead
    // of being negated.
    default: return static_cast<unsigned char>(name) == letter; // an escaped character
    }
    // An upper-case name turns the class round: for '7', "%d" gives true and "%D" gives true !=
    // true, which is false.
    return isIn != (std::isupper(static_cast<unsigned char>(name)) != 0);
}

/// One text and one pattern. Both end with a zero, as all texts of Lua's do, so one character past their ends can be read.
class Matcher {
public:
    Matcher(lua_State* lua, int text, int pattern) : m_lua(lua)
    {
        std::size_t length = 0;
        // A number is turned into a string in its stack place, so the pointer stays good as long
        // as that place is kept.
        m_text = luaL_checklstring(lua, text, &length);
        m_textEnd = m_text + length;
        m_pattern = luaL_checklstring(lua, pattern, &length);
        m_patternEnd = m_pattern + length;
    }

    const char* Text() const { return m_text; }
    const char* TextEnd() const { return m_textEnd; }

    /// Ties the pattern to the place where the search begins, if it wants that.
    bool TakeAnchor()
    {
        const bool isAnchored = *m_pattern == '^';
        // Moves the start of the pattern for good, so this may be called once per Matcher, before
        // the first MatchAt.
        m_pattern += isAnchored;
        return isAnchored;
    }

    /// The end of the match that begins here; null when there is none.
    const char* MatchAt(const char* text)
    {
        // m_steps is left alone, so that many short attempts together still lead to a look at the
        // clock.
        m_count = m_depth = 0;
        return Match(text, m_pattern);
    }

    /// One capture of the match, or all of it when the pattern has none.
    void PushCapture(int index, const char* begin, const char* end) const
    {
        // Without captures, index 0 means the whole match, so "%1" works for a pattern that has
        // none. Other indices are errors, reported counted from 1 as scripts write them.
        if (index >= m_count) {
            if (index != 0)
                luaL_error(m_lua, "invalid capture index %%%d", index + 1);
            lua_pushlstring(m_lua, begin, static_cast<std::size_t>(end - begin));
            return;
        }
        const Capture& capture = m_captures[index];
        if (capture.m_length == kOpen)
            luaL_error(m_lua, "unfinished capture");
        if (capture.m_length == kPlace)
            lua_pushinteger(m_lua, capture.m_begin - m_text + 1);
        else
            lua_pushlstring(m_lua, capture.m_begin, static_cast<std::size_t>(capture.m_length));
    }
    int PushCaptures(const char* begin, const char* end) const
    {
        // Search passes null for find, which has already pushed the bounds and wants no whole
        // match after them.
        const int count = m_count == 0 && begin ? 1 : m_count;
        luaL_checkstack(m_lua, count, "too many captures");
        for (int i = 0; i < count; ++i)
            PushCapture(i, begin, end);
        return count;
    }

private:
    // Negative, so that neither can be mistaken for the length of a finished capture, which may be
    // zero.
    static constexpr std::ptrdiff_t kOpen = -1, kPlace = -2; // in place of a length

    struct Capture {
        const char* m_begin;
        std::ptrdiff_t m_length;
    };

    void CountSteps(std::ptrdiff_t count = 1)
    {
        m_steps += count;
        if (m_steps < kLettersPerLook)
            return;
        m_steps = 0;
        WatchTime(m_lua);
    }

    /// Where the item that begins here, such as "a", "%a" or "[a-z]", ends.
    const char* ItemEnd(const char* item)
    {
        const char* const begin = item;
        const char first = *item++;
        // The check comes before the step over the escaped character, which would otherwise lead
        // past the closing zero.
        if (first == '%') {
            if (item == m_patternEnd)
                luaL_error(m_lua, "malformed pattern (ends with '%%')");
            return item + 1;
        }
        if (first != '[')
            return item;
        item += *item == '^';
        // In "[]]" the first pass takes the inner "]" before the condition is tested, so the set
        // is three characters long.
        do { // a "]" that comes first is one of the characters
            if (item == m_patternEnd)
                luaL_error(m_lua, "malformed pattern (missing ']')");
            // An escaped character is skipped, so "%]" does not close the set. The second test
            // keeps a "%" at the very end from leading past the zero.
            if (*item++ == '%' && item != m_patternEnd)
                ++item;
        } while (*item != ']');
        CountSteps(item - begin);
        return item + 1;
    }

    /// Whether the set from "[" up to its "]" has the character.
    static bool IsInSet(int letter, const char* set, const char* last)
    {
        // A leading "^" is stepped over and swaps the answers: isWanted is what a hit returns, and
        // its opposite is returned when nothing hits.
        const bool isWanted = *++set != '^';
        set += !isWanted;
        for (; set < last; ++set) {
            if (*set == '%') {
                if (IsInClass(letter, *++set))
                    return isWanted;
            } else if (set[1] == '-' && set + 2 < last) {
                if (static_cast<unsigned char>(set[0]) <= letter && letter <= static_cast<unsigned char>(set[2]))
                    return isWanted;
                set += 2;
            } else if (static_cast<unsigned char>(*set) == letter) {
                return isWanted;
            }
        }
        return !isWanted;
    }

    bool MatchesItem(const char* text, const char* item, const char* itemEnd)
    {
        // Charged by the length of the item, since a long set may be searched to its end for one
        // letter.
        CountSteps(itemEnd - item);
        // Comes before the letter is read, so that "." cannot match the zero behind the text.
        if (text >= m_textEnd)
            return false;
        const int letter = static_cast<unsigned char>(*text);
        switch (*item) {
        case '.': return true;
        case '%': return IsInClass(letter, item[1]);
        case '[': return IsInSet(letter, item, itemEnd - 1);
        default: return static_cast<unsigned char>(*item) == letter;
        }
    }

    const char* Match(const char* text, const char* pattern)
    {
        // An error leaves the count raised, which does no harm because MatchAt starts it from
        // zero.
        if (++m_depth > kDeepest)
            luaL_error(m_lua, "pattern too complex");
        const char* const end = MatchRest(text, pattern);
        --m_depth;
        return end;
    }

    const char* MatchRest(const char* text, const char* pattern)
    {
        // A null text means that the last item failed; it ends the loop and is returned as the
        // failure.
        while (text && pattern != m_patternEnd) {
            if (*pattern == '(')
                return pattern[1] == ')' ? OpenCapture(text, pattern + 2, kPlace) : OpenCapture(text, pattern + 1, kOpen);
            if (*pattern == ')')
                return CloseCapture(text, pattern + 1);
            // Elsewhere in the pattern "$" is a plain character and falls through to the items
            // below.
            if (*pattern == '$' && pattern + 1 == m_patternEnd)
                return text == m_textEnd ? text : nullptr;
            if (*pattern == '%' && pattern[1] == 'b') {
                // SkipBalanced makes sure that both characters exist, so the step over all four of
                // "%bxy" stays inside the pattern.
                text = SkipBalanced(text, pattern + 2);
                pattern += 4;
                continue;
            }
            if (*pattern == '%' && pattern[1] == 'f') {
                pattern += 2;
                if (*pattern != '[')
                    luaL_error(m_lua, "missing '[' after '%%f' in pattern");
                const char* const set = std::exchange(pattern, ItemEnd(pattern));
                // Zero stands for what is before the text, and the closing zero for what is behind
                // it. So "%f[%w]" can match at the first letter, and "%f[%W]" at the end after a
                // word.
                const int before = text == m_text ? 0 : static_cast<unsigned char>(text[-1]);
                if (IsInSet(before, set, pattern - 1) || !IsInSet(static_cast<unsigned char>(*text), set, pattern - 1))
                    return nullptr;
                continue;
            }
            if (*pattern == '%' && std::isdigit(static_cast<unsigned char>(pattern[1]))) {
                text = SkipRepeated(text, pattern[1]);
                pattern += 2;
                continue;
            }
            // The item's start is kept while pattern moves on to the character behind it, which
            // may be a repeat sign or the closing zero.
            const char* const item = std::exchange(pattern, ItemEnd(pattern));
            switch (*pattern) {
            case '*': return MatchMost(text, item, pattern);
            case '+': return MatchesItem(text, item, pattern) ? MatchMost(text + 1, item, pattern) : nullptr;
            case '-': return MatchFewest(text, item, pattern);
            case '?':
                // Tries with the item first. If the rest then fails, the loop goes on without it
                // from the same place in the text.
                if (MatchesItem(text, item, pattern))
                    if (const char* const end = Match(text + 1, pattern + 1))
                        return end;
                ++pattern;
                break;
            default: text = MatchesItem(text, item, pattern) ? text + 1 : nullptr;
            }
        }
        return text;
    }

    const char* MatchMost(const char* text, const char* item, const char* itemEnd)
    {
        std::ptrdiff_t count = 0;
        while (MatchesItem(text + count, item, itemEnd))
            ++count;
        // Gives back one at a time, down to none. For "a*a" on "aaa" the count is 3 and the rest
        // fails; with 2 the last "a" matches. The count is signed so that -1 can end the loop.
        for (; count >= 0; --count)
            if (const char* const end = Match(text + count, itemEnd + 1))
                return end;
        return nullptr;
    }

    const char* MatchFewest(const char* text, const char* item, const char* itemEnd)
    {
        for (;; ++text) {
            // The rest is tried before another character is taken, so "<.->" on "<a><b>" stops
            // after "<a>".
            if (const char* const end = Match(text, itemEnd + 1))
                return end;
            if (!MatchesItem(text, item, itemEnd))
                return nullptr;
        }
    }

    const char* OpenCapture(const char* text, const char* pattern, std::ptrdiff_t length)
    {
        if (m_count == kMostCaptures)
            luaL_error(m_lua, "too many captures");
        m_captures[m_count++] = {text, length};
        // The rest of the pattern is matched from in here, so that a failure can take the capture
        // back before another way is tried.
        const char* const end = Match(text, pattern);
        if (!end)
            --m_count;
        return end;
    }

    const char* CloseCapture(const char* text, const char* pattern)
    {
        // The innermost open capture is the last one still open. In "((a)b)" the first ")" closes
        // index 1; the second passes over it and closes index 0.
        int index = m_count - 1;
        while (index >= 0 && m_captures[index].m_length != kOpen)
            --index;
        if (index < 0)
            luaL_error(m_lua, "invalid pattern capture");
        m_captures[index].m_length = text - m_captures[index].m_begin;
        const char* const end = Match(text, pattern);
        if (!end)
            m_captures[index].m_length = kOpen;
        return end;
    }

    /// "%b()": from the first of two characters to the second that belongs to it.
    const char* SkipBalanced(const char* text, const char* pair)
    {
        if (m_patternEnd - pair < 2)
            luaL_error(m_lua, "malformed pattern (missing arguments to '%%b')");
        if (text == m_textEnd || *text != pair[0])
            return nullptr;
        int open = 1;
        while (++text < m_textEnd) {
            CountSteps();
            // The closing character is tested first, so a pair of equal characters ends at the
            // next one. For "%b()" on "(a(b)c)d", open goes 1, 2, 1, 0 and the match ends before
            // "d".
            if (*text == pair[1]) {
                if (--open == 0)
                    return text + 1;
            } else if (*text == pair[0]) {
                ++open;
            }
        }
        return nullptr;
    }

    /// "%1": the same text as in that capture.
    const char* SkipRepeated(const char* text, char digit)
    {
        const int index = digit - '1';
        if (index < 0 || index >= m_count || m_captures[index].m_length == kOpen)
            luaL_error(m_lua, "invalid capture index %%%d", index + 1);
        // The -2 of a place capture becomes a huge length here, so such a capture matches nothing.
        // The length is compared before memcmp, which keeps it inside the text.
        const auto length = static_cast<std::size_t>(m_captures[index].m_length);
        CountSteps(m_captures[index].m_length);
        const bool isSame =
            static_cast<std::size_t>(m_textEnd - text) >= length && std::memcmp(m_captures[index].m_begin, text, length) == 0;
        return isSame ? text + length : nullptr;
    }

    lua_State* m_lua;
    const char* m_text;
    const char* m_textEnd;
    const char* m_pattern;
    const char* m_patternEnd;
    int m_depth = 0;
    int m_count = 0; // of the captures
    std::ptrdiff_t m_steps = 0; // since the last look
    // Entries from m_count on are not valid and may never have been set.
    Capture m_captures[kMostCaptures];
};

/// Where a search begins: a place counted from 1, or from the end when it is negative. Null when it lies behind the text.
const char* Begin(lua_State* lua, const Matcher& matcher)
{
    const lua_Integer length = matcher.TextEnd() - matcher.Text(), place = luaL_optinteger(lua, 3, 1);
    // For a text of 5, place 2 gives 1, -2 gives 3, and 0 or -9 gives 0. Place 6 gives 5, the
    // empty end, where an empty match is still possible; 7 gives null.
    const lua_Integer begin = place > 0 ? place - 1 : place == 0 || place < -length ? 0 : length + place;
    return begin > length ? nullptr : matcher.Text() + begin;
}

int Search(lua_State* lua, bool isFind)
{
    Matcher matcher(lua, 1, 2);
    const char* begin = Begin(lua, matcher);
    const bool isAnchored = matcher.TakeAnchor();
    // The end of the text is tried as well, since a pattern may match nothing there.
    for (; begin && begin <= matcher.TextEnd(); ++begin) {
        if (const char* const end = matcher.MatchAt(begin)) {
            if (!isFind)
                return matcher.PushCaptures(begin, end);
            lua_pushinteger(lua, begin - matcher.Text() + 1);
            // An offset behind the match equals the place of its last character counted from 1.
            // For an empty match it is one less than the start.
            lua_pushinteger(lua, end - matcher.Text());
            return matcher.PushCaptures(nullptr, nullptr) + 2;
        }
        if (isAnchored)
            break;
    }
    lua_pushnil(lua);
    return 1;
}

int Find(lua_State* lua)
{
    std::size_t length = 0;
    const char* const wanted = luaL_checklstring(lua, 2, &length);
    // The faster plain search serves when the fourth argument asks for it or the pattern has none
    // of these characters.
    if (!lua_toboolean(lua, 4) && std::string_view(wanted, length).find_first_of("^$*+?.([%-") != std::string_view::npos)
        return Search(lua, true);
    const Matcher matcher(lua, 1, 2);
    const char* const begin = Begin(lua, matcher);
    const void* const found =
        begin ? memmem(begin, static_cast<std::size_t>(matcher.TextEnd() - begin), wanted, length) : nullptr;
    if (!found) {
        lua_pushnil(lua);
        return 1;
    }
    const lua_Integer place = static_cast<const char*>(found) - matcher.Text();
    lua_pushinteger(lua, place + 1);
    lua_pushinteger(lua, place + static_cast<lua_Integer>(length));
    return 2;
}

int FindMatch(lua_State* lua) { return Search(lua, false); }

/// The next match for a loop. The closure has the text, the pattern, where to go on, and the end of the last match.
int NextMatch(lua_State* lua)
{
    Matcher matcher(lua, lua_upvalueindex(1), lua_upvalueindex(2));
    const lua_Integer last = lua_tointeger(lua, lua_upvalueindex(4));
    // Skips an empty match where the last one ended: "a*" on "baa" gives "" at the start and then
    // "aa", but no further "" at the end. No anchor is taken, so a leading "^" stands for itself.
    for (const char* begin = matcher.Text() + lua_tointeger(lua, lua_upvalueindex(3)); begin <= matcher.TextEnd(); ++begin)
        if (const char* const end = matcher.MatchAt(begin); end && end - matcher.Text() != last) {
            for (const int place : {3, 4}) {
                lua_pushinteger(lua, end - matcher.Text());
                lua_replace(lua, lua_upvalueindex(place));
            }
            return matcher.PushCaptures(begin, end);
        }
    return 0;
}

int EachMatch(lua_State* lua)
{
    const Matcher matcher(lua, 1, 2);
    const char* const begin = Begin(lua, matcher);
    // Begin has read the third argument by now. Text and pattern remain and become the first two
    // upvalues.
    lua_settop(lua, 2);
    // When the search would begin behind the text, this place lies past the end, so the first call
    // of NextMatch finds nothing.
    lua_pushinteger(lua, (begin ? begin : matcher.TextEnd() + 1) - matcher.Text());
    // No real end equals -1, so an empty match at the very start counts.
    lua_pushinteger(lua, -1);
    lua_pushcclosure(lua, NextMatch, 4);
    return 1;
}

/// A replacement text, in which "%1" stands for a capture and "%0" for the match.
void AddText(lua_State* lua, luaL_Buffer& result, const Matcher& matcher, const char* begin, const char* end)
{
    std::size_t length = 0;
    const char* text = lua_tolstring(lua, 3, &length);
    for (const char* const textEnd = text + length; text < textEnd; ++text) {
        if (*text != '%') {
            luaL_addchar(&result, *text);
        } else if (*++text == '%') {
            luaL_addchar(&result, '%');
        } else if (*text == '0') {
            luaL_addlstring(&result, begin, static_cast<std::size_t>(end - begin));
        } else if (std::isdigit(static_cast<unsigned char>(*text))) {
            matcher.PushCapture(*text - '1', begin, end);
            luaL_addvalue(&result);
        } else {
            luaL_error(lua, "invalid use of '%%' in replacement string");
        }
    }
}

/// What a function or a table has for the match. It stays as it is when that is nothing.
void AddValue(lua_State* lua, luaL_Buffer& result, const Matcher& matcher, const char* begin, const char* end)
{
    if (lua_isfunction(lua, 3)) {
        lua_pushvalue(lua, 3);
        // A function gets the captures as its arguments, whereas a table is asked with the first
        // one. Either way one value is left on the stack.
        lua_call(lua, matcher.PushCaptures(begin, end), 1);
    } else {
        matcher.PushCapture(0, begin, end);
        lua_gettable(lua, 3);
    }
    if (!lua_toboolean(lua, -1)) {
        // The buffer may keep its own value on the stack, so the unwanted one has to go before
        // more is added.
        lua_pop(lua, 1);
        luaL_addlstring(&result, begin, static_cast<std::size_t>(end - begin));
    } else if (lua_isstring(lua, -1)) {
        luaL_addvalue(&result);
    } else {
        luaL_error(lua, "invalid replacement value (a %s)", luaL_typename(lua, -1));
    }
}

int ReplaceMatches(lua_State* lua)
{
    Matcher matcher(lua, 1, 2);
    const bool isText = lua_isstring(lua, 3);
    luaL_argexpected(lua, isText || lua_istable(lua, 3) || lua_isfunction(lua, 3), 3, "string/function/table");
    // A text of n characters has n + 1 places where a match can begin, so the default sets no
    // limit in practice.
    const lua_Integer most = luaL_optinteger(lua, 4, matcher.TextEnd() - matcher.Text() + 1);
    const bool isAnchored = matcher.TakeAnchor();
    const char *begin = matcher.Text(), *last = nullptr;
    lua_Integer count = 0;
    luaL_Buffer result;
    luaL_buffinit(lua, &result);
    while (count < most) {
        // A match that ends where the last one did is empty and is passed over. For "%w*" on
        // "abc", the first match takes all three letters, the empty one at the end is refused, and
        // the count stays 1.
        if (const char* const end = matcher.MatchAt(begin); end && end != last) {
            ++count;
            (isText ? AddText : AddValue)(lua, result, matcher, begin, end);
            begin = last = end;
        } else if (begin < matcher.TextEnd()) {
            luaL_addchar(&result, *begin++);
        } else {
            break;
        }
        if (isAnchored)
            break;
    }
    // Whatever an anchor or the limit left untouched is copied as it is.
    luaL_addlstring(&result, begin, static_cast<std::size_t>(matcher.TextEnd() - begin));
    luaL_pushresult(&result);
    lua_pushinteger(lua, count);
    return 2;
}

} // namespace

void OpenPatterns(lua_State* lua)
{
    // The string library must be open already. Its table is changed in place, so calls such as
    // text:find(…), which go through the same table, get these functions too.
    lua_getglobal(lua, LUA_STRLIBNAME);
    static constexpr luaL_Reg kFunctions[] = {
        {"find", Find}, {"match", FindMatch}, {"gmatch", EachMatch}, {"gsub", ReplaceMatches}, {nullptr, nullptr}};
    luaL_setfuncs(lua, kFunctions, 0);
    lua_pop(lua, 1);
}

} // namespace engine::script
