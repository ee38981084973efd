#pragma once
#include <array>

#include "client/progress/travel/jigsaw/FragmentCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/bricks/MaterialFlight.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// A place for one of the three pieces of an exchange.
class UI_FragmentSlot : public Component {
    WIDGET(SceneObject, Empty);
    WIDGET(UITexture, Icon);
    WIDGET(UILabel, Count);
    WIDGET(SceneObject, m_transEffectBoom); // It carries the trail.

public:
    void Show(FragmentCell::Piece piece, Callback<SceneObject*> onTap); // Without a piece the place is empty.
    /// Bursts, and sends a trail to the root of the effects.
    void FlyTo(const SceneObject& root);

private:
    ImageSlot m_picture;
    MaterialFlight m_flight;
};

/// Swaps three different jigsaw pieces for a fixed reward, several times at once if the bag holds enough of each.
class UI_FragmentExchangeWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(SceneObject, m_objFrag);
    WIDGET(SceneObject, m_gridFrags);
    WIDGET(SceneObject, m_objScroll);
    WIDGET(SceneObject, m_objNoFragTips);
    WIDGETS(UI_FragmentSlot, m_slots, 3);
    WIDGET(UITexture, m_textureReward);
    WIDGET(UILabel, m_labelRewardCount);
    WIDGET(UIInput, m_inputExchangeCount);
    WIDGET(UIButton, m_btnAddNum);
    WIDGET(UIButton, m_btnReduceNum);
    WIDGET(UIButton, m_btnExchange);
    WIDGET(SceneObject, m_transEffectRoot);

public:
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    u32 ExchangeCount() const { return static_cast<u32>(m_exchangeCount.Value()); }
    void OnClickFrag(FragmentCell::Piece target);
    void OnClickExchange();

private:
    void ResetFrags();
    void ResetSelectionState();
    void ShowReward();
    Task<> PlaySynthesis(UnseenRewards reward);

    CellList<UI_Cell_ExchangFrag> m_frags;
    std::array<FragmentCell::Piece, 3> m_selectedFrags;
    CountPicker m_exchangeCount;
    ImageSlot m_rewardPicture;
};

} // namespace Modules::UI
