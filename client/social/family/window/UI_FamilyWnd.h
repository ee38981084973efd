#pragma once
#include "client/social/family/ClientFamily.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

class UI_FamilyWnd;

/// Whose family is shown. Without another player's profile it is the local player's own.
struct FamilyOwner {
    Shared<OtherPlayerInfo> playerInfo;

    bool IsSelf() const { return !playerInfo; }
    u32 RoleID() const;
    bool IsMarried() const;
};

/// A slot of the family's window. The member's photo can be dragged to another slot.
class UI_Cell_FamilyMember : public Component {
    WIDGET(SceneObject, noMemberObj);
    WIDGET(SceneObject, memberObj);
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblRemarks);
    WIDGET(UILabel, lblKinship);
    WIDGET(SceneObject, btnAddKinship);
    WIDGET(SceneObject, btnEditRemarks);

public:
    u8 pos = 0;
    bool isCouple = false; // The lover's slot.
    SETTINGS(pos, isCouple)

    void Awake() override;
    void Show(UI_FamilyWnd& wnd, const Shared<ClientFamilyMember>& member);
    const Shared<ClientFamilyMember>& Member() const { return m_familyMember; }

private:
    Ref<UI_FamilyWnd> m_wnd;
    Shared<ClientFamilyMember> m_familyMember;
};

/// A player's family around their portrait. The owner invites, labels, gives presents and moves members between the slots.
class UI_FamilyWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, root);
    WIDGET(UITexture, txBG);
    WIDGET(UILabel, lblTotalKinship);
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, btnShop);
    WIDGET(SceneObject, btnQuest);
    WIDGET(SceneObject, btnHelp);
    WIDGET(PersonCell, m_owner);
    WIDGET(UILabel, lblSelfName);
    WIDGETS(UI_Cell_FamilyMember, memberArray, 8);
    WIDGET(PersonCell, m_dragged);

public:
    static void CreateUI(const Shared<OtherPlayerInfo>& playerInfo = nullptr);
    /// Opens a window that takes the place of this one's content. If it cannot be opened, the player is told and onClose runs.
    static void OpenInPlace(UIFlag window, std::any data, Callback<> onClose);

    const FamilyOwner& Owner() const { return m_family; }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void ResetUIData() override;

    void OnStartDragMemberIcon(UI_Cell_FamilyMember& cell);
    void OnDragMemberIcon();
    void OnEndDragMemberIcon();
    void SendPresend(const Shared<ClientFamilyMember>& member);

private:
    void ShowFamily(const UIWndData& wndData);
    void OnGetFamilyInfoRes(bool isDone, u32 total, const FamilyMembers& list);
    void OnOwnFamilyChanged();
    void ShowMembers(u32 totalKinship);
    Callback<> ShowAgain();

    FamilyOwner m_family;
    FamilyMembers m_memberList;
    Ref<UI_Cell_FamilyMember> m_dragCell;
    ImageSlot m_bgAsset;
};

} // namespace Modules::UI
