/*
 * Declares a full-screen editor window: a preview of the avatar, tags that pick what is being
 * edited, and three cell lists for slider rows, presets and goods. The selected side is read from
 * the left tag on demand, so no second copy of it can fall out of step. What has to outlast a
 * single call, such as the goods on show and the wish to close after a save, is held in the
 * members at the end.
 */
#pragma once
#include "client/figures/pinch/QVPinchFace.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/player/pinch/PinchCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The window in which players shape their face and body and try on make-up.
class UI_PinchFaceWnd : public QVFullScreenWnd {
    WIDGET(PreviewHolder, m_characterCtrl);
    WIDGET(SceneObject, m_btnBack);
    WIDGET(SceneObject, m_btnArrow);
    WIDGET(SceneObject, m_btnRevert);
    WIDGET(SceneObject, m_btnOpenBag);
    WIDGET(SceneObject, m_btnSave);
    WIDGET(SceneObject, m_btnDefault);
    WIDGET(SceneObject, m_btnSuit);
    WIDGET(SceneObject, m_btnEffect);
    WIDGET(UISprite, m_spriteToggleEffect);
    WIDGET(UI_TagManager, m_tagLeft);
    WIDGET(UI_TagManager, m_tagRight);
    WIDGET(UI_TagManager, m_tagFace);
    WIDGET(UI_TagManager, m_tagSomatotype);
    WIDGET(UI_TagManager, m_tagMakeUp);
    WIDGET(SceneObject, m_rootPresets);
    WIDGET(SceneObject, m_gridPreset);
    WIDGET(SceneObject, m_tempPreset);
    WIDGET(SceneObject, m_rootSliders);
    WIDGET(UIScrollView, m_scrollBodyParts);
    WIDGET(SceneObject, m_tableBodyParts);
    WIDGET(SceneObject, m_tempSlider);
    WIDGET(SceneObject, m_rootGoods);
    WIDGET(UIScrollView, m_scrollGoods);
    WIDGET(SceneObject, m_gridGoods);
    WIDGET(SceneObject, m_tempGoods);
    WIDGET(SceneObject, m_noGoods);

public:
    // Side() casts a tag index straight to this type, so the order here must match the order of
    // the tags in m_tagLeft: index 0 is Face, 2 is MakeUp.
    enum class LeftTag { Face, Somatotype, MakeUp };
    enum class RightTag { Preset, Slider };
    // Shares the names Face and MakeUp with LeftTag; the scoped enums keep the two from being
    // mixed up.
    enum class MakeUpTag { Face, CosmeticContactLenses, Eyebrow, Lip, MakeUp, Skin };

    /// Opens the window, or shows it again after the bag.
    static void Create();
    Quovella::QVPinchFace* PinchFace() const; // Null until the avatar stands.

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;

private:
    // Goes through m_tagLeft, so the widget has to be bound before this is called.
    LeftTag Side() const { return static_cast<LeftTag>(m_tagLeft->SelectedIndex()); }
    void OnAvatar();
    void ResetWnd(bool isResetCamera);
    void ResetContent() { ResetWnd(false); }
    void ResetSliders();
    void ResetSomatotypePresets();
    void ResetFacePresets(); // For scripts, which show m_rootPresets with it.
    // Table stands first because it appears in no parameter and the caller has to name it, while
    // Preset is deduced from the member function passed in.
    template <class Table, class Preset>
    void ShowPresets(void (Quovella::QVPinchFace::*apply)(const Preset&));
    void ResetMakeUpItems();
    void RefreshSelection();
    ItemList GetItemsFromMallBag(MakeUpTag tab) const;
    void TryPutOnEquip(Shared<ClientItemData> item);
    void RevertPlayerCloth();
    void ShowOutfit();

    void OnChooseLeft();
    void OnChooseMakeUp();
    void ScrollToPart(int index);
    void OnClickRevert();
    void OnClickDefault();
    void OnClickEffect();
    void OpenBag();
    void OpenOutfits();
    void TryCloseWnd();
    void Save(bool isCloseAfterSave);
    bool TryShowCartWnd();

    void OnMallBuyResCallback(u8 buyType);
    void OnSelectClothGroupRes(bool isSuccess, const std::vector<u32>& lostItems);
    void OnUpdateClothGroupResHandle(bool isSuccess);
    void OnFaceSaved();
    void FinishSave();

    const Shared<BagFittingClothesLogic> m_fittingLogic = MakeShared<BagFittingClothesLogic>();
    CellList<UI_Cell_PinchRow> m_rows;
    // Parts of 3, 4 and 2 rows, for example, begin at rows 0, 3 and 7. It has to be rebuilt
    // whenever the rows change.
    std::vector<int> m_partRows; // The row at which each part begins.
    CellList<UI_Cell_PinchPreset> m_presets;
    CellList<UI_Cell_MakeUp> m_goods;
    ItemList m_currentItems;
    Quovella::QVPinchFace::Sent m_awaited;
    bool m_isCloseAfterSave = false;
    bool m_isBuying = false; // The last save has sent the player to the cart.
    bool m_isPressArrow = false;
    std::optional<OwnCarts> m_carts; // While the window is shown.
};

} // namespace Modules::UI
