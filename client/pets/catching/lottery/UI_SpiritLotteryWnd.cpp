/*
 * Runs a slot machine of three reels whose prize is settled before the first reel turns. A click
 * leads to the server, by way of a message box and PayForTry if the spin costs something, and the
 * reply's reward level picks the pictures in DrawResult. BeginRoll then starts the reels, waits
 * until they have reported their stop, and opens the reward window, whose closing ends the game or
 * sets the next price. The guide's window shares this roll but takes its prize from the
 * configuration.
 */
#include "client/pets/catching/lottery/UI_SpiritLotteryWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/app/GameConfigTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// Spins once without the server, for the guide through the spirit city.
class UI_SpiritLotteryGuideWnd : public UI_SpiritLotteryWnd {
public:
    // The base version is not called either, so the guide's window does not listen for the
    // server's replies to a spin.
    void RegisterMessage() override {}
    void OnClickBtnGO() override;
};

WINDOW(UI_SpiritLotteryWnd, ui_spirit_lottery, ui_spirit)
WINDOW(UI_SpiritLotteryGuideWnd, ui_spirit_lottery_guide, ui_spirit)

void UI_SpiritLotteryWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    btnClose->OnClick({this, &UI_SpiritLotteryWnd::Close});
    // The check stands here and not in OnClickBtnGO, so that it also holds for the guide's
    // override.
    btnGo->OnClick(m_life([this] {
        if (!m_isSpinning) // No mask covers the button after a page, nor while the prize's window loads.
            OnClickBtnGO();
    }));
    btnRule->OnClick({this, &UI_SpiritLotteryWnd::OnClickBtnRule});
    for (const Ref<UI_LotteryLine>& line : lines)
        line->onRollingFinish = {this, &UI_SpiritLotteryWnd::OnRollingFinish};
    // The root may still be inactive here, since the first click on the rules activates it.
    // Inactive tweens must therefore be included.
    m_tweeners = ruleRoot->AllBelow<UITweener>(Inactive::Include);
}

void UI_SpiritLotteryWnd::RegisterMessage()
{
    QVNormalWnd::RegisterMessage();
    Messenger::AddListener(ClientSpirit::Str_DoSlotMachineRes, {m_shown, this, &UI_SpiritLotteryWnd::OnDoSlotMachineRes});
}

void UI_SpiritLotteryWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SpiritCatch::KeepDuring(m_shown);
    m_isShowRule = true;
    SetReadyShow(false);
    // The count must be zero before either picture is requested, because each finished load adds
    // one to it.
    m_pictures = 0;
    const Callback<> onLoaded{this, &UI_SpiritLotteryWnd::OnLoadBGFinished};
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_Common"), onLoaded);
    m_lotteryAsset.Show(*txLotteryBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "SpiritBG_4"), onLoaded);
    RefreshPrices();
}

void UI_SpiritLotteryWnd::OnLoadBGFinished()
{
    // The pictures may arrive in either order. The window is ready with the second one.
    if (++m_pictures == 2)
        SetReadyShow(true);
}

void UI_SpiritLotteryWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_bgAsset.Clear();
    m_lotteryAsset.Clear();
    for (const Ref<UI_LotteryLine>& line : lines)
        line->Reset();
}

/// The rules unfold with the first click.
void UI_SpiritLotteryWnd::OnClickBtnRule()
{
    // True means folded, against the name: the first click turns it to false, and Play(true) then
    // runs the tweens forward.
    m_isShowRule = !m_isShowRule;
    ruleRoot->SetActive(true);
    for (UITweener* tween : m_tweeners)
        tween->Play(!m_isShowRule);
}

// ---- A spin

/// The first one is free.
void UI_SpiritLotteryWnd::RefreshPrices()
{
    // Paid spins are counted from zero: after one spin the price is looked up at 0, after two at
    // 1. Before the first spin the lookup at -1 only fills a label that stays hidden, and the
    // amount of zero makes OnClickBtnGO skip the message box.
    const TryPrice next(SundryType::LotteryPrice, m_doCount - 1);
    m_nowNeedPrices = next;
    if (m_doCount == 0)
        m_nowNeedPrices.m_amount = 0;
    freeRoot->SetActive(m_doCount == 0);
    pricesRoot->SetActive(m_doCount > 0);
    lblPrices->SetText(ToText(next.m_amount));
    spCurrency->SetSprite(CommonClass::GetCurrencySpriteName(next.m_currency));
}

