/*
 * Holds the main windows of the yard and the house, the window that renames a room and the one for
 * the level. They keep no copy of the home: the yard's window reads the record from the open
 * CourtyardExternalRoom each time it refreshes. A new name leaves the renaming window as an event,
 * the yard sends it to the server, and the event that follows the reply refreshes the main window.
 */
#include "client/config/room/HomeTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/room/home/HomeEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

using Room::CourtyardExternalRoom;
using Room::CourtyardRoom;

// ---- The yard's main window

class UI_CourtyardExternalMainWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnLeave);
    WIDGET(UIButton, Pet);
    WIDGET(UIButton, m_Room);
    WIDGET(UIButton, LevelUp);
    WIDGET(UIButton, Renamed);
    WIDGET(UILabel, Name);
    WIDGET(UILabel, Level);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void CourtyardInit();
};
WINDOW(UI_CourtyardExternalMainWnd, ui_courtyard_external_main, ui_courtyard)

void UI_CourtyardExternalMainWnd::InitWndOnAwake()
{
    using enum UIFlag;
    m_btnLeave->OnClick([] { AppInterface::GetRoomModule().QuitRoom(); });
    m_Room->OnClick([] { CourtyardRoom::SwitchTo(Room::eRoomModel::CourtyardInternal); });
    Pet->OnClick([] { UIManager::Open(ui_courtyard_pet); });
    LevelUp->OnClick([] { UIManager::Open(ui_courtyard_level_up); });
    // The data is the number of the room to rename, and 0 is the building, whose name this window
    // shows.
    Renamed->OnClick([] { UIManager::Open(ui_courtyard_renamed, {.data = u8{0}}); });
}

void UI_CourtyardExternalMainWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::CourtyardInitRes, {m_shown, this, &UI_CourtyardExternalMainWnd::CourtyardInit});
    // CourtyardInit ignores the name that the event carries and reads the record, which the yard
    // has already updated.
    Messenger::AddListener(
        MessengerEventDef::ChangeHomeBuildingNameRes, {m_shown, this, &UI_CourtyardExternalMainWnd::CourtyardInit});
}

void UI_CourtyardExternalMainWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The record may have arrived before the window was shown, in which case no event would fill
    // it. If it is still on its way, this call does nothing and CourtyardInitRes fills the window
    // later.
    CourtyardInit();
}

void UI_CourtyardExternalMainWnd::CourtyardInit()
{
    const CourtyardExternalRoom* yard = CourtyardExternalRoom::Current();
    if (!yard || !yard->Home())
        return;
    const u8 level = yard->Home()->m_nLevel;
    // The home can rise while the table has a row above its level. If the highest row is 5, level
    // 4 shows "4" with the button, and level 5 shows "MAX" without it.
    const bool canRise = std::ranges::any_of(
        Config_t_home_level::Singleton().Array, [&](const Item_t_home_level& row) { return row.f_HomeLevel > level; });
    Name->SetText(PlainText(yard->NameOfRoom(0)));
    Level->SetText(canRise ? std::to_string(level) : "MAX");
    LevelUp->Object().SetActive(canRise);
}

// ---- The house's main window

class UI_CourtyardInternalMainWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnDecoration);
    WIDGET(UIButton, m_BtnHome);

public:
    void InitWndOnAwake() override;
};
WINDOW(UI_CourtyardInternalMainWnd, ui_courtyard_internal_main, ui_courtyard)

void UI_CourtyardInternalMainWnd::InitWndOnAwake()
{
    m_BtnDecoration->OnClick(
        [] { UIMessageMgr::ShowSystemUnopenedMsgTip(); }); // The house cannot be decorated, so its controls stay.
    m_BtnHome->OnClick([] { CourtyardRoom::SwitchTo(Room::eRoomModel::CourtyardExternal); });
}

// ---- Renaming

/// Renames the room of the house whose number is the window's data.
class UI_CourtyardRenamed : public UI_PopupWnd {
    WIDGET(UILabel, OldName);
    WIDGET(UIInput, InputName);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    // The same limit cuts the text on submit and is checked again on confirmation.
    static constexpr int nickNameLengthLimit = 12;

    u8 m_index = 0;
};
WINDOW(UI_CourtyardRenamed, ui_courtyard_renamed, ui_courtyard)

void UI_CourtyardRenamed::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    // Submitting only shortens the text in the field. It sends nothing; that is left to the OK
    // button.
    InputName->m_onSubmit.Set(
        m_life([this] { InputName->SetValue(CommonFunc::GetStringByLength(InputName->Value(), nickNameLengthLimit)); }));
}

void UI_CourtyardRenamed::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // Data without a usable number selects room 0, the building.
    m_index = wndData.Number<u8>().value_or(0);
    if (const CourtyardExternalRoom* yard = CourtyardExternalRoom::Current())
        OldName->SetText(PlainText(yard->NameOfRoom(m_index)));
}

void UI_CourtyardRenamed::OnClickBtnOk()
{
    using enum NameFault;
    const std::string name = InputName->Value();
    // The checks stop at the first refusal, so the player gets one message, and the window stays
    // open with the text for correction. Only the empty name is told in a box.
    if (NameRefused(name, {{Empty, "房间名称不能为空！"}}, Tell::Box) ||
        NameRefused(name, {{Sensitive, "ContainSensitiveWords"}, {TooLong, "昵称过长", nickNameLengthLimit}}))
        return;
    CloseWnd();
    // The window closes without waiting for the server. The name was copied from the field
    // beforehand, so closing does not affect it, and the main window keeps the old name until the
    // reply.
    Messenger::Broadcast(MessengerEventDef::ChangeHomeBuildingName, m_index, name);
}

// ---- The level

/// The server takes no request to raise a home, so this window only informs.
class UI_CourtyardLevelUp : public UI_PopupWnd {};
WINDOW(UI_CourtyardLevelUp, ui_courtyard_level_up, ui_courtyard)

} // namespace Modules::UI
