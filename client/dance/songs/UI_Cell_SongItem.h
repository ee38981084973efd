#pragma once
#include "client/core/events/Messenger.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/dance/songs/ScrollingName.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/requests/TimedRequest.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

ENUM(eSongPanel, u8, MusicPlayerPanel = 1, RoomSettingPanel)

namespace Modules::UI {

/// One song in the list of the room's settings or of the song player.
class UI_Cell_SongItem : public Component {
    WIDGET(UITexture, m_IconTex);
    WIDGET(ScrollingName, m_name);
    WIDGET(UILabel, m_BMPLbl);
    WIDGET(UISprite, m_FlagTypeSp);
    WIDGET(SceneObject, m_BlackBgObj);
    WIDGET(SceneObject, m_DethFlag);
    WIDGET(SceneObject, m_SelectedNode);
    WIDGET(UISprite, collectSpr);
    WIDGET(SceneObject, rankBtn); // It stays hidden unless a script shows it.
    OPTIONAL_WIDGET(SceneObject, m_OriginalObj);

public:
    /// In the room's settings, the callback runs when a tap has made this the chosen song.
    void InitUI(Shared<SongItemData> song, Callback<> onChosen, eSongPanel panelType);
    void HideUI();
    void RegisterWithPlayer();
    void SetItemStatus();
    void MakeUnselectItem();
    const Shared<SongItemData>& Entry() const { return m_currSongData; }

    void Awake() override;

private:
    u32 SongId() const; // It is 0 for the random entry.
    void OnClickSong();
    void OnClickRank();
    void ShowSelected(bool isSelected);
    void OnClickCollect();
    void OnCollectAnswer(u32 code);

    Shared<SongItemData> m_currSongData;
    eSongPanel m_PanelType = eSongPanel::RoomSettingPanel;
    Callback<> m_onChosen;
    ImageSlot m_IconElem;
    std::string m_iconName;
    TimedRequest m_collecting;
};

} // namespace Modules::UI

namespace Modules::UI {
class UI_Cell_SongItem;
}

namespace MessengerEventDef {

inline constexpr Event<Modules::UI::UI_Cell_SongItem*> RefreshMusicPlayerSongInfo{"RefreshMusicPlayerSongInfos"};

} // namespace MessengerEventDef
