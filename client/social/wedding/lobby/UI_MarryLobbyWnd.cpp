/*
 * Lists the wedding rooms page by page and shows a player what is still missing for a wedding. On
 * showing, a player who is in a room leaves it first; then the lobby is entered and the list
 * requested, and the reply fills the cells. An invitation passed to the window waits for that
 * reply before its room is entered. ShowTargets stores its findings in m_targets, which
 * CreateNewRoom and RaiseIntimacy read later. The small popup at the end tells a player that the
 * partner has opened a room.
 */
#include "client/social/wedding/lobby/UI_MarryLobbyWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/MarryCommonDef.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/touch/SlideInPage.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_MarryRoomInfo)
WINDOW(UI_MarryLobbyWnd, ui_marry_lobby, ui_select_room)

namespace {

void OpenMallForRing()
{
    UIManager::Open(UIFlag::ui_mall, {.hides = UIFlag::ui_marry_lobby, .previous = UIFlag::ui_marry_lobby});
}
void OpenBagForRing() { UIManager::Open(UIFlag::ui_bag, {.hides = UIFlag::ui_marry_lobby, .previous = UIFlag::ui_marry_lobby}); }

void ShowName(UILabel& label, std::string_view name, u8 sex)
{
    label.SetText(PlainText(name));
    label.SetColor(MarryCommonDef::GetLoversNameColor(sex));
}

} // namespace

// ---- A room of the list

void UI_Cell_MarryRoomInfo::Awake()
{
    // One handler serves both faces of the cell. It reads m_roomId at the click, so a cell filled
    // again for another page acts on its present room. Before the first InitRoom there is no lobby
    // and a click does nothing.
    const auto click = [this] {
        if (m_lobbyWnd && m_roomId)
            m_lobbyWnd->EnterRoom(*m_roomId, {});
        else if (m_lobbyWnd)
            m_lobbyWnd->CreateNewRoom();
    };
    OnClick(*emptyRoomObj, m_life(click));
    OnClick(*roomInfoObj, m_life(click));
}

// A null room makes the cell a free place, where a click creates a room. The ID is copied, so the
// cell does not depend on the room's data afterwards.
void UI_Cell_MarryRoomInfo::InitRoom(const RoomBriefInfo* room, UI_MarryLobbyWnd& lobby)
{
    m_lobbyWnd = &lobby;
    m_roomId = room ? std::optional(room->m_nRoomID) : std::nullopt;
    emptyRoomObj->SetActive(!room);
    roomInfoObj->SetActive(room);
    if (!room)
        return;
    // Room 7 is shown as 007; longer numbers keep all their digits.
    lblRoomNumb->SetText(Format("{0:D3}", room->m_nRoomID));
    // Names and sexes come in separate lists, so each is checked against its own length. A missing
    // name leaves the label blank, which also clears what an earlier room wrote there.
    for (std::size_t i = 0; i < 2; ++i) // One of the partners may not have come yet.
        ShowName(i == 0 ? *lblLeftName : *lblRightName, i < room->m_listPlayerName.size() ? room->m_listPlayerName[i] : "",
            i < room->m_listPlayerSex.size() ? room->m_listPlayerSex[i] : 0);
    lockObj->SetActive(room->m_bHasPassword);
    lblPlayerNumb->SetText(Format("{0}/{1}", room->m_nCurCount, room->m_nCapacity));
    lblRoomState->SetKey(room->m_bStart ? "进行中" : "准备中");
}

// ---- The lobby

void UI_MarryLobbyWnd::InitWndOnAwake()
{
    // Both boxes need the way back to this window before they can be used.
    searchRoomCtrl->lobbyWnd = uiRoomPwd->m_LobbyWnd = this;
    OnClick(*btnClose, {this, &UI_MarryLobbyWnd::ClickClose});
    OnClick(*m_btnChurch, m_life([this] {
        Close();
        QVFuncJumpHelper::Jump(QVFuncJumpType::WndChurchMap);
    }));
    OnClick(*btnCreateRoom, {this, &UI_MarryLobbyWnd::CreateNewRoom});
    OnClick(*btnFindRoom, m_life([this] { searchRoomCtrl->Show(); }));
    m_btnPreviousPage->OnClick(m_life([this] { TurnPage(-1); }));
    m_btnNextPage->OnClick(m_life([this] { TurnPage(1); }));
    OnClick(*btnFindLovers, [] {
        UI_PersonalInfoNewWnd::Create(UIFlag::ui_marry_lobby,
            UI_PersonalInfoNewWnd::Content{UI_PersonalInfoNewWnd::TagType::Couple}, UIFlag::ui_marry_lobby);
    });
    OnClick(*btnHoistingIntimacy, {this, &UI_MarryLobbyWnd::RaiseIntimacy});
    OnClick(*btnBuyRing, [] { OpenMallForRing(); });
    OnClick(*btnPutonRing, [] { OpenBagForRing(); });
}

