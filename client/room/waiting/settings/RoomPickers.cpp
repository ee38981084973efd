/*
 * Provides the controls with which a room's settings are picked: carousels for mode and scene,
 * tabs for the level, a list for the order of songs and a popup for the reverse keys. Each control
 * keeps its choice to itself, and nothing here sends it to the server. The two carousels share
 * PickerStrip: InitAllItems collects the numbers, Offer shows them, and a drag or a step ends in
 * OnChosen, which calls OnChanged for a real change.
 */
#include "client/room/waiting/settings/RoomPickers.h"

#include "client/assets/AssetItems.h"
#include "client/config/room/SceneTables.h"
#include "client/core/scene/Named.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

constexpr u8 kMostReverseKeys = 6;

std::string ReverseKeysText(int count) { return Format(Localization::Get("{0}个反键"), count); }

} // namespace

COMPONENT(RoomModeItem)
COMPONENT(SceneItem)
COMPONENT(Cell_ModeItem)
COMPONENT(ModeContentGrid)
COMPONENT(RoomContentGrid)
COMPONENT(GameLevelCtrl)
COMPONENT(SortPanelCtrl)
COMPONENT(UI_ReverseKey_Popups)

void PickerIcon::ShowIcon(std::string_view folder, std::string_view name)
{
    m_IconElem.Show(*m_Tex, New<ImageAssetItem>(folder, name));
}
void RoomModeItem::InitInfo(eDanceGameMode mode) { ShowIcon(TextureFolders::Str_ModeIconFolderName, NameOf(mode)); }
void SceneItem::InitInfo(Row<Item_t_scene> scene) { ShowIcon(TextureFolders::Str_RoomIconFolderName, scene->f_Icon); }

void Cell_ModeItem::InitInfo(eDanceGameMode mode)
{
    m_DanceMode = mode;
    // All cells get the same picture, so m_DanceMode is what tells them apart.
    ShowIcon(TextureFolders::Str_ModeIconFolderName, "Default");
}

// ---- The carousels

void PickerStrip::Offer(std::vector<i32> numbers, i32 current, const std::function<void(SceneObject&, int)>& fill)
{
    // The carousel works with indices, and m_numbers turns them into modes or scene ids. A current
    // number that is not in the list gives the index one past the last.
    m_numbers = std::move(numbers);
    m_current = current;
    m_carousel.Make(*m_Grid, *m_ItemGo);
    m_carousel.m_onChosen.Set({this, &PickerStrip::OnChosen});
    m_carousel.Show(m_numbers.size(), fill, static_cast<int>(std::ranges::find(m_numbers, current) - m_numbers.begin()));
}

bool PickerStrip::CanStep(i32 step) const
{
    // The index is signed so that a step back from the first item gives -1 and is refused. With
    // five items, a step of 1 from index 4 gives 5 and is refused as well.
    const i64 index = std::ranges::find(m_numbers, m_current) - m_numbers.begin() + step;
    return index >= 0 && index < std::ssize(m_numbers);
}

void PickerStrip::Step(i32 step)
{
    // While the player drags the strip, a step is ignored so that the two do not compete for the
    // choice.
    if (!CanStep(step) || m_Grid->GetAbove<UIScrollView>()->IsDragging())
        return;
    const int index = static_cast<int>(std::ranges::find(m_numbers, m_current) - m_numbers.begin() + step);
    m_carousel.Choose(index);
    // If the carousel has also reported the choice itself, the second call finds the number
    // unchanged and announces nothing.
    OnChosen(index);
}

void PickerStrip::OnChosen(int index)
{
    // m_current already holds the new number when OnChanged runs, so listeners that read it get
    // the new choice.
    if (std::exchange(m_current, m_numbers.at(index)) != m_numbers.at(index))
        OnChanged();
}

/* static */ bool ModeContentGrid::IsGameModeEnable(eDanceGameMode mode)
{
    return mode >= eDanceGameMode::Bubble && mode <= eDanceGameMode::Track;
}

void ModeContentGrid::InitAllItems()
{
    const bool hasTrack = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Track);
    std::vector<i32> modes;
    // The count starts at 1 and stops at the first mode that is not enabled. Mode 1 must therefore
    // be enabled, or the list would be empty when its last element is read below.
    for (i32 mode = 1; IsGameModeEnable(static_cast<eDanceGameMode>(mode)); ++mode)
        if (hasTrack || static_cast<eDanceGameMode>(mode) != eDanceGameMode::Track)
            modes.push_back(mode);
    // A room may have been created in a mode that the carousel does not offer otherwise.
    const i32 current = static_cast<i32>(ClientRoom::Singleton().CurrRoomInfo().chooseGameMode);
    // The same step brings Track back for a room already set to it while its switch is off,
    // because Track then lies above the last mode offered.
    if (current > modes.back() && current <= static_cast<i32>(eDanceGameMode::Ride))
        modes.push_back(current);
    // The list is copied into Offer, as the lambda still reads the local one. It holds that local
    // by reference, so the cells must be filled before this method returns.
    Offer(modes, current,
        [&](SceneObject& cell, int index) { cell.Need<RoomModeItem>().InitInfo(static_cast<eDanceGameMode>(modes.at(index))); });
}

