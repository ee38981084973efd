/*
 * Masks listed words in players' texts. Initialize starts a load, whose result goes through
 * OnLoaded to TakeWords and refills the one shared WordList, which IsContainSensitiveWords
 * searches. Both the list and the searched text are turned into small letters, so capitals make no
 * difference.
 */
#include "client/core/helpers/FilterSensitiveWords.h"

#include "engine/assets/Assets.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"

namespace {

struct WordList : Owner {
    std::unordered_map<char32_t, std::vector<std::u32string>> m_words; // by their first character
    Shared<Load<TextAsset>> m_load;

    // A missing or empty asset leaves the present words in place.
    void OnLoaded(const Shared<const TextAsset>& asset)
    {
        if (asset && !asset->m_text.empty())
            FilterSensitiveWords::TakeWords(asset->m_text);
    }

    /// The first word of the list that stands at this place, or none.
    const std::u32string* WordAt(std::u32string_view text) const
    {
        // The text must have at least one character here.
        const auto words = m_words.find(text.front());
        if (words == m_words.end())
            return nullptr;
        // The order of the list decides, not the length: with ab before abc, abcd is masked as
        // **cd. The pointer handed out holds until TakeWords clears the list.
        const auto found =
            std::ranges::find_if(words->second, [&](const std::u32string& word) { return text.starts_with(word); });
        return found == words->second.end() ? nullptr : &*found;
    }
};

std::string Utf8Of(std::u32string_view characters)
{
    std::string text;
    for (char32_t character : characters)
        AppendUtf8(text, character);
    return text;
}

} // namespace

void FilterSensitiveWords::Initialize()
{
    WordList& list = Single<WordList>();
    if (list.m_load)
        list.m_load->Release();
    list.m_load = Assets::Begin<TextAsset>("sensitive_words");
    list.m_load->OnDone({&list, &WordList::OnLoaded});
}

void FilterSensitiveWords::TakeWords(std::string_view text)
{
    WordList& list = Single<WordList>();
    list.m_words.clear();
    // Empty words must stay out, as front() needs a character.
    for (std::string_view line : Split(text, "\n", Empty::Drop))
        if (const std::u32string word = SmallLetters(Trim(line, "\r")); !word.empty())
            list.m_words[word.front()].push_back(word);
}

bool FilterSensitiveWords::IsContainSensitiveWords(std::string& text, std::string& word)
{
    // Without a find, word stays empty and text keeps its capitals.
    word.clear();
    const WordList& list = Single<WordList>();
    if (list.m_words.empty())
        return false;
    const std::u32string lower = SmallLetters(text);
    std::u32string masked;
    const std::u32string* last = nullptr;
    // The search goes on behind a found word, so finds never overlap. With the word bad, "A Bad
    // day" becomes "a *** day".
    for (std::size_t i = 0; i < lower.size();) {
        const std::u32string* found = list.WordAt(std::u32string_view(lower).substr(i));
        masked.append(found ? found->size() : 1, found ? U'*' : lower[i]);
        i += found ? found->size() : 1;
        if (found)
            last = found;
    }
    if (!last)
        return false;
    word = Utf8Of(*last);
    text = Utf8Of(masked);
    return true;
}
