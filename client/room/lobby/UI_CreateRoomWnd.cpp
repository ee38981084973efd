/*
 * Lets the player set up a new dance room: pick a scene, name it, and for a star-sign room pick a
 * sign. A tap or an arrow in the scene grid changes the current scene and broadcasts a message, on
 * which the window shows that scene's name. The window reads the scene back from the grid when the
 * player confirms, while the sign is kept in m_currentStarSginId. The grid must be filled before
 * the window asks it for a scene.
 */
#include "client/room/lobby/UI_CreateRoomWnd.h"

#include "client/config/progress/StarSignTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/Named.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/waiting/settings/RoomUI_InfomationSetting.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_CreateRoomItem)
COMPONENT(CreateRoomContentGrid)
WINDOW(UI_CreateRoomWnd, ui_create_room, ui_select_room)

void UI_CreateRoomItem::InitInfo(Row<Item_t_scene> scene) { ShowIcon(TextureFolders::Str_CreateRoomFolderName, scene->f_Icon); }

void CreateRoomContentGrid::InitAllItems(std::vector<Row<Item_t_scene>> scenes)
{
    // The cells and their click handlers look scenes up here by index, so the list is replaced
    // before the cells are shown.
    m_scenes = std::move(scenes);
    if (!m_ListGos.IsMade())
        m_ListGos.Make(*m_Grid, *m_ItemGo);
    m_ListGos.Show(m_scenes.size(), [this](UI_CreateRoomItem& item, int index) {
        item.InitInfo(m_scenes.at(index));
        item.Object().Need<UIDragScrollView>();
        OnClick(item.Object(), m_life([this, index] { CheckRoomInfo(m_scenes.at(index)->f_SceneID); }));
    });
    m_btnPrevious->OnClick(m_life([this] { Step(-1); }));
    m_btnNext->OnClick(m_life([this] { Step(1); }));
    SetCurrSceneId(m_scenes.empty() ? 0 : m_scenes.front()->f_SceneID);
}

void CreateRoomContentGrid::SetCurrSceneId(u32 sceneId)
{
    m_CurrSceneId = sceneId;
    m_ListGos.Each([&](UI_CreateRoomItem& item, int index) {
        Named(item.Object(), "m_CheckBox").SetActive(m_scenes.at(index)->f_SceneID == sceneId);
    });
    // Both arrows vanish at an end of the list. Of 3 scenes, the first has just the next arrow;
    // with no scenes, CurrIndex is 0 and neither test holds.
    m_btnPrevious->Object().SetActive(CurrIndex() > 0);
    m_btnNext->Object().SetActive(CurrIndex() + 1 < totalSceneCount());
}

int CreateRoomContentGrid::CurrIndex() const
{
    const auto isCurrent = [this](const Row<Item_t_scene>& scene) { return static_cast<u32>(scene->f_SceneID) == m_CurrSceneId; };
    // An id that is not in the list yields the size of m_scenes, one past the last index.
    return static_cast<int>(std::ranges::find_if(m_scenes, isCurrent) - m_scenes.begin());
}

void CreateRoomContentGrid::Step(int step)
{
    const int index = CurrIndex() + step;
    // Steps do not wrap around: one that would leave the list is ignored.
    if (index < 0 || index >= totalSceneCount())
        return;
    CheckRoomInfo(m_scenes.at(index)->f_SceneID);
    // Maps the index to 0 at the first scene and 1 at the last, so the third of 5 scenes gives 2 /
    // 4 = 0.5. While a listed scene is current, a step gets this far only with two or more scenes,
    // so the divisor is not 0.
    Ref(m_Grid->GetAbove<UIScrollView>())
        ->SetPosition({static_cast<float>(index) / static_cast<float>(totalSceneCount() - 1), 0});
}

void CreateRoomContentGrid::CheckRoomInfo(u32 sceneId)
{
    // A tap on the current scene broadcasts nothing.
    if (sceneId == m_CurrSceneId)
        return;
    // The new id is stored before the broadcast because the listener, SetRoomName, reads it
    // through CurrSceneId.
    SetCurrSceneId(sceneId);
    Messenger::Broadcast(MessengerEventDef::RefreshCreateRoomSceneName);
}

