#pragma once
#include "client/core/Core.h"
#include "client/core/events/Messenger.h"
#include "engine/ui/UISprite.h"

/// An icon that tells what it stands for while a finger rests on it.
class LittleTipsComponet : public Component {
public:
    std::string m_Title, m_Tips; // localisation keys
    Vec3 m_Offset{0, -50, 0}; // of the tip, in pixels of the screen
    OPTIONAL_WIDGET(UISprite, m_SpriteIcon); // the object's own unless bound
    SETTINGS(m_Title, m_Tips, m_Offset)

    LittleTipsComponet& SetTitle(std::string_view key);
    LittleTipsComponet& SetTips(std::string_view key);
    LittleTipsComponet& SetSprite(UISprite* sprite);

    /// Makes a currency's icon one: with a place to press and the texts of that currency.
    void AutoAdd();

    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    const SceneObject& Icon() const { return m_SpriteIcon ? m_SpriteIcon->Object() : Object(); }
    void OnPressIcon(SceneObject* pressed, bool isDown);
    void ShowTips();
    void HideTips();

    std::optional<Vec3> m_shownAt; // The icon's place, while a finger rests on it.
};

namespace engine {
class UISprite;
}

namespace MessengerEventDef {

inline constexpr Event<UISprite*, std::string, std::string, Vec3> ShowLittleTips{"ShowLittleTips"};
inline constexpr Event<> HideLittleTips{"HideLittleTips"};

} // namespace MessengerEventDef
