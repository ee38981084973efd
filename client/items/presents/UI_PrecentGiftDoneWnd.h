#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/person/PersonCell.h"

struct Item_t_present;

namespace Modules::UI {

/// Plays a present's effect, says who gave it to whom, and closes after a while. Only ClientPresent opens it.
class UI_PrecentGiftDoneWnd : public UI_VagueBackgroundWnd {
    WIDGET(UILabel, m_giftCount);
    WIDGET(UILabel, m_content);
    WIDGET(UITexture, m_giftIcon);
    WIDGET(PersonCell, m_fromIcon);
    WIDGET(PersonCell, m_toIcon);
    WIDGET(SceneObject, m_effectParent);

public:
    struct Content {
        u32 SenderId = 0;
        u32 ReceiverId = 0;
        Row<Item_t_present> Present;
        u32 Count = 0;
        std::vector<Row<Item_t_present>> Others; // What the same giver has given besides it. They are in the count.

        void Add(Row<Item_t_present> present, u32 count);
    };

    void OnShowWnd(const UIWndData& wndData) override;

private:
    static constexpr float kMostSecondsToWait = 10; // After this the sentence is shown with the names that are known.
    static constexpr float kSecondsToRead = 8;

    Task<> Play();

    Content m_data;
    Shared<OtherPlayerInfo> m_senderInfo, m_receiverInfo;
    EffectSlot m_effectItem;
    ImageSlot m_image;
};

} // namespace Modules::UI
