/*
 * Directs a scene with a room: it joins and leaves rooms on the server, answers the results and
 * hands over to the next scene. A change of scene runs in steps: QuitDirector parks the successor,
 * QuitRoom asks the server, and QuitRoomSuc clears the flag and runs the stored farewell, which
 * moves the successor to m_nextDirector. Update holds back while the flag is set, so code that
 * skips the quit request must clear the flag first. Windows act on the scene too: full-screen ones
 * hide the dance root, and those in kOutsideRooms keep the player out of rooms until they close.
 */
#include "client/room/directors/Director_Room.h"

#include "client/app/script/LuaComponentLoader.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/dance/songs/BGMModule.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/pets/city/Director_SpiritCity.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/Purse.h"
#include "client/role/room/Audience.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/CityForms.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/city/hud/UI_WorldUpButtonWnd.h"
#include "client/room/directors/Director_Outing.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/lobby/UI_LobbyWnd.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/hall/Director_DanceGroupRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/room/Director_Party.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Quovella {

using Modules::UI::Tell;
using Modules::UI::TellKey;
using Modules::UI::TellResult;
using Modules::UI::UIManager;

namespace {

/// The windows for which the player has to be in no room on the server.
constexpr UIFlag kOutsideRooms[] = {UIFlag::ui_select_room, UIFlag::ui_marry_lobby, UIFlag::ui_starlight_theatre_song};

bool IsOutsideRooms() { return std::ranges::any_of(kOutsideRooms, UIManager::IsUIShowing); }

/// The top bar's folding buttons would hide the names over the figures and the gifts of their spirits. Its arrow brings them
/// back. In the city the menu's state decides, and two who have met by chance need the button of their meeting.
bool HidesFigures()
{
    return !Director_QVMainCity::Current() && !ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Meet);
}

/// The bar opens its fold after the manager has announced it.
Task<> FoldTopBar(Ref<UIWndBase> shown)
{
    co_await EndOfFrame();
    // The cast gives null for a window that is gone or of another type, and then nothing is
    // folded.
    if (auto* bar = dynamic_cast<Modules::UI::UI_WorldUpButtonWnd*>(shown.Get()))
        bar->SetIsOpenMenu(false);
}

void ShowDanceRoot(bool isShown)
{
    // The own figure is told to stop while the root is still active, before the objects under it
    // are switched off.
    if (!isShown)
        Messenger::Broadcast(MessengerEventDef::RoomSelfPlayerStopMove);
    QVDanceRoot::Singleton().Object().SetActive(isShown);
}

} // namespace

/* static */ Ref<Director_Room> Director_Room::Current()
{
    // The result is null when the running director is not of this family, so callers have to test
    // it.
    return dynamic_cast<Director_Room*>(GameApp::Singleton().CurDirector());
}

// While the player is in a room, no successor is given out from here, even if one is set.
Own<DirectorBase> Director_Room::Update() { return IsInRoom() ? nullptr : DirectorBase::Update(); }

void Director_Room::Enter()
{
    // The flag is raised before the base enters. A derived director that starts without a place on
    // the server corrects it after this method, as Director_Outing does.
    SetIsInRoom(true);
    DirectorBase::Enter();
    Messenger::AddListener(ClientRoom::str_NotifyQuitRoomSucHandle, {m_current, this, &Director_Room::QuitRoomSuc});
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, {m_current, this, &Director_Room::OnCreateRoomSuc});
    Messenger::AddListener(ClientRoom::str_CallbackQuitRoomFail, m_current([this](EQuitRoomRes result) {
        if (result == EQuitRoomRes::EQuitRoomRes_NotInRoom) // The player would otherwise never get out of this scene.
            return QuitRoomSuc({});
        m_onQuitRoomSuc = m_onReturn = {}; // Whoever wanted to leave stays, and no later farewell shall take him there.
        m_parkedDirector.reset();
        Relation::Singleton().isEnterMeetRoomFromOtherStage = false;
        TellResult(TextOf(result), Tell::Box);
    }));
    Messenger::AddListener(
        ClientRoom::str_CallbackCreateRoomFail, m_current([](ECreateRoomRes result) { TellResult(TextOf(result), Tell::Box); }));
    Messenger::AddListener(ClientRoom::str_CallbackEnterRoomFail, {m_current, this, &Director_Room::OnEnterRoomFail});
    // This failure is not told to the player; the room is simply joined again.
    Messenger::AddListener(ClientRoom::str_CallbackQuickEnterRoomFail, m_current([this](EQuickEnterRoomRes) { JoinAgain(); }));
    Messenger::AddListener(MessengerEventDef::CreateDanceGroupRes,
        m_current([this](const GameMsg_S2C_DanceGroup_CreateRes& msg) { CreateDanceGroupRes(msg.m_nMsgCode); }));
    Messenger::AddListener(ClientIdol::msg_idolCreateGroupFinish, {m_current, this, &Director_Room::OnCreateGroupFinish});
    // The root may still be switched off by a full-screen window of the scene before.
    ShowDanceRoot(true);
    AppInterface::GetBGMModule().GetBGM().SetActive(true); // The last scene may have ended in the middle of a round.
}

