/*
 * Shows the church's five buildings as open or locked and leads through their doors. One table of
 * rules serves both Init, which paints the map, and OpenBuilding, which tests the same rules again
 * at the click. A locked door brings up a box that points to the lobby or to the search for a
 * lover. The door of the rings may first ask whether their level is to be kept; that answer goes
 * to the server, and KeepLevelCallback finishes the matter.
 */
#include "client/social/wedding/church/UI_ChurchMapWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/HelpTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/DateTime.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/progress/tasks/window/UI_TaskWndNew.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/social/wedding/WeddingEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_ChurchMapWnd, ui_church_map, ui_church)

namespace {

/// What a door needs, and what a player who lacks it is told.
struct Building {
    std::optional<EFunctionSwitch> m_switch; // The wedding has none.
    bool m_needsMarriage = false;
    std::string_view m_lockedText;
};
// Indexed by the value of BuildingType, like m_open and m_locked, so the three orders must change
// together. The empty first entry is the wedding, which passes both tests below.
constexpr Building kBuildingRules[] = {
    {},
    {EFunctionSwitch::EFunctionSwitch_LoveTree, true,
        "[505050]结婚后才能使用此功能\n爱情树: 抽奖玩法，主要产出<戒指>的培养材料[-]"},
    {EFunctionSwitch::EFunctionSwitch_Ring, true, "[505050]结婚后才能使用此功能\n戒指: 使用后会显示在玩家昵称的后面[-]"},
    {EFunctionSwitch::EFunctionSWitch_CoupleQuest, true,
        "[505050]结婚后才能使用此功能\n伴侣任务: 主要产出<戒指>的培养材料、<爱情树>的抽奖材料[-]"},
    {EFunctionSwitch::EFunctionSwitch_CoupleDiary, false,
        "[505050]拥有情侣后才能使用此功能\n日记: 双方每日签到，可以增加情缘值[-]"},
};

bool IsSwitchedOn(const Building& building) { return !building.m_switch || FunctionSwitches::isSystemOpen(*building.m_switch); }

bool HasPartnerFor(const Building& building)
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // A rule without a switch asks for no partner either, whatever m_needsMarriage says. For the
    // diary a lover is enough; the tree, the ring and the tasks need a marriage.
    return !building.m_switch || (building.m_needsMarriage ? couple.IsMarried() : !couple.Single());
}

} // namespace

void UI_ChurchMapWnd::InitWndOnAwake()
{
    using enum ChurchMapData::BuildingType;
    m_BtnWedding->OnClick({this, &UI_ChurchMapWnd::OpenLobby});
    // The type is copied into each handler, because the list of pairs is gone once the loop ends.
    for (const auto& [button, type] :
        {std::pair(m_BtnLoveTree.Get(), LoveTree), {m_BtnRing.Get(), Ring}, {m_BtnTask.Get(), Task}, {m_BtnDiary.Get(), Diary}})
        button->OnClick(m_life([this, type = type] { OpenBuilding(type); }));
    // The captured reference leads to the window's own box, not to a local, so it still holds when
    // the button is clicked later.
    const auto closes = [this](
                            SceneObject& button, SceneObject& box) { OnClick(button, m_life([&box] { box.SetActive(false); })); };
    // Closing the ring box sends no answer. divorceTime stays as it was, and EnterRings will ask
    // again.
    closes(*m_BtnConsider, *m_RingMessageBox);
    closes(*m_BtnMessageBoxClose, *m_RingMessageBox);
    closes(*m_BtnLoveTreeMessageBoxClose, *m_MapChurchMessageBox);
    OnClick(*m_BtnKeepLevel, m_life([this] { KeepLevel(true); }));
    OnClick(*m_BtnNoKeepLevel, m_life([this] { KeepLevel(false); }));
    OnClick(*m_BtnToGetMarried, m_life([this] {
        m_MapChurchMessageBox->SetActive(false);
        OpenLobby();
    }));
    OnClick(*m_BtnLookingLove, m_life([this] {
        m_MapChurchMessageBox->SetActive(false);
        UI_PersonalInfoNewWnd::Create(UIFlag::none, UI_PersonalInfoNewWnd::Content{UI_PersonalInfoNewWnd::TagType::Couple});
    }));
    OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Church}); });
    OnClick(*m_BtnClose, {this, &UI_ChurchMapWnd::Close}); // The town or its map has been waiting behind it.
}

void UI_ChurchMapWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_BGElem.Show(*m_TxBG, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_Church"));
    Init();
}

void UI_ChurchMapWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_BGElem.Clear();
}

void UI_ChurchMapWnd::RegisterMessage()
{
    Messenger::AddListener(ClientCouple::str_KeepRingLevelRes, {m_shown, this, &UI_ChurchMapWnd::KeepLevelCallback});
    // The same Init that runs at showing repaints the doors when the church's data change.
    Messenger::AddListener(MessengerEventDef::RefreshChurchMapData, {m_shown, this, &UI_ChurchMapWnd::Init});
}

