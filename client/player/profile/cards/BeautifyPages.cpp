/*
 * Fills the profile's pages of combination cards, chat bubbles, VIP animations and exchanges from
 * the config tables. The three card pages turn rows into offers on their first Reset, and each
 * Reset previews what is pending; the base list calls their Preview to change the card or the
 * avatar. The exchange page works on the groups kept in ClientBeautify: MarkGroups flags those
 * with a held material, and Fill lists the flagged ones whose merged card is still locked.
 * MarkGroups must run first for Fill to see current flags; the VIP page's Reset calls it if it has
 * tabs.
 */
#include "client/player/profile/cards/BeautifyPages.h"

#include "client/assets/AssetHelp.h"
#include "client/config/items/ShopTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_DecorateNewCtrl)
COMPONENT(UI_ChatBubbleNewCtrl)
COMPONENT(ExchangeMaterial)
COMPONENT(UI_CellExchangeItem)
COMPONENT(UI_ExchangeCtrl)
COMPONENT(UI_VipSettingNewWidget)
COMPONENT(UI_VipSettingWidget)

namespace {

// Both kinds of action share a group because they play on the same model, while an effect can run
// beside them.
constexpr int kActionPreview = 0, kEffectPreview = 1;
constexpr int kExchangeTab = 4;

/// The kinds of VIP animation, by f_Type.
struct VipAnimationKind {
    EBeautifySetting m_setting;
    Cell Item_t_vip::*m_list;
    std::string_view m_folder;
    int m_previewGroup;
};
// f_Type is the index into this array, and Reset puts the offers of types 0, 1 and 2 into the
// grids m_roomAction, m_danceAction and m_effect, so the order must stay. {0} becomes Male or
// Female; the effect folder is the same for both.
constexpr VipAnimationKind kVipAnimationKinds[] = {
    {EBeautifySetting::VIPRoomAction, &Item_t_vip::f_RoomAction, "VIPIcon/Cards/EnterRoom/{0}/", kActionPreview},
    {EBeautifySetting::VIPShowAction, &Item_t_vip::f_ShowAction, "VIPIcon/Cards/EnterRoom/{0}/", kActionPreview},
    {EBeautifySetting::VIPShowEffect, &Item_t_vip::f_ShowEffect, "VIPIcon/Cards/SelectBeautyEffect/", kEffectPreview},
};

} // namespace

void UI_DecorateNewCtrl::Reset(UI_BeautifyCardNewCtrl& preview)
{
    // The exchange yields the earlier m_ctrl, which is null on the first call, so the cards are
    // built once. A later call still takes over the given preview.
    if (!std::exchange(m_ctrl, &preview)) {
        std::vector<BeautifyOffer> offers;
        for (const Row<Item_t_beautify_card> card : Config_t_beautify_card::Singleton().GetMergeCard())
            offers.push_back({EBeautifySetting::CardMerge, card->f_Index, std::string(card->f_Name),
                std::string(TextureFolders::Str_BeautifyIconFolderName), std::string(card->f_Icon), "",
                &Item_t_vip::f_Beautify_Card, false, std::string(card->f_Desc), std::string(card->f_Price)});
        AddCards(*m_Grid, *m_decorateTemplate, offers);
    }
    PreviewPending(EBeautifySetting::CardMerge);
}

void UI_DecorateNewCtrl::Preview([[maybe_unused]] int group, const BeautifyOffer* offer)
{
    // A combination needs its whole row, so the index finds it again and the offer's m_resource
    // stays empty. Null takes the combination off.
    m_ctrl->SetCombination(offer ? Config_t_beautify_card::Singleton().GetConfig(offer->m_index) : nullptr);
}

