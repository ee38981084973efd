/*
 * Runs the common controls of a room: mount, wings, flight, the spirit's skills, the animation
 * card and the baby view. Events and OnShowWnd lead to the refresh methods, which read the room
 * record, the avatar and the carried spirit and keep a few results, such as m_isUsingBabyView,
 * m_flightItemID and m_currentFlightState. The handlers for moving, skills and the baby view check
 * the situation before acting. Changes go out as requests or broadcasts, or through the avatar's
 * move type, and the buttons follow with the refresh events. RefreshFlightUI ends both larger
 * refreshes and relies on m_isUsingBabyView being set.
 */
#include "client/room/hud/UI_RoomCommonWnd.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/states/AnimationCard.h"
#include "client/figures/states/StateEvents.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/activity/Choices.h"
#include "client/room/hud/UI_ActivateFlight.h"
#include "client/room/parts/RoomFlights.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

// Holds what differs between the mount button and the wings button, so that SwitchTransport can
// serve both. The texts are, in order, for being in the water, having nothing equipped, riding a
// spirit and having the Avatar skill on.
struct UI_RoomCommonWnd::Transport {
    RoomRoleMoveType m_moveType;
    std::string_view m_whileSwimming, m_whenLacking, m_onSpirit, m_asSpirit;
};

namespace {

constexpr Color kUsableButton{1, 1, 1, 1}, kUnusableButton{0, 0, 0, 1};

// The index is the skill's number less one. The second and fourth skills need a standing player.
constexpr struct {
    bool m_needsStanding;
    std::string_view m_whenLacking;
} kSkillButtons[] = {{false, "您当前未携带可合体的精灵，无法使用合体技能。"},
    {true, "您当前未携带可灵骑的精灵，无法使用灵骑技能。"}, {false, "您当前未携带可幻化的精灵，无法使用幻化技能。"},
    {true, "您当前未携带可化身的精灵，无法使用幻化技能。"}};

const ClientRoomInfo& HudRoom() { return ClientRoom::Singleton().CurrRoomInfo(); }

/// Returns null unless the local participant has both an avatar and a record.
Room::RoomPlayer* HudPlayer() { return HudRoom().meInfo ? AppInterface::GetRoomModule().GetRoomPlayer() : nullptr; }

Room::Activity Doing(const Room::RoomPlayer& participant)
{
    return AppInterface::GetRoomModule().GetRoom()->Doings().Of(participant);
}

std::string_view ReasonAgainst(Room::Activity next)
{
    return Room::ReasonAgainst(*AppInterface::GetRoomModule().GetRoom(), next);
}

/// A button is a disc with its picture and its caption.
SceneObject& DiscOf(const UISprite& picture) { return *picture.Object().Parent(); }
void SetCaption(const UISprite& picture, std::string_view key)
{
    DiscOf(picture).GetBelow<UILabel>(Inactive::Include)->SetKey(key);
}

std::optional<RoomPlayerAniCardInfo> OwnCard() { return HudRoom().GetAnimCardInfo(ClientPlayer::Singleton().RoleID()); }

bool CardAllowsFlight()
{
    // Without a card nothing stands in the way. With one, the receiving side cannot fly, and the
    // other side can only if the card is a vehicle, a sprite mount or the double flight.
    const std::optional<RoomPlayerAniCardInfo> card = OwnCard();
    if (!card)
        return true;
    const Row<Item_t_animation_card> row = Config_t_animation_card::Singleton().GetConfig(card->CardID);
    const auto type = static_cast<eAnimationCardType>(row ? row->f_type : 0);
    const bool carries = type == eAnimationCardType::Vehicle || type == eAnimationCardType::SpriteMount;
    return card->RecvID != ClientPlayer::Singleton().RoleID() &&
           (carries || card->CardID == Dance::AnimationCard::DoubleFlightCardID);
}

bool RowListsSkill(const ClientSpiritData& spirit, eSpiritSkillType type)
{
    // Compares whole numbers, not pieces of text: 1|3 lists skills 1 and 3, and 13 would match
    // neither.
    const auto isIt = [type](std::string_view number) { return ParseOrZero<int>(number) == static_cast<int>(type); };
    return spirit.Config() && std::ranges::any_of(Split(spirit.Config()->f_SkillType, "|"), isIt);
}

void UseSkillOffTheMount(eSpiritSkillType type, RoomRoleMoveType moveType)
{
    ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, type);
    // The question may be answered much later, so the avatar is looked up afresh and its absence
    // is allowed for.
    if (Room::RoomPlayer* self = HudPlayer())
        self->ChangeMoveType(moveType);
}

} // namespace

