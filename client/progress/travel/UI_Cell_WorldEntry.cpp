/*
 * Shows one travel scene as a card in a scrolling row and decides whether a click may enter it.
 * Reset stores the scene's row, loads its pictures and, for ticket scenes, starts a repeating
 * refresh. RefreshAccess turns the end times kept by ClientWorld into a text and two flags.
 * LateUpdate scales the card by its distance from the middle of the scroll view and lets it be
 * clicked only near there. OnClickIcon uses the flags for a first answer, then has ClientWorld
 * check the access before Enter picks the destination by the scene's type.
 */
#include "client/progress/travel/UI_Cell_WorldEntry.h"

#include "client/app/messages/UI_FunctionHelp.h"
#include "client/assets/AssetItems.h"
#include "client/config/progress/WorldTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/progress/travel/UI_BuyTicket.h"
#include "client/role/clock/Deadline.h"
#include "client/role/clock/ServerClock.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/room/city/CityForms.h"
#include "client/room/lobby/UI_SelectRoomWnd.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_WorldEntry)

namespace {

constexpr u16 kByTicket = 2; // A value of f_PayType. Lower ones are free.

/// Returns whether the player is in a room or a round, apart from the town when that is the main city.
bool IsAwayFromMainCity()
{
    using Quovella::Director_QVMainCity;
    // Being in the online main city does not count as away, even if IsInRoom is true there. A
    // running dance counts in either case.
    const bool isOnlineCity = Director_QVMainCity::Current() && !Director_QVMainCity::IsOffline();
    return (AppInterface::GetRoomModule().IsInRoom() && !isOnlineCity) || AppInterface::GetDanceModule().DanceLogic();
}

} // namespace

/* static */ Room::eRoomModel UI_Cell_WorldEntry::GetRoomBySceneID(u32 sceneID)
{
    using enum Room::eRoomModel;
    constexpr u32 kFireworkFestival = 8, kTreasureHunt = 9;
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(sceneID);
    const u32 type = scene ? static_cast<u32>(scene->f_SceneType) : 0;
    // A missing row gives type 0, which ends as Waite like other unmatched types, and Enter sends
    // those to the yacht's room list.
    return type == kFireworkFestival ? Japan : type == kTreasureHunt ? Hawaii : Waite;
}

/* static */ bool UI_Cell_WorldEntry::TicketNotTimeOut(i64 end, std::string& text)
{
    // The units run from the largest down, and the first that fits is used with the rest dropped:
    // 90000 seconds read as 1 day, and 7199 as 1 hour.
    static constexpr std::pair<i64, std::string_view> kUnits[] = {
        {24 * 3600, "剩余{0}天"}, {3600, "剩余{0}小时"}, {60, "剩余{0}分钟"}, {1, "剩余{0}秒"}};
    // The difference is signed, so it turns negative once the end has passed. An end of 0 or a
    // past one therefore fits no unit and returns false.
    const i64 left = end - ServerClock::SavedServerTime();
    for (const auto& [seconds, key] : kUnits) {
        if (left >= seconds) {
            text = Format(Localization::Get(key), left / seconds);
            return true;
        }
    }
    text = Localization::Get("剩余0秒");
    return false;
}

void UI_Cell_WorldEntry::Awake()
{
    UIEventListener::Get(*Icon).m_onClick.Set({this, &UI_Cell_WorldEntry::OnClickIcon});
    Icon->Need<UIDragScrollView>();
    BtnBuyTicket->OnClick(m_life([this] { UI_BuyTicket::Create(m_config->f_SceneID); }));
}

void UI_Cell_WorldEntry::Reset(Row<Item_t_scene_pay> config)
{
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(config->f_SceneID);
    // The exchange comes first in the condition, so m_config is set even without a scene row, and
    // ShowBanner below can read it. The pictures load only when the row has changed.
    if (std::exchange(m_config, config) != config && scene) {
        m_iconAsset.Show(*texture, New<ImageAssetItem>(TextureFolders::Str_ScenePay, scene->f_Icon));
        m_iconAssetDark.Show(*textureDark, New<ImageAssetItem>(TextureFolders::Str_ScenePay, Format("{0}_dark", scene->f_Icon)));
    }
    m_labelName->SetKey(config->f_SceneName_old);
    m_objDeveloping->SetActive(config->Developing());
    ShowBanner();
    if (GetRoomBySceneID(config->f_SceneID) == Room::eRoomModel::Hawaii)
        BtnHelp->Need<UI_FunctionHelpListening>().HelpType = UI_FunctionHelp::eFunctionHelpType::FunHawaiTips;
    // Ends the former scene's refresh before the early returns, so that a cell reused for a free
    // scene does not keep it running.
    m_counting.End();
    if (config->Developing() || config->f_PayType != kByTicket)
        return;
    if (!ClientWorld::Singleton().PaySceneDic().Find(config->f_SceneID))
        return Log::Error("Can find config of scene: {0} {1}", config->f_SceneID, config->f_SceneName());
    RefreshAccess();
    Every(1, 1, {m_counting, this, &UI_Cell_WorldEntry::RefreshAccess});
}