void Director_Room::Exit()
{
    // The base leaves first; then the running dance is dropped, and the room is given up last.
    DirectorBase::Exit();
    AppInterface::GetDanceModule().DropDance();
    AppInterface::GetRoomModule().QuitRoom();
}

void Director_Room::QuitRoom(Callback<> onQuit)
{
    // Outside a room there is no answer to wait for, so the callback runs before this method
    // returns. Otherwise it is stored before the request goes out, replaces an earlier one, and
    // runs in QuitRoomSuc.
    if (!IsInRoom())
        return onQuit();
    m_onQuitRoomSuc = std::move(onQuit);
    ClientRoom::Singleton().SendMsgQuitRoom();
}

void Director_Room::QuitDirector(Own<DirectorBase> nextDirector)
{
    if (!nextDirector)
        return Log::Error("nextDirector == null");
    // The successor waits here until the room is left. If the server refuses, the listener for the
    // failed quit drops it, and m_nextDirector was never set, so the scene goes on.
    m_parkedDirector = std::move(nextDirector);
    QuitRoom(m_current([this] { m_nextDirector = std::move(m_parkedDirector); }));
}

void Director_Room::InCity(Callback<> act)
{
    if (Director_QVMainCity::Current())
        return act();
    // The act is kept for the arrival, because the city's director does not exist as the running
    // one yet.
    m_onReturn = std::move(act);
    QuitDirector(Director_QVMainCity::CreateMainCity());
}

void Director_Room::AskToLeave(Callback<> leave)
{
    // The question comes only if leaving costs the player a room on the server. This reads the
    // room record and not the director's flag. On cancel, leave is not run.
    if (Director_QVMainCity::Current() || !ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        return leave();
    Modules::UI::UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("is_QuitCurrStage"), std::move(leave));
}

bool Director_Room::OpensInCity(UIFlag window, const Modules::UI::OpenOptions& options)
{
    // False tells the caller to open the window itself; true means that the opening is taken over
    // here. For example, ui_marry_lobby requested in an outing room returns true, and the window
    // follows in the city once the player agrees.
    if (std::ranges::count(kOutsideRooms, window) == 0 || Director_QVMainCity::Current())
        return false;
    // This callback runs after the present director has gone, so it is bound to the life of the
    // window manager. The question below belongs to this scene and is bound to m_current.
    const Callback<> open = UIManager::SingleUIMgr().GetLife()([window, options] { UIManager::Open(window, options); });
    AskToLeave(m_current([this, open] { InCity(open); }));
    return true;
}

void Director_Room::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg)
{
    // A player who left by choice needs no message; any other reason is told.
    if (msg.m_nQuitType != ERoomQuitType::ERoomQuitType_Active)
        TellResult(TextOf(msg.m_nQuitType), Tell::Box);
    SetIsInRoom(false);
    // The flag is down before the farewell runs, so a QuitRoom inside it does not ask the server
    // again. The member is emptied first, so a farewell that stores a new one does not lose it.
    std::exchange(m_onQuitRoomSuc, {})();
}

