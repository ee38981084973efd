// The waiting-room window's information line, boss panel, drop settings and reward box.

#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/waiting/UI_WaiteRoomWnd.h"
#include "client/room/waiting/WantedDrops.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

// The places are the number, the name, the mode, the level and the reverse keys.
constexpr std::string_view kPlainInfoLine = "[7be3f7]{0:D3} {1}[-] [08f710]{2}[-]";
constexpr std::string_view kLevelInfoLine = "[7be3f7]{0:D3} {1}[-] [08f710]{2}[-]  {3}";
constexpr std::string_view kBurstInfoLine = "[7be3f7]{0:D3} {1}[-] [08f710]{2}[-]  {3}  {4}";
// ShowInfoLine passes the same five values to whichever line it gets, so a line may leave places
// out. This one omits the room's number, which the others pad to three digits, 7 becoming 007.
constexpr std::string_view kIdolInfoLine = "[7be3f7]{1}[-] [08f710]{2}[-]  {3}";

} // namespace

// ---- The information line

void UI_WaiteRoomWnd::RefreshBaseInfo()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    SetBtnsStatus();
    // A room with a boss hides its mode. The name is set before the lines below are built, because
    // they read it; the same holds for the level text that RefreshSong sets.
    m_modeName = room.bossId != 0 ? "????" : RoomSongs::GetModeNameByMode(room.chooseGameMode);
    RefreshCurrentStarBossInfo(static_cast<u8>(room.bossId));
    RefreshSong();

    const std::string name = room.roomType == CreateRoomType::Meet ? Localization::Get("偶遇专属房间") : room.roomName;
    // The row is null for a room without a boss. The plain line of a star sign room then falls
    // back to m_modeName, so the room still has a line.
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(room.bossId);
    changeGuestsToggle->Object().Parent()->SetActive(!RoomCommonDef::IsIdolRoom(room.roomType));
    const bool isPlayoff = room.roomType == CreateRoomType::IdolPlayoffRoom,
               isRoad = room.roomType == CreateRoomType::IdolRoadWaitRoom;
    // Outside an idol road room, or with an unknown event, this is null and the idol line shows
    // the room's name instead.
    const Row<Item_t_idolroad_event> event =
        isRoad ? Config_t_idolroad_event::Singleton().GetItemById(ClientIdol::Singleton().CurIdolRoadEventID) : nullptr;
    btnIdolEventDetail->SetActive(isRoad);
    m_labelRoomInfo->Object().SetActive(!isPlayoff);
    // A playoff writes its text into the counting label, so it must leave before ShowInfoLine
    // fills the plain one.
    if (isPlayoff)
        return ShowPlayoffCountDown();
    // The counting label may still be there from an earlier refresh as a playoff room.
    m_labelRoomInfoWithTime->Hide();
    if (RoomCommonDef::IsIdolRoom(room.roomType))
        ShowInfoLine(kIdolInfoLine, event ? event->f_Event_Name() : name, m_modeName);
    else if (room.chooseGameMode == eDanceGameMode::BurstAu)
        ShowInfoLine(kBurstInfoLine, name, m_modeName);
    else
        ShowInfoLine(
            kPlainInfoLine, name, room.roomType == CreateRoomType::StarSignRoom && boss ? boss->f_BossName() : m_modeName);
}

/// The match has to be danced before its stage ends.
void UI_WaiteRoomWnd::ShowPlayoffCountDown()
{
    constexpr std::pair<IdolCompeteType, std::string_view> kNames[] = {{IdolCompeteType::Playoff_8, "IdolCompeteRoomName_8"},
        {IdolCompeteType::Playoff_4, "IdolCompeteRoomName_4"}, {IdolCompeteType::Playoff_2, "IdolCompeteRoomName_2"},
        {IdolCompeteType::Playoff_1, "IdolCompeteRoomName_1"}};
    const ClientIdol& idol = ClientIdol::Singleton();
    // ShowInfoLine, which otherwise sets the lock, is not called for a playoff.
    m_LockSprite->SetActive(false);
    // When the time is up the player leaves the room without being asked.
    m_labelRoomInfoWithTime->onFinished = {m_shown, this, &UI_WaiteRoomWnd::QuitWaitRoom};
    // The type of the competition picks the name of the stage; a type outside the table leaves the
    // label as it is.
    for (const auto& [type, key] : kNames)
        if (type == idol.m_competeType)
            m_labelRoomInfoWithTime->Show(Localization::Get(key) + Format("    [08f710]{0}[-]  {1}", m_modeName, m_starCountText),
                static_cast<float>(idol.remainTime()), true, true);
}

