#pragma once
#include "client/assets/AssetItems.h"
#include "client/dance/songs/UI_Cell_SongRow.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/room/waiting/settings/RoomPickers.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The host chooses the next round here: mode, level, stage, song, teams and reverse keys. It plays previews of the songs.
class UI_SetRoomWnd : public QVFullScreenWnd {
    WIDGET(ModeContentGrid, m_ModeContentGrid);
    WIDGET(RoomContentGrid, m_RoomContentGrid);
    WIDGET(GameLevelCtrl, m_GameLevelCtrl);
    WIDGET(SortPanelCtrl, m_SortPanel);
    WIDGET(UI_ReverseKey_Popups, reverseKeyCtrl);
    WIDGET(UI_TagManager, m_TagManager);
    WIDGET(UIWrapContentHelper, m_UIWrapContentHelper);
    WIDGET(SceneObject, m_noSongs);
    WIDGET(UIToggle, toggle_Common);
    WIDGET(UIToggle, toggle_Couple);
    // A "left" arrow moves its carousel to the left, which brings the next cell.
    WIDGET(UISprite, m_ModelLeftBtnSpr);
    WIDGET(UISprite, m_ModelRightBtnSpr);
    WIDGET(UISprite, m_RoomLeftBtnSpr);
    WIDGET(UISprite, m_RoomRightBtnSpr);
    WIDGET(UILabel, m_RoomNum);
    WIDGET(UILabel, m_RoomName);
    WIDGET(UISprite, m_LockSp);
    WIDGET(UILabel, modeNameLbl);
    WIDGET(UILabel, roomSceneNameLbl);
    WIDGET(UILabel, m_ShowSortLabel);
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_ConfirmBtn);
    WIDGET(SceneObject, m_RoomNameBg);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    eDanceGameMode CurrDanceGameMode() const;
    u8 CurrentSoneLevel() const;
    void ShowCurrentTypeSong(bool isResetPanel);
    /// Shows the rating of the chosen song for the mode and the level that are being chosen.
    void RefreshStars();
    // These draw a song from the list on show. They return null if it has none.
    Shared<SongItemData> RandomSongItemData() const;
    Row<Item_t_music> RandomSongConfig() const;

private:
    SongList SongsOf(MusicLanguage language) const;
    void OnRowLoaded();
    void OnInitializeItem(SceneObject* row, int place, int first, int last);
    void SelectModeRes(bool isResetPanel);
    void SelectDanceSceneRes();
    void SetRoomProperty();
    void OnTeamToggleChange();
    void OnChooseHandle(int tab);
    void SelectedWayCallback(const std::string& name, MusicSortType sortType);
    void OnClickRoomName();
    void OnClickConfirmBtn();
    void CloseUI();

    int m_CurrIndex = 0; // The language tab.
    ERoomTeamType m_chooseTeamType{};
    Own<WidgetAssetItem> m_asset;
};

} // namespace Modules::UI
