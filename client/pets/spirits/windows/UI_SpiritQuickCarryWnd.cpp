/*
 * Lets the player choose which owned spirit follows, from a panel that slides in. Each opening
 * takes the list from ClientSpirit again, sorts it and draws a row for each spirit. A row hands
 * the chosen id, or an empty one for rest, to SpiritCarry, which sends the request. The answer
 * comes back as an event, and success and failure both slide the panel out and then close the
 * window.
 */
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A spirit with the button that takes it along or sends it to rest.
class UI_Cell_QuickCarry : public SpiritCard {
    WIDGET(UIButton, btnCarry);
    WIDGET(UIButton, btnReset);

public:
    void Show(const Shared<ClientSpiritData>& spirit, Callback<std::string> onChange);
};

/// A list that slides into a room, to change the spirit that follows the player.
class UI_SpiritQuickCarryWnd : public QVNormalWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(UIWrapContentHelper, wrapContent);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(BackAndForthWindow, tpRoot);
    WIDGET(SceneObject, lblNoSpiritTips);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void SpiritCarry(const std::string& singleID); // Nobody, if it is empty.
    void OnClickClose();

    std::vector<Shared<ClientSpiritData>> m_listData;
    RowList<UI_Cell_QuickCarry> m_cells;
};

COMPONENT(UI_Cell_QuickCarry)
WINDOW(UI_SpiritQuickCarryWnd, ui_spirit_quick_carry, ui_room_common)

void UI_Cell_QuickCarry::Show(const Shared<ClientSpiritData>& spirit, Callback<std::string> onChange)
{
    ShowSpirit(spirit);
    const bool isLeading = spirit->CurrentState == eSpiritState::Leading;
    // One of the two buttons shows at a time: rest for the spirit that leads, carry for the
    // others.
    btnCarry->Object().SetActive(!isLeading);
    btnReset->Object().SetActive(isLeading);
    btnCarry->OnClick(m_life([onChange, id = spirit->SingleID()] { onChange(id); }));
    btnReset->OnClick(m_life([onChange] { onChange(std::string()); }));
}

void UI_SpiritQuickCarryWnd::InitWndOnAwake()
{
    btnClose->OnClick({this, &UI_SpiritQuickCarryWnd::OnClickClose});
    // Rows read m_listData by index when they are drawn, so the list must be filled before
    // m_cells.Show gets its size.
    m_cells.Make(*wrapContent, Template::Of(*m_rowPattern), m_life([this](UI_Cell_QuickCarry& cell, int index) {
        cell.Show(m_listData.at(index), m_life([this](const std::string& id) { SpiritCarry(id); }));
    }));
}

void UI_SpiritQuickCarryWnd::RegisterMessage()
{
    using ClientData::ClientSpirit;
    Messenger::AddListener(
        ClientSpirit::Str_OnSpiritChangeCarriedSucceed, {m_shown, this, &UI_SpiritQuickCarryWnd::OnClickClose});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeCarriedFail, m_shown([this](ESpriteChangeCarriedRes res) {
        OnClickClose();
        TellResult(res);
    }));
}

void UI_SpiritQuickCarryWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_listData = ClientSpirit::Singleton().GetAllOwnedSpiritList();
    // Done before the size is taken, so the tip for an empty list also appears if none of the
    // owned spirits has a table row.
    std::erase_if(m_listData, [](const Shared<ClientSpiritData>& spirit) { return !spirit->Config(); });
    // Spirits that the comparer ranks equal keep the order in which ClientSpirit gave them.
    std::ranges::stable_sort(m_listData, ClientSpiritDataComparerByQuality);
    m_cells.Show(m_listData.size());
    lblNoSpiritTips->SetActive(m_listData.empty());
    SlidePanel(*tpRoot, true);
}

void UI_SpiritQuickCarryWnd::SpiritCarry(const std::string& singleID)
{
    // The check is on the spirit that leads now, not on the chosen one, so a skill in use blocks a
    // swap as well as a rest. With nobody leading, the request goes out.
    const Shared<ClientSpiritData> leading = ClientSpirit::Singleton().LeadingSpirit();
    if (!Refused({{leading && leading->isUseSkill(), "当前携带精灵使用技能中，不能改变携带精灵，请先解除！", Tell::Box}}))
        ClientSpirit::Singleton().SendMsgChangeCarried(singleID);
}

void UI_SpiritQuickCarryWnd::OnClickClose()
{
    // The window closes from the hook of the panel, not here, so that the slide out is still seen.
    // The hook is set before Hide starts.
    tpRoot->SetOnHide(m_shown([this] { Close(); }));
    tpRoot->Hide();
}

} // namespace Modules::UI
