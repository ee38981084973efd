/*
 * Shows a theme's albums as a sliding strip of covers, with the selected album's progress in a
 * panel. Reset fills the strip and jumps to the furthest album; after that, Update glides towards
 * m_targetIndex and calls FollowStrip, which takes the selection from where the covers stand. So
 * input handlers do not set the selection themselves: they only set or clear the target. m_albums
 * and the cells share one index, which the click handlers capture as well.
 */
#include "client/dance/theatre/UI_StarlightTheatreAlbumsWidget.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/theatre/ClientStarlightTheatre.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

COMPONENT(UI_StarlightTheatreAlbumWidget)

void UI_StarlightTheatreAlbumWidget::Reset(Row<Item_t_perform_album> album)
{
    m_labelCover->SetKey(album->f_AlbumName_old);
    m_imageAsset.Show(
        *m_textureIcon, New<ImageAssetItem>(Modules::UI::UIManager::Str_StarlightTheatreAlbumIcon, album->f_AlbumCover));
}

void UI_StarlightTheatreAlbumWidget::SetState(float weight)
{
    // Above one half, a cover stands less than half a cell from the middle. Two neighbours a full
    // cell apart can't both pass, and exactly halfway neither does.
    const bool isSelected = weight > 0.5f;
    m_objChosen->SetActive(isSelected);
    m_textureFrame->SetColor({1, 1, 1, isSelected ? 1 : minAlpha});
    // The scale follows the weight smoothly while the alpha jumps: at weight 0.75 the scale is 0.8
    // + 0.2 * 0.75 = 0.95.
    m_textureFrame->Object().SetLocalScale(Vec3(glm::mix(minScale, 1.0f, weight)));
}

