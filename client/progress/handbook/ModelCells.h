#pragma once
#include "client/core/events/Messenger.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/progress/handbook/HandbookClaim.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/Pager.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// An entry on an avatar: clothes, wings, mounts and accessories. A tap opens its details.
class UI_Cell_ModelPlayer : public UI_BaseWidget {
    WIDGET(UISprite, Icon);
    WIDGET(UILabel, Name);
    WIDGET(UILabel, Tip);
    WIDGET(SceneObject, BtnLover);
    WIDGET(SceneObject, BtnSex);
    WIDGET(UISprite, sexSprite);
    WIDGET(PreviewHolder, textureCtrl);
    WIDGET(SceneObject, ClothParent); // It tells that a suit has details.
    WIDGET(HandbookClaim, GetParent);

public:
    void Awake() override;
    void InitUI(const Row<Collection::Entry>& entry, Sex_Type sex);
    void HideRoleModel(bool isDestroy); // For scripts: until the next entry, only the texts are seen. The flag changes nothing.
    void Clear() { textureCtrl->Clear(); }

private:
    bool IsWingOrRide() const;
    bool IsSuit() const;
    void OpenDetails();

    Row<Collection::Entry> m_curConfig;
    Sex_Type m_sex{};
    u32 m_loversShowIndex = 0;
};

/// A spirit. A tap opens all of its stages.
class UI_Cell_ModelSpirit : public UI_BaseWidget {
    WIDGET(UISpiritTextureCtrl, spiritCtrl);
    WIDGET(UILabel, Name);
    WIDGET(UILabel, Tip);
    WIDGET(SceneObject, IconGrid);
    WIDGET(SceneObject, IconPrefab);

public:
    void Awake() override;
    void InitUI(const Row<Collection::Entry>& entry);
    void Clear() { spiritCtrl->Clear(); }

private:
    Row<Collection::Entry> m_config;
    CellList<UISprite> m_icons;
};

/// A child in the clothes of an entry.
class UI_Cell_ModelChild : public UI_BaseWidget {
    WIDGET(UISprite, Icon);
    WIDGET(UILabel, Name);
    WIDGET(UILabel, Tip);
    WIDGET(UI_BabyTexture, babyTextureCtrl);
    WIDGET(HandbookClaim, GetParent);

public:
    void Awake() override;
    void InitUI(const Row<Collection::Entry>& entry, Sex_Type sex);
    void Clear() { babyTextureCtrl->Clean(); }

private:
    Row<Collection::Entry> m_config;
    Sex_Type m_sex{};
};

/// The place of one entry. It has a cell for each kind.
class HandbookSlot : public UI_BaseWidget {
    WIDGET(UI_Cell_ModelPlayer, m_playerCell);
    WIDGET(UI_Cell_ModelSpirit, m_spiritCell);
    WIDGET(UI_Cell_ModelChild, m_childCell);

public:
    void Show(const Row<Collection::Entry>& entry);
    void Clear();
};

/// Entries side by side as models, a few to a page.
class HandbookModels : public UI_BaseWidget {
    WIDGET(SceneObject, m_modelGrid);
    WIDGET(SceneObject, m_modelSlot);
    WIDGET(SceneObject, BtnLeft);
    WIDGET(SceneObject, BtnRight);
    WIDGET(SceneObject, m_noModels);

public:
    static constexpr Event<> Str_DestoryUIPlayerMangerObj{"Str_DestoryUIPlayerMangerObj"}; // The models are gone.

    int m_perPage = 3;
    SETTINGS(m_perPage)

    void Awake() override;
    void Show(Collection::Entries entries);
    void Clear();

private:
    void ShowPage(int page);

    Collection::Entries m_entries;
    CellList<HandbookSlot> m_slots;
    Pager m_pages;
};

} // namespace Modules::UI