void UI_WaiteRoomWnd::RefreshRoomNameAndPwd()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    if (room.roomType == CreateRoomType::StarSignRoom) // Its line names the boss.
        return RefreshBaseInfo();
    // The mode and level texts are those of the last RefreshBaseInfo, as a new name or password
    // does not alter them.
    ShowInfoLine(room.chooseGameMode == eDanceGameMode::BurstAu ? kBurstInfoLine : kLevelInfoLine, room.roomName, m_modeName);
}

void UI_WaiteRoomWnd::ShowInfoLine(std::string_view format, const std::string& name, const std::string& mode)
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const std::string reverseKeys = Format(Localization::Get("{0}个反键"), room.reverseKeyCount);
    // Only the name goes through PlainText; the colour codes in brackets come from the format.
    m_labelRoomInfo->SetText(Format(format, room.roomNum, PlainText(name), mode, m_starCountText, reverseKeys));
    m_LockSprite->SetActive(room.roomHasPwd);
}

void UI_WaiteRoomWnd::SetBtnsStatus()
{
    const CreateRoomType type = ClientRoom::Singleton().CurrRoomInfo().roomType;
    // A Meet room loses the drop settings and the invitation, an idol room the drop settings and
    // the room settings. The grid is laid out last, when it is settled which buttons show.
    dropNode->SetActive(type != CreateRoomType::Meet && !RoomCommonDef::IsIdolRoom(type));
    objInviteFrinedBtn->SetActive(type != CreateRoomType::Meet);
    m_SetRoomBtn->SetActive(!RoomCommonDef::IsIdolRoom(type));
    rbBtnsGrid->Reposition();
}

void UI_WaiteRoomWnd::RefreshSong()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(room.chooseSongId);
    // No row for the chosen song means that a random one will be danced, so neither a name nor a
    // level can be shown.
    m_SongName->SetText(song ? song->f_Name() : Localization::Get("RandomSong"));
    m_starCountText =
        song ? Config_t_music::GetLevelString(static_cast<u8>(room.chooseGameLevel)) : Localization::Get("Music_Level_None");
    // The movement starts over so that a new name is seen from its beginning. A label without the
    // tween, or a random song, skips this.
    if (TweenPosition* tween = m_SongName->Object().Get<TweenPosition>(); tween && song) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

// ---- The boss panel

void UI_WaiteRoomWnd::RefreshCurrentStarBossInfo(u8 bossId)
{
    // The panel must be switched before OnRefreshApt, which does nothing while the panel is off.
    bossObj->SetActive(bossId != 0);
    OnRefreshApt();
}

void UI_WaiteRoomWnd::OnRefreshApt()
{
    // The message about this amount arrives in rooms without a boss too, where there is no panel
    // to fill.
    if (!bossObj->ActiveSelf())
        return;
    const ClientPlayer& self = ClientPlayer::Singleton();
    const RoleInfoData& role = *self.RoleInfo();
    // LeftRecoverTime is a point in time and not a duration: 1000 against a server time of 910
    // leaves 90 seconds.
    const i64 secondsLeft = role.LeftRecoverTime() - ServerClock::SavedServerTime();
    m_labelApt->SetText(Format("{0}", role.Apt()));
    // At the upper limit there is nothing to wait for, and a time already past cannot be counted
    // down.
    if (role.Apt() >= Purse::AptUpperLimit() || secondsLeft <= 0)
        m_RecoverTimeLabel->Hide();
    else
        m_RecoverTimeLabel->Show("{0:D2}:{1:D2}", static_cast<float>(secondsLeft), false);
}

