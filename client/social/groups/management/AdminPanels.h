#pragma once
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

// The panels that come up over the management window. What a panel listens to ends when it is hidden.

namespace Modules::UI {

/// What the panels share: a way out by their buttons.
class GroupPanel : public Component {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, cancelBtn);
    WIDGET(UIButton, okBtn);

public:
    void Awake() override;
    void Show();
    void Hide();

protected:
    virtual void Open() {} // Fills the panel and subscribes on m_open, which lasts while a page covers the window.
    virtual void ClickOkBtn() = 0;

    /// Tells a refusal, and hides the panel after success.
    template <class Reply>
    void Finish(const Reply& reply)
    {
        if (reply.m_nMsgCode == 0)
            Hide();
        else
            TellRefusal(reply.m_nMsgCode);
    }
    static void TellRefusal(u32 code);

    Lifetime m_open;
};

class Ctrl_ChangeDGName : public GroupPanel {
    WIDGET(UIInput, input);
    WIDGET(UILabel, priceLbl);
    WIDGET(UISprite, m_currency);

protected:
    void Open() override;
    void ClickOkBtn() override;
};

class Ctrl_EditNotice : public GroupPanel {
    WIDGET(UIInput, input);

protected:
    void Open() override;
    void ClickOkBtn() override;

private:
    static constexpr i32 LengthLimit = 84; // Latin characters are one wide, others two.
};

class Cell_DGTransferCtrl;

/// Hands the leadership to another member.
class Ctrl_ChangeLeader : public GroupPanel {
    WIDGET(UIWrapContentHelper, m_memberGrid);
    WIDGET(SceneObject, m_memberPattern);
    WIDGET(SceneObject, m_nobody);
    WIDGET(UILabel, selectMemberLbl);

protected:
    void Open() override;
    void ClickOkBtn() override;

private:
    void ShowCandidates();
    void RefreshUI(const Shared<RedefineDanceGroupMember>& member);

    std::vector<Shared<RedefineDanceGroupMember>> m_candidates;
    RowList<Cell_DGTransferCtrl> m_members;
    u32 m_chosenRole = 0;
};

class Ctrl_DissolveDG : public GroupPanel {
protected:
    void Open() override;
    void ClickOkBtn() override;
};

/// How the group admits players: at once, or after an answer and from a level on.
class Ctrl_ApplySet : public GroupPanel {
    WIDGETS(UIToggle, checkBoxArray, 2); // By EDanceGroupApplyType.
    WIDGET(UILabel, levelLLbl);
    WIDGET(UIButton, addBtn);
    WIDGET(UIButton, subtractBtn);

public:
    void Awake() override;

protected:
    void Open() override;
    void ClickOkBtn() override;

private:
    void ShowSetting(EDanceGroupApplyType type, u16 level);
    void SetLevel(i32 level);
    void Step(i32 change);

    i32 m_currLevel = 1;
};

} // namespace Modules::UI
