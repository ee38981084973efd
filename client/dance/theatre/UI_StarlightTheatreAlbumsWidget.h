#pragma once
#include "client/config/dance/StarlightTables.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

/// The cover of one album in the strip.
class UI_StarlightTheatreAlbumWidget : public UI_BaseWidget {
    WIDGET(UIWidget, m_textureFrame);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelCover);
    WIDGET(SceneObject, m_objChosen);

public:
    static constexpr float minAlpha = 156.0f / 255, minScale = 0.8f;

    void Reset(Row<Item_t_perform_album> album);
    /// The weight is 1 in the middle of the strip, and falls to 0 one cell away.
    void SetState(float weight);

private:
    ImageSlot m_imageAsset;
};

namespace Modules::UI {

/// The strip of a theme's albums. The one in the middle is selected, and a panel shows its progress.
class UI_StarlightTheatreAlbumsWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_buttonReward);
    WIDGET(UILabel, m_labelAlbumName);
    WIDGET(UILabel, m_labelScore);
    WIDGET(UILabel, m_labelProcessSong);
    WIDGET(UILabel, m_labelProcessS);
    WIDGET(UILabel, m_labelProcessAC);
    WIDGET(UILabel, m_labelProcessAP);
    WIDGET(UILabel, m_labelRankFriend);
    WIDGET(UILabel, m_labelRankServer);
    WIDGET(SceneObject, m_buttonACTip);
    WIDGET(SceneObject, m_objACTip);
    WIDGET(SceneObject, m_buttonAPTip);
    WIDGET(SceneObject, m_objAPTip);
    WIDGET(UIGrid, m_grid);
    WIDGET(SceneObject, m_widgetTemplate);
    WIDGET(UIScrollView, m_scroll);
    WIDGET(TweenAlpha, m_animShowAlbums);
    WIDGET(SceneObject, m_canReceiveRewardEffectParent);

public:
    void Reset(const Item_t_perform_theme& theme);

    void Awake() override;
    void Update() override;

private:
    i32 FurthestAlbum() const;
    float OffsetOf(i32 index) const;
    void MoveAlbumToCenter(i32 index);
    void FollowStrip();
    void ResetAlbumInfo();
    void OnClickAlbum(i32 index);
    void OnClickReward();

    Rows<Item_t_perform_album> m_albums;
    CellList<UI_StarlightTheatreAlbumWidget> m_widgets;
    i32 m_selectedAlbumIndex = 0;
    std::optional<i32> m_targetIndex; // The strip is on its way to this album.
    EffectSlot m_effect;
};

} // namespace Modules::UI