void UI_MarryLobbyWnd::RegisterMessage()
{
    Messenger::AddListener(ClientRoom::m_StringResponceQuestLobby, {m_shown, this, &UI_MarryLobbyWnd::RequestRoomListRes});
    Messenger::AddListener(ClientRoom::str_CallbackEnterRoomFail, {m_shown, this, &UI_MarryLobbyWnd::EnterRoomFailHandle});
    Messenger::AddListener(MessengerEventDef::RefreshPlayerInfo, {m_shown, this, &UI_MarryLobbyWnd::ShowTargets});
    // The direction is SlideInPage's own setting rather than this window's, so it is set here
    // along with the handlers. Sliding up leads to the next page, like the button.
    SlideInPage::slideDir() = eSlideInPage::Vertical;
    SlideInPage::EvSlideUp().Add(m_shown([this] { TurnPage(1); }));
    SlideInPage::EvSlideDown().Add(m_shown([this] { TurnPage(-1); }));
}

void UI_MarryLobbyWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The invitation is only stored here; RequestRoomListRes acts on it.
    if (const MarryLobbyExtendData* invitation = wndData.Get<MarryLobbyExtendData>())
        m_invitation = *invitation;
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_MarryLobby"));
    // Every cell starts as a free place, so no rooms from an earlier showing remain until the list
    // arrives.
    for (const Ref<UI_Cell_MarryRoomInfo>& cell : roomCells)
        cell->InitRoom(nullptr, *this);
    searchRoomCtrl->Hide();
    ShowTargets();
    // The lobby is entered right away only by a player who is in no room; otherwise the reply to
    // the quit request leads there.
    if (ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        LeaveRoomFirst();
    else
        EnterLobby();
}

void UI_MarryLobbyWnd::LeaveRoomFirst()
{
    // The listeners stand before the request goes out, so its answer cannot be missed.
    Messenger::AddListener(
        ClientRoom::str_NotifyQuitRoomSucHandle, m_shown([this](const GameMsg_S2C_QuitRoomSuc&) { EnterLobby(); }));
    Messenger::AddListener(ClientRoom::str_CallbackQuitRoomFail, m_shown([this](EQuitRoomRes result) {
        // Not being in a room is what was wanted, so this failure counts as success. After any
        // other the window closes, as the lobby cannot be entered from inside a room.
        if (result == EQuitRoomRes::EQuitRoomRes_NotInRoom)
            EnterLobby();
        else
            Close();
    }));
    ClientRoom::Singleton().SendMsgQuitRoom();
}

void UI_MarryLobbyWnd::EnterLobby()
{
    // The type of room is named on entering; the request for the list that follows does not repeat
    // it.
    ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::MarryRoom);
    RequestRoomList();
}

// Enters the lobby anew instead of merely asking for the list, and keeps the page and any waiting
// invitation.
void UI_MarryLobbyWnd::ResetUIData() { EnterLobby(); }

void UI_MarryLobbyWnd::OnHideWnd()
{
    ClientRoom::Singleton().SendMsgExitLobby();
    QVFullScreenWnd::OnHideWnd();
    m_bgAsset.Clear();
    m_photoFrameAsset.Clear();
    m_self->Clear();
    m_partner->Clear();
}

void UI_MarryLobbyWnd::ClickClose()
{
    // The previous window is read before Close, while this one is still open. Only the task window
    // is reopened here.
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_task)
        UIManager::Open(previous);
}

// ---- The way to a wedding

/* static */ UI_MarryLobbyWnd::Targets UI_MarryLobbyWnd::FindTargets(u32 neededLevel)
{
    const ClientCouple& couple = ClientCouple::Singleton();
    Targets targets;
    if (const Shared<CCoupleInfo>& info = couple.CoupleInfo()) {
        // A negative intimacy counts as 0. Cast directly, -1 would become 4294967295 and pass for
        // the highest level.
        const u32 intimacy = static_cast<u32>(std::max(info->m_nIntimacy, 0));
        targets.m_hasLover = true;
        targets.m_isCloseEnough = Config_t_lovers_level::Singleton().GetProgress(intimacy).m_level >= neededLevel;
    }
    const SingleIDsBySlot worn = ClientClothGroups::Singleton().currentEquipedCloth();
    // An entry for the ring slot may exist and hold 0, which counts as wearing none. A worn ring
    // is either used or new, never both.
    if (const auto ring = worn.find(ItemCloth_3rdType::Ring); ring != worn.end() && ring->second != 0) {
        targets.m_wearsUsedRing = couple.HasUsedRing(ring->second);
        targets.m_wearsNewRing = !targets.m_wearsUsedRing;
    } else {
        // The bag is searched only when no ring is worn, and one unused ring in it is enough.
        const ItemList rings = ClientItem::Singleton().GetFilteredBagOfSpecial(ItemBagFilter_Special::Ring);
        targets.m_ownsNewRing =
            std::ranges::any_of(rings, [&](const Shared<ClientItemData>& item) { return !couple.HasUsedRing(item->SingleID()); });
    }
    return targets;
}

