/*
 * Lists the action cards that fit the chosen partner, tab by tab, and decides what using a card
 * does. SetPartner stores the partner and the hot spring state and picks the tabs on offer;
 * OnChangeTag then fills the list through CardsOf, which depends on that stored state, so
 * SetPartner has to run first. JudgeUseCard is static and reads the live room instead, so it also
 * works without the window, as after a purchase in OfferBoughtCard. It ends in a refusal, a change
 * of clothes or a request to the server.
 */
#include "client/room/hud/cards/UI_ActionCardWnd.h"

#include "client/config/player/ProfileTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/states/AnimationCard.h"
#include "client/items/mall/ClientMall.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/activity/Choices.h"
#include "client/room/hud/UI_RoomCommonWnd.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Loop.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

using CardRow = Row<Item_t_animation_card>;

/// The tabs count from 1.
constexpr eActionCardType kCardTabs[] = {eActionCardType::Action, eActionCardType::SingleDance, eActionCardType::Mount,
    eActionCardType::SpriteMount, eActionCardType::Fly, eActionCardType::Couple, eActionCardType::ExclusiveMount};

// The first worn item that belongs to a couple's outfit decides the result; 0 means that none is
// worn.
u32 LoversOutfitOf(const std::vector<u32>& wornItems)
{
    for (const u32 item : wornItems)
        if (const u32 outfit = Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(item))
            return outfit;
    return 0;
}

u32 OwnLoversOutfit() { return LoversOutfitOf(ClientClothGroups::Singleton().GetCurrentEquipedClothByID()); }

/// The cards that the player owns come first, then those that are sold.
auto CardRank(CardRow card)
{
    // The tuple sorts in ascending order, so the count is negated: three owned cards give -3 and
    // come before one with -1, and unowned ones follow with 0. At equal counts false precedes
    // true, which puts cards with a mall entry before those without, and those for sale before the
    // rest.
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(card->f_item);
    return std::tuple(
        -static_cast<i64>(ClientItem::Singleton().GetItemAllCount(card->f_item)), !goods, goods && goods->m_IsNotForSale);
}

bool SharesRide(const NewPlayer::Player& avatar) { return avatar.HasPassenger() || avatar.IsPassenger(); }

/// Puts a card's wearable item on, or takes it off if the use is solo. Returns whether it has done either.
bool ChangeOutfitFor(const ClientItemData& item, bool isSolo)
{
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    const bool isWorn = outfits.IsInCurrentClothGroup(item.ItemID());
    // A worn item with a partner returns false, so that JudgeUseCard goes on to request the action
    // itself.
    if (!item.IsEquip() || (isWorn && !isSolo))
        return false;
    // The stack may be null only if the item is worn, and then it isn't read, because 0 is passed
    // to clear the slot.
    if (const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByLongestTime(item.ItemID()); stack || isWorn)
        outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(isWorn ? 0 : stack->SingleID(), item.GetClothPos()));
    return true;
}

/// A partner can only join an exclusive mount that the player rides already.
void UseExclusiveMount(u32 partnerId, CardRow card)
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const std::optional<RoomPlayerAniCardInfo> playing = rooms.CurrRoomInfo().GetAnimCardInfo(ClientPlayer::Singleton().RoleID());
    // Alone, or with no card playing yet, the request goes out without the partner, so the player
    // mounts first. Once a card is playing, the partner is asked along only if that card has a
    // room type; otherwise nothing is sent.
    if (partnerId == 0 || !playing)
        return rooms.ReqPlayerUseAniCard(card->f_id, 0);
    if (const CardRow ridden = Config_t_animation_card::Singleton().GetConfig(playing->CardID);
        ridden && ridden->f_room_type != 0)
        rooms.ReqPlayerUseAniCard(card->f_id, partnerId);
}

} // namespace

WINDOW(UI_ActionCardWnd, ui_actioncard)

void UI_ActionCardWnd::InitWndOnAwake()
{
    OnClick(*closeUIBtn, {this, &UI_ActionCardWnd::HidePanel});
    tagManager->onChooseHandle.Add({this, &UI_ActionCardWnd::OnChangeTag});
}

void UI_ActionCardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetPartner(wndData);
}

void UI_ActionCardWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    SetPartner(wndData);
    // The window is open already and may show another tab, filled for the previous partner, so it
    // goes back to the first one and fills it anew.
    tagManager->SetSelectedIndex(1);
    OnChangeTag(1);
}

