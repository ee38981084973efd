/*
 * Runs the window of the race from the choice to the reward. OnShowWnd fills in pictures and
 * prices, and SetUp builds the stage once the layout is ready. A click on a runner only sends a
 * request; the server's answer starts Race, which counts down, starts the stage, waits for its end
 * and hands over the rewards. Closing the rewards either offers a paid try, which leads back to
 * the choice, or closes the window. Raising the stake is a side path with a request and an answer
 * of its own.
 */
#include "client/pets/catching/sports/UI_SpiritSportsWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/role/record/Purse.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SpiritSportsWnd, ui_spirit_sports, ui_spirit)

namespace {

constexpr int kHighestRatio = 5;
constexpr float kArrowHeight = 34;

// Gives parts of the screen, the form that the stage's constructor takes, so a marker seen by the
// interface's camera can be mapped to the track by another camera.
Vec2 PlaceOnScreen(const SceneObject& marker)
{
    return Vec2(Quovella::QVUIRoot::Singleton().UICamera()->WorldToViewport(marker.Position()));
}

} // namespace

void UI_SpiritSportsWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    btnClose->OnClick({this, &UI_SpiritSportsWnd::Close});
    for (int i = 0; i < btnChoose.size(); ++i)
        btnChoose[i].OnClick(m_life([this, i] { ChooseOne(i + 1); }));
    btnDoubleReward->OnClick({this, &UI_SpiritSportsWnd::OnClickBtnDoubleReward});
    btnOpenRightPanel->OnClick({this, &UI_SpiritSportsWnd::OnClickOpenRightPanel});
}

void UI_SpiritSportsWnd::RegisterMessage()
{
    QVFullScreenWnd::RegisterMessage();
    Messenger::AddListener(ClientSpirit::Str_DoSportsMeetingRes, {m_shown, this, &UI_SpiritSportsWnd::OnDoSportsMeetingRes});
    Messenger::AddListener(ClientSpirit::Str_SpiritSportsBettingRes, {m_shown, this, &UI_SpiritSportsWnd::OnSportsBettingRes});
}

void UI_SpiritSportsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    SpiritCatch::KeepDuring(m_shown);
    m_currentRewardLevelUpCount = 1;
    chooseRoot->SetActive(true);
    chooseTrans->SetActive(false);
    beginRunner->Object().SetActive(false);
    m_txAsset.Show(*texBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "spirit_sportsgame"));

    // The spirit's row leads to the rest: the chip icon, the drop row with the stake prices, and
    // the catch ID for the stage. Without it those lookups use ID 0.
    const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(wndData.Number<u32>().value_or(0));
    if (const Row<Item_t_item> chip = Config_t_item::Singleton().GetConfig(spirit ? spirit->f_SpiritChipID : 0))
        m_chipAsset.Show(*txChipIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, chip->f_IconName));
    if (const auto drops = Config_t_spirit_catch_drop::Singleton().GetConfig(spirit ? spirit->f_SpiritCatchDropID : 0))
        m_ratioPrices = TableText::ParseUIntArray(drops->f_SportsRatePrice);
    RefreshRatioPrices();
    m_shown.Run(SetUp(spirit ? spirit->f_SpiritCatchID : 0));
}

/// The markers have their places on the screen from the first frame in which the window is laid out.
Task<> UI_SpiritSportsWnd::SetUp(u32 catchID)
{
    const WaitMask mask;
    co_await Until([this] { return Object().IsActive(); });
    co_await NextFrame();
    const std::array starts{PlaceOnScreen(beginPos[0]), PlaceOnScreen(beginPos[1])};
    // From here on Update already drives the stage while its models load. That only fits the
    // camera, because no race has begun.
    m_gameCtrl = New<SpiritSportsController>(starts, PlaceOnScreen(*endPos), catchID);
    co_await m_gameCtrl->Load();
    m_gameCtrl->ShowOn(*texModel);
}

void UI_SpiritSportsWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // The widget shows the picture of the stage's camera, so it lets go of it before the stage is
    // retired.
    texModel->SetTexture(nullptr);
    Retire(std::move(m_gameCtrl));
    m_txAsset.Clear();
    m_chipAsset.Clear();
}