void UI_Cell_WorldEntry::ShowBanner()
{
    const Room::eRoomModel model = GetRoomBySceneID(m_config->f_SceneID);
    const bool isTown = model == Room::eRoomModel::Japan;
    const std::optional<DayTimes> times = ClientWorld::TimesOf(isTown ? WorldEvent::Fireworks : WorldEvent::TreasureHunt);
    // The lookup above falls back to the hunt's hours for a scene with no event, and the test for
    // Waite discards them.
    const bool isOn = model != Room::eRoomModel::Waite && times && times->Contains(ServerClock::CurDtServerTime());
    m_banner->SetActive(isOn);
    if (isOn)
        m_Tip->SetText(Format(Localization::Get(isTown ? "烟火大会进行中\n{0} ~ {1}" : "海底寻宝进行中\n{0} ~ {1}"),
            Deadline::Clock(times->m_begin), Deadline::Clock(times->m_end)));
}

void UI_Cell_WorldEntry::RefreshAccess()
{
    const ClientPaySceneData* access = ClientWorld::Singleton().PaySceneDic().Find(m_config->f_SceneID);
    if (!access)
        return;
    std::string bought, invited;
    m_enterNotTimeOut = TicketNotTimeOut(access->enterTime, bought);
    m_inviteNotTimeout = TicketNotTimeOut(access->invitedTime, invited);
    m_labelAccess->SetText(Format(Localization::Get("入场时限：{0}\n受邀入场：{1}"), bought, invited));
    // The mark slides only when the answer flips, not on every refresh. Either kind of access is
    // enough.
    if (const bool mayEnter = m_enterNotTimeOut || m_inviteNotTimeout; std::exchange(m_isShow, mayEnter) != mayEnter)
        SlidePanel(*m_accessMark, mayEnter);
}

void UI_Cell_WorldEntry::LateUpdate()
{
    const UIScrollView* scroll = Object().GetAbove<UIScrollView>();
    if (!m_config || !scroll)
        return;
    // The weight is 1 in the middle and loses 0.15 per 100 units, so 200 units away it is 0.7 and
    // the scale is 0.85. Beyond about 667 units it is negative, and the clamp holds the scale at
    // 0.5.
    const float weight = 1 - 0.0015f * std::abs(scroll->Object().Parent()->ToLocal(Object().Position()).x);
    const bool isCentred = weight > CenterWeight, isOpen = isCentred && !m_config->Developing();
    texture->Object().SetActive(isCentred);
    textureDark->Object().SetActive(!isCentred);
    Icon->Get<BoxCollider>()->SetEnabled(isCentred);
    Icon->SetLocalScale(Vec3(glm::mix(0.5f, 1.0f, std::clamp(weight, 0.0f, 1.0f))));
    // The free panel and the ticket controls exclude each other. A card that is off centre or
    // still in development shows neither.
    m_freePanel->SetActive(isOpen && m_config->f_PayType < kByTicket);
    for (SceneObject* part : {m_ChargePanel.Get(), &BtnBuyTicket->Object(), BtnHelp.Get()})
        part->SetActive(isOpen && m_config->f_PayType == kByTicket);
}

void UI_Cell_WorldEntry::OnClickIcon()
{
    if (m_config->Developing() || Refused({{IsAwayFromMainCity(), "请先回到主页面！"}}))
        return;
    if (m_config->f_PayType < kByTicket)
        return Enter();
    if (Refused({{!m_enterNotTimeOut && !m_inviteNotTimeout, "请先购买或激活入场券", Tell::Box}}))
        return;
    // The flags come from the client's own count, so the access is checked once more, and Enter
    // waits for the callback.
    ClientWorld::Singleton().SendMsg_CheckPayScene(m_config->f_SceneID, ActiveLife()([this] {
        Log::Info("正在检查付费场景并进入");
        Enter();
    }));
}

void UI_Cell_WorldEntry::Enter() const
{
    switch (GetRoomBySceneID(m_config->f_SceneID)) {
    case Room::eRoomModel::Japan: return Quovella::Director_MainCityJapan::Visit(m_config->f_SceneID);
    case Room::eRoomModel::Hawaii: return Room::RoomHawaii::Visit(m_config->f_SceneID);
    default: // The yacht sails for parties only, and the lobby lists them.
        return UIManager::Open(
            UIFlag::ui_select_room, {.data = UI_SelectRoomWnd::RoomExtendData{.roomType = ESelectRoomType::Yacht},
                                        .hides = UIFlag::ui_travel_world,
                                        .previous = UIFlag::ui_travel_world});
    }
}

} // namespace Modules::UI
