/*
 * Fills a drop-down with the languages and applies the one that is clicked. Start turns the
 * control off where switching is not offered; otherwise it wires the clicks, makes the cells and
 * fills them through OnLanguageSwitched. The flag m_dropShowing holds whether the list should be
 * open, while its object may stay active until the hide animation is over.
 */
#include "client/player/settings/LanguageSettingCtrl.h"

#include "client/core/app/GameApp.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/io/Files.h"

COMPONENT(LanguageItemWidget)
COMPONENT(LanguageSettingCtrl)

void LanguageItemWidget::Start() { UIEventListener::Get(Object()).m_onClick.Set({this, &LanguageItemWidget::OnClickObj}); }

void LanguageItemWidget::Reset(Language language)
{
    m_language = language;
    m_labelName->SetText(LanguageSetting::GetName(language));
    m_objBG->SetActive(language == LanguageSetting::CurrentLanguage());
}

void LanguageSettingCtrl::SwtichLanguage(Language target)
{
    // Picking the current language again saves nothing and sends no request, though the list still
    // closes.
    if (target == LanguageSetting::CurrentLanguage())
        return;
    LanguageSetting::SetCurrentLanguage(target);
    Setting<std::string>(LanguageSetting::LanguageKey).Set(NameOf(target));
    Preferences::Save();
    // This request tells the server the new language, in which it writes to the player from now on.
    PhotoLoadHelp::instance().LoadAlbum(ClientData::ClientPlayer::Singleton().RoleInfo(), {});
}

void LanguageSettingCtrl::Start()
{
    if (!LanguageSetting::ShowLanguageSelection() || !Quovella::GameApp::Singleton().IsInMainCity())
        return Object().SetActive(false);
    m_btnDropDown->OnClick({this, &LanguageSettingCtrl::OnClickDropDown});
    OnClick(*m_outside, {this, &LanguageSettingCtrl::Hide});
    // Reads the flag when hiding ends instead of always deactivating, so a list reopened during
    // the animation stays visible.
    m_dropList->SetOnHide(m_life([this] { m_dropList->Object().SetActive(m_dropShowing); }));
    m_items.Make(m_grid->Object(), m_template->Object());
    OnLanguageSwitched();
}

void LanguageSettingCtrl::OnLanguageSwitched()
{
    // The cells are missing before Start has run, and also after Start has turned the control off.
    if (!m_items.IsMade())
        return;
    const std::vector<Language> languages = LanguageSetting::GetLanguages();
    m_items.Show(languages.size(), [&](LanguageItemWidget& item, int i) {
        item.Reset(languages.at(static_cast<std::size_t>(i)));
        item.OnClick = {this, &LanguageSettingCtrl::OnClickLanguage};
    });
    m_labelLanguage->SetText(LanguageSetting::GetName(LanguageSetting::CurrentLanguage()));
}

void LanguageSettingCtrl::OnDisable()
{
    // Closes without the animation, so that the next click on the button opens the list instead of
    // hiding it.
    m_dropShowing = false;
    m_dropList->Object().SetActive(false);
}

void LanguageSettingCtrl::OnClickLanguage(Language language)
{
    SwtichLanguage(language);
    Hide();
}

void LanguageSettingCtrl::OnClickDropDown()
{
    if (m_dropShowing)
        return Hide();
    m_dropShowing = true;
    m_dropList->Object().SetActive(true);
    m_dropList->Object().SetLocalScale({1, 0.1f, 1});
    // Undoes the shrinking by the last hide, without which the choices would reopen too small.
    m_choices->SetLocalScale(Vec3(1));
    m_dropList->Show();
}

void LanguageSettingCtrl::Hide()
{
    m_dropShowing = false;
    m_dropList->Hide();
}
