/*
 * Holds the common part of the baby data: setting up and clearing, the visits of friends, the
 * windows and the lookups. RegisterMessage binds the handlers, and OnLogin then asks for the
 * handbook and the album, whose replies set the marks for news, and reads the visit hours. Update
 * compares those hours with the server's clock and announces when a visit begins or ends. The
 * babies themselves are kept in OwnBabies, so ClearData has to empty that list along with the
 * fields of this class.
 */
#include "client/pets/babies/ClientBaby.h"

#include "client/config/pets/BabyTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/journeys/SeenPhotos.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

namespace ClientData {

CLIENT_DATA(ClientBaby)

namespace {

constexpr u32 kBabble = 0; // The row of t_baby_language for who cannot speak yet.
constexpr u32 kAlbumPage = 6;

bool IsOpen(EFunctionSwitch function) { return FunctionSwitches::isSystemOpen(function); }

bool WasToday(u32 time) { return GameHelper::IsToday(CommonFunc::ConvertIntDateTime(time)); }

} // namespace

ClientBaby::ClientBaby() = default;
ClientBaby::~ClientBaby() = default;

void ClientBaby::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientBaby::OnLogin});
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, m_life([] {
        if (Relation::Single() && !BabyHouseOpened()) // The house sees to it by itself.
            CloseWindows();
    }));
    RegisterCare();
    RegisterBelongings();
}

/// The next player must not see the babies of this one.
void ClientBaby::ClearData()
{
    OwnBabies::Singleton().Babies.clear();
    m_items.clear();
    m_handbookDic.Clear();
    m_haveFriendTime.clear();
    m_travelMask.reset();
    m_lastGameTime = m_shareTime = m_travelBabyIdByMine = 0;
    m_gameID = 0;
    isHaveFriend = isHasNewPhoto = isHasNewHandbook = m_isHaveChild = false;
}

void ClientBaby::OnLogin()
{
    if (!IsOpen(EFunctionSwitch::EFunctionSWitch_Baby) || !IsOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel))
        return;
    isHasNewHandbook = isHasNewPhoto = false;
    GetHandbooks(m_life([this](const GameMsg_S2C_GetBabyHandbookRes& reply) { OnHandbook(reply.handBookDic); }));
    const auto compareWithSeen = [this](const GameMsg_S2C_BabyTravelPhotoRes& reply) {
        // Relies on the album's first entry being the newest. If it is photo 12 and 9 was the last
        // one seen, there is news; an empty album gives none.
        isHasNewPhoto = !reply.photoList.empty() && reply.photoList.front().photoId != kSeenPhoto.For(0).Get();
    };
    GetAlbum(0, kAlbumPage, m_life(compareWithSeen));
    SetVisitHours();
}

void ClientBaby::SetVisitHours()
{
    // Emptied before the table is read, so a missing row leaves no hours and Update finds no
    // visit.
    m_haveFriendTime.clear();
    const Row<Item_t_baby_constant> constants = Config_t_baby_constant::Singleton().FirstRow();
    if (!constants)
        return;
    // A part that is no number is logged and skipped while the others still count: "12|x|18" gives
    // 12 and 18.
    for (const std::string_view hour : Split(constants->f_Time_Visit, "|", Empty::Drop)) {
        if (const std::optional<u32> start = Parse<u32>(hour))
            m_haveFriendTime.push_back(*start);
        else
            Log::Error("t_baby_constant has \"{0}\" in the place of an hour", hour);
    }
    m_duration = constants->f_Duration_Visit;
}

void ClientBaby::Update()
{
    // The count stands first, so it goes on while the other conditions fail. Once there is a
    // child, the first check need not wait for a full interval.
    if (++m_frame < kFramesBetweenVisitChecks || !m_isHaveChild || !IsOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel))
        return;
    m_frame = 0;
    const auto hour = static_cast<u32>(ServerClock::CurDtServerTime().Hour());
    // With a start of 12 and a duration of 2, hours 12 and 13 are in time and 14 is not. The first
    // comparison protects the unsigned difference: at hour 9 it would wrap round to a huge number.
    const bool isInTime =
        std::ranges::any_of(m_haveFriendTime, [&](u32 start) { return hour >= start && hour - start < m_duration; });
    // Compares with the previous result, so an event goes out when the state changes and not at
    // every check.
    if (std::exchange(isHaveFriend, isInTime) != isInTime)
        Messenger::Broadcast(isInTime ? MessengerEventDef::Baby_ShowFriend : MessengerEventDef::Baby_HideFriend);
}

