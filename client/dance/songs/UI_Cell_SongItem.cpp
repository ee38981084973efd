/*
 * Draws one song or the random entry in a list cell, and handles taps on the cell, its favourite
 * mark and its rank button. InitUI binds an entry and works out whether it is selected, and later
 * calls redraw from the entry's isSelected. In the song player a tap only broadcasts the cell, and
 * the window plays the song. In the room's settings it chooses the song through RoomSongs and then
 * runs the callback given to InitUI. A favourite's new look waits for the server's answer and the
 * refresh that follows.
 */
#include "client/dance/songs/UI_Cell_SongItem.h"

#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SongItem)

void UI_Cell_SongItem::Awake()
{
    OnClick(Object(), {this, &UI_Cell_SongItem::OnClickSong});
    OnClick(*collectSpr->Object().Parent(), {this, &UI_Cell_SongItem::OnClickCollect});
    OnClick(*rankBtn, {this, &UI_Cell_SongItem::OnClickRank});
    // Lets a drag that begins on the cell scroll the list around it.
    Object().Need<UIDragScrollView>();
}

// Needs an entry, as m_currSongData is read unchecked. InitUI sets it first, and OnClickCollect
// tests it before asking for the id.
u32 UI_Cell_SongItem::SongId() const { return m_currSongData->musicConfig ? m_currSongData->musicConfig->f_MusicId : 0; }

void UI_Cell_SongItem::InitUI(Shared<SongItemData> song, Callback<> onChosen, eSongPanel panelType)
{
    m_currSongData = std::move(song);
    m_onChosen = std::move(onChosen);
    m_PanelType = panelType;
    const Row<Item_t_music> row = m_currSongData->musicConfig;
    const Shared<SongItemData> playing = ClientMusicPlayer::Singleton().currSongItemData;
    // The flag is worked out anew on each fill, from the module that owns the choice. In the
    // room's settings the random entry is selected when the stored id is 0, as its own id is 0
    // too. In the player nothing is selected until a song with a row is current.
    m_currSongData->isSelected = panelType == eSongPanel::RoomSettingPanel
                                     ? RoomSongs::Singleton().songIdOnSetWnd == SongId()
                                     : playing && playing->musicConfig && playing->musicConfig->f_MusicId == SongId();
    // The exchange stores the new name while comparing the old one, so a refill with the same icon
    // does not load it again.
    if (const std::string icon = RoomSongs::GetSongIconName(row); std::exchange(m_iconName, icon) != icon)
        m_IconElem.Show(*m_IconTex, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, icon));

    m_name->SetText(row ? Format("{0}-{1}", row->f_Name(), row->f_Singer()) : Localization::Get("RandomSong"));
    m_BlackBgObj->SetActive(static_cast<bool>(row));
    m_BMPLbl->SetText(row ? Format("BPM:{0}", row->f_BPM) : "");
    m_FlagTypeSp->Object().SetActive(row && row->f_IsNew != 0);
    // The sprite is visible only when f_IsNew is not 0: 2 shows "hot", any other value "new".
    m_FlagTypeSp->SetSprite(row && row->f_IsNew == 2 ? "hot" : "new");
    m_DethFlag->SetActive(row && row->f_Death == 1);
    if (m_OriginalObj)
        m_OriginalObj->SetActive(row && row->f_Original == 1);
    collectSpr->SetColor(RoomSongs::Singleton().CheckIsCollectMusicById(SongId()) ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
    SetItemStatus();
    // A recycled cell may have been hidden by HideUI, so each fill switches it on again.
    Object().SetActive(true);
}

void UI_Cell_SongItem::HideUI()
{
    // The name is cleared along with the image. Otherwise InitUI would find the same name next
    // time and leave the picture empty.
    m_IconElem.Clear();
    m_iconName.clear();
    Object().SetActive(false);
}

void UI_Cell_SongItem::RegisterWithPlayer()
{
    // HideUI keeps the old entry, so an inactive cell reports none; a search by song then cannot
    // land on a hidden cell.
    ClientMusicPlayer::Singleton().AddAllSong(
        {this, [this] { return Object().IsActive() ? Entry() : nullptr; }, {this, &UI_Cell_SongItem::MakeUnselectItem}});
}

void UI_Cell_SongItem::SetItemStatus() { ShowSelected(m_currSongData && m_currSongData->isSelected); }
// Changes only the look. The entry's isSelected is reset separately by the module that owns the
// list.
void UI_Cell_SongItem::MakeUnselectItem() { ShowSelected(false); }

void UI_Cell_SongItem::ShowSelected(bool isSelected)
{
    m_SelectedNode->SetActive(isSelected);
    rankBtn->SetActive(false);
    // Only a selected name wider than the 172-pixel strip runs: one of 200 pixels scrolls, one of
    // 150 rests.
    m_name->SetScrolling(isSelected && m_name->IsCutOff());
}

void UI_Cell_SongItem::OnClickRank() { UIManager::Open(UIFlag::ui_song_rank, {.data = SongId()}); }

void UI_Cell_SongItem::OnClickSong()
{
    // A tap on the chosen song does nothing, so its music does not start over.
    if (!m_currSongData || m_currSongData->isSelected)
        return;
    // The player's window marks the entry itself and passes an empty callback, so this path must
    // return before m_onChosen is run.
    if (m_PanelType == eSongPanel::MusicPlayerPanel)
        return Messenger::Broadcast(MessengerEventDef::RefreshMusicPlayerSongInfo, this);
    // ChooseSong clears the flag of every listed entry, this one included, so the flag is set only
    // afterwards.
    RoomSongs::Singleton().ChooseSong(SongId());
    m_currSongData->isSelected = true;
    SetItemStatus();
    m_onChosen();
}

void UI_Cell_SongItem::OnClickCollect()
{
    // The random entry has no id of its own and cannot become a favourite.
    if (!m_currSongData || SongId() == 0)
        return;
    // Only the cell that has asked listens for the answer.
    using Reply = GameMsg_S2C_CollectMusic_ModifyRes;
    const Callback<const Reply&> onReply = m_life([this](const Reply& reply) { OnCollectAnswer(reply.m_nMsgCode); });
    // Listening starts before the request goes out, so that the answer cannot come too early to be
    // heard.
    Messenger::AddListener(MessengerEventDef::ModifyCollectMusicRes, m_collecting.Await(onReply));
    RoomSongs::Singleton().SendMsgModifyCollectMusic(SongId(), !RoomSongs::Singleton().CheckIsCollectMusicById(SongId()));
}

void UI_Cell_SongItem::OnCollectAnswer(u32 code)
{
    // The wait ends whatever the code is, so a later answer meant for another cell is not taken
    // for this one's.
    m_collecting.Cancel();
    // After a refusal the favourites are unchanged and a message is enough. After a success
    // RoomSongs has already updated its set, so the refresh draws the new colour.
    if (code != 0)
        TellCode(code, Tell::Tip);
    else
        Messenger::Broadcast(MessengerEventDef::RefreshMusicPanel);
}

} // namespace Modules::UI