void UI_MarryLobbyWnd::ShowTargets()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    const Row<Item_t_system_config> setting = Config_t_system_config::Singleton().GetConfig(SystemSetting::kWeddingLoverLevel);
    // A missing setting asks for level 1, while a text that is no number gives 0.
    m_needLoverLevel = setting ? ParseOrZero<u32>(setting->f_value) : 1;
    lblLoverLevelTarget->SetText(Format(Localization::Get("情缘等级 >={0}"), m_needLoverLevel));

    const bool isMarried = couple.IsMarried();
    spinsterhoodObj->SetActive(!isMarried);
    m_married->SetActive(isMarried);
    btnCreateRoom->SetActive(!isMarried);
    const Person self = Person::Self();
    // For a married player m_targets is left as it was. CreateNewRoom therefore asks about the
    // marriage itself before it reads them.
    if (isMarried) {
        m_photoFrameAsset.Show(*txPhotoFrame, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_Marry_1"));
        m_labelCouple->SetText(PlainText(self.m_name) + " & " + PlainText(couple.CoupleName()));
        m_labelWeddingDay->SetText(couple.WeddingDay());
        return;
    }
    m_self->Show(self);
    ShowName(*lblSelfName, self.m_name, static_cast<u8>(self.m_sex));
    m_partner->Object().SetActive(!couple.Single());
    lblPartnerName->Object().SetActive(!couple.Single());
    if (!couple.Single()) {
        const Person partner{couple.CoupleId(), couple.GetLoverSexType(), couple.CoupleName()};
        m_partner->Show(partner);
        ShowName(*lblPartnerName, partner.m_name, static_cast<u8>(partner.m_sex));
    }
    // Take a lover at level 3 where 5 is needed, and a new ring in the bag. The buttons for
    // raising intimacy and putting on the ring show, those for finding a lover and buying a ring
    // do not, and only the first target is marked as reached.
    m_targets = FindTargets(m_needLoverLevel);
    btnFindLovers->SetActive(!m_targets.m_hasLover);
    btnHoistingIntimacy->SetActive(!m_targets.m_isCloseEnough);
    btnBuyRing->SetActive(!m_targets.m_wearsNewRing && !m_targets.m_ownsNewRing);
    btnPutonRing->SetActive(m_targets.m_ownsNewRing);
    targetEnoughObjs[0].SetActive(m_targets.m_hasLover);
    targetEnoughObjs[1].SetActive(m_targets.m_isCloseEnough);
    targetEnoughObjs[2].SetActive(m_targets.m_wearsNewRing);
    ShowLevels();
}

/// The church is open to experienced players only, and the partner has to be one too.
void UI_MarryLobbyWnd::ShowLevels()
{
    const u32 level = FuncOpenManager::GetOpenLevel(eFuncOpenKey::Marray), partner = ClientCouple::Singleton().CoupleId();
    m_levelTarget->SetText(Format(Localization::Get("Both at level {0}|双方等级 >={0}"), level));
    // The mark stays off until the partner's profile has arrived, so an old result is never shown
    // meanwhile.
    m_areLevelsReached->SetActive(false);
    // If the player's own side is not open, the partner's level cannot change the result and is
    // not asked for.
    if (!FuncOpenManager::IsEnabled(eFuncOpenKey::Marray))
        return;
    ClientProfiles::Singleton().ClearOtherPlayerInfoCache(partner); // He may have reached it just now.
    m_partnerProfile.Ask(partner, m_shown([this, level](const Shared<OtherPlayerInfo>& profile) {
        m_areLevelsReached->SetActive(profile->Level() >= level);
    }));
}

void UI_MarryLobbyWnd::RaiseIntimacy()
{
    // The button also shows for a player without a lover, as m_isCloseEnough can only be set for a
    // couple. Hence the second answer.
    if (m_targets.m_hasLover)
        TellKey("情侣共舞可提升情缘等级！", Tell::Box);
    else
        TellKey("请先寻找情侣。", Tell::Tip);
}

