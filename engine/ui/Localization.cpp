/*
 * Keeps texts by language and key and answers lookups in the current language. Get tries the
 * table, then a key that carries its own two texts, and at last hands back the key itself. Table,
 * language and version lie in one shared Texts; Add, Clear and a real switch of language raise the
 * version. SetLanguage changes language and version before it tells the followers, so they already
 * read the new texts.
 */
#include "engine/ui/Localization.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LanguageFollower.h"

namespace engine {

namespace {

struct Texts {
    std::string m_language = "English";
    std::unordered_map<std::string, std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>, TextHash,
        std::equal_to<>>
        m_byLanguage;
    u32 m_version = 1;
};

// The pointer leads into the table, so it must not be kept: Add may overwrite the text behind it
// and Clear removes it.
const std::string* Find(std::string_view key)
{
    const Texts& texts = Single<Texts>();
    const auto language = texts.m_byLanguage.find(texts.m_language);
    if (language == texts.m_byLanguage.end())
        return nullptr;
    const auto text = language->second.find(key);
    return text == language->second.end() ? nullptr : &text->second;
}

/// A key of the form "English|中文" brings its own texts. Other texts with a bar, such as "1|2", are no such keys.
std::optional<std::string> OwnText(std::string_view key)
{
    const std::size_t bar = key.find('|');
    if (bar == key.npos || key.rfind('|') != bar || std::ranges::none_of(key.substr(bar), [](char byte) { return byte & 0x80; }))
        return std::nullopt;
    // Only "Chinese" takes the part behind the bar; any other language gets the part before it.
    return Replace(Localization::Language() == "Chinese" ? key.substr(bar + 1) : key.substr(0, bar), "\\n", "\n");
}

} // namespace

std::string Localization::Get(std::string_view key, bool warnIfMissing)
{
    if (const std::string* text = Find(key))
        return *text;
    if (std::optional<std::string> text = OwnText(key))
        return std::move(*text);
    // No warning before a table is loaded, as every lookup in the table would fail then.
    if (warnIfMissing && !key.empty() && !Single<Texts>().m_byLanguage.empty())
        Log::Warning("no text in {0} for the key: {1}", Language(), key);
    return std::string(key);
}

bool Localization::Has(std::string_view key) { return Find(key) || OwnText(key); }
const std::string& Localization::Language() { return Single<Texts>().m_language; }
u32 Localization::Version() { return Single<Texts>().m_version; }

void Localization::SetLanguage(std::string_view language)
{
    Texts& texts = Single<Texts>();
    if (texts.m_language == language)
        return;
    texts.m_language = language;
    ++texts.m_version;
    std::vector<Ref<Component>> followers; // one may destroy another
    for (LanguageFollower* follower : Single<Scene>().FindComponents<LanguageFollower>(Inactive::Include))
        followers.emplace_back(dynamic_cast<Component*>(follower));
    // The cast is made anew just before the call, so a reference that has become null by then is
    // passed over.
    for (const Ref<Component>& component : followers)
        if (LanguageFollower* follower = dynamic_cast<LanguageFollower*>(component.Get()))
            Loop::Guarded("a change of language", [&] { follower->OnLanguageSwitched(); });
}

void Localization::Add(std::string_view table)
{
    Texts& texts = Single<Texts>();
    const std::vector<std::string_view> lines = Split(table, "\r\n", Empty::Drop);
    if (lines.empty())
        return;
    const std::vector<std::string_view> languages = Split(lines.front(), "\t");
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const std::vector<std::string_view> cells = Split(lines[i], "\t");
        // Column 0 is the key. An empty cell leaves an earlier text in place, a repeated key takes
        // the later text, and cells beyond the header's columns are dropped.
        for (std::size_t k = 1; k < cells.size() && k < languages.size(); ++k)
            if (!cells[k].empty())
                texts.m_byLanguage[std::string(languages[k])].insert_or_assign(
                    Replace(cells[0], "\\n", "\n"), Replace(cells[k], "\\n", "\n"));
    }
    ++texts.m_version;
}

void Localization::Clear()
{
    Texts& texts = Single<Texts>();
    texts.m_byLanguage.clear();
    ++texts.m_version;
}

} // namespace engine
