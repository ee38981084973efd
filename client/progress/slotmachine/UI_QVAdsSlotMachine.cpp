/*
 * Runs the slot machine's window, from the advertisement to the prize. A finished film leads to a
 * spin request, the reply's slot ID picks a table row, and one of that row's picture groups tells
 * the reels where to stop; the prize itself comes from the reply alone. m_isSpinning is set when a
 * spin is accepted and cleared when the reward window closes, and it blocks the button in between.
 * What the button, the counter and the countdown show is worked out in ShowTimes from the figures
 * that ClientQVNewFunc holds.
 */
#include "client/progress/slotmachine/UI_QVAdsSlotMachine.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/progress/WishTables.h"
#include "client/platform/ads/AdvertisementService.h"
#include "client/progress/slotmachine/ClientQVNewFunc.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_QVAdsSlotMachine, ui_qv_ads_slot_machine, ui_spirit)

/* static */ std::vector<std::array<int, 3>> UI_QVAdsSlotMachine::Combinations(std::string_view logic)
{
    // The symbols are indices into the reel's picture names, so this count is the bound for the
    // clamp below.
    constexpr int kSymbols = std::size(UI_LotteryLine::ItemImageName);
    const std::vector<float> numbers = ReadNumbers<float>(logic, "[],|");
    std::vector<std::array<int, 3>> combinations;
    // Only whole groups of three count: "[0,1,2]|[3,4]" gives five numbers, and the last two are
    // dropped. An empty text gives no group, which OnSpin has to handle.
    for (std::size_t i = 0; i + 3 <= numbers.size(); i += 3) {
        const auto symbol = [&](std::size_t reel) { return std::clamp(static_cast<int>(numbers[i + reel]), 0, kSymbols - 1); };
        combinations.push_back({symbol(0), symbol(1), symbol(2)});
    }
    return combinations;
}

void UI_QVAdsSlotMachine::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    m_btnClose->OnClick({this, &UI_QVAdsSlotMachine::Close});
    m_btnGo->OnClick({this, &UI_QVAdsSlotMachine::OnClickBtnGO});
    m_btnRule->OnClick({this, &UI_QVAdsSlotMachine::OnClickBtnRule});
    // Inactive objects are included because the rules may still be hidden at this point, and their
    // tweens would otherwise be missed.
    m_tweeners = m_ruleRoot->AllBelow<UITweener>(Inactive::Include);
}

void UI_QVAdsSlotMachine::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    Messenger::AddListener(OnNewDay, {m_shown, this, &UI_QVAdsSlotMachine::RefreshTimeDrawsData});
    m_background.Show(*m_txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_Common"));
    m_machine.Show(*m_txLotteryBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "SpiritBG_4"));
    RefreshTimeDrawsData();
}

// Undoes what showing the window started: the countdown stops, both pictures are let go, and the
// reels are reset so that the next visit doesn't find them where a roll left them.
void UI_QVAdsSlotMachine::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_rest.Stop();
    m_background.Clear();
    m_machine.Clear();
    for (const Ref<UI_LotteryLine>& line : m_lines)
        line->Reset();
}

void UI_QVAdsSlotMachine::RefreshTimeDrawsData()
{
    ClientQVNewFunc::Singleton().GetSlotMachnieInfo({m_shown, this, &UI_QVAdsSlotMachine::ShowTimes});
}

void UI_QVAdsSlotMachine::ShowTimes()
{
    const ClientQVNewFunc& machine = ClientQVNewFunc::Singleton();
    // The day's limit is the number of rows in this table, so adding a row grants one more spin.
    const std::size_t limit = Config_t_qv_slot_machine_probability::Singleton().Array.size();
    const bool isUsedUp = machine.TodaySlotTimes >= limit;
    // A used-up day wins over the rest time: no countdown is shown when its end would bring no
    // further spin.
    const bool isResting = !isUsedUp && machine.LastSlotTime > ServerClock::SavedServerTime();
    m_drawTimes->SetText(Format(Localization::Get("今日次数：{0}/{1}"), machine.TodaySlotTimes, limit));
    m_BeginDraw->SetText(Localization::Get("A free spin|免费一次"));
    m_btnGo->Object().SetActive(!isUsedUp && !isResting);
    m_btnCannotGo->SetActive(isUsedUp || isResting);
    m_FreeTips->Object().SetActive(isResting);
    // The minutes and seconds are padded to two digits: 125 seconds left give "02" and "05".
    const auto left = [](i64 seconds) {
        return Format(Localization::Get("Wishing_FreeTips"), Format("{0:D2}", seconds / 60), Format("{0:D2}", seconds % 60));
    };
    // This method runs after each answer from the server, so an earlier countdown is ended before
    // a new one may start. When it runs out, it asks the server again instead of enabling the
    // button itself.
    m_rest.Stop();
    if (isResting)
        m_rest.Show(m_FreeTips.Get(), machine.LastSlotTime, left, {this, &UI_QVAdsSlotMachine::RefreshTimeDrawsData});
}

