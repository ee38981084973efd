#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/events/Messenger.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/ui/bricks/Carousel.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

struct Item_t_scene;

namespace Modules::UI {

/// A picker's cell that consists of a picture.
class PickerIcon : public Component {
    WIDGET(UITexture, m_Tex);

protected:
    void ShowIcon(std::string_view folder, std::string_view name);

private:
    ImageSlot m_IconElem;
};

class RoomModeItem : public PickerIcon {
public:
    void InitInfo(eDanceGameMode mode);
};

class SceneItem : public PickerIcon {
public:
    void InitInfo(Row<Item_t_scene> scene);
};

/// A mode's cell that shows the same picture for every mode.
class Cell_ModeItem : public PickerIcon {
public:
    eDanceGameMode DanceMode() const { return m_DanceMode; }
    void InitInfo(eDanceGameMode mode);

private:
    eDanceGameMode m_DanceMode = eDanceGameMode::Bubble;
};

/// A carousel in which each cell stands for a number.
class PickerStrip : public Component {
    WIDGET(SceneObject, m_ItemGo);
    WIDGET(SceneObject, m_Grid);

public:
    bool CanStep(i32 step) const;
    /// Moves on to the next (1) or the previous (-1) cell. It does nothing while the player drags the carousel.
    void Step(i32 step);

protected:
    /// The current number need not be among those that are offered.
    void Offer(std::vector<i32> numbers, i32 current, const std::function<void(SceneObject&, int)>& fill);
    virtual void OnChanged() = 0;

    i32 m_current = 0;

private:
    void OnChosen(int index);

    Carousel m_carousel;
    std::vector<i32> m_numbers;
};

/// The carousel of dance modes. It broadcasts RefreshSettingRoomSongs when the mode changes.
class ModeContentGrid : public PickerStrip {
public:
    static bool IsGameModeEnable(eDanceGameMode mode);
    eDanceGameMode CurrDanceGameMode() const { return static_cast<eDanceGameMode>(m_current); }
    void InitAllItems();

private:
    void OnChanged() override;
};

/// The carousel of dance stages, which starts with the random one. It broadcasts RefreshSettingRoomDanceRoomScene.
class RoomContentGrid : public PickerStrip {
public:
    i32 CurrSceneId() const { return m_current; }
    void InitAllItems();

private:
    void OnChanged() override;
};

/// The tabs of the difficulty levels, which count from 1.
class GameLevelCtrl : public Component {
public:
    Callback<> onChange;

    u8 CurrLevel() const { return m_CurrLevel; }
    void RefreshLevel();
    void SetLevel(int tab);

private:
    u8 m_CurrLevel = 1;
};

/// The menu of the song list's orders.
class SortPanelCtrl : public Component {
    WIDGET(SceneObject, m_outside);
    WIDGET(UILabel, SortDefaultLabel);
    WIDGET(UILabel, SortSingerLabel);
    WIDGET(UILabel, SortBPMUpLabel);
    WIDGET(UILabel, SortBPMDownLabel);
    WIDGET(UILabel, SortStarUpLabel);
    WIDGET(UILabel, SortStarDownLabel);

public:
    Callback<const std::string&, MusicSortType> selectedWayCallback;

    void Show(); // It hides the menu if that is open.
    void Start() override;
};

/// Chooses how many of the burst mode's keys are reversed.
class UI_ReverseKey_Popups : public Component {
    WIDGET(SceneObject, popupsPanel);
    WIDGET(SceneObject, m_outside);
    WIDGET(SceneObject, btnShowPopups);
    WIDGET(UILabel, lblChoosed);
    WIDGET(SceneObject, m_CellParent);
    WIDGET(SceneObject, m_option);

public:
    u8 ChoosedLvl() const { return m_nowSelect; }
    void Init(u8 count);
    void SetOffered(bool isOffered);

private:
    void Open();
    void Choose(u8 count);
    void Hide();

    CellList<SceneObject> m_ListObj;
    u8 m_nowSelect = 1;
};

} // namespace Modules::UI

namespace MessengerEventDef {

inline constexpr Event<> RefreshSettingRoomDanceRoomScene{"RefreshSettingRoomDanceRoomScene"};
inline constexpr Event<bool> RefreshSettingRoomSongs{"RefreshSettingRoomSongs"};

} // namespace MessengerEventDef
