/*
 * Runs the babies' mall, where the couple's children try on goods before they are bought.
 * OnShowWnd notes where to open, makes the models and holds the window back until the bag has been
 * answered; OnReadShow then picks a child and goes to the tab or the pack. The shown child's id is
 * shared by the window and its fitting logic, and that logic decides which model appears and what
 * it wears. Goods are listed by tab and by the chosen sex. A saved look is answered through
 * OnClothChangedRes, which also leaves the mall after a purchase of everything.
 */
#include "client/pets/babies/wardrobe/UI_BabyMallWnd.h"

#include "client/config/OtherSex.h"
#include "client/config/items/ItemTables.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/babies/OwnBabies.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_BabyMallWnd, ui_baby_mall, ui_bag)

namespace {

using enum ItemExpendable_2ndType;

/// What the sub-tabs of the tab Item list, from the first one on.
struct PropsTab {
    MallFilter_Props m_filter;
    ItemExpendable_2ndType m_kind;
};
// The order of the rows is the order of the sub-tabs. Max in the first row stands for no
// particular kind.
constexpr PropsTab kPropsTabs[] = {{MallFilter_Props::All, Max}, {MallFilter_Props::Food, BabyFood},
    {MallFilter_Props::Lucky, BabyLucky}, {MallFilter_Props::Tool, BabyTool}, {MallFilter_Props::God, BabyGod}};

int SubTabOf(ItemExpendable_2ndType kind)
{
    // Sub-tabs count from 1: BabyTool is found at index 3 and gives 4. A kind that is not in the
    // table opens the first sub-tab.
    const auto found = std::ranges::find(kPropsTabs, kind, &PropsTab::m_kind);
    return found == std::end(kPropsTabs) ? 1 : static_cast<int>(found - kPropsTabs) + 1;
}

bool IsChild(const Shared<BabyInfo>& baby) { return baby->EnumStage() == BabyInfo::Stage::Child; }

} // namespace

/* static */ void UI_BabyMallWnd::Create(std::optional<MallFilter_Main> tab, std::optional<ItemExpendable_2ndType> kind)
{
    // Without arguments this is the tab Clothing with sub-tab 1, because Max is found in the first
    // row.
    UIManager::Open(UIFlag::ui_baby_mall, {.data = Place{tab.value_or(Place().m_tab), SubTabOf(kind.value_or(Max))}});
}

void UI_BabyMallWnd::InitWndOnAwake()
{
    MallWnd::InitWndOnAwake();
    // Both arrows step to the next child, so with two children either one shows the other.
    engine::OnClick(*m_btnLeftArrow, {this, &UI_BabyMallWnd::SwitchShowingBaby});
    engine::OnClick(*m_btnRightArrow, {this, &UI_BabyMallWnd::SwitchShowingBaby});
    engine::OnClick(*m_BtnOpenBag, m_life([this] {
        UIManager::Open(
            UIFlag::ui_baby_bag, {.data = m_showingBabyID, .hides = UIFlag::ui_baby_mall, .previous = UIFlag::ui_baby_mall});
    }));
    hotCtrl->m_onGiftPack = {this, &UI_BabyMallWnd::OnBannerPack};
    giftCtr->m_onPack = {this, &UI_BabyMallWnd::ShowPack};
}

void UI_BabyMallWnd::RegisterMessage()
{
    MallWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::Baby_OnClothesChangedRes, {m_shown, this, &UI_BabyMallWnd::OnClothChangedRes});
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyMallWnd::ShowName});
}

void UI_BabyMallWnd::OnShowWnd(const UIWndData& wndData)
{
    MallWnd::OnShowWnd(wndData);
    // The data may be a Place from Create, a bare tab from another window, or a MallExtend with a
    // pack. If it is neither of the first two, m_first stays as it is.
    if (const Place* place = wndData.Get<Place>())
        m_first = *place;
    else if (const std::optional<MallFilter_Main> tab = wndData.Number<MallFilter_Main>())
        m_first.m_tab = *tab;
    if (const MallExtend* extend = wndData.Get<MallExtend>())
        m_firstPack = extend->itemId;
    InitBabyModel();
    SetReadyShow(false);
    ClientBaby::Singleton().GetBabyBagInfo(m_shown([this](u32 code) {
        if (code != 0)
            TellCode(code, Tell::Box);
        // Set after an error too, so a failed request does not keep the window waiting.
        SetReadyShow(true);
    }));
}