void UI_ChatBubbleNewCtrl::Reset(UI_BeautifyCardNewCtrl& preview)
{
    if (!std::exchange(m_ctrl, &preview)) {
        Rows<Item_t_beautify_bubble> bubbles = Config_t_beautify_bubble::Singleton().AllRows();
        // Bubbles with an equal f_Order keep the order they have in the table.
        std::ranges::stable_sort(bubbles, {}, [](Row<Item_t_beautify_bubble> bubble) { return bubble->f_Order; });
        std::vector<BeautifyOffer> offers;
        for (const Row<Item_t_beautify_bubble> bubble : bubbles)
            offers.push_back({EBeautifySetting::ChatBubble, bubble->f_Index, std::string(bubble->f_Name_old),
                std::string(TextureFolders::Str_BeautifyIconFolderName), std::string(bubble->f_Icon),
                std::string(bubble->f_Resource), &Item_t_vip::f_Beautify_Bubble, false, std::string(bubble->f_Desc),
                std::string(bubble->f_Price)});
        AddCards(*m_chat, *m_bubbleTemplate, offers);
    }
    PreviewPending(EBeautifySetting::ChatBubble);
}

void UI_ChatBubbleNewCtrl::Preview([[maybe_unused]] int group, const BeautifyOffer* offer)
{
    m_ctrl->SetChat(offer ? offer->m_resource : "cb_default");
}

void ExchangeMaterial::Show(const Item_t_beautify_card& card, bool isHeld)
{
    m_icon.Show(*Tex_Icon, New<ImageAssetItem>(TextureFolders::Str_BeautifyIconFolderName, card.f_Icon));
    m_materialName->SetKey(card.f_Name);
    // Each material is needed once, so holding it is a yes or no and not an amount.
    m_materialCount->SetText(isHeld ? "1/1" : "0/1");
}

void UI_CellExchangeItem::Init(const ExchangeData& data)
{
    // Init can run again on the same cell, but its material list is made only once.
    if (!m_CellMaterialList.IsMade())
        m_CellMaterialList.Make(*m_MaterialGrid, *m_CellMaterial);
    const std::vector<u16> held = ClientBeautify::Singleton().unlockedList();
    m_CellMaterialList.Show(data.m_ExchangeConfig.size(), [&](ExchangeMaterial& cell, int i) {
        cell.Show(*data.m_ExchangeConfig[i], std::ranges::count(held, data.m_ExchangeConfig[i]->f_Index) != 0);
    });
    // The id is copied because data belongs to a list that is gone after Fill. The button sends
    // its request even while a material stands at 0/1.
    OnClick(*m_BtnExchange,
        m_life([id = static_cast<u16>(data.m_MergeId)] { ClientBeautify::Singleton().SendMsgBeautifyExchange(id); }));
    const Row<Item_t_beautify_card> merged = Config_t_beautify_card::Singleton().GetConfig(data.m_MergeId);
    // Cleared before the check, so that a merged card without a row doesn't show the picture of an
    // earlier one.
    m_ExchangeImgAsset.Clear();
    if (!merged)
        return;
    m_labelName->SetKey(merged->f_Name);
    m_ExchangeImgAsset.Show(*m_TxIcon, New<ImageAssetItem>(TextureFolders::Str_BeautifyIconFolderName, merged->f_Icon));
}

/* static */ bool UI_ExchangeCtrl::MarkGroups()
{
    const std::vector<u16> held = ClientBeautify::Singleton().unlockedList();
    bool isAnyMarked = false;
    auto& groups = ClientBeautify::Singleton().GetAllMerge();
    for (const auto& entry : groups) {
        ExchangeData& group = groups[entry.first];
        // One held material is enough: with materials 3, 7 and 9 and only 7 held, the group is
        // marked. The loop doesn't stop at the first hit, so flags left by an earlier call are
        // renewed in every group.
        group.m_isExchange = std::ranges::any_of(
            group.m_ExchangeConfig, [&](Row<Item_t_beautify_card> card) { return std::ranges::count(held, card->f_Index) != 0; });
        isAnyMarked |= group.m_isExchange;
    }
    return isAnyMarked;
}

void UI_ExchangeCtrl::Reset(UI_DecorateNewCtrl& cards)
{
    // The listener is added on the first call only; a second one would handle each exchange twice.
    if (!std::exchange(m_decorateCtrl, &cards)) {
        m_CellExchangeList.Make(*m_ItemGrid, *m_exchangeTemplate);
        Messenger::AddListener(ClientBeautify::Str_OnBeautifyExchangeSuc, {this, &UI_ExchangeCtrl::BeautifyExchangeRes});
    }
    Fill();
}

