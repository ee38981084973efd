#pragma once
#include <span>

#include "client/core/Core.h"

namespace GMClient::Network {
class GameMsgBase;
}

namespace World {

/// What a resident says or writes, in each language that the residents speak.
struct Line {
    std::string_view m_english, m_chinese;

    std::string_view In(bool isChinese) const { return isChinese ? m_chinese : m_english; }
    /// The text to keep and to send. It holds all languages, and each player gets it in his own.
    std::string ForEverybody() const;
};

/// The language in which a player reads. The client tells it after the login and after each switch.
struct Tongue {
    bool m_isChinese = false;
};

/// Puts a text into the reader's language if a resident has written it for everybody. Any other text stays.
std::string InTongue(const std::string& text, bool isChinese);
void PutInTongue(GMClient::Network::GameMsgBase& msg, bool isChinese);

/// Makes a text that a player has sent the same for everybody. Only residents write in two languages.
void KeepOneLanguage(std::string& text);

/// Keeps one of these lines for everybody, in whichever language somebody has saved it.
void KeepForEverybody(std::string& text, std::span<const Line> lines);

} // namespace World
