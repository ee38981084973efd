/*
 * Offers eight actions around a baby's picture and sends the chosen one to its own window or
 * request. Create first deals with a baby that is being forgotten, and otherwise opens the window,
 * where OnShowWnd gives each item its type, the baby's ID and a callback. A click asks
 * NotOpenReason again, then hides the window and runs TriggerAction. That function is static and
 * looks the baby up anew, so it depends on nothing that the hidden window held.
 */
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/care/UI_BabyActionCardWnd.h"
#include "client/pets/babies/care/UI_BabyDataWnd.h"
#include "client/pets/babies/care/UI_BabyFeedWnd.h"
#include "client/pets/babies/journeys/UI_Baby_TravelPrepareWnd.h"
#include "client/pets/babies/puzzle/UI_BabyGameWnd.h"
#include "client/pets/babies/study/UI_BabyStudyWnd.h"
#include "client/pets/babies/wardrobe/UI_BabyBagWnd.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BabyQuickActionItem)
WINDOW(UI_BabyQuickActionWnd, ui_baby_quick_action, ui_baby_house)

namespace {

struct ActionLook {
    std::string_view m_name, m_icon;
};
// Indexed by the value of Type, so the order must match that enum: Feed is 1 and takes the second
// entry. A new action needs its entry here at the same place.
constexpr ActionLook kActions[] = {{"携带", "iconTake"}, {"喂养", "iconFed"}, {"游戏", "iconGame"}, {"学习", "iconStudy"},
    {"儿童背包", "iconChildBag"}, {"旅行", "iconTravel"}, {"资料", "iconData"}, {"亲子动作", "iconDongZuo"}};

} // namespace

void UI_BabyQuickActionItem::Reset(u32 babyID, Type actionType, Callback<> onClick)
{
    m_babyID = babyID;
    m_actionType = actionType;
    m_onClick = std::move(onClick);
    const ActionLook& look = kActions[static_cast<std::size_t>(actionType)];
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID);
    // The first action is a toggle. Its label turns to rest only while the player carries this
    // baby, not while the partner does.
    const bool isCarried = actionType == Type::TakeAndRest && baby && baby->CarriedBySelf();
    m_label->SetKey(isCarried ? "休息" : look.m_name);
    m_sprite->SetSprite(look.m_icon);
    // The colour is only a sign. A white button still takes clicks, and Click then tells the
    // reason.
    m_button->SetSprite(NotOpenReason().empty() ? "circleCyan" : "circleWhite");
    engine::OnClick(Object(), {this, &UI_BabyQuickActionItem::Click});
}

std::string_view UI_BabyQuickActionItem::NotOpenReason() const
{
    using enum Type;
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    const bool isForChildren = m_actionType == Study || m_actionType == ChildrenBag || m_actionType == Travel;
    // The closed system is tested before the baby's stage, so a young baby does not get a promise
    // that growing up will open travel.
    if (m_actionType == Travel && !FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel))
        return "暂未开放，敬请期待";
    if (isForChildren && baby && baby->EnumStage() == BabyInfo::Stage::Baby)
        return "喂养到儿童期后开放";
    // The parent and child actions are refused for as long as BabyHouseOpened is true.
    if (m_actionType == Action && ClientBaby::BabyHouseOpened())
        return "携带到房间（例如精灵城），才能使用亲子动作";
    return "";
}

void UI_BabyQuickActionItem::Click()
{
    // Asked again at the click, because the baby may have grown since Reset drew the button.
    if (const std::string_view reason = NotOpenReason(); !reason.empty())
        return TellKey(reason, Tell::Box);
    m_onClick();
}

/* static */ void UI_BabyQuickActionWnd::Create(u32 babyID, Callback<> onCancelForget)
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID);
    if (!baby)
        return;
    // A forget time of 0 means that nobody is forgetting this baby, so the window opens at once.
    if (baby->m_nForgetTime == 0)
        return UIManager::Open(UIFlag::ui_baby_quick_action, {.data = babyID});
    Lifetime& session = ClientBaby::Singleton().GetLife(); // The question may outlast who asks.
    // Runs with the server's answer. onCancelForget is called only after code 0, so a failed
    // request leaves the caller as it was. The action window is not opened from here.
    const auto onRemembered = [onCancelForget](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        TellKey("已取消遗忘", Tell::Tip);
        onCancelForget();
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("该宝宝正被遗忘中，无法进行操作。是否取消遗忘？"),
        session([&session, babyID, onRemembered] { ClientBaby::Singleton().Forget(babyID, false, session(onRemembered)); }));
}