WINDOW(UI_RoomCommonWnd, ui_room_common)

void UI_RoomCommonWnd::InitWndOnAwake()
{
    // Both must be static, as the click callbacks use them long after this method has returned.
    static constexpr Transport kMount{RoomRoleMoveType::DriveCar, "在游泳时无法骑乘坐骑哦",
        "您当前未装备任何坐骑，无法使用坐骑功能。", "您现在处于灵骑状态，使用坐骑请先解除灵骑状态!",
        "您现在处于化身状态，使用坐骑请先解除化身状态!"};
    static constexpr Transport kWings{RoomRoleMoveType::Fly, "在游泳时无法飞行哦", "您当前未装备任何翅膀，无法使用飞行功能。",
        "您现在处于灵骑状态，使用翅膀请先解除灵骑状态!", "您现在处于化身状态，使用翅膀请先解除化身状态!"};
    // Clicks wrapped in this do nothing in the baby view. The mount and the wings make the same
    // check in SwitchTransport.
    const auto asAdult = [this](SceneObject& button, auto action) {
        OnClick(button, m_life([this, action] {
            if (!m_isUsingBabyView)
                action();
        }));
    };
    const auto openList = [this](UIFlag window) {
        OnClickBtnCloseExtendBtn();
        UIManager::Open(window);
    };
    asAdult(DiscOf(*btnSpiritSpr), [this] { OpenPanel(*m_skillPanel); });
    asAdult(DiscOf(*btnBabyCarry), [openList] { openList(UIFlag::ui_baby_quick_carry); });
    asAdult(DiscOf(*btnMagicChangeCloth), [] { UIManager::Open(UIFlag::ui_change_clothes); });
    OnClick(DiscOf(*btnRideSpr), m_life([this] { SwitchTransport(kMount, m_canClickBtnRideOn); }));
    OnClick(DiscOf(*btnFlySpr), m_life([this] { SwitchTransport(kWings, m_canClickBtnFly); }));
    OnClick(DiscOf(*btnRemove), [] { ClientRoom::Singleton().ReqStopAniCard(); });
    OnClick(DiscOf(*btnBabySpr), m_life([this] { OpenPanel(*m_babyPanel); }));
    OnClick(DiscOf(*btnBabyView), {this, &UI_RoomCommonWnd::OnClickBtnBabyView});
    OnClick(DiscOf(*btnFlight), {this, &UI_RoomCommonWnd::OnClickBtnFight});
    OnClick(*btnQuickCarry, m_life([openList] { openList(UIFlag::ui_spirit_quick_carry); }));
    OnClick(*spiritExtendCollider, {this, &UI_RoomCommonWnd::OnClickBtnCloseExtendBtn});
    for (int index = 0; index < btnSpiritSkill.size(); ++index)
        OnClick(DiscOf(btnSpiritSkill[index]), m_life([this, index] { OnClickSpiritSkill(index); }));
    const auto whilePressed = [this](SceneObject& button, eVerticalMoveType type) {
        // Pressing sends the direction and letting go sends None, so the movement is meant to last
        // as long as the press.
        UIEventListener::Get(button).m_onPress.Set(m_life([type](SceneObject*, bool isDown) {
            Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, isDown ? type : eVerticalMoveType::None);
        }));
    };
    whilePressed(*btnGoUp, eVerticalMoveType::Up);
    whilePressed(*btnGoDown, eVerticalMoveType::Down);
}