// ---- A spin

void UI_QVAdsSlotMachine::OnClickBtnGO()
{
    if (!m_isSpinning) // No mask covers the button after a page, nor while the prize's window loads.
        ClientQVNewFunc::ShowSlotMatchineAds({m_shown, this, &UI_QVAdsSlotMachine::OnFilmShown});
}

void UI_QVAdsSlotMachine::OnFilmShown(AdvertisementResult result)
{
    // Only a film watched to its end asks for a spin. A failed one shows a tip and closes the
    // window, and the remaining results close it without a word.
    if (result == AdvertisementResult::Finished)
        return ClientQVNewFunc::Singleton().UseSlotMachine({m_shown, this, &UI_QVAdsSlotMachine::OnSpin});
    if (result == AdvertisementResult::Failed)
        UIMessageMgr::ShowMessageTips(
            Localization::Get("The video couldn't be loaded. Please try again later.|影片未能加载，请稍后再试。"));
    Close();
}

void UI_QVAdsSlotMachine::OnSpin(const GameMsg_S2C_UseQVSlotMachineRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return GameHelper::ShowErrorCodeWnd(reply.m_nMsgCode);
    // Set before the paths part, since both the roll and the direct ShowPrize end in
    // OnRewardWndClose, which clears it.
    m_isSpinning = true;
    const Row<Item_t_qv_slot_machine> slot = Config_t_qv_slot_machine::Singleton().GetConfig(reply.m_nSlotID);
    const auto combinations = slot ? Combinations(slot->f_UILogic) : std::vector<std::array<int, 3>>();
    if (combinations.empty())
        return ShowPrize(reply.m_listReward); // It is the player's all the same.
    // This picks among the ways to picture the same slot and has no influence on the prize.
    const int slotEnd = Random::Range(0, static_cast<int>(combinations.size()));
    m_shown.Run(Roll(combinations[static_cast<std::size_t>(slotEnd)], UnseenRewards(reply.m_listReward)));
}

/// Each reel turns once more than the one before.
Task<> UI_QVAdsSlotMachine::Roll(std::array<int, 3> pictures, UnseenRewards prize)
{
    const auto mask = Hold<EmptyMask>(ActiveLife()); // Below a page the reels stand still.
    const int turns = Random::Range(5, 10);
    for (int i = 0; i < m_lines.size(); ++i)
        m_lines[i].Rolling(pictures[static_cast<std::size_t>(i)], turns + i);
    AudioManager::PlayAudio(AudioDefine::Effect_Slider, eAudioChannel::Sound_UI);
    // Waiting for the third reel covers all three, as it has the most turns: a start of 7 gives 7,
    // 8 and 9.
    co_await Until([this] { return !m_lines[2].IsRolling(); });
    ShowPrize(prize.Take());
}

void UI_QVAdsSlotMachine::ShowPrize(std::vector<RewardItemElem> prize)
{
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Great, eAudioChannel::Sound_UI);
    UI_ItemRewardWnd::Create(std::move(prize), {m_shown, this, &UI_QVAdsSlotMachine::OnRewardWndClose});
}

/// The reply to the spin has told how long the machine rests, so the button goes at once.
void UI_QVAdsSlotMachine::OnRewardWndClose()
{
    m_isSpinning = false;
    ShowTimes();
    // ShowTimes has just drawn the stored figures; this request then replaces them with the
    // server's current ones.
    RefreshTimeDrawsData();
}

void UI_QVAdsSlotMachine::OnClickBtnRule()
{
    m_isShowRule = !m_isShowRule;
    // Switched on in both directions. Closing the rules is left to the tweens, which play the
    // other way when the flag is false.
    m_ruleRoot->SetActive(true);
    for (UITweener* tween : m_tweeners)
        tween->Play(m_isShowRule);
}

} // namespace Modules::UI
