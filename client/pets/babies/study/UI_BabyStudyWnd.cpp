/*
 * Runs the window in which a baby takes lessons. OnShowWnd fetches the record, sets the selection
 * and calls ResetWnd, which redraws everything from the record and restarts the countdown. A
 * lesson begins through OnClickStudy or the other parent's message, and both lead to StartStudy.
 * It ends through the countdown, a speed-up or a changed record, which all lead to StudyFinish.
 * Since several of these can report the same end, m_studyingType remembers whether it still has to
 * be announced.
 */
#include "client/pets/babies/study/UI_BabyStudyWnd.h"

#include "client/assets/AssetItems.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/study/UI_BabyPowerDetailWnd.h"
#include "client/pets/babies/study/UI_BabyStudyToolWnd.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BabyAbilityButton)
WINDOW(UI_BabyStudyWnd, ui_baby_study, ui_baby_house)

namespace {

using enum EBabyAbilityType;

constexpr Color kBright{1, 1, 1, 1}, kDull{0.5f, 0.5f, 0.5f, 1};

std::string_view LevelText(EBabyAbilityType type)
{
    return type == EBabyAbilityType_Language ? "语言等级 LV{0}"
           : type == EBabyAbilityType_Motion ? "运动等级 LV{0}"
                                             : "动手等级 LV{0}";
}

const BabyAbility& AbilityOf(const BabyInfo& baby, EBabyAbilityType type)
{
    // Stands in for an ability that the record lacks, so that callers need no null check. It is
    // static because a reference to it is returned.
    static const BabyAbility kNothingLearnt;
    const BabyAbility* ability = baby.m_mapAbility.Find(type);
    return ability ? *ability : kNothingLearnt;
}

} // namespace

void BabyAbilityButton::Show(const BabyInfo& baby, EBabyAbilityType type, bool isSelected)
{
    const bool isStudied = baby.studyingType() == type;
    // During a lesson only its own ability is bright; when the baby is idle, all of them are.
    const Color color = isStudied || !baby.isStudy() ? kBright : kDull;
    m_disc->SetSprite(isSelected ? "circleYellow" : "circleBlue");
    m_disc->SetColor(color);
    m_icon->SetColor(color);
    m_level->SetText(Format(Localization::Get("LV{0}"), AbilityOf(baby, type).m_nLevel));
    m_time->Object().SetActive(isStudied);
    // Show runs at each redraw, so the old countdown is stopped first. A button whose lesson is
    // over then stays without one.
    m_countdown.Stop();
    if (isStudied)
        m_countdown.Show(m_time.Get(), AbilityOf(baby, type).m_nFinishTime);
}

/* static */ void UI_BabyStudyWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_study, {.data = babyID}); }

void UI_BabyStudyWnd::InitWndOnAwake()
{
    m_buttonClose->OnClick({this, &UI_BabyStudyWnd::Close});
    m_btnStudy->OnClick({this, &UI_BabyStudyWnd::OnClickStudy});
    m_btnRank->OnClick(m_life([] { UIManager::Open(UIFlag::ui_baby_rank); }));
    m_btnPowerDesc->OnClick(m_life([this] {
        if (const Shared<BabyInfo> baby = TheBaby())
            UI_BabyPowerDetailWnd::Create({m_selectType, baby->EnumSex(), AbilityOf(*baby, m_selectType).m_nLevel});
    }));
    // The index links a button to its ability, so the buttons must stand in the order of kAll.
    for (int i = 0; i < m_powers.size(); ++i)
        OnClick(m_powers[i].Object(), m_life([this, i] { Select(BabyAbilities::kAll[i]); }));
    m_imageAsset.Show(*m_textureBg, New<ImageAssetItem>("Baby", "bgBabyNenLi"));
}

void UI_BabyStudyWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    Messenger::AddListener(Baby_OnStudySpeedRes, {m_shown, this, &UI_BabyStudyWnd::SpeedFinish});
    Messenger::AddListener(Baby_CoupleStartStudy, {m_shown, this, &UI_BabyStudyWnd::CoupleStartStudy});
    Messenger::AddListener(Baby_CoupleSpeedStudy, {m_shown, this, &UI_BabyStudyWnd::CoupleSpeedStudy});
    // A changed record may mean that the lesson is over, or something unrelated. SpeedFinish tells
    // the two apart by reading the record.
    Messenger::AddListener(Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyStudyWnd::SpeedFinish});
}

