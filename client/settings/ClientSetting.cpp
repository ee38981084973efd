#include "client/settings/ClientSetting.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "engine/draw/Camera.h"
#include <nlohmann/json.hpp>

#include "client/config/progress/QuestTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/player/record/ClientPlayer.h"
#include "engine/base/Json.h"
#include "engine/io/Files.h"

namespace ClientData {

namespace {

/// In a key, {0} stands for the role id and {1} for the server id.
std::string KeyOfRole(std::string_view key)
{
    return Format(key, ClientPlayer::Singleton().RoleID(), CommonPlayerInfo::SereverID());
}
std::string StoredKey(std::string_view key) { return key.ends_with('}') ? KeyOfRole(key) : std::string(key); }

struct StoredFlag {
    std::string_view m_key;
    int m_on; // The stored value that means on; the other of 0 and 1 means off.
    int m_absent;

    bool Get() const { return Preferences::GetInt(StoredKey(m_key), m_absent) == m_on; }
    void Set(bool isOn) const { Preferences::SetInt(StoredKey(m_key), isOn ? m_on : 1 - m_on); }
};

struct DailyMarker {
    std::string_view m_key;

    static int Today() { return ClientPlayer::Singleton().CurDtServerTime().Day(); }
    bool Get() const { return Preferences::GetInt(StoredKey(m_key)) != Today(); }
    void Set(bool isShown) const { Preferences::SetInt(StoredKey(m_key), isShown ? 0 : Today()); }
};

constexpr StoredFlag kAcceptInvitation{"AcceptInvitation", 1, 1};
constexpr StoredFlag kAutoPrepare{"AutoPrepare", 1, 1};
constexpr StoredFlag kTopUI{"TopUIOnoff", 0, 0};
constexpr StoredFlag kLoveLetter{"LoveLetter", 0, 0};
constexpr StoredFlag kClothOptimize{"CharacterClothOptimize", 1, 0};
constexpr StoredFlag kLoverDiaryTips{"LoverDiaryTips", 0, 0};
constexpr StoredFlag kTitleIconClicked{"ClickDanceGroupTitleIcon", 1, 0};
constexpr StoredFlag kDropCommon{"DropCommonGoods_{0}", 0, 0};
constexpr StoredFlag kDropStar{"DropStarGoods_{0}", 0, 0};

constexpr DailyMarker kSpiritTips{"SpiritTipsDay"};
constexpr DailyMarker kSpiritPtToGemTips{"SpiritPtToGemTipsDay"};
constexpr DailyMarker kPtToGemTips{"PtToGemTip"};
constexpr DailyMarker kNewsFlash{"NewFlashStatus_{1}_{0}"};
constexpr DailyMarker kRandomTaskDot{"RandomTaskRedPoint_{0}"};
constexpr DailyMarker kCoupleQuestDot{"CoupleQuestRedPoint_{0}"};
constexpr DailyMarker kFirstRecharge{"OpenFirstRechargeDay{0}"};

constexpr std::string_view kOffsetTimeKey = "BubbleOffsetTime";
constexpr std::string_view kNoteSkinKey = "VOSNoteSkinNum";
constexpr std::string_view kButtonDistanceKey = "VOSBtnDis";
constexpr std::string_view kDanceOptionsKey = "danceBtnSetting";
constexpr std::string_view kAchievementsKey = "achievementKey_{0}";
constexpr i32 kPlainNoteSkin = 1;

bool IsOfEvent(i32 achievementID, u32 eventType)
{
    const Row<Item_t_achievement> row = Config_t_achievement::Singleton().GetConfig(achievementID);
    return row && row->f_AchieveEvent == eventType;
}

void StoreAchievements(const std::vector<i32>& ids)
{
    std::string text;
    for (const i32 id : ids)
        text += Format("{0}#", id);
    Preferences::SetString(StoredKey(kAchievementsKey), text);
}

} // namespace

bool ClientSetting::GetAcceptInvitation() const { return kAcceptInvitation.Get(); }
void ClientSetting::SetAcceptInvitation(bool isOn) { kAcceptInvitation.Set(isOn); }
bool ClientSetting::GetAutoPrepare() const { return kAutoPrepare.Get(); }
void ClientSetting::SetAutoPrepare(bool isOn) { kAutoPrepare.Set(isOn); }
bool ClientSetting::GetLoveLetter() const { return kLoveLetter.Get(); }
void ClientSetting::SetLoveLetter(bool isOpen) { kLoveLetter.Set(isOpen); }
bool ClientSetting::IsOpenLoverDiaryTips() const { return kLoverDiaryTips.Get(); }
void ClientSetting::SetOpenLoverDiaryTipsState() { kLoverDiaryTips.Set(false); }
bool ClientSetting::IsClickDanceGroupTitleIcon() const { return kTitleIconClicked.Get(); }
void ClientSetting::SetIsClickDanceGroupTitleIcon(bool isClicked) { kTitleIconClicked.Set(isClicked); }
bool ClientSetting::IsDropCommonGoods() const { return kDropCommon.Get(); }
void ClientSetting::SetIsDropCommonGoods(bool isDrop) { kDropCommon.Set(isDrop); }
bool ClientSetting::IsDropStarGoods() const { return kDropStar.Get(); }
void ClientSetting::SetIsDropStarGoods(bool isDrop) { kDropStar.Set(isDrop); }
bool ClientSetting::GetTopUIOnoff() const { return kTopUI.Get(); }
bool ClientSetting::IsOpenClothOptimize() const { return kClothOptimize.Get(); }

void ClientSetting::SetTopUIOnoff(bool isOpen)
{
    kTopUI.Set(isOpen);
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

i32 ClientSetting::BubbleOffsetTime() const { return Preferences::GetInt(kOffsetTimeKey); }
void ClientSetting::SetBubbleOffsetTime(i32 milliseconds)
{
    Preferences::SetInt(kOffsetTimeKey, std::clamp(milliseconds, MinOffsetTime, MaxOffsetTime));
}
float ClientSetting::VOSBtnDistence() const { return Preferences::GetFloat(kButtonDistanceKey, 0.5f); }
void ClientSetting::SetVOSBtnDistence(float distance)
{
    Preferences::SetFloat(kButtonDistanceKey, std::clamp(distance, 0.0f, 1.0f));
}
void ClientSetting::SetVOSNoteSkin(i32 skin) { Preferences::SetInt(kNoteSkinKey, skin); }

i32 ClientSetting::VOSNoteSkin() const
{
    const i32 skin = Preferences::GetInt(kNoteSkinKey, kPlainNoteSkin);
    if (std::ranges::count(ClientPlayer::ActivedNoteList(), skin) != 0)
        return skin;
    if (ClientPlayer::Singleton().HasNoteList())
        Preferences::SetInt(kNoteSkinKey, kPlainNoteSkin);
    return kPlainNoteSkin;
}

ClientSetting::DanceBtnSetting& ClientSetting::DanceSetting()
{
    if (!m_danceBtnSetting) {
        m_danceBtnSetting.emplace();
        try {
            if (const std::string stored = Preferences::GetString(kDanceOptionsKey); !stored.empty())
                FromJson(ParseJson(stored), *m_danceBtnSetting);
        } catch (const std::exception& error) {
            Log::Warning("the stored dance options cannot be read, so all of them are on: {0}", error.what());
            m_danceBtnSetting.emplace();
        }
    }
    return *m_danceBtnSetting;
}

void ClientSetting::SaveDanceSettingData()
{
    Json json = Json::object();
    JsonWriter writer(json);
    DanceSetting().Fields(writer);
    Preferences::SetString(kDanceOptionsKey, json.dump());
}

void ClientSetting::SetDanceOption(bool DanceBtnSetting::*option, bool isOn)
{
    DanceSetting().*option = isOn;
    SaveDanceSettingData();
}

void ClientSetting::SetIsOpenCameraMove(bool isOn) { SetDanceOption(&DanceBtnSetting::IsOpenCameraMove, isOn); }

std::vector<i32> ClientSetting::GetAchievementIdList() const
{
    const std::string stored = Preferences::GetString(StoredKey(kAchievementsKey));
    std::vector<i32> ids;
    for (const std::string_view piece : Split(stored, "#"))
        if (const std::optional<i32> id = Parse<i32>(piece))
            ids.push_back(*id);
    return ids;
}

void ClientSetting::SaveAchievementStatus(i32 id)
{
    std::vector<i32> ids = GetAchievementIdList();
    if (id != 0 && std::ranges::count(ids, id) == 0)
        ids.push_back(id);
    StoreAchievements(ids);
}

void ClientSetting::DeleteAchievementStatus(u32 eventType)
{
    std::vector<i32> ids = GetAchievementIdList();
    std::erase_if(ids, [eventType](i32 id) { return IsOfEvent(id, eventType); });
    StoreAchievements(ids);
}

bool ClientSetting::CheckIsNewAchievement(u32 eventType) const
{
    return std::ranges::any_of(GetAchievementIdList(), [eventType](i32 id) { return IsOfEvent(id, eventType); });
}

} // namespace ClientData