void UI_ActionCardWnd::SetPartner(const UIWndData& wndData)
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    m_currRoleId = wndData.Number<u32>().value_or(ClientPlayer::Singleton().RoleID());
    m_isClickSelf = m_currRoleId == ClientPlayer::Singleton().RoleID();
    m_isInHotSpring = room.roomType == CreateRoomType::DanceGroupRoom && room.meInfo && room.meInfo->IsInHotSpring();
    const bool isAtParty = room.roomType == CreateRoomType::Birthday || room.roomType == CreateRoomType::WeddingDay;
    const bool hostsParty = isAtParty && ClientParty::Singleton().IsPartyOwner();
    // The entries follow the order of kCardTabs but count from 0. The couple tab needs a partner
    // and dry land, and the exclusive mounts are only for the owner of a birthday or wedding
    // party.
    const bool isOffered[] = {true, true, !m_isInHotSpring, false, false, !m_isInHotSpring && !m_isClickSelf, hostsParty};
    for (int tab = 0; tab < std::ssize(isOffered); ++tab)
        tagManager->TagArray().at(tab).m_Cell->Object().SetActive(isOffered[tab]);
    gridTag->Reposition();
}

void UI_ActionCardWnd::OnReadShow()
{
    m_cells.Make(*wrapContent, Template::Of(*m_pattern), m_life([this](ActionCardItemCtrl& cell, int index) {
        cell.InitUI(m_currActCardCfgList.at(index), m_currRoleId, *this);
    }));
    OnChangeTag(1);
}

void UI_ActionCardWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    ClientBeautify::Singleton().UseDecorate();
}

void UI_ActionCardWnd::HidePanel() { SlideOut({}); }

void UI_ActionCardWnd::SlideOut(Callback<> onHidden)
{
    constexpr float kSlideSeconds = 0.4f;
    // Clicks are turned off first, so that nothing in the panel can be pressed during the 0.4
    // seconds until it closes.
    SetTakesClicks(Object(), false);
    tweenPos->PlayReverse();
    After(kSlideSeconds, m_shown([this, onHidden] {
        Close();
        onHidden();
    }));
}

void UI_ActionCardWnd::OnChangeTag(int index)
{
    if (index < 1 || index > std::ssize(kCardTabs))
        return;
    // The list must be replaced before the cells are shown, since each cell reads its card from it
    // by index.
    m_currActCardCfgList = CardsOf(kCardTabs[index - 1]);
    m_cells.Show(m_currActCardCfgList.size());
    m_noCards->SetActive(m_currActCardCfgList.empty());
}

Rows<Item_t_animation_card> UI_ActionCardWnd::CardsOf(eActionCardType tab) const
{
    using enum eActionCardType;
    const eSingleDouble players = m_isClickSelf ? eSingleDouble::Single : eSingleDouble::Double;
    if (tab == ExclusiveMount)
        return ActionCardData::GetActionCardListByExclusiveMount(
            ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Birthday), players);
    // In the hot spring the remaining tabs all list the hot spring cards, whichever is chosen.
    const eActionCardType type = m_isInHotSpring ? HotSpring : tab == Couple ? LoversAnim : tab;
    const Row<Item_t_lovers_intimacy> outfit = Config_t_lovers_intimacy::Singleton().GetConfig(OwnLoversOutfit());
    Rows<Item_t_animation_card> cards = ActionCardData::GetActionCardListByType(type, players);
    std::erase_if(cards, [&](CardRow card) {
        // A couple's card stays only if it is shown and belongs to the outfit that the player
        // wears now. Any other card that is marked as not shown still appears if the player owns
        // it.
        return type == LoversAnim ? !(card->f_Show && outfit && outfit->f_CardID == card->f_id)
                                  : !card->f_Show && ClientItem::Singleton().GetItemAllCount(card->f_item) == 0;
    });
    if (tab != SpriteMount)
        std::ranges::stable_sort(cards, {}, CardRank);
    return cards;
}

/* static */ void UI_ActionCardWnd::OfferBoughtCard(Owner* purchase)
{
    // The cast gives null for any other purchase, and for none at all. The answer keeps copies of
    // the role id and the card, so it doesn't depend on the purchase object still existing.
    const auto* use = dynamic_cast<const QuickUseACardExtend*>(purchase);
    Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    if (use && room)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("已购买，是否直接使用？"),
            room->GetLife()([roleId = use->roleID, card = use->cardConfig] { JudgeUseCard(roleId, card); }));
}