void UI_RoomCommonWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::RefreshPlayerActionState, {m_shown, this, &UI_RoomCommonWnd::RefreshPlayerActionState});
    Messenger::AddListener(ClientRoom::str_ChangeFlightStateUI, {m_shown, this, &UI_RoomCommonWnd::RefreshPlayerActionState});
    Messenger::AddListener(ClientRoom::str_ChangeCarriedBabyView, {m_shown, this, &UI_RoomCommonWnd::CheckBabyViewState});
    Messenger::AddListener(Events::RefreshFlightState, {m_shown, this, &UI_RoomCommonWnd::RefreshFlightUI});
    Messenger::AddListener(Events::RefreshSwimmingState, {m_shown, this, &UI_RoomCommonWnd::RefreshFlightUI});
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, {m_shown, this, &UI_RoomCommonWnd::RefreshPlayerActionState});
    Messenger::AddListener(Events::Str_IsShowGodBlessUI, {m_shown, this, &UI_RoomCommonWnd::RefreshRootStatus});
    Messenger::AddListener(Events::Str_IsShowFishUI, {m_shown, this, &UI_RoomCommonWnd::RefreshRootStatus});
    Messenger::AddListener(Events::ChangeFollowTargetBone, {m_shown, this, &UI_RoomCommonWnd::RefreshRootStatus});
}

void UI_RoomCommonWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    OnClickBtnCloseExtendBtn();
    DiscOf(*btnBabySpr).SetActive(false);
    // Goes before RefreshPlayerActionState because it sets m_isUsingBabyView, without which flight
    // could be offered for a moment in the baby view.
    CheckBabyViewState();
    RefreshPlayerActionState();
}

// The events carry true when something else takes the screen, so the value is turned round.
void UI_RoomCommonWnd::RefreshRootStatus(bool isHide) { rootNode->SetActive(!isHide); }

// ---- Mount, wings and cards

void UI_RoomCommonWnd::RefreshPlayerActionState()
{
    // An avatar from HudPlayer guarantees meInfo too, so the record is read behind it without
    // another test.
    const Room::RoomPlayer* self = HudPlayer();
    const bool isRiding = self && (HudRoom().meInfo->moveType == RoomRoleMoveType::DriveCar || self->player->IsRideVehicle());
    m_canClickBtnRideOn = ClientItem::IsEquipCurrTypeEquip(ItemCloth_3rdType::Vehicle);
    m_canClickBtnFly = self && self->player->IsCanFly();
    SetCaption(*btnRideSpr, m_canClickBtnRideOn && !isRiding ? "ActionRide" : "ActionWalk");
    // m_canClickBtnFly is true only with an avatar, so self can be read behind it.
    SetCaption(*btnFlySpr, m_canClickBtnFly && self->player->IsFly() ? "ActionLand" : "ActionFly");

    const std::optional<RoomPlayerAniCardInfo> card = OwnCard();
    const Row<Item_t_animation_card> row = Config_t_animation_card::Singleton().GetConfig(card ? card->CardID : 0);
    // A card that plays once gets no stop button; a card without a row still gets one.
    DiscOf(*btnRemove).SetActive(card && !(row && static_cast<eCardAnimType>(row->f_anim_type) == eCardAnimType::Once));
    RefreshFlightUI();
}

