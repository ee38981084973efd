#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/honours/HonorRecords.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct GameMsg_S2C_EquipTitleRes;
}

namespace Modules::UI {

/// A title as players see it: a text on its plate, or an effect.
class UI_TitleInfoCtrl : public UI_BaseWidget {
    WIDGET(UISprite, titleBG);
    WIDGET(UILabel, titleName);

public:
    void Refresh(const Shared<TitleInfo>& titleInfo); // Null shows nothing.

private:
    EffectSlot m_effect;
};

/// The bubble that tells how a title is earned.
class TitlePathTipsCtrl : public UI_BaseWidget {
    WIDGET(SceneObject, body);
    WIDGET(UILabel, pathLbl);

public:
    void ShowTips(std::string_view path, float pos_x, float pos_y);
    void Hide();
};

/// One title in the list.
class UI_TitleItemCtrl : public UI_BaseWidget {
    WIDGET(UISprite, bgSpr);
    WIDGET(UI_TitleInfoCtrl, m_look);
    WIDGET(UILabel, timeLbl);
    WIDGET(SceneObject, btnPath);
    OPTIONAL_WIDGET(SceneObject, m_heldPath); // It shows the hint only while it is held.
    WIDGET(SceneObject, equipBtn);
    WIDGET(SceneObject, unEquip);

public:
    Callback<> m_onPath, m_onPathEnd, m_onEquip, m_onUnEquip;

    void Awake() override;
    void ShowUI(const Shared<TitleInfo>& info);
    void RefreshItemBG(bool isSelected);
    const Shared<TitleInfo>& CurrTitelInfo() const { return m_info; }
    Vec3 PathPosition() const { return btnPath->Position(); }
    void OnPressPathBtn(bool show);

private:
    Shared<TitleInfo> m_info;
};

/// The titles. The avatar wears the present one, or the one that the player has tapped.
class UI_TitleCtrl : public UI_BaseWidget {
    WIDGET(PreviewHolder, characterCtrl);
    WIDGET(UI_TitleInfoCtrl, titleInfoCtrl);
    WIDGET(SceneObject, m_titleGrid);
    WIDGET(SceneObject, m_title);
    WIDGET(UIScrollView, m_titleView);
    WIDGET(SceneObject, refreshBtn);
    WIDGET(TitlePathTipsCtrl, pathTipsCtrl);
    WIDGET(SceneObject, btnClosePathTips);

public:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void SetNodeState(bool state);

private:
    void EquipTitle(u32 id);
    void EquipTitleRes(const GameMsg_S2C_EquipTitleRes& res);
    void ChangeTitle(UI_TitleItemCtrl* item);
    void ResetAllData();
    void ResetCurrTitleInfo();
    void RefreshTitleList(bool isResetPanel);
    void ShowPathTips(const UI_TitleItemCtrl& item);
    void HidePathTips();

    TitleList m_currTitleInfoList;
    CellList<UI_TitleItemCtrl> m_titleItemCtrlList;
    Shared<TitleInfo> m_selected;
    std::shared_ptr<Endable> m_equipping; // The wait mask of a change.
};

} // namespace Modules::UI
