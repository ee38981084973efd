/*
 * Shows the functions of the growth line that still have an unclaimed reward, with the details of
 * the chosen one, and lets the player claim its reward or go to its building. ShowLockLevel builds
 * the list from ClientGrowthLine and ends in ShowSelect, which a tap on a cell also calls.
 * m_FuncId holds the choice and is what both buttons act on. After a claim is answered the list is
 * built again around the next function, or the window closes if all are taken.
 */
#include "client/assets/AssetItems.h"
#include "client/config/player/LevelTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/map/WorldMapView.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A function of the growth line.
class UI_Cell_LockLevel : public Component, public ILittleRedPointable {
    WIDGET(SceneObject, m_Normal);
    WIDGET(SceneObject, m_Select);
    WIDGET(UILabel, m_LblName);
    WIDGET(UISprite, m_SpriteIcon);
    WIDGET(SceneObject, m_dotPlace);

public:
    Callback<u32> m_Action; // It gets the function when the player taps the cell.

    void Awake() override
    {
        // The action is looked up at the tap, because the window sets m_Action after the cell has
        // awoken.
        OnClick(Object(), m_life([this] { m_Action(m_FuncId); }));
        LittleRedPointManager::Singleton().Register(this);
    }

    void Show(const Item_t_growth_line& row)
    {
        m_FuncId = row.f_FuncID;
        m_LblName->SetText(row.f_FuncName());
        m_SpriteIcon->SetSprite(row.f_IconName);
    }

    // Show has to come first, since the comparison uses the id it stores.
    void ShowChosen(u32 funcId)
    {
        m_Normal->SetActive(m_FuncId != funcId);
        m_Select->SetActive(m_FuncId == funcId);
    }

    std::vector<ILittleRedPoint*> GetLittleRedPoint() override
    {
        constexpr i32 kDepth = 100;
        constexpr Vec3 kPlace{104, 24, 0};
        // The condition reads m_FuncId each time it is asked, so a cell reused for another
        // function gets the right dot without a new red point.
        return {LittleRedPoint::Create(
            eFuncOpenKey::None, *m_dotPlace, [this] { return ClientGrowthLine::Singleton().HasGrowthLine(m_FuncId); }, kDepth,
            kPlace)};
    }

private:
    u32 m_FuncId = 0;
};
COMPONENT(UI_Cell_LockLevel)

/// The functions that open with the player's level. Each gives a reward once. It opens with the function to show.
class UI_LockLevelWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnBack);
    WIDGET(UIScrollView, m_functionView);
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_cellPattern);
    WIDGET(UILabel, m_LblSelectName);
    WIDGET(UILabel, m_LblSelectLv);
    WIDGET(UILabel, m_LblSelectDes);
    WIDGET(UITexture, m_ModelTexture);
    WIDGET(RewardList, m_previews);
    WIDGET(RewardList, m_rewards);
    WIDGET(UIButton, m_BtnConfirmGet);
    WIDGET(UIButton, m_BtnGoto);
    WIDGET(SceneObject, m_Level);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;

private:
    void ShowLockLevel(u32 funcId); // Lists the functions, and scrolls to this one.
    void ShowSelect(u32 id);
    void ClickConfirmGet();
    void ClickGoto();

    static u32 NextFunction(); // One whose reward waits, or else the one to aim for.
    static std::optional<WorldMapView::BuildingType> GetBuildName(std::string_view name);

    CellList<UI_Cell_LockLevel> m_ListCell;
    ImageSlot m_AssetModel;
    // The chosen function. Between OnShowWnd and OnReadShow it just carries the function to start
    // with.
    u32 m_FuncId = 0;
};
WINDOW(UI_LockLevelWnd, ui_lock_level)

void UI_LockLevelWnd::InitWndOnAwake()
{
    m_ListCell.Make(*m_Grid, *m_cellPattern);
    m_BtnBack->OnClick({this, &UI_LockLevelWnd::Close});
    m_BtnConfirmGet->OnClick({this, &UI_LockLevelWnd::ClickConfirmGet});
    m_BtnGoto->OnClick({this, &UI_LockLevelWnd::ClickGoto});
}

void UI_LockLevelWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The opener may name a function; without a number in the window data the best one is picked
    // here.
    m_FuncId = wndData.Number<u32>().value_or(NextFunction());
}

/// A list can be scrolled once its window is active.
void UI_LockLevelWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    ShowLockLevel(m_FuncId);
}