void UI_RoomCommonWnd::SwitchTransport(const Transport& transport, bool isEquipped)
{
    // The tests run from the situation to the equipment, then to landing, and only then to the
    // cards, skills and passengers. Someone in flight therefore comes down by either button
    // without meeting the later refusals.
    const Room::RoomPlayer* self = HudPlayer();
    const bool isInWater = QVGameHelper::IsInHotSpring() || (self && Doing(*self) == Room::Activity::Swim);
    if (!self || Refused({{isInWater, transport.m_whileSwimming}, {m_isUsingBabyView, "", Tell::Silent},
                     {HudRoom().meInfo->isSitDown, kStandUpFirst}}))
        return;
    const bool isInUse = HudRoom().meInfo->moveType == transport.m_moveType;
    if (!isEquipped && !isInUse) { // Whoever has lost his mount still gets off.
        // At most one tip a second: after a tip at 10.0, a click at 10.5 stays silent and one at
        // 11.2 tells again.
        if (!m_tipsTime || Clock::SinceStart() - *m_tipsTime > 1) {
            m_tipsTime = Clock::SinceStart();
            TellKey(transport.m_whenLacking, Tell::Tip);
        }
        return;
    }
    if (HudRoom().meInfo->IsFlight()) // Neither button is of use in the air, except for coming down.
        return Land();
    const NewPlayer::Player& avatar = *self->player;
    // The cast works only while both enums give the same numbers to the same ways of moving.
    const std::string_view reason = ReasonAgainst(static_cast<Room::Activity>(transport.m_moveType));
    // A lasting or shared card earns a message. A card played once and alone is refused silently
    // by a later entry, which also covers a card known only from the room record.
    const bool playsOn =
        avatar.IsPlayingAnimCard() && (avatar.HasCardPartner() || avatar.PlayingCard->AnimType() != eCardAnimType::Once);
    if (Refused({{CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount), transport.m_onSpirit, Tell::Box},
            {CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::Avatar), transport.m_asSpirit, Tell::Box},
            {avatar.HasPassenger() || avatar.IsPassenger(), "ChangeRoomStatusFaildOnVehicle", Tell::Box},
            {playsOn, "ChangeRoomStatusFaildOnAction", Tell::Box}, {avatar.IsPlayingAnimCard() || OwnCard(), "", Tell::Silent},
            {!isInUse && !reason.empty(), reason}}))
        return;
    // Pressing the button in use goes back to Walk. Otherwise the button's own move type is asked
    // for, so Walk becomes DriveCar on the mount button, unless a reason was found against it.
    Messenger::Broadcast(
        MessengerEventDef::RoomLocalPlayerChangeMoveType, isInUse ? RoomRoleMoveType::Walk : transport.m_moveType);
}

// ---- Flight

void UI_RoomCommonWnd::RefreshFlightUI()
{
    // Picks one of four outcomes for the flight button: landing, take-off, activation or hidden.
    // The up and down buttons go with swimming or flying.
    const Room::RoomPlayer* self = HudPlayer();
    // In these two rooms the water does not count as swimming, so it neither shows the up and down
    // buttons nor rules flight out.
    const bool isOnYacht = HudRoom().roomType == CreateRoomType::Birthday || HudRoom().roomType == CreateRoomType::WeddingDay;
    const bool isSwimming = self && self->IsSwimming() && !isOnYacht;
    const bool isOffered = self && !isSwimming && FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_Flight) &&
                           CardAllowsFlight() && !CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::Avatar) &&
                           ClientRoom::Singleton().IsCanFlightInRoom() && !m_isUsingBabyView;
    const bool isInFlight = isOffered && (self->player->IsInFlight || HudRoom().meInfo->IsFlight());
    // A gesture may have taken her off her mount for a moment.
    const bool rides = self && (Doing(*self) == Room::Activity::Ride || Doing(*self) == Room::Activity::SpiritRide);
    // IsCanFlighting fills this in, and activation and take-off use it later. It stays 0 during
    // flight, as landing needs no item.
    m_flightItemID = 0;
    btnGoUp->SetActive(isSwimming || isInFlight);
    btnGoDown->SetActive(isSwimming || isInFlight);
    DiscOf(*btnFlight).SetActive(false);
    if (isInFlight)
        ShowFlightButton(UIFlightState::Landing);
    else if (isOffered && self->player->IsCanFlighting(m_flightItemID, rides))
        ShowFlightButton(
            ClientFlight::Singleton().isActivatedFlyItem(m_flightItemID) ? UIFlightState::TakeOff : UIFlightState::Activate);
    m_Grid->Reposition();
}

void UI_RoomCommonWnd::ShowFlightButton(UIFlightState state)
{
    m_currentFlightState = state;
    DiscOf(*btnFlight).SetActive(true);
    // The state's number is part of the sprite name, so renumbering the enum would change the
    // pictures.
    btnFlight->SetSprite(Format("s_flight_{0}", static_cast<int>(state)));
    SetCaption(*btnFlight, state == UIFlightState::Activate ? "激活" : state == UIFlightState::TakeOff ? "起飞" : "降落");
}

void UI_RoomCommonWnd::OnClickBtnFight()
{
    if (!HudPlayer() || Refused({{HudRoom().meInfo->isSitDown, kStandUpFirst}}))
        return;
    if (m_currentFlightState == UIFlightState::Activate)
        UI_ActivateFlight::CreateUI(m_flightItemID);
    else if (m_currentFlightState == UIFlightState::TakeOff)
        TakeOff();
    else
        Land();
}

