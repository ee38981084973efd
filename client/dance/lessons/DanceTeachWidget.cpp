/*
 * Shows a picture button for each of four modes and starts the matching tutorial round on a click.
 * StartLesson builds the round's parameters from the configuration and hands them to a lesson
 * director, which the current room director gives way to. Both steps are static, so they need no
 * widget.
 */
#include "client/dance/lessons/DanceTeachWidget.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/room/SceneTables.h"
#include "client/dance/lessons/Director_DanceLesson.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/UITouch.h"

COMPONENT(DanceTeachWidget)

namespace Modules::UI {
COMPONENT(UISettingCtrl_DanceTeaching)
} // namespace Modules::UI

void DanceTeachWidget::Start()
{
    using enum eDanceGameMode;
    const std::tuple<UITexture*, eDanceGameMode, eDanceGameMode> buttons[] = {{&*m_btnBubble, Bubble, BubbleGuide},
        {&*m_btnAudition, Audition, AuditionGuide}, {&*m_btnDynamic, Dynamic, DynamicGuide}, {&*m_btnTrack, Track, TrackGuide}};
    // The slots are used up in step with the table, so m_imageAssets needs at least as many
    // entries as there are buttons.
    auto image = m_imageAssets.begin();
    for (const auto& [button, mode, tutorial] : buttons) {
        OnClick(button->Object(), m_life([lesson = tutorial] { StartLesson(lesson); }));
        // The picture is named after the mode itself, while the click starts its tutorial
        // counterpart.
        image++->Show(*button, New<ImageAssetItem>(Modules::UI::TextureFolders::Str_ModeIconFolderName, NameOf(mode)));
    }
    if (!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Track))
        m_btnTrack->Object().Parent()->SetActive(false); // The card goes with its picture.
}

/* static */ std::optional<Dance::DanceParameter> DanceTeachWidget::GetDanceParam()
{
    const Config_t_game_config& config = Config_t_game_config::Singleton();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(config.DanceGuide_SceneID);
    if (!scene)
        return std::nullopt;
    Dance::DanceParameter param;
    param.MusicID = config.DanceGuide_MusicID;
    param.StageName = scene->f_Resources;
    // The list holds the player alone, as nobody else dances in a tutorial.
    param.DancePlayerDataList = {ClientRoom::Singleton().GetSelfRoomData()};
    param.difficulty = 1;
    return param;
}

/* static */ void DanceTeachWidget::StartLesson(eDanceGameMode mode)
{
    using Modules::UI::Tell, Modules::UI::TellKey;
    // The parameters are checked before the room is left, so a missing scene row costs the player
    // a tip and not the room.
    const std::optional<Dance::DanceParameter> param = GetDanceParam();
    if (!param)
        return TellKey("EChangeDanceInfoRes_WrongScene", Tell::Tip);
    // Without a current room director there is nothing to take over from, and the click has no
    // effect.
    if (const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current())
        scene->QuitDirector(New<Quovella::Director_DanceLesson>(mode, *param));
}
