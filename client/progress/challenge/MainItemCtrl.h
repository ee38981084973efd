#pragma once
#include "client/progress/challenge/ClientChallenge.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/requests/Masks.h"

namespace Modules::UI {

/// The card of one kind of challenge on the hall's first page.
class MainItemCtrl : public Component {
    WIDGET(UITexture, itemTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, timeLbl);
    WIDGET(UI_LabelCountDown, m_labelTimeCountDown);
    WIDGET(SceneObject, closedMark);

public:
    void Awake() override;
    void InitInfo(eChangeType changeType, bool isOpen);
    void SetIdolCompeteTimeTip(); // How long the election's present stage lasts.

private:
    void ClickBG();

    eChangeType m_currType{};
    bool m_isOpenActivity = false;
    ImageSlot m_picture;
    std::shared_ptr<WaitMask> m_asking; // For the election's state.
};

} // namespace Modules::UI