void UI_RoomCommonWnd::TakeOff()
{
    using enum RoomRoleMoveType;
    // Type 2 takes off as DriveFlight, 3 as SpriteFlight, and the rest as Flight. Without a row no
    // request goes out. OnClickBtnFight has made sure of the avatar whose position is sent.
    if (const Row<Item_t_activateflying> row = Config_t_activateflying::Singleton().GetConfig(m_flightItemID))
        ClientRoom::Singleton().ChangeFlightState(row->f_Type == 2   ? DriveFlight
                                                  : row->f_Type == 3 ? SpriteFlight
                                                                     : Flight,
            HudPlayer()->Body().LocalPosition());
}

void UI_RoomCommonWnd::Land() { AppInterface::GetRoomModule().GetRoom()->Doings().Part<Room::RoomFlights>().LandLocalPlayer(); }

// ---- The spirit

void UI_RoomCommonWnd::OpenPanel(SceneObject& panel)
{
    UpdateSpiritSkillBtn();
    spiritExtendCollider->SetActive(true);
    panel.SetActive(true);
    for (UITweener* tween : panel.AllBelow<UITweener>()) {
        // Both calls are needed: tweens that finished the last time would otherwise not play
        // again.
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void UI_RoomCommonWnd::OnClickBtnCloseExtendBtn()
{
    // Closes both without asking which is open, so it can also be called when neither is.
    m_skillPanel->SetActive(false);
    m_babyPanel->SetActive(false);
    spiritExtendCollider->SetActive(false);
}

void UI_RoomCommonWnd::UpdateSpiritSkillBtn()
{
    const Shared<ClientSpiritData> spirit = CarriedSpirit::Data();
    for (int index = 0; index < btnSpiritSkill.size(); ++index) {
        // Index 0 stands for skill 1, whose sprite is s_skill_1_2 while in use and s_skill_1_1
        // otherwise. With no spirit the pictures are dark and not in use.
        const auto type = static_cast<eSpiritSkillType>(index + 1);
        btnSpiritSkill[index].SetColor(spirit && spirit->WhetherHasFullSkill(type) ? kUsableButton : kUnusableButton);
        btnSpiritSkill[index].SetSprite(Format("s_skill_{0}_{1}", index + 1, spirit && spirit->IsUseSkillByType(type) ? 2 : 1));
    }
}

void UI_RoomCommonWnd::OnClickSpiritSkill(int index)
{
    OnClickBtnCloseExtendBtn();
    const auto type = static_cast<eSpiritSkillType>(index + 1);
    const Shared<ClientSpiritData> spirit = CarriedSpirit::Data();
    if (HudPlayer() && !Refused({{kSkillButtons[index].m_needsStanding && HudRoom().meInfo->isSitDown, kStandUpFirst},
                           {!spirit || !spirit->WhetherHasFullSkill(type), kSkillButtons[index].m_whenLacking}}))
        JudgeUseSkill(type);
}

/* static */ void UI_RoomCommonWnd::JudgeUseSkill(eSpiritSkillType type)
{
    using enum eSpiritSkillType;
    ClientSpirit& spirits = ClientSpirit::Singleton();
    const Shared<ClientSpiritData> spirit = spirits.LeadingSpirit();
    Room::RoomPlayer* self = HudPlayer();
    if (!self || !spirit || HudRoom().meInfo->IsBabyView())
        return;
    const NewPlayer::Player& avatar = *self->player;
    // SpiritMount changes the movement both when it starts and when it ends, Avatar only when it
    // starts.
    const bool isOn = spirit->IsUseSkillByType(type), changesMovement = type == SpiritMount || (type == Avatar && !isOn);
    const std::string_view reason = ReasonAgainst(Room::Activity::SpiritRide);
    // Three of the five apply only to switching on. A passenger bars the mount skill in both
    // directions.
    if (Refused({{!RowListsSkill(*spirit, type), "精灵需进化才能学会该技能哦~"},
            {spirit->isUseSkill() && !isOn, "请先取消已使用的精灵技能!", Tell::Box},
            {changesMovement && !isOn && avatar.IsPlayingAnimCard(), "请先停止交互动作!", Tell::Box},
            {changesMovement && avatar.HasPassenger(), "请先停止共同骑乘!", Tell::Box},
            {type == SpiritMount && !isOn && !reason.empty(), reason}}))
        return;

    // Starting SpiritMount gives Sprite; ending it, or starting Avatar, gives Walk.
    const RoomRoleMoveType moveType = type == SpiritMount && !isOn ? RoomRoleMoveType::Sprite : RoomRoleMoveType::Walk;
    if (changesMovement && !isOn && avatar.IsRideVehicle()) {
        const char* question = type == Avatar ? "您现在处于坐骑状态，使用幻化将解除动作状态，是否确定使用化身？"
                                              : "您现在处于坐骑状态，使用灵骑技解除坐骑状态，是否确定使用灵骑？";
        // Nothing has changed yet at this point. UseSkillOffTheMount makes both the request and
        // the change of movement if the player agrees, and the callback is bound to the avatar's
        // life.
        return UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get(question), self->GetLife()([type, moveType] { UseSkillOffTheMount(type, moveType); }));
    }
    if (changesMovement)
        self->ChangeMoveType(moveType);
    // Pressing a skill in use sends false with None; pressing an idle one sends true with its
    // type.
    spirits.SendMsgUseSpiritSkill(!isOn, isOn ? None : type);
}

// ---- The baby

void UI_RoomCommonWnd::CheckBabyViewState()
{
    constexpr int kRoomsWithoutBabyView[] = {6, 51, 52, 54};
    const bool isOffered = std::ranges::count(kRoomsWithoutBabyView, static_cast<int>(HudRoom().roomType)) == 0 &&
                           FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyView);
    DiscOf(*btnBabyView).SetActive(isOffered);
    // False also where the view is not offered, whatever the record says, so the other buttons
    // stay usable there.
    m_isUsingBabyView = isOffered && HudRoom().meInfo && HudRoom().meInfo->IsBabyView();
    btnBabyView->SetSprite(m_isUsingBabyView ? "sp_playerView" : "sp_babyView");
    SetCaption(*btnBabyView, m_isUsingBabyView ? "成人视角" : "宝宝视角");
    for (UISprite* button :
        {btnBabyCarry.Get(), btnFlySpr.Get(), btnSpiritSpr.Get(), btnRideSpr.Get(), btnMagicChangeCloth.Get()})
        button->SetColor(m_isUsingBabyView ? kUnusableButton : kUsableButton);
    // Flight depends on the view just determined, so it is refreshed last.
    RefreshFlightUI();
}

