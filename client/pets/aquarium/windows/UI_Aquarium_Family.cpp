/*
 * Shows the player's family in a list with two uses: opened with a fish ID, each cell offers to
 * send that fish; opened without one, each offers a visit. The list is drawn at once from what
 * ClientFamily holds and again when family data arrives. For visits it also requests the
 * relatives' aquariums, and their arrival updates the gift marks. Sending and visiting are only
 * requests; the cells change, or the other aquarium opens, when the matching message comes.
 */
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/family/ClientFamily.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A relative, whose aquarium can be visited or who can be sent a fish.
class UI_Aquarium_FamilyItem : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, m_Label_Remarks);
    WIDGET(SceneObject, m_Btn_Send);
    WIDGET(SceneObject, m_Obj_LabelSend); // The relative has got a fish already.
    WIDGET(SceneObject, m_Btn_Visit);
    WIDGET(SceneObject, m_Obj_Gif); // Gifts wait there.

public:
    /// Without a fish the cell offers a visit.
    void Show(const ClientFamilyMember& member, std::optional<u32> fishID);
    void UpdateInfo();
    void UpdateGiftInfo();

private:
    // The update methods look the relative up by this ID, so they can run again later without the
    // member record.
    u32 m_roleID = 0;
    bool m_isVisit = false;
};
COMPONENT(UI_Aquarium_FamilyItem)

void UI_Aquarium_FamilyItem::Show(const ClientFamilyMember& member, std::optional<u32> fishID)
{
    // Both fields are set before UpdateInfo and UpdateGiftInfo, which read them.
    m_roleID = member.roleID;
    m_isVisit = !fishID;
    m_person->Show(member.playerInfo);
    m_Label_Remarks->SetText(PlainText(member.Label(Relation::IsMarried())));
    engine::OnClick(*m_Btn_Visit, m_life([this] { ClientFish::Singleton().SendVisit(m_roleID); }));
    // Bound anew on each Show because the fish is captured by value. The 0 stands in only for
    // visits, where UpdateInfo hides this button.
    engine::OnClick(
        *m_Btn_Send, m_life([this, fish = fishID.value_or(0)] { ClientFish::Singleton().SendSendFish(m_roleID, fish); }));
    UpdateInfo();
    UpdateGiftInfo();
}

void UI_Aquarium_FamilyItem::UpdateInfo()
{
    // When sending, either the button or the label shows, depending on whether this relative has
    // been sent a fish. For a visit both are hidden.
    const bool hasFish = ClientFish::Singleton().HasSentTo(m_roleID);
    m_Btn_Visit->SetActive(m_isVisit);
    m_Btn_Send->SetActive(!m_isVisit && !hasFish);
    m_Obj_LabelSend->SetActive(!m_isVisit && hasFish);
}

void UI_Aquarium_FamilyItem::UpdateGiftInfo()
{
    const OtherRolerFish* aquarium = ClientFish::Singleton().familyRolerFish.Find(m_roleID);
    // A relative whose aquarium is not known yet gives null and shows no mark. Otherwise one fish
    // with a non-empty m_listDrop is enough.
    m_Obj_Gif->SetActive(m_isVisit && aquarium && std::ranges::any_of(aquarium->m_mapFish, [](const auto& fish) {
        return !fish.second.m_listDrop.empty();
    }));
}

/// The player's family. Opened with a fish, it sends that; otherwise it leads to the others' aquariums.
class UI_Aquarium_Family : public QVNormalWnd {
    WIDGET(SceneObject, m_Btn_Close);
    WIDGET(SceneObject, m_Obj_Grid);
    WIDGET(SceneObject, m_Pre_Family);
    WIDGET(SceneObject, m_empty);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowFriendList(const FamilyMembers& family);

    // Empty means the window is used for visits.
    std::optional<u32> m_fishID;
    CellList<UI_Aquarium_FamilyItem> m_familyItems;
};
WINDOW(UI_Aquarium_Family, ui_aquarium_family, ui_aquarium)

void UI_Aquarium_Family::InitWndOnAwake()
{
    m_familyItems.Make(*m_Obj_Grid, *m_Pre_Family);
    engine::OnClick(*m_Btn_Close, {this, &UI_Aquarium_Family::Close});
}

void UI_Aquarium_Family::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // The message's own list is ignored and the player's family is read back from ClientFamily, so
    // this window shows no other family.
    Messenger::AddListener(ClientFamily::strGetFamilyInfoRes,
        m_shown([this](bool, u32, const FamilyMembers&) { ShowFriendList(ClientFamily::Singleton().SelfFamilyMemberList()); }));
    // Only the marks are updated. Calling ShowFriendList here would request the aquariums again
    // each time they arrive.
    Messenger::AddListener(Events::str_OnAquariumGetFamilyInfo,
        m_shown([this] { m_familyItems.Each([](UI_Aquarium_FamilyItem& cell, int) { cell.UpdateGiftInfo(); }); }));
    Messenger::AddListener(Events::str_OnAquariumSendFish, m_shown([this] {
        m_familyItems.Each([](UI_Aquarium_FamilyItem& cell, int) { cell.UpdateInfo(); });
        // Makes the fish house window, which listens for this, read the bag again after a fish has
        // gone.
        Messenger::Broadcast(Events::str_OnAquariumUpdateFishHourse);
    }));
    Messenger::AddListener(Events::str_OnAquariumVisit,
        m_shown([] { UIManager::Open(UIFlag::ui_aquarium_other, {.data = ClientFish::Singleton().otherRolerFish}); }));
}

void UI_Aquarium_Family::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_fishID = wndData.Number<u32>();
    ShowFriendList(ClientFamily::Singleton().SelfFamilyMemberList());
    // A null list means the family is not loaded yet. Drawing it first clears the cells of an
    // earlier opening, and the reply to this request fills them.
    if (!ClientFamily::Singleton().SelfFamilyMemberList())
        ClientFamily::Singleton().SendMsgGetInfo(ClientPlayer::Singleton().RoleID());
}

void UI_Aquarium_Family::ShowFriendList(const FamilyMembers& family)
{
    const std::size_t count = family ? family->size() : 0;
    // The notice needs a known but empty family; while the list is null it stays hidden.
    m_empty->SetActive(family && family->empty());
    m_familyItems.Show(
        count, [&](UI_Aquarium_FamilyItem& cell, int i) { cell.Show(*family->at(static_cast<std::size_t>(i)), m_fishID); });
    std::vector<u32> roles;
    for (std::size_t i = 0; i < count; ++i)
        roles.push_back(family->at(i)->roleID);
    // The aquariums serve the gift marks, which are hidden when a fish is being sent.
    if (!m_fishID)
        ClientFish::Singleton().SendGetFamilysAquarium(roles);
}

} // namespace Modules::UI