void UI_SpiritLotteryWnd::OnClickBtnGO()
{
    const Callback<> spin = m_shown([] { ClientSpirit::Singleton().SendMsgDoSlotMachine(); });
    if (m_nowNeedPrices.m_amount == 0)
        return spin();
    GameHelper::ShowMsgBoxWithCurrency(
        Format(Localization::Get("本次需花费[ff0000]{0}[-]####，点击确定继续"), m_nowNeedPrices.m_amount),
        m_nowNeedPrices.m_currency, m_shown([this, spin] { PayForTry(m_nowNeedPrices, spin); }), {});
}

void UI_SpiritLotteryWnd::OnDoSlotMachineRes(const GameMsg_S2C_Sprite_DoSlotMachineRes& msg)
{
    if (msg.m_nRes != ESpriteDoSlotMachineRes::ESpriteDoSlotMachineRes_Success) {
        TellResult(TextOf(msg.m_nRes), Tell::Box);
        return Close();
    }
    // Stored before the roll, because OnRewardWndClose reads it once the prize has been seen.
    m_leftCount = msg.m_nLeftCount;
    m_shown.Run(BeginRoll(msg.m_nRewardLv, UnseenRewards(msg.m_listItems)));
    Log::Info("DoSlotMachine Level:{0}, leftCount:{1}", msg.m_nRewardLv, m_leftCount);
}

/* static */ std::array<int, 3> UI_SpiritLotteryWnd::DrawResult(u8 rewardLevel)
{
    // The code relies on three different numbers here. With the sequence 2, 0, 1, level 2 gives
    // {2, 0, 1}, level 1 gives {2, 0, 2} if the random place is 1, and any other level gives {2,
    // 2, 2}.
    const std::vector<i32> symbols = CommonFunc::GetRandomSequence(3);
    std::array<int, 3> result{symbols[0], symbols[0], symbols[0]};
    if (rewardLevel == 2)
        result = {symbols[0], symbols[1], symbols[2]};
    else if (rewardLevel == 1)
        result[static_cast<std::size_t>(Random::Range(0, 3))] = symbols[1];
    return result;
}

/// Each reel begins a little later than the one before, and turns once more.
Task<> UI_SpiritLotteryWnd::BeginRoll(u8 rewardLevel, UnseenRewards rewards)
{
    // Stays set beyond this task, until OnRewardWndClose clears it, so the button is blocked while
    // the prize is on view.
    m_isSpinning = true;
    const auto mask = Hold<EmptyMask>(ActiveLife()); // Below a page the reels stand still.
    m_rollingCount = 0;
    const std::array<int, 3> resultList = DrawResult(rewardLevel);
    // With 5 turns for the first reel, the others make 6 and 7.
    const int turns = Random::Range(5, 10);
    for (int i = 0; i < lines.size(); ++i) {
        lines[i].Rolling(resultList[static_cast<std::size_t>(i)], turns + i);
        AudioManager::PlayAudio(AudioDefine::Effect_Slider, eAudioChannel::Sound_UI);
        co_await Seconds(0.2);
    }
    // OnRollingFinish only counts, and the roll goes on from here after the last reel has stopped.
    co_await Until([this] { return m_rollingCount == lines.size(); });
    ++m_doCount;
    std::vector<RewardItemElem> prize = rewards.Take();
    // The chip must be looked for before the list is moved into the reward window.
    m_hasWonChip = std::ranges::any_of(prize, ClientSpirit::IsChip, &RewardItemElem::m_nItemID);
    UI_ItemRewardWnd::Create(std::move(prize), {m_shown, this, &UI_SpiritLotteryWnd::OnRewardWndClose});
}

void UI_SpiritLotteryWnd::OnRollingFinish()
{
    AudioManager::PlayAudio(AudioDefine::Effect_Au_Great, eAudioChannel::Sound_UI);
    ++m_rollingCount;
}

/// With a chip of a spirit the game is won.
void UI_SpiritLotteryWnd::OnRewardWndClose()
{
    // The chip is checked first, so a win with the last spin closes without the message about
    // used-up tries. In the guide m_leftCount stays 0, so a prize without a chip leads to that
    // message.
    m_isSpinning = false;
    if (m_hasWonChip)
        Close();
    else if (m_leftCount > 0)
        RefreshPrices();
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(
            Localization::Get("您当前次数已用完，点击确定返回！"), {this, &UI_SpiritLotteryWnd::Close});
}

// ---- The guide's

void UI_SpiritLotteryGuideWnd::OnClickBtnGO()
{
    // Level 0 makes the three reels stop on the same picture.
    m_shown.Run(
        BeginRoll(0, UnseenRewards(TableText::ParseRewardItems(Config_t_game_config::Singleton().SpiritCityGuide_Reward))));
}

} // namespace Modules::UI
