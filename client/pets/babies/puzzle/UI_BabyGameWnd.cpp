/*
 * Runs a tangram in which seven pieces are moved onto the silhouettes of a figure. Reset shows a
 * laid figure if ClientBaby says the game is finished, and otherwise prepares a random one that
 * waits for BeginGame. Each tap or drag end may settle a piece, and when all silhouettes are
 * covered the game calls m_onSucceed. The window then reports the figure to ClientBaby. Success
 * resets the window and shows the rewards, while a failure brings up the claim button to try
 * again.
 */
#include "client/pets/babies/puzzle/UI_BabyGameWnd.h"

#include "client/config/pets/BabyTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/home/UI_BabyStarDetailWnd.h"
#include "client/role/clock/NewDay.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Random.h"

namespace Modules::UI {

COMPONENT(UI_SevenPieceGame)
WINDOW(UI_BabyGameWnd, ui_baby_game, ui_baby_house)

// ---- The tangram

/* static */ PiecePose UI_SevenPieceGame::PoseOf(const Item_t_baby_seven_piece_puzzle& figure, UI_SevenPieceItem::Piece piece)
{
    // The piece's enum value is the index here, so the enum has to start at 0 and keep the order
    // of the columns.
    const Cell* poses[] = {
        &figure.f_Pos1, &figure.f_Pos2, &figure.f_Pos3, &figure.f_Pos4, &figure.f_Pos5, &figure.f_Pos6, &figure.f_Pos7};
    FieldReader pose(*poses[static_cast<std::size_t>(piece)]);
    // Braces evaluate from left to right, which keeps the three reads in the order of the field.
    // Arguments in parentheses would not guarantee that.
    return {pose.Next<float>(), pose.Next<float>(), pose.Next<float>()};
}

void UI_SevenPieceGame::Reset()
{
    m_objMask->SetActive(false);
    m_objMap->SetActive(false);
    for (int i = 0; i < m_pieces.size(); ++i) {
        m_pieces[i].m_onClick = {this, &UI_SevenPieceGame::OnClick};
        m_pieces[i].m_onDragEnd = {this, &UI_SevenPieceGame::OnDragEnd};
        // Pieces cannot be touched until BeginGame turns the colliders on again.
        m_pieces[i].SetEnableCollider(false);
    }
    if (ClientBaby::Singleton().GameFinished())
        SetGameFinishedState();
    else
        PrepareGame();
}

void UI_SevenPieceGame::SetGameFinishedState()
{
    const auto& figures = Config_t_baby_seven_piece_puzzle::Singleton().Array;
    const std::size_t laid = ClientBaby::Singleton().GameID();
    // An index beyond the table falls back to the first figure: with 10 figures, 10 shows figure
    // 0. An empty table makes at() throw.
    const Item_t_baby_seven_piece_puzzle& figure = figures.at(laid < figures.size() ? laid : 0);
    m_parentPieces->SetLocalPosition(Vec3(0));
    for (int i = 0; i < m_pieces.size(); ++i)
        m_pieces[i].SetLocalization(PoseOf(figure, m_pieces[i].m_piece));
}

void UI_SevenPieceGame::PrepareGame()
{
    const auto& figures = Config_t_baby_seven_piece_puzzle::Singleton().Array;
    // The id of a game is the index of its row in this table. SetGameFinishedState uses
    // ClientBaby's GameID in the same way, so reordering the rows changes which figure an id
    // means.
    m_gameID = Random::Range(0, static_cast<i32>(figures.size()));
    const Item_t_baby_seven_piece_puzzle& figure = figures.at(static_cast<std::size_t>(m_gameID));
    m_parentPieces->SetLocalPosition(Vec3(0));
    m_objMap->SetLocalPosition(Vec3(0));
    // Clearing the list only drops the references. The old silhouettes have to be destroyed first,
    // or they would stay on the map under the new figure.
    for (const Ref<UI_SevenPieceItem>& silhouette : m_mapPieces)
        silhouette->Destroy();
    m_mapPieces.clear();
    for (int i = 0; i < m_pieces.size(); ++i) {
        const UI_SevenPieceItem& piece = m_pieces[i];
        m_pieces[i].SetLocalization(UI_SevenPieceItem::GetOriginPos(piece.m_piece));
        // The silhouette is a copy of the piece, put where the piece belongs in the figure. It
        // stays unseen at first, because Reset has hidden m_objMap.
        m_mapPieces.emplace_back(&piece.CopyAMapPiece(*m_objMap))->SetLocalization(PoseOf(figure, piece.m_piece));
    }
}

void UI_SevenPieceGame::BeginGame()
{
    // Callers have to check first, as OnClickBeginGame does.
    if (ClientBaby::Singleton().GameFinished())
        throw std::logic_error("Game is finished.");
    m_objMap->SetActive(true);
    m_animBeginGame->Show();
    for (int i = 0; i < m_pieces.size(); ++i) {
        m_pieces[i].SetLocalization(UI_SevenPieceItem::GetPos_LittleOffsetToOrigin(m_pieces[i].m_piece));
        m_pieces[i].SetEnableCollider(true);
    }
}

void UI_SevenPieceGame::OnClick(UI_SevenPieceItem* piece)
{
    // Comparing addresses selects the tapped piece and deselects the others in one pass.
    for (int i = 0; i < m_pieces.size(); ++i)
        m_pieces[i].SetSelected(&m_pieces[i] == piece);
    m_objMask->SetActive(true);
    IsReached(*piece);
}

void UI_SevenPieceGame::OnDragEnd(UI_SevenPieceItem* piece)
{
    if (piece->Selected())
        IsReached(*piece);
}

void UI_SevenPieceGame::IsReached(UI_SevenPieceItem& piece)
{
    // The piece is tried against all silhouettes, not just the one copied from it, and the first
    // that CloseToTarget accepts is taken. If there is none, the piece stays where it was left.
    const auto target =
        std::ranges::find_if(m_mapPieces, [&](const auto& silhouette) { return piece.CloseToTarget(*silhouette); });
    if (target == m_mapPieces.end())
        return;
    piece.Reached(**target);
    // The silhouettes are counted, not the pieces, so Reached has to mark its target before this
    // test. With six of seven covered nothing happens yet.
    const auto isPlaced = [](const auto& silhouette) { return silhouette->CurrentStage() == UI_SevenPieceItem::Stage::Reached; };
    if (std::ranges::all_of(m_mapPieces, isPlaced))
        m_onSucceed();
}

// ---- The window

/* static */ void UI_BabyGameWnd::Create() { UIManager::Open(UIFlag::ui_baby_game); }

void UI_BabyGameWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    engine::OnClick(*m_buttonClose, {this, &UI_BabyGameWnd::Close});
    engine::OnClick(*m_buttonBeginGame, {this, &UI_BabyGameWnd::OnClickBeginGame});
    // The claim button runs the same method as a solved puzzle, and so sends the same report
    // again.
    engine::OnClick(*m_buttonClaim, {this, &UI_BabyGameWnd::OnGameSucceed});
    engine::OnClick(*m_btnRewardsPreview, [] { UI_BabyRewardsPreviewWnd::Create(); });
    m_game->m_onSucceed = {this, &UI_BabyGameWnd::OnGameSucceed};
}

