#pragma once
#include "client/role/bag/ClientItemData.h"
#include "client/social/family/ClientFamily.h"
#include "client/ui/bricks/BatchButton.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

class UI_FamilySendPresent;

/// A stack of presents. The longer its button is held, the more pieces go away when it is released.
class UI_Cell_FamilyPresent : public Component {
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblAddValue);
    WIDGET(UILabel, lblCount);
    WIDGET(UITexture, txIcon);
    WIDGET(SceneObject, btnUsed);

public:
    void Awake() override;
    void Show(const ClientItemData& item, UI_FamilySendPresent& wnd);
    void UpdateItem(); // The stack may have changed, or be gone.
    u32 ChosenKinship() const { return m_kinship * m_batch.Count(); } // What the pieces add that are about to go.

private:
    void ShowBatch(u32 pieces);

    Ref<UI_FamilySendPresent> m_presentWnd;
    i64 m_singleID = 0;
    Shared<ClientItemData> m_itemData; // Null once the stack is gone.
    u32 m_kinship = 0; // What one piece adds.
    BatchButton m_batch;
    ImageSlot m_iconAsset;
};

/// Gives a relative presents that raise the kinship.
class UI_FamilySendPresent : public QVNormalWnd {
    WIDGET(SceneObject, btnReturn);
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, lblRemarks);
    WIDGET(UILabel, lblKinship);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, tipObj);

public:
    static void CreateUI(const Shared<ClientFamilyMember>& member, Callback<> onClose);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    void SendPresent(const Shared<ClientItemData>& item, u32 count);
    void UsedItemDisplayKinship(u32 addValue);

private:
    void UpdateItems();

    struct ShowExtend {
        Shared<ClientFamilyMember> member;
        Callback<> onclose;
    };

    ShowExtend m_extendData;
    CellList<UI_Cell_FamilyPresent> m_cellList;
};

} // namespace Modules::UI
