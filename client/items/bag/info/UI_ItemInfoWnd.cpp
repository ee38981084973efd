/*
 * Shows one item with its name, description, source and amount, and an avatar that wears or plays
 * it where possible. Create hands the item to UIManager as window data, and both a first opening
 * and a repeated request end in ShowItem. That method stores m_oneItem before anything else,
 * because ShowAmount, ShowAvatar and the preview button all read it. The button switches the
 * avatar between the single piece and its whole suit.
 */
#include "client/items/bag/info/UI_ItemInfoWnd.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/preview/Framing.h"
#include "client/figures/states/AnimationCard.h"
#include "client/jumps/ScriptFunction.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_ItemInfoWnd, ui_item_info)

namespace {

constexpr u32 kItemWithScriptedLine = 122;
constexpr float kShiftBesideAvatar = 240;

std::string ScriptedLineOf(u32 itemID)
{
    // A script error is logged and gives an empty text, so the window still opens. A missing
    // script function gives the same without a log entry.
    try {
        if (const ScriptValue describe = ScriptFunction("ClientActivity", "GetItemExtraDescription"))
            return describe.Call<std::string>(itemID);
    } catch (const ScriptError& error) {
        Log::Error("the scripts gave no extra line for item {0}: {1}", itemID, error.what());
    }
    return {};
}

Rows<Item_t_equip> SuitOf(const ClientItemData& item)
{
    // Items without an equipment row or outside a suit give no rows, which keeps the preview
    // button hidden in ShowItem.
    const Row<Item_t_equip> row = Config_t_equip::Singleton().GetConfig(item.ItemID());
    return row && row->IsSuit() ? Config_t_equip::Singleton().GetSuit(row->f_SuitID) : Rows<Item_t_equip>();
}

} // namespace

/* static */ void UI_ItemInfoWnd::Create(const Shared<ClientItemData>& item, std::string_view specialDropTip)
{
    if (!item)
        return;
    // The tip is stored on the shared item itself, so a call without a tip also clears an earlier
    // one.
    item->SpecialDropItemTip = specialDropTip;
    UIManager::Open(UIFlag::ui_item_info, {.data = item});
}

/* static */ void UI_ItemInfoWnd::Create(u32 itemID, u32 count, i32 expiry, std::string_view specialDropTip)
{
    // If no item can be made from the id, the other overload returns without opening anything.
    Create(ClientItemData::CreateItem(itemID, count, expiry), specialDropTip);
}

/* static */ std::string UI_ItemInfoWnd::GetDescription(const ClientItemData& item)
{
    const std::string description = item.ConfigData()->f_Description();
    const std::string owner = item.Isbaby() ? ClientBaby::Singleton().GetItemOwnerName(item) : "";
    // The owner of a baby item takes precedence over the scripted line, and only one of them is
    // appended.
    const std::string extra = !owner.empty() ? Format(Localization::Get("[ff0000]归属玩家：{0}"), PlainText(owner))
                              : item.ItemID() == kItemWithScriptedLine ? ScriptedLineOf(item.ItemID())
                                                                       : "";
    // The line break appears only between two texts that are both present: "A" and "B" give "A", a
    // break and "B", while "A" alone ends without a break.
    return "[7e7e7e]" + description + (description.empty() || extra.empty() ? "" : "\n") + extra;
}

/* static */ std::string UI_ItemInfoWnd::AnimationOf(const ClientItemData& item)
{
    const Row<Item_t_animation_card> row =
        Config_t_animation_card::Singleton().FirstRow(&Item_t_animation_card::f_item, item.ItemID());
    // Equipment is worn and not played, so it has no clip here even if a card row names it.
    if (!row || item.IsEquip())
        return {};
    const Dance::AnimationCard::Clips clips = New<Dance::AnimationCard>(row->f_id)->ClipsOf(true);
    // The idle clip is preferred; the beginning clip stands in when there is none.
    return clips.m_idle.empty() ? clips.m_begin : clips.m_idle;
}

void UI_ItemInfoWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    OnClick(*m_outside, {this, &UI_ItemInfoWnd::CloseWindow});
    OnClick(*btnPreview, {this, &UI_ItemInfoWnd::OnClickPreview});
}