void UI_BabyMallWnd::OnReadShow()
{
    MallWnd::OnReadShow();
    if (m_babyModels.empty()) {
        TellKey("您的宝宝还未成长为儿童，无法使用宝宝的杂货铺", Tell::Tip);
        // The closing is handed to After and not run inside this call, which is still part of the
        // opening.
        return After(0, {this, &UI_BabyMallWnd::Close});
    }
    // The map is sorted, so the child with the lowest id comes first. This has to precede the
    // choice of a tab, because ShowModel looks the child up and would throw on an id without
    // models.
    SetShowingBaby(m_babyModels.begin()->first);
    // A pack to show takes precedence over a tab.
    if (m_firstPack != 0)
        ChooseSubTagGiftItem(m_firstPack);
    else
        GoTo(m_first.m_tab, m_first.m_subTab);
}

// ---- The children

void UI_BabyMallWnd::InitBabyModel()
{
    m_textureBaby->CreateBabyRenderer();
    UIBabyImageRenderer& renderer = *m_textureBaby->BabyRenderer();
    for (const Shared<BabyInfo>& baby : OwnBabies::All())
        if (IsChild(baby)) {
            // Models are kept by child id, so making them again for the same child replaces the
            // entry and adds no second one.
            Models& models = m_babyModels[baby->m_nID];
            models.m_own = renderer.CreateModel(baby);
            models.m_otherSex = renderer.CreateModel(baby->EnumStage(), OtherSex(baby->EnumSex()), {});
        }
    m_btnLeftArrow->SetActive(m_babyModels.size() > 1);
    m_btnRightArrow->SetActive(m_babyModels.size() > 1);
    m_BtnSex->SetActive(ShowSwitchSexButton());
}

/* static */ bool UI_BabyMallWnd::ShowSwitchSexButton()
{
    const ClientBaby& babies = ClientBaby::Singleton();
    // The button is left out only when the babies are of both sexes and all of them are children.
    // If one is still at another stage, or both are of one sex, it is shown.
    return !babies.isHaveTwoSexBaby() || !std::ranges::all_of(OwnBabies::All(), IsChild);
}

void UI_BabyMallWnd::SetShowingBaby(u32 babyID)
{
    // The fitting logic must know the child before ShowSex, since its sex, worn pieces and free
    // pieces all depend on this id.
    m_showingBabyID = m_babyLogic.m_babyID = babyID;
    ShowSex(BabyBagFittingClothesLogic::SexOf(babyID));
}

void UI_BabyMallWnd::SwitchShowingBaby()
{
    // Finds the next higher id and wraps at the end. With children 3, 8 and 12, 8 leads to 12 and
    // 12 leads back to 3.
    auto next = m_babyModels.upper_bound(m_showingBabyID);
    if (next == m_babyModels.end())
        next = m_babyModels.begin();
    SetShowingBaby(next->first);
    ShowCurrentTypeItem();
}

void UI_BabyMallWnd::ShowModel()
{
    const Models& models = m_babyModels.at(m_showingBabyID);
    m_SpriteSex->SetSprite(Format("babysex_{0}", static_cast<int>(m_SelectedSex)));
    ShowName();
    // Wear is not told which model to dress, so the right one is shown first.
    m_textureBaby->BabyRenderer()->ShowBaby(m_babyLogic.WasSelfData() ? models.m_own.Get() : models.m_otherSex.Get());
    m_textureBaby->BabyRenderer()->Wear(m_babyLogic.WornItemIDs());
}

void UI_BabyMallWnd::ShowName()
{
    // The model of the other sex is nobody's child, so its name is left empty.
    const Shared<BabyInfo> baby = m_babyLogic.WasSelfData() ? ClientBaby::Singleton().GetBabyByID(m_showingBabyID) : nullptr;
    m_labelName->SetText(baby ? baby->ColoredName() : std::string());
}

void UI_BabyMallWnd::DressModel()
{
    m_textureBaby->BabyRenderer()->Wear(m_babyLogic.WornItemIDs());
    RefreshMarks();
}

void UI_BabyMallWnd::OnTriedOn(const Shared<ClientItemData>& item, bool isOn)
{
    m_textureBaby->BabyRenderer()->Wear(m_babyLogic.WornItemIDs(), isOn ? item : nullptr);
}

// ---- The goods