void UI_ChurchMapWnd::Init()
{
    for (int i = 0; i < kBuildings; ++i) {
        // With every switch on, a single player finds just the wedding open, a player with a lover
        // the diary as well, and a married one all five. A closed switch locks its building even
        // for the married.
        const bool isOpen = IsSwitchedOn(kBuildingRules[i]) && HasPartnerFor(kBuildingRules[i]);
        m_open[i].SetActive(isOpen);
        m_locked[i].SetActive(!isOpen);
    }
}

// ---- The doors

void UI_ChurchMapWnd::OpenLobby() { UIManager::Open(UIFlag::ui_marry_lobby, {.previous = UIFlag::ui_church_map}); }

void UI_ChurchMapWnd::OpenBuilding(BuildingType type)
{
    const Building& building = kBuildingRules[static_cast<int>(type)];
    // The partner is tested before the switch, so the player learns what the building is for even
    // while it is closed. If both are lacking, the box and the notice both come.
    if (!HasPartnerFor(building))
        ShowLocked(type);
    if (!IsSwitchedOn(building))
        return TellKey("暂未开放", type == BuildingType::Diary ? Tell::Box : Tell::Tip);
    if (!HasPartnerFor(building))
        return;
    switch (type) {
    case BuildingType::LoveTree: return UIManager::Open(UIFlag::ui_lovetree, {.previous = UIFlag::ui_church_map});
    case BuildingType::Ring: return EnterRings();
    case BuildingType::Task:
        return UIManager::Open(
            UIFlag::ui_task, {.data = TaskExtendData{UI_TaskWndNew::Couple}, .previous = UIFlag::ui_church_map});
    case BuildingType::Diary: return UI_LoverDiaryWnd::CreateOwn();
    case BuildingType::Wedding: return OpenLobby();
    }
}

void UI_ChurchMapWnd::ShowLocked(BuildingType type)
{
    const Building& building = kBuildingRules[static_cast<int>(type)];
    // A player with a lover but no marriage who clicks the ring is sent to the lobby. A single one
    // is sent to look for a lover, as is anyone at the diary's locked door.
    const bool canMarry = building.m_needsMarriage && !ClientCouple::Singleton().Single();
    m_LblLoveTreeContent->SetKey(building.m_lockedText);
    m_BtnToGetMarried->SetActive(canMarry);
    m_BtnLookingLove->SetActive(!canMarry);
    m_MapChurchMessageBox->SetActive(true);
}

// ---- The rings after a divorce

void UI_ChurchMapWnd::EnterRings()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // Zero means that no decision about the rings is pending.
    if (couple.divorceTime == 0)
        return OpenRings();
    const DateTime date = CommonFunc::ConvertIntDateTime(couple.divorceTime);
    // The two texts differ in who ended the marriage: the player or the former partner. Both take
    // the date as {0} and the name as {1}.
    const std::string_view key = couple.requestDivorce ? "{0},您与{1}解除了伴侣关系,您的戒指将重置为初始状态,可花钱保级"
                                                       : "{0},{1}与您解除了伴侣关系,您的戒指将重置为初始状态,可花钱保级";
    const u32 price = couple.ringManager.keepGemNum();
    m_LblTip->SetKey("提示");
    // Month and day are padded to two digits, so March is written 03.
    m_LblContent->SetText(Format(Localization::Get(key), Format("{0}-{1:D2}-{2:D2}", date.Year(), date.Month(), date.Day()),
        PlainText(couple.coupleName)));
    m_LblKeepLevelCost->SetText(price == 0 ? Localization::Get("当前免费") : std::to_string(price));
    m_RingMessageBox->SetActive(true);
}

void UI_ChurchMapWnd::OpenRings() { UIManager::Open(UIFlag::ui_church_ring, {.previous = UIFlag::ui_church_map}); }

void UI_ChurchMapWnd::KeepLevel(bool isKept)
{
    // The reply carries only a code, so the choice is remembered here for KeepLevelCallback.
    m_isKeep = isKept;
    ClientCouple::Singleton().SendMsgRingKeepLevel(isKept);
}

void UI_ChurchMapWnd::KeepLevelCallback(u32 code)
{
    // After a refusal the box stays open and divorceTime stays set, so the player can still choose
    // otherwise.
    if (code != 0)
        return TellKey("钻石不足", Tell::Box);
    ClientCouple& couple = ClientCouple::Singleton();
    m_RingMessageBox->SetActive(false);
    // Clearing the time here lets the next EnterRings go straight to the rings.
    couple.divorceTime = 0;
    // Rings given up are reset on the client too, before their window opens and shows them.
    if (!m_isKeep)
        couple.ringManager.Reset();
    OpenRings();
}

} // namespace Modules::UI
