/*
 * Rolls a reel by sliding two tiles down and lifting them back each time the upper one reaches the
 * lower one's resting place. Rolling sets the goal, Update moves the tiles, and Step passes the
 * pictures on, slows the reel and ends the roll. All of it relies on the two resting places that
 * Awake records.
 */
#include "client/ui/widgets/UI_LotteryLine.h"

#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(UI_Cell_LotteryTile)
COMPONENT(UI_LotteryLine)

namespace {

constexpr float maxRollSpeed = 4, minRollSpeed = 0.4f;
constexpr int kSymbols = static_cast<int>(std::size(UI_LotteryLine::ItemImageName));

} // namespace

void UI_LotteryLine::Awake()
{
    m_originPosUp = tileUp->Object().LocalPosition();
    m_originPosDown = tileDown->Object().LocalPosition();
    Reset();
}

void UI_LotteryLine::Reset()
{
    m_isRolling = false;
    tileUp->Object().SetLocalPosition(m_originPosUp);
    tileDown->Object().SetLocalPosition(m_originPosDown);
    tileUp->spItem->SetSprite(ItemImageName[0]);
    tileDown->spItem->SetSprite(ItemImageName[1]);
}

void UI_LotteryLine::Rolling(int stopSymbol, int turns)
{
    m_rollingCountTarget = stopSymbol;
    m_rollCount = turns;
    m_rollingCount = 0;
    m_rollSpeed = maxRollSpeed;
    m_isRolling = true;
}

// From the second step on, the lower tile shows the symbol m_rollingCount % kSymbols. With 3
// symbols, 2 turns and stop symbol 1 the roll takes 7 steps, and 7 % 3 is 1.
int UI_LotteryLine::StepsToGo() const { return m_rollCount * kSymbols + m_rollingCountTarget; }

void UI_LotteryLine::Update()
{
    if (!m_isRolling)
        return;
    const float way = m_rollSpeed * Clock::Delta();
    for (SceneObject* tile : {&tileUp->Object(), &tileDown->Object()})
        tile->SetPosition(tile->Position() - tile->Up() * way);
    if (tileUp->Object().LocalPosition().y <= m_originPosDown.y)
        Step();
}

/// The upper tile has taken the lower one's place, so both go back up, and the lower one takes its picture over.
void UI_LotteryLine::Step()
{
    const auto lift = [](SceneObject& tile, float height) {
        const Vec3& place = tile.LocalPosition();
        tile.SetLocalPosition({place.x, height, place.z});
    };
    lift(tileUp->Object(), m_originPosUp.y);
    lift(tileDown->Object(), m_originPosDown.y);
    ++m_rollingCount;
    // The lower tile must copy the picture before the upper one gets its next.
    tileDown->spItem->SetSprite(tileUp->spItem->m_spriteName);
    tileUp->spItem->SetSprite(ItemImageName[(m_rollingCount + 1) % kSymbols]);
    const int steps = std::max(1, StepsToGo());
    // Over 7 steps the speed falls by 3.6 / 7, about 0.51, each time and ends at 0.4.
    m_rollSpeed -= (maxRollSpeed - minRollSpeed) / static_cast<float>(steps);
    if (m_rollingCount < steps)
        return;
    // Cleared before the callback, so that a new roll started from there is not stopped.
    m_isRolling = false;
    onRollingFinish();
}

} // namespace Modules::UI