GoodsList UI_BabyMallWnd::GoodsOfTab() const
{
    const ClientMall& mall = ClientMall::Singleton();
    const auto sub = static_cast<u8>(SubTab());
    switch (m_CurMainType) {
    case MallFilter_Main::Recommend: return mall.GetRecommendGoods(MallFilter_Recommend{sub}, m_SelectedSex, true);
    case MallFilter_Main::Clothing: return mall.GetClothingGoodsByType(MallFilter_Clothing{sub}, m_SelectedSex, true);
    case MallFilter_Main::Jewelry: return mall.GetJewelryGoodsByType(MallFilter_Jewelry{sub}, m_SelectedSex, true);
    case MallFilter_Main::Item:
        // Sub-tab 4 gives index 3, Tool, and a number past the table is held to the last row. The
        // unsigned subtraction sends 0 there as well.
        return mall.GetPropsGoodsByType(
            kPropsTabs[std::min<std::size_t>(sub - 1u, std::size(kPropsTabs) - 1)].m_filter, m_SelectedSex, true);
    default: return {};
    }
}

GoodsList UI_BabyMallWnd::GoodsNamed(std::string_view text, u8 country) const
{
    return ClientMall::Singleton().FindBabyMallGoodsByName(text, m_SelectedSex);
}

void UI_BabyMallWnd::ShowPacks()
{
    giftCtr->Show(m_SelectedSex, ClientMall::Singleton().GetBabyGiftGoods(MallFilter_Recommend::Gift, m_SelectedSex), true);
}

// The pack goes straight onto the model and leaves the fitting logic alone, so the next DressModel
// brings the tried-on outfit back.
void UI_BabyMallWnd::ShowPack(u32 packID) { m_textureBaby->BabyRenderer()->Wear(GiftPacks::PreviewIDs(packID, m_SelectedSex)); }

/// The banner also advertises packs for the parents.
void UI_BabyMallWnd::OnBannerPack(u32 packID)
{
    // A pack that is unknown or has no item is treated like the parents' packs and opened in their
    // mall.
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(packID);
    if (goods && goods->m_ItemData && goods->m_ItemData->Isbaby())
        ChooseSubTagGiftItem(packID);
    else
        UIManager::Open(UIFlag::ui_mall, {.data = MallExtend{packID}, .hides = UIFlag::ui_baby_mall});
}

bool UI_BabyMallWnd::IsForOwnUse(const ClientGoodsData& goods) const
{
    // Asks about the babies as a whole, not just the child being shown.
    return ClientBaby::Singleton().isHaveThisSexBaby(goods.m_ItemData->ConfigData()->f_SexNeed);
}

// ---- Buying and leaving

u32 UI_BabyMallWnd::OwnedCount(u32 itemID) const { return ClientBaby::Singleton().GetItemAllCount(itemID); }
void UI_BabyMallWnd::OpenCart(OpenShoppingCartType cart)
{
    UI_ShoppingCartWnd::BabyMallCreate(cart, m_SelectedSex, {m_shown, this, &UI_BabyMallWnd::OnBought});
}

void UI_BabyMallWnd::OnClickFind() { UIManager::Open(UIFlag::ui_mall_filtrate, {.previous = UIFlag::ui_baby_mall}); }

void UI_BabyMallWnd::SaveLook()
{
    std::vector<i64> outfit;
    for (const auto& [slot, singleID] : m_babyLogic.GetConvertClothGroupInfo())
        outfit.push_back(singleID);
    // The result comes back later through OnClothChangedRes.
    ClientBaby::Singleton().UpdateBabyCloth(m_showingBabyID, outfit);
}

void UI_BabyMallWnd::OnClothChangedRes(u32 code)
{
    // The flag is read and cleared in one step, so one purchase leaves the mall once. It does so
    // even if the save was refused, and the code is still told below.
    if (std::exchange(ShoppingCartData::Singleton().isExitByBuyAll, false)) {
        GoBack();
    } else if (code == 0) {
        m_babyLogic.InitData(m_SelectedSex);
        // While the packs are open the model keeps its preview of a pack.
        if (!giftCtr->IsShow())
            DressModel();
    }
    if (code != 0)
        TellCode(code, Tell::Box);
}

void UI_BabyMallWnd::GoBack()
{
    // A player who came from ui_newflash is taken back there, with the mall hidden and not closed
    // by Close.
    if (PreUIID() == UIFlag::ui_newflash)
        UIManager::Open(UIFlag::ui_newflash, {.hides = UIFlag::ui_baby_mall});
    else
        Close();
}

} // namespace Modules::UI