void UI_ItemInfoWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    ShowItem(wndData);
}

void UI_ItemInfoWnd::OnAskedAgain(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnAskedAgain(wndData);
    // The window is still open with the previous item, so OnHideWnd has not cleared the avatar.
    m_CharacterCtr->Clear();
    ShowItem(wndData);
}

void UI_ItemInfoWnd::ShowItem(const UIWndData& wndData)
{
    const auto* item = wndData.Get<Shared<ClientItemData>>();
    // Covers window data of another kind, an empty pointer and an item without a table row. The
    // code below uses the row without further checks.
    if (!item || !*item || !(*item)->ConfigData()) {
        Log::Error("the item window was opened without a known item, so it closes again");
        return Close();
    }
    m_oneItem = *item;
    const Row<Item_t_item> row = m_oneItem->ConfigData();
    TodayDropTip->Object().SetActive(!m_oneItem->SpecialDropItemTip.empty());
    TodayDropTip->SetText(m_oneItem->SpecialDropItemTip);
    // The common node and the number node exclude each other, yet both name labels are filled.
    m_CommonItemNode->SetActive(!m_oneItem->IsBingoNum());
    numNode->SetActive(m_oneItem->IsBingoNum());
    bingoNumLabel->SetText(row->f_Name());
    m_LabelName->SetText(row->f_Name());
    m_LabelContent->SetText(GetDescription(*m_oneItem));
    const std::string gainPath = ItemCommonDef::GetItemGainPathString(row->f_GainPath);
    m_LabelDrop->SetText(gainPath);
    // The source section also appears when there is only a special drop tip.
    m_ObjGetPath->SetActive(!gainPath.empty() || !m_oneItem->SpecialDropItemTip.empty());
    m_SpriteGrade->SetSprite(ItemGradeSprite(row->f_LabelType));
    m_icon.Show(*m_TxIcon, ItemPicture(row));
    ShowAmount();

    const bool hasAvatar = ShowAvatar();
    m_previewRoot->SetActive(hasAvatar);
    // Set in both cases, because the window may still be shifted from an earlier item with an
    // avatar.
    m_tweenRoot->Object().SetLocalPosition({hasAvatar ? kShiftBesideAvatar : 0, 0, 0});
    btnPreview->SetActive(hasAvatar && !SuitOf(*m_oneItem).empty());
    labelPreview->SetKey("预览整套");
    // A newly shown item starts as a single piece, in step with the caption set above.
    m_isTotalPreview = false;
}

void UI_ItemInfoWnd::OnHideWnd()
{
    UI_VagueBackgroundWnd::OnHideWnd();
    m_CharacterCtr->Clear();
    UI_BabyTexture::LeavePreview(*m_CharacterCtr);
    // Sent last, so listeners find the avatar already cleared.
    Messenger::Broadcast(MessengerEventDef::ItemInfoWndClose);
}

void UI_ItemInfoWnd::ShowAmount()
{
    const Cell bestBefore = m_oneItem->ConfigData()->f_BestBefore;
    const bool hasDuration = m_oneItem->IsExpandable() && !m_oneItem->IsHideExpandable() && !bestBefore.empty();
    m_ObjDuration->SetActive(hasDuration);
    m_LabelDuration->SetText(std::string(bestBefore));

    const ClientCouple& couple = ClientCouple::Singleton();
    // Only a ring from the player's own bag that a couple has used carries a name.
    const bool isEngraved = m_oneItem->IsOwn() && m_oneItem->IsCloth3rdType_ByType(ItemCloth_3rdType::Ring) &&
                            couple.HasUsedRing(m_oneItem->SingleID());
    m_LabelRingInfo->Object().Parent()->SetActive(isEngraved);
    if (isEngraved) {
        const Shared<CoupleUsedRing> ring = couple.GetUsedRing(m_oneItem->SingleID());
        // The ring of the present couple gets the caption for the current partner, any other the
        // one for a former partner.
        const bool isCurrent = ring->m_nCoupleID == Relation::CoupleId();
        m_LabelRingInfo->SetText(
            Format(Localization::Get(isCurrent ? "[50504f]现任：[-][1f9ff2]{0}[-]" : "[50504f]前任：[-][9f9f9f]{0}[-]"),
                PlainText(ring->m_strCoupleName)));
    }

    u64 count = m_oneItem->Count();
    if (m_oneItem->IsEquip()) {
        ItemList stacks;
        ClientItem::Singleton().GetSameItemIDInBag(m_oneItem->ItemID(), stacks);
        // For equipment the caption promises permanent pieces, so timed stacks add nothing: one
        // permanent piece and one that expires give 1.
        count = 0;
        for (const Shared<ClientItemData>& stack : stacks)
            count += stack->IsForever() ? stack->Count() : 0;
    }
    // Engraving and duration both take precedence over the amount.
    m_ObjCount->SetActive(!isEngraved && !hasDuration && (m_oneItem->IsEquip() || m_oneItem->IsShowCount()));
    m_LabelCountCaption->SetKey(m_oneItem->IsEquip() ? "拥有数量(永久)：" : "数量：");
    m_LabelCount->SetText(std::to_string(count));
}

