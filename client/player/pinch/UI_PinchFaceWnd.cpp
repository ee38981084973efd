/*
 * Lets the player shape the avatar's face and body with sliders and presets, try on make-up and
 * save the result. The chosen tabs decide what is shown: ResetWnd switches the panels by them and
 * fills the visible one once the avatar is there. Shape values live in the avatar's QVPinchFace,
 * tried-on items in m_fittingLogic. Save sends both, or the shape alone while unowned make-up
 * waits in the cart. The replies come back as messages, and FinishSave reports success and may
 * close the window when m_awaited holds nothing more.
 */
#include "client/player/pinch/UI_PinchFaceWnd.h"

#include "client/config/items/CostumeTables.h"
#include "client/core/events/QVGameEvent.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_PinchFaceWnd, ui_pinch_face)

namespace {

using Quovella::FacePart;
using Quovella::QVPinchFaceHelper;
using MakeUpTab = UI_PinchFaceWnd::MakeUpTag;

// The tabs that show the same part of the face. The first match counts in either direction.
constexpr std::pair<FacePart, MakeUpTab> kMatchingTabs[] = {{FacePart::Face, MakeUpTab::Face},
    {FacePart::Face, MakeUpTab::Eyebrow}, {FacePart::Eye, MakeUpTab::CosmeticContactLenses}, {FacePart::Mouth, MakeUpTab::Lip}};
// In the order of the make-up tabs.
constexpr std::array kCosmeticsOfTab = {ItemBagFilter_Cosmetics::Face, ItemBagFilter_Cosmetics::CosmeticContactLenses,
    ItemBagFilter_Cosmetics::Eyebrow, ItemBagFilter_Cosmetics::Lip, ItemBagFilter_Cosmetics::MakeUp};

} // namespace

/* static */ void UI_PinchFaceWnd::Create()
{
    // Asked for before Open, so there may be no window yet; OnShowWnd then does its own setup. One
    // that is found starts its fitting over.
    UI_PinchFaceWnd* window = UIManager::GetUIWnd<UI_PinchFaceWnd>(UIFlag::ui_pinch_face);
    UIManager::Open(UIFlag::ui_pinch_face);
    if (!window)
        return;
    window->RevertPlayerCloth();
    window->ResetWnd(false);
}

// Null as long as the control has no avatar, which may be for a while after the window is shown.
// ResetWnd, Save and the revert and default buttons test it before they touch the shape.
Quovella::QVPinchFace* UI_PinchFaceWnd::PinchFace() const
{
    const NewPlayer::Player* avatar = m_characterCtrl->Avatar();
    return avatar ? avatar->PinchFace.Get() : nullptr;
}

void UI_PinchFaceWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_btnBack, {this, &UI_PinchFaceWnd::TryCloseWnd});
    OnClick(*m_btnSave, m_life([this] { Save(false); }));
    OnClick(*m_btnRevert, {this, &UI_PinchFaceWnd::OnClickRevert});
    OnClick(*m_btnDefault, {this, &UI_PinchFaceWnd::OnClickDefault});
    OnClick(*m_btnOpenBag, {this, &UI_PinchFaceWnd::OpenBag});
    OnClick(*m_btnSuit, {this, &UI_PinchFaceWnd::OpenOutfits});
    OnClick(*m_btnEffect, {this, &UI_PinchFaceWnd::OnClickEffect});
    // Only the state of the button is kept here; Update scrolls for as long as it is held.
    UIEventListener::Get(*m_btnArrow).m_onPress.Set(m_life([this](SceneObject*, bool isDown) { m_isPressArrow = isDown; }));
    m_tagLeft->onChooseHandle.Set({this, &UI_PinchFaceWnd::OnChooseLeft});
    m_tagRight->onChooseHandle.Set({this, &UI_PinchFaceWnd::ResetContent});
    // Face and body share one slider list, so both part tabs hand their index to the same method.
    m_tagFace->onChooseHandle.Set({this, &UI_PinchFaceWnd::ScrollToPart});
    m_tagSomatotype->onChooseHandle.Set({this, &UI_PinchFaceWnd::ScrollToPart});
    m_tagMakeUp->onChooseHandle.Set({this, &UI_PinchFaceWnd::OnChooseMakeUp});
    m_rows.Make(*m_tableBodyParts, *m_tempSlider);
    m_presets.Make(*m_gridPreset, *m_tempPreset);
    m_goods.Make(*m_gridGoods, *m_tempGoods);
}

