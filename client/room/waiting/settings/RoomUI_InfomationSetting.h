#pragma once
#include "client/role/room/RoomEvents.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Cuts the text in the field to the width that a room's name may have.
void CutRoomName(UIInput* input);

/// Lets the host change the room's name and password.
class RoomUI_InfomationSetting : public QVNormalWnd {
    WIDGET(UIInput, m_NameInput);
    WIDGET(UIInput, m_PwdInput);
    WIDGET(SceneObject, m_ConformBtn);
    WIDGET(SceneObject, m_CancelBtn);
    WIDGET(SceneObject, closeBtn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void OnConformClick();
    void OnChangeRoomInfoFail(EChangeRoomInfoRes result);

    std::shared_ptr<Endable> m_changing; // The wait mask.
};

} // namespace Modules::UI
