/*
 * Loads the tables of localized text, finds out from their first lines which languages exist, and
 * switches between these. InitializeResources starts Texts::Load, which adds each table to
 * Localization, then restores the stored choice and last sets the state that State reports. The
 * list of languages and the flag for the selection live in the Texts singleton, and the static
 * methods read them from there. Some of the methods are also offered to scripts, so their
 * arguments may be out of range.
 */
#include "client/settings/LanguageSetting.h"

#include "client/core/Singleton.h"
#include "client/settings/Setting.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/io/Http.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"

SHOW_TO_SCRIPTS = {
    script::Show<&LanguageSetting::GetLanguages>("LanguageSetting.GetLanguages"),
    script::Show<&LanguageSetting::GetName>("LanguageSetting.GetName"),
    script::Show<&LanguageSetting::CurrentLanguage>("LanguageSetting.CurrentLanguage"),
    script::Show<&LanguageSetting::SetCurrentLanguage>("LanguageSetting.SetCurrentLanguage"),
    script::Show<&LanguageSetting::SetShowLanguageSelection>("LanguageSetting.SetShowLanguageSelection"),
};

namespace {

constexpr std::string_view kAddresses[] = {
    "configlocalization", "errorcodelocalization", "localization", "noviceguidelocalization", "uilabellocalization"};
constexpr std::string_view kLabel = "text"; // features may bring texts of their own

struct Texts : CSingleton<Texts>, Owner {
    // Starts as Failed, since this is the one state in which InitializeResources begins a load.
    LoadState m_state = LoadState::Failed;
    std::vector<Language> m_languages;
    bool m_showsSelection = false;

    // Hands the table to Localization and collects its languages from the tab-separated first
    // line. Columns that name no Language, such as one for the keys, are passed over. If one table
    // has Chinese and English and the next Chinese and Spain, the list becomes Chinese, English,
    // Spain.
    void Add(std::string_view table)
    {
        Localization::Add(table);
        for (const std::string_view column : Split(table.substr(0, table.find_first_of("\r\n")), "\t"))
            if (const std::optional<Language> language = FromName<Language>(column); language && !Knows(*language))
                m_languages.push_back(*language);
    }

    bool Knows(Language language) const { return std::ranges::find(m_languages, language) != m_languages.end(); }

    // Must run after the tables are added: a choice counts only if Knows finds it among their
    // columns. Otherwise the current language stays as it is.
    void RestoreChoice() const
    {
        const std::optional<Language> chosen = FromName<Language>(Setting<std::string>(LanguageSetting::LanguageKey).Get());
        if (chosen && Knows(*chosen))
            LanguageSetting::SetCurrentLanguage(*chosen);
    }

    Task<> Load()
    {
        m_state = LoadState::UnderWay;
        // All loads are begun before the first co_await, so that they need not wait for one
        // another. The tables are still added in a fixed order, the labelled ones first, and that
        // order decides the one of GetLanguages.
        const Shared<engine::Load<std::vector<TextAsset>>> labelled = Assets::BeginLabel(kLabel);
        std::vector<Shared<engine::Load<TextAsset>>> named;
        // An address without a location is left out and does not count as a failure; one that
        // exists but does not load makes the whole load Failed, though the other tables stay in
        // use.
        for (const std::string_view address : kAddresses)
            if (!Assets::Locations(address).empty())
                named.push_back(Assets::Begin<TextAsset>(address));

        co_await labelled;
        bool isComplete = labelled->Error().empty();
        for (const TextAsset& text : *labelled->Asset())
            Add(text.m_text);
        for (const Shared<engine::Load<TextAsset>>& load : named) {
            co_await load;
            if (load->Asset())
                Add(load->Asset()->m_text);
            else
                isComplete = false;
        }
        RestoreChoice();
        // Set last, so whoever sees There finds the languages complete and the choice restored.
        m_state = isComplete ? LoadState::There : LoadState::Failed;
        if (labelled->Asset()->empty() && named.empty())
            Log::Error("there are no texts: their keys are shown instead");
        else if (isComplete)
            Log::Info("Localized text loaded succeed");
    }
};

} // namespace

/* static */ void LanguageSetting::InitializeResources()
{
    // A load that is under way or done is not started again. After a failure the next call repeats
    // it whole, and Knows keeps the languages from being listed twice.
    if (Texts& texts = Texts::Singleton(); texts.m_state == LoadState::Failed)
        texts.GetLife().Run(texts.Load());
}

/* static */ LoadState LanguageSetting::State() { return Texts::Singleton().m_state; }

/* static */ Language LanguageSetting::CurrentLanguage()
{
    // A language that Localization knows by a name outside the enum is reported as English.
    return FromName<Language>(Localization::Language()).value_or(Language::English);
}
/* static */ void LanguageSetting::SetCurrentLanguage(Language language)
{
    // In the order of the Language enumerators, which index it below; a new language needs its tag
    // at the same place.
    constexpr std::string_view kTags[] = {"zh", "en", "es", "pt", "vi"};
    // This also guards the index into kTags, which has no entry for a number without a name.
    if (NameOf(language).empty()) // A script may name any number.
        return Log::Error("there is no language {0}", language);
    Localization::SetLanguage(NameOf(language));
    Http::SetLanguage(kTags[static_cast<std::size_t>(language)]);
}

/* static */ int LanguageSetting::GetIndexForSDK()
{
    switch (CurrentLanguage()) {
    case Language::Chinese: return 0;
    case Language::English:
    case Language::VN: return 1; // The platform has no number for Vietnamese.
    case Language::Spain: return 9;
    case Language::Portugal: return 10;
    // CurrentLanguage returns only known languages, so this is reached when an enumerator was
    // added without a case here.
    default: throw std::logic_error(Format("Unknown language: {0}", CurrentLanguage()));
    }
}

/* static */ std::string_view LanguageSetting::GetName(Language language)
{
    switch (language) {
    case Language::Chinese: return "中文简体";
    case Language::English: return "English";
    case Language::Spain: return "Español";
    case Language::Portugal: return "portugués";
    case Language::VN: return "Tiếng Việt";
    default: throw std::logic_error(Format("The language {0} has no display name", language));
    }
}

/* static */ std::vector<Language> LanguageSetting::GetLanguages() { return Texts::Singleton().m_languages; }
/* static */ bool LanguageSetting::ShowLanguageSelection() { return Texts::Singleton().m_showsSelection; }
/* static */ void LanguageSetting::SetShowLanguageSelection(bool isShown) { Texts::Singleton().m_showsSelection = isShown; }
