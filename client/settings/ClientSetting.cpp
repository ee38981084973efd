/*
 * Keeps the player's options in the preferences, through the Setting constants and daily markers
 * declared at the top. Most accessors pass straight to one of these, so nothing is cached and a
 * change is stored at once. The dance options are the exception: they are one JSON text, read at
 * first use into m_danceBtnSetting and written back whole. The new achievements are one text of
 * ids, which is parsed, changed and stored again at each call. Two of the switches also broadcast
 * their new value.
 */
#include "client/settings/ClientSetting.h"

#include <nlohmann/json.hpp>

#include "client/config/progress/QuestTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/settings/Setting.h"
#include "engine/base/Json.h"

namespace ClientData {

namespace {

using enum SettingScope;

/// Silences something until the server's day of the month changes.
class DailyMarker {
public:
    // The fallback 0 is no day of a month, so a marker that was never set counts as shown.
    explicit constexpr DailyMarker(std::string_view key, SettingScope scope = Device) : m_silencedOn(key, 0, scope) {}
    bool Get() const { return m_silencedOn.Get() != Today(); }
    // Silencing stores today's number: set to false on the 14th, the marker reads false that day
    // and true on the 15th, when 14 no longer equals Today(). Setting it to true stores 0, which
    // brings it back at once.
    void Set(bool isShown) const { m_silencedOn.Set(isShown ? 0 : Today()); }

private:
    static i32 Today() { return ServerClock::CurDtServerTime().Day(); }

