/*
 * Presents received rewards in a window, one batch after another. Create puts a batch in
 * ItemRewardQueue; OnShowWnd drops unknown items and sizes the panel, and the LayOut task then
 * brings in the icons one by one. When the window is asked for again, OnAskedAgain stores that
 * batch in waitToShowList. OnHideWnd starts ShowWaitingRewards, which sends the oldest stored
 * batch through Create again, so each closing releases one.
 */
#include "client/views/goods/UI_ItemRewardWnd.h"

#include "client/role/bag/ClientItemData.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/goods/ItemRewardQueue.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

WINDOW(UI_ItemRewardWnd, ui_item_reward)

namespace {

constexpr std::string_view kRewardSound = "getreward";
constexpr int kRowHeight = 200, kFirstRowTop = 105, kFullRowLeft = 510, kRiseStep = 20;
constexpr int kOneRowPanel = 300, kTwoRowPanel = 600;
constexpr int kBannerRise = 34, kHighestBanner = 268; // Tips appear below the banner.
constexpr float kRewardIconScale = 1.25f;

Task<> ShowWaitingRewards()
{
    co_await NextFrame();
    std::deque<std::any>& waiting = ItemRewardQueue::Singleton().waitToShowList;
    if (waiting.empty())
        co_return;
    // The pointer form of any_cast gives null for an entry of another type, which is then dropped
    // without being shown. Create receives a copy, so the entry can be popped afterwards.
    if (const auto* rewards = std::any_cast<std::vector<RewardItemElem>>(&waiting.front()))
        UI_ItemRewardWnd::Create(*rewards);
    waiting.pop_front();
}

} // namespace

/* static */ void UI_ItemRewardWnd::Create(std::vector<RewardItemElem> rewards, const Callback<>& onSeen)
{
    ItemRewardQueue::Show(std::move(rewards));
    if (onSeen)
        ItemRewardQueue::AfterSeen(onSeen);
}

/* static */ bool UI_ItemRewardWnd::IsClickMask() { return ItemRewardQueue::Singleton().m_wasTappedClosed; }

void UI_ItemRewardWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    // Each new window starts as not tapped, so IsClickMask speaks of the latest one.
    ItemRewardQueue::Singleton().m_wasTappedClosed = false;
    m_imageAsset.Show(*m_rewardBg, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "reward_lowbg"));
    AudioManager::InitAndroidAudio(kRewardSound);
}

void UI_ItemRewardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    std::vector<RewardItemElem> known;
    if (const auto* rewards = wndData.Get<std::vector<RewardItemElem>>())
        for (const RewardItemElem& reward : *rewards) {
            // This item is made only to see whether the table knows it. OfferShare relies on the
            // filter: it dereferences the result of CreateItem without a test.
            if (ClientItemData::CreateItem(reward.m_nItemID))
                known.push_back(reward);
            else
                Log::Warning("reward {0} has no row in t_item: it is left out", reward.m_nItemID);
        }
    const bool isOneRow = std::ssize(known) <= maxLineCount;
    m_rewardBg->SetHeight(isOneRow ? kOneRowPanel : kTwoRowPanel);
    if (!isOneRow)
        UIMessageMgr::HideMessageTips(); // A tip would lie on the upper row.
    // The banner follows the panel's upper edge up to a limit: one row gives 300 / 2 + 34 = 184,
    // two rows would give 334 and are held at 268.
    m_bannerHolder->SetLocalPosition(Vec3(0, std::min(m_rewardBg->m_height / 2 + kBannerRise, kHighestBanner), 0));
    m_BananTex->SetLocalPosition({0, 2 * kRowHeight, 0}); // It waits above the screen.
    m_shown.Run(LayOut(std::move(known)));
    AudioManager::LoadAndPlayAndroidAudio(kRewardSound, eAudioChannel::Sound_Effect);
}

void UI_ItemRewardWnd::OnAskedAgain(const UIWndData& wndData)
{
    // The data is stored as it came and is unpacked in ShowWaitingRewards.
    ItemRewardQueue::Singleton().waitToShowList.push_back(wndData.ExData());
}

