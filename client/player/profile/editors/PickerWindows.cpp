/*
 * Runs two windows with wheels, one for the month and day of a birthday and one for a mood, and
 * sends the choice when the player confirms. OnShowWnd takes the starting value from the window's
 * data, and OnReadShow fills the wheels from it, or leaves them alone if none was given. Wheel
 * positions count from 0, so months and days shift by one on the way in and out, while moods go
 * through their place in the config list.
 */
#include "client/player/profile/editors/PickerWindows.h"

#include "client/config/player/ProfileTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(Cell_BirthdayWnd)
WINDOW(UI_FixBirthdayWnd, ui_fix_birthday, ui_personal_info_new)
WINDOW(UI_FixMoodWnd, ui_fix_mood, ui_personal_info_new)

namespace {

constexpr int kBirthYear = 2000; // It is a leap year.
// February has 29 days here, so a birthday on 29 February can be chosen.
constexpr std::array<std::size_t, 12> kDaysOfMonth = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};

} // namespace

void Cell_BirthdayWnd::Show(int num, bool isMonth)
{
    m_LabelContent->SetText(Format(Localization::Get(isMonth ? "{0}月" : "{0}日"), num));
}

void Cell_BirthdayWnd::ShowMood(Row<Item_t_mood> mood)
{
    m_LabelContent->SetText(mood->f_Name());
    // The icon is an optional widget, so the pattern of a cell may lack it.
    if (m_SpriteIcon)
        m_SpriteIcon->SetSprite(mood->f_IconName);
}

/* static */ void UI_FixBirthdayWnd::Create(const BirthdayDate& exData)
{
    UIManager::Open(UIFlag::ui_fix_birthday, {.data = exData});
}

void UI_FixBirthdayWnd::InitWndOnAwake()
{
    OnClick(*m_CloseBtn, {this, &UI_FixBirthdayWnd::Close});
    OnClick(*m_OkBtn, {this, &UI_FixBirthdayWnd::Confirm});
    m_months.Make(*m_ContentMonth, *m_pattern);
    m_days.Make(*m_ContentDay, *m_pattern);
    // A new month needs a new set of days: going from January to February cuts the wheel from 31
    // entries to 29. The day's former position is passed on as the one to choose.
    m_months.m_onChosen.Add(m_life([this] { ShowDays(m_days.Chosen()); }));
}

void UI_FixBirthdayWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const BirthdayDate* given = wndData.Get<BirthdayDate>())
        m_date = *given;
}

void UI_FixBirthdayWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    if (!m_date)
        return;
    // The months come first because ShowDays reads the chosen month to know how many days to
    // offer.
    m_months.Show(
        kDaysOfMonth.size(), [](SceneObject& cell, int i) { cell.Need<Cell_BirthdayWnd>().Show(i + 1, true); },
        m_date->m_Month - 1);
    ShowDays(m_date->m_Day - 1);
}

void UI_FixBirthdayWnd::ShowDays(int chosen)
{
    m_days.Show(
        kDaysOfMonth.at(m_months.Chosen()), [](SceneObject& cell, int i) { cell.Need<Cell_BirthdayWnd>().Show(i + 1, false); },
        chosen);
}

void UI_FixBirthdayWnd::Confirm()
{
    const int month = m_months.Chosen() + 1, day = m_days.Chosen() + 1;
    // The date is compared as eight digits, so 5 March becomes 20000305, and an unchanged birthday
    // sends nothing.
    if (m_date && Format("{0}{1:D2}{2:D2}", kBirthYear, month, day) != ClientPlayer::Singleton().RoleInfo()->Birthday()) {
        GameMsg_C2S_ChangeBirthday msg;
        msg.m_szYear = std::to_string(kBirthYear);
        msg.m_szMonth = std::to_string(month);
        msg.m_szDay = std::to_string(day);
        ClientPlayer::Singleton().SendMsgChangeBirthday(msg);
    }
    Close();
}

/* static */ void UI_FixMoodWnd::Create(MoodIndex exData) { UIManager::Open(UIFlag::ui_fix_mood, {.data = exData}); }

void UI_FixMoodWnd::InitWndOnAwake()
{
    OnClick(*m_CloseBtn, {this, &UI_FixMoodWnd::Close});
    OnClick(*m_OkBtn, {this, &UI_FixMoodWnd::Confirm});
    m_moods.Make(*m_ContentMood, *m_pattern);
}

void UI_FixMoodWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const MoodIndex* given = wndData.Get<MoodIndex>())
        m_index = *given;
}

void UI_FixMoodWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    if (!m_index)
        return;
    const Rows<Item_t_mood>& moods = Config_t_mood::Singleton().MoodList();
    const auto current =
        std::ranges::find_if(moods, [&](Row<Item_t_mood> mood) { return mood->f_moodID == m_index->m_moodIndex; });
    // A mood id that isn't in the list starts the wheel at the first mood.
    m_moods.Show(
        moods.size(), [&](SceneObject& cell, int i) { cell.Need<Cell_BirthdayWnd>().ShowMood(moods[i]); },
        current == moods.end() ? 0 : static_cast<int>(current - moods.begin()));
}

void UI_FixMoodWnd::Confirm()
{
    if (m_index) {
        // A negative position means that nothing is chosen; the id given on opening is then sent
        // back.
        if (m_moods.Chosen() >= 0)
            m_index->m_moodIndex = static_cast<u8>(Config_t_mood::Singleton().MoodList().at(m_moods.Chosen())->f_moodID);
        ClientPlayer::Singleton().SendMsgChangeMood(m_index->m_moodIndex);
    }
    Close();
}

} // namespace Modules::UI
