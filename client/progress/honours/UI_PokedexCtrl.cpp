/*
 * Shows the groups of suits and, behind each, its suits page by page with figure, pieces and
 * reward. A tap on a group first selects the list in HonorPokedex and then broadcasts; ShowGroup
 * hears this, sets the pager and shows the first page. GoBack uses the same event to return. The
 * suits of a page are filled in by a task held in m_page, and ClearItemInfo ends that task before
 * the cells are used for anything else.
 */
#include "client/progress/honours/UI_PokedexCtrl.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/items/ItemTables.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/preview/CloseView.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/handbook/HandbookTables.h"
#include "client/progress/handbook/UI_Illustration.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_PokedexItemCtrl)
COMPONENT(PokedexClothItemCtrl)
COMPONENT(UI_PokedexItemInfoCtrl)
COMPONENT(UI_PokedexCtrl)

// ---- A group

void UI_PokedexItemCtrl::ShowUI(ePokedexType group)
{
    m_pokedexType = group;
    m_picture.Show(*itemTex, New<ImageAssetItem>(UIManager::Str_PokedexIcon, Format("pokedex_{0}", static_cast<int>(group))));
    nameLbl->SetKey(Format("pokedex_{0}", group));
    RefreshSchedule();
}

void UI_PokedexItemCtrl::RefreshSchedule()
{
    const std::optional<i32> share = HonorPokedex::OwnShare(m_pokedexType);
    // Without a share, the label and the dot keep what they showed before.
    if (!share)
        return;
    valLbl->SetText(Format("{0}%", *share));
    m_redDot->SetActive(HonorPokedex::CheckPokedexOver(m_pokedexType));
}

// ---- A piece

void PokedexClothItemCtrl::ShowUI(u32 itemID, u32 suitID)
{
    const bool isCollected = ClientHandbook::Singleton().GetPokedexClothCountById(itemID, suitID) > 0;
    const Color tint = isCollected ? Color(1) : Color(0.35f, 0.35f, 0.42f, 1);
    m_icon.Show(*iconTex, ItemPicture(Config_t_item::Singleton().GetConfig(itemID)));
    iconTex->SetColor(tint);
    iconBG->SetColor(tint);
    // Cells are filled anew for other suits, so the click is bound each time with the current
    // item.
    OnClick(Object(), m_life([itemID] { UI_ItemInfoWnd::Create(itemID); }));
}

// ---- A suit

void UI_PokedexItemInfoCtrl::ShowUI(const Item_t_pokedex& suit)
{
    constexpr std::string_view kPoses[] = {AnimationDefine::tujian_0, AnimationDefine::tujian_1, AnimationDefine::tujian_2,
        AnimationDefine::tujian_3, AnimationDefine::tujian_4};
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    const bool isBoy = role.RoleSex() == Sex_Type::Boy;
    // The sex of the player's role picks both the piece list and the name. A list such as
    // "11|12|13" gives three pieces.
    const std::vector<u32> pieces = ReadNumbers<u32>(isBoy ? suit.f_MaleEquipList : suit.f_FemaleEquipList, "|");
    suitNameLbl->SetText(isBoy ? suit.f_MalePokedexName() : suit.f_FemalePokedexName());
    characterCtrl->Show(PreviewHolder::Look::Of(role.ModelID(), pieces), m_life([this] {
        Messenger::Broadcast(MessengerEventDef::RefreshPokedexDetailedBtnState, this);
        ViewClosely(*characterCtrl);
    }));
    // The type is the index of the pose. A type of 5 or more has no entry in the array, so no pose
    // is played.
    if (suit.f_PokedexType < std::size(kPoses))
        characterCtrl->Play(kPoses[suit.f_PokedexType], true);
    // The same control shows one suit after another, so its cells are made only at the first.
    if (!m_clothBtnArray.IsMade())
        m_clothBtnArray.Make(*m_pieceGrid, *m_piece);
    m_clothBtnArray.Show(pieces.size(),
        [&](PokedexClothItemCtrl& cell, int i) { cell.ShowUI(pieces[static_cast<std::size_t>(i)], suit.f_PokedexID); });

    const ClientHandbook& handbook = ClientHandbook::Singleton();
    const bool canClaim = handbook.CheckIsCanPokedexRewardById(suit.f_PokedexID);
    // A claimable reward replaces the count. Otherwise three collected pieces of five read "3/5".
    cpValLbl->SetText(canClaim ? Localization::Get("CanGetPokedexReward")
                               : Format("{0}/{1}", handbook.GetSuitCountByID(suit.f_PokedexID), pieces.size()));
    gotRewardSpr->SetActive(handbook.CheckIsGotPokedexRewardById(suit.f_PokedexID));
    m_reward->ShowBySex(suit.f_RewardMale, suit.f_RewardFemale);
    // The effect of the suit shown before must go first, since this one may have nothing to claim.
    m_canClaim.Clear();
    if (canClaim)
        m_canClaim.Show(EffectAssetHelp::Subfolder_UI, EffectNameDefine::Pokedex_CanGetReward, *effectRoot);
    // A tap leads to the handbook only while the reward can be claimed. The state is captured by
    // value and is renewed at the next ShowUI.
    OnClick(*m_rewardRow, m_life([canClaim] {
        if (canClaim)
            UI_Illustration::Create();
    }));
    Object().SetActive(true);
}