void Director_Room::OnCreateRoomSuc(const GameMsg_S2C_CreateRoomSuc& msg)
{
    const CreateRoomType type = msg.m_RoomInfo.m_nType;
    // A director that waits for an idol room has opened its scene already.
    const bool isInvitedToIdols = RoomCommonDef::IsIdolRoom(type) && !Director_WaitRoom::Current();
    // These rooms get a director of their own, which takes over the server's message.
    if (Room::HasAudience(type) || type == CreateRoomType::MarryRoom || isInvitedToIdols) {
        SetIsInRoom(false); // The old room is left by now, and a quit request would leave the new one.
        Relation::Singleton().isEnterMeetRoomFromOtherStage = false;
        // With the flag down, QuitRoom calls back at once, so m_nextDirector is set before this
        // returns and the next Update can pass it on.
        return QuitDirector(New<Director_WaitRoom>(msg));
    }
    // Without a current party these two types fall through and are treated as a plain room in the
    // present scene.
    if ((type == CreateRoomType::Birthday || type == CreateRoomType::WeddingDay) && ClientParty::Singleton().CurrentParty) {
        SetIsInRoom(false);
        return QuitDirector(New<Director_Party>());
    }
    Log::Info("Create room succeed, type: {0}", type);
    SetIsInRoom(true);
}

void Director_Room::OnEnterRoomFail(EEnterRoomRes result)
{
    if (!IsOutsideRooms()) // An open lobby tells it, and the player stays there.
        TellResult(TextOf(result), Tell::Tip);
    JoinAgain();
}

void Director_Room::JoinAgain()
{
    // The windows in kOutsideRooms need the player to be in no room, and a chosen successor is
    // about to replace this scene. In both cases joining again would work against them.
    if (!IsOutsideRooms() && !m_nextDirector)
        ReConnectRoom();
}

// ---- The requests of windows

void Director_Room::CreateDanceWaitRoom(const std::string& name, const Secret<std::string>& pwd, i32 sceneId, CreateRoomType type,
    u32 starSignId, u8 teamType, u8 musicMode)
{
    CreateRoomInfo info{name, pwd, sceneId};
    // The team type and music mode are read only for Normal and the star sign only for
    // StarSignRoom; for other types these arguments have no effect.
    if (type == CreateRoomType::Normal) {
        info.m_nTeamType = static_cast<ERoomTeamType>(teamType);
        info.m_nMusicMode = musicMode;
    } else if (type == CreateRoomType::StarSignRoom) {
        info.m_nExtend = starSignId;
    }
    SendCreateRoom(std::move(info));
}

void Director_Room::CreateMarryRoom(const std::string& name, const Secret<std::string>& pwd, i32 sceneId)
{
    const CreateRoomInfo info{name, pwd, sceneId};
    if (Relation::Single()) // The server tells a single player why not.
        return SendCreateRoom(info);
    // The lambda keeps its own copy of info, because the partner's profile arrives after this
    // method has returned.
    const auto checkPartner = [this, info](const Shared<OtherPlayerInfo>& partner) {
        constexpr u32 kMarrying = 306;
        const Row<Item_t_levellock> lock = Config_t_levellock::Singleton().GetConfig(kMarrying);
        // Without a row there is no limit. With an unlock level of 20, a partner at 20 passes and
        // one at 19 gets the message.
        if (!lock || partner->Level() >= lock->f_UnlockLevel)
            return SendCreateRoom(info);
        Modules::UI::TellText(
            Format(Localization::Get("结婚需情侣双方均达到{0}级，您的情侣还不满足条件。"), lock->f_UnlockLevel), Tell::Box);
    };
    // The partner may have reached the level just now.
    ClientProfiles::Singleton().ClearOtherPlayerInfoCache(Relation::CoupleId());
    // No room is created once she has stopped waiting.
    m_partner.Ask(Relation::CoupleId(), m_current(checkPartner), &ProfileRequest::IgnoreLate);
}

void Director_Room::SendCreateRoom(CreateRoomInfo info)
{
    using enum Modules::UI::NameFault;
    // Both ways of creating a room pass through this check, so a refused name never reaches the
    // server.
    if (Modules::UI::NameRefused(info.m_strName, {{Empty, "房间名不能为空"}, {Sensitive, "ContainSensitiveWords"}}))
        return;
    GameMsg_C2S_CreateRoom msg;
    msg.m_info = std::move(info);
    ClientRoom::Singleton().SendMsgCreateRoom(msg);
}

