#pragma once
#include "client/config/TableText.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

/// An item in the idols' windows: <idol-goods id="m_item"/>. A tap opens its details.
class UI_Idol_GoodItemBase : public Component {
protected:
    WIDGET(UITexture, ItemIcon);
    OPTIONAL_WIDGET(UILabel, Count);
    OPTIONAL_WIDGET(UILabel, TimeTip); // How long the item lasts, unless it does forever.

public:
    struct Shown {
        bool m_count = false;
        bool m_totalCount = false; // Behind the count stands how many the player owns.
    };

    void ShowItem(const TableText::RewardItem& item, Shown shown);
    virtual void ShowItem(u32 goodId, i32 goodCount, i64 goodHold, Shown shown);
    virtual void OnClickSelf(u32 goodId, u32 count, i32 time, std::string_view specialDropTip = {});

private:
    ImageSlot m_icon;
};

/// The same with a tag: the item drops only during the road's festival, and its details tell how many have dropped today.
class UI_Idol_GoodItemDrop : public UI_Idol_GoodItemBase {
    WIDGET(SceneObject, DropSprite);

public:
    void ShowActivityTag(bool show);
    void OnClickSelf(u32 goodId, u32 count, i32 time, std::string_view specialDropTip = {}) override;

private:
    bool m_showTag = false;
};
