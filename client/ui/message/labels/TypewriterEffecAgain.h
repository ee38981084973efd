#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

/// Animates one, two and three dots to show that work is in progress.
class TypewriterEffecAgain : public Component {
public:
    void Awake() override;
    void Update() override;

private:
    Ref<UILabel> m_label;
    float m_duration = 0; // until the next dot
    std::size_t m_totalCount = 0;
};
