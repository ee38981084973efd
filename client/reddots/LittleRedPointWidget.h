#pragma once
#include "client/assets/CommonTemplate.h"
#include "client/ui/widgets/UI_BaseWidget.h"

namespace engine {
class UISprite;
class UIWidget;
} // namespace engine
namespace UIAnimation::Actions {
class ActionRunner;
}

/// The red dot on a button. While it shows, the ActionRunner of its parent runs.
class LittleRedPointWidget : public UI_BaseWidget {
public:
    CLASS_ENUM(Location, i32, LeftTop, RightTop, LeftBottom, RightBottom, Center)

    static void LoadPrefab() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }
    /// Makes a hidden dot below the parent. Returns null while the template has not loaded.
    static LittleRedPointWidget* Create(SceneObject& parent, i32 depth, const Vec3& position);
    /// Returns a corner of the widget, seen from its centre.
    static Vec3 GetPos(const UIWidget& parent, Location location);

    void SetDepth(i32 depth);
    void SetSprite(std::string_view name);
    void SetPos(const Vec3& position) { Object().SetLocalPosition(position); }
    void SetScale(const Vec3& scale) { Object().SetLocalScale(scale); }
    void SetAnchor(UIWidget& parent, Location location, const Vec3& offset); // The dot follows that corner from now on.

    void SetIsShow(bool value) override;
    void OnEnable() override;
    void Update() override;

private:
    static constexpr std::string_view kTemplate = "little_red_point";

    UISprite& Icon() const;

    Ref<UIWidget> m_parent;
    Ref<UIAnimation::Actions::ActionRunner> m_anim;
    Location m_location{};
    Vec3 m_offset{};
};