void UI_PinchFaceWnd::RegisterMessage()
{
    Messenger::AddListener(ClientClothGroups::Str_SelectClothGroupRes, {m_shown, this, &UI_PinchFaceWnd::OnSelectClothGroupRes});
    Messenger::AddListener(
        ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_shown, this, &UI_PinchFaceWnd::OnUpdateClothGroupResHandle});
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, {m_shown, this, &UI_PinchFaceWnd::ShowOutfit});
    // The fitting is put right before the cells are marked, since the marks are read from it.
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] {
        m_fittingLogic->TakeOffLost(*m_characterCtrl);
        RefreshSelection();
    }));
    Messenger::AddListener(QVGameEvent::Event_OnChangePinchFaceRet, {m_shown, this, &UI_PinchFaceWnd::OnFaceSaved});
}

void UI_PinchFaceWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_carts.emplace();
    m_fittingLogic->InitData();
    m_characterCtrl->Show(PreviewHolder::Look::Self().OnFoot(), {this, &UI_PinchFaceWnd::OnAvatar});
    // Without an avatar this sets only the tabs and panels. OnAvatar runs it again to fill them
    // and to place the camera.
    ResetWnd(false);
}

void UI_PinchFaceWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_characterCtrl->Clear();
    m_carts.reset();
}

void UI_PinchFaceWnd::OnAvatar()
{
    PinchFace()->PrepareForPinch();
    // The rows hold copies of the values, so a reset of the shape must draw them again;
    // OnClickDefault does not do it itself.
    PinchFace()->m_onReset.Set({m_shown, this, &UI_PinchFaceWnd::ResetSliders});
    ResetWnd(true);
}

void UI_PinchFaceWnd::Update()
{
    constexpr float kPartsPerSecond = 0.1f;
    if (!m_isPressArrow)
        return;
    UIScrollView& view = Side() == LeftTag::MakeUp ? *m_scrollGoods : *m_scrollBodyParts;
    // Position runs up to 1, so the whole way takes ten seconds. From 0.98 a step of 0.3 seconds
    // would give 1.01 and is held at 1.
    view.SetPosition({0, std::min(view.Position().y + kPartsPerSecond * Clock::Delta(), 1.0f)});
}

// ---- The content

void UI_PinchFaceWnd::ResetWnd(bool isResetCamera)
{
    const LeftTag side = Side();
    // Presets are offered for the body alone. Going back to the sliders elsewhere makes
    // showsPresets false, so that just one of the three panels below is shown.
    if (side != LeftTag::Somatotype)
        m_tagRight->SetSelectedIndex(static_cast<int>(RightTag::Slider));
    const bool showsPresets = m_tagRight->SelectedIndex() == static_cast<int>(RightTag::Preset);
    m_tagRight->Object().SetActive(side == LeftTag::Somatotype);
    m_tagFace->Object().SetActive(side == LeftTag::Face);
    m_tagSomatotype->Object().SetActive(side == LeftTag::Somatotype && !showsPresets);
    m_tagMakeUp->Object().SetActive(side == LeftTag::MakeUp);
    m_rootPresets->SetActive(showsPresets);
    m_rootSliders->SetActive(side != LeftTag::MakeUp && !showsPresets);
    m_rootGoods->SetActive(side == LeftTag::MakeUp);
    m_btnArrow->SetActive(!showsPresets);
    // The tabs and panels are right even without an avatar, but the content needs its values and
    // its sex.
    if (!PinchFace())
        return;
    if (side == LeftTag::MakeUp)
        ResetMakeUpItems();
    else if (showsPresets)
        ResetSomatotypePresets();
    else
        ResetSliders();
    // The camera moves only on request, so a refresh leaves the player's view alone. Make-up is
    // framed like the face.
    if (isResetCamera && side == LeftTag::Somatotype)
        m_characterCtrl->FrameBody();
    else if (isResetCamera)
        m_characterCtrl->FrameFace();
}

