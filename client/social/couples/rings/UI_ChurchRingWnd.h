/*
 * Declares the window of the couple's rings and effects and the cell that both of its grids use.
 * The cell takes a Look to draw and a set of Actions to call, and leaves all decisions about the
 * model to the window. The window holds shared entries of the RingManager together with the ids
 * being tried on, which are separate from what is worn until the server agrees.
 */
#pragma once
#include "client/role/others/ProfileRequest.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/social/couples/rings/RingManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// A wedding ring or an effect of the couple. Effects have no stars.
class UI_Cell_ChruchRingItem : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(SceneObject, m_selectedMark);
    WIDGET(SceneObject, m_specialMark);
    // Three sprites are the most a cell can show, so a higher top star would need more of them.
    WIDGETS(UISprite, m_stars, 3);
    WIDGET(SceneObject, m_usingMark);
    WIDGET(UIButton, m_btnStar);
    WIDGET(UIButton, m_btnWear);
    WIDGET(UIButton, m_btnTakeOff);
    WIDGET(UIButton, m_btnHint);

public:
    struct Look {
        std::string m_name;
        // Only a view, so the text behind it must last until Show has returned.
        std::string_view m_icon;
        bool m_isOpen = false;
        bool m_isUsed = false;
        bool m_isSelected = false;
        bool m_isSpecial = false;
        u32 m_star = 0, m_maxStar = 0; // Without a top star, none are shown.
    };
    // Filled by position, in this order. An action may stay empty if its button is never shown.
    struct Actions {
        Callback<> m_select, m_wear, m_takeOff, m_star, m_hint;
    };

    void Show(const Look& look, const Actions& actions);

private:
    ImageSlot m_icon;
};

/// The couple's wedding rings and effects: the player tries them on, wears them, and raises a ring's stars.
class UI_ChurchRingWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(PreviewHolder, m_stage);
    // Also passed to the preview when a ring is added, so that the ring can be placed by the name.
    WIDGET(UILabel, m_labelPlayerName);
    WIDGET(UIButton, m_btnRefresh);
    WIDGET(UI_TagManager, m_tabs);
    WIDGET(SceneObject, m_ringGrid);
    WIDGET(SceneObject, m_effectGrid);
    // The one pattern from which the cells of both grids are made.
    WIDGET(SceneObject, m_ringPattern);
    WIDGET(UILabel, m_labelStarSum);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    // Public because the star window calls it when it closes after its raises.
    void RefreshRingListUI();

private:
    void OnChooseTab();
    void OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& partner);
    void BuildRingList();
    void BuildEffectList();
    void ShowLists();
    void ShowRingPreview();
    void ClickRefreshBtn();
    void WearRing(u32 ringId);
    void WearEffect(u32 effectId);
    void UseRingCallBack(u32 code);
    void UseRingEffectCallBack(u32 code, u32 effectId);
    void OpenStars(const Ring& ring);
    static void ExplainRing(const Ring& ring);
    static void ExplainEffect(const RingEffect& effect);

    // The entries are shared with the model, so a new star or worn mark is seen here without
    // copying.
    std::vector<Shared<Ring>> m_ListRing;
    std::vector<Shared<RingEffect>> m_ListRingEffect;
    CellList<UI_Cell_ChruchRingItem> m_rings, m_effects;
    ProfileRequest m_partner;
    // Null until the partner's profile has arrived.
    Ref<AnimationCouple> m_animCouple;
    u32 m_previewRingId = 0, m_previewEffectId = 0; // Ids; 0 shows none.
    u32 m_askedRing = 0; // The ring of the latest request to wear one.
    // Decides which of the two preview ids counts; OnChooseTab sets the other to 0.
    bool m_isRingTabOpen = true;
};

} // namespace Modules::UI
