/*
 * Plays a timed round in which things cross a field and are caught for points. Enabling the object
 * starts Play, which spawns cells, checks them in each frame and finally disables the object;
 * OnDisable then clears up. Cells report their worth by broadcast, and GroupCatchGame listens to
 * one of the two score messages, depending on whether it has a basket. Cells and labels go back to
 * the pool for use within the same round.
 */
#include "client/social/groups/hall/CatchGame.h"

#include "client/core/helpers/Occupied.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/labels/LabelCtrl.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Random.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"

namespace Modules::UI {

COMPONENT(TreeBasketCtrl)
COMPONENT(DanceGroupGameCellCtrl)
COMPONENT(GroupCatchGame)

void TreeBasketCtrl::OnDrag(const Vec2& pixels)
{
    constexpr float kUnitsOfScreen = 720;
    Vec3 place = Object().LocalPosition();
    // Pixels become units of a screen 720 high, so the basket keeps up with the finger at any
    // resolution: on 1440 pixels, a drag of 100 moves it by 50.
    place.x = std::clamp(place.x + pixels.x * kUnitsOfScreen / static_cast<float>(Screen::Height()), minX, maxX);
    Object().SetLocalPosition(place);
}

void TreeBasketCtrl::ResetState()
{
    const Vec3 place = Object().LocalPosition();
    Object().SetLocalPosition({minX, place.y, place.z});
}

// ---- Things to catch

void DanceGroupGameCellCtrl::ResetState(CatchGameKind kind)
{
    const bool isRising = kind == CatchGameKind::HotSpring;
    const float x = Random::Range(minX, maxX);
    // Blossoms must not be tapped, since a tap ends a cell at once through Stop.
    Object().Need<BoxCollider>().SetEnabled(isRising);
    Object().SetLocalPosition({x, isRising ? minY : maxY, 0});
    m_targetPos = {x, isRising ? maxY : minY, 0};
    // A cell from the pool still has this set from its last way, and AutoMove would not start it
    // again.
    m_isMove = false;
    Object().SetActive(true);
}

void DanceGroupGameCellCtrl::AutoMove()
{
    if (!std::exchange(m_isMove, true))
        TweenPosition::Begin(Object(), 3, m_targetPos);
}

void DanceGroupGameCellCtrl::Stop()
{
    // Sent before the cell is moved away, because the label appears where the bubble was. In the
    // tree game GroupCatchGame does not listen to this message, so a caught blossom is not counted
    // twice.
    Messenger::Broadcast(MessengerEventDef::RefreshHotSpringScore, realValue, Object().LocalPosition());
    Object().SetActive(false);
    Object().SetLocalPosition({0, index == CatchGameKind::HotSpring ? maxY : minY, 0});
}

bool DanceGroupGameCellCtrl::IsEnd()
{
    constexpr float kReach = 0.05f; // Squared, in the world.
    const float height = Object().LocalPosition().y;
    if (index == CatchGameKind::HotSpring)
        return height >= maxY;
    // Without a basket the squared distance is 3, far beyond reach, so nothing is caught.
    const Vec3 way = basket ? Object().Position() - basket->Position() : Vec3(1);
    // The reach is about 0.22 in length. A blossom already below the basket's origin is missed
    // even if it is near, and ends when it reaches the bottom.
    if (glm::dot(way, way) > kReach || way.y < 0)
        return height <= minY;
    Messenger::Broadcast(MessengerEventDef::RefreshTreeScore, realValue);
    Stop();
    return true;
}

// ---- The pool

void DanceGroupGameCellPool::SetGamePrefab(SceneObject& field, SceneObject& node, SceneObject& label)
{
    m_nodeRoot = &field;
    m_prefabGameNode = Template::Of(node);
    m_prefabLabel = Template::Of(label);
}

DanceGroupGameCellCtrl& DanceGroupGameCellPool::GetGameNode()
{
    // A reused cell is still inactive and has its old values; Spawn sets them anew.
    if (m_nodeQueue.empty())
        return Instantiate(*m_prefabGameNode, m_nodeRoot.Get()).Need<DanceGroupGameCellCtrl>();
    const Ref<SceneObject> node = m_nodeQueue.front();
    m_nodeQueue.pop_front();
    return node->Need<DanceGroupGameCellCtrl>();
}

void DanceGroupGameCellPool::DisposeGameNode(DanceGroupGameCellCtrl& cell)
{
    // A cell queued twice would later be handed out as two cells at once.
    if (std::ranges::count(m_nodeQueue, &cell.Object(), [](const auto& node) { return node.Get(); }) != 0)
        return;
    cell.Object().SetActive(false);
    m_nodeQueue.emplace_back(&cell.Object());
}

LabelCtrl& DanceGroupGameCellPool::GetGameLabelNode(i32 value, const Vec3& position)
{
    Ref<SceneObject> node;
    if (m_labelQueue.empty()) {
        node = &Instantiate(*m_prefabLabel, m_nodeRoot.Get());
    } else {
        node = m_labelQueue.front();
        m_labelQueue.pop_front();
    }
    LabelCtrl& label = node->Need<LabelCtrl>();
    label.RefreshVal(value, position);
    return label;
}

void DanceGroupGameCellPool::DisposeLabelGameNode(LabelCtrl* label)
{
    if (std::ranges::count(m_labelQueue, &label->Object(), [](const auto& node) { return node.Get(); }) != 0)
        return;
    m_labelQueue.emplace_back(&label->Object());
    label->Stop();
}

void DanceGroupGameCellPool::Destroy()
{
    // Reaches only what has been given back, so cells still on their way must be returned first,
    // as OnDisable does.
    for (std::deque<Ref<SceneObject>>* queue : {&m_nodeQueue, &m_labelQueue})
        for (const Ref<SceneObject>& node : std::exchange(*queue, {}))
            engine::Destroy(node.Get());
}

// ---- A round

void GroupCatchGame::Awake()
{
    m_endGame->OnClick(m_life([this] { Object().SetActive(false); }));
    m_pool.SetGamePrefab(*m_field, *m_gameCell, *m_gameLabel);
}

void GroupCatchGame::OnEnable()
{
    QVWnd::FixDepth(Object(), UIFlag::none); // The controls around the hall's window belong to other windows.
    m_score = 0;
    m_gameScore->SetText("0");
    if (m_basket)
        m_basket->ResetState();
    Messenger::AddListener(
        MessengerEventDef::DisposeLabelGameNode, {m_round, &m_pool, &DanceGroupGameCellPool::DisposeLabelGameNode});
    if (m_basket)
        Messenger::AddListener(MessengerEventDef::RefreshTreeScore,
            m_round([this](i32 value) { Score(value, m_basket->Object().LocalPosition()); }));
    else
        Messenger::AddListener(MessengerEventDef::RefreshHotSpringScore, {m_round, this, &GroupCatchGame::Score});
    Occupied::During(m_round);
    m_round.Run(Play());
}

void GroupCatchGame::OnDisable()
{
    // Ends the round first, so that neither Play nor a listener touches the cells while they are
    // given back.
    m_round.End();
    for (const Ref<DanceGroupGameCellCtrl>& cell : std::exchange(m_cells, {}))
        if (cell)
            m_pool.DisposeGameNode(*cell);
    m_pool.Destroy();
}

void GroupCatchGame::Spawn()
{
    // One draw in two is worth 1, one in three 2 and one in six 5, which makes 2 on average.
    constexpr i32 kWorths[] = {1, 1, 1, 2, 2, 5};
    DanceGroupGameCellCtrl& cell = m_pool.GetGameNode();
    cell.index = Kind();
    cell.realValue = kWorths[Random::Range(0, static_cast<i32>(std::size(kWorths)))];
    if (m_basket)
        cell.basket = &m_basket->Object();
    cell.ShowIcon(Format("catch_{0}_{1}", m_basket ? "tree" : "spring", cell.realValue));
    // Sets the goal that AutoMove reads, so the order of these two calls matters.
    cell.ResetState(Kind());
    cell.AutoMove();
    m_cells.emplace_back(&cell);
}

Task<> GroupCatchGame::Play()
{
    constexpr float kSeconds = 30, kSecondsBetween = 0.55f, kSecondsToSeeTheScore = 2;
    float untilNext = 0;
    // When time is up no more cells are spawned, but the loop goes on until those on their way
    // have ended. At 0.55 seconds apart, starting at once, a round has at most 55.
    for (float left = kSeconds; left > 0 || !m_cells.empty(); left -= Clock::Delta()) {
        m_gameTime->Set(std::max(left, 0.0f) / kSeconds);
        untilNext -= Clock::Delta();
        if (left > 0 && untilNext <= 0) {
            untilNext = kSecondsBetween;
            Spawn();
        }
        std::erase_if(m_cells, [this](const Ref<DanceGroupGameCellCtrl>& cell) {
            // An inactive cell was stopped by a tap and has already scored, so it is not asked
            // again.
            const bool isOver = !cell->Object().ActiveSelf() || cell->IsEnd();
            if (isOver)
                m_pool.DisposeGameNode(*cell);
            return isOver;
        });
        co_await NextFrame();
    }
    // Disabling the object leads to OnDisable, which ends the round.
    After(kSecondsToSeeTheScore, m_round([this] { Object().SetActive(false); }));
}

void GroupCatchGame::Score(i32 value, const Vec3& place)
{
    m_score += value;
    m_gameScore->SetText(std::to_string(m_score));
    m_pool.GetGameLabelNode(value, place);
}

} // namespace Modules::UI
