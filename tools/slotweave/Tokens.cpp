/*
 * Cuts C++ source into tokens and marks the structure that callers ask for. The constructor runs
 * three passes that build on each other: Read fills m_tokens through a Reader, PairBrackets links
 * each bracket with its partner, and FindLambdas follows these links to list the lambdas.
 * Afterwards nothing changes, and the queries work on places among the tokens. A token's text is a
 * view, so the source must outlive the Tokens object.
 */
#include "tools/slotweave/Tokens.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

namespace {

// Bytes above 127 count as letters, so a name with UTF-8 characters stays in one piece.
bool IsNameStart(char c) { return std::isalpha(static_cast<unsigned char>(c)) || c == '_' || (c & 0x80); }
bool IsNamePart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || (c & 0x80); }

std::string_view Trimmed(std::string_view text)
{
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front())))
        text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back())))
        text.remove_suffix(1);
    return text;
}

/// Words after which a bracket begins an expression and not an index.
bool IsKeywordBeforeExpression(std::string_view name)
{
    return name == "return" || name == "co_return" || name == "co_await" || name == "co_yield" || name == "else" ||
           name == "case";
}

/// Walks over a source and cuts off one piece after the other.
class Reader {
public:
    explicit Reader(std::string_view source) : m_source(source) {}

    bool IsAtEnd() const { return m_at >= m_source.size(); }
    int Line() const { return m_line; }
    char Now(std::size_t ahead = 0) const { return m_at + ahead < m_source.size() ? m_source[m_at + ahead] : '\0'; }
    bool StartsWith(std::string_view text) const { return m_source.substr(m_at).starts_with(text); }
    bool IsFirstInLine() const { return m_isFirstInLine; }

    // Every step forward goes through here, which keeps the line number and m_isFirstInLine right.
    // A count beyond the end is cut off by substr.
    std::string_view Take(std::size_t count)
    {
        const std::string_view piece = m_source.substr(m_at, count);
        for (const char c : piece)
            if (c == '\n') {
                ++m_line;
                m_isFirstInLine = true;
            } else if (!std::isspace(static_cast<unsigned char>(c))) {
                m_isFirstInLine = false;
            }
        m_at += piece.size();
        return piece;
    }
    // skip is where the search begins: with 2, the star that opens a block comment cannot close it
    // as well. If end is not found, the rest of the source is taken.
    std::string_view TakeThrough(std::string_view end, std::size_t skip = 0)
    {
        const std::size_t found = m_source.find(end, m_at + skip);
        return Take(found == std::string_view::npos ? m_source.size() : found + end.size() - m_at);
    }
    template <class F>
    std::string_view TakeWhile(const F& belongs)
    {
        std::size_t count = 1;
        while (m_at + count < m_source.size() && belongs(m_source[m_at + count - 1], m_source[m_at + count]))
            ++count;
        return Take(count);
    }

    std::string_view TakeName()
    {
        return TakeWhile([](char, char next) { return IsNamePart(next); });
    }
    std::string_view TakeNumber() // 1'000, 0x1F, 1.5e-3f
    {
        return TakeWhile([](char last, char next) {
            return IsNamePart(next) || next == '.' || next == '\'' ||
                   ((next == '-' || next == '+') && (last == 'e' || last == 'E'));
        });
    }
    std::string_view TakeQuoted()
    {
        const char quote = Now();
        bool isEscaped = false;
        std::size_t count = 1;
        // In "a\\" the second backslash is itself escaped, so the quote behind it closes the text.
        for (; m_at + count < m_source.size(); ++count) {
            const char c = m_source[m_at + count];
            if (c == quote && !isEscaped)
                return Take(count + 1);
            isEscaped = c == '\\' && !isEscaped;
        }
        return Take(count);
    }
    std::string_view TakeRawText() // at the quote after R
    {
        const std::size_t open = m_source.find('(', m_at);
        if (open == std::string_view::npos)
            return Take(m_source.size());
        // For R"x(...)x" the end to look for is )x", so quotes and brackets inside the text do not
        // matter.
        const std::string end = ")" + std::string(m_source.substr(m_at + 1, open - m_at - 1)) + "\"";
        return TakeThrough(end);
    }
    void SkipDirective()
    {
        // A backslash at the end of a line carries a directive, or a line comment, on to the next
        // one.
        while (!IsAtEnd() && TakeThrough("\n").ends_with("\\\n")) {
        }
    }

private:
    std::string_view m_source;
    std::size_t m_at = 0;
    int m_line = 1;
    bool m_isFirstInLine = true;
};

} // namespace

Tokens::Tokens(std::string_view source)
{
    Read(source);
    PairBrackets();
    FindLambdas();
}

void Tokens::Read(std::string_view source)
{
    Reader reader(source);
    const auto add = [&](Token::Kind kind, int line, std::string_view text) { m_tokens.push_back({kind, text, line}); };
    while (!reader.IsAtEnd()) {
        const int line = reader.Line();
        const char now = reader.Now();
        if (std::isspace(static_cast<unsigned char>(now))) {
            reader.Take(1);
        } else if (now == '#' && reader.IsFirstInLine()) {
            reader.SkipDirective();
        } else if (reader.StartsWith("//")) {
            reader.SkipDirective();
        } else if (reader.StartsWith("/*")) {
            const std::string_view comment = reader.TakeThrough("*/", 2);
            if (comment.size() > 4 && Trimmed(comment.substr(2, comment.size() - 4)) == "static")
                add(Token::Kind::StaticMark, line, comment);
        } else if (IsNameStart(now)) {
            const std::string_view name = reader.TakeName();
            // R, LR, uR, UR and u8R before a quote begin a raw text; the prefix itself is left out
            // of the token.
            const bool isRaw = name.size() <= 3 && name.back() == 'R' && reader.Now() == '"';
            add(isRaw ? Token::Kind::Literal : Token::Kind::Name, line, isRaw ? reader.TakeRawText() : name);
        } else if (std::isdigit(static_cast<unsigned char>(now))) {
            add(Token::Kind::Literal, line, reader.TakeNumber());
        } else if (now == '"' || now == '\'') {
            add(Token::Kind::Literal, line, reader.TakeQuoted());
        } else {
            // Other signs come one character at a time: >> is two closing angle brackets for
            // AngleEnd, and && is two tokens.
            add(Token::Kind::Sign, line, reader.Take(reader.StartsWith("::") || reader.StartsWith("->") ? 2 : 1));
        }
    }
}