void ClientBaby::OpenBabyHouse()
{
    using Modules::UI::Tell;
    if (!Modules::UI::Refused({{!IsOpen(EFunctionSwitch::EFunctionSWitch_Baby), "All_SystemUnopened"},
            {Relation::Single(), "拥有情侣才能使用宝宝功能。", Tell::Box}}))
        Modules::UI::UIManager::Open(UIFlag::ui_baby_house);
}

/* static */ void ClientBaby::CloseWindows()
{
    using Modules::UI::UIManager;
    const std::vector<UIFlag> showing = UIManager::GetAllShowingUI();
    // Relies on the order of UIFlag: a new window for babies has to be numbered between these two
    // to be closed here.
    const auto isForBabies = [](UIFlag id) { return id >= UIFlag::ui_baby_house && id <= UIFlag::ui_baby_quick_carry; };
    auto window = std::ranges::find_if(showing, [&](UIFlag id) {
        const Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(id);
        return isForBabies(id) || (wnd && isForBabies(wnd->PreUIID())); // It would lead back there.
    });
    if (window != showing.end())
        Modules::UI::TellKey("您变为单身了，无法使用宝宝功能", Modules::UI::Tell::Tip);
    // Closes everything from the first match on, related to babies or not. With a main window, the
    // baby house and a bag showing in this order, the house and the bag go and the main window
    // stays. The loop runs over its own list, so hiding windows does not disturb it.
    for (; window != showing.end(); ++window)
        UIManager::HideUIWnd(*window);
}

/* static */ bool ClientBaby::BabyHouseOpened() { return Modules::UI::UIManager::IsUIShowing(UIFlag::ui_baby_house); }

bool ClientBaby::IsLockedAction(u32 cardID) const
{
    const Shared<BabyInfo> baby = OwnBabies::GetCarriedBaby();
    const std::vector<u32> locked = baby ? baby->lockedActionList() : std::vector<u32>();
    return std::ranges::count(locked, cardID) != 0;
}

// Gives null in silence, for callers to whom an unknown ID is an ordinary case, such as SetBaby.
Shared<BabyInfo> ClientBaby::FindBaby(u32 babyID) const
{
    for (const Shared<BabyInfo>& baby : OwnBabies::All())
        if (baby->m_nID == babyID)
            return baby;
    return {};
}

// For callers that expect the baby to exist: a miss is logged, and they still have to handle null.
Shared<BabyInfo> ClientBaby::GetBabyByID(u32 babyID) const
{
    Shared<BabyInfo> baby = FindBaby(babyID);
    if (!baby)
        Log::Error("Cann't find baby, id: {0}", babyID);
    return baby;
}

bool ClientBaby::isHaveTwoSexBaby() const { return isHaveThisSexBaby(Sex_Type::Boy) && isHaveThisSexBaby(Sex_Type::Girl); }

bool ClientBaby::isHaveThisSexBaby(Sex_Type sex) const
{
    // Both asks for no particular sex and is true even without a baby.
    return sex == Sex_Type::Both ||
           std::ranges::any_of(OwnBabies::All(), [sex](const Shared<BabyInfo>& baby) { // Before the birth it has none.
               return baby->EnumStage() != BabyInfo::Stage::Embryo && baby->EnumSex() == sex;
           });
}

std::string ClientBaby::GetRandomWord(u32 OwnerID, BabyInfo::Stage stage) const
{
    // Range leaves out its upper end, as the index into known below requires. This draw is
    // therefore 0 or 1, and about half the calls give no word.
    if (Random::Range(0, 2) == 0)
        return {};
    const Config_t_baby_language& words = Config_t_baby_language::Singleton();
    u32 word = kBabble;
    if (stage == BabyInfo::Stage::Child && OwnerID == ClientPlayer::Singleton().RoleID()) {
        const Shared<BabyInfo> baby = OwnBabies::GetCarriedBaby();
        const std::vector<u32> known = baby ? baby->languageList() : std::vector<u32>();
        // Without this, a carried baby that knows no words would lead to an index into an empty
        // list. It also covers the case of no baby carried.
        if (known.empty())
            return {};
        word = known[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(known.size())))];
    } else if (stage == BabyInfo::Stage::Child) {
        // Starts at 1 to leave out the babble row, and relies on the rows being numbered from 0
        // without gaps.
        word = static_cast<u32>(Random::Range(1, words.count()));
    }
    const Row<Item_t_baby_language> row = words.GetConfig(word);
    return row ? row->f_Desc() : std::string();
}

// Nothing has to be reset at midnight: the stored time simply stops being today. The same holds
// for the share below.
bool ClientBaby::GameFinished() const { return WasToday(m_lastGameTime); }

bool ClientBaby::isFirstShareToday() const { return !WasToday(m_shareTime); }

} // namespace ClientData
