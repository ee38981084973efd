/*
 * Shows one jigsaw at a time, with its picture, the outfit it rewards and the covers over its
 * cells. OnShowWnd first asks ClientWorld for the player's progress, and the answer starts Reset,
 * which sets the index before the parts are drawn from PuzzleConfig. A tap on a cover spends a
 * piece from the bag through the server, after which the covers are counted again. Changes in the
 * bag redraw the cells as well, since they decide which pieces are at hand.
 */
#include "client/progress/travel/jigsaw/UI_FashionPuzzleWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/scene/Named.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

WINDOW(UI_FashionPuzzleWnd, ui_fashion_puzzle, ui_travel_world)

/* static */ void UI_FashionPuzzleWnd::Create() { UIManager::Open(UIFlag::ui_fashion_puzzle); }

void UI_FashionPuzzleWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_FashionPuzzleWnd::Close});
    m_btnArrowLeft->OnClick({this, &UI_FashionPuzzleWnd::OnClickArrowLeft});
    m_btnArrowRight->OnClick({this, &UI_FashionPuzzleWnd::OnClickArrowRight});
    m_btnUnlock->OnClick({this, &UI_FashionPuzzleWnd::OnClickUnlock});
    m_cells.Make(*m_gridCells, *m_objCell);
}

void UI_FashionPuzzleWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The bag listener is added only after the progress has arrived and the first jigsaw is drawn,
    // so it cannot draw cells from progress not yet received.
    ClientWorld::Singleton().GetPuzzleInfo(m_shown([this] {
        Reset(0);
        Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_FashionPuzzleWnd::ShowCells});
    }));
}

void UI_FashionPuzzleWnd::SetPuzzleIndex(int value)
{
    const int count = static_cast<int>(Config_t_world_jigsaw::Singleton().Array.size());
    // The index wraps at both ends: with 4 jigsaws, -1 becomes 3 and 4 becomes 0.
    m_puzzleIndex = value < 0 ? count - 1 : value >= count ? 0 : value;
}

const Item_t_world_jigsaw& UI_FashionPuzzleWnd::PuzzleConfig() const
{
    const auto& rows = Config_t_world_jigsaw::Singleton().Array;
    // cmp_greater_equal compares by true value, so a negative index is not taken for a huge one
    // and needs its own test. An empty table also ends here, as index 0 is not below size 0.
    if (std::cmp_greater_equal(m_puzzleIndex, rows.size()) || m_puzzleIndex < 0)
        throw std::out_of_range(Format("puzzle config is null, index: {0}", m_puzzleIndex));
    return rows[static_cast<std::size_t>(m_puzzleIndex)];
}

void UI_FashionPuzzleWnd::Reset(int index)
{
    // This must come first, since the steps below read the jigsaw through the index.
    SetPuzzleIndex(index);
    const Item_t_world_jigsaw& puzzle = PuzzleConfig();
    m_labelPuzzleName->SetText(puzzle.f_JigsawName());
    ShowOutfit();
    ShowCells();
    ShowLockState();
    // The picture comes last, so a jigsaw without a picture name still gets its name, outfit,
    // cells and lock state.
    if (std::string_view(puzzle.f_JigsawRes).empty())
        return Log::Error("string.IsNullOrEmpty(textureName), puzzle id: {0}", puzzle.f_JigsawID);
    m_picture.Show(*m_texturePuzzle, New<ImageAssetItem>(TextureFolders::ActivityBg, puzzle.f_JigsawRes));
}

void UI_FashionPuzzleWnd::OnClickArrowLeft() { Reset(m_puzzleIndex - 1); }
void UI_FashionPuzzleWnd::OnClickArrowRight() { Reset(m_puzzleIndex + 1); }

void UI_FashionPuzzleWnd::OnClickUnlock()
{
    // The flag and the button change only when the answer arrives, not at the tap.
    ClientWorld::Singleton().LockPuzzle(PuzzleConfig().f_JigsawID, {m_shown, this, &UI_FashionPuzzleWnd::ShowLockState});
}

