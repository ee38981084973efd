/*
 * Runs the opening show in stages, each started by a Messenger event: vote buttons above the
 * dancers, a count-down and the song's panel. The single count-down leads straight to the panel,
 * while the one for the vote ends in a broadcast. Both ways to open the panel meet in
 * LoadRuchangEffect, and the end of its animation leads to PlayReverseEndPanelAnim, which
 * broadcasts DanceInfoPanelAnimOver. The listeners and count-downs are tied to m_shown, the click
 * and load callbacks to m_life.
 */
#include "client/dance/hud/UI_Dress_Select.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/scene/BoxCollider.h"

namespace Modules::UI {

WINDOW(UI_Dress_Select, ui_dress_select, ui_dance)

void UI_Dress_Select::InitWndOnAwake()
{
    // The lambda copies seat, so each button keeps its own index after the loop has moved on.
    for (i32 seat = 0; seat < m_btnSelect_.size(); ++seat)
        m_btnSelect_[seat].OnClick(m_life([this, seat] { onClickSelect(seat); }));
    m_actionRunner->OnFinishedAllActionsEvent.Set({this, &UI_Dress_Select::PlayReverseEndPanelAnim});
}

void UI_Dress_Select::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // A window that is shown again may have parts left on from the last time, so these start
    // hidden until an event asks for them.
    for (SceneObject* part : {&*txFontWitch, &*likeTimeGo, &*m_goDressSelectNode, &*m_goSongInfoNode})
        part->SetActive(false);
    const Callback<SceneObject*> onLoaded = m_life([this] { m_isCountDownLoaded = true; });
    // The effect is requested here and hidden at once, so that it can load ahead of the
    // count-down. Its callback sets the flag that CountDown waits for.
    m_countDown.Show(EffectAssetHelp::Subfolder_UI_Dance, "UIFX_OPEN", m_actionRunner->Object(), {.m_onShown = onLoaded});
    m_countDown.Hide();
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_DancePanel);
}

void UI_Dress_Select::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_countDown.Clear();
}

void UI_Dress_Select::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::ShowDressSelectButton, {m_shown, this, &UI_Dress_Select::showSelection});
    Messenger::AddListener(Events::ShowSongInfoPanel, {m_shown, this, &UI_Dress_Select::ShowSongInfoPanel});
    Messenger::AddListener(Events::ShowSongInfoPanelByWitch, {m_shown, this, &UI_Dress_Select::ShowSongInfoPanelByWitch});
    Messenger::AddListener(ClientRoom::str_NotifyDancingVote, {m_shown, this, &UI_Dress_Select::RefreshVoteValue});
    Messenger::AddListener(Events::ShowDanceTimeCountDownSingle, {m_shown, this, &UI_Dress_Select::ShowTimeCountDownBySingle});
    Messenger::AddListener(Events::ShowDanceTimeCountDownVote, {m_shown, this, &UI_Dress_Select::ShowTimeCountDownByVote});
}

// ---- The vote

void UI_Dress_Select::showSelection(const std::vector<i32>& posList)
{
    likeTimeGo->SetActive(true);
    m_goDressSelectNode->SetActive(true);
    // All buttons go off first, so only the seats in posList that pass the check below are
    // offered.
    for (const Ref<UIButton>& button : m_btnSelect_)
        button->Object().SetActive(false);

    ClientRoom& client = ClientRoom::Singleton();
    const Camera* camera = UITouches::CameraForLayer(Object().Layer());
    for (const i32 seat : posList) {
        UIButton* button = m_btnSelect_.Get(seat);
        const Shared<RoomPlayerData> dancer = client.CurrRoomInfo().GetPlayerByPos(seat);
        // A seat without a button or a dancer is skipped, and the rest of the list still gets its
        // buttons.
        if (!button || !dancer) {
            Log::Warning("The seat {0} has no dancer or no button, so nobody can vote for it", seat);
            continue;
        }
        button->Object().SetActive(true);
        // Players see the votes on their own button but cannot vote for themselves. The comparison
        // is by pointer, so meInfo must be the same object that the room returns for the seat.
        button->SetOn(dancer != client.CurrRoomInfo().meInfo);
        ShowVotes(seat, client.DicVoteCount.contains(dancer->roleId) ? client.DicVoteCount.at(dancer->roleId) : 0);
        Vec3 position = button->Object().Position();
        // Only x follows the dancer, so the buttons keep the height they were laid out at. Without
        // a camera for this layer the button stays where it is.
        if (camera)
            position.x = camera->ScreenToWorld(AppInterface::GetDanceModule().GetPlayerPosByScreenPoint(seat)).x;
        button->Object().SetPosition(position);
    }
}