void UI_ExchangeCtrl::Fill()
{
    std::vector<ExchangeData> groups;
    for (const auto& [id, group] : ClientBeautify::Singleton().GetAllMerge())
        if (group.m_isExchange && !ClientBeautify::Singleton().isUnlock(EBeautifySetting::CardMerge, group.m_MergeId))
            groups.push_back(group);
    m_CellExchangeList.Show(groups.size(), [&](UI_CellExchangeItem& cell, int i) { cell.Init(groups[i]); });
    m_nothingLeft->SetActive(groups.empty());
}

void UI_ExchangeCtrl::BeautifyExchangeRes(u16 exchangeID)
{
    // Both redraws read the unlocks, so this one is recorded first. Fill then drops the group from
    // the list.
    ClientBeautify::Singleton().AddUnlockBeautify(EBeautifySetting::CardMerge, exchangeID);
    Fill();
    m_decorateCtrl->ResetCardWidgets();
    UIMessageMgr::ShowMessageTipsById("兑换成功");
}

void UI_VipSettingNewWidget::Reset(PreviewHolder& selfCharacter)
{
    if (!std::exchange(m_selfCharacter, &selfCharacter)) {
        const bool isBoy = ClientPlayer::Singleton().RoleInfo()->RoleSex() == Sex_Type::Boy;
        std::array<std::vector<BeautifyOffer>, std::size(kVipAnimationKinds)> offers;
        for (const Row<Item_t_vip_animation> row : Config_t_vip_animation::Singleton().AllRows()) {
            // f_Type indexes both arrays below, so a type of 3 or more is logged and left out.
            if (row->f_Type >= offers.size()) {
                Log::Error("Unknown vip card type: {0}", row->f_Type);
                continue;
            }
            const VipAnimationKind& kind = kVipAnimationKinds[row->f_Type];
            offers[row->f_Type].push_back(
                {kind.m_setting, row->f_Index, std::string(isBoy ? row->f_MaleName_old : row->f_FemaleName_old),
                    Format(kind.m_folder, isBoy ? "Male" : "Female"), std::string(row->f_Icon), std::string(row->f_Resource),
                    kind.m_list, true, "", "", kind.m_previewGroup});
        }
        AddCards(*m_roomAction, *m_cardTemplate, offers[0]);
        AddCards(*m_danceAction, *m_cardTemplate, offers[1]);
        AddCards(*m_effect, *m_cardTemplate, offers[2]);
    }
    // A pending show action isn't previewed here, because it shares the group of the room action
    // and would replace it.
    PreviewPending(EBeautifySetting::VIPRoomAction, kActionPreview);
    PreviewPending(EBeautifySetting::VIPShowEffect, kEffectPreview);
    m_qvActionCards->Init(selfCharacter);
    if (!m_beautifyTabs)
        return;
    const bool hasExchange = UI_ExchangeCtrl::MarkGroups();
    m_beautifyTabs->SetTagStatus(kExchangeTab, hasExchange);
    // With nothing to exchange, the exchange tab must not stay selected, so the first tab takes
    // over.
    if (!hasExchange && m_beautifyTabs->SelectedIndex() == kExchangeTab)
        m_beautifyTabs->SetSelectedIndex(0);
}

void UI_VipSettingNewWidget::StopPreviews()
{
    // This goes past Select, so the cards keep their selected marks, and the next Reset starts the
    // pending previews again.
    Preview(kActionPreview, nullptr);
    Preview(kEffectPreview, nullptr);
}

void UI_VipSettingNewWidget::Preview(int group, const BeautifyOffer* offer)
{
    // Before the first Reset, or while the holder has no avatar, there is nothing to play on, and
    // the call does nothing.
    const NewPlayer::UIPlayer* avatar = m_selfCharacter ? m_selfCharacter->Preview() : nullptr;
    if (!avatar)
        return;
    if (group == kEffectPreview && offer)
        m_beautyEffect.Show(EffectAssetHelp::Subfolder_Scene, offer->m_resource, *avatar->allRoot);
    else if (group == kEffectPreview)
        m_beautyEffect.Hide();
    else if (offer)
        avatar->model->PlayLoopAnim(offer->m_resource);
    else
        avatar->model->StopAnim();
}

} // namespace Modules::UI