/// Returns false if the item has nothing to show on an avatar.
bool UI_ItemInfoWnd::ShowAvatar()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    const std::string animation = AnimationOf(*m_oneItem);
    // Runs before every branch, so a child shown for the previous item does not stay when this one
    // needs the player's avatar or none.
    UI_BabyTexture::LeavePreview(*m_CharacterCtr);
    if (m_oneItem->Isbaby() && m_oneItem->IsEquip()) {
        // Clothes that fit both sexes are shown on a boy, because he is tested first.
        const Sex_Type sex = m_oneItem->ComparedToSex(Sex_Type::Boy) ? Sex_Type::Boy : Sex_Type::Girl;
        UI_BabyTexture::ShowChildIn(*m_CharacterCtr, sex, {m_oneItem->ItemID()});
        return true;
    }
    // Without the player's role data there is no look to start from, and an item that is neither
    // worn nor played has nothing to show.
    if (!role || m_oneItem->Isbaby() || (!m_oneItem->IsEquip() && animation.empty()))
        return false;

    PreviewHolder::Look look = PreviewHolder::Look::Self().OnFoot();
    if (m_oneItem->ConfigData()->f_SexNeed != role->RoleSex())
        look.costumes.clear();
    if (!m_oneItem->ComparedToSex(role->RoleSex())) {
        // The item does not fit the player's sex, so the first default model of another gender
        // shows it. Without such a model there is no avatar.
        const auto others = Config_t_default_fashion::Singleton().RowsWhere(
            [&](const Item_t_default_fashion& model) { return model.f_Gender != role->RoleSex(); });
        if (others.empty())
            return false;
        look = PreviewHolder::Look::Of(others.front()->f_IndexesId, std::vector<u32>());
    }
    // The look must be in place before the item is put on or the clip is played on it.
    m_CharacterCtr->Show(look);
    if (m_oneItem->IsEquip())
        m_CharacterCtr->TryOn(m_oneItem);
    else
        m_CharacterCtr->Play(animation, true);
    ViewWorn(*m_CharacterCtr, {m_oneItem});
    return true;
}

void UI_ItemInfoWnd::OnClickPreview()
{
    m_isTotalPreview = !m_isTotalPreview;
    // The caption names what the next click will show, not what is visible now.
    labelPreview->SetKey(m_isTotalPreview ? "预览单件" : "预览整套");
    std::vector<u32> pieces;
    // In single mode the suit is filtered down to this item, so a baby's avatar gets a list with
    // just that piece.
    for (const Row<Item_t_equip>& piece : SuitOf(*m_oneItem))
        if (m_isTotalPreview || piece->f_ItemID == m_oneItem->ItemID())
            pieces.push_back(piece->f_ItemID);
    if (m_oneItem->Isbaby())
        return m_CharacterCtr->Object().Need<UI_BabyTexture>().BabyRenderer()->Wear(pieces);
    // The single piece is passed as the item itself, while the suit is built from the ids of its
    // pieces.
    m_CharacterCtr->Wear(m_isTotalPreview ? PreviewHolder::Look::Items(pieces) : PreviewHolder::Items{m_oneItem});
}

} // namespace Modules::UI