void UI_PinchFaceWnd::ResetSliders()
{
    // Also called after a reset or a preset, when another panel may be showing; ResetWnd fills the
    // rows when the sliders come back.
    if (!PinchFace() || !m_rootSliders->ActiveSelf())
        return;
    struct Line {
        std::string_view m_heading;
        Quovella::PartDetail m_detail{};
    };
    // Parts and details are laid out as one flat list, each heading followed by its details.
    // m_partRows keeps the row of each heading for ScrollToPart: a first part with three details
    // puts the second heading at row 4.
    std::vector<Line> lines;
    m_partRows.clear();
    const auto addPart = [&](std::string_view name, const std::vector<Quovella::PartDetail>& details) {
        m_partRows.push_back(static_cast<int>(lines.size()));
        lines.push_back({name});
        for (const Quovella::PartDetail detail : details)
            lines.push_back({{}, detail});
    };
    if (Side() == LeftTag::Face)
        for (const FacePart part : QVPinchFaceHelper::ListFaceParts())
            addPart(QVPinchFaceHelper::GetFacePartName(part), QVPinchFaceHelper::GetFacePartDetails(part));
    else
        for (const Quovella::Somatotype part : QVPinchFaceHelper::ListSomatotype())
            addPart(QVPinchFaceHelper::GetSomatotypeName(part), QVPinchFaceHelper::GetSomatotypeDetails(part));
    m_rows.Show(lines.size(), [&](UI_Cell_PinchRow& row, int i) {
        // An empty heading is what marks a detail row, so each part needs a name that is not
        // empty.
        if (lines[i].m_heading.empty())
            row.ShowDetail(*PinchFace(), lines[i].m_detail);
        else
            row.ShowHeading(lines[i].m_heading);
    });
}

// Serves both preset tables: the caller names the table and the method that applies one of its
// rows. Only rows for the avatar's sex are listed.
template <class Table, class Preset>
void UI_PinchFaceWnd::ShowPresets(void (Quovella::QVPinchFace::*apply)(const Preset&))
{
    if (!PinchFace())
        return;
    const auto presets = Table::Singleton().RowsWhere([sex = PinchFace()->Sex()](const Preset& row) { return row.f_sex == sex; });
    m_presets.Show(presets.size(), [&](UI_Cell_PinchPreset& cell, int i) {
        cell.Show(presets[i]->f_ID, presets[i]->f_Name(), presets[i]->f_Icon);
        // The method and the row are captured by value, because the click comes long after this
        // call and its list are gone.
        OnClick(cell.Object(), m_life([this, apply, preset = presets[i]] {
            (PinchFace()->*apply)(*preset);
            ResetSliders();
        }));
    });
}

void UI_PinchFaceWnd::ResetSomatotypePresets()
{
    ShowPresets<Config_t_pinch_face_preset_somatotype>(&Quovella::QVPinchFace::ApplySomatoPreset);
}

void UI_PinchFaceWnd::ResetFacePresets()
{
    ShowPresets<Config_t_pinch_face_preset_face>(&Quovella::QVPinchFace::ApplyFacePreset);
}

ItemList UI_PinchFaceWnd::GetItemsFromMallBag(MakeUpTag tab) const
{
    const bool isSkin = tab == MakeUpTag::Skin;
    const std::optional<u32> face = m_fittingLogic->EquipedFaceID();
    // Skin has no entry in kCosmeticsOfTab and must not reach the lookup; its Min is never used,
    // as both skin branches below go by tattoo. Of the others, tab 1 gives CosmeticContactLenses.
    const ItemBagFilter_Cosmetics kind =
        isSkin ? ItemBagFilter_Cosmetics::Min : kCosmeticsOfTab.at(static_cast<std::size_t>(tab));
    // What the player owns comes first. The loop below adds only goods whose item is not in the
    // list yet, and since the list grows meanwhile, an item that is sold twice also appears once.
    ItemList items = isSkin ? ClientItem::Singleton().GetFilteredBagOfTattoo(ItemBagFilter_Tattoo::Skin)
                            : ClientItem::Singleton().GetFilteredBagOfCosmetics(kind, face);
    const ClientMall& mall = ClientMall::Singleton();
    // The mall numbers its kinds of cosmetics as the bag does.
    for (const Shared<ClientGoodsData>& goods :
        isSkin ? mall.GetTattooGoodsByType(MallFilter_Tattoo::Skin, PinchFace()->Sex())
               : mall.GetCosmeticsGoodsByType(static_cast<MallFilter_Cosmetics>(kind), PinchFace()->Sex(), face))
        if (goods->m_ItemData &&
            std::ranges::none_of(items, [&](const auto& item) { return item->m_nItemID == goods->ItemID(); }))
            items.push_back(goods->m_ItemData);
    return items;
}

void UI_PinchFaceWnd::ResetMakeUpItems()
{
    // Kept as a member because RefreshSelection finds a cell's item by the cell's index; the list
    // and the cells must change together.
    m_currentItems = GetItemsFromMallBag(static_cast<MakeUpTag>(m_tagMakeUp->SelectedIndex()));
    m_goods.Show(m_currentItems.size(), [&](UI_Cell_MakeUp& cell, int i) {
        cell.Show(m_currentItems[i]->m_nItemID);
        OnClick(cell.Object(), m_life([this, item = m_currentItems[i]] { TryPutOnEquip(item); }));
    });
    m_noGoods->SetActive(m_currentItems.empty());
    m_scrollGoods->ResetPosition();
    RefreshSelection();
}

