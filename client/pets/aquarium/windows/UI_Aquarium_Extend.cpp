/*
 * Lets the player choose how many places to add to the aquarium, shows the stones held against
 * those needed, and asks for the extension. Choose stores the number and redraws, so the buttons,
 * the opening and bag changes all pass through it. The price is summed from one table row per new
 * place and thus depends on the present capacity as well as the number. Confirming hands that sum
 * to Purchase, whose callback sends the new total capacity, not the places added. A capacity
 * change then leads to UpdateData, which picks a new number or closes the window.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/items/shops/Purchase.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Makes the aquarium larger, place by place. Each place costs stones.
class UI_Aquarium_Extend : public UI_PopupWnd {
    WIDGET(UILabel, m_MaterialNum_1); // Stones held and needed.
    WIDGET(UILabel, m_MaterialOldNum_2); // The present capacity, and what is added.
    WIDGET(UILabel, m_materialAddNum_2);
    WIDGET(UITexture, m_TextureStone);
    WIDGET(SceneObject, m_Btn_Tip);
    WIDGET(SceneObject, m_Btn_Reduce);
    WIDGET(SceneObject, m_Btn_Add);
    WIDGET(UILabel, m_AddNum);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    static u32 StonesFor(u32 capacity); // The price of the last place of such an aquarium.
    u32 StonesNeeded() const;
    void Choose(u32 places);
    void UpdateData();

    u32 m_selectAddRoom = 0;
    // The default stays in use when the table has no row for the first place beyond the default
    // capacity.
    u32 m_stoneID = ClientFish::kStone;
    ImageSlot m_stone;
};
WINDOW(UI_Aquarium_Extend, ui_aquarium_extend, ui_aquarium)

/* static */ u32 UI_Aquarium_Extend::StonesFor(u32 capacity)
{
    const Row<Item_t_aquarium_capacity> row = Config_t_aquarium_capacity::Singleton().GetConfig(capacity);
    // A capacity without a row adds nothing to the sum.
    return row ? static_cast<u32>(row->GetExtendMess().ItemCount) : 0;
}

u32 UI_Aquarium_Extend::StonesNeeded() const
{
    u32 needed = 0;
    // Counts from 1 because a row holds the price of reaching its own capacity. With a capacity of
    // 10 and 3 places chosen, rows 11, 12 and 13 are added; at 2, 3 and 4 stones that makes 9.
    for (u32 i = 1; i <= m_selectAddRoom; ++i)
        needed += StonesFor(ClientFish::Singleton().AquariumCapCount() + i);
    return needed;
}

void UI_Aquarium_Extend::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    engine::OnClick(*m_Btn_Tip, m_life([this] { UI_SpiritPreviewWnd::ExplainItem(ClientItemData::CreateItem(m_stoneID)); }));
    // The number is unsigned, so taking 1 from 0 would wrap to a huge value, and StonesNeeded
    // would loop that many times.
    engine::OnClick(*m_Btn_Reduce, m_life([this] { Choose(m_selectAddRoom > 0 ? m_selectAddRoom - 1 : 0); }));
    engine::OnClick(*m_Btn_Add, m_life([this] {
        // Tested before the step: with a capacity of 28, a maximum of 30 and 2 chosen, 28 + 2
        // already reaches the limit and the number stays.
        if (ClientFish::Singleton().AquariumCapCount() + m_selectAddRoom >= ClientFish::AquariumMaxCapCount())
            return TellKey("超出最大容量!", Tell::Tip);
        Choose(m_selectAddRoom + 1);
    }));
}

void UI_Aquarium_Extend::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::str_OnAquariumCapChange, {m_shown, this, &UI_Aquarium_Extend::UpdateData});
    // Choosing the same number again keeps the player's choice and refreshes the stones held.
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] { Choose(m_selectAddRoom); }));
}

void UI_Aquarium_Extend::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // One row names the stone for the whole window, so the rows of all further places have to cost
    // the same item.
    if (const Row<Item_t_aquarium_capacity> row =
            Config_t_aquarium_capacity::Singleton().GetConfig(ClientFish::AquariumDefCapCount() + 1))
        m_stoneID = row->GetExtendMess().ItemID;
    m_stone.Show(*m_TextureStone, ItemPicture(Config_t_item::Singleton().GetConfig(m_stoneID)));
    Choose(1);
}

void UI_Aquarium_Extend::Choose(u32 places)
{
    const ClientFish& fish = ClientFish::Singleton();
    // Stored first, because StonesNeeded reads the member.
    m_selectAddRoom = places;
    const u32 held = ClientItem::Singleton().GetItemAllCount(m_stoneID), needed = StonesNeeded();
    // Only the needed number turns red when stones are short: 3 of 5 gives "3/[ff6a6a]5[-]", while
    // 5 of 5 stays plain.
    m_MaterialNum_1->SetText(Format(held < needed ? "{0}/[ff6a6a]{1}[-]" : "{0}/{1}", held, needed));
    m_MaterialOldNum_2->SetText(std::to_string(fish.AquariumCapCount()));
    m_materialAddNum_2->SetText(Format("(+{0})", m_selectAddRoom));
    m_AddNum->SetText(Format("{0}/{1}", m_selectAddRoom, ClientFish::AquariumMaxCapCount() - fish.AquariumCapCount()));
}

void UI_Aquarium_Extend::OnClickBtnOk()
{
    if (m_selectAddRoom == 0)
        return TellKey("扩容数量不能为0", Tell::Tip);
    // Fixed now and captured by value, so the capacity sent matches the price worked out here,
    // even if the choice changes before the callback runs. It is sent as a u8 and has to stay
    // within 255.
    const u32 capacity = ClientFish::Singleton().AquariumCapCount() + m_selectAddRoom;
    Purchase::Need(m_stoneID, StonesNeeded(),
        m_shown([capacity] { ClientFish::Singleton().SendExtendAquariumCup(static_cast<u8>(capacity)); }));
}

/// Chooses as many further places as the stones pay for.
void UI_Aquarium_Extend::UpdateData()
{
    // The member still holds the number from before the change, so this message has to come before
    // Choose overwrites it.
    if (m_selectAddRoom > 0)
        TellText(Format(Localization::Get("容量+{0}"), m_selectAddRoom), Tell::Tip);
    const u32 capacity = ClientFish::Singleton().AquariumCapCount(), most = ClientFish::AquariumMaxCapCount();
    if (capacity >= most)
        return CloseWnd();
    u32 left = ClientItem::Singleton().GetItemAllCount(m_stoneID), places = 0;
    // Takes places one by one while the next is affordable and below the maximum. With 10 stones
    // and prices 3, 4 and 5, two places leave 3 stones and the third is refused. The increment
    // inside the subtraction makes it use the same row as the test. The result may be 0, which
    // OnClickBtnOk turns down.
    while (capacity + places < most && StonesFor(capacity + places + 1) <= left)
        left -= StonesFor(capacity + ++places);
    Choose(places);
}

} // namespace Modules::UI
