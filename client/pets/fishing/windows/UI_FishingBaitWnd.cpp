/*
 * Takes the player from the button beside the water to the choice of a bait and on to fishing. The
 * button opens the bait window if the room allows it. The window shows a cell for each bait with a
 * known item, and the cells call back to equip or buy. OK stores the chosen bait in ClientFish and
 * then sends out the event that leads the player to the water. Button and window both read the
 * current spot from ClientFish at the click.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/room/activity/Choices.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The button that a player sees beside the water.
class UI_FishingEnterWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnFish);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
};
WINDOW(UI_FishingEnterWnd, ui_fishing_enter, ui_fishing)

void UI_FishingEnterWnd::InitWndOnAwake()
{
    m_btnFish->OnClick(m_life([this] {
        const Shared<FishingParameter>& spot = ClientFish::Singleton().curFishParame;
        // The spot and its room can each be missing, so both are tested before the room is asked.
        if (spot && spot->room && Room::MayBeginNow(*spot->room, Room::Activity::Fish))
            UIManager::Open(UIFlag::ui_fishing_bait, {.previous = PreUIID()});
    }));
}

void UI_FishingEnterWnd::RegisterMessage()
{
    // The event's true hides the button and its false brings it back.
    Messenger::AddListener(MessengerEventDef::Str_IsShowFishUI, m_shown([this](bool isFishing) { SetIsShow(!isFishing); }));
}

/// A kind of bait: to use while the player has some, else to buy.
class UI_Cell_FishingBait : public Component {
    WIDGET(UISprite, m_SpriteBg);
    WIDGET(SceneObject, m_SpriteEquip);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(UIButton, m_BtnEquip);
    WIDGET(UILabel, m_LabEquip);
    WIDGET(UIButton, m_BtnBuy);
    WIDGET(SceneObject, m_ObjLock);
    WIDGET(UILabel, m_LabelRes);
    WIDGET(UILabel, m_LabelName);

public:
    void Show(u32 bait, const Callback<>& onEquip, const Callback<>& onBuy);
    void SetEquipped(bool isEquipped);

private:
    ImageSlot m_icon;
};
COMPONENT(UI_Cell_FishingBait)

void UI_Cell_FishingBait::Show(u32 bait, const Callback<>& onEquip, const Callback<>& onBuy)
{
    // The row is used without a test. It is there because InitWndOnAwake keeps only baits that
    // have one.
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(bait);
    const u32 count = ClientItem::Singleton().GetItemAllCount(bait);
    const bool isSold = static_cast<bool>(ClientMall::Singleton().GetOffer(bait));
    m_LabelName->SetText(row->f_Name());
    m_LabelRes->SetText(row->f_Description());
    m_icon.Show(*m_TxIcon, ItemPicture(row));
    m_SpriteBg->SetSprite(count > 0 ? "item_purple" : "item_grey");
    m_LabelCount->SetText(Format("x{0}", count));
    m_LabelCount->Object().SetActive(count > 0);
    m_BtnEquip->Object().SetActive(count > 0);
    // One of three states shows. With 3 in the bag it is "x3" and the equip button; with none it
    // is the buy button if the mall offers the bait, else the lock.
    m_BtnBuy->Object().SetActive(count == 0 && isSold);
    m_ObjLock->SetActive(count == 0 && !isSold);
    // The handlers hold copies of the callbacks, because the references are good only during this
    // call.
    m_BtnEquip->OnClick(m_life([onEquip] { onEquip(); }));
    m_BtnBuy->OnClick(m_life([onBuy] { onBuy(); }));
}

void UI_Cell_FishingBait::SetEquipped(bool isEquipped)
{
    m_SpriteEquip->SetActive(isEquipped);
    m_LabEquip->SetKey(isEquipped ? "取消装备" : "装备");
}

/// Lets the player choose a bait and begin.
class UI_FishingBaitWnd : public UI_PopupWnd {
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_CellPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    void ShowBaits();
    void OnClickEquip(u32 bait);
    void OnClickBuy(u32 bait);

    std::vector<u32> m_AllFishingBait;
    u32 m_CurrFishBait = 0; // No bait is equipped while it is 0.
    CellList<UI_Cell_FishingBait> m_CellFishingBaitList;
};
WINDOW(UI_FishingBaitWnd, ui_fishing_bait, ui_fishing)

void UI_FishingBaitWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_CellFishingBaitList.Make(*m_Grid, *m_CellPattern);
    // A bait without an item row is logged and left out here, so cells can rely on the row later.
    // The list is built once, and its order is the order of the cells.
    for (const Row<Item_t_fishing_bait>& row : Config_t_fishing_bait::Singleton().AllFishingBait())
        if (Config_t_item::Singleton().GetConfig(row->f_BaitID))
            m_AllFishingBait.push_back(row->f_BaitID);
        else
            Log::Error("ItemID Dot find:{0}", row->f_BaitID);
}

void UI_FishingBaitWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // The choice does not outlast one showing. It is reset before the cells are filled, since
    // ShowBaits compares each bait with it.
    m_CurrFishBait = 0;
    // Nothing else in this method fills the list: ShowBaits runs through FollowBag, so counts and
    // buttons follow the bag.
    FollowBag({m_shown, this, &UI_FishingBaitWnd::ShowBaits});
}

void UI_FishingBaitWnd::ShowBaits()
{
    m_CellFishingBaitList.Show(m_AllFishingBait.size(), [this](UI_Cell_FishingBait& cell, int i) {
        const u32 bait = m_AllFishingBait[i];
        // Each callback captures the bait's id and not the cell, so it keeps its meaning whatever
        // the cell shows later.
        cell.Show(bait, m_life([this, bait] { OnClickEquip(bait); }), m_life([this, bait] { OnClickBuy(bait); }));
        cell.SetEquipped(bait == m_CurrFishBait);
    });
}

void UI_FishingBaitWnd::OnClickEquip(u32 bait)
{
    // A second click on the equipped bait takes it off again: with 7 equipped, a click on 7 gives
    // 0 and a click on 8 gives 8.
    m_CurrFishBait = m_CurrFishBait == bait ? 0 : bait;
    // Only the marks change here, so the cells keep their counts, pictures and handlers.
    m_CellFishingBaitList.Each(
        [this](UI_Cell_FishingBait& cell, int i) { cell.SetEquipped(m_AllFishingBait[i] == m_CurrFishBait); });
}

void UI_FishingBaitWnd::OnClickBuy(u32 bait)
{
    constexpr u32 kUsualCount = 5;
    UI_QuickBuyWnd::CreateWnd(bait, kUsualCount);
}

void UI_FishingBaitWnd::OnClickBtnOk()
{
    // Without a bait the player gets a tip and the window stays open for a choice.
    if (m_CurrFishBait == 0)
        return TellKey("当前还没装备鱼饵", Tell::Tip);
    ClientFish& fish = ClientFish::Singleton();
    // This is a copy of the shared pointer and not a reference, so the spot stays alive through
    // the closing and the broadcast even if ClientFish lets go of it.
    const Shared<ClientData::FishingParameter> spot = fish.curFishParame;
    Close();
    if (!spot)
        return;
    // The bait is stored before the broadcast, so that a listener that reacts at once already
    // finds it.
    fish.fishingFoodID = m_CurrFishBait;
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFish, spot->index);
}

} // namespace Modules::UI
