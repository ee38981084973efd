#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct BabyInfo;
}

namespace Modules::UI {

/// Something to do with a baby. A closed one tells why.
class UI_BabyQuickActionItem : public Component {
    WIDGET(UISprite, m_button);
    WIDGET(UISprite, m_sprite);
    WIDGET(UILabel, m_label);

public:
    CLASS_ENUM(Type, int, TakeAndRest, Feed, Game, Study, ChildrenBag, Travel, Data, Action)

    void Reset(u32 babyID, Type actionType, Callback<> onClick);
    std::string_view NotOpenReason() const; // The text's key; it is empty for an open action.

private:
    void Click();

    u32 m_babyID = 0;
    Type m_actionType{};
    Callback<> m_onClick;
};

/// A circle of things to do around the picture of a baby.
class UI_BabyQuickActionWnd : public BabyDialog {
    WIDGET(SceneObject, m_bgBtn);
    WIDGET(SceneObject, m_root);
    WIDGET(UITexture, m_textureIcon);
    WIDGETS(UI_BabyQuickActionItem, m_actions, 8); // By their type.

public:
    using Type = UI_BabyQuickActionItem::Type;

    /// A baby that is being forgotten can do nothing. Then this asks whether to remember it, and the action runs after that.
    static void Create(u32 babyID, Callback<> onCancelForget = {});
    static std::string PictureOf(const BabyInfo& baby);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    static void TriggerAction(u32 babyID, Type type);

private:
    static void CarryBaby(const BabyInfo& baby);

    EffectSlot m_assetEffect;
    ImageSlot m_assetImage;
};

/// Tells what came of a request to carry a baby.
void TellCarried();

} // namespace Modules::UI