// Names the first obstacle in the order marriage, lover, intimacy, ring, and opens the window for
// a new room if there is none. Apart from the marriage it relies on m_targets, so it judges by
// what the last ShowTargets found.
void UI_MarryLobbyWnd::CreateNewRoom()
{
    const auto tell = [](std::string_view key, Callback<> ok = {}) {
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get(key), std::move(ok));
    };
    if (ClientCouple::Singleton().IsMarried())
        return tell("您已结婚，不能创建房间。");
    if (!m_targets.m_hasLover)
        return tell("您还未有情侣，不能创建房间。");
    if (!m_targets.m_isCloseEnough)
        return TellText(Format(Localization::Get("创建房间，需要{0}级的情缘等级。"), m_needLoverLevel), Tell::Box);
    // The one way to success stands before the ring messages; below it, no new ring is being worn.
    if (m_targets.m_wearsNewRing)
        return UIManager::Open(UIFlag::ui_create_marry_room, {.data = CreateRoomType::MarryRoom});
    if (m_targets.m_wearsUsedRing)
        return tell("当前佩戴的戒指已经使用过，请重新购买！", [] { OpenMallForRing(); });
    if (m_targets.m_ownsNewRing)
        return tell("创建房间，需要佩戴戒指，是否前去佩戴？", [] { OpenBagForRing(); });
    // Here no ring is worn and the bag holds no unused one, so the mall is what remains.
    tell("创建房间，需要佩戴戒指，是否前去购买？", [] { OpenMallForRing(); });
}

// ---- The rooms

void UI_MarryLobbyWnd::TurnPage(int step)
{
    // The page is turned first, because RequestRoomList asks for the page that m_pages then stands
    // on.
    m_pages.Turn(step);
    RequestRoomList();
}

void UI_MarryLobbyWnd::RequestRoomList() { ClientRoom::Singleton().SendMsgGetRoomList(true, 0, m_pages.ServerPage()); }

void UI_MarryLobbyWnd::RequestRoomListRes(const GameMsg_S2C_GetRoomListRes& reply)
{
    const auto places = static_cast<std::size_t>(roomCells.size());
    const std::span rooms = m_pages.Show(reply.m_nCurPage, reply.m_nTotalCount, reply.m_RoomInfoList, places);
    // Page() counts from 0, so the first page of an empty list reads 1/1.
    m_page->SetText(Format("{0}/{1}", m_pages.Page() + 1, std::max<i64>(m_pages.Count(), 1))); // Free places fill a page, too.
    // With 6 places and 4 rooms, the last two cells get null and become free places.
    for (std::size_t i = 0; i < places; ++i)
        roomCells[static_cast<int>(i)].InitRoom(i < rooms.size() ? &rooms[i] : nullptr, *this);
    // The exchange empties m_invitation, so later replies, such as those after turning a page, do
    // not enter the room again.
    if (const std::optional<MarryLobbyExtendData> invitation = std::exchange(m_invitation, {})) {
        // The closure holds its own copy of the invitation and also the wait mask, which lasts
        // until the closure is gone.
        After(1, m_shown([this, invitation = *invitation, mask = Hold<WaitMask>(m_shown)] {
            EnterRoom(invitation.roomId, invitation.roomPwd);
        }));
    }
}

void UI_MarryLobbyWnd::EnterRoom(u32 roomId, const Secret<std::string>& password)
{
    // The password box learns the room before the request is sent, because EnterRoomFailHandle may
    // call on it without naming a room. The flag tells it whether a password has been tried.
    uiRoomPwd->Prepare(roomId, !password.Reveal().empty());
    ClientRoom::Singleton().SendMsgEnterRoom(roomId, password);
}

void UI_MarryLobbyWnd::EnterRoomFailHandle(EEnterRoomRes result)
{
    // A click on a cell sends an empty password, so for a locked room this result is the cue to
    // ask for one, not an error to report. Other refusals are told, and the list is requested
    // again.
    if (result == EEnterRoomRes::EEnterRoomRes_RequirePassword)
        return uiRoomPwd->Ask();
    TellResult(TextOf(result), Tell::Box);
    RequestRoomList();
}

// ---- The news that the partner waits

/// The partner has opened a wedding room. OK leads there.
class UI_MarryCreateTips : public UI_PopupWnd {
    WIDGET(UILabel, lblContent);

public:
    bool IsNeedSortDepth() const override { return false; }

    void RegisterMessage() override
    {
        // The text speaks of the present lover, so the popup closes when a couple is formed or
        // broken.
        Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_MarryCreateTips::CloseWnd});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        UI_PopupWnd::OnShowWnd(wndData);
        const ClientCouple& couple = ClientCouple::Singleton();
        // For a single player there is no name to fill in, and the label is left alone.
        if (!couple.Single())
            lblContent->SetText(
                Format(Localization::Get("您的情侣{0}创建了婚房。\n望穿秋水，等伊人来~"), PlainText(couple.GetLoversName())));
    }

    void OnClickBtnOk() override
    {
        UI_PopupWnd::OnClickBtnOk();
        // Without a current room director, OK does no more than the base class does.
        if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
            director->GoCoupleRoom();
    }
};
WINDOW(UI_MarryCreateTips, ui_marry_create_tips, ui_select_room)

} // namespace Modules::UI
