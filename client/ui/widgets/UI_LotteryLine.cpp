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
    originPosUp = tileUp->Object().LocalPosition();
    originPosDown = tileDown->Object().LocalPosition();
    Reset();
}

void UI_LotteryLine::Reset()
{
    isRolling = false;
    tileUp->Object().SetLocalPosition(originPosUp);
    tileDown->Object().SetLocalPosition(originPosDown);
    tileUp->spItem->SetSprite(ItemImageName[0]);
    tileDown->spItem->SetSprite(ItemImageName[1]);
}

void UI_LotteryLine::Rolling(int stopSymbol, int turns)
{
    rollingCountTarget = stopSymbol;
    rollCount = turns;
    rollingCount = 0;
    rollSpeed = maxRollSpeed;
    isRolling = true;
}

int UI_LotteryLine::StepsToGo() const { return rollCount * kSymbols + rollingCountTarget; }

void UI_LotteryLine::Update()
{
    if (!isRolling)
        return;
    const float way = rollSpeed * Clock::Delta();
    for (SceneObject* tile : {&tileUp->Object(), &tileDown->Object()})
        tile->SetPosition(tile->Position() - tile->Up() * way);
    if (tileUp->Object().LocalPosition().y <= originPosDown.y)
        Step();
}

/// The upper tile has taken the lower one's place, so both go back up, and the lower one takes its picture over.
void UI_LotteryLine::Step()
{
    const auto lift = [](SceneObject& tile, float height) {
        const Vec3& place = tile.LocalPosition();
        tile.SetLocalPosition({place.x, height, place.z});
    };
    lift(tileUp->Object(), originPosUp.y);
    lift(tileDown->Object(), originPosDown.y);
    ++rollingCount;
    tileDown->spItem->SetSprite(tileUp->spItem->m_spriteName);
    tileUp->spItem->SetSprite(ItemImageName[(rollingCount + 1) % kSymbols]);
    const int steps = std::max(1, StepsToGo());
    rollSpeed -= (maxRollSpeed - minRollSpeed) / static_cast<float>(steps);
    if (rollingCount < steps)
        return;
    isRolling = false;
    onRollingFinish();
}

} // namespace Modules::UI
