/*
 * Lists the born babies in a sliding panel and lets the player take one along or put it back. A
 * cell sends the request through ClientBaby, and the answer returns as a message to the window,
 * which tells the result and slides away. A change of a baby's data redraws the list in place.
 * Closing has two steps in OnClickClose: the panel hides first, and the window closes after it.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/role/babies/OwnBabies.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A baby with the button that takes it along or puts it back. The other parent may have it.
class UI_Cell_QuickCarryBaby : public Component {
    WIDGET(UILabel, lblName);
    WIDGET(UITexture, txIcon);
    WIDGET(UIButton, btnCarry);
    WIDGET(UIButton, btnReset);
    WIDGET(SceneObject, hintCoupleCarry);

public:
    void Show(const BabyInfo& baby);

private:
    ImageSlot m_iconAsset;
};

/// A list that slides into a room, to take a baby along.
class UI_BabyQuickCarryWnd : public QVNormalWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(SceneObject, m_babyGrid);
    WIDGET(SceneObject, m_babyPattern);
    WIDGET(BackAndForthWindow, tpRoot);
    WIDGET(SceneObject, lblNoBabyTips);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowBabies();
    void OnClickClose();
    void OnCarryBabyRes();

    CellList<UI_Cell_QuickCarryBaby> m_cells;
};

COMPONENT(UI_Cell_QuickCarryBaby)
WINDOW(UI_BabyQuickCarryWnd, ui_baby_quick_carry, ui_room_common)

void UI_Cell_QuickCarryBaby::Show(const BabyInfo& baby)
{
    lblName->SetText(baby.ColoredName());
    m_iconAsset.Show(*txIcon, New<ImageAssetItem>("baby/icon", UI_BabyQuickActionWnd::PictureOf(baby)));
    // Exactly one of these three is active: carrier 0 shows the carry button, the player as
    // carrier shows the reset button, and another carrier shows the hint.
    btnCarry->Object().SetActive(baby.m_nCarrierID == 0);
    btnReset->Object().SetActive(baby.CarriedBySelf());
    hintCoupleCarry->SetActive(baby.m_nCarrierID != 0 && !baby.CarriedBySelf());
    // The handlers keep the ID rather than the reference, which need not outlive this call.
    btnCarry->OnClick(m_life([id = baby.m_nID] { ClientBaby::Singleton().Carry(id, true); }));
    btnReset->OnClick(m_life([id = baby.m_nID] { ClientBaby::Singleton().Carry(id, false); }));
}

void UI_BabyQuickCarryWnd::InitWndOnAwake()
{
    btnClose->OnClick({this, &UI_BabyQuickCarryWnd::OnClickClose});
    m_cells.Make(*m_babyGrid, *m_babyPattern);
}

void UI_BabyQuickCarryWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnCarryRes, {m_shown, this, &UI_BabyQuickCarryWnd::OnCarryBabyRes});
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyQuickCarryWnd::ShowBabies});
    // Once carrying is no longer possible in this room, the list has no use and slides away.
    Messenger::AddListener(MessengerEventDef::Baby_IsCanCarryInRoom, m_shown([this](bool isPossible) {
        if (!isPossible)
            OnClickClose();
    }));
}

void UI_BabyQuickCarryWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ShowBabies();
    SlidePanel(*tpRoot, true);
}

void UI_BabyQuickCarryWnd::ShowBabies()
{
    // This is a copy of its own, so that removing the unborn ones leaves the list in OwnBabies
    // whole.
    std::vector<Shared<BabyInfo>> born = OwnBabies::All();
    std::erase_if(born, [](const Shared<BabyInfo>& baby) { return baby->EnumStage() == BabyInfo::Stage::Embryo; });
    m_cells.Show(born.size(), [&](UI_Cell_QuickCarryBaby& cell, int i) { cell.Show(*born[i]); });
    // Tested after the removal, so a player whose only baby is unborn sees the hint too.
    lblNoBabyTips->SetActive(born.empty());
}

void UI_BabyQuickCarryWnd::OnCarryBabyRes()
{
    // The answer closes the panel whether the baby was taken or put back.
    TellCarried();
    OnClickClose();
}

void UI_BabyQuickCarryWnd::OnClickClose()
{
    // Set before Hide starts, so that the end of the animation finds its callback. Closing at once
    // would cut the slide short.
    tpRoot->SetOnHide(m_shown([this] { Close(); }));
    tpRoot->Hide();
}

} // namespace Modules::UI