void UI_RoomCommonWnd::OnClickBtnBabyView()
{
    constexpr u32 kChildPhase = 2;
    OnClickBtnCloseExtendBtn();
    const Room::RoomPlayer* self = HudPlayer();
    if (!self)
        return;
    const RoomPlayerData& record = *HudRoom().meInfo;
    if (record.IsBabyView()) // The way back is always open.
        return ClientRoom::Singleton().SendMsgChangeCarriedBabyView(false);
    // Passed as a function and placed after the check for a carried baby, since it reads roomBaby.
    // A phase other than 2 or a missing row refuses the view.
    const auto isTooYoung = [&] {
        const Row<Item_t_baby_initial> baby = Config_t_baby_initial::Singleton().GetConfig(record.roomBaby->m_nModelID);
        return !baby || baby->f_Phase != kChildPhase;
    };
    // Sitting down and an activity that allows no child share one refusal, kStandUpFirst. The
    // buttons are redrawn by CheckBabyViewState when str_ChangeCarriedBabyView arrives, not here.
    if (!Refused({{CarriedSpirit::SpriteUseSkillType() != eSpiritSkillType::None, "请先取消已使用的精灵技能!"},
            {self->player->IsPlayingAnimCard(), "请先停止交互动作!"}, {self->player->HasPassenger(), "请先停止共同骑乘!"},
            {self->player->IsRideVehicle(), "请先停止骑乘!"},
            {record.isSitDown || !Room::TraitsOf(Doing(*self)).m_allowsChild, kStandUpFirst},
            {!record.IsCarryBaby(), "您没有携带宝宝!"}, {isTooYoung, "只有儿童宝宝才能切换宝宝视角"}}))
        ClientRoom::Singleton().SendMsgChangeCarriedBabyView(true);
}

} // namespace Modules::UI
