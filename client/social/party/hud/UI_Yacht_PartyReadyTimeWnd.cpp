/*
 * Shows one sprite per second for the numbers 5 down to 1, then closes itself.
 */
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Counts five seconds down before the guests throw their wishes.
class UI_Yacht_PartyReadyTimeWnd : public QVNormalWnd {
    WIDGET(UISprite, m_TimerSprite);

public:
    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        ShowTime();
        // The count drops before it is tested: four ticks show 4, 3, 2 and 1, and the fifth
        // reaches 0 and closes.
        Every(1, 1, m_shown([this] { --m_cdTime < 1 ? Close() : ShowTime(); }));
    }

private:
    void ShowTime() { m_TimerSprite->SetSprite(Format("y_num_countdown_{0}", m_cdTime)); }

    int m_cdTime = 5;
};
WINDOW(UI_Yacht_PartyReadyTimeWnd, ui_yacht_partyreadytime, ui_select_room)

} // namespace Modules::UI
