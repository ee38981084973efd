#include "client/player/rename/UI_FixNameWnd.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

const std::vector<Station> kRenameStations = {
    {"typed", "a veteran wants a new name",
     [](Tour& tour) {
         Modules::UI::UI_FixNameWnd::CreateUI(false);
         tour.Type("ui_fix_name/m_NewNickName", "Nova");
     },
     true},
    {"renamed", "she pays for it",
     [](Tour& tour) {
         tour.Touch("ui_fix_name/m_ConfirmBtn");
         tour.ReadKey("CHANGEROLENAME_SUCCESS");
     }},
};
const Chapter kRenameChapter("rename", "rich", kRenameStations);

} // namespace

} // namespace World