void UI_BabyStudyWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    const Shared<BabyInfo> baby = TheBaby();
    if (!baby)
        return Close();
    m_babyTexture->ShowOnFoot(*baby);
    m_studyingType = baby->studyingType();
    // A running lesson takes over the selection; otherwise the ability chosen earlier stays
    // selected. PlayLesson reads m_studyingType, which is why that is set above.
    if (baby->isStudy()) {
        m_selectType = m_studyingType;
        PlayLesson();
    }
    // Index 2 is crafts, the last entry of kAll.
    if (!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel))
        m_powers[2].Object().SetActive(false);
    ResetWnd();
}

void UI_BabyStudyWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_lesson.Stop();
    m_imageAsset.Clear();
}

Shared<BabyInfo> UI_BabyStudyWnd::TheBaby() const { return ClientBaby::Singleton().GetBabyByID(m_babyID); }

void UI_BabyStudyWnd::ResetWnd()
{
    const Shared<BabyInfo> baby = TheBaby();
    if (!baby)
        return;
    m_labelName->SetText(baby->ColoredName());
    for (int i = 0; i < m_powers.size(); ++i)
        m_powers[i].Show(*baby, BabyAbilities::kAll[i], BabyAbilities::kAll[i] == m_selectType);
    // Also sets m_isMax for the selected ability, which the colour of the study button needs
    // below.
    ShowLevel(*baby);

    const bool isUnderWay = baby->isStudy() && m_selectType == baby->studyingType();
    m_labelStudy->SetKey(isUnderWay ? "加速" : "学习");
    // Speeding up stays bright even at the highest level. Learning is dull while another ability
    // is studied or when no level is left.
    m_btnStudy->Object().Need<UISprite>().SetColor(!isUnderWay && (baby->isStudy() || m_isMax) ? kDull : kBright);
    m_labelCost->Object().SetActive(!isUnderWay);
    m_labelTime->Object().SetActive(isUnderWay);
    m_labelCost->SetText(
        Format(Localization::Get("消耗活力值： {0}/{1}"), baby->m_nValue, BabyAbilities::VitalityCost(m_selectType)));
    // Comes before the early return, so that no countdown from an earlier redraw can still call
    // StudyFinish when the selected ability is not under way.
    m_lesson.Stop();
    if (!isUnderWay)
        return;
    // Splits seconds into hours, minutes and seconds: 3725 gives 01:02:05.
    const auto form = [](i64 left) {
        return Format(Localization::Get("学习中 {0:D2}:{1:D2}:{2:D2}"), left / 3600, left / 60 % 60, left % 60);
    };
    m_lesson.Show(m_labelTime.Get(), AbilityOf(*baby, m_selectType).m_nFinishTime, form, {this, &UI_BabyStudyWnd::StudyFinish});
}

void UI_BabyStudyWnd::ShowLevel(const BabyInfo& baby)
{
    const BabyAbility& ability = AbilityOf(baby, m_selectType);
    m_labelPowerLevel->SetText(Format(Localization::Get(LevelText(m_selectType)), ability.m_nLevel));
    const std::vector<BabyAbilityLevel> levels = BabyAbilities::LevelsOf(m_selectType, baby.EnumSex());
    // The highest level is recognised by the lack of a row for the one after it, not by a fixed
    // maximum.
    const auto next = std::ranges::find(levels, ability.m_nLevel + 1u, &BabyAbilityLevel::m_level);
    m_isMax = next == levels.end();
    if (m_isMax) {
        m_labelBar->SetKey("满级");
        return m_spriteBar->Set(1);
    }
    const auto current = std::ranges::find(levels, ability.m_nLevel, &BabyAbilityLevel::m_level);
    const u32 start = current == levels.end() ? 0 : current->m_start;
    // Progress counts from the start of the current level. With starts of 100 and 200 and 130
    // experience, the bar reads 30/100. The values are unsigned, so std::min keeps a difference
    // from wrapping below zero: 80 experience gives 0/100.
    const u32 done = ability.m_nExp - std::min(start, ability.m_nExp), all = next->m_start - std::min(start, next->m_start);
    m_labelBar->SetText(Format("{0}/{1}", done, all));
    // Two levels with the same start would divide by zero, so the bar is full instead.
    m_spriteBar->Set(all == 0 ? 1 : static_cast<float>(done) / static_cast<float>(all));
}

