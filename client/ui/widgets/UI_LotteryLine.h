#pragma once
#include "client/core/Core.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One picture of a reel.
class UI_Cell_LotteryTile : public Component {
public:
    WIDGET(UISprite, spItem);
};

/// One reel of a slot machine. Two tiles slide down one after the other, ever slower, until the lower one shows the symbol.
class UI_LotteryLine : public Component {
    WIDGET(UI_Cell_LotteryTile, tileUp);
    WIDGET(UI_Cell_LotteryTile, tileDown);

public:
    static constexpr std::string_view ItemImageName[] = {"sp_star", "sp_moon", "sp_sun"};

    Callback<> onRollingFinish;

    void Awake() override;
    void Update() override;

    void Reset();
    /// Turns the reel so many times round before it comes to rest on the symbol.
    void Rolling(int stopSymbol, int turns);
    bool IsRolling() const { return m_isRolling; }
    std::string_view Shown() const { return tileDown->spItem->m_spriteName; }

private:
    int StepsToGo() const;
    void Step();

    Vec3 m_originPosUp{0}, m_originPosDown{0};
    float m_rollSpeed = 0; // In screens of two units a second.
    int m_rollingCount = 0, m_rollingCountTarget = 0, m_rollCount = 3;
    bool m_isRolling = false;
};

} // namespace Modules::UI
