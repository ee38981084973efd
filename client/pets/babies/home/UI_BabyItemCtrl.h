#pragma once
#include "client/role/clock/Deadline.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The plate over a baby in its house: its name, and whether it is carried, away, at its lessons or being forgotten.
/// While it is hidden, it takes no notice of any change.
class UI_BabyItemCtrl : public UI_BaseWidget {
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelForgetting);
    WIDGET(UIGrid, m_flagGrid);
    WIDGET(SceneObject, m_objFlagCarried);
    WIDGET(SceneObject, m_objFlagTravel);
    WIDGET(SceneObject, m_objFlagStudy);

public:
    void Init(u32 babyID) { m_babyID = babyID; }
    void Reset();

    void Start() override;

private:
    void ResetFlags();
    void ResetForgettingState(i64 forgetTime);

    u32 m_babyID = 0;
    Deadline m_forgetting;
};

} // namespace Modules::UI
