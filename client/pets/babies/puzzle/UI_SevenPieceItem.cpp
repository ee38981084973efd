/*
 * Handles one tangram piece: its pose, its turning and dragging by touch, and the test of whether
 * it lies on a matching silhouette. A click or a drag reaches m_onClick, whose handler decides the
 * selection; a selected piece then follows the finger in OnDrag and turns in Update towards
 * m_targetRotate. Reached locks piece and silhouette together through m_stage, and SetLocalization
 * frees a locked piece.
 */
#include "client/pets/babies/puzzle/UI_SevenPieceItem.h"

#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIRoot.h"

namespace Modules::UI {

COMPONENT(UI_SevenPieceItem)

namespace {

constexpr PiecePose kAssembled[] = {{-125.7f, -125.8f, 0}, {-0.9f, -86.5f, 0}, {84.2f, -129.3f, 0}, {86, -1.9f, 90},
    {-128.9f, 41.1f, 0}, {-43.4f, -1.8f, 270}, {-0.5f, 84.2f, 180}};
constexpr PiecePose kApart[] = {{-145.3f, -144.4f, 0}, {-0.9f, -95.4f, 0}, {94.9f, -146.7f, 0}, {102, -1.9f, 90},
    {-146.7f, 47.3f, 0}, {-51.3f, -1.8f, 270}, {1.2f, 101.35f, 180}};

/// The two small triangles are alike, and so are the two large ones.
UI_SevenPieceItem::Piece ShapeOf(UI_SevenPieceItem::Piece piece)
{
    using enum UI_SevenPieceItem::Piece;
    return piece == Piece_6 ? Piece_3 : piece == Piece_7 ? Piece_4 : piece;
}

/// The angle after which the shape looks the same again.
float SymmetryOf(UI_SevenPieceItem::Piece piece)
{
    using enum UI_SevenPieceItem::Piece;
    return piece == Piece_2 ? 90.0f : piece == Piece_5 ? 180.0f : 360.0f;
}

} // namespace

/* static */ PiecePose UI_SevenPieceItem::GetOriginPos(Piece piece) { return kAssembled[static_cast<std::size_t>(piece)]; }
/* static */ PiecePose UI_SevenPieceItem::GetPos_LittleOffsetToOrigin(Piece piece)
{
    return kApart[static_cast<std::size_t>(piece)];
}

/* static */ float UI_SevenPieceItem::formatRotateZ(float angle)
{
    constexpr float kFullTurn = 360;
    float turned = std::fmod(angle, kFullTurn);
    // -45 becomes 315. A positive full turn stays 360, and 350 rounds up to 360 as well, so
    // upright has two values, 0 and 360; compare angles through fmod, as CloseToTarget does.
    if (turned < 0 || (turned == 0 && angle > 0))
        turned += kFullTurn;
    return std::nearbyint(turned / PerRotateAngle) * PerRotateAngle;
}

void UI_SevenPieceItem::SetLocalization(const PiecePose& pose)
{
    Object().SetLocalPosition({pose.m_x, pose.m_y, 0});
    Object().SetLocalAngles({0, 0, formatRotateZ(pose.m_angle)});
    // Drops a turn in progress, or Update would carry a selected piece away from the pose just
    // set.
    m_targetRotate.reset();
    if (m_stage == Stage::Reached) // It is free again.
        m_stage = Stage::Unselected;
}

PiecePose UI_SevenPieceItem::Localization() const
{
    const Vec3& place = Object().LocalPosition();
    return {place.x, place.y, RotateZ()};
}

float UI_SevenPieceItem::RotateZ() const { return formatRotateZ(Object().LocalAngles().z); }

void UI_SevenPieceItem::SetEnableCollider(bool isEnabled) { Object().Need<BoxCollider>().SetEnabled(isEnabled); }

void UI_SevenPieceItem::SetSelected(bool isSelected)
{
    if (m_stage == Stage::Reached)
        return;
    constexpr int kInFront = 201, kBehind = 1;
    m_stage = isSelected ? Stage::Selected : Stage::Unselected;
    m_sprite->SetDepth(isSelected ? kInFront : kBehind);
    Object().Need<UIWidget>().SetDepth(isSelected ? kInFront : kBehind);
}

UI_SevenPieceItem& UI_SevenPieceItem::CopyAMapPiece(SceneObject& parent) const
{
    UI_SevenPieceItem& copy = *Copy<UI_SevenPieceItem>(parent);
    copy.m_sprite->SetColor({0, 0, 0, 1});
    copy.SetEnableCollider(false);
    return copy;
}

bool UI_SevenPieceItem::CloseToTarget(const UI_SevenPieceItem& target) const
{
    constexpr float kNear = 0.1f;
    const float symmetry = SymmetryOf(m_piece);
    // RotateZ yields multiples of 45, which floats hold exactly, so == works here. The distance is
    // taken in world units because piece and silhouette may have different parents.
    return m_stage != Stage::Reached && target.m_stage != Stage::Reached && ShapeOf(m_piece) == ShapeOf(target.m_piece) &&
           std::fmod(RotateZ(), symmetry) == std::fmod(target.RotateZ(), symmetry) &&
           glm::distance(Object().Position(), target.Object().Position()) < kNear;
}

void UI_SevenPieceItem::Reached(UI_SevenPieceItem& target)
{
    // Comes before the stage changes: SetSelected ignores a placed piece, which would then stay at
    // the front depth.
    SetSelected(false);
    m_stage = target.m_stage = Stage::Reached;
    m_targetRotate.reset();
    Object().SetPosition(target.Object().Position());
    Object().SetLocalAngles({0, 0, target.RotateZ()});
    SetEnableCollider(false);
    target.SetIsShow(false);
}

void UI_SevenPieceItem::Update()
{
    constexpr float RotateTotalTime = 0.5f;
    if (!Selected() || !m_targetRotate)
        return;
    m_timer += Clock::Delta();
    const float part = m_timer / RotateTotalTime, now = Object().LocalAngles().z;
    // Takes the short way round: from 0 to 315 it is -45, not 315.
    const float left = std::remainder(*m_targetRotate - now, 360.0f);
    // The turn covers a growing share of what is left and snaps to its end once part is 0.5, so
    // after 0.25 seconds.
    Object().SetLocalAngles({0, 0, part >= 0.5f ? *m_targetRotate : now + left * part});
    if (part >= 0.5f)
        m_targetRotate.reset();
}

void UI_SevenPieceItem::OnClick()
{
    // Runs before m_onClick, so the click that selects a piece does not turn it as well. A click
    // during a turn starts no other.
    if (Selected() && !m_targetRotate) {
        m_targetRotate = formatRotateZ(RotateZ() - PerRotateAngle);
        m_timer = 0;
    }
    m_onClick(this);
}

void UI_SevenPieceItem::OnDrag(const Vec2& pixels)
{
    const UIRoot* screen = UIRoot::Current();
    if (!Selected() || !screen)
        return;
    const Vec2 edge = screen->Size() / 2.0f;
    // Scales by height: on a screen 1440 pixels high with a UI height of 720, 10 pixels move the
    // piece by 5 units. The clamp below keeps its position within the screen.
    const Vec2 finger =
        Vec2(screen->Object().ToLocal(Object().Position())) + pixels * (2 * edge.y / static_cast<float>(Screen::Height()));
    Object().SetPosition(screen->Object().ToWorld({glm::clamp(finger, -edge, edge), 0}));
}

} // namespace Modules::UI
