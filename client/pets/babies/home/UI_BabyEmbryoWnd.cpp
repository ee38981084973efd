/*
 * Follows an unborn baby through two states: it is still growing, or it can be born. ResetWnd
 * picks the state by the server's clock and is the common way back after a countdown, a paid
 * speed-up or a message about the baby. While it grows, the window shows the countdown and the
 * chances of each sex. Afterwards it keeps the star sign of the present moment up to date until
 * the player confirms the birth. Requests carry m_babyID, and the record is fetched again through
 * Embryo for each use.
 */
#include "client/pets/babies/home/UI_BabyEmbryoWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/pets/BabyTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/home/UI_BabyChangeSexWnd.h"
#include "client/pets/babies/home/UI_BabyHouseWnd.h"
#include "client/pets/babies/home/UI_BabyStarDetailWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BabyEmbryoWnd, ui_baby_embryo, ui_baby_house)

namespace {

void HideSexWindow()
{
    // The sex window may not be open, so a null result is normal here.
    if (auto* window = UIManager::GetUIWnd<UI_BabyChangeSexWnd>(UIFlag::ui_baby_change_sex))
        window->Hide();
}

} // namespace

/* static */ void UI_BabyEmbryoWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_embryo, {.data = babyID}); }

/* static */ Row<Item_t_baby_star> UI_BabyEmbryoWnd::GetBabyStar(const DateTime& time)
{
    const Row<Item_t_baby_star> star = Config_t_baby_star::Singleton().GetStar(time);
    if (!star)
        Log::Error("Cann't find right star, time: {0}", ToText(time));
    return star;
}

/* static */ DateTime UI_BabyEmbryoWnd::BirthOf(const BabyInfo& baby)
{
    return CommonFunc::ConvertIntDateTime(static_cast<double>(baby.m_nTime));
}

void UI_BabyEmbryoWnd::InitWndOnAwake()
{
    m_buttonClose->OnClick({this, &UI_BabyEmbryoWnd::Close});
    m_btnSpeedUp->OnClick({this, &UI_BabyEmbryoWnd::OnClickSpeedUp});
    m_btnChangeSex->OnClick(m_life([this] {
        // The bar goes up before the sex window is asked for. Create runs its callback on a failed
        // opening as well, so the bar is hidden again in that case too.
        m_transBar->Show();
        UI_BabyChangeSexWnd::Create(m_babyID, {m_transBar.Get(), &BackAndForthWindow::Hide});
    }));
    m_btnStarDetail->OnClick(m_life([] { UI_BabyStarDetailWnd::Create(); }));
    m_btnBorn->OnClick({this, &UI_BabyEmbryoWnd::OnClickBorn});
    m_imageAsset.Show(*m_textureBg, New<ImageAssetItem>("Baby", "bgBabyEmploy"));
}

void UI_BabyEmbryoWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyEmbryoWnd::OnBabyInfoChangeRes});
}

void UI_BabyEmbryoWnd::OnShowWnd(const UIWndData& wndData)
{
    m_babyID = wndData.Number<u32>().value_or(0);
    QVFullScreenWnd::OnShowWnd(wndData);
    ResetWnd();
}

void UI_BabyEmbryoWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_countdown.Stop();
    m_imageAsset.Clear();
}

Shared<BabyInfo> UI_BabyEmbryoWnd::Embryo() const { return ClientBaby::Singleton().GetBabyByID(m_babyID); }

void UI_BabyEmbryoWnd::ResetWnd()
{
    const Shared<BabyInfo> embryo = Embryo();
    if (!embryo)
        return;
    // The comparison is strict: at the very second of m_nTime the baby still counts as growing.
    const bool canBeBorn = ServerClock::CurDtServerTime() > BirthOf(*embryo);
    m_nodeEmbryoing->SetActive(!canBeBorn);
    m_nodeCanBorn->SetActive(canBeBorn);
    // Both timers are stopped before either is started, because ResetWnd can run many times while
    // the window is open. Otherwise the star updates would pile up, or the old countdown would go
    // on in the other state.
    Cancel({this, &UI_BabyEmbryoWnd::ResetStarName});
    m_countdown.Stop();
    if (canBeBorn) {
        Every(0, 1, {m_shown, this, &UI_BabyEmbryoWnd::ResetStarName});
        // The flag is cleared as it is read, so the news comes once for each passage from growing
        // to ready. A window opened on a ready baby stays silent.
        if (std::exchange(m_isGrowing, false))
            OnReady();
        return;
    }
    m_isGrowing = true;
    const auto form = [](i64 secondsLeft) {
        // The deadline lies one second after the birth time, so that second is taken off for
        // display and the result is kept from going below 0. With 3662 seconds left, 3661 remain,
        // shown as 01:01:01.
        const i64 left = std::max<i64>(secondsLeft - 1, 0);
        return Format(Localization::Get("孕育倒计时 {0:D2}:{1:D2}:{2:D2}"), left / 3600, left / 60 % 60, left % 60);
    };
    // The birth is possible once its moment has passed.
    m_countdown.Show(m_labelCountDown.Get(), embryo->m_nTime + 1, form, {this, &UI_BabyEmbryoWnd::ResetWnd});
    ResetRateBar();
}

