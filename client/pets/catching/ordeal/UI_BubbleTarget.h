#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// What an ordeal asks of the dancer, and how far the dancer has come. It only informs: the server decides who passes.
class UI_BubbleTarget : public Component {
    WIDGETS(UILabel, lblTargetValue, 3); // Perfects, score and combo.
    WIDGETS(SceneObject, checkBox, 3);

public:
    void OnEnable() override;

private:
    struct Row {
        i32 m_best = 0, m_target = 0;
        bool m_isMet = false;
    };
    void Advance(std::size_t index, i32 value);
    void Show(std::size_t index);

    std::array<Row, 3> m_rows;
};

} // namespace Modules::UI