void UI_PinchFaceWnd::RefreshSelection()
{
    m_goods.Each([&](UI_Cell_MakeUp& cell, int i) { cell.SetMarked(m_fittingLogic->IsTryOn(m_currentItems[i])); });
}

void UI_PinchFaceWnd::TryPutOnEquip(Shared<ClientItemData> item)
{
    m_fittingLogic->TryOnCloth(item, *m_characterCtrl);
    RefreshSelection();
}

void UI_PinchFaceWnd::RevertPlayerCloth()
{
    m_fittingLogic->InitData();
    ShowOutfit();
}

/// The player may also dress and dye in a window above.
void UI_PinchFaceWnd::ShowOutfit()
{
    // Built from the fitting and not from the saved outfit, so the body and the marks on the cells
    // agree.
    PreviewHolder::Look look;
    for (const auto& [slot, item] : m_fittingLogic->CurClothes())
        look.costumes.push_back(item);
    m_characterCtrl->Wear(look.OnFoot().costumes);
    RefreshSelection();
}

// ---- Tabs and buttons

void UI_PinchFaceWnd::OnChooseLeft()
{
    // Carries the choice over between face and make-up: coming from the lip tab, the face side
    // opens at the mouth. Stopping at the first match matters, because Face is listed twice and
    // going on would end at the eyebrows. A tab without a partner changes nothing.
    for (const auto& [part, makeUp] : kMatchingTabs) {
        const bool intoFace = Side() == LeftTag::Face && m_tagMakeUp->SelectedIndex() == static_cast<int>(makeUp);
        const bool intoMakeUp = Side() == LeftTag::MakeUp && m_tagFace->SelectedIndex() == static_cast<int>(part);
        if (intoFace || intoMakeUp) {
            m_tagFace->SetSelectedIndex(static_cast<int>(part));
            m_tagMakeUp->SetSelectedIndex(static_cast<int>(makeUp));
            break;
        }
    }
    // Comes after the tabs are matched, since it fills the panel by their indices, and before the
    // scrolling, which needs the new m_partRows.
    ResetWnd(true);
    if (m_rootSliders->ActiveSelf())
        ScrollToPart((Side() == LeftTag::Face ? m_tagFace : m_tagSomatotype)->SelectedIndex());
}

void UI_PinchFaceWnd::OnChooseMakeUp()
{
    if (PinchFace())
        ResetMakeUpItems();
}

void UI_PinchFaceWnd::ScrollToPart(int index)
{
    // Tab indices are taken as positions in m_partRows, which is empty until the sliders have
    // first been filled.
    if (index < 0 || index >= std::ssize(m_partRows))
        return;
    // The rows may just have changed, so the old bounds no longer count. Starting from the top
    // makes the distance below right wherever the list stood.
    m_scrollBodyParts->InvalidateBounds();
    m_scrollBodyParts->ResetPosition();
    // Rows further down have a smaller y: with the first at 0 and the heading at -240 the content
    // moves up by 240. The call after it pulls the list back when a late part would leave a gap at
    // the end.
    m_scrollBodyParts->MoveBy(
        {0, m_rows[0].Object().LocalPosition().y - m_rows[m_partRows[index]].Object().LocalPosition().y, 0});
    m_scrollBodyParts->RestrictWithinBounds(true);
}

void UI_PinchFaceWnd::OnClickRevert()
{
    if (!PinchFace())
        return;
    RevertPlayerCloth();
    ResetWnd(false);
    // The flag is true for the face and for make-up, and false for the body, so the side that is
    // open picks what is reverted.
    PinchFace()->Revert(Side() != LeftTag::Somatotype);
}

void UI_PinchFaceWnd::OnClickDefault()
{
    if (PinchFace())
        PinchFace()->Default(Side() != LeftTag::Somatotype);
}

void UI_PinchFaceWnd::OnClickEffect()
{
    if (NewPlayer::Player* avatar = m_characterCtrl->Avatar()) {
        avatar->SwitchOptimize(!avatar->IsOpenOptimize);
        // The sprite names the opposite of the present state, that is, what the next press will
        // bring.
        m_spriteToggleEffect->SetSprite(avatar->IsOpenOptimize ? "btn_optimize_off" : "btn_optimize_on");
    }
}

/// The bag hides this window, and shows it again through Create.
void UI_PinchFaceWnd::OpenBag() { UIManager::Open(UIFlag::ui_bag, {.previous = UIFlag::ui_pinch_face}); }