void ModeContentGrid::OnChanged() { Messenger::Broadcast(MessengerEventDef::RefreshSettingRoomSongs, true); }

void RoomContentGrid::InitAllItems()
{
    constexpr i32 kDanceStages = 2;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const Rows<Item_t_scene> stages = Config_t_scene::Singleton().GetRoomDatasByType(kDanceStages);
    std::vector<i32> ids;
    // Ids below kRandomScene are raised to it. The list keeps the order and length of stages, so
    // one index serves both.
    for (const Row<Item_t_scene>& stage : stages)
        ids.push_back(std::max<i32>(stage->f_SceneID, RoomCommonDef::kRandomScene));
    // A room whose scene is not on offer is shown as random.
    const bool isRandom = std::ranges::count(ids, room.chooseSceneId) == 0;
    Offer(ids, isRandom ? RoomCommonDef::kRandomScene : room.chooseSceneId,
        [&](SceneObject& cell, int index) { cell.Need<SceneItem>().InitInfo(stages.at(index)); });
}

void RoomContentGrid::OnChanged() { Messenger::Broadcast(MessengerEventDef::RefreshSettingRoomDanceRoomScene); }

// ---- The level

void GameLevelCtrl::RefreshLevel()
{
    UI_TagManager& tabs = Object().Need<UI_TagManager>();
    const int level = static_cast<int>(ClientRoom::Singleton().CurrRoomInfo().chooseGameLevel);
    // Levels start at 1 and tabs at 0. With four tabs, level 0 becomes 1 and level 7 becomes 4,
    // which selects tab 3.
    m_CurrLevel = static_cast<u8>(std::max(1, std::min(level, static_cast<int>(tabs.TagArray().size()))));
    tabs.SetSelectedIndex(m_CurrLevel - 1);
    // The handler comes after the selection, so the first filling does not count as a choice and
    // does not call onChange.
    tabs.onChooseHandle.Set({this, &GameLevelCtrl::SetLevel});
}

void GameLevelCtrl::SetLevel(int tab)
{
    m_CurrLevel = static_cast<u8>(tab + 1);
    onChange();
}

// ---- The order of the songs

void SortPanelCtrl::Start()
{
    // Show switches the panel over, so a click outside the open panel closes it.
    OnClick(*m_outside, {this, &SortPanelCtrl::Show});
    const auto offer = [this](Ref<UILabel> label, MusicSortType type) {
        // The click handler keeps this view, so SortKey must return text that lives as long as the
        // label can be clicked.
        const std::string_view key = RoomSongs::SortKey(type);
        label->SetKey(key);
        OnClick(label->Object(), m_life([this, key, type] {
            selectedWayCallback(Localization::Get(key), type);
            Object().SetActive(false);
        }));
    };
    offer(SortDefaultLabel, MusicSortType::Default);
    offer(SortSingerLabel, MusicSortType::Singer);
    offer(SortBPMUpLabel, MusicSortType::BMPUp);
    offer(SortBPMDownLabel, MusicSortType::BMPDown);
    offer(SortStarUpLabel, MusicSortType::StarUp);
    offer(SortStarDownLabel, MusicSortType::StarDown);
}

void SortPanelCtrl::Show() { Object().SetActive(!Object().ActiveSelf()); }

// ---- The reverse keys

void UI_ReverseKey_Popups::Init(u8 count)
{
    m_nowSelect = count;
    lblChoosed->SetText(ReverseKeysText(count));
    OnClick(*btnShowPopups, {this, &UI_ReverseKey_Popups::Open});
    OnClick(*m_outside, {this, &UI_ReverseKey_Popups::Hide});
    m_ListObj.Make(*m_CellParent, *m_option);
}

void UI_ReverseKey_Popups::SetOffered(bool isOffered)
{
    btnShowPopups->SetActive(isOffered);
    // An open list would otherwise stay on screen after its button had gone.
    Hide();
}

void UI_ReverseKey_Popups::Open()
{
    popupsPanel->SetActive(true);
    // The options are filled anew at each opening, so the mark follows the last choice. Index 0
    // stands for one reverse key and index 5 for six; zero is not among the options.
    m_ListObj.Show(kMostReverseKeys, [this](SceneObject& option, int index) {
        option.GetBelow<UILabel>()->SetText(ReverseKeysText(index + 1));
        Named(option, "m_Select").SetActive(index + 1 == m_nowSelect);
        OnClick(option, m_life([this, index] { Choose(static_cast<u8>(index + 1)); }));
    });
}

void UI_ReverseKey_Popups::Choose(u8 count)
{
    m_nowSelect = count;
    lblChoosed->SetText(ReverseKeysText(count));
    Hide();
}

void UI_ReverseKey_Popups::Hide() { popupsPanel->SetActive(false); }

} // namespace Modules::UI