void UI_LockLevelWnd::ShowLockLevel(u32 funcId)
{
    const std::vector<u32>& functions = ClientGrowthLine::Singleton().GrowthLineUnGetRewardFuncIds();
    m_ListCell.Show(functions.size(), [&](UI_Cell_LockLevel& cell, int i) {
        // The row is dereferenced without a test, which rests on the unclaimed ids having been
        // drawn from this same table.
        cell.Show(*Config_t_growth_line::Singleton().GetGrowthLineByFuncId(functions[i]));
        cell.m_Action = {this, &UI_LockLevelWnd::ShowSelect};
    });
    // For an id that isn't in the list, find gives the end, so place equals the size and isListed
    // is false.
    const auto place = std::ranges::find(functions, funcId) - functions.begin();
    const bool isListed = place < std::ssize(functions);
    // The position is a share of the way from 0 to 1: in a list of five, place 2 gives 0.5 and
    // place 4 gives 1. A single entry has nothing to scroll and would divide by zero.
    if (isListed && functions.size() > 1)
        m_functionView->SetPosition({0, static_cast<float>(place) / static_cast<float>(functions.size() - 1)});
    // A function that isn't listed, such as one already claimed, gives way to the first in the
    // list. With an empty list the id is kept, so its details can still be shown.
    ShowSelect(isListed || functions.empty() ? funcId : functions.front());
}

void UI_LockLevelWnd::ShowSelect(u32 id)
{
    m_FuncId = id;
    m_ListCell.Each([id](UI_Cell_LockLevel& cell, int) { cell.ShowChosen(id); });
    const Config_t_growth_line& table = Config_t_growth_line::Singleton();
    const Row<Item_t_growth_line> row = table.GetGrowthLineByFuncId(m_FuncId);
    // Without a row there is nowhere to go, so the button is hidden before the method returns.
    // With a row this is provisional and is settled further down.
    m_BtnGoto->Object().SetActive(bool(row));
    if (!row)
        return;
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    const bool isOpen = ClientPlayer::Singleton().RoleInfo()->Level() >= row->f_UnlockLevel;
    m_LblSelectName->SetText(row->f_FuncName());
    m_LblSelectLv->SetText(std::to_string(row->f_UnlockLevel));
    m_LblSelectDes->SetText(row->f_FuncDes());
    m_BtnConfirmGet->SetOn(isOpen);
    // Being open isn't enough: the button also needs a building that GetBuildName can match, or
    // ClickGoto would have no target.
    m_BtnGoto->Object().SetActive(isOpen && GetBuildName(row->f_BuildingName));
    m_Level->SetActive(!isOpen);
    m_ModelTexture->Object().SetLocalScale(Vec3(row->f_BuildingSize));
    // The building's name in the table doubles as the name of its picture, so it is used here as
    // written, without the renaming of GetBuildName.
    m_AssetModel.Show(*m_ModelTexture, New<ImageAssetItem>("GrowthLine/", row->f_BuildingName));
    std::vector<Shared<ClientItemData>> previews;
    for (const u32 item : table.GetPreViews(m_FuncId, sex))
        previews.push_back(ClientItemData::CreateItem(item));
    m_previews->Show(previews);
    m_rewards->Show(table.GetRewardItems(m_FuncId, sex));
}

void UI_LockLevelWnd::ClickConfirmGet()
{
    // ClientGrowthLine calls this after a refusal too, so the list is rebuilt in both cases. The
    // id it passes is ignored, because NextFunction prefers a reward that can be claimed at once.
    ClientGrowthLine::Singleton().SendMsgGetGrowthLineReward(m_FuncId, m_shown([this](u32) {
        // After a refusal ClientGrowthLine sends no such event itself, so this is the one that
        // listeners get.
        Messenger::Broadcast(MessengerEventDef::RefreshGrowthLine);
        if (ClientGrowthLine::Singleton().GrowthLineGetAll())
            Close();
        else
            ShowLockLevel(NextFunction());
    }));
}

void UI_LockLevelWnd::ClickGoto()
{
    const auto row = Config_t_growth_line::Singleton().GetGrowthLineByFuncId(m_FuncId);
    // The building is worked out again from the current row, and a missing row or an unmatched
    // name leaves the tap without effect.
    if (const auto building = row ? GetBuildName(row->f_BuildingName) : std::nullopt)
        WorldMapView::OpenBuilding(*building, UIFlag::ui_lock_level);
}

/* static */ u32 UI_LockLevelWnd::NextFunction()
{
    // Claimable rewards come first, in the order of the list. With none waiting, the function that
    // ClientGrowthLine has set as next is used.
    return ClientGrowthLine::Singleton().HasAllRedPointGrowthLine() ? ClientGrowthLine::Singleton().GrowthLineRedPoints().front()
                                                                    : ClientGrowthLine::Singleton().GrowthLineFuncId();
}

/// The table calls two buildings by older names.
/* static */ std::optional<WorldMapView::BuildingType> UI_LockLevelWnd::GetBuildName(std::string_view name)
{
    // Both names are tested against the original in one expression. Done as two replacements in
    // turn, "Home" would become "DanceRegiment" and then wrongly "Idol".
    const std::string_view present = name == "Home" ? "DanceRegiment" : name == "DanceRegiment" ? "Idol" : name;
    // The enum's own entry names are searched, so a name must match one exactly; anything else
    // gives no building.
    for (const EnumTable::Entry& building : TableOf<WorldMapView::BuildingType>().Entries())
        if (building.m_name == present)
            return static_cast<WorldMapView::BuildingType>(building.m_value);
    return std::nullopt;
}

} // namespace Modules::UI
