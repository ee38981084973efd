#pragma once
#include "client/pets/babies/puzzle/UI_SevenPieceItem.h"

namespace Modules::UI {

/// The figures that the puzzle editor keeps in a text file. A line is a figure, and has the columns f_Pos1 to f_Pos7 of
/// t_baby_seven_piece_puzzle, each followed by a tab.
struct PuzzleFigures {
    using Figure = std::array<PiecePose, UI_SevenPieceItem::kCount>;

    std::vector<Figure> m_lines;

    /// Empty lines are skipped. A line that is no figure is an error, so that a broken file is not saved over.
    static PuzzleFigures Read(std::string_view text);
    std::string Text() const;
};

} // namespace Modules::UI
