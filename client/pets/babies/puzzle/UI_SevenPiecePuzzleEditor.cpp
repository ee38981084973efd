/*
 * Lets an author lay the seven pieces by hand and keep their poses in a text file. m_text holds
 * the figures in memory and m_index the one on view; ResetPiece copies that figure to the pieces,
 * and Laid reads the pieces back. A changed layout reaches m_text and the file through
 * OnClickSave, so leafing with Turn drops unsaved moves.
 */
#include "client/pets/babies/puzzle/PuzzleFigures.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

AUTHORING_TOOL(puzzle, "ui_baby_house@puzzle_editor")

/// The authors' aid for the figures of the babies' tangram. The game never opens it. It keeps the figures in the data folder.
class UI_SevenPiecePuzzleEditor : public Component {
    WIDGETS(UI_SevenPieceItem, m_pieces, 7); // By their numbers.
    WIDGET(UILabel, m_labelIndex);
    WIDGET(SceneObject, m_btnSave);
    WIDGET(SceneObject, m_btnAdd);
    WIDGET(SceneObject, m_btnLeft);
    WIDGET(SceneObject, m_btnRight);
    WIDGET(SceneObject, m_btnReset);

public:
    void Start() override;

private:
    static std::string ConfigPath() { return Files::InData("SevenPiecePuzzleConfig.txt"); }

    PuzzleFigures::Figure Laid() const;
    void ResetPiece();
    void ResetPiecesPos();
    void Turn(int figures);
    void OnClickAdd();
    void OnClickSave();

    PuzzleFigures m_text;
    std::size_t m_index = 0;
};

COMPONENT(UI_SevenPiecePuzzleEditor)

void UI_SevenPiecePuzzleEditor::Start()
{
    m_text = PuzzleFigures::Read(Files::Read(ConfigPath()).value_or(""));
    for (const Ref<UI_SevenPieceItem>& piece : m_pieces)
        piece->m_onClick = m_life([this](const UI_SevenPieceItem* clicked) {
            // Selecting one piece deselects the others, so a drag or a turn concerns a single
            // piece.
            for (const Ref<UI_SevenPieceItem>& one : m_pieces)
                one->SetSelected(one.Get() == clicked);
        });
    engine::OnClick(*m_btnSave, {this, &UI_SevenPiecePuzzleEditor::OnClickSave});
    engine::OnClick(*m_btnAdd, {this, &UI_SevenPiecePuzzleEditor::OnClickAdd});
    engine::OnClick(*m_btnReset, {this, &UI_SevenPiecePuzzleEditor::ResetPiecesPos});
    engine::OnClick(*m_btnLeft, m_life([this] { Turn(-1); }));
    engine::OnClick(*m_btnRight, m_life([this] { Turn(1); }));
    // With no figures to show, a first one is added, since ResetPiece and OnClickSave need a row
    // at m_index.
    if (m_text.m_lines.empty())
        OnClickAdd();
    else
        ResetPiece();
}

PuzzleFigures::Figure UI_SevenPiecePuzzleEditor::Laid() const
{
    PuzzleFigures::Figure figure;
    for (int i = 0; i < UI_SevenPieceItem::kCount; ++i)
        figure[static_cast<std::size_t>(i)] = m_pieces[i].Localization();
    return figure;
}

void UI_SevenPiecePuzzleEditor::ResetPiece()
{
    for (int i = 0; i < UI_SevenPieceItem::kCount; ++i)
        m_pieces[i].SetLocalization(m_text.m_lines.at(m_index)[static_cast<std::size_t>(i)]);
    m_labelIndex->SetText(Format(Localization::Get("索引：{0}"), m_index));
}

void UI_SevenPiecePuzzleEditor::ResetPiecesPos()
{
    for (const Ref<UI_SevenPieceItem>& piece : m_pieces)
        piece->SetLocalization(UI_SevenPieceItem::GetPos_LittleOffsetToOrigin(piece->m_piece));
}

void UI_SevenPiecePuzzleEditor::Turn(int figures)
{
    if (m_text.m_lines.empty())
        return;
    // The size is added so that a step back cannot fall below zero: with 3 figures, index 0 and -1
    // give (0 + 3 - 1) % 3 = 2, while index 2 and 1 give 0.
    m_index = (m_index + m_text.m_lines.size() + static_cast<std::size_t>(figures)) % m_text.m_lines.size();
    ResetPiece();
}

void UI_SevenPiecePuzzleEditor::OnClickAdd()
{
    ResetPiecesPos();
    // The new figure starts from the spread-out pieces just set. It stays in memory until a save,
    // which writes the whole list.
    m_text.m_lines.push_back(Laid());
    m_index = m_text.m_lines.size() - 1;
    ResetPiece();
}

void UI_SevenPiecePuzzleEditor::OnClickSave()
{
    m_text.m_lines.at(m_index) = Laid();
    Files::Write(ConfigPath(), m_text.Text());
}

} // namespace Modules::UI