    Setting<i32> m_silencedOn;
};

constexpr Setting<bool> kAcceptInvitation("AcceptInvitation", true);
constexpr Setting<bool> kAutoPrepare("AutoPrepare", true);
// Here, and in the Refuses, HasSeen and Keeps settings below, the stored flag is the opposite of
// what the accessors of ClientSetting take and return. A missing value is false and so reads as
// shown, open or dropped. Code that uses the constant directly must negate it too.
constexpr Setting<bool> kHidesTopUI("TopUIOnoff");
constexpr Setting<bool> kRefusesLoveLetters("LoveLetter");
constexpr Setting<bool> kClothOptimize("CharacterClothOptimize");
constexpr Setting<bool> kHasSeenLoverDiaryTips("LoverDiaryTips");
constexpr Setting<bool> kTitleIconClicked("ClickDanceGroupTitleIcon");
constexpr Setting<bool> kKeepsCommonGoods("DropCommonGoods_{0}", false, Role);
constexpr Setting<bool> kKeepsStarGoods("DropStarGoods_{0}", false, Role);

constexpr DailyMarker kSpiritTips("SpiritTipsDay");
constexpr DailyMarker kSpiritPtToGemTips("SpiritPtToGemTipsDay", Server);
constexpr DailyMarker kPtToGemTips("PtToGemTip", Server);
constexpr DailyMarker kNewsFlash("NewFlashStatus_{1}_{0}", Role);
constexpr DailyMarker kRandomTaskDot("RandomTaskRedPoint_{0}", Role);
constexpr DailyMarker kCoupleQuestDot("CoupleQuestRedPoint_{0}", Role);
constexpr DailyMarker kFirstRecharge("OpenFirstRechargeDay{0}", Role);

constexpr Setting<i32> kOffsetTime("BubbleOffsetTime");
constexpr i32 kPlainNoteSkin = 1;
constexpr Setting<i32> kNoteSkin("VOSNoteSkinNum", kPlainNoteSkin, Server);
constexpr Setting<float> kButtonDistance("VOSBtnDis", 0.5f);
constexpr Setting<std::string> kDanceOptions("danceBtnSetting");
constexpr Setting<std::string> kNewAchievements("achievementKey_{0}", {}, Role);

// An id without a row in the table belongs to no event, so it is neither reported as new nor
// deleted by event.
bool IsOfEvent(i32 achievementID, u32 eventType)
{
    const Row<Item_t_achievement> row = Config_t_achievement::Singleton().GetConfig(achievementID);
    return row && row->f_AchieveEvent == eventType;
}

// Each id is followed by a #, so 12 and 34 become "12#34#", and an empty list becomes an empty
// text. GetAchievementIdList reads this form back; the two must change together.
void StoreAchievements(const std::vector<i32>& ids)
{
    std::string text;
    for (const i32 id : ids)
        text += Format("{0}#", id);
    kNewAchievements.Set(text);
}

} // namespace

bool ClientSetting::GetAcceptInvitation() const { return kAcceptInvitation.Get(); }
void ClientSetting::SetAcceptInvitation(bool isOn) { kAcceptInvitation.Set(isOn); }
bool ClientSetting::GetAutoPrepare() const { return kAutoPrepare.Get(); }
void ClientSetting::SetAutoPrepare(bool isOn) { kAutoPrepare.Set(isOn); }
bool ClientSetting::GetLoveLetter() const { return !kRefusesLoveLetters.Get(); }
void ClientSetting::SetLoveLetter(bool isOpen) { kRefusesLoveLetters.Set(!isOpen); }
bool ClientSetting::IsOpenLoverDiaryTips() const { return !kHasSeenLoverDiaryTips.Get(); }
void ClientSetting::SetOpenLoverDiaryTipsState() { kHasSeenLoverDiaryTips.Set(true); }
bool ClientSetting::IsClickDanceGroupTitleIcon() const { return kTitleIconClicked.Get(); }
void ClientSetting::SetIsClickDanceGroupTitleIcon(bool isClicked) { kTitleIconClicked.Set(isClicked); }
bool ClientSetting::IsDropCommonGoods() const { return !kKeepsCommonGoods.Get(); }
void ClientSetting::SetIsDropCommonGoods(bool isDrop) { kKeepsCommonGoods.Set(!isDrop); }
bool ClientSetting::IsDropStarGoods() const { return !kKeepsStarGoods.Get(); }
void ClientSetting::SetIsDropStarGoods(bool isDrop) { kKeepsStarGoods.Set(!isDrop); }
bool ClientSetting::GetTopUIOnoff() const { return !kHidesTopUI.Get(); }
bool ClientSetting::IsOpenClothOptimize() const { return kClothOptimize.Get(); }

void ClientSetting::SetTopUIOnoff(bool isOpen)
{
    kHidesTopUI.Set(!isOpen);
    // Sent after the value is stored, so a listener that asks GetTopUIOnoff gets the new state.
    Messenger::Broadcast(MessengerEventDef::OnChangeTopUIOpenState, isOpen);
}

void ClientSetting::SetIsOpenClothOptimize(bool isOn)
{
    kClothOptimize.Set(isOn);
    Messenger::Broadcast(MessengerEventDef::SwitchCharacterClothOptimize, isOn);
}

bool ClientSetting::IsOpenSpiritTips() const { return kSpiritTips.Get(); }
void ClientSetting::SetOpenSpiritTipsState(bool isOpen) { kSpiritTips.Set(isOpen); }
bool ClientSetting::IsOpenSpiritPtToGemTips() const { return kSpiritPtToGemTips.Get(); }
void ClientSetting::SetOpenSpiritPtToGemTipsState(bool isOpen) { kSpiritPtToGemTips.Set(isOpen); }
bool ClientSetting::IsOpenPtToGemTips() const { return kPtToGemTips.Get(); }
void ClientSetting::SetOpenPtToGemState(bool isOpen) { kPtToGemTips.Set(isOpen); }
bool ClientSetting::IsOpenNewFlash() const { return kNewsFlash.Get(); }
void ClientSetting::SetOpenNewFlashStatus(bool isOpen) { kNewsFlash.Set(isOpen); }
bool ClientSetting::IsShowRandomTaskRedPoint() const { return kRandomTaskDot.Get(); }
void ClientSetting::SetIsShowRandomTaskRedPoint(bool isShow) { kRandomTaskDot.Set(isShow); }
bool ClientSetting::IsShowCoupleQuestRedPoint() const { return kCoupleQuestDot.Get(); }
void ClientSetting::SetIsShowCoupleQuestRedPoint(bool isShow) { kCoupleQuestDot.Set(isShow); }
bool ClientSetting::IsOpenFirstRecharge() const { return kFirstRecharge.Get(); }
void ClientSetting::SetOpenFirstRechargeState(bool isOpen) { kFirstRecharge.Set(isOpen); }

i32 ClientSetting::BubbleOffsetTime() const { return kOffsetTime.Get(); }
void ClientSetting::SetBubbleOffsetTime(i32 milliseconds)
{
    // The limits are applied when writing, not when reading: 1500 is stored as 1000.
    kOffsetTime.Set(std::clamp(milliseconds, MinOffsetTime, MaxOffsetTime));
}
float ClientSetting::VOSBtnDistence() const { return kButtonDistance.Get(); }
void ClientSetting::SetVOSBtnDistence(float distance) { kButtonDistance.Set(std::clamp(distance, 0.0f, 1.0f)); }
void ClientSetting::SetVOSNoteSkin(i32 skin) { kNoteSkin.Set(skin); }

i32 ClientSetting::VOSNoteSkin() const
{
    const i32 skin = kNoteSkin.Get();
    if (std::ranges::count(ClientNoteSkins::ActivedNoteList(), skin) != 0)
        return skin;
    // The stored choice is given up only once there is a list of skins to judge it by. Until then
    // the plain skin is returned and the store is left alone; otherwise a call that comes too
    // early would erase the choice of a skin the player owns.
    if (ClientNoteSkins::Singleton().HasNoteList())
        kNoteSkin.Set(kPlainNoteSkin);
    return kPlainNoteSkin;
}

ClientSetting::DanceBtnSetting& ClientSetting::DanceSetting()
{
    // Reads the store only once. Later calls return the same object, so a change made through the
    // reference lasts beyond this run only if SaveDanceSettingData follows.
    if (!m_danceBtnSetting) {
        m_danceBtnSetting = DanceBtnSetting();
        try {
            if (const std::string stored = kDanceOptions.Get(); !stored.empty())
                FromJson(ParseJson(stored), *m_danceBtnSetting);
        } catch (const std::exception& error) {
            Log::Warning("the stored dance options cannot be read, so all of them are on: {0}", error.what());
            // The reading may have filled some of the fields before it threw, so the whole object
            // is reset.
            m_danceBtnSetting = DanceBtnSetting();
        }
    }
    return *m_danceBtnSetting;
}

void ClientSetting::SaveDanceSettingData()
{
    Json json = Json::object();
    JsonWriter writer(json);
    // The writer visits the members named in FIELDS, so an option missing from that list would not
    // be stored. DanceSetting() loads the options first if nobody has asked for them yet.
    DanceSetting().Fields(writer);
    kDanceOptions.Set(json.dump());
}

void ClientSetting::SetDanceOption(bool DanceBtnSetting::*option, bool isOn)
{
    // Going through DanceSetting() matters: it loads the other options before this one changes, so
    // that the save below does not put defaults in their place.
    DanceSetting().*option = isOn;
    SaveDanceSettingData();
}

void ClientSetting::SetIsOpenCameraMove(bool isOn) { SetDanceOption(&DanceBtnSetting::IsOpenCameraMove, isOn); }

std::vector<i32> ClientSetting::GetAchievementIdList() const
{
    const std::string stored = kNewAchievements.Get();
    std::vector<i32> ids;
    // The # at the end leaves an empty last piece, which does not parse and is skipped, as is
    // anything else that is not a number: "12#34#" gives 12 and 34.
    for (const std::string_view piece : Split(stored, "#"))
        if (const std::optional<i32> id = Parse<i32>(piece))
            ids.push_back(*id);
    return ids;
}

void ClientSetting::SaveAchievementStatus(i32 id)
{
    std::vector<i32> ids = GetAchievementIdList();
    // An id of 0 and one that is already listed are not added; the list is then stored as it was.
    if (id != 0 && std::ranges::count(ids, id) == 0)
        ids.push_back(id);
    StoreAchievements(ids);
}

void ClientSetting::DeleteAchievementStatus(u32 eventType)
{
    std::vector<i32> ids = GetAchievementIdList();
    // Ids whose row is gone from the table stay in the list, since IsOfEvent is false for them.
    std::erase_if(ids, [eventType](i32 id) { return IsOfEvent(id, eventType); });
    StoreAchievements(ids);
}

bool ClientSetting::CheckIsNewAchievement(u32 eventType) const
{
    return std::ranges::any_of(GetAchievementIdList(), [eventType](i32 id) { return IsOfEvent(id, eventType); });
}

} // namespace ClientData