void Tokens::PairBrackets()
{
    // Angle brackets are not paired, since < may also mean less than; AngleEnd judges them when
    // asked. For the others a wrong nesting throws, and no Tokens object comes into being.
    std::vector<std::size_t> open;
    for (std::size_t at = 0; at < Count(); ++at) {
        if (m_tokens[at].m_kind != Token::Kind::Sign)
            continue;
        const char sign = m_tokens[at].m_text.front();
        if (sign == '(' || sign == '[' || sign == '{') {
            open.push_back(at);
        } else if (sign == ')' || sign == ']' || sign == '}') {
            const char wanted = sign == ')' ? '(' : sign == ']' ? '[' : '{';
            if (open.empty() || m_tokens[open.back()].m_text.front() != wanted)
                throw std::runtime_error("line " + std::to_string(m_tokens[at].m_line) + ": this bracket closes nothing");
            m_tokens[at].m_partner = open.back();
            m_tokens[open.back()].m_partner = at;
            open.pop_back();
        }
    }
    if (!open.empty())
        throw std::runtime_error("line " + std::to_string(m_tokens[open.back()].m_line) + ": this bracket is never closed");
}

void Tokens::FindLambdas()
{
    for (std::size_t at = 0; at < Count(); ++at) {
        if (!Is(at, "[") || Is(at + 1, "["))
            continue;
        // Behind a value the bracket is an index, as in items[0]; behind return it may open a
        // lambda. The second bracket of [[ is passed over here as well.
        if (at > 0) {
            const Token& before = m_tokens[at - 1];
            const bool endsValue = before.m_kind == Token::Kind::Literal || before.m_text == ")" || before.m_text == "]" ||
                                   (before.m_kind == Token::Kind::Name && !IsKeywordBeforeExpression(before.m_text));
            if (endsValue || before.m_text == "[")
                continue;
        }
        Lambda lambda{at, 0, 0, false};
        std::size_t next = m_tokens[at].m_partner + 1;
        if (Is(next, "<"))
            next = AngleEnd(next) + 1;
        if (Is(next, "(")) {
            lambda.m_parameters = next;
            next = m_tokens[next].m_partner + 1;
        }
        // mutable, noexcept and the result's type may stand before the body.
        while (next < Count() && !Is(next, "{") && (IsName(next) || m_tokens[next].m_text.find_first_of(":<>*&,-") == 0)) {
            lambda.m_isTask |= Is(next, "Task");
            ++next;
        }
        // Without a body it is no lambda: in for (auto& [a, b] : items) the loop above stops at
        // the closing bracket.
        if (!Is(next, "{"))
            continue;
        lambda.m_body = next;
        // at only grows, so the list is sorted by m_captures, as the search in LambdaAt needs.
        // Lambdas inside this one are found too, because the outer loop goes on into the body.
        m_lambdas.push_back(lambda);
    }
}

// m_partner of a closing bracket lies before it and is 0 for other tokens, so max gives the place
// itself. at has to be below Count().
std::size_t Tokens::GroupEnd(std::size_t at) const { return std::max(at, m_tokens[at].m_partner); }

// std::map<u32, std::vector<u32>> counts 1, 2, 1, 0 and ends at the last >. A semicolon, an
// opening brace or a closing bracket on the way is taken as a sign that < was a comparison; the
// caller then gets at back and moves on by one token.
std::size_t Tokens::AngleEnd(std::size_t at) const
{
    int depth = 0;
    for (std::size_t next = at; next < Count(); next = GroupEnd(next) + 1) {
        depth += Is(next, "<") - Is(next, ">");
        if (depth == 0)
            return next;
        if (Is(next, ";") || Is(next, "{") || Is(next, ")"))
            break;
    }
    return at;
}

const Lambda* Tokens::LambdaAt(std::size_t at) const
{
    const auto found = std::ranges::lower_bound(m_lambdas, at, {}, &Lambda::m_captures);
    return found != m_lambdas.end() && found->m_captures == at ? &*found : nullptr;
}

// A name or literal gets a space when a name, a literal or one of > & * ] stands before it: const,
// Item, &, item become "const Item& item".
std::string Tokens::Text(std::size_t begin, std::size_t end) const
{
    std::string text;
    for (std::size_t at = begin; at < end; ++at) {
        const Token& token = m_tokens[at];
        if (at > begin && token.m_kind != Token::Kind::Sign) {
            const Token& before = m_tokens[at - 1];
            if (before.m_kind != Token::Kind::Sign || std::string_view(">&*]").find(before.m_text) != std::string_view::npos)
                text += ' ';
        }
        text += token.m_text;
        if (token.m_text == "," && at + 1 < end)
            text += ' ';
    }
    return text;
}