Task<> UI_ItemRewardWnd::LayOut(std::vector<RewardItemElem> rewards)
{
    co_await Seconds(0.3f);
    OfferShare(rewards);
    const int count = static_cast<int>(rewards.size());
    // At least two per row, because the formula for left divides by perRow - 1. With six per row,
    // the panel scrolls from the 13th icon on.
    const int perRow = std::max(maxLineCount, 2);
    const bool isOneRow = count <= perRow, scrolls = count > 2 * perRow;
    const int top = isOneRow ? 0 : kFirstRowTop;
    // Centres a row that is not full. With six per row, each missing icon moves the start by 510 /
    // 5 = 102, about half a cell: three icons give left = 204 and stand at -204, -4 and 196, and a
    // single one stands at 0.
    const int left = isOneRow ? kFullRowLeft - (perRow - count) * kFullRowLeft / (perRow - 1) : kFullRowLeft;
    TweenPosition::Begin(*m_BananTex, 0.3f, {0, 14, 0});
    m_Container->SetEnabled(scrolls);

    Ref<SceneObject> row;
    for (int i = 0; i < count; ++i) {
        if (i % perRow == 0) {
            row = &SceneObject::Create(Format("Row{0}", i / perRow), m_Root.Get());
            row->SetLayer(Object().Layer());
            row->SetLocalPosition(Vec3(0, top - i / perRow * kRowHeight, 0));
            // From the third row on, the root first rises by one row height, in ten steps of 20
            // with a frame between them. The new row then appears where the second one stood.
            for (int upY = 0; i / perRow >= 2 && upY < kRowHeight; upY += kRiseStep) {
                m_Root->SetLocalPosition(m_Root->LocalPosition() + Vec3(0, kRiseStep, 0));
                co_await NextFrame();
            }
        }
        GoodsItemCtrl& icon = GoodsItemCtrl::Create(*row);
        icon.Show(rewards[i], false, true, true);
        icon.Object().SetName(std::to_string(i));
        icon.Object().SetLocalPosition(Vec3(m_CellWidth * (i % perRow) - left, 0, 0));
        icon.SetScale(0.4f);
        TweenScale::Begin(icon.Object(), 0.15f, Vec3(kRewardIconScale));
        // An icon drags the panel only if there is something to scroll.
        if (scrolls)
            icon.AddScrollView(*m_ScrollView);
        else
            icon.dragScrollView().SetEnabled(false);
        co_await Seconds(0.05f);
    }
    m_ScrollView->InvalidateBounds();
    // The handlers are attached after the last icon, so a tap on these targets cannot close the
    // window while rewards are still coming in.
    for (SceneObject* target : {m_Bg.Get(), m_btnFroGuide.Get(), &m_Container->Object()})
        engine::OnClick(*target, {this, &UI_ItemRewardWnd::OnClickBtnOK});
}

void UI_ItemRewardWnd::OfferShare(const std::vector<RewardItemElem>& rewards)
{
    const auto isWorthSharing = [](const RewardItemElem& reward) {
        // Only an item without a time limit that is not expandable is worth sharing.
        return reward.m_nMatune == 0 && !ClientItemData::CreateItem(reward.m_nItemID)->IsExpandable();
    };
    // The pop-up queue names no previous window, so the one that was opened before this one counts.
    const std::vector<UIFlag>& shown = UIManager::SingleUIMgr().CurShowUIIDs();
    const auto self = std::ranges::find(shown, UIID());
    // With PreUIID none and the list {A, this window}, A is taken. The test against begin() covers
    // both a window that is first and an empty list, where std::prev would step out of range. If
    // this window is not listed, the last entry counts.
    const UIFlag previous = PreUIID() != UIFlag::none || self == shown.begin() ? PreUIID() : *std::prev(self);
    m_isShowingShare = (previous == UIFlag::ui_wishingwell || previous == UIFlag::ui_constellation_inject_sand) &&
                       std::ranges::any_of(rewards, isWorthSharing);
    if (m_isShowingShare)
        UI_CommonShareWnd::CreateUI(m_shown, UIID());
}

void UI_ItemRewardWnd::OnClickBtnOK()
{
    UIManager::HideUIWnd(UIID());
    ItemRewardQueue::Singleton().m_wasTappedClosed = true;
}

void UI_ItemRewardWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Stored batches are still in waitToShowList at this point, so TellClosed stays silent until
    // the last one has been closed.
    ItemRewardQueue::TellClosed();
    m_imageAsset.Clear();
    if (std::exchange(m_isShowingShare, false))
        UI_CommonShareWnd::HideUI();
    // The task runs on the manager's life, not on this window's, because it has to go on after the
    // window is hidden.
    UIManager::SingleUIMgr().GetLife().Run(ShowWaitingRewards());
}

} // namespace Modules::UI
