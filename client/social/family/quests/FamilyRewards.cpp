// A relative's label, the head frames that kinship earns, and the family's tab of the task window.

#include "client/assets/AssetItems.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/social/family/ClientFamily.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Letters.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Gives a relative a label. It is opened with the member.
class UI_FamilyRemarks : public UI_PopupWnd {
    static constexpr i32 FamilyRemarksLimitLenght = 12; // In the width of Latin characters.
    WIDGET(UILabel, lblNowRemarks);
    WIDGET(UIInput, inputSetRemarks);

public:
    void InitWndOnAwake() override
    {
        UI_PopupWnd::InitWndOnAwake();
        // The text is cut back on each change, so the limit already applies by the time
        // OnClickBtnOk reads the input.
        inputSetRemarks->m_onChange.Add(m_life(
            [](UIInput* input) { input->SetValue(CommonFunc::GetStringByLength(input->Value(), FamilyRemarksLimitLenght)); }));
    }

    void RegisterMessage() override
    {
        // The window closes when the update event arrives and not on the click, so a label that
        // was refused or not yet answered leaves the input open.
        Messenger::AddListener(ClientFamily::strUpdateFamilyRemarksRes, m_shown([this](u32, const std::string&) { CloseWnd(); }));
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        UI_PopupWnd::OnShowWnd(wndData);
        const auto* data = wndData.Get<Shared<ClientFamilyMember>>();
        // Without a member the window closes at once, because OnClickBtnOk dereferences m_member
        // unchecked.
        if (!data || !*data)
            return Close();
        m_member = *data;
        lblNowRemarks->SetText(m_member->Label(false));
    }

    void OnClickBtnOk() override
    {
        // Text with nothing visible in it counts as an empty label. If the member had "Bro",
        // clearing the input sends "" and removes it; if there was no label, both sides are equal
        // and no request goes out.
        const std::string remarks = IsSeen(inputSetRemarks->Value()) ? inputSetRemarks->Value() : "";
        if (remarks != m_member->remarks && !NameRefused(remarks, {{NameFault::Sensitive, "ContainSensitiveWords"}}))
            ClientFamily::Singleton().SendMsgUpdateRemarks(m_member->roleID, remarks);
    }

private:
    Shared<ClientFamilyMember> m_member;
};
WINDOW(UI_FamilyRemarks, ui_family_remarks, ui_personal_info_new)

// ---- Head frames

/// A head frame, which the family's greatest kinship opens.
class UI_Cell_FamilyHelp : public Component {
    WIDGET(UITexture, txIcon);
    WIDGET(SceneObject, noActivated);
    WIDGET(SceneObject, activated);
    WIDGET(UILabel, lblKinship);
    WIDGET(SceneObject, btnActive);

public:
    // Puts the cell in one of three states: owned, still out of reach, or ready to be claimed.
    // Exactly one of the three objects is active. With a requirement of 500, a greatest kinship of
    // 499 shows the frame as not activated, while 500 shows the button. An owned frame counts as
    // owned whatever the kinship is.
    void Show(const Item_t_family_head_frame& config)
    {
        constexpr Color kOwned{1, 1, 1, 1}, kAhead{0.35f, 0.35f, 0.45f, 1};
        const u32 frame = config.f_Head_Frame;
        const bool isOwned = ClientItem::Singleton().GetItemAllCount(frame) != 0;
        const bool isAhead = config.f_Total_Kinship > ClientFamily::Singleton().MaxKinshipValue;
        activated->SetActive(isOwned);
        noActivated->SetActive(!isOwned && isAhead);
        btnActive->SetActive(!isOwned && !isAhead);
        txIcon->SetColor(isOwned ? kOwned : kAhead);
        lblKinship->SetText(std::to_string(config.f_Total_Kinship));
        // The icon is requested just once per cell. That works because ShowFrames maps cell i to
        // row i of the same table each time, so a redraw doesn't change which frame a cell stands
        // for. Sorting or filtering the rows would leave old icons behind.
        if (m_iconAsset.IsEmpty())
            m_iconAsset.Show(
                *txIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, ItemCommonDef::GetPlayerFrameName(frame)));
        OnClick(*btnActive, m_life([frame] { ClientFamily::Singleton().SendMsgGetFamilyHeadFrame(frame); }));
    }

private:
    ImageSlot m_iconAsset;
};
COMPONENT(UI_Cell_FamilyHelp)

class UI_FamilyHelp : public UI_PopupWnd {
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, m_pattern);

public:
    void InitWndOnAwake() override
    {
        UI_PopupWnd::InitWndOnAwake();
        m_listCell.Make(*grid, *m_pattern);
    }
    void RegisterMessage() override
    {
        // A claimed frame changes the owned count that the cells read, so the response redraws
        // them and the button gives way to the activated mark.
        Messenger::AddListener(ClientFamily::strGetFamilyHeadFrameRes, {m_shown, this, &UI_FamilyHelp::ShowFrames});
    }
    void OnShowWnd(const UIWndData& wndData) override
    {
        UI_PopupWnd::OnShowWnd(wndData);
        ShowFrames();
    }

private:
    void ShowFrames()
    {
        const std::vector<Item_t_family_head_frame>& frames = Config_t_family_head_frame::Singleton().Array;
        m_listCell.Show(frames.size(), [&](UI_Cell_FamilyHelp& cell, int i) { cell.Show(frames[static_cast<std::size_t>(i)]); });
    }

    CellList<UI_Cell_FamilyHelp> m_listCell;
};
WINDOW(UI_FamilyHelp, ui_family_help, ui_personal_info_new)

// ---- Quests

class FamilyQuestCtrl : public TaskTab {
    WIDGET(SceneObject, m_familyGrid);
    WIDGET(SceneObject, m_familyPattern);
    WIDGET(SceneObject, m_noQuests);

public:
    void ChooseHandle() override
    {
        const QuestList quests = ClientTask::Singleton().FamilyQuestList();
        // The cell list is made on the first call and reused later, since ChooseHandle can run
        // again whenever the tab is chosen.
        if (!m_quests.IsMade())
            m_quests.Make(*m_familyGrid, *m_familyPattern);
        m_quests.Show(quests.size(), [&](QuestRow& row, int i) { row.Show(quests[static_cast<std::size_t>(i)]); });
        m_noQuests->SetActive(quests.empty());
    }

private:
    CellList<QuestRow> m_quests;
};
COMPONENT(FamilyQuestCtrl)

} // namespace Modules::UI