void Director_Room::CreateDanceGroup(const std::string& name)
{
    // The price is checked before the name. Without a row for the fee no price is checked, while a
    // row that is not a number stops the founding.
    if (const Row<Item_t_sundry> fee = CommonFunc::GetSundryConfigByType(SundryType::CreateDGPrice)) {
        const std::optional<u32> price = Parse<u32>(fee->f_Value);
        if (!price)
            return Log::Error("string to int is error!!!");
        if (!Purse::CheckCurrencyEnoughAndTurnBuy(fee->f_CurrencyType, *price))
            return;
    }
    using enum Modules::UI::NameFault;
    std::string plainName;
    // The name is tested after the filter, so one made of emoji alone is refused as empty. The
    // filtered name is also the one sent.
    CommonFunc::FilterEmoji(name, plainName);
    if (Modules::UI::NameRefused(plainName, {{Empty, "DanceGroup_CreateName"}, {Sensitive, "ContainSensitiveWords"}}))
        return;
    // The mask stays up until CreateDanceGroupRes resets it.
    m_foundingGroup = Modules::UI::Hold<Modules::UI::WaitMask>(m_current);
    GroupApplications::Singleton().CreateDanceGroup(plainName);
}

void Director_Room::CreateDanceGroupRes(u32 code)
{
    // The mask is lifted before the result is looked at, so a failure frees the player as well.
    m_foundingGroup.reset();
    if (code == 0)
        EnterDanceGroupRoom();
    else
        Modules::UI::TellCode(code, Tell::Tip);
}

void Director_Room::OnCreateGroupFinish(u32 code)
{
    if (code != 0)
        return Modules::UI::TellCode(code, Tell::Box);
    TellKey("IdolCreateGroupSuccess", Tell::Tip);
    EnterIdolScene();
}

// ---- The ways to other scenes

void Director_Room::ChallengeBoss()
{
    Modules::UI::UI_LobbyWnd::Open({.isStarSign = true}, UIFlag::ui_constellation, UIFlag::ui_constellation);
}

void Director_Room::GoCoupleRoom()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // From inside a room the way goes through GameLogic, with the same room number and password
    // that the direct way sends.
    if (IsInRoom())
        GameLogic::GotoInvitersRoom(
            {CreateRoomType::MarryRoom, couple.LoversCreateRoomID, 0, couple.LoversCreateRoomPwd, {{couple.CoupleId()}}});
    else
        RealGoCoupleRoom();
}

void Director_Room::RealGoCoupleRoom()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    ClientRoom& rooms = ClientRoom::Singleton();
    // The lobby request goes out before the room request, and nothing here waits for an answer
    // between them. A refusal comes back through OnEnterRoomFail.
    rooms.SendMsgEnterLobby(CreateRoomType::MarryRoom);
    rooms.SendMsgEnterRoom(couple.LoversCreateRoomID, couple.LoversCreateRoomPwd);
}

void Director_Room::GoIdol()
{
    if (ClientIdol::Singleton().IsHadGroup())
        EnterIdolScene();
    else
        UIManager::Open(UIFlag::ui_idol_entry, {.previous = UIFlag::ui_world});
}

void Director_Room::EnterIdolScene()
{
    // The new director is built only inside the callback, so a player who stays causes none to be
    // made.
    AskToLeave(m_current([this] { QuitDirector(New<Director_Idol>()); }));
}

void Director_Room::EnterSpiritCity()
{
    // The test on this keeps the spirit city from being left only to be entered again.
    if (!dynamic_cast<Director_SpiritCity*>(this))
        AskToLeave(m_current([this] { QuitDirector(New<Director_SpiritCity>()); }));
}

void Director_Room::TryEnterDanceGroupRoom()
{
    if (ClientDanceRegiment::Singleton().IsJoinDanceGroup())
        EnterDanceGroupRoom();
    else
        UIManager::Open(UIFlag::ui_dance_regiment_list);
}