void UI_BabyGameWnd::RegisterMessage()
{
    Messenger::AddListener(OnNewDay, m_shown([this] {
        // The tip stands for the result of the last ResetWnd. A puzzle that is prepared but not
        // begun is left alone as well.
        if (m_tipGameFinished->ActiveSelf()) // A game that has begun goes on, and counts for the new day.
            ResetWnd();
    }));
}

void UI_BabyGameWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ResetWnd();
}

void UI_BabyGameWnd::ResetWnd()
{
    const bool isFinished = ClientBaby::Singleton().GameFinished();
    m_buttonBeginGame->SetActive(!isFinished);
    m_buttonClaim->SetActive(false);
    m_tipGameFinished->SetActive(isFinished);
    m_game->Reset();
}

void UI_BabyGameWnd::OnClickBeginGame()
{
    if (ClientBaby::Singleton().GameFinished())
        return ResetWnd(); // The server has told of another game meanwhile.
    m_game->BeginGame();
    m_buttonBeginGame->SetActive(false);
}

void UI_BabyGameWnd::OnGameSucceed()
{
    const auto onReply = [this](u32 code, const std::vector<RewardItemElem>& rewards) {
        // On failure the pieces stay as they are laid and m_gameID is unchanged, so the claim
        // button can repeat the report. On success the button goes away before the window is
        // reset.
        m_buttonClaim->SetActive(code != 0);
        if (code != 0)
            return TellCode(code, Tell::Box);
        ResetWnd();
        UI_ItemRewardWnd::Create(rewards);
    };
    ClientBaby::Singleton().OnGameFinished(static_cast<u32>(m_game->GameID()), m_shown(onReply));
}

} // namespace Modules::UI
