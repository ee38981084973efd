/*
 * Declares a window that lists songs in the cells of a RowList and shows one of them with its
 * cover, name, time, slider and playback buttons. The window keeps its own song list, and holds
 * the shown song apart from it. Callbacks for rows, tags, songs and buttons sit beside the refresh
 * methods for the panel.
 */
#pragma once
#include "client/assets/AssetItems.h"
#include "client/core/events/Messenger.h"
#include "client/dance/songs/UI_Cell_SongItem.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The song player, in which the player chooses the background music.
class UI_MusicPLayerWnd : public QVNormalWnd {
    WIDGET(UIButton, goBackBtnObj);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(UIWrapContentHelper, wrapContentHelper);
    WIDGET(SceneObject, m_noSongs);
    WIDGET(UIButton, forwardSongBtnObj); // It leads to the previous song.
    WIDGET(UIButton, palyBtnObj);
    WIDGET(UIButton, afterBtnObj);
    WIDGET(UIButton, playModeBtnObj);
    WIDGET(UISprite, m_playIcon);
    WIDGET(UISprite, m_modeIcon);
    WIDGET(UITexture, m_cover);
    WIDGET(UILabel, songNameLbl);
    WIDGET(UILabel, songTimeLbl);
    WIDGET(UISlider, songSlider);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;

private:
    void OnRowLoaded();
    void OnTagChoose(int index);
    void FillCell(UI_Cell_SongItem& cell, int index);
    void RefreshMusicPanel();
    void OnSongClicked(UI_Cell_SongItem* cell);
    // Takes its own share of the song, so the data lasts through the call even if the list it came
    // from changes meanwhile.
    void PlaySong(Shared<SongItemData> song);
    void RefreshSongInfo();
    void RefreshTime();
    void RefreshPlayButton();
    void RefreshPlayMode();
    void OnClickPlay();
    void OnClickPrevious();
    void OnClickNext();
    void OnClickPlayMode();
    void Seek();

    Own<WidgetAssetItem> m_rowAsset;
    RowList<UI_Cell_SongItem> m_cells;
    SongList m_songs; // The module's list may change under the window when a room starts its own music.
    // Shared ownership keeps this song's data valid even after m_songs has dropped it.
    Shared<SongItemData> m_shownSong;
    ImageSlot m_coverSlot;
    // Both start at zero, so a share of the song may be computed only once the duration is above
    // zero.
    float m_currSongDuration = 0, m_hadPassDuration = 0;
    bool m_isPressSlider = false;
    bool m_wasPlaying = false;
};

} // namespace Modules::UI

namespace MessengerEventDef {

// The event carries no argument, so its listeners take none.
inline constexpr Event<> StartCountDown{"StartCountDown"};

} // namespace MessengerEventDef
