/*
 * Offers two destinations and leaves the journey to the director of the current room, which Go
 * looks up at the click.
 */
#include "client/room/directors/Director_Room.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Leads to the dance group or to the idols. The room's director knows the way.
class UI_RaceWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIButton, m_BtnDancegroup);
    WIDGET(UIButton, m_BtnIdol);

public:
    void InitWndOnAwake() override
    {
        m_BtnClose->OnClick({this, &UI_RaceWnd::Close});
        m_BtnDancegroup->OnClick(m_life([this] { Go(&Quovella::Director_Room::TryEnterDanceGroupRoom); }));
        m_BtnIdol->OnClick(m_life([this] { Go(&Quovella::Director_Room::GoIdol); }));
    }

private:
    // Takes the director's method as a pointer, so both buttons share the same steps. Without a
    // current director the click merely closes the window.
    void Go(void (Quovella::Director_Room::*way)())
    {
        Close();
        if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
            ((*director).*way)();
    }
};
WINDOW(UI_RaceWnd, ui_race_slectmode)

} // namespace Modules::UI
