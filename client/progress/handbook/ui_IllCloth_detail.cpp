/*
 * Shows one suit with its stages, pieces, preview and rewards. OnShowWnd loads the stages of the
 * entry that Create passed and calls Choose, which sets the index that Current() reads and redraws
 * the page. A claim redraws the pieces and, through ShowPieces, the button of the suit reward.
 * That reward has a path of its own: the button opens a reward window, and a message later shows
 * what was received and refreshes the button.
 */
#include "client/progress/handbook/ui_IllCloth_detail.h"

#include "client/config/items/ItemTables.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/handbook/UI_IllPrevious.h"
#include "client/progress/handbook/UI_IllRewardPrevious.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/OwnSex.h"
#include "client/room/lobby/StarSigns.h"
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_IllCloth_Copoment)
WINDOW(ui_IllCloth_detail, ui_illcloth_detail, ui_illustration)

// ---- A piece

void UI_IllCloth_Copoment::Awake()
{
    OnClick(Object(), m_life([this] {
        // The same cell also serves as an empty place, where the pointer is null and a tap does
        // nothing.
        if (m_currItemData)
            UIManager::Open(UIFlag::ui_item_info, {.data = m_currItemData});
    }));
}

void UI_IllCloth_Copoment::ShowUI(const Shared<ClientItemData>& item, bool forceCollected)
{
    m_currItemData = item;
    bgSprite->SetSprite("bg_7");
    m_icon.Show(*IconTexture, ItemPicture(item->ConfigData()));
    Name->SetText(item->ConfigData()->f_Name());
    // A piece is marked as missing only if the player has none and forceCollected is false. The
    // flag keeps the pieces of a claimed suit unmarked even at a count of 0.
    UnGetTrans->SetActive(!forceCollected && ClientItem::Singleton().GetItemAllCount(item->ItemID()) == 0);
}

// Resets what ShowUI sets, since a cell that held a piece in one stage can be an empty place in
// the next.
void UI_IllCloth_Copoment::ShowEmpty()
{
    m_currItemData = nullptr;
    bgSprite->SetSprite("bg_6");
    m_icon.Clear();
    Name->SetText({});
    UnGetTrans->SetActive(false);
}

// ---- The window

/* static */ void ui_IllCloth_detail::Create(const Row<Collection::Entry>& entry)
{
    UIManager::Open(UIFlag::ui_illcloth_detail, {.data = entry});
}

void ui_IllCloth_detail::InitWndOnAwake()
{
    m_clothCopomentArray.Make(*m_pieceGrid, *m_piece);
    OnClick(*BtnBack, {this, &ui_IllCloth_detail::Close});
    OnClick(*BtnPrevious, m_life([this] { UI_IllPrevious::Create(Current()); }));
    OnClick(*BtnLover, m_life([this] { UI_LoversClothsShowWnd::CreateUI(m_loversShowIndex); }));
    BtnGetSuiteReward->OnClick({this, &ui_IllCloth_detail::OpenSuitReward});
    m_stages->onChooseHandle.Set({this, &ui_IllCloth_detail::Choose});
    // ShowPieces asks for the claim state again, so a claim can lift the marks on missing pieces
    // and update the suit reward in one go.
    m_claim->m_onClaimed.Set({this, &ui_IllCloth_detail::ShowPieces});
}

void ui_IllCloth_detail::RegisterMessage()
{
    Messenger::AddListener(ClientHandbook::Str_HandBookAdditionalReward, {m_shown, this, &ui_IllCloth_detail::OnSuitReward});
}