void UI_Dress_Select::onClickSelect(i32 seat)
{
    // RefreshVoteValue needs this later to mark the button that was clicked.
    m_currClickGoBtn = &m_btnSelect_[seat];
    // Every button goes off, not just the clicked one, so a player gets a single vote.
    for (const Ref<UIButton>& button : m_btnSelect_)
        button->SetOn(false);
    ClientRoom::Singleton().SendMsgDancingVote(seat);
    AudioManager::PlayAudio(AudioDefine::Effect_Like, eAudioChannel::Sound_UI);
}

void UI_Dress_Select::RefreshVoteValue(i32 seat, i32 count)
{
    // A count of zero or less leaves the label as it was.
    if (count <= 0)
        return;
    // Before this player has clicked, only the number changes. After the click, an arriving count
    // also removes the clicked button's collider, which ends its touches, and paints its face
    // black.
    if (m_currClickGoBtn) {
        Destroy(m_currClickGoBtn->Object().Get<BoxCollider>());
        if (SceneObject* face = m_currClickGoBtn->Object().Child("Sprite"))
            face->Need<UISprite>().SetColor({0, 0, 0, 1});
    }
    ShowVotes(seat, count);
}

void UI_Dress_Select::ShowVotes(i32 seat, i32 count)
{
    const UIButton* button = m_btnSelect_.Get(seat);
    if (SceneObject* label = button ? button->Object().Child("Label") : nullptr)
        label->Need<UILabel>().SetText(ToText(count));
}

// ---- The count-down

void UI_Dress_Select::ShowTimeCountDownBySingle()
{
    // The vote's parts leave the screen here, whereas ShowTimeCountDownByVote keeps them so that
    // votes can still be cast while the time runs.
    for (SceneObject* part : {&*likeTimeGo, &*m_goDressSelectNode, &*m_goSongInfoNode})
        part->SetActive(false);
    m_shown.Run(CountDown({this, &UI_Dress_Select::ShowSongInfoPanel}));
}

void UI_Dress_Select::ShowTimeCountDownByVote() { m_shown.Run(CountDown({this, &UI_Dress_Select::CloseVote})); }

Task<> UI_Dress_Select::CountDown(Callback<> then)
{
    // The sounds must not run ahead of the picture, so nothing starts until the effect has loaded,
    // and until then the callback has to wait as well.
    co_await Until([this] { return m_isCountDownLoaded; });
    m_countDown.Restart();
    // The sounds fall at seconds 1 to 5: left is 5, 4, 3 and 2 for the first four, which play
    // Effect_CountDown1, and 1 for the last, which plays Effect_CountDown2. One more second passes
    // before the effect is hidden, so the callback runs about 6 seconds after the start.
    for (i32 left = 5; left > 0; --left) {
        co_await Seconds(1);
        AudioManager::PlayAudio(
            left == 1 ? AudioDefine::Effect_CountDown2 : AudioDefine::Effect_CountDown1, eAudioChannel::Sound_UI);
    }
    co_await Seconds(1);
    m_countDown.Hide();
    then();
}

