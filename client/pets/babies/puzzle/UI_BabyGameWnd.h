#pragma once
#include "client/pets/babies/puzzle/UI_SevenPieceItem.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// The tangram itself: seven pieces, and the silhouettes of the figure that they shall make.
class UI_SevenPieceGame : public UI_BaseWidget {
    WIDGET(SceneObject, m_parentPieces);
    WIDGETS(UI_SevenPieceItem, m_pieces, 7);
    WIDGET(SceneObject, m_objMap); // Holds the silhouettes.
    WIDGET(BackAndForthWindow, m_animBeginGame); // Brings the figure in.
    WIDGET(SceneObject, m_objMask); // Shows how to turn a piece, once one has been touched.

public:
    Callback<> m_onSucceed;

    /// Shows the figure of the day if it is done, and else a new one to lay.
    void Reset();
    void BeginGame();
    int GameID() const { return m_gameID; } // The figure's row, counted from 0.

    static PiecePose PoseOf(const Item_t_baby_seven_piece_puzzle& figure, UI_SevenPieceItem::Piece piece);

private:
    void SetGameFinishedState();
    void PrepareGame();
    void OnClick(UI_SevenPieceItem* piece);
    void OnDragEnd(UI_SevenPieceItem* piece);
    void IsReached(UI_SevenPieceItem& piece);

    std::vector<Ref<UI_SevenPieceItem>> m_mapPieces;
    int m_gameID = 0;
};

/// The babies' game of the day. It is rewarded once a day.
class UI_BabyGameWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_buttonClose);
    WIDGET(SceneObject, m_buttonBeginGame);
    WIDGET(SceneObject, m_buttonClaim); // The server has refused the reward of the figure that lies there.
    WIDGET(SceneObject, m_btnRewardsPreview);
    WIDGET(SceneObject, m_tipGameFinished);
    WIDGET(UI_SevenPieceGame, m_game);

public:
    static void Create();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ResetWnd();
    void OnClickBeginGame();
    void OnGameSucceed();
};

} // namespace Modules::UI