void ui_IllCloth_detail::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const Row<Collection::Entry>* entry = wndData.Get<Row<Collection::Entry>>();
    if (!entry)
        return Close();
    m_rows = Collection::StagesOf(*entry);
    for (int stage = 0; stage < std::ssize(m_rows.m_rows); ++stage)
        m_stages->SetTagStatus(stage, bool(m_rows.m_rows[static_cast<std::size_t>(stage)]));
    // Taken from the entry that was opened, so it stays the same while the player switches stages.
    // 0 means there is no such look, and the button is hidden.
    m_loversShowIndex = Collection::LoversLookOf(Collection::PiecesOf(**entry, OwnSex()));
    BtnLover->SetActive(m_loversShowIndex != 0);
    // Has to come before IsStarCloth, which reads the row at m_curClothType. Until then the index
    // may be left from an earlier showing.
    Choose(m_rows.m_given);
    ConstellationsTrans->SetActive(IsStarCloth());
    if (IsStarCloth())
        m_sign.Show(*m_signTexture, StarSignPicture((*entry)->f_Constellation));
}

void ui_IllCloth_detail::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    textureCtrl->Clear();
    m_sign.Clear();
}

void ui_IllCloth_detail::Choose(int stage)
{
    // Set first, because Current() in the lines below depends on it.
    m_curClothType = stage;
    m_stages->SetSelectedIndex(stage);
    Name->SetText(Collection::NameOf(*Current(), OwnSex()));
    m_claim->Show(Current());
    ShowPieces();
    PreviewHolder::Look look = PreviewHolder::Look::Dummy(OwnSex(), Collection::PiecesOf(*Current(), OwnSex()));
    look.isPlayCostumsAnim = true;
    textureCtrl->Show(look);
}

void ui_IllCloth_detail::ShowPieces()
{
    // The grid never has fewer places than this: 6 pieces give 6 filled and 3 empty ones, while 11
    // pieces give 11 places and no empty one.
    constexpr std::size_t kPlaces = 9;
    const auto& pieces = OwnSex() == Sex_Type::Boy ? Current()->MaleComposeList() : Current()->FeMaleComposeList();
    const bool isCollected = Collection::IsClaimed(*Current()) || Collection::IsLaterClaimed(*Current());
    m_clothCopomentArray.Show(std::max(kPlaces, pieces.size()), [&](UI_IllCloth_Copoment& place, int i) {
        if (const auto piece = static_cast<std::size_t>(i); piece < pieces.size())
            place.ShowUI(pieces[piece], isCollected);
        else
            place.ShowEmpty();
    });
    RefreshSuitReward();
}

/// The last stage of a star sign's suit has a reward of its own.
void ui_IllCloth_detail::RefreshSuitReward()
{
    const bool hasReward = IsStarCloth() && Current() == Last();
    BtnGetSuiteReward->Object().SetActive(hasReward);
    if (!hasReward)
        return;
    // The list is searched for the ID of the last stage, the same ID that OpenSuitReward passes
    // on.
    const bool isClaimed =
        std::ranges::count(ClientHandbook::Singleton().HasGotAdditionalHandBookList, Last()->f_IllustratedHandbookID) != 0;
    BtnGetSuiteReward->SetOn(!isClaimed);
    GetSuiteRewardLabel->SetKey(isClaimed ? "已领取套装奖励" : "领取套装奖励");
}

void ui_IllCloth_detail::OpenSuitReward()
{
    // The coins of the last stage have to be claimed first. If they aren't, the player gets a tip
    // and the window still opens, but in the state UnCanGet, so the reward can be looked at.
    const bool hasCoins = Collection::IsClaimed(*Last());
    if (!hasCoins)
        TellKey("请先领取密钥币奖励", Tell::Tip);
    UI_IllRewardPrevious::Create({Last()->f_IllustratedHandbookID, std::string(Last()->f_ConstellationBadge),
        hasCoins ? IllRewardState::CanGet : IllRewardState::UnCanGet, true});
}

void ui_IllCloth_detail::OnSuitReward()
{
    UI_ItemRewardWnd::Create(TableText::ParseRewardItems(Last()->f_ConstellationBadge));
    // Reads the list of claimed suits again, so that the button can change to its claimed look.
    RefreshSuitReward();
}

} // namespace Modules::UI