void UI_PinchFaceWnd::OpenOutfits()
{
    UIManager::Open(UIFlag::ui_cloth_groups, {.data = m_fittingLogic, .previous = UIFlag::ui_pinch_face});
}

// ---- Saving

void UI_PinchFaceWnd::TryCloseWnd()
{
    // A missing avatar counts as an unchanged shape. With changes, OK saves and then closes, while
    // Cancel closes without saving.
    if (!m_fittingLogic->IsChangeByEquiped() && !(PinchFace() && PinchFace()->IsChanged()))
        return Close();
    UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get("发生修改，是否保存？"), m_life([this] { Save(true); }), {this, &UI_PinchFaceWnd::Close});
}

void UI_PinchFaceWnd::Save(bool isCloseAfterSave)
{
    if (!PinchFace())
        return;
    m_isCloseAfterSave = isCloseAfterSave;
    // Must be known before the save below: with a cart open the outfit is held back and only the
    // shape is sent. The outfit follows in OnMallBuyResCallback.
    m_isBuying = TryShowCartWnd();
    m_awaited =
        PinchFace()->SaveToServer(m_isBuying ? std::nullopt : std::optional(m_fittingLogic->GetConvertClothGroupInfoForQV()));
    // With nothing awaited no reply will come to close the window, so it is done here, unless the
    // cart is still open.
    if (m_isCloseAfterSave && !m_isBuying && !m_awaited.m_outfit && !m_awaited.m_face)
        Close();
}

bool UI_PinchFaceWnd::TryShowCartWnd()
{
    constexpr OpenShoppingCartType kCart = OpenShoppingCartType::OpenShoppingCart;
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    // Emptied first, or pieces from an earlier try would be offered again.
    carts.CleanData(kCart);
    for (const auto& [slot, item] : m_fittingLogic->CurClothes()) {
        // Only tattoos and cosmetics go into the cart, and only when the mall sells them, the bag
        // lacks them and they are not the slot's default. Other clothes are passed over.
        const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(item->m_nItemID);
        if (goods && (item->IsTattooByBag() || item->IsCosmeticsByBag()) &&
            !ClientItem::Singleton().GetItemByItemID(item->m_nItemID) &&
            item != ClientClothGroups::Singleton().GetDefaultCloth(slot))
            carts.AddInShoppingCart(goods, ePriceType::ePriceType_Permanent);
    }
    if (carts.GetGoodsByType(kCart).empty())
        return false;
    UI_ShoppingCartWnd::Create(kCart, {m_shown, this, &UI_PinchFaceWnd::OnMallBuyResCallback});
    return true;
}

void UI_PinchFaceWnd::OnMallBuyResCallback([[maybe_unused]] u8 buyType)
{
    m_isBuying = false;
    // Set before the request, because OnUpdateClothGroupResHandle takes a reply that is not
    // awaited for another window's. A wish to close from Save still stands and is met when that
    // reply comes.
    m_awaited.m_outfit = true;
    ClientClothGroups::Singleton().UpdateClothGroup(m_fittingLogic->GetConvertClothGroupInfoForQV());
    ResetWnd(false);
}

void UI_PinchFaceWnd::OnSelectClothGroupRes(bool isSuccess, [[maybe_unused]] const std::vector<u32>& lostItems)
{
    if (!isSuccess)
        return;
    // Another outfit has been chosen, so the fitting starts over from it.
    RevertPlayerCloth();
    ResetWnd(false);
}

void UI_PinchFaceWnd::OnUpdateClothGroupResHandle(bool isSuccess)
{
    if (!isSuccess) {
        m_isCloseAfterSave = false; // The outfit stays awaited, so the face's reply reports no success.
        return;
    }
    // Reading and clearing in one step lets one reply count only once.
    const bool isOwn = std::exchange(m_awaited.m_outfit, false); // Otherwise a window above has saved another outfit.
    if (!isOwn || !m_isBuying) // What waits in the cart stays tried on.
        m_fittingLogic->InitData();
    if (isOwn)
        FinishSave();
}

void UI_PinchFaceWnd::OnFaceSaved()
{
    m_awaited.m_face = false;
    FinishSave();
}

void UI_PinchFaceWnd::FinishSave()
{
    // Both replies end here in either order. If the shape's comes first, m_outfit is still true
    // and nothing happens; the outfit's reply then passes and reports once for both.
    if (m_awaited.m_outfit || m_awaited.m_face)
        return;
    UIMessageMgr::ShowMessageTipsById("形象保存成功！");
    if (m_isCloseAfterSave && !m_isBuying)
        Close();
}

} // namespace Modules::UI
