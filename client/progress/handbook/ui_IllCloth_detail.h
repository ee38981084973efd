/*
 * Declares the window of one suit and the cell for one of its pieces. The window stores the loaded
 * stages and an index into them, and works out the current row, the last row and the star check
 * from these on each call. Nothing derived has to be updated when the stage changes.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/handbook/HandbookClaim.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One piece of a suit. A tap tells more of it.
class UI_IllCloth_Copoment : public UI_BaseWidget {
    WIDGET(UISprite, bgSprite);
    WIDGET(UITexture, IconTexture);
    WIDGET(SceneObject, UnGetTrans);
    WIDGET(UILabel, Name);

public:
    void Awake() override;
    // With forceCollected the piece isn't marked as missing, however many the player has.
    void ShowUI(const Shared<ClientItemData>& item, bool forceCollected);
    void ShowEmpty();

private:
    Shared<ClientItemData> m_currItemData;
    ImageSlot m_icon;
};

/// A suit with its stages, its pieces and its rewards.
class ui_IllCloth_detail : public QVFullScreenWnd {
    WIDGET(SceneObject, BtnBack);
    WIDGET(UI_TagManager, m_stages);
    WIDGET(SceneObject, BtnPrevious);
    WIDGET(SceneObject, BtnLover);
    WIDGET(UILabel, Name);
    WIDGET(HandbookClaim, m_claim);
    WIDGET(UIButton, BtnGetSuiteReward);
    WIDGET(UILabel, GetSuiteRewardLabel);
    WIDGET(SceneObject, m_pieceGrid);
    WIDGET(SceneObject, m_piece);
    WIDGET(SceneObject, ConstellationsTrans);
    WIDGET(UITexture, m_signTexture);
    WIDGET(PreviewHolder, textureCtrl);

public:
    CLASS_ENUM(StarClothType, i32, Chu, Huan, Shen)

    static void Create(const Row<Collection::Entry>& entry);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    // Needs loaded stages and an index within them; at() throws for an index outside.
    const Row<Collection::Entry>& Current() const { return m_rows.m_rows.at(static_cast<std::size_t>(m_curClothType)); }
    // Needs at least one stage, as back() has no meaning on an empty list.
    const Row<Collection::Entry>& Last() const { return m_rows.m_rows.back(); }
    // Judges the chosen stage and not the suit as a whole, so it has the same needs as Current().
    bool IsStarCloth() const { return Current()->f_Type == HandBookType::StarCloth; }
    void Choose(int stage);
    void ShowPieces();
    void RefreshSuitReward();
    void OpenSuitReward();
    void OnSuitReward();

    Collection::Stages m_rows;
    // A position in m_rows and not a config ID. It keeps its value until Choose sets the next one.
    int m_curClothType = 0;
    u32 m_loversShowIndex = 0;
    CellList<UI_IllCloth_Copoment> m_clothCopomentArray;
    ImageSlot m_sign;
};

} // namespace Modules::UI
