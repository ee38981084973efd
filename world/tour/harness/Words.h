#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace World {

/// The stations name what they read and touch in English. In a game of another language these words stand for its own.
class Words {
public:
    /// Reads the content's texts. Until then every word stands for itself alone.
    static void Translate(const std::string& content, std::string_view language);
    static bool AreTranslated();
    static std::vector<std::string> For(const std::string& english); // The word itself, and what the game may call it.
    static bool AreIn(const std::string& shown, const std::string& english);
};

} // namespace World