void UI_Dress_Select::CloseVote() { Messenger::Broadcast(MessengerEventDef::DanceVoteTimeCountDownClose); }

// ---- The song's panel

void UI_Dress_Select::ShowSongInfoPanel()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    m_lblModeName->SetText(RoomSongs::GetModeNameByMode(room.chooseGameMode));
    LoadRuchangEffect(room.chooseSongId, static_cast<i32>(room.chooseGameLevel));
}

void UI_Dress_Select::ShowSongInfoPanelByWitch(u32 songID, i32 level)
{
    txFontWitch->SetActive(true);
    // The song and level come with the event and the mode is fixed, so the room's own choice of
    // these is not read.
    m_lblModeName->SetText(RoomSongs::GetModeNameByMode(eDanceGameMode::SpiritChallengeWith));
    LoadRuchangEffect(songID, level);
}

void UI_Dress_Select::LoadRuchangEffect(u32 songID, i32 level)
{
    SetTitleSprite();
    likeTimeGo->SetActive(false);
    m_goDressSelectNode->SetActive(false);
    m_objGrayRuchang->SetActive(true);
    AudioManager::PlayAudio(AudioDefine::Effect_DancePanel, eAudioChannel::Sound_UI);

    // A song that is missing from the table leaves the names and cover unchanged, but the panel
    // still runs, because the show depends on its end.
    if (const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(songID)) {
        m_lblSongName->SetKey(song->f_Name_old);
        m_lblSingerName->SetKey(song->f_Singer_old);
        m_cover.Show(*m_songCover, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, RoomSongs::GetSongIconName(song)));
    }
    m_starCount->SetText(ToText(ClientRoom::Singleton().CurrRoomInfo().GetMusicStar(songID)));
    // Levels outside 1 to 3 have no text key and leave the label alone. Level 2, for example,
    // gives "Music_Level_Normal".
    if (level >= 1 && level <= 3)
        m_level->SetKey(level == 1 ? "Music_Level_Easy" : level == 2 ? "Music_Level_Normal" : "Music_Level_Hard");

    m_goSongInfoNode->SetActive(true);
    // An earlier run is stopped first, so the panel's actions start afresh.
    m_actionRunner->Stop();
    if (!m_actionRunner->Run())
        PlayReverseEndPanelAnim(); // The show waits for the panel's end, even if it cannot be seen.
}

void UI_Dress_Select::SetTitleSprite()
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    const eDanceGameMode mode = dance ? dance->Mode() : eDanceGameMode::All;
    const eDanceGameType type = dance ? dance->Type() : eDanceGameType::None;
    // The mode is tested before the type, so a mode with its own title wins over the idol title.
    // The starlight test is a range, so it relies on the order of the values in eDanceGameMode.
    if (mode == eDanceGameMode::SpiritOrdeal)
        m_spriteTitle->SetSprite("new/title_sprite");
    else if (mode == eDanceGameMode::SpiritChallengeWith)
        m_spriteTitle->SetSprite("new/title_challenge");
    else if (mode >= eDanceGameMode::StarlightTheatreBubble && mode <= eDanceGameMode::StarlightTheatreTrack)
        m_spriteTitle->SetSprite("new/title_star");
    else if (type == eDanceGameType::IdolCompete || type == eDanceGameType::IdolPlayoff)
        m_spriteTitle->SetSprite("new/title_idol");
    else
        m_spriteTitle->SetSprite("new/title_default");
    // The titles may differ in size, so the widget is fitted to the sprite after the choice.
    m_spriteTitle->MakePixelPerfect();
}

void UI_Dress_Select::PlayReverseEndPanelAnim()
{
    // The panel is hidden before the broadcast, so a listener that asks IsSongShown already gets
    // false.
    m_goSongInfoNode->SetActive(false);
    m_objGrayRuchang->SetActive(false);
    Messenger::Broadcast(MessengerEventDef::DanceInfoPanelAnimOver);
}

} // namespace Modules::UI
