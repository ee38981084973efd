/*
 * Takes a player through a change of lines that fails once and then succeeds. The stations share
 * one window and must keep their order, because the line chosen in the second is still chosen in
 * the third.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kLinesStations = {
    {"open", "a veteran looks at the server's lines",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnLine");
            tour.Find("ui_change_line/m_grid/#3");
        },
        true},
    {"full", "the line she wants is full",
        [](Tour& tour) {
            // The refusal must be in place before the confirming touch sends the request. It holds
            // for one request, so the same button works in the next station.
            tour.RefuseNext<GameMsg_C2S_SwitchLine>(static_cast<u32>(SwitchLineResult::ServerFull));
            tour.Touch("ui_change_line/m_grid/#3");
            tour.Touch("ui_change_line/m_btnConfirm");
            tour.ReadKey("切线失败，服务器已满");
        }},
    {"switched", "the second try succeeds",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOnlyOK");
            tour.Touch("ui_change_line/m_btnConfirm");
            tour.ReadKey("切线成功！");
            tour.Until("the third line", [&] { return Tour::IsInCity() && tour.Me().Role().m_nCurLineID == 3; });
        }},
};
const Chapter kLinesChapter("lines", "rich", kLinesStations);

} // namespace

} // namespace World