/// The time has come while she looks on, or somebody has paid for that.
void UI_BabyEmbryoWnd::OnReady()
{
    HideSexWindow();
    TellKey("宝宝孕育完成", Tell::Tip);
}

void UI_BabyEmbryoWnd::ResetRateBar()
{
    const Shared<BabyInfo> embryo = Embryo();
    if (!embryo)
        return;
    // The girl's chance is what the boy's leaves of 100: 65 gives 65% and 35%.
    m_labelRateBoy->SetText(Format("{0}%", embryo->m_nSex));
    m_labelRateGirl->SetText(Format("{0}%", 100 - embryo->m_nSex));
    // Each cell stands for ten percent, rounded down. At 65 the cells 0 to 5 are blue and the
    // other four red.
    for (int i = 0; i < m_spriteRateCells.size(); ++i)
        m_spriteRateCells[i].SetSprite(i < embryo->m_nSex / 10 ? "frameBlue" : "frameRed");
}

void UI_BabyEmbryoWnd::ResetStarName()
{
    const Row<Item_t_baby_star> star = GetBabyStar(ServerClock::CurDtServerTime());
    // Stopping the repetition keeps GetBabyStar from logging the same error at each tick.
    if (!star)
        return Cancel({this, &UI_BabyEmbryoWnd::ResetStarName});
    m_labelStar->SetText(Format(Localization::Get("宝宝星座：{0}"), star->f_StarName()));
    m_spriteStar->SetSprite(Format("constellation/{0}", star->f_StarID));
}

void UI_BabyEmbryoWnd::OnClickSpeedUp()
{
    const Shared<BabyInfo> embryo = Embryo();
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    if (!embryo || !rules)
        return;
    const double left = BirthOf(*embryo) - ServerClock::CurDtServerTime();
    // Also keeps a negative number out of the cast to u64 below.
    if (left < 0)
        return TellKey("宝宝孕育已完成，无需加速", Tell::Box);
    // Started hours are paid in full. With 5400 seconds left, 1.5 is rounded up to 2, so a price
    // of 10 an hour makes 20.
    const u64 cost = static_cast<u64>(std::ceil(left / 3600)) * rules->f_AcceleratePregnancyCost;
    const Callback<u32> onAnswer = m_shown([this](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        TellKey("加速成功", Tell::Tip);
        ResetWnd();
    });
    // Captures the cost from the question, so the purse is checked for the same amount that the
    // player agreed to, even if an hour has run out meanwhile.
    const auto speedUp = [this, cost, onAnswer] {
        if (Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, cost))
            ClientBaby::Singleton().BreadSpeed(m_babyID, onAnswer);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("消耗{0}钻加速，可立即完成孕育。是否加速？"), cost), m_shown(speedUp));
}

void UI_BabyEmbryoWnd::OnClickBorn()
{
    const auto onBorn = [this](u32 code, const BabyInfo& baby) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        // In the born baby m_nSex is the sex itself, with 0 for a boy. It is no longer the
        // percentage used in ResetRateBar.
        TellKey(baby.m_nSex == 0 ? "宝宝出生了，是一个男孩" : "宝宝出生了，是一个女孩", Tell::Box);
        Close();
        if (auto* house = UIManager::GetUIWnd<UI_BabyHouseWnd>(UIFlag::ui_baby_house))
            house->ResetWnd();
    };
    // A missing star only leaves the name empty. The birth can still go on.
    const Row<Item_t_baby_star> star = GetBabyStar(ServerClock::CurDtServerTime());
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("宝宝当前星座：{0}。现在要将宝宝出生吗？"), star ? star->f_StarName() : std::string()),
        m_shown([this, onBorn] { ClientBaby::Singleton().Born(m_babyID, m_shown(onBorn)); }));
}

/// The partner may have changed something, or let the baby be born.
void UI_BabyEmbryoWnd::OnBabyInfoChangeRes()
{
    const Shared<BabyInfo> baby = Embryo();
    if (!baby)
        return;
    // A baby past the embryo stage has been born elsewhere, so this window and the sex window
    // above it have lost their subject.
    if (baby->EnumStage() == BabyInfo::Stage::Embryo) {
        TellKey("宝宝的信息变更了", Tell::Tip);
        return ResetWnd();
    }
    TellKey("宝宝出生了", Tell::Tip);
    HideSexWindow();
    Close();
}

} // namespace Modules::UI
