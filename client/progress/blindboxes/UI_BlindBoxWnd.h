/*
 * Declares the window that shows either the series on sale or the player's own boxes, together
 * with the cell types that fill those two lists. The main tab decides the page: IsMall() reads it,
 * and CurrList() picks the matching scroll list. Each page has its own sub-tab field and its own
 * row list, fed from m_CurrShowData for the series and from m_Currdata for the boxes. A cabinet
 * cell is handed the window in ShowUI, and the three panels for its buttons are reached through
 * the window's getters.
 */
#pragma once
#include "client/config/SexType.h"
#include "client/progress/blindboxes/BlindBoxPanels.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/blindboxes/UI_BliendBox_Billboard.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

class UI_BlindBoxWnd;

// In these three enums Min is 0, so a value-initialised field such as m_CurrCabineType{} stands
// for no tab yet. The real tabs start at 1.
enum class BlindBoxFilter_Main { Min, Mall, Cabine };
enum class BlindBoxFilter_Mall { Min, Recommend, All, Cloth, Jewelry, Discount, LimitedTime };
enum class BlindBoxFilter_Cabine { Min, BlindBox, ShowCase };

/// A series on sale. A tap leads to its boxes.
class UI_Cell_BlindBoxMallGoods : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UISprite, m_SpriteHotOrNewTag);
    WIDGET(UILabel, m_LabelHotOrNewTagDic);
    WIDGET(SceneObject, m_SpriteDiscountTag);
    WIDGET(UISprite, m_CurrencyType);
    WIDGET(UILabel, m_LabelPrice);
    WIDGET(UILabel, m_LabelOriginalPrice);
    WIDGET(UILabel, m_LabelTime);

public:
    void ShowUI(const Row<Item_t_blindbox_series>& series, Sex_Type sex);

private:
    ImageSlot m_IconElem;
};

/// One of the player's boxes: closed, with the button that gives it away, or open, with those that take its content out.
class UI_Cell_CabinetGoods : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(SceneObject, m_SpriteBtnGive);
    WIDGET(SceneObject, m_SpriteRecovery);
    WIDGET(SceneObject, m_SpriteBtnToBag);
    WIDGET(UISprite, m_SpriteSex);

public:
    void Awake() override;
    void ShowUI(BlindBoxFilter_Cabine view, UI_BlindBoxWnd& wnd, u32 boxID, const BlindboxData& box);

private:
    // These handlers take no arguments, so they depend on the id, rows and window held in the
    // fields below. ShowUI has to fill those before a tap can mean anything.
    void OnClickSelf();
    void Give();
    void PutIntoBag();
    void Recover();

    BlindBoxFilter_Cabine m_CurrCabineType{};
    u32 m_nID = 0;
    Row<Item_t_blindbox> m_BlindBoxConfig;
    Row<Item_t_blindbox_series> m_SeriesConfig;
    Ref<UI_BlindBoxWnd> m_BlindBoxWnd;
    ImageSlot m_IconElem;
};

/// The blind boxes: the series on sale, and the cabinet with the player's boxes.
class UI_BlindBoxWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnGuide);
    WIDGET(SceneObject, m_BtnHandBook);
    WIDGET(SceneObject, m_BtnBag);
    WIDGET(UISprite, m_BtnSex);
    WIDGET(UI_TagManager, m_OneTagManager);
    WIDGET(UI_TagManager, m_MallTagManager);
    WIDGET(UI_TagManager, m_CabineTagManager);
    WIDGET(SceneObject, m_mallPage);
    WIDGET(SceneObject, m_cabinetPage);
    WIDGET(TweenPosition, m_anim); // It brings the cabinet in.
    WIDGET(UIWrapContentHelper, m_WrapContentHelpMall);
    WIDGET(SceneObject, m_mallRow);
    WIDGET(SceneObject, m_noSeries);
    WIDGET(UIWrapContentHelper, m_WrapContentHelpCabine);
    WIDGET(SceneObject, m_cabinetRow);
    WIDGET(SceneObject, m_noBoxes);
    WIDGET(UI_BliendBox_Billboard, m_BillboardCtrl);
    WIDGET(UI_OpenBlindBoxCtrl, m_OpenBlindBoxCtrl);
    WIDGET(UI_BlindBoxShowCtrl, m_BlindBoxShowCtrl);
    WIDGET(UI_RecoveryBlindBoxCtrl, m_RecoveryCtrl);

public:
    // The three getters dereference their widget without a check, so the widgets must be bound
    // before anyone calls them.
    UI_OpenBlindBoxCtrl& GetOpenBlindBoxCtrl() const { return *m_OpenBlindBoxCtrl; }
    UI_BlindBoxShowCtrl& GetShowCtrl() const { return *m_BlindBoxShowCtrl; }
    UI_RecoveryBlindBoxCtrl& GetRecoveryCtrl() const { return *m_RecoveryCtrl; }

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void ResetUIData() override { ShowCurrItem(); }

private:
    // Whatever is not Mall counts as the cabinet, Min included.
    bool IsMall() const { return m_CurMainType == BlindBoxFilter_Main::Mall; }
    void ShowCurrItem();
    void ShowSeries();
    void ShowBoxes();
    void ShowScroll(std::size_t count);
    void OnMainTab(int tab);
    void OnMallTab(int tab);
    void OnCabinetTab(int tab);
    void OnSlideEnd();
    void ChangeSex();
    void OpenHandbook();
    void ClickClose();
    void OnSent();
    void OnTakenOut(bool isRecycled);
    // The answer follows m_CurMainType at the moment of the call. Code that needs the list being
    // left must fetch it before it changes the tab.
    UIWrapContentHelper& CurrList() const { return IsMall() ? *m_WrapContentHelpMall : *m_WrapContentHelpCabine; }
    // Hands out a reference, so one call serves for reading the position and for storing a new
    // one.
    float& RememberedScroll();

    Sex_Type m_SelfSex{};
    BlindBoxFilter_Main m_CurMainType = BlindBoxFilter_Main::Mall;
    BlindBoxFilter_Mall m_CurMallType = BlindBoxFilter_Mall::Recommend;
    BlindBoxFilter_Cabine m_CurCabineType = BlindBoxFilter_Cabine::BlindBox;
    ClientBlindBox::SeriesList m_CurrShowData;
    // Held by value, so a later change to the player's boxes shows up here after the vector is
    // filled again.
    std::vector<std::pair<u32, BlindboxData>> m_Currdata;
    // The key needs the main tab as well as the sub-tab, because the sub-tab numbers overlap:
    // Recommend in the mall and BlindBox in the cabinet are both 1.
    std::map<std::pair<BlindBoxFilter_Main, int>, float> m_cachedTagScroll;
    RowList<UI_Cell_BlindBoxMallGoods> m_ListMallRow;
    RowList<UI_Cell_CabinetGoods> m_ListCabinetRow;
    std::shared_ptr<EmptyMask> m_slideMask;
};

} // namespace Modules::UI
