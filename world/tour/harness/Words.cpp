/*
 * Builds a dictionary from English to the game's language out of the content's tables and layouts,
 * and answers from it. Translate fills the shared s_words, and the lookups only read it. A lookup
 * before that finds just the English word.
 */
#include "world/tour/harness/Words.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "client/core/Core.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"

namespace World {

namespace {

// A multimap, because one English text may have several translations. Those of equal key keep the
// order in which they were added.
std::multimap<std::string, std::string> s_words;

void ReadTable(std::string_view table, std::string_view language)
{
    const std::vector<std::string_view> lines = Split(table, "\r\n", Empty::Drop);
    if (lines.empty())
        return;
    const std::vector<std::string_view> languages = Split(lines.front(), "\t");
    // The first line names the columns. With "Id", "English", "Chinese" from is 1 and to is 2, so
    // a row needs three cells. A language that is not found gets the index past the last column,
    // which rows of the header's length do not reach.
    const std::size_t from = std::ranges::find(languages, "English") - languages.begin();
    const std::size_t to = std::ranges::find(languages, language) - languages.begin();
    for (const std::string_view line : lines)
        if (const std::vector<std::string_view> cells = Split(line, "\t"); cells.size() > std::max(from, to))
            s_words.emplace(cells[from], cells[to]);
}

/// Its texts have the form "English|中文", and lists of them have semicolons between.
void ReadLayout(std::string_view layout)
{
    // Cutting at quotes and semicolons sets each attribute value and list entry free. Whatever
    // does not split into exactly two texts at the bar is markup or untranslated, and is dropped.
    for (const std::string_view value : Split(layout, "\";"))
        if (const std::vector<std::string_view> texts = Split(value, "|"); texts.size() == 2)
            s_words.emplace(Trim(texts[0]), Trim(texts[1]));
}

} // namespace

void Words::Translate(const std::string& content, std::string_view language)
{
    // The tables come last, because the game says their words, and the layouts hold mere samples of many.
    for (const std::string_view kind : {".xml", ".txt"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(content)) {
            const std::string path = file.path().string();
            if (!path.ends_with(kind))
                continue;
            // Layouts pair English with Chinese only, so they are of no use to another language.
            if (kind == ".xml" && language == "Chinese")
                ReadLayout(Files::Read(path).value_or(""));
            else if (kind == ".txt" && file.path().parent_path().filename() == "text")
                ReadTable(Files::Read(path).value_or(""), language);
        }
}

bool Words::AreTranslated() { return !s_words.empty(); }

std::vector<std::string> Words::For(const std::string& english)
{
    std::vector<std::string> words{english};
    for (auto [word, end] = s_words.equal_range(english); word != end; ++word)
        words.push_back(word->second);
    return words;
}

// Any of the words may stand anywhere in the shown text.
bool Words::AreIn(const std::string& shown, const std::string& english)
{
    return std::ranges::any_of(For(english), [&](const std::string& word) { return shown.find(word) != std::string::npos; });
}

} // namespace World
