#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

struct Item_t_baby_seven_piece_puzzle;

namespace Modules::UI {

/// Where a piece lies: its place in the parent and its angle in degrees.
struct PiecePose {
    float m_x = 0, m_y = 0, m_angle = 0;
    bool operator==(const PiecePose&) const = default;
};

/// A piece of the tangram, or the silhouette where one belongs. A selected piece turns by 45 degrees at each click and follows
/// the finger.
class UI_SevenPieceItem : public UI_BaseWidget, public UITouchHandler {
    WIDGET(UISprite, m_sprite);

public:
    CLASS_ENUM(Piece, int, Piece_1, Piece_2, Piece_3, Piece_4, Piece_5, Piece_6, Piece_7)
    enum class Stage { Unselected, Selected, Reached };
    static constexpr int kCount = 7;
    static constexpr float PerRotateAngle = 45;

    Piece m_piece{};
    SETTINGS(m_piece)
    Callback<UI_SevenPieceItem*> m_onClick; // Also at the start of a drag.
    Callback<UI_SevenPieceItem*> m_onDragEnd;

    static PiecePose GetOriginPos(Piece piece); // In the assembled square.
    static PiecePose GetPos_LittleOffsetToOrigin(Piece piece); // A little apart.
    static float formatRotateZ(float angle); // The nearest multiple of 45 degrees, from 0 to 360.

    void SetLocalization(const PiecePose& pose);
    PiecePose Localization() const;
    float RotateZ() const;
    void SetEnableCollider(bool isEnabled);
    Stage CurrentStage() const { return m_stage; }
    bool Selected() const { return m_stage == Stage::Selected; }
    void SetSelected(bool isSelected); // A placed piece stays as it is.
    UI_SevenPieceItem& CopyAMapPiece(SceneObject& parent) const;

    /// Whether the piece lies on a free silhouette of its shape, turned alike.
    bool CloseToTarget(const UI_SevenPieceItem& target) const;
    void Reached(UI_SevenPieceItem& target);

    void Update() override;
    void OnClick() override;
    void OnDragStart() override { m_onClick(this); }
    void OnDrag(const Vec2& pixels) override;
    void OnDragEnd() override { m_onDragEnd(this); }

private:
    Stage m_stage = Stage::Unselected;
    std::optional<float> m_targetRotate; // The end of the turn that is going on.
    float m_timer = 0;
};

} // namespace Modules::UI