namespace Modules::UI {

COMPONENT(UI_StarlightTheatreAlbumsWidget)

namespace {

std::size_t SongCountOf(const Item_t_perform_album& album)
{
    return Config_t_perform_music::Singleton().GetMusicsByAlbum(album.f_AlbumID).size();
}

} // namespace

void UI_StarlightTheatreAlbumsWidget::Awake()
{
    OnClick(*m_buttonReward, {this, &UI_StarlightTheatreAlbumsWidget::OnClickReward});
    // Each tip is visible only while its button is held. The lambda copies the pointer because it
    // outlives the loop's pair.
    for (const auto& [button, tip] : {std::pair(&*m_buttonACTip, &*m_objACTip), std::pair(&*m_buttonAPTip, &*m_objAPTip)})
        UIEventListener::Get(*button).m_onPress.Set(
            m_life([shown = tip](SceneObject*, bool isDown) { shown->SetActive(isDown); }));
    // A drag drops the target, or Update would pull the strip against the finger.
    m_scroll->m_onDragStarted.Set(m_life([this] { m_targetIndex.reset(); }));
    // After a drag there is no target, so the strip settles on the selected album. A press without
    // a drag keeps a glide that is already under way.
    m_scroll->m_onPressEnded.Set(m_life([this] { MoveAlbumToCenter(m_targetIndex.value_or(m_selectedAlbumIndex)); }));
    m_effect.Show(EffectAssetHelp::Subfolder_UI_StarlightTheatre, "uifx_gift", *m_canReceiveRewardEffectParent);
    Messenger::AddListener(StarlightAlbumsChanged, {this, &UI_StarlightTheatreAlbumsWidget::ResetAlbumInfo});
}

void UI_StarlightTheatreAlbumsWidget::Reset(const Item_t_perform_theme& theme)
{
    m_animShowAlbums->ResetToBeginning();
    m_animShowAlbums->PlayForward();
    m_albums.clear();
    // Ids without a row are skipped, so an index counts the albums found, not the places in the
    // theme.
    for (const u32 albumId : theme.AlbumIds())
        if (const Row<Item_t_perform_album> album = Config_t_perform_album::Singleton().GetById(static_cast<i32>(albumId)))
            m_albums.push_back(album);
    // The cells are made once, and later calls fill the same list again.
    if (!m_widgets.IsMade())
        m_widgets.Make(m_grid->Object(), *m_widgetTemplate);
    m_widgets.Show(m_albums.size(), [this](UI_StarlightTheatreAlbumWidget& cell, i32 index) {
        cell.Reset(m_albums[index]);
        OnClick(cell.Object(), m_life([this, index] { OnClickAlbum(index); }));
    });
    m_targetIndex.reset();
    if (m_albums.empty())
        return;
    m_selectedAlbumIndex = FurthestAlbum();
    // This jump brings the cover to the middle at once. The offset has to be measured after the
    // cells are shown.
    m_scroll->MoveBy({-OffsetOf(m_selectedAlbumIndex), 0, 0});
    MoveAlbumToCenter(m_selectedAlbumIndex);
    FollowStrip();
    // FollowStrip refreshes the panel only when the selection changes, and here it was set
    // beforehand, so the panel needs its own call.
    ResetAlbumInfo();
}

/// Returns the last album with any progress, or the one after it if all of its songs are passed.
i32 UI_StarlightTheatreAlbumsWidget::FurthestAlbum() const
{
    const i32 last = m_widgets.Count() - 1;
    for (i32 index = last; index >= 0; --index)
        if (const Shared<PerformAlbumInfo> info = ClientStarlightTheatre::Singleton().GetAlbumInfo(m_albums[index]))
            return std::min(info->m_nPassedCount >= SongCountOf(*m_albums[index]) ? index + 1 : index, last);
    return 0;
}

// ---- The strip

/// Returns how far a cover stands to the right of the strip's middle.
float UI_StarlightTheatreAlbumsWidget::OffsetOf(i32 index) const
{
    return m_scroll->Object().Parent()->ToLocal(m_widgets[index].Object().Position()).x;
}

void UI_StarlightTheatreAlbumsWidget::MoveAlbumToCenter(i32 index)
{
    // Leftover momentum would go on moving the strip while Update steers it.
    m_scroll->m_momentum = Vec3(0);
    // An index past the last cover sets no target, so Update does not measure a cover that isn't
    // there.
    if (index < m_widgets.Count())
        m_targetIndex = index;
}

void UI_StarlightTheatreAlbumsWidget::Update()
{
    constexpr float kShareOfFrame = 0.2f, kNearEnough = 1;
    if (m_targetIndex) {
        const float offset = OffsetOf(*m_targetIndex);
        const bool isThere = std::abs(offset) <= kNearEnough;
        // Each frame covers a fifth of what is left: 100 becomes 80, then 64. That alone would not
        // reach zero, so within 1 unit the whole rest is taken and the target ends.
        m_scroll->MoveBy({isThere ? -offset : -offset * kShareOfFrame, 0, 0});
        if (isThere)
            m_targetIndex.reset();
    }
    FollowStrip();
}

void UI_StarlightTheatreAlbumsWidget::FollowStrip()
{
    m_widgets.Each([this](UI_StarlightTheatreAlbumWidget& cell, i32 index) {
        // With cells 200 wide, a cover 50 to either side weighs 1 - 50 / 200 = 0.75. From 200 on
        // it weighs 0.
        const float weight = std::max(1 - std::abs(OffsetOf(index)) / m_grid->m_cellWidth, 0.0f);
        cell.SetState(weight);
        // The exchange stores the new index before the panel is refreshed, since ResetAlbumInfo
        // reads it, and keeps the refresh to the frames where the selection changes.
        if (weight > 0.5f && std::exchange(m_selectedAlbumIndex, index) != index)
            ResetAlbumInfo();
    });
}

void UI_StarlightTheatreAlbumsWidget::OnClickAlbum(i32 index)
{
    // A cover at the side is only brought to the middle; a click on the selected one opens its
    // songs.
    if (index != m_selectedAlbumIndex)
        return MoveAlbumToCenter(index);
    UIManager::Open(UIFlag::ui_starlight_theatre_song,
        {.data = m_albums.at(index), .previous = UIFlag::ui_starlight_theatre, .isReturn = true});
}

// ---- The panel

void UI_StarlightTheatreAlbumsWidget::ResetAlbumInfo()
{
    // The change message can arrive while no albums are shown, and then the index has nothing to
    // point to.
    if (m_albums.empty())
        return;
    const Row<Item_t_perform_album> album = m_albums.at(m_selectedAlbumIndex);
    const Shared<PerformAlbumInfo> record = ClientStarlightTheatre::Singleton().GetAlbumInfo(album);
    // An album without a record shows the values of a default PerformAlbumInfo.
    const PerformAlbumInfo info = record ? *record : PerformAlbumInfo();
    m_labelAlbumName->SetKey(album->f_AlbumName_old);
    m_labelScore->SetText(Format(Localization::Get("专辑总分：{0}"), info.m_nTotalScore));
    for (const auto& [label, count] :
        {std::pair(&*m_labelProcessSong, info.m_nPassedCount), std::pair(&*m_labelProcessS, info.m_nSCount),
            std::pair(&*m_labelProcessAC, info.m_nACCount), std::pair(&*m_labelProcessAP, info.m_nAPCount)})
        label->SetText(Format("{0}/{1}", i32{count}, SongCountOf(*album)));
    m_labelRankFriend->SetText(Format(Localization::Get("好友排名：{0}"), Localization::Get("未上榜")));
    m_labelRankServer->SetText(Format(Localization::Get("全服排名：{0}"), Localization::Get("未上榜")));
    m_canReceiveRewardEffectParent->SetActive(ClientStarlightTheatre::HasRewardToReceive(album->f_AlbumID));
}

void UI_StarlightTheatreAlbumsWidget::OnClickReward()
{
    if (!m_albums.empty())
        UIManager::Open(UIFlag::ui_starlight_theatre_reward,
            {.data = m_albums.at(m_selectedAlbumIndex), .previous = UIFlag::ui_starlight_theatre, .isReturn = true});
}

} // namespace Modules::UI
