#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/SpriteAtlas.h"
#include "engine/base/Signal.h"
#include "engine/base/Singleton.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;
class UIPanel;
class UISprite;
class UIWidget;

/// The toolkit's place in the frame: it delivers touches and keys in the input phase, and in the layout phase it moves
/// anchored widgets, batches the panels that changed and numbers their draw calls. It exists as soon as a root or a
/// panel wakes.
class UISystem : public Owner {
public:
    UISystem();

    /// What the interface shows, by queue: the renderer draws it in this order. Valid until the next layout phase.
    const std::vector<const DrawCall*>& DrawCalls() const { return m_drawCalls; }

    void Layout(); // once a frame, and before a picture that must be up to date

    /// Runs in the next frame's input phase, in the order of posting: touches, keys and typed text come this way.
    void Post(std::function<void()> event) { m_events.push_back(std::move(event)); }

    /// From the world to the screen: in the toolkit's units, around the screen's centre.
    struct View {
        Vec2 m_center{0};
        float m_unitsPerWorld = 1;
        Vec2 operator()(const Vec3& world) const { return (Vec2(world) - m_center) * m_unitsPerWorld; }
        bool operator==(const View&) const = default;
    };
    const View& CurrentView() const { return m_view; }
    Vec3 ToWorld(const Vec2& screenPosition) const; // pixels from the bottom left; z is 0
    Camera* InterfaceCamera() const; // the one below the root that draws onto the screen

    /// Active panels, the lowest first.
    const std::vector<UIPanel*>& Panels();

    Signal<UISprite*> m_onSpriteStart; // a sprite's first frame comes: who replaces atlases listens

    /// Atlases by name while somebody holds them: a copied sprite finds its own again without loading.
    Shared<const SpriteAtlas> FindAtlas(std::string_view name) const;
    void KnowAtlas(std::string name, const Shared<const SpriteAtlas>& atlas);

private:
    friend class UIPanel;
    friend class UIWidget;

    void Join(UIPanel& panel);
    void Leave(UIPanel& panel);
    View FindView() const;
    void FollowView();
    void DeliverInput();
    void FollowLanguage();
    static void SettleNew();
    void NumberDrawCalls();

    std::vector<std::function<void()>> m_events, m_delivered;
    std::vector<UIPanel*> m_panels;
    std::vector<UIWidget*> m_anchored; // widgets that follow others in every frame
    std::vector<const DrawCall*> m_drawCalls;
    std::unordered_map<std::string, std::weak_ptr<const SpriteAtlas>, TextHash, std::equal_to<>> m_atlases;
    View m_view;
    mutable Ref<Camera> m_camera;
    u64 m_joins = 0;
    u32 m_textVersion = 0;
    float m_textScale = 0;
};

} // namespace engine
