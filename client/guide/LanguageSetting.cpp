/*
 * Loads the localized texts and tells which language is in use. InitializeResources starts the
 * loads, each one that finishes hands its texts to Localization and lowers a shared count, and
 * IsReady is true while that count is zero. The language itself is kept by Localization under its
 * name and is converted on each call.
 */
#include "client/guide/LanguageSetting.h"

#include "client/core/Singleton.h"
#include "engine/assets/Assets.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"

SHOW_TO_SCRIPTS = {
    script::Show<&LanguageSetting::CurrentLanguage>("LanguageSetting.CurrentLanguage"),
    script::Show<&LanguageSetting::SetCurrentLanguage>("LanguageSetting.SetCurrentLanguage"),
};

namespace {

constexpr std::string_view kAddresses[] = {"configlocalization", "errorcodelocalization", "localization", "noviceguidelocalization",
                                           "uilabellocalization"};
constexpr std::string_view kLabel = "text";                    // features may bring texts of their own

struct Texts : CSingleton<Texts>, Owner {
    // Loads that have not answered yet. It is also zero before the first Load.
    int m_underWay = 0;
    bool m_isThere = false;

    void Load()
    {
        // A repeated call does nothing while loads run or once a text is there. If all of them
        // brought nothing, it tries again.
        if (m_isThere || m_underWay > 0)
            return;
        m_underWay = 1;
        Assets::BeginLabel(kLabel)->OnDone({this, &Texts::TakeAll});
        for (const std::string_view address : kAddresses)
            if (!Assets::Locations(address).empty()) {
                // Counted before the load begins, so that an answer can never come before its
                // count. With three addresses found, the count rises from 1 to 4.
                ++m_underWay;
                Assets::Begin<TextAsset>(address)->OnDone({this, &Texts::Take});
            }
    }

    void TakeAll(const Shared<const std::vector<TextAsset>>& texts)
    {
        if (texts)
            for (const TextAsset& text : *texts)
                Add(text);
        // A load that failed counts as done too, or IsReady would stay false for good.
        OneDone();
    }
    void Take(const Shared<const TextAsset>& text)
    {
        if (text)
            Add(*text);
        OneDone();
    }

    void Add(const TextAsset& text)
    {
        Localization::Add(text.m_text);
        // One text is enough for success, even if other loads fail.
        m_isThere = true;
    }
    void OneDone()
    {
        if (--m_underWay > 0)
            return;
        if (m_isThere)
            Log::Info("Localized text loaded succeed");
        else
            Log::Error("there are no texts: their keys are shown instead");
    }
};

} // namespace

/* static */ void LanguageSetting::InitializeResources() { Texts::Singleton().Load(); }
/* static */ bool LanguageSetting::IsReady() { return Texts::Singleton().m_underWay == 0; }

/* static */ Language LanguageSetting::CurrentLanguage()
{
    // A name that is not in the enumeration counts as English.
    return FromName<Language>(Localization::Language()).value_or(Language::English);
}
/* static */ void LanguageSetting::SetCurrentLanguage(Language language) { Localization::SetLanguage(NameOf(language)); }

/* static */ int LanguageSetting::GetIndexForSDK()
{
    switch (CurrentLanguage()) {
    case Language::Chinese: return 0;
    case Language::English: return 1;
    case Language::Spain: return 9;
    case Language::Portugal: return 10;
    // A language added to the enumeration needs its own number above, or this call throws.
    default: throw std::logic_error(Format("Unknown language: {0}", CurrentLanguage()));
    }
}
