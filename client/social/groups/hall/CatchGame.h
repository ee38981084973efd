#pragma once
#include <deque>

#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

class LabelCtrl;

/// The two pastimes of the hall: bubbles that rise in the hot spring, and blossoms that fall from the tree.
ENUM(CatchGameKind, i32, HotSpring, Tree)

/// The basket below the tree. The player drags it sideways.
class TreeBasketCtrl : public Component, public UITouchHandler {
public:
    float maxX = 294, minX = -292;
    SETTINGS(maxX, minX)

    void OnDrag(const Vec2& pixels) override;
    void ResetState();
};

/// Something to catch. Bubbles rise and are tapped; blossoms fall, and count when they reach the basket.
class DanceGroupGameCellCtrl : public Component, public UITouchHandler {
    WIDGET(UISprite, icon);

public:
    static constexpr float minX = -270, maxX = 190, minY = -260, maxY = 290; // The field.

    CatchGameKind index{};
    i32 realValue = 0; // What it is worth.
    Ref<SceneObject> basket;

    void ResetState(CatchGameKind kind);
    void ShowIcon(std::string_view sprite) { icon->SetSprite(std::string(sprite)); }
    void AutoMove(); // It begins its way once.
    void Stop();
    bool IsEnd();
    void OnClick() override { Stop(); }

private:
    Vec3 m_targetPos{0};
    bool m_isMove = false;
};

/// Reuses the things to catch and the labels that tell their worth.
class DanceGroupGameCellPool : public Owner {
public:
    void SetGamePrefab(SceneObject& field, SceneObject& node, SceneObject& label);
    DanceGroupGameCellCtrl& GetGameNode();
    void DisposeGameNode(DanceGroupGameCellCtrl& cell);
    LabelCtrl& GetGameLabelNode(i32 value, const Vec3& position);
    void DisposeLabelGameNode(LabelCtrl* label);
    void Destroy();

private:
    Ref<SceneObject> m_nodeRoot;
    Shared<const Template> m_prefabGameNode, m_prefabLabel;
    std::deque<Ref<SceneObject>> m_nodeQueue, m_labelQueue;
};

/// A round of one of the pastimes, above the window in which it lies. It is played for fun alone.
class GroupCatchGame : public Component {
    WIDGET(SceneObject, m_field);
    WIDGET(SceneObject, m_gameCell);
    WIDGET(SceneObject, m_gameLabel);
    WIDGET(UILabel, m_gameScore);
    WIDGET(UISlider, m_gameTime);
    WIDGET(UIButton, m_endGame);
    OPTIONAL_WIDGET(TreeBasketCtrl, m_basket);

public:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    CatchGameKind Kind() const { return m_basket ? CatchGameKind::Tree : CatchGameKind::HotSpring; }
    Task<> Play();
    void Spawn();
    void Score(i32 value, const Vec3& place);

    DanceGroupGameCellPool m_pool;
    std::vector<Ref<DanceGroupGameCellCtrl>> m_cells; // On their way.
    Lifetime m_round;
    i32 m_score = 0;
};

} // namespace Modules::UI