void UI_CreateRoomWnd::InitWndOnAwake()
{
    OnClick(*m_MakeSureBtn, {this, &UI_CreateRoomWnd::CreateRoom});
    OnClick(*m_CancelBtn, {this, &UI_CreateRoomWnd::Close});
    OnClick(*closeBtn, {this, &UI_CreateRoomWnd::Close});
    m_RoomName->m_onSubmit.Add([](UIInput* input) { CutRoomName(input); });
    starRoot->onChosen = {this, &UI_CreateRoomWnd::OnChangeChooseStarSign};
}

void UI_CreateRoomWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::RefreshCreateRoomSceneName, {m_shown, this, &UI_CreateRoomWnd::SetRoomName});
}

void UI_CreateRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr i32 kLounges = 1, kStarSignLounges = 3; // Types of scenes.
    QVNormalWnd::OnShowWnd(wndData);
    // Opened without a room type, the window makes a normal room.
    m_currRoomType = wndData.Number<CreateRoomType>().value_or(CreateRoomType::Normal);
    const bool hasBoss = m_currRoomType == CreateRoomType::StarSignRoom;
    titleLbl->SetKey("创建房间");
    m_RoomName->SetValue(Localization::Get("CreateRoom_DefaultName"));
    m_CreateRoomContentGrid->InitAllItems(Config_t_scene::Singleton().GetRoomDatasByType(hasBoss ? kStarSignLounges : kLounges));
    // InitAllItems chooses a scene without a broadcast, so the name is fetched by hand, and only
    // after the grid has its scenes.
    SetRoomName();
    commonRoot->SetActive(!hasBoss);
    starRoot->Object().SetActive(hasBoss);
    // This follows the general title set above, which a chosen sign replaces with its own.
    if (hasBoss)
        OfferStarSigns();
}

void UI_CreateRoomWnd::OfferStarSigns()
{
    const ClientStarSign& stars = ClientStarSign::Singleton();
    Rows<Item_t_star_sign> signs;
    for (const Shared<ClientStarSignData>& sign : stars.ListAllSign())
        if (sign->IsOpen)
            signs.emplace_back(&sign->Config());
    // Without an open sign there is no front() to fall back on, and the general title stays.
    if (signs.empty())
        return;
    const Shared<ClientStarSignData> current = stars.CurrStarSign(); // It may be a sign that is not open yet.
    // If the current sign is missing or not yet open, the first open one is chosen, so the choice
    // is found among the buttons.
    const Row<Item_t_star_sign> chosen = current && current->IsOpen ? Row<Item_t_star_sign>(&current->Config()) : signs.front();
    starRoot->Show(signs, chosen);
    // Show does not call onChosen, so the id and the title for the first choice are set here.
    OnChangeChooseStarSign(chosen);
}

void UI_CreateRoomWnd::OnChangeChooseStarSign(Row<Item_t_star_sign> sign)
{
    m_currentStarSginId = sign->f_StarSignID;
    titleLbl->SetText(Format(Localization::Get("ChallengeRoom"), sign->f_StarSignName()));
}

void UI_CreateRoomWnd::SetRoomName()
{
    // The id is 0 when the grid has no scenes. If the table has no row for the id, the label keeps
    // its text.
    if (const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(m_CreateRoomContentGrid->CurrSceneId()))
        roomNameLal->SetText(scene->f_SceneName());
}

void UI_CreateRoomWnd::CreateRoom()
{
    const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
    // Only a star-sign room needs a sign; a normal one passes with the id at 0.
    const bool lacksSign = m_currRoomType == CreateRoomType::StarSignRoom && m_currentStarSginId == 0;
    // The missing director is among the refused cases, so the pointer is not used below unless it
    // is there.
    if (Refused({{!director || lacksSign || m_CreateRoomContentGrid->totalSceneCount() == 0, "Room_NotOpenYet"}}))
        return;
    director->CreateDanceWaitRoom(m_RoomName->Value(), m_Password->Value(),
        static_cast<i32>(m_CreateRoomContentGrid->CurrSceneId()), m_currRoomType, m_currentStarSginId,
        toggleCoupleMode->Value() ? 1 : 0, static_cast<u8>(m_MusicTagManager->SelectedIndex()));
}

} // namespace Modules::UI