/* static */ void UI_ActionCardWnd::JudgeUseCard(u32 roleID, Row<Item_t_animation_card> card)
{
    using enum eSpiritSkillType;
    ClientRoom& rooms = ClientRoom::Singleton();
    const Room::RoomModule& scene = AppInterface::GetRoomModule();
    const Room::RoomPlayer* self = scene.GetRoomPlayer();
    if (!self)
        return;
    const bool isSolo = roleID == self->roleId;
    const auto type = static_cast<eActionCardType>(card->f_type);
    // The target is the partner's record and the partner is the figure in the scene. Both are null
    // for solo use and may be missing otherwise. All conditions in the lists below are evaluated
    // before Refused is called, so each has to check its own pointer.
    const Shared<RoomPlayerData> target = isSolo ? nullptr : rooms.CurrRoomInfo().GetPlayerById(roleID);
    const Room::RoomPlayer* partner = isSolo ? nullptr : scene.GetRoom()->GetRoomPlayer(roleID);
    if (Refused({{QVGameHelper::IsInHotSpring(), "在游泳时无法使用动作卡哦"}, {self->IsSitDownIng(), kStandUpFirst},
            {target && target->isSitDown, "您邀请动作的对象正处于动作状态中，无法执行动作。"},
            {target && type == eActionCardType::LoversAnim && LoversOutfitOf(target->equipIdList) != OwnLoversOutfit(),
                "对方未激活该情侣装动作。"},
            {partner && (partner->IsSwimming() || self->IsSwimming()), "游泳中无法使用交互动作!"}}))
        return;
    // Spirit mounts leave here, past the first checks only. Without a spirit skill in use, the
    // skill is tried in place of the card.
    if (type == eActionCardType::SpriteMount)
        return CarriedSpirit::SpriteUseSkillType() != None ? rooms.ReqPlayerUseAniCard(card->f_id, roleID)
                                                           : UI_RoomCommonWnd::JudgeUseSkill(SpiritMount);

    const Shared<ClientItemData> item = ClientItemData::CreateItem(card->f_item);
    // One-time solo gestures and mounts skip the room's own objections to card activities; an
    // empty reason stands for no objection.
    const bool isGesture = isSolo && static_cast<eCardAnimType>(card->f_anim_type) == eCardAnimType::Once;
    const std::string_view reason = isGesture || type == eActionCardType::Mount
                                        ? std::string_view()
                                        : Room::ReasonAgainst(*scene.GetRoom(), Room::Activity::Card);
    // A card without a valid item is refused without a message. This check also guarantees the
    // item that is dereferenced below.
    if (Refused({{!item || !item->ConfigData(), "", Tell::Silent},
            {self->player->IsPlayingAnimCard(), "ChangeRoomStatusFaildOnAction", Tell::Box},
            {SharesRide(*self->player), "ChangeRoomStatusFaildOnVehicle", Tell::Box},
            {CarriedSpirit::SpriteIsUseSkillByType(Avatar), "您现在处于化身状态，请先解除化身状态！", Tell::Box},
            {partner && (partner->player->IsPlayingAnimCard() || SharesRide(*partner->player)), "ActionPlayerActioning",
                Tell::Box},
            {target && target->IsUseSpriteSkill(Avatar), "玩家当前处于化身状态，无法执行动作。", Tell::Box},
            {target && target->IsUseSpriteSkill(SpiritMount), "玩家当前处于灵骑状态，无法执行动作。", Tell::Box},
            {!isSolo && CarriedSpirit::SpriteIsUseSkillByType(SpiritMount), "您现在处于灵骑状态，使用坐骑请先解除灵骑状态!",
                Tell::Box},
            {!reason.empty(), reason}}))
        return;
    // A wearable card may take two uses with a partner: the first puts the item on and sends no
    // card request, the second finds it worn and sends the invitation. Used solo, the second takes
    // it off again.
    if (type == eActionCardType::Mount && card->f_room_type != 0)
        UseExclusiveMount(isSolo ? 0 : roleID, card);
    else if (!ChangeOutfitFor(*item, isSolo))
        rooms.ReqPlayerUseAniCard(card->f_id, isSolo ? 0 : roleID);
}

} // namespace Modules::UI
