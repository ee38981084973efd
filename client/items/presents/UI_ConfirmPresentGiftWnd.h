#pragma once
#include "client/items/presents/UI_GiftConfirmWnd.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

/// One friend in the list of receivers.
class UI_PresentTargetWidget : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_bg);

public:
    static constexpr Color GirlColor{1, 70 / 255.0f, 144 / 255.0f, 1}, BoyColor{0, 0, 0, 1};

    static void ResetNameLabel(UILabel& label, const Person& person);
    void Show(const Person& person, bool isSelected);
};

/// Gives presents that the player holds. Without a receiver in its Content, the player picks one of the friends.
class UI_ConfirmPresentGiftWnd : public UI_GiftConfirmWnd {
    WIDGET(SceneObject, m_targetObj);
    WIDGET(SceneObject, m_btnPop);
    WIDGET(UILabel, m_labelSelectedTarget);
    WIDGET(SceneObject, m_popObj);
    WIDGET(SceneObject, m_outside);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_targetTemplate);
    WIDGET(UILabel, m_labelReceiver);

public:
    /// Opens the window from the bag. It only logs if the item is no present.
    static void CreateForItem(u32 itemID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    int MaxCount() const override;
    void OnConfirm(Row<Item_t_present> present, u32 receiverId, u32 count) override;
    std::optional<u32> ReceiverId() const override;
    void Choose(const std::optional<Person>& person);
    void OnClickPop();

    std::optional<Person> m_selectedTarget;
    CellList<UI_PresentTargetWidget> m_targets;
};

} // namespace Modules::UI
