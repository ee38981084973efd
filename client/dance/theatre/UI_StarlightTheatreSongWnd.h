#pragma once
#include "client/assets/Loads.h"
#include "client/dance/theatre/UI_StarlightTheatreSongInfoWidget.h"
#include "client/figures/preview/PreviewHolder.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_Perform_GetMusicInfoRes;
} // namespace GMClient

namespace Modules::UI {

/// One row of the song list.
class UI_StarlightTheatreSongWidget : public UI_BaseWidget {
    WIDGET(UISprite, m_spriteBG);
    WIDGET(UITexture, m_textureSong);
    WIDGET(UILabel, m_labelNo);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelSinger);
    WIDGET(UILabel, m_labelDanceType);
    WIDGET(UILabel, m_labelDifficulty);
    WIDGET(UISprite, m_spirteLevel);
    WIDGET(UISprite, m_spriteAC);
    WIDGET(SceneObject, m_objLock);

public:
    static std::string GetMusicModeName(i32 mode);

    void Reset(bool unlocked, const TheatreSong& content);
    SceneObject& Button() const { return m_spriteBG->Object(); }

private:
    ImageSlot m_cover;
};

/// The songs of one album. It is opened with the album's row.
class UI_StarlightTheatreSongWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_buttonClose);
    WIDGET(UILabel, m_labelAlbum);
    WIDGET(UIScrollView, m_scroll);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_widgetTemplate);
    WIDGET(TweenAlpha, m_animMainWnd);
    WIDGET(UITexture, m_textureBackground);
    WIDGET(UITexture, m_textureAlbumIcon);
    WIDGET(UI_StarlightTheatreSongInfoWidget, m_songInfoWidget);
    WIDGET(PreviewHolder, m_CharacterCtrl);

public:
    /// Returns the place of the last song that is open, which lies past the end when all are cleared.
    static i32 GetLastUnlockIndex(const std::vector<TheatreSong>& songs);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnMusicInfo(const GameMsg_S2C_Perform_GetMusicInfoRes& reply);
    Task<> ResetSongs();
    void NewOnShowInfor(i32 index);
    void TableReposition();
    void OnClickClose();

    Row<Item_t_perform_album> m_configAlbum;
    std::vector<TheatreSong> m_songs;
    CellList<UI_StarlightTheatreSongWidget> m_widgets;
    ImageSlot m_background, m_albumIcon;
    TimedRequest m_request;
    Lifetime m_building;
};

} // namespace Modules::UI
