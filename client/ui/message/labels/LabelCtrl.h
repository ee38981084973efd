#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// A change of a value that rises and fades. When it has arrived, its pool takes it back.
class LabelCtrl : public Component {
    OPTIONAL_WIDGET(UILabel, label); // the object's own unless bound

public:
    void RefreshVal(i32 val, const Vec3& pos);
    void Stop();

    void Update() override;

private:
    Ref<TweenAlpha> m_ta;
    Ref<TweenPosition> m_tp;
    Vec3 m_targetPos{0};
};

} // namespace Modules::UI
