#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

/// A piece of C++ that counts: comments and preprocessor lines are left out.
struct Token {
    enum class Kind { Name, Literal, Sign, StaticMark }; // the mark is a comment that says static

    Kind m_kind;
    std::string_view m_text; // lies in the source; "::" and "->" are one sign each
    int m_line;
    std::size_t m_partner = 0; // of a bracket: where it closes or opens
};

/// A lambda's parts, as places among the tokens. Without a parameter list, m_parameters is 0.
struct Lambda {
    std::size_t m_captures;
    std::size_t m_parameters;
    std::size_t m_body;
    bool m_isTask;
};

/// A source taken apart, with its brackets paired. An error names the line of a bracket that stands alone.
class Tokens {
public:
    explicit Tokens(std::string_view source);

    std::size_t Count() const { return m_tokens.size(); }
    const Token& operator[](std::size_t at) const { return m_tokens[at]; }
    bool Is(std::size_t at, std::string_view text) const { return at < Count() && m_tokens[at].m_text == text; }
    bool IsName(std::size_t at) const { return at < Count() && m_tokens[at].m_kind == Token::Kind::Name; }

    /// Where a bracket's group ends; any other token is its own end.
    std::size_t GroupEnd(std::size_t at) const;
    /// Where the template arguments that open here close; the place itself when they do not.
    std::size_t AngleEnd(std::size_t at) const;
    /// The lambda that begins here, or none.
    const Lambda* LambdaAt(std::size_t at) const;

    /// The tokens of a range with the usual spaces.
    std::string Text(std::size_t begin, std::size_t end) const;

private:
    void Read(std::string_view source);
    void PairBrackets();
    void FindLambdas();

    std::vector<Token> m_tokens;
    std::vector<Lambda> m_lambdas; // by m_captures
};