void UI_SpiritSportsWnd::Update()
{
    if (!m_gameCtrl)
        return;
    // The stage moves first, so the arrow is placed by the runner's position in this frame.
    m_gameCtrl->Update();
    if (chooseTrans->ActiveSelf())
        UpdateChooseArrowPos();
}

void UI_SpiritSportsWnd::UpdateChooseArrowPos()
{
    const Vec3 head = m_gameCtrl->GetModelScreenPos(static_cast<std::size_t>(m_chooseIndex - 1));
    chooseTrans->SetLocalPosition(Quovella::QVUIRoot::Singleton().TransformViewPointToWidgetPos(head) + Vec3(0, kArrowHeight, 0));
}

void UI_SpiritSportsWnd::OnClickOpenRightPanel()
{
    // A tween at factor 0 plays forward and any other one plays back, so one button both opens and
    // closes the panel.
    for (UITweener* tween : m_rightPanel->AllBelow<UITweener>(Inactive::Include))
        tween->Play(tween->Factor() == 0);
}

// ---- The stake

void UI_SpiritSportsWnd::RefreshRatioPrices()
{
    static constexpr std::string_view kRatios[] = {"二倍", "三倍", "四倍", "五倍"};
    // At a count of 1 nothing is raised yet, and the first price is offered. At 3, raised is 2:
    // the label shows kRatios[1], the threefold prize, and the button shows m_ratioPrices[2], the
    // price of the fourfold one.
    const auto raised = static_cast<std::size_t>(m_currentRewardLevelUpCount - 1);
    rewardLevelUpObj->SetActive(raised > 0);
    if (raised > 0)
        lblCurrentRewardRatio->SetKey(kRatios[raised - 1]);
    // The button goes away at the highest ratio or when the table has no further price, so a click
    // on it finds a price at its index.
    const bool canRaise = raised < std::size(kRatios) && raised < m_ratioPrices.size();
    btnDoubleReward->Object().SetActive(canRaise);
    if (canRaise)
        lblrewardLevelUpPrices->SetText(ToText(m_ratioPrices[raised]));
}

void UI_SpiritSportsWnd::OnClickBtnDoubleReward()
{
    // The same index as for the price on the button. The closure keeps a copy, so the question and
    // the gem check use one amount.
    const u32 price = m_ratioPrices.at(static_cast<std::size_t>(m_currentRewardLevelUpCount - 1));
    const auto raise = [this, price] {
        const bool isRich = Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, u64{price});
        // The message carries the count held before the raise. The count changes only when
        // OnSportsBettingRes brings the server's answer.
        if (!Refused({{!isRich, "货币不足!"}}))
            ClientSpirit::Singleton().SendMsgSportsBetting(static_cast<u8>(m_currentRewardLevelUpCount));
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("花费{0}钻石，可增加掉落的碎片数量。是否继续？"), price), m_shown(raise));
}

void UI_SpiritSportsWnd::OnSportsBettingRes(const GameMsg_S2C_Sprite_SportsBettingRes& msg)
{
    if (msg.m_nRes != ESpriteSportsBettingRes::ESpriteSportsBettingRes_Success)
        return TellResult(TextOf(msg.m_nRes), Tell::Tip);
    // The clamp to 1 to 5 keeps kRatios[raised - 1] in RefreshRatioPrices within its four entries.
    m_currentRewardLevelUpCount = std::clamp<int>(msg.m_nTimes, 1, kHighestRatio);
    RefreshRatioPrices();
}

// ---- The race

void UI_SpiritSportsWnd::ChooseOne(int runner)
{
    // Set before UpdateChooseArrowPos, which reads it to find the runner.
    m_chooseIndex = runner;
    chooseRoot->SetActive(false);
    chooseTrans->SetActive(true);
    UpdateChooseArrowPos();
    ClientSpirit::Singleton().SendMsgDoSportsMeeting();
}

