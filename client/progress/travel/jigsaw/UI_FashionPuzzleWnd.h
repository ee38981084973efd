#pragma once
#include "client/figures/preview/controls/UI_CharacterRenderer.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_world_jigsaw;
struct Item_t_world_jigsaw_piece;

namespace Modules::UI {

/// The fashion jigsaws. Each is a picture below 25 closed cells, and the outfit that it brings stands beside it. A cell opens
/// for the piece that belongs to it.
class UI_FashionPuzzleWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_texturePuzzle);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnArrowLeft);
    WIDGET(UIButton, m_btnArrowRight);
    WIDGET(SceneObject, m_objLockedFlag);
    WIDGET(UIButton, m_btnUnlock);
    WIDGET(UI_CharacterRenderer, m_characterRenderer);
    WIDGET(SceneObject, m_objCell);
    WIDGET(SceneObject, m_gridCells);
    WIDGET(UILabel, m_labelPuzzleName);
    WIDGET(UILabel, m_labelProgress);

public:
    static constexpr int CellCount = 25;

    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

    int PuzzleIndex() const { return m_puzzleIndex; }
    void SetPuzzleIndex(int value); // It wraps around the table.
    const Item_t_world_jigsaw& PuzzleConfig() const;
    void Reset(int index);
    void OnClickArrowLeft();
    void OnClickArrowRight();
    void OnClickUnlock();

private:
    void ShowOutfit();
    void ShowCells();
    void ResetCell(SceneObject& cell, int index);
    void ShowLockState();
    void OnClickCell(const Item_t_world_jigsaw_piece& piece);

    int m_puzzleIndex = 0;
    ImageSlot m_picture;
    CellList<SceneObject> m_cells;
};

} // namespace Modules::UI