// ---- The drop settings

void UI_WaiteRoomWnd::InitPowerSettingInfo()
{
    toggleStar->Object().SetActive(ClientRoom::Singleton().CurrRoomInfo().bossId != 0);
    togglePower->Set(ClientSetting::Singleton().IsDropCommonGoods(), false);
    toggleStar->Set(ClientSetting::Singleton().IsDropStarGoods(), false);
    // The values are in place before the handlers are attached. This runs at each showing of the
    // window, so the handlers are set and not added, or they would pile up.
    togglePower->m_onChange.Set({m_shown, this, &UI_WaiteRoomWnd::OnChangeDropSetting});
    toggleStar->m_onChange.Set({m_shown, this, &UI_WaiteRoomWnd::OnChangeDropSetting});
    powerGrid->Reposition();
    // The choice is sent even if the player changes nothing, because what the message says about
    // star goods depends on the room he is in.
    WantedDrops::SendMsgChangeRoomApointSetting();
}

void UI_WaiteRoomWnd::OnChangeDropSetting()
{
    ClientSetting& settings = ClientSetting::Singleton();
    // Both toggles come here, and a call that changes neither setting sends nothing.
    if (settings.IsDropCommonGoods() == togglePower->Value() && settings.IsDropStarGoods() == toggleStar->Value())
        return;
    // The settings must be stored before the message is sent, since SendMsgChangeRoomApointSetting
    // reads them and not the toggles.
    settings.SetIsDropCommonGoods(togglePower->Value());
    settings.SetIsDropStarGoods(toggleStar->Value());
    WantedDrops::SendMsgChangeRoomApointSetting();
}

void UI_WaiteRoomWnd::OnClickArrowBtn()
{
    m_isShowPowerSetInfo = !m_isShowPowerSetInfo;
    // A negative width mirrors the arrow. The first click turns the flag from true to false, so
    // the arrow gets -1 and the tween plays forward; the second click undoes both.
    powerSetBtn->ChildAt(0).SetLocalScale({m_isShowPowerSetInfo ? 1 : -1, 1, 1});
    powerSetTweenPos->Play(!m_isShowPowerSetInfo);
}

// ---- The reward of a won boss round

void UI_WaiteRoomWnd::InitRewardBox()
{
    constexpr std::pair<i32, std::string_view> kRatios[] = {{2, "二倍"}, {3, "三倍"}, {4, "四倍"}, {5, "五倍"}};
    const ClientRoom& rooms = ClientRoom::Singleton();
    // The parent holds the box and is hidden when no reward is waiting. A ratio of 1 shows no
    // multiplier; 2 to 5 have a text in the table.
    boxObj->Parent()->SetActive(!rooms.ListStarBossReward.empty());
    RatioObj->SetActive(rooms.CurBossRewardRatio > 1);
    for (const auto& [ratio, key] : kRatios)
        if (ratio == rooms.CurBossRewardRatio)
            lblRatio->SetKey(key);
}

void UI_WaiteRoomWnd::OnClickBoxBtn()
{
    // The box disappears before the effect starts, so it cannot be clicked again in the 0.8
    // seconds until ShowReward runs.
    boxObj->SetActive(false);
    m_boxEffect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_BaoXiang", Object(),
        {.m_seconds = 0.8f, .m_onOver = {m_shown, this, &UI_WaiteRoomWnd::ShowReward}});
}

void UI_WaiteRoomWnd::ShowReward()
{
    // InitRewardBox shows the parent again on a later opening if a reward is waiting then.
    boxObj->Parent()->SetActive(false);
    UI_ItemRewardWnd::Create(ClientRoom::Singleton().TakeStarBossReward());
}

} // namespace Modules::UI