void UI_SpiritSportsWnd::OnDoSportsMeetingRes(const GameMsg_S2C_Sprite_DoSportsMeetingRes& msg)
{
    if (msg.m_nRes != ESpriteDoSportsMeetingRes::ESpriteDoSportsMeetingRes_Success) {
        TellResult(TextOf(msg.m_nRes), Tell::Box);
        return Close();
    }
    // Only granted races count, since this number picks the price of the next try.
    ++m_nowRunCount;
    m_leftCount = msg.m_nLeftCount;
    Log::Info("DoSportsMeeting Level:{0}, leftCount:{1}", msg.m_nRewardLv, m_leftCount);
    // The stake can't be raised during the race. ChooseAgain brings the button back through
    // RefreshRatioPrices.
    btnDoubleReward->Object().SetActive(false);
    m_shown.Run(Race(msg.m_nRewardLv, UnseenRewards(msg.m_listItems)));
}

Task<> UI_SpiritSportsWnd::Race(u8 rewardLevel, UnseenRewards rewards)
{
    static constexpr std::string_view kCounts[] = {"3", "2", "1", "GO!"};
    const auto mask = Hold<EmptyMask>(ActiveLife()); // Below a page the runners stand still.
    beginRunner->Object().SetActive(true);
    for (const std::string_view count : kCounts) {
        const bool isLast = count == std::end(kCounts)[-1];
        beginRunner->SetText(count);
        beginRunner->Object().SetLocalScale(Vec3(2));
        TweenScale::Begin(beginRunner->Object(), 0.3f, Vec3(1));
        AudioManager::PlayAudio(
            isLast ? AudioDefine::Effect_CountDown2 : AudioDefine::Effect_CountDown1, eAudioChannel::Sound_UI);
        // Four steps of 0.75 seconds make a countdown of 3 seconds, and each text shrinks from
        // double size in its first 0.3 seconds.
        co_await Seconds(0.75);
    }
    beginRunner->Object().SetActive(false);
    // An earlier race leaves this true, and the wait below would then end at once.
    m_isRaceOver = false;
    m_gameCtrl->BeginGame(
        static_cast<std::size_t>(m_chooseIndex - 1), rewardLevel, {m_shown, this, &UI_SpiritSportsWnd::OnGameEndHandle});
    co_await Until([this] { return m_isRaceOver; });
    AudioManager::PlayAudio(rewardLevel == 0 ? "complete" : AudioDefine::Effect_Au_Cool, eAudioChannel::Sound_UI);
    // The rewards came with the server's answer but are taken only now, so that they don't give
    // away the result before the finish.
    UI_ItemRewardWnd::Create(rewards.Take(), {m_shown, this, &UI_SpiritSportsWnd::OnRewardWndClose});
}

void UI_SpiritSportsWnd::OnGameEndHandle() { m_isRaceOver = true; }

void UI_SpiritSportsWnd::OnRewardWndClose()
{
    if (m_leftCount > 0)
        RefreshPrices();
    else
        Close();
}

// ---- Another race

void UI_SpiritSportsWnd::RefreshPrices()
{
    // After the first race m_nowRunCount is 1, so the first paid try asks for the price at index
    // 0.
    const TryPrice price(SundryType::RacePrice, m_nowRunCount - 1);
    const Callback<> close{this, &UI_SpiritSportsWnd::Close};
    // The price and the close callback are captured by value, because the player answers the box
    // after this method has returned.
    const auto pay = [this, price, close] { PayForTry(price, {m_shown, this, &UI_SpiritSportsWnd::ChooseAgain}, close); };
    GameHelper::ShowMsgBoxWithCurrency(
        Format(Localization::Get(
                   "很遗憾，您支持的精灵未能在比赛中获胜，您还有[ff517a]{0}次[-]付费参与比赛的机会，是否支付[ff517a]{1}"
                   "[-]####再次支持您喜爱的精灵?"),
            m_leftCount, price.m_amount),
        price.m_currency, m_shown(pay), close);
}

/// The next choice asks for the race, and the server charges it then.
void UI_SpiritSportsWnd::ChooseAgain()
{
    // The runners still stand where the last race ended. A raised stake is kept, since
    // m_currentRewardLevelUpCount is not reset here.
    m_gameCtrl->ResetModelPos();
    chooseRoot->SetActive(true);
    chooseTrans->SetActive(false);
    RefreshRatioPrices();
}

} // namespace Modules::UI
