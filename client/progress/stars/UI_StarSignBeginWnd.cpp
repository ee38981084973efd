/*
 * Fills the screen before a boss round and counts down to it. Create opens the window, OnShowWnd
 * fills in the other dancers, the player, the song and the boss, and then starts the timer.
 * TickCountDown closes the window and enters the dance room when the count is used up. What is
 * shown comes from the current room in ClientRoom, so the room must be set up before the window
 * opens.
 */
#include "client/progress/stars/UI_StarSignBeginWnd.h"

#include "client/assets/AssetItems.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/progress/stars/BossLook.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/waiting/Cell_PlayerListItem.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_StarSignBeginPlayer)
WINDOW(UI_StarSignBeginWnd, ui_star_sign_begin, ui_waite_room)

void UI_Cell_StarSignBeginPlayer::Show(const Shared<RoomPlayerData>& player)
{
    // The object is switched before the null check, so an empty seat also hides a cell that was in
    // use. Its figure is cleared as well.
    Object().SetActive(bool(player));
    if (!player)
        return m_person->Clear();
    m_person->Show(PersonInRoom(*player));
    const std::string& group = player->danceGroupName;
    m_groupName->SetText(Format("<{0}>", group.empty() ? Localization::Get("All_NoGroup") : PlainText(group)));
}

/* static */ void UI_StarSignBeginWnd::Create()
{
    // Called with null if the window failed to open. The round must not depend on it, so the dance
    // room is entered from here, with a tip for the player.
    const auto onOpened = [](UIWndBase* window) {
        if (window)
            return;
        UIMessageMgr::ShowMessageTipsById("Window_LoadFailed");
        Quovella::Director_WaitRoom::EnterDanceRoom();
    };
    UIManager::Open(UIFlag::ui_star_sign_begin, {.onOpened = onOpened});
}

// The label stays hidden until the first tick has a number for it.
void UI_StarSignBeginWnd::InitWndOnAwake() { m_labelCountDown->Object().SetActive(false); }

void UI_StarSignBeginWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kPause = 4;
    constexpr i32 kCountFrom = 5;
    QVFullScreenWnd::OnShowWnd(wndData);
    m_backgroundImage.Show(*m_background, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "bg_start_begin"));
    m_entrance.Show(EffectAssetHelp::Subfolder_UI_StarSign, EffectNameDefine::UI_Star_Room1, *m_effectRoot);
    ShowPlayers();
    ShowDance();
    // Set before the timer starts, because a window that is shown again still has the used-up
    // count of the last time.
    m_coldDownTime = kCountFrom;
    // Of the ticks, the first five show 5, 4, 3, 2 and 1, and the sixth enters the room.
    Every(kPause, 1, {m_shown, this, &UI_StarSignBeginWnd::TickCountDown});
}

void UI_StarSignBeginWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_backgroundImage.Clear();
    m_boss->Clear();
    m_self->Clear();
}

/// The seats are gone through in their order. The one after the local player's takes that player's cell.
void UI_StarSignBeginWnd::ShowPlayers()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const u32 self = ClientPlayer::Singleton().RoleID();
    // With the local player on seat 2, cells 0 and 1 show seats 0 and 1, and cells 2 to 4 show
    // seats 3 to 5. Before the player's seat both counters are equal; after it, seat is one ahead.
    // Empty seats are not closed up: their cell is hidden and the gap stays.
    for (int cell = 0, seat = 0; cell < m_players.size(); ++cell, ++seat) {
        Shared<RoomPlayerData> player = room.GetPlayerByPos(seat);
        if (player && player->roleId == self)
            player = room.GetPlayerByPos(++seat);
        m_players[cell].Show(player);
    }
    // The local player was skipped above and has a larger part of the window to himself.
    m_self->Show(PreviewHolder::Look::SelfAsSeen());
    m_selfName->SetText(PlainText(ClientPlayer::Singleton().RoleInfo()->RoleName()));
}

void UI_StarSignBeginWnd::ShowDance()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(room.chooseSongId);
    m_labelMode->SetText(Format("{0}: {1}", Localization::Get("模式："), RoomSongs::GetModeNameByMode(room.chooseGameMode)));
    // A song without a row leaves the label empty instead of keeping an old name.
    m_labelSong->SetText(song ? song->f_Name() : std::string());
    m_labelStar->SetText(Format("X {0}", room.GetMusicStar()));
    m_labelRatio->SetText(Format("{0}{1}", rooms.CurBossRewardRatio, Localization::Get("倍奖励")));
    // If the room's boss ID belongs to no sign, the boss part stays untouched. A sign without a
    // boss row still gives its name, with an empty boss name.
    if (const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().GetStarSignData(room.bossId)) {
        m_signName->SetText(sign->Config().f_StarSignName());
        m_boss->Show(LookOfBoss(*sign));
        m_bossName->SetText(sign->Boss() ? sign->Boss()->f_BossName() : std::string());
    }
}

void UI_StarSignBeginWnd::TickCountDown()
{
    // Checked before the label is set, so that 0 is not shown.
    if (m_coldDownTime <= 0) {
        Close();
        return Quovella::Director_WaitRoom::EnterDanceRoom();
    }
    m_labelCountDown->Object().SetActive(true);
    // Shows the count and lowers it afterwards, so the first number is kCountFrom itself.
    m_labelCountDown->SetText(Format(Localization::Get("{0}秒后开始挑战......"), m_coldDownTime--));
}

} // namespace Modules::UI
