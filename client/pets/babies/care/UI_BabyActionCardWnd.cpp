/*
 * Lists the action cards that suit a baby's stage and the place, and plays the one that the player
 * clicks. Each cell extends the goods cell with a lock and a mark for cards of the movable kind. A
 * click on a card that the player lacks leads to buying it. A held one first passes the checks on
 * the player's state and the room, and then goes to the server through ClientBaby.
 */
#include "client/pets/babies/care/UI_BabyActionCardWnd.h"

#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/activity/Choices.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_BabyActionCardItem)
WINDOW(UI_BabyActionCardWnd, ui_baby_action_card, ui_room_common)

namespace {

/// What the baby can play here: alone at home, and with its parent elsewhere. What it has still to learn comes last, and
/// before that what the player has to buy.
std::vector<Row<Item_t_animation_card>> CardsFor(const BabyInfo& baby)
{
    // Any stage other than Child gets the baby cards, so an unexpected stage still yields a list.
    const bool isAtHome = ClientBaby::BabyHouseOpened();
    const auto kind = baby.EnumStage() == BabyInfo::Stage::Child ? eAnimationCardType::Child : eAnimationCardType::Baby;
    std::vector<Row<Item_t_animation_card>> cards;
    // The two tests must agree: a card for one player passes at home and fails elsewhere, and a
    // card for two does the reverse.
    for (const Item_t_animation_card& card : Config_t_animation_card::Singleton().Array)
        if (static_cast<eAnimationCardType>(card.f_type) == kind && (card.f_player_count < 2) == isAtHome)
            cards.emplace_back(&card);
    // False sorts before true, and the lock is compared first. A learned card in the bag gives
    // (false, false) and leads, a learned one to buy gives (false, true), and a locked one comes
    // last even if held. Equal cards keep the order of the table.
    std::ranges::stable_sort(cards, {}, [](Row<Item_t_animation_card> card) {
        return std::pair(
            ClientBaby::Singleton().IsLockedAction(card->f_id), ClientItem::Singleton().GetItemAllCount(card->f_item) == 0);
    });
    return cards;
}

} // namespace

void UI_BabyActionCardItem::Reset(Row<Item_t_animation_card> config, Callback<> onClick)
{
    // The config has to be set first, since ShowAndReset calls ResetSelf, which reads it.
    m_config = config;
    ShowAndReset(config->f_item, std::move(onClick));
}

void UI_BabyActionCardItem::ResetSelf()
{
    // The base turns the buttons on by count, so it must run before the lock hides them. In the
    // other order a locked card could be clicked.
    BabyGoodsCell::ResetSelf();
    const bool isLocked = ClientBaby::Singleton().IsLockedAction(m_config->f_id);
    SetLocked(isLocked);
    m_lockdLabel->SetActive(isLocked);
    m_objFlagCanMove->SetActive(static_cast<eCardAnimType>(m_config->f_anim_type) == eCardAnimType::Movable);
}

/* static */ void UI_BabyActionCardWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_action_card, {.data = babyID}); }

void UI_BabyActionCardWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    engine::OnClick(*m_btnModel, {this, &UI_BabyActionCardWnd::Hide});
    m_cards.Make(*m_grid, *m_objCard);
}

void UI_BabyActionCardWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(m_babyID);
    // A baby that can't be found gives an empty list, and the window then shows its note that
    // there are no cards.
    const auto cards = baby ? CardsFor(*baby) : std::vector<Row<Item_t_animation_card>>();
    m_cards.Show(cards.size(),
        [&](UI_BabyActionCardItem& cell, int i) { cell.Reset(cards[i], m_life([this, &cell] { OnClickUse(cell); })); });
    m_noCards->SetActive(cards.empty());
}

void UI_BabyActionCardWnd::OnClickUse(UI_BabyActionCardItem& card)
{
    // Nothing is sent after a purchase starts; the player clicks again once the card is in the
    // bag.
    if (!card.IsHeld())
        return card.Buy();
    const Shared<RoomPlayerData> me = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    const Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer();
    const NewPlayer::Player* avatar = self ? self->player.get() : nullptr;
    // Without a player in the room no reason is asked for, and the empty text counts as no
    // objection.
    const std::string_view reason =
        self ? Room::ReasonAgainst(*AppInterface::GetRoomModule().GetRoom(), Room::Activity::BabyCard) : std::string_view();
    // Missing room data or a missing avatar is no ground for refusal here: each test checks its
    // pointer first and then comes out false.
    if (Refused({{me && me->isSitDown, "您当前的状态无法执行此操作，请先切换至站立状态再试。"},
            {avatar && avatar->IsPlayingAnimCard(), "ChangeRoomStatusFaildOnAction", Tell::Box},
            {avatar && (avatar->HasPassenger() || avatar->IsPassenger()), "ChangeRoomStatusFaildOnVehicle", Tell::Box},
            {CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::Avatar), "您现在处于化身状态，请先解除化身状态！",
                Tell::Box},
            {!reason.empty(), reason}}))
        return;
    // Success closes the window at once, without the shrinking. A failure leaves it open, so that
    // another card can be tried.
    ClientBaby::Singleton().ExecuteBabyAction(m_babyID, card.Config()->f_id, m_shown([this](u32 result) {
        if (result == 0)
            return Close();
        TellResult(TextOf(static_cast<EExecuteActionRes>(result)), Tell::Box);
    }));
}

} // namespace Modules::UI
