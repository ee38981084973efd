#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class WidgetAssetItem;
}
namespace engine {
class Camera;
}

namespace Modules::UI {

class PlatePool;
class UI_Billboard;
class UI_Billboard_Baby;
class UI_Billboard_CharacterTop;
class UI_Billboard_ModelName;
class UI_Billboard_PlatformTop;
class UI_Billboard_SpiritBubble;
class UI_Billboard_SpiritTopUI;

/// Hands out the plates over heads and takes them back. A plate follows a point of the scene as a camera sees it; it is
/// hidden until its user has filled it. Plates that are gone may be given back all the same.
class BillboardUIManager : public Owner {
public:
    BillboardUIManager();
    ~BillboardUIManager() override;
    void Destroy(); // with all plates, those in use too

    UI_Billboard_CharacterTop& GetCharacterTopUI(SceneObject* followTrans, Camera* ca);
    UI_Billboard_SpiritTopUI& GetSpiritTopUI(SceneObject* followTrans, Camera* ca);
    UI_Billboard_Baby& GetBabyTopUI(SceneObject* followTrans, Camera* ca);
    UI_Billboard_ModelName& GetModelTopUI(SceneObject* followTrans, Camera* ca, float offsetY);
    void RecycleCharacterUI(const Ref<UI_Billboard_CharacterTop>& topUI);
    void RecycleSpiritUI(const Ref<UI_Billboard_SpiritTopUI>& topUI);
    void RecycleBabyUI(const Ref<UI_Billboard_Baby>& topUI);
    void RecycleModelUI(const Ref<UI_Billboard_ModelName>& topUI);

    /// The one bubble over the player's spirit.
    void ShowSpiritBubble(SceneObject* targetTrans, Camera* ca);
    void HideSpiritBubble();

    /// The labels of the rank podiums. They do not heed the player's setting; none while their template is missing.
    UI_Billboard_PlatformTop* GetPlatformTop(SceneObject* followTrans, Camera* ca);
    void RecyclePlatformTopUI(const Ref<UI_Billboard_PlatformTop>& platformUI);

    void SetParentRootActive(bool isShow); // of the screen below: its plates come and go with it
    // The templates; none until they have loaded.
    Shared<const Template> PrefabWeddingTop() const; // the wedding site makes its plates itself
    Shared<const Template> PrefabSpiritBubble() const;
    Shared<const Template> PrefabSpiritTop() const;
    Shared<const Template> PrefabCharacterTop() const;
    Shared<const Template> PrefabBabyTop() const;
    Shared<const Template> PrefabModelTop() const;

private:
    void OnChangeToUIOpenState(bool open);

    Ref<SceneObject> m_childParent; // of all plates but the podiums' labels
    Ref<SceneObject> m_notHideUIParent;
    bool m_isOpen; // the player wants to see them
    Own<PlatePool> m_characters, m_spirits, m_babies, m_models, m_spiritBubbles;
    Own<WidgetAssetItem> m_weddingTop;
    Ref<UI_Billboard_SpiritBubble> m_billboardSpiritBubble;
};

} // namespace Modules::UI
