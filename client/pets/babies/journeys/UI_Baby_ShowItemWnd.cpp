/*
 * Lists stacks of one item type and broadcasts the one that the player picks. Create packs the
 * type and the stacks into a Content, which OnShowWnd copies, filters and turns into cells. A tap
 * on a cell only stores the choice and closes the window; the message itself goes out in
 * OnHideWnd. If nothing is left to list, a hint appears, for most types with a button to the shop.
 */
#include "client/pets/babies/journeys/UI_Baby_ShowItemWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/wardrobe/UI_BabyMallWnd.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Baby_Item)
WINDOW(UI_Baby_ShowItemWnd, ui_baby_show_item, ui_baby_house)

namespace {

std::string_view TitleOf(ItemExpendable_2ndType type)
{
    using enum ItemExpendable_2ndType;
    switch (type) {
    case BabyLucky: return "开运物列表";
    case BabyTool: return "工具列表";
    case BabyGod: return "神器列表";
    case BabyNative: return "特产列表";
    // Food ends up here, as does a type without a case of its own.
    default: return "口粮列表";
    }
}

} // namespace

void UI_Baby_Item::Show(const Shared<ClientItemData>& data, Callback<> callback)
{
    m_nameLabel->SetText(data->ConfigData()->f_Name());
    m_countLabel->SetText(Format("x{0}", data->Count()));
    m_imageAsset.Show(*m_itemIcon, ItemPicture(data->ConfigData()));
    engine::OnClick(*m_DetailBtn, m_life([data] { UIManager::Open(UIFlag::ui_item_info, {.data = data}); }));
    engine::OnClick(Object(), m_life([callback] { callback(); }));
}

/* static */ void UI_Baby_ShowItemWnd::Create(ItemExpendable_2ndType type, ItemList list)
{
    UIManager::Open(UIFlag::ui_baby_show_item, {.data = Content{type, std::move(list)}});
}

void UI_Baby_ShowItemWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    m_doBtn->OnClick({this, &UI_Baby_ShowItemWnd::GoShopping});
    m_uiItemList.Make(*m_tabel, *m_pattern);
}

void UI_Baby_ShowItemWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    // If the window is shown without a Content, the one from the last time stays in use.
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    // The null test has to come first, as IsValid is called through the pointer. Filtering before
    // isEmpty is computed lets a list of nothing but spent stacks count as empty.
    std::erase_if(m_content.m_items, [](const Shared<ClientItemData>& item) { return !item || !item->IsValid(); });
    m_isOpen = true;
    m_titleLabel->SetKey(TitleOf(m_content.m_type));

    const bool isSouvenir = m_content.m_type == ItemExpendable_2ndType::BabyNative;
    const bool isEmpty = m_content.m_items.empty();
    m_nullHintLabel->SetKey(isSouvenir ? "宝宝“旅行”有机会获得特产" : "空空如也，快去“杂货铺”采购吧！");
    m_nullHintLabel->Object().SetActive(isEmpty);
    // Souvenirs get no shop button, since their hint sends the player on a journey instead.
    m_doBtn->Object().SetActive(isEmpty && !isSouvenir);
    m_uiItemList.Show(m_content.m_items.size(), [&](UI_Baby_Item& cell, int i) {
        // The lambda holds its own share of the item, so it does not depend on m_content staying
        // unchanged. m_choice is set before Close because OnHideWnd sends it.
        const auto choose = [this, item = m_content.m_items[i]] {
            m_choice = item;
            Close();
        };
        cell.Show(m_content.m_items[i], m_life(choose));
    });
}

void UI_Baby_ShowItemWnd::OnHideWnd()
{
    BabyDialog::OnHideWnd();
    // The exchange lets one showing send one message. A second OnHideWnd, or one before the first
    // showing, finds false and stays silent.
    if (std::exchange(m_isOpen, false))
        Messenger::Broadcast(MessengerEventDef::Baby_AddTravelTool, m_choice);
}

void UI_Baby_ShowItemWnd::GoShopping()
{
    HideThen(m_life([this] { UI_BabyMallWnd::Create(MallFilter_Main::Item, m_content.m_type); }));
}

} // namespace Modules::UI
