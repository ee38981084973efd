/*
 * Lets the player pick one of three abilities, start or speed up its lesson and watch the time
 * left. The window holds the baby's id rather than its record, and looks the record up whenever it
 * draws or acts. The ability looked at and the lesson shown as under way are kept apart, because
 * they may differ while the baby is idle.
 */
#pragma once
#include "client/pets/babies/study/BabyAbilities.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/role/clock/Deadline.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The button of an ability, with the time that its lesson still takes.
class BabyAbilityButton : public Component {
    WIDGET(UISprite, m_disc);
    WIDGET(UISprite, m_icon);
    WIDGET(UILabel, m_level);
    WIDGET(UILabel, m_time);

public:
    void Show(const BabyInfo& baby, EBabyAbilityType type, bool isSelected);

private:
    // Runs only on the button of the ability being studied.
    Deadline m_countdown;
};

/// Sends a child to its lessons.
class UI_BabyStudyWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_buttonClose);
    WIDGET(UITexture, m_textureBg);
    // In the order of BabyAbilities::kAll; the same index serves both.
    WIDGETS(BabyAbilityButton, m_powers, 3);
    WIDGET(UIButton, m_btnRank);
    WIDGET(UIButton, m_btnStudy);
    WIDGET(UILabel, m_labelStudy);
    WIDGET(UILabel, m_labelPowerLevel);
    WIDGET(UISlider, m_spriteBar);
    WIDGET(UILabel, m_labelBar);
    WIDGET(UILabel, m_labelCost);
    WIDGET(UILabel, m_labelTime);
    WIDGET(UIButton, m_btnPowerDesc);
    WIDGET(UILabel, m_labelName);
    WIDGET(UI_BabyTexture, m_babyTexture);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    // Tells what the window remembers, which is Default once StudyFinish has handled the end.
    EBabyAbilityType studyingType() const { return m_studyingType; }

private:
    // Null if the baby is not found, so callers check it each time.
    Shared<BabyInfo> TheBaby() const;
    void ResetWnd();
    void ShowLevel(const BabyInfo& baby);
    void Select(EBabyAbilityType type);
    void OnClickStudy();
    void StartStudy();
    void StudyFinish();
    void SpeedFinish();
    void PlayLesson();
    void CoupleStartStudy(const BabyInfo& baby);
    void CoupleSpeedStudy(const BabyInfo& baby);

    u32 m_babyID = 0;
    EBabyAbilityType m_selectType = EBabyAbilityType::EBabyAbilityType_Language;
    EBabyAbilityType m_studyingType{}; // What the window shows as under way.
    // Belongs to the selected ability. ShowLevel sets it, and OnClickStudy refuses a new lesson by
    // it.
    bool m_isMax = false;
    ImageSlot m_imageAsset;
    // Counts only while the selected ability is the one being studied, and calls StudyFinish.
    Deadline m_lesson;
};

} // namespace Modules::UI