void UI_PokedexItemInfoCtrl::HideUI()
{
    characterCtrl->Clear();
    m_canClaim.Clear();
    Object().SetActive(false);
}

// ---- The panel

void UI_PokedexCtrl::Awake()
{
    for (int i = 0; i < kGroups; ++i) {
        const auto group = static_cast<ePokedexType>(i);
        OnClick(pokedexItemArray[i].Object(), m_life([group] {
            // The list must be selected before the broadcast, because ShowGroup counts its suits
            // to set the pages.
            HonorPokedex::Singleton().RefreshCurrPokdexListByType(group);
            Messenger::Broadcast(MessengerEventDef::RefreshPokedexDetailedInfoState, true, group);
        }));
    }
    Messenger::AddListener(MessengerEventDef::RefreshPokedexDetailedInfoState, {this, &UI_PokedexCtrl::ShowGroup});
    m_pager.Bind({.m_previous = m_previousSuits.Get(), .m_next = m_nextSuits.Get(), .m_swipeArea = pokedexNode.Get()});
    m_pager.m_onPage.Set({this, &UI_PokedexCtrl::ShowItemByBeginIndex});
    Messenger::AddListener(MessengerEventDef::RefreshPodexItemSchedule, m_life([this] {
        for (int i = 0; i < kGroups; ++i)
            pokedexItemArray[i].RefreshSchedule();
    }));
}

void UI_PokedexCtrl::OnEnable()
{
    // OnDisable clears the figures but keeps the group and the page, so both can be restored here.
    if (m_currShowPokedex != ePokedexType::None) // Another page lay above these suits.
        return ShowItemByBeginIndex(m_pager.Page());
    ClearItemInfo();
    pokedexNode->SetActive(false);
    pokedexRunner->SetActive(true);
    for (int i = 0; i < kGroups; ++i)
        pokedexItemArray[i].ShowUI(static_cast<ePokedexType>(i));
}

bool UI_PokedexCtrl::GoBack()
{
    if (!pokedexNode->ActiveSelf())
        return false;
    // The group is only there to fill the event's second value; ShowGroup does not read it when
    // closing.
    Messenger::Broadcast(MessengerEventDef::RefreshPokedexDetailedInfoState, false, ePokedexType::XGGY);
    return true;
}

void UI_PokedexCtrl::ShowGroup(bool isOpen, ePokedexType group)
{
    // This must be set before the call of OnEnable, which would otherwise take the old group for
    // one to restore.
    m_currShowPokedex = isOpen ? group : ePokedexType::None;
    if (!isOpen)
        return OnEnable();
    pokedexRunner->SetActive(false);
    pokedexNode->SetActive(true);
    const auto suits = static_cast<int>(HonorPokedex::Singleton().CurrPokdexList().size());
    // Rounds up, so that a last page may be partly filled: 7 suits give (7 + 2) / 3 = 3 pages, and
    // 6 give 2.
    m_pager.SetPages((suits + kSuitsOnPage - 1) / kSuitsOnPage, 0);
    ShowItemByBeginIndex(0);
}

void UI_PokedexCtrl::ShowItemByBeginIndex(int page)
{
    const std::vector<int> claimable = HonorPokedex::GetCanGetPokedexPages(m_currShowPokedex); // From 1.
    // The claimable pages count from 1 but page counts from 0, hence the + 1. On page 1, claimable
    // pages 1 and 3 light both dots, while page 2 alone lights neither, as it is the one in view.
    m_previousDot->SetActive(std::ranges::any_of(claimable, [&](int other) { return other < page + 1; }));
    m_nextDot->SetActive(std::ranges::any_of(claimable, [&](int other) { return other > page + 1; }));
    ClearItemInfo();
    m_page.Run(ShowCurrPokedexInfo(page));
}

/// One figure loads after the other.
Task<> UI_PokedexCtrl::ShowCurrPokedexInfo(int page)
{
    const Rows<Item_t_pokedex> suits = HonorPokedex::Singleton().CurrPokdexList();
    for (int i = 0; i < kSuitsOnPage; ++i) {
        const auto place = static_cast<std::size_t>(page * kSuitsOnPage + i);
        // With 7 suits, page 2 shows place 6 and stops at place 7. The cells left over stay
        // hidden, as ClearItemInfo has hidden them all before.
        if (place >= suits.size())
            co_return;
        m_suits[i].ShowUI(*suits[place]);
        // The next suit waits until this figure is no longer busy. The page can change during the
        // wait, which is why the task runs under m_page.
        co_await Until([&] { return !m_suits[i].IsBusy(); });
    }
}

void UI_PokedexCtrl::ClearItemInfo()
{
    // The task ends before the cells are hidden, or it could go on and show a suit of the old page
    // again.
    m_page.End();
    for (int i = 0; i < kSuitsOnPage; ++i)
        m_suits[i].HideUI();
}

} // namespace Modules::UI
