/*
 * Draws the handbook from the directory in ClientFish, which tells for a fish whether it is
 * missing, caught or already rewarded. The cells and the tap handler read the same directory, so
 * what is drawn and what a tap allows agree. On opening, the window draws what is known, asks for
 * the aquarium's data and draws again when the update event comes. A claim goes out through
 * ClientFish, and its answer refreshes the cells and shows the reward.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/fishing/FishNames.h"
#include "client/pets/fishing/FishingEvents.h"
#include "client/pets/fishing/windows/UI_FishInfoWnd.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

/// A kind of fish in the handbook: a shadow until it has been caught.
class UI_Cell_FishingHandBook : public Component {
    WIDGET(UILabel, m_LabName);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UISprite, m_plate);
    WIDGET(SceneObject, m_RedPoint); // Its reward waits.
    WIDGET(SceneObject, m_claimed);

public:
    void Show(const Item_t_fishing_handbook& row);
    void ShowState();
    u32 FishID() const { return m_fishID; }

private:
    u32 m_fishID = 0;
    ImageSlot m_icon;
};
COMPONENT(UI_Cell_FishingHandBook)

void UI_Cell_FishingHandBook::Show(const Item_t_fishing_handbook& row)
{
    m_fishID = row.f_FishID;
    // Without an item row the name and the picture stay as they are, but the id and the state are
    // still set.
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(m_fishID)) {
        m_LabName->SetText(FishName(*item));
        m_icon.Show(*m_TxIcon, ItemPicture(item));
    }
    ShowState();
}

// Find gives null for a fish not yet caught, which leaves a dark shadow without marks. An entry of
// false gives full colour and the red point, and true gives full colour and the claimed mark.
void UI_Cell_FishingHandBook::ShowState()
{
    const bool* isClaimed = ClientFish::Singleton().MyHandbookDir().Find(m_fishID);
    m_TxIcon->SetColor(isClaimed ? Color(1, 1, 1, 1) : Color(0, 0, 0, 0.75f));
    m_plate->SetColor(isClaimed ? Color(1, 1, 1, 1) : Color(0.55f, 0.55f, 0.65f, 1));
    m_RedPoint->SetActive(isClaimed && !*isClaimed);
    m_claimed->SetActive(isClaimed && *isClaimed);
}

/// Collects the fish that the player has caught. Each kind gives a reward once.
class UI_FishingHandbookWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Close);
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_Pattern);
    WIDGET(UILabel, m_count);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowFish();
    void OnClickCell(u32 fishID);
    void OnClaimed();

    CellList<UI_Cell_FishingHandBook> m_cells;
    // The answer to a claim brings no fish id to OnClaimed, so the id that was sent is kept here
    // to look up the reward.
    u32 m_pressed = 0;
};
WINDOW(UI_FishingHandbookWnd, ui_fishing_handbook, ui_fishing)

void UI_FishingHandbookWnd::InitWndOnAwake()
{
    OnClick(*m_Close, {this, &UI_FishingHandbookWnd::Close});
    m_cells.Make(*m_Grid, *m_Pattern);
}

void UI_FishingHandbookWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::str_OnAquariumUpdateInfo, {m_shown, this, &UI_FishingHandbookWnd::ShowFish});
    Messenger::AddListener(MessengerEventDef::str_OnFishHandBookRes, {m_shown, this, &UI_FishingHandbookWnd::OnClaimed});
}

void UI_FishingHandbookWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ShowFish();
    ClientFish::Singleton().GetSelfAquariumInfo();
}

void UI_FishingHandbookWnd::ShowFish()
{
    const Rows<Item_t_fishing_handbook>& fish = Config_t_fishing_handbook::Singleton().AllFishingHandBook();
    // Claimed or not, each entry counts as caught: 3 entries and 20 rows give 3/20.
    m_count->SetText(Format("{0}/{1}", ClientFish::Singleton().MyHandbookDir().size(), fish.size()));
    m_cells.Show(fish.size(), [&](UI_Cell_FishingHandBook& cell, int i) {
        cell.Show(*fish[static_cast<std::size_t>(i)]);
        // This must follow cell.Show, which sets the id. The id is captured by value, so the tap
        // does not depend on the cell.
        OnClick(cell.Object(), m_life([this, id = cell.FishID()] { OnClickCell(id); }));
    });
}

void UI_FishingHandbookWnd::OnClickCell(u32 fishID)
{
    const bool* isClaimed = ClientFish::Singleton().MyHandbookDir().Find(fishID);
    if (!isClaimed)
        return TellKey("该图鉴暂未点亮", Tell::Tip);
    if (*isClaimed)
        return TellKey("已领取过该图鉴奖励", Tell::Tip);
    // Only a caught fish with its reward still waiting gets this far.
    m_pressed = fishID;
    ClientFish::Singleton().SendFishHandBook(fishID);
}

void UI_FishingHandbookWnd::OnClaimed()
{
    // A claim changes the marks but adds no kind of fish, so names, pictures and the count need no
    // redraw.
    m_cells.Each([](UI_Cell_FishingHandBook& cell, int) { cell.ShowState(); });
    if (const Row<Item_t_fishing_handbook> row = Config_t_fishing_handbook::Singleton().GetConfig(m_pressed))
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(row->f_Reward));
}

} // namespace Modules::UI
