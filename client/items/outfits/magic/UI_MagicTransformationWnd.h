#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/outfits/magic/TransformationSlots.h"
#include "client/ui/windows/UI_PopupWnd.h"

namespace Modules::UI {

/// Shows the outfits into which the player can change in a room with the magic wand.
class UI_MagicTransformationWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_buttonClose);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(SceneObject, m_slotGrid);
    WIDGET(SceneObject, m_slotPattern);

public:
    void InitName();
    /// Sends the name unless another slot has it.
    void ChangeName(u8 id, const std::string& name);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowContent();
    void OnEnterEditor();
    void OnClickClose();

    CellList<UI_MagicTransformationThemeWight> m_clothGroupList;
};

/// Asks for the name of a slot that has none yet. Its data is the slot's group id.
class UI_ChangeClothGroupsNameWnd : public UI_PopupWnd {
    WIDGET(UIInput, inputName);

public:
    static constexpr int NameLengthLimit = 8;

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    u8 m_groupID = 0;
};

/// Offers the slots in a room.
class UI_QuickChangeClothesWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BgBtn);
    WIDGET(SceneObject, m_slotGrid);
    WIDGET(SceneObject, m_slotPattern);

public:
    void HidePanel() { Close(); }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<UI_ChangeClothThemeWight> m_clothGroupList;
};

} // namespace Modules::UI
