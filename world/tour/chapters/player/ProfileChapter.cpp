/*
 * Plays a veteran's visit to her own profile: she changes birthday, mood, head frame and backdrop,
 * then dresses up her card and looks at her presents. The stations run on one another's windows.
 * Several of them leave a choice unconfirmed, and the next one begins with the touch that confirms
 * or closes it, so they can't be reordered or dropped singly.
 */
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

// The first entry passes OpenOwnProfile itself as its function, since it needs no further step.
const std::vector<Station> kProfileStations = {
    {"own", "a veteran opens her profile", OpenOwnProfile, true},
    {"birthday", "she turns the wheels to her birthday",
        [](Tour& tour) {
            tour.Touch("m_ChangeBirthday");
            tour.Drag("ui_fix_birthday/Scroll", {0, 70}, 1);
            tour.Wait(1);
        }},
    {"mood", "she picks another mood",
        [](Tour& tour) {
            // This confirms the birthday that the last station turned to. The message about the
            // saved data is awaited before the mood window is opened.
            tour.Touch("ui_fix_birthday/m_OkBtn");
            tour.ReadKey("PersonInfoSaveInfoSuc");
            tour.Touch("m_ChangeMood");
            tour.Touch("ui_fix_mood/m_ContentMood/3");
            tour.Wait(1);
        }},
    {"frames", "she tries the frames on her photo",
        [](Tour& tour) {
            tour.Touch("ui_fix_mood/m_OkBtn");
            // The mood takes effect after its OK button, so the role's data is polled. Cells count
            // from 0 and moods from 1 here: cell 3 gives mood 4.
            tour.Until("the new mood", [&] { return tour.Me().Role().m_Mood == 4; });
            tour.Touch("ui_personal_info_new/m_head");
            tour.Touch("m_SpriteChangeHeadFrame");
            tour.Touch("ui_fix_headframe/37001");
        }},
    {"backdrop", "she saves another backdrop",
        [](Tour& tour) {
            tour.Touch("ui_fix_headframe/m_BtnOk");
            tour.Touch("m_btnDressedUp");
            tour.Touch("m_BgGrid/1");
            tour.Touch("m_BtnSavePreview");
            tour.Until("the tip", [] { return Tour::Sees(Tour::kTip); });
        }},
    {"entrance", "she tries an entrance on her avatar",
        [](Tour& tour) {
            tour.Touch("m_BtnDone");
            tour.Touch("m_btnBeautify");
            tour.Touch("m_roomAction/0/m_buttonUse");
            tour.Wait(1);
        }},
    {"moves", "she chooses how she celebrates a victory",
        [](Tour& tour) {
            tour.Touch("TabMoves/#1");
            tour.Touch("Slot5/#1");
            tour.Touch("m_slotGrid/0/m_btnUse");
            tour.Wait(1);
        }},
    {"exchange", "she holds all parts of a card", [](Tour& tour) { tour.Touch("TabExchange/#1"); }},
    {"card", "she exchanges them and uses the card",
        [](Tour& tour) {
            // The exchange has to succeed before the cards tab is opened, because the card used
            // there is the one it brings.
            tour.Touch("m_ItemGrid/0/m_BtnExchange");
            tour.ReadKey("兑换成功");
            tour.Touch("TabCards/#1");
            tour.Touch("m_decorateCtrl/4/m_buttonUse");
            tour.Wait(3);
        }},
    {"snapshot", "she takes a picture of it",
        [](Tour& tour) {
            tour.Touch("m_btnCapture");
            tour.Find("m_capture/m_btnShare");
        }},
    {"gifts", "she looks at her presents",
        [](Tour& tour) {
            // The capture view is closed first, so that the button that leads to the presents can
            // be reached.
            tour.Touch("m_capture/m_buttonClose");
            tour.Touch("m_btnBeautify");
            tour.Touch("TabGift/#1");
        }},
};
const Chapter kProfileChapter("profile", "rich", kProfileStations);

} // namespace

} // namespace World
