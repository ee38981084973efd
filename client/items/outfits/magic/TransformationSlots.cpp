/*
 * Draws transformation slots and handles their taps, for the transformation window and for a room.
 * ShowGroup sets the id and name that the open and named checks read, and the two kinds of slot
 * add their own parts. In the window a tap leads to an editor, a naming window or a purchase. In a
 * room it uses a wand card and changes the outfit after a delay.
 */
#include "client/items/outfits/magic/TransformationSlots.h"

#include "client/config/items/CostumeTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/role/record/Purse.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_MagicTransformationThemeWight)
COMPONENT(UI_MagicTransformationThemesWight)
COMPONENT(UI_ChangeClothThemeWight)

namespace {

constexpr u32 kBoysWandCard = 4506, kGirlsWandCard = 4507;

std::optional<UnlockClothCellRate> PriceOfSlot(u8 groupID)
{
    // A slot without a table row has no price: its price label stays blank and a tap offers no
    // purchase.
    const Row<Item_t_Transformation> row = Config_t_Transformation::Singleton().GetConfig(groupID);
    return row ? std::optional(row->ListUnlockClothCellRate()) : std::nullopt;
}

} // namespace

bool TransformationSlot::IsOpen() const
{
    const Row<Item_t_Transformation> row = Config_t_Transformation::Singleton().GetConfig(m_groupID);
    // With 3 as the highest unlocked id, slots 1 to 3 are open, and slot 5 is open only if its row
    // has a nonzero f_toopenup.
    return m_groupID <= ClientClothGroups::Singleton().CurMaxUnLockGroupID() || (row && row->f_toopenup != 0);
}

void TransformationSlot::ShowGroup(const ClientClothGroupData& info)
{
    // The id and the name must be set first, since IsOpen and IsNamed below work from them.
    m_groupID = info.groupID;
    m_curGroupName = info.groupName;
    m_bgLimit->SetActive(IsOpen());
    m_emptyMark->SetActive(!IsNamed());
    m_lock->SetActive(!IsOpen());
    m_labelName->SetText(IsNamed() ? PlainText(m_curGroupName) : Localization::Get("Empty slot|空变身格"));
    if (IsOpen() && IsNamed())
        m_icons->Show(info);
    else
        m_icons->Show(std::vector<u32>());
    OnClick(*m_button, {this, &TransformationSlot::OnClickButton});
}

void UI_MagicTransformationThemeWight::OnShow(const ClientClothGroupData& info, Callback<u8, const std::string&> onRename)
{
    ShowGroup(info);
    // The input field and the plain label exclude each other: only a slot that is both open and
    // named can be renamed in place.
    input_Name->Object().SetActive(IsOpen() && IsNamed());
    m_labelName->Object().SetActive(!IsOpen() || !IsNamed());
    input_Name->Show(m_curGroupName);
    input_Name->m_onRename = m_life([this, onRename](const std::string& name) { onRename(m_groupID, name); });
    const std::optional<UnlockClothCellRate> price = PriceOfSlot(m_groupID);
    m_price->SetText(price ? std::to_string(price->count) : "");
    m_priceIcon->SetSprite(price ? MallCurrencySprite(price->currencyType) : "");
    Object().Need<TweenScale>().PlayForward();
}

void UI_MagicTransformationThemeWight::OnClickButton()
{
    if (IsOpen())
        return UIManager::Open(IsNamed() ? UIFlag::ui_transformation_change_cloth : UIFlag::ui_cloth_groups_change_name,
            {.data = m_groupID, .previous = UIFlag::ui_magic_translation_theatre});
    // A price whose currency is Min counts as not for sale, so the tap does nothing.
    if (const std::optional<UnlockClothCellRate> price = PriceOfSlot(m_groupID);
        price && price->currencyType != MallCurrencyType::Min)
        GameHelper::ShowMsgBoxWithCurrency(Format(Localization::Get("是否花费{0}####解锁此变身格？"), price->count),
            price->currencyType, {this, &UI_MagicTransformationThemeWight::Unlock}, {});
}

void UI_MagicTransformationThemeWight::Unlock()
{
    // Unlock is offered only after PriceOfSlot has returned a price, so value() has one to give.
    const UnlockClothCellRate price = PriceOfSlot(m_groupID).value();
    // Slots are unlocked in order. With 3 as the highest unlocked id, slot 4 may be bought and
    // slot 5 is refused.
    if (!Refused({{m_groupID > ClientClothGroups::Singleton().CurMaxUnLockGroupID() + 1, "前一个变身格还未解锁", Tell::Box},
            {Purse::GetCurrencyCount(price.currencyType) < price.count, "货币不足", Tell::Box}}))
        ClientClothGroups::Singleton().UnlockClothGroup(m_groupID);
}

void UI_MagicTransformationThemesWight::Reset()
{
    if (Object().GetBelow<UI_MagicTransformationThemeWight>(Inactive::Include))
        m_anim->Show();
}

void UI_ChangeClothThemeWight::OnClickButton()
{
    if (Refused({{m_groupID > ClientClothGroups::Singleton().CurMaxUnLockGroupID(), "此变身格还未解锁，无法使用", Tell::Box},
            {!IsNamed(), "此变身格还未搭配时装，请先到背包的“魔法变身”里进行搭配", Tell::Box}}))
        return;
    Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const Room::RoomPlayer* self = room ? room->LocalPlayer() : nullptr;
    // Outside a room, or when the player cannot use the wand now, the tap ends without a message
    // and no card is used.
    if (!self || !self->player->CanMagicWand())
        return;
    ClientRoom::Singleton().ReqPlayerUseAniCard(self->player->IsGirl() ? kGirlsWandCard : kBoysWandCard, 0);
    room->GetLife().Run(RefreshCloth(m_groupID)); // The change outlasts the window and ends with the room.
    UIManager::HideUIWnd(UIFlag::ui_change_clothes);
}

/* static */ Task<> UI_ChangeClothThemeWight::RefreshCloth(u8 groupID)
{
    // The mask is a local of the coroutine, so it lasts through the wait until the outfit has been
    // requested. The coroutine is static and holds only the id, so it does not depend on the slot
    // that started it.
    const EmptyMask mask;
    co_await Seconds(kWandSeconds);
    ClientClothGroups::Singleton().SelectClothGroup(groupID);
}

} // namespace Modules::UI
