#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/handbook/ePokedexType.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/bricks/Pager.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_pokedex;

namespace Modules::UI {

/// A group of suits with the share that the player has completed.
class UI_PokedexItemCtrl : public UI_BaseWidget {
    WIDGET(UITexture, itemTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, valLbl);
    WIDGET(SceneObject, m_redDot);

public:
    void ShowUI(ePokedexType group);
    void RefreshSchedule();

private:
    ePokedexType m_pokedexType = ePokedexType::None;
    ImageSlot m_picture;
};

/// A piece of a suit. It is dim until the player has it, and a tap tells where it comes from.
class PokedexClothItemCtrl : public UI_BaseWidget {
    WIDGET(UISprite, iconBG);
    WIDGET(UITexture, iconTex);

public:
    void ShowUI(u32 itemID, u32 suitID);

private:
    ImageSlot m_icon;
};

/// A suit: a figure that wears it and strikes the group's pose, its pieces, and its reward, which the handbook pays.
class UI_PokedexItemInfoCtrl : public UI_BaseWidget {
    WIDGET(UILabel, suitNameLbl);
    WIDGET(PreviewHolder, characterCtrl);
    WIDGET(SceneObject, m_pieceGrid);
    WIDGET(SceneObject, m_piece);
    WIDGET(RewardList, m_reward);
    WIDGET(UILabel, cpValLbl);
    WIDGET(SceneObject, m_rewardRow);
    WIDGET(SceneObject, gotRewardSpr);
    WIDGET(SceneObject, effectRoot);

public:
    void ShowUI(const Item_t_pokedex& suit);
    void HideUI();
    bool IsBusy() const { return characterCtrl->IsBusy(); }

private:
    CellList<PokedexClothItemCtrl> m_clothBtnArray;
    EffectSlot m_canClaim;
};

/// The suits of the honour window: five groups, and behind each its suits, three on a page.
class UI_PokedexCtrl : public UI_BaseWidget {
    static constexpr int kGroups = static_cast<int>(ePokedexType::Max), kSuitsOnPage = 3;

    WIDGET(SceneObject, pokedexRunner);
    WIDGETS(UI_PokedexItemCtrl, pokedexItemArray, kGroups);
    WIDGET(SceneObject, pokedexNode);
    WIDGETS(UI_PokedexItemInfoCtrl, m_suits, kSuitsOnPage);
    WIDGET(SceneObject, m_previousSuits);
    WIDGET(SceneObject, m_nextSuits);
    WIDGET(SceneObject, m_previousDot);
    WIDGET(SceneObject, m_nextDot);

public:
    void Awake() override;
    void OnEnable() override; // It begins with the groups, and is as it was when a page has covered it.
    void OnDisable() override { ClearItemInfo(); }
    bool GoBack(); // It returns false if it shows the groups already.

private:
    void ShowGroup(bool isOpen, ePokedexType group); // Shows the suits of the group, or the groups.
    void ShowItemByBeginIndex(int page);
    Task<> ShowCurrPokedexInfo(int page);
    void ClearItemInfo();

    Pager m_pager;
    Lifetime m_page;
    ePokedexType m_currShowPokedex = ePokedexType::None;
};

} // namespace Modules::UI