/* static */ std::string UI_BabyQuickActionWnd::PictureOf(const BabyInfo& baby)
{
    // A stage of 2 and a sex of 1 give "baby_2_1". UI_BabyQuickCarryWnd uses the same names for
    // its icons.
    return Format("baby_{0}_{1}", baby.m_nStage, baby.m_nSex);
}

void UI_BabyQuickActionWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    UIEventListener::Get(*m_bgBtn).m_onPress.Set(m_life([this] { Hide(); }));
}

void UI_BabyQuickActionWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnCarryRes, m_shown([] { TellCarried(); }));
}

void UI_BabyQuickActionWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    const u32 babyID = wndData.Number<u32>().value_or(0);
    if (const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID))
        m_assetImage.Show(*m_textureIcon, New<ImageAssetItem>("baby/icon", PictureOf(*baby)));
    m_assetEffect.Show(
        EffectAssetHelp::Subfolder_UI_WaitRoom, "uifx_jiesuan", *m_root, {.m_position = {49, -135, 0}, .m_scale = Vec3(135)});
    // The index is the action's type, so the eight widgets must lie in the order of the enum.
    for (int i = 0; i < m_actions.size(); ++i) {
        const auto type = static_cast<Type>(i);
        // ID and type are captured by value, because the loop's variables are gone when the click
        // comes. HideThen gets the action as its follow-up, which puts the hiding before the next
        // window.
        m_actions[i].Reset(
            babyID, type, m_life([this, babyID, type] { HideThen(m_life([babyID, type] { TriggerAction(babyID, type); })); }));
    }
}

void UI_BabyQuickActionWnd::OnHideWnd()
{
    BabyDialog::OnHideWnd();
    m_assetEffect.Clear();
    m_assetImage.Clear();
}

/* static */ void UI_BabyQuickActionWnd::TriggerAction(u32 babyID, Type type)
{
    // The baby may have been lost between the click and the end of the hiding.
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID);
    if (!baby)
        return;
    switch (type) {
    case Type::TakeAndRest: return CarryBaby(*baby);
    case Type::Feed: return UI_BabyFeedWnd::Create(babyID);
    case Type::Game: return UI_BabyGameWnd::Create();
    case Type::Study: return UI_BabyStudyWnd::Create(babyID);
    case Type::ChildrenBag: return UI_BabyBagWnd::Create(babyID);
    case Type::Travel:
        if (!Refused({{baby->isTravel, "宝宝正在旅行中"}}))
            UI_Baby_TravelPrepareWnd::Create(babyID);
        return;
    case Type::Data: return UI_BabyDataWnd::Create(babyID);
    case Type::Action: return UI_BabyActionCardWnd::Create(babyID);
    }
}

/* static */ void UI_BabyQuickActionWnd::CarryBaby(const BabyInfo& baby)
{
    // A carrier of 0 leads to Carry with true, the player as carrier leads to Carry with false,
    // and another carrier is refused. The player therefore cannot put down a baby that the partner
    // holds.
    if (!Refused({{baby.m_nCarrierID != 0 && !baby.CarriedBySelf(),
            "该宝宝已被您的爱人携带了（注意：每个宝宝，同时只能被1人携带）", Tell::Box}}))
        ClientBaby::Singleton().Carry(baby.m_nID, baby.m_nCarrierID == 0);
}

// Judges by the state after the answer, not by what was asked. OwnBabies must already be up to
// date when Baby_OnCarryRes arrives, or the wrong text is shown.
void TellCarried() { TellKey(OwnBabies::GetCarriedBaby() ? "成功携带宝宝。" : "成功取消携带宝宝。", Tell::Tip); }

} // namespace Modules::UI
