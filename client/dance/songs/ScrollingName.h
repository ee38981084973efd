#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

/// A song's name in a clipped strip, through which it can run from right to left. The kit part is <song-name>.
class ScrollingName : public Component {
    WIDGET(UILabel, m_SongNameLbl);

public:
    static constexpr float scrollViewSize_X = 172;

    void SetText(std::string_view text);
    bool IsCutOff() const;
    void SetScrolling(bool isScrolling);

    void LateUpdate() override;
};
