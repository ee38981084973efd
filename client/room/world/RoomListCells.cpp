/*
 * Fills the rows of a room's two lists, players and characters, and answers taps on them. A
 * player's row keeps no record of its own but looks the player up by role id when tapped. A
 * character's row keeps its table row, from which come its texts, its icon, its red dot and the
 * target of the walk.
 */
#include "client/room/world/RoomListCells.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/UI_NPCDialogWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/world/JapanNPC.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_RoomPlayerInfo)
COMPONENT(UI_Cell_NPCInfo)

void UI_Cell_RoomPlayerInfo::Awake()
{
    UIEventListener::Get(Object()).m_onClick.Set({this, &UI_Cell_RoomPlayerInfo::OnClickIcon});
}

void UI_Cell_RoomPlayerInfo::Show(const RoomPlayerData& record)
{
    // A player who hides the VIP level is shown with level 0.
    m_person->Show(Person{record.roleId, record.sextype, record.roleName, record.roleLevel,
        record.isHideVip ? u16(0) : record.vipLevel, record.FrameID});
    Ref(Object().FindBelow("m_personName"))
        ->Need<UILabel>()
        .SetText(ChatCommonDef::ColoredName(ChatCommonDef::NameColor_World, record.sextype, record.roleName));
}

void UI_Cell_RoomPlayerInfo::OnClickIcon()
{
    // The lookup finds nobody if the player has left since the list was filled, and then the tap
    // does nothing.
    if (const Shared<RoomPlayerData> record = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(m_person->RoleID()))
        UIManager::Open(UIFlag::ui_quick_action, {.data = record});
}

void UI_Cell_NPCInfo::Awake() { UIEventListener::Get(Object()).m_onClick.Set({this, &UI_Cell_NPCInfo::OnClick}); }

void UI_Cell_NPCInfo::Reset(Row<Item_t_world_npc> config)
{
    m_config = config;
    lblName->SetText(Format(config->f_NpcSex == Sex_Type::Boy ? "[1f9ff2]{0}" : "[ff58cf]{0}", config->f_NpcName));
    lblDesc->SetKey(config->f_Npclist_Desc_old);
    m_icon.Show(*txIcon, New<ImageAssetItem>("NpcIcon/", config->f_Npclist_Icon));
    // This must follow the assignment of m_config, which IsPuzzle reads.
    if (IsPuzzle())
        LittleRedPointManager::Singleton().Register(this);
}

bool UI_Cell_NPCInfo::IsPuzzle() const
{
    // One jigsaw function among several is enough. Before the first Reset there is no row, and the
    // answer is false.
    return m_config && std::ranges::any_of(m_config->Functions(), [](const Row<Item_t_world_npc_function>& function) {
        return UI_NPCDialogWnd::Service{function->f_Index} == UI_NPCDialogWnd::PuzzleType;
    });
}

std::vector<ILittleRedPoint*> UI_Cell_NPCInfo::GetLittleRedPoint()
{
    // The check captures the cell and not the row, so a cell that has since been reset to a
    // character without the jigsaw shows no dot.
    const auto hasNews = [this] { return IsPuzzle() && LittleRedPointHelper::Holds(RedDotTopic::Jigsaw); };
    return {LittleRedPoint::Create(eFuncOpenKey::None, *txIcon, hasNews, Vec3(25, 25, 0))};
}

void UI_Cell_NPCInfo::OnClick()
{
    // Outside an open-world room the tap is merely logged. Inside one, a character that the room
    // lacks is ignored.
    if (Room::IWorldWideRoom* room = Room::IWorldWideRoom::Current())
        room->TrySpeakToNPC(m_config);
    else
        Log::Info("This is not a japan room.");
}

} // namespace Modules::UI
