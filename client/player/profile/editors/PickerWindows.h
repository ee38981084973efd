#pragma once
#include "client/ui/bricks/Carousel.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_mood;

namespace Modules::UI {

struct BirthdayDate {
    i32 m_Year = 2000, m_Month = 1, m_Day = 1;
};

/// One month, day or mood on a wheel.
class Cell_BirthdayWnd : public Component {
    WIDGET(UILabel, m_LabelContent);
    OPTIONAL_WIDGET(UISprite, m_SpriteIcon);

public:
    void Show(int num, bool isMonth);
    void ShowMood(Row<Item_t_mood> mood);
};

/// Lets the player choose the month and the day of the birthday. The year is always 2000.
class UI_FixBirthdayWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_OkBtn);
    WIDGET(SceneObject, m_ContentMonth);
    WIDGET(SceneObject, m_ContentDay);
    WIDGET(SceneObject, m_pattern);

public:
    static void Create(const BirthdayDate& exData);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;

private:
    void ShowDays(int chosen);
    void Confirm();

    std::optional<BirthdayDate> m_date;
    Carousel m_months, m_days;
};

/// Lets the player choose a mood.
class UI_FixMoodWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_OkBtn);
    WIDGET(SceneObject, m_ContentMood);
    WIDGET(SceneObject, m_pattern);

public:
    struct MoodIndex {
        u8 m_moodIndex = 0; // The mood's id.
    };

    static void Create(MoodIndex exData);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;

private:
    void Confirm();

    std::optional<MoodIndex> m_index;
    Carousel m_moods;
};

} // namespace Modules::UI