void UI_FashionPuzzleWnd::ShowLockState()
{
    // Only one id is compared, so the flag belongs to the jigsaw that ClientWorld holds as locked,
    // and the others show the button.
    const bool isLocked = PuzzleConfig().f_JigsawID == ClientWorld::Singleton().m_lockPuzzleID;
    m_objLockedFlag->SetActive(isLocked);
    m_btnUnlock->Object().SetActive(!isLocked);
}

void UI_FashionPuzzleWnd::ShowOutfit()
{
    const Item_t_world_jigsaw& puzzle = PuzzleConfig();
    const auto sex = static_cast<u32>(ClientPlayer::Singleton().RoleInfo()->RoleSex());
    std::vector<u32> outfit;
    // A sex of 0 takes the outfit from f_MReward and another value takes it from f_FReward. Only
    // the item ids are needed to dress the figure.
    for (const TableText::RewardItem& piece : TableText::ParseRewards(sex != 0 ? puzzle.f_FReward : puzzle.f_MReward))
        outfit.push_back(piece.ItemID);
    m_characterRenderer->Show(sex, std::move(outfit));
}

// ---- The cells

void UI_FashionPuzzleWnd::ShowCells()
{
    int open = 0;
    m_cells.Show(CellCount, [&](SceneObject& cell, int index) {
        ResetCell(cell, index);
        // ResetCell switches off the cover of an open cell, so a cell that is inactive afterwards
        // counts as open. With 4 covers gone, the label starts with 4.
        open += !cell.ActiveSelf();
    });
    m_labelProgress->SetText(Format("{0}/{1}", open, CellCount));
}

void UI_FashionPuzzleWnd::ResetCell(SceneObject& cell, int index)
{
    const u32 puzzle = PuzzleConfig().f_JigsawID;
    const bool isOpen = ClientWorld::Singleton().IsOpen(puzzle, static_cast<u32>(index));
    // The cover is set both ways because the same cells serve each jigsaw, and one hidden for the
    // last jigsaw may be needed again.
    cell.SetActive(!isOpen);
    if (isOpen)
        return;
    const auto& pieces = Config_t_world_jigsaw_piece::Singleton().Array;
    const auto piece = std::ranges::find_if(pieces, [&](const Item_t_world_jigsaw_piece& row) {
        // Piece numbers are compared directly with the cell's index, so they count from 0 within
        // their jigsaw.
        return row.f_RelationJigsawID == puzzle && std::cmp_equal(row.f_PieceID, index);
    });
    if (piece == pieces.end())
        return Log::Error("The jigsaw {0} has no piece {1}, so its cell cannot be opened.", puzzle, index);
    SceneObject& flower = Named(cell, "Flower");
    const bool isAtHand = ClientItem::Singleton().GetItemAllCount(piece->f_RelationItemID) > 0;
    flower.SetActive(isAtHand);
    if (isAtHand)
        flower.Get<TweenScale>()->PlayForward();
    // The tap is taken even without the piece at hand, because OnClickCell then tells the player
    // what is missing. The handler keeps a pointer to the row, so the table must stay in place
    // while it is in use.
    engine::OnClick(cell, m_shown([this, row = &*piece] { OnClickCell(*row); }));
}

void UI_FashionPuzzleWnd::OnClickCell(const Item_t_world_jigsaw_piece& piece)
{
    // The bag is asked again at the tap, as it may have changed since the cell was drawn.
    if (ClientItem::Singleton().GetItemAllCount(piece.f_RelationItemID) > 0)
        return ClientWorld::Singleton().LightPuzzleCell(
            piece.f_RelationJigsawID, piece.f_PieceID, m_shown([this](const std::vector<RewardItemElem>& rewards) {
                // The cells are redrawn before the reward window opens, so the board behind it is
                // already up to date.
                ShowCells();
                UI_ItemRewardWnd::Create(rewards);
            }));
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(piece.f_RelationItemID);
    // If the item has no row, the message still appears, with an empty name.
    UIMessageMgr::ShowMessageTipsById(Format(Localization::Get("您没有 {0}"), item ? item->f_Name() : std::string()));
}

} // namespace Modules::UI
