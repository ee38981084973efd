/*
 * Lists the kinds of fish in the bag and offers three ways to use them: into the aquarium,
 * recycled into another item, or sent to the family. The first two open a panel with a count
 * picker, and both panels share m_chosen. ShowFish is the central redraw: it rebuilds the list,
 * then refills each open panel or closes it. Confirming only sends a request; the replies and bag
 * changes lead back to ShowFish, replies with the counts set to 1, bag changes with the present
 * counts kept.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A kind of fish in the bag, and what can be done with it.
class UI_Aquarium_FishHourse_Item : public Component {
    WIDGET(UILabel, m_Label_FishName);
    WIDGET(UITexture, m_Texture_Fish);
    WIDGET(UILabel, m_Label_Count);

public:
    // Public because the window binds these clicks; what they do needs its panels.
    WIDGET(SceneObject, m_Btn_ReUse);
    WIDGET(SceneObject, m_Obj_EnWater);
    WIDGET(SceneObject, m_Obj_Send);

    void Show(u32 fish);

private:
    ImageSlot m_icon;
};
COMPONENT(UI_Aquarium_FishHourse_Item)

void UI_Aquarium_FishHourse_Item::Show(u32 fish)
{
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(fish);
    m_Label_FishName->SetText(row->f_Name());
    m_Label_Count->SetText(Format("X{0}", ClientItem::Singleton().GetItemAllCount(fish)));
    m_icon.Show(*m_Texture_Fish, ItemPicture(row));
}

/// The caught fish. They go into the aquarium, are turned into fish meat, or are sent to the family.
class UI_Aquarium_FishHourse : public QVNormalWnd {
    WIDGET(SceneObject, m_Btn_MainReturn);
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_FishCard);
    WIDGET(SceneObject, m_empty);

    WIDGET(SceneObject, m_Mode_EnWater);
    WIDGET(SceneObject, m_Btn_EnWaterReturn);
    WIDGET(UITexture, m_EnWaterTex_Fish);
    WIDGET(UILabel, m_CurCapLab);
    WIDGET(UIInput, m_EnWaterInput);
    WIDGET(SceneObject, m_BtnEnwaterAdd);
    WIDGET(SceneObject, m_BtnEnwaterReduce);
    WIDGET(SceneObject, m_Btn_EnWaterSure);
    WIDGET(SceneObject, m_Btn_EnWaterChancel);

    WIDGET(SceneObject, m_Mode_ReUse);
    WIDGET(SceneObject, m_Btn_ReUseReturn);
    WIDGET(UITexture, m_ReUseTex_Fish);
    WIDGET(UITexture, m_ReUseTex_FishMeat);
    WIDGET(UILabel, m_ReUseItemFishName);
    WIDGET(UILabel, m_ReUseItemFishNum);
    WIDGET(UILabel, m_ReUseItemFishMeatName);
    WIDGET(UILabel, m_ReuseFishMeatNum);
    WIDGET(UIInput, m_ReUseChooseNumInput);
    WIDGET(SceneObject, m_Btn_ReUseAdd);
    WIDGET(SceneObject, m_Btn_ReUseReduse);
    WIDGET(SceneObject, m_Btn_ReUseSure);
    WIDGET(SceneObject, m_Btn_ReUseChancel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowAllItem();
    void ShowFish(int intoWater, int intoMeat);
    void FishEnwater(u32 fish);
    void FishReUse(u32 fish);
    void ShowWater(u32 fish, int count);
    void ShowMeat(u32 fish, int count);
    void FishSend(u32 fish);
    void PutIntoWater();
    void ShowReward();
    void OnReUseRes();

    // In the order of the cells, and replaced as a whole by each ShowFish.
    std::vector<u32> m_fishList;
    CellList<UI_Aquarium_FishHourse_Item> m_cells;
    u32 m_chosen = 0; // The kind of fish in the open panel.
    CountPicker m_waterCount, m_reuseCount;
    ImageSlot m_waterIcon, m_fishIcon, m_meatIcon;
};
WINDOW(UI_Aquarium_FishHourse, ui_aquarium_fishhourse, ui_aquarium)

void UI_Aquarium_FishHourse::InitWndOnAwake()
{
    m_cells.Make(*m_Grid, *m_FishCard);
    engine::OnClick(*m_Btn_MainReturn, {this, &UI_Aquarium_FishHourse::Close});
    // Leaving a panel only hides it. m_chosen keeps its value, which does no harm because ShowFish
    // uses it only for panels that are open.
    for (SceneObject* button : {m_Btn_EnWaterReturn.Get(), m_Btn_EnWaterChancel.Get()})
        engine::OnClick(*button, m_life([this] { m_Mode_EnWater->SetActive(false); }));
    for (SceneObject* button : {m_Btn_ReUseReturn.Get(), m_Btn_ReUseChancel.Get()})
        engine::OnClick(*button, m_life([this] { m_Mode_ReUse->SetActive(false); }));
    engine::OnClick(*m_Btn_EnWaterSure, {this, &UI_Aquarium_FishHourse::PutIntoWater});
    // Fish and count are read at the click. The panel stays open, and the reply's redraw refills
    // it with what is left or closes it when none is.
    engine::OnClick(*m_Btn_ReUseSure,
        m_life([this] { ClientFish::Singleton().SendRecycleFish(m_chosen, static_cast<u32>(m_reuseCount.Value())); }));
    m_waterCount.Bind({.m_minus = m_BtnEnwaterReduce.Get(), .m_plus = m_BtnEnwaterAdd.Get(), .m_input = m_EnWaterInput.Get()});
    m_reuseCount.Bind(
        {.m_minus = m_Btn_ReUseReduse.Get(), .m_plus = m_Btn_ReUseAdd.Get(), .m_input = m_ReUseChooseNumInput.Get()});
    // The amount of the reward depends on the count, so each change redraws it. The water picker
    // needs no such callback, since nothing else in its panel follows its count.
    m_reuseCount.m_onChange.Set({this, &UI_Aquarium_FishHourse::ShowReward});
    m_reuseCount.m_onLimit.Set(m_life([](int side) {
        // Only running into the upper limit is told; the lower one is passed over in silence.
        if (side > 0)
            TellKey("超出回收鱼的数量!", Tell::Tip);
    }));
}

void UI_Aquarium_FishHourse::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::str_OnAquariumEnWater, {m_shown, this, &UI_Aquarium_FishHourse::ShowAllItem});
    Messenger::AddListener(Events::str_OnAquariumUpdateFishHourse, {m_shown, this, &UI_Aquarium_FishHourse::ShowAllItem});
    Messenger::AddListener(Events::str_OnAquariumRecycle, {m_shown, this, &UI_Aquarium_FishHourse::OnReUseRes});
    // The present counts are handed back in, so a bag change for some other reason does not throw
    // away the number the player is choosing.
    Messenger::AddListener(Events::OnBagChanged, m_shown([this] { ShowFish(m_waterCount.Value(), m_reuseCount.Value()); }));
}

void UI_Aquarium_FishHourse::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Hidden before ShowAllItem, which would otherwise refill a panel left open last time with the
    // fish chosen then.
    m_Mode_EnWater->SetActive(false);
    m_Mode_ReUse->SetActive(false);
    ShowAllItem();
}

void UI_Aquarium_FishHourse::ShowAllItem() { ShowFish(1, 1); }

/// An open panel is filled anew, with this count chosen, and closes when its fish have run out.
void UI_Aquarium_FishHourse::ShowFish(int intoWater, int intoMeat)
{
    m_fishList = ClientFish::GetBagFishList();
    m_empty->SetActive(m_fishList.empty());
    m_cells.Show(m_fishList.size(), [this](UI_Aquarium_FishHourse_Item& cell, int i) {
        // The handlers below capture the fish itself and not its index, because the next ShowFish
        // replaces m_fishList and may shift the places.
        const u32 fish = m_fishList[static_cast<std::size_t>(i)];
        cell.Show(fish);
        engine::OnClick(*cell.m_Obj_EnWater, m_life([this, fish] { FishEnwater(fish); }));
        engine::OnClick(*cell.m_Btn_ReUse, m_life([this, fish] { FishReUse(fish); }));
        engine::OnClick(*cell.m_Obj_Send, m_life([this, fish] { FishSend(fish); }));
    });
    // Tested once for both panels, as they share m_chosen. The panels are refilled rather than
    // left alone because the held number, and with it the pickers' upper limit, may have changed.
    const bool isHeld = ClientItem::Singleton().GetItemAllCount(m_chosen) > 0;
    if (m_Mode_EnWater->ActiveSelf())
        isHeld ? ShowWater(m_chosen, intoWater) : m_Mode_EnWater->SetActive(false);
    if (m_Mode_ReUse->ActiveSelf())
        isHeld ? ShowMeat(m_chosen, intoMeat) : m_Mode_ReUse->SetActive(false);
}

void UI_Aquarium_FishHourse::FishSend(u32 fish) { UIManager::Open(UIFlag::ui_aquarium_family, {.data = fish}); }

// ---- Into the water

void UI_Aquarium_FishHourse::FishEnwater(u32 fish) { ShowWater(fish, 1); }

void UI_Aquarium_FishHourse::ShowWater(u32 fish, int count)
{
    const ClientFish& model = ClientFish::Singleton();
    // Both numbers are made signed before subtracting. Unsigned, a capacity of 10 with 12 fish
    // would wrap to a huge number instead of giving -2.
    const int free = static_cast<int>(model.AquariumCapCount()) - static_cast<int>(model.FishCount());
    const int held = static_cast<int>(ClientItem::Singleton().GetItemAllCount(fish));
    // PutIntoWater and later redraws take the fish from here.
    m_chosen = fish;
    m_Mode_EnWater->SetActive(true);
    m_waterIcon.Show(*m_EnWaterTex_Fish, ItemPicture(Config_t_item::Singleton().GetConfig(fish)));
    m_CurCapLab->SetText(Format("{0}/{1}", model.FishCount(), model.AquariumCapCount()));
    // The limit is the smaller of free places and fish held: 3 free and 5 held allow 3.
    m_waterCount.Set(1, std::min(free, held), count);
}

void UI_Aquarium_FishHourse::PutIntoWater()
{
    const ClientFish& model = ClientFish::Singleton();
    const u32 count = static_cast<u32>(m_waterCount.Value());
    // A full aquarium gives the picker an upper limit of 0 while the button stays active, so the
    // count is tested here again. With 8 fish in 10 places, adding 3 makes 11 and is refused,
    // adding 2 passes.
    if (Refused({{count == 0, "请检查数量"}, {model.FishCount() + count > model.AquariumCapCount(), "容量已满"}}))
        return;
    ClientFish::Singleton().SendEnWaterFish(m_chosen, count);
}

// ---- Into meat

void UI_Aquarium_FishHourse::FishReUse(u32 fish) { ShowMeat(fish, 1); }

void UI_Aquarium_FishHourse::ShowMeat(u32 fish, int count)
{
    const Row<Item_t_aquarium_recycle> row = Config_t_aquarium_recycle::Singleton().GetConfig(fish);
    const Config_t_item& items = Config_t_item::Singleton();
    const Row<Item_t_item> reward = row ? items.GetConfig(row->GetRecycleItem().ItemID) : Row<Item_t_item>();
    // A fish without a recycle row, or whose reward has no item row, leaves here before m_chosen
    // or the panel is touched, so its click does not open the panel. ShowReward depends on this,
    // as it reads the recycle row of m_chosen untested.
    if (!reward)
        return;
    // Set before the picker, whose change callback runs ShowReward and looks this fish up.
    m_chosen = fish;
    m_Mode_ReUse->SetActive(true);
    m_fishIcon.Show(*m_ReUseTex_Fish, ItemPicture(items.GetConfig(fish)));
    m_meatIcon.Show(*m_ReUseTex_FishMeat, ItemPicture(reward));
    m_ReUseItemFishName->SetText(items.GetConfig(fish)->f_Name());
    m_ReUseItemFishMeatName->SetText(reward->f_Name());
    m_reuseCount.Set(1, static_cast<int>(ClientItem::Singleton().GetItemAllCount(fish)), count);
    // Called outright because the labels depend on the fish as well: going from one kind to
    // another may leave the count at 1 both times.
    ShowReward();
}

void UI_Aquarium_FishHourse::ShowReward()
{
    const Row<Item_t_aquarium_recycle> row = Config_t_aquarium_recycle::Singleton().GetConfig(m_chosen);
    m_ReUseItemFishNum->SetText(Format("{0}/{1}", m_reuseCount.Value(), ClientItem::Singleton().GetItemAllCount(m_chosen)));
    // ItemCount is the yield of a single fish, so 3 fish at 5 each show 15.
    m_ReuseFishMeatNum->SetText(std::to_string(m_reuseCount.Value() * row->GetRecycleItem().ItemCount));
}

void UI_Aquarium_FishHourse::OnReUseRes()
{
    // The window behind is brought up to date first. The goods shown on top come from ClientFish,
    // not from the amount ShowReward worked out.
    ShowAllItem();
    UI_ItemRewardWnd::Create(ClientFish::Singleton().recycleItemList);
}

} // namespace Modules::UI