/// During a lesson only its ability can be looked at.
void UI_BabyStudyWnd::Select(EBabyAbilityType type)
{
    const Shared<BabyInfo> baby = TheBaby();
    if (!baby || (baby->isStudy() && type != baby->studyingType()))
        return;
    m_selectType = type;
    ResetWnd();
}

void UI_BabyStudyWnd::OnClickStudy()
{
    const Shared<BabyInfo> baby = TheBaby();
    if (!baby)
        return;
    // While a lesson runs, the same button opens the speed-up items, and no second lesson can be
    // requested.
    if (baby->isStudy()) {
        if (m_selectType == baby->studyingType())
            UI_BabyStudyToolWnd::Create(m_babyID);
        return;
    }
    if (m_isMax)
        return;
    ClientBaby::Singleton().BabyGoStudy(m_babyID, m_selectType, m_shown([this](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        StartStudy();
    }));
}

void UI_BabyStudyWnd::StartStudy()
{
    // Must precede PlayLesson, which picks the animation from it, and lets StudyFinish know later
    // what was learnt. ResetWnd, by contrast, takes the lesson from the baby's record.
    m_studyingType = m_selectType;
    ResetWnd();
    PlayLesson();
    Messenger::Broadcast(MessengerEventDef::Baby_OnStudyRes);
}

void UI_BabyStudyWnd::PlayLesson()
{
    UIBabyImageRenderer* baby = m_babyTexture->BabyRenderer();
    if (m_studyingType == EBabyAbilityType_Language)
        baby->PlayStudyLanuage();
    else if (m_studyingType == EBabyAbilityType_Motion)
        baby->PlayStudySport();
    else
        baby->PlayStudyDiy();
}

void UI_BabyStudyWnd::StudyFinish()
{
    // Taking the value and clearing it in one step makes the announcement happen once per lesson.
    // If the countdown ends and a changed record follows, the second call finds Default and merely
    // redraws.
    const EBabyAbilityType learnt = std::exchange(m_studyingType, EBabyAbilityType_Default);
    if (learnt == EBabyAbilityType_Default)
        return ResetWnd();
    UIMessageMgr::ShowMessageTips(
        Format("{0}{1} + {2}", Localization::Get("学习完成，"), Localization::Get(NameOf(learnt)), BabyAbilities::Gain(learnt)));
    Messenger::Broadcast(MessengerEventDef::Baby_OnStudyRes);
    m_babyTexture->BabyRenderer()->EndAnimation();
    ResetWnd();
}

void UI_BabyStudyWnd::SpeedFinish()
{
    // A lesson that was shortened but still runs needs a redraw for its new finish time. If it is
    // over, or the baby is gone, the end is handled.
    if (const Shared<BabyInfo> baby = TheBaby(); baby && baby->isStudy())
        ResetWnd();
    else
        StudyFinish();
}

// ---- What the other parent does

void UI_BabyStudyWnd::CoupleStartStudy(const BabyInfo& baby)
{
    if (baby.m_nID != m_babyID)
        return;
    TellKey("您的爱人带宝宝开始学习啦", Tell::Tip);
    // StartStudy copies the selection into m_studyingType, so the selection has to follow the
    // other parent's choice first.
    m_selectType = baby.studyingType();
    StartStudy();
}

void UI_BabyStudyWnd::CoupleSpeedStudy(const BabyInfo& baby)
{
    if (baby.m_nID != m_babyID)
        return;
    TellKey("您的爱人开启了宝宝学习加速", Tell::Tip);
    SpeedFinish();
}

} // namespace Modules::UI