void Director_Room::EnterDanceGroupRoom() { Director_DanceGroupRoom::Go(); }

void Director_Room::FollowIntoOpenWorld()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The type of the room that the player is in now picks the scene. A Hawaii room with scene 12,
    // for example, becomes an outing with stage 12. Any other type leaves next empty, and the
    // present scene stays.
    Own<DirectorBase> next;
    if (room.roomType == CreateRoomType::Japan)
        next = Director_MainCityJapan::ToWalk(room.roomSceneId);
    else if (room.roomType == CreateRoomType::Hawaii)
        next = New<Director_Outing>(Room::eRoomModel::Hawaii, Room::RoomParam{.m_StageID = static_cast<u32>(room.roomSceneId)});
    else if (room.roomType == CreateRoomType::SpriteRoom)
        next = New<Director_SpiritCity>();
    else if (room.roomType == CreateRoomType::DanceGroupRoom)
        next = New<Director_DanceGroupRoom>(std::string());
    if (!next)
        return;
    SetIsInRoom(false); // The old room is left by now, and a quit request would leave the new one.
    QuitDirector(std::move(next));
}

// ---- The scene behind windows

void Director_Room::OnWndShow(UIWndBase* wnd)
{
    DirectorBase::OnWndShow(wnd);
    // The director and the window are parameters because a coroutine copies those into its frame,
    // while captures would end with the temporary lambda. The inner lambda may refer to shown,
    // which lives in that frame. A window that goes before it stands is not counted, so it cannot
    // leave the scene hidden.
    m_current.Run([](Director_Room* self, Ref<UIWndBase> shown) -> Task<> {
        co_await Until([&] { return !shown || shown->Object().ActiveSelf(); }); // The scene stays until the window stands.
        if (shown)
            self->OnFullScreenWndLoad(*shown, true);
    }(this, wnd));
    // The room on the server is left while this director stays. OnWndHide joins again when the
    // window closes.
    if (wnd->UIID() == UIFlag::ui_starlight_theatre_song)
        QuitRoom();
    // UI_WorldUpButtonWnd::OnShowWnd opens the fold, so closing it has to wait for the coroutine.
    if (wnd->UIID() == UIFlag::ui_world_up_button && HidesFigures())
        m_current.Run(FoldTopBar(wnd));
}

void Director_Room::OnWndHide(UIWndBase* wnd)
{
    DirectorBase::OnWndHide(wnd);
    OnFullScreenWndLoad(*wnd, false);
    // Showing these windows kept JoinAgain from acting, so their closing has to make up for it.
    if (std::ranges::count(kOutsideRooms, wnd->UIID()) > 0)
        JoinAgain();
}

void Director_Room::OnLuaComLoad(LuaComponentLoader* loader)
{
    DirectorBase::OnLuaComLoad(loader);
    if (loader->IsFullScreenWnd())
        OnFullScreenWndLoad(loader->ComponentName, true);
}

void Director_Room::OnLuaComDestroy(LuaComponentLoader* loader)
{
    DirectorBase::OnLuaComDestroy(loader);
    // No test for full screen is needed here: erasing a name that was not entered changes nothing
    // in the set.
    OnFullScreenWndLoad(loader->ComponentName, false);
}

void Director_Room::OnFullScreenWndLoad(const UIWndBase& wnd, bool isOpen)
{
    // Other windows leave the scene visible, so they are not entered. The text of the UI flag
    // serves as the name, and it must be the same on opening and closing.
    const auto* fullScreen = dynamic_cast<const Modules::UI::QVFullScreenWnd*>(&wnd);
    if (fullScreen && fullScreen->IsHide3DScene())
        OnFullScreenWndLoad(TextOf(fullScreen->GetUIFlag()), isOpen);
}

void Director_Room::OnFullScreenWndLoad(const std::string& name, bool isOpen)
{
    if (isOpen)
        m_showingFullscreenWnd.insert(name);
    else
        m_showingFullscreenWnd.erase(name);
    // The scene returns only when the last name is gone. With A and B open, closing A leaves B in
    // the set and the root hidden; closing B then shows it.
    ShowDanceRoot(m_showingFullscreenWnd.empty());
}

} // namespace Quovella
