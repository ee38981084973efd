/*
 * Shows a turning ring of boxes and hands out the prize once one is opened. Present waits with the
 * prize from the moment the window is shown, while Update turns the ring and lays it out. A click
 * plays the burst, BoomFinished sets m_isOpened after it, and Present then opens the reward window
 * and sets m_isPrizeShown, for which the ordeal's round waits.
 */
#include "client/pets/catching/ordeal/UI_SpiritOrdealRewardWnd.h"

#include "client/sound/AudioManager.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_SpiritOrdealRewardWnd, ui_spirit_ordeal_reward, ui_spirit)

namespace {

constexpr float rotateSpeed = 10; // Degrees a second.
constexpr float kDegreesPerPixel = 0.3f, kFirstAngle = 5;
// Both serve as half axes of an ellipse, so the ring is 860 wide and 260 high, despite the first
// one's name.
constexpr float diameterDis = 430, kTilt = 130; // In widget units.
constexpr float minScal = 0.65f;
constexpr int kLowestDepth = 5;

} // namespace

void UI_SpiritOrdealRewardWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    // The background takes part too, so a drag that begins beside the boxes also turns the ring.
    std::vector<SceneObject*> targets{&txBG->Object()};
    for (int i = 0; i < cellTrans.size(); ++i) {
        targets.push_back(&cellTrans[i].Object());
        engine::OnClick(cellTrans[i].Object(), m_life([this, i] { OnClickChoose(i); }));
    }
    for (SceneObject* target : targets) {
        UIEventListener& touches = UIEventListener::Get(*target);
        touches.m_onDrag.Set(m_life([this](SceneObject*, Vec2 pixels) { OnDragCell(pixels); }));
        touches.m_onDragStart.Set(m_life([this] { m_isDrag = true; }));
        DragIsNoTap(*target);
        touches.m_onDragEnd.Set(m_life([this] { m_isDrag = false; }));
    }
}

void UI_SpiritOrdealRewardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const auto* prize = wndData.Get<std::vector<RewardItemElem>>())
        m_shown.Run(Present(UnseenRewards(*prize)));
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_SpiritOrdealReward"));
    for (int i = 0; i < cellTrans.size(); ++i)
        m_rewardList[static_cast<std::size_t>(i)].Show(
            EffectAssetHelp::Subfolder_Scene_Spirit, "UIFX_Spirit_OrdealReward", cellTrans[i].Object());
    // Places the boxes at once, without waiting for the first Update.
    UpdateScalAndDepth();
}

void UI_SpiritOrdealRewardWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // The window may be hidden in the middle of an opening, and the mask must not outlive it.
    m_openingMask.reset();
    for (EffectSlot& glow : m_rewardList)
        glow.Clear();
    m_rewardBoomAsset.Clear();
    m_bgAsset.Clear();
}

void UI_SpiritOrdealRewardWnd::Update()
{
    if (!m_isDrag && !m_openingMask)
        m_turn += Clock::Delta() * rotateSpeed * m_direction;
    UpdateScalAndDepth();
}

/// The nearest box is the largest, and lies on top.
void UI_SpiritOrdealRewardWnd::UpdateScalAndDepth()
{
    std::vector<std::pair<float, int>> byDistance;
    // Six boxes stand 60 degrees apart. With m_turn at 0, box 0 is at 5 degrees, low in front and
    // almost at full scale, and box 3 is at 185 degrees, high at the back and near 0.65.
    const float step = 360.0f / static_cast<float>(cellTrans.size());
    for (int i = 0; i < cellTrans.size(); ++i) {
        const float angle = glm::radians(static_cast<float>(i) * step + kFirstAngle + m_turn);
        const float nearness = (std::cos(angle) + 1) / 2;
        SceneObject& cell = cellTrans[i].Object();
        cell.SetLocalPosition({diameterDis * std::sin(angle), -kTilt * std::cos(angle), 0});
        cell.SetLocalScale(Vec3(glm::mix(minScal, 1.0f, nearness)));
        byDistance.emplace_back(nearness, i);
    }
    // Sorted from far to near, so the depths run from 5 for the farthest box to 10 for the
    // nearest.
    std::ranges::sort(byDistance);
    for (int depth = kLowestDepth; const auto& [nearness, cell] : byDistance)
        cellTrans[cell].SetDepth(depth++);
}

void UI_SpiritOrdealRewardWnd::OnDragCell(Vec2 pixels)
{
    // A drag of 100 pixels turns the ring by 30 degrees. Its direction is kept for the free
    // turning afterwards.
    m_turn += pixels.x * kDegreesPerPixel;
    m_direction = pixels.x < 0 ? -1.0f : 1.0f;
}

void UI_SpiritOrdealRewardWnd::OnClickChoose(int cell)
{
    constexpr float kOpening = 2;
    // The mask also stops the free turning in Update, so the chosen box stays in place during the
    // burst.
    m_openingMask.emplace();
    m_rewardList.at(static_cast<std::size_t>(cell)).Hide();
    m_rewardBoomAsset.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "UIFX_Spirit_OrdealRewardBoom", cellTrans[cell].Object());
    AudioManager::PlayAudio("complete", eAudioChannel::Sound_UI);
    After(kOpening, {m_shown, this, &UI_SpiritOrdealRewardWnd::BoomFinished});
}

void UI_SpiritOrdealRewardWnd::BoomFinished()
{
    m_openingMask.reset();
    m_isOpened = true;
}

Task<> UI_SpiritOrdealRewardWnd::Present(UnseenRewards prize)
{
    // Cleared for each showing, or an earlier opening would release the prize at once.
    m_isOpened = m_isPrizeShown = false;
    co_await Until([this] { return m_isOpened; });
    UI_ItemRewardWnd::Create(prize.Take());
    // Set after the reward window has been created, so that whoever waits for it finds the reward
    // already under way.
    m_isPrizeShown = true;
}

} // namespace Modules::UI
