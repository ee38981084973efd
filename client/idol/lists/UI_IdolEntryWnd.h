/*
 * Declares a window with one button for creating an idol group and one for the group list, plus a
 * dialog that takes the group's name and has a label for each of two kinds of price.
 */
#pragma once
#include "client/idol/lists/IdolPrice.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
// A declaration is enough here, because ShowGroupListWnd only takes the vector by reference.
struct IdolGroupListInfo;
}

namespace Modules::UI {

/// Lets a player without an idol group found one, or look for one to join.
class UI_IdolEntryWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnBack);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(SceneObject, m_btnCreate);
    WIDGET(SceneObject, m_btnShowGroupList);
    WIDGET(SceneObject, m_panelDialog);
    WIDGET(UILabel, m_labelDialogTitle);
    WIDGET(UIInput, m_inputName);
    WIDGET(SceneObject, m_btnDialogClose);
    WIDGET(SceneObject, m_btnDialogCancel);
    WIDGET(SceneObject, m_btnDialogConfirm);
    WIDGET(SceneObject, m_gem);
    WIDGET(UILabel, m_labelCreatePriceGem);
    WIDGET(SceneObject, m_pt);
    WIDGET(UILabel, m_labelCreatePricePt);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;

private:
    void OnClickCreateDialog();
    void OnClickDialogConfirm();
    void OnClickGetGroupList();
    void ShowGroupListWnd(u16 page, const std::vector<GMClient::IdolGroupListInfo>& list);

    // Held by value, so this header needs the full IdolPrice.
    IdolPrice m_price;
};

} // namespace Modules::UI
