#pragma once
#include "client/views/goods/RewardList.h"

struct Item_t_activity_starlight_level;

namespace Modules::UI {

/// A level's reward on one of the star avenue's two tracks. A tap claims it.
class StarLevelCell : public Component {
    WIDGET(UILabel, m_LabelLevel);
    WIDGET(UISprite, m_SpriteLevel);
    WIDGET(UISprite, m_SpriteAwardBottom);
    WIDGET(SceneObject, m_SpriteState); // The mark of a claimed reward.
    WIDGET(SceneObject, m_SpriteLock);
    WIDGET(SceneObject, m_GetButton); // It covers the items while the reward can be claimed.
    WIDGET(RewardList, m_AwardRoot);

public:
    void InitData(const Row<Item_t_activity_starlight_level>& level);
    /// Shows the next important level, which cannot be claimed here.
    void ShowPreview();
    void ClickGetAward();

protected:
    struct Track {
        std::string_view m_size; // The end of its sprites' names.
        bool m_isVip = false;
        std::size_t m_items = 1; // What fits into a cell.
    };
    virtual Track GetTrack() const = 0;

private:
    void ShowAward(bool isPreview);

    Row<Item_t_activity_starlight_level> m_Config;
};

class UI_CellCommAwardItem : public StarLevelCell {
    Track GetTrack() const override;
};

class UI_CellVipAwardItem : public StarLevelCell {
    Track GetTrack() const override;
};

} // namespace Modules::UI
