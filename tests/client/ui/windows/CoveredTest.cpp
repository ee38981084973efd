/*
 * Checks when unfinished input comes back and when it must not. It has to survive a covering page,
 * a lost link and the end of a scene, but it belongs to the player, group or partner it was
 * written for. The tests type into a window, cause one of these events, open the window again
 * where it has gone, and compare the text with what was typed or with an untouched field.
 * JoinOthers changes group and partner for two of them.
 */
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIInput.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"

using namespace Modules::UI;

namespace {

/// The player gets another group and another partner.
void JoinOthers(InGame& game)
{
    // The old group is left before the new one is made, and both requests must succeed, or the
    // tests would go on with the old group. The couple is likewise parted before the player joins
    // another resident, and the frames at the end let the client take in the news.
    World::Player& me = game.Me();
    REQUIRE(me.Ask(GameMsg_C2S_DanceGroup_Quit()));
    GameMsg_C2S_DanceGroup_Create newGroup;
    newGroup.m_strName = "Night owls";
    REQUIRE(me.Ask(newGroup));
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    couples.Part(me);
    couples.Tell(couples.Join(me, game.Resident(5)));
    game.Frames(3);
}

} // namespace

TEST_CASE("what a player has half written or chosen is there again when a page that covered it has gone")
{
    InGame game("richboy");
    const DanceGroupBaseWndExtend members{static_cast<i32>(UI_DGBaseWnd::Page::Members)};
    // Touches are made in their order and come before the typing, since some fields appear only
    // after a button. Their paths start at the window. Cases can leave out what they do not need.
    const struct {
        UIFlag m_window;
        std::vector<std::string> m_touches;
        std::vector<std::string> m_fields = {};
        std::any m_data = {};
    } cases[] = {
        {UIFlag::ui_dance_base, {"changeNameBtn"}, {"changeDGNameCtrl/input"}},
        {UIFlag::ui_dance_base, {"noticeTitleGo"}, {"editNoticeCtrl/input"}},
        {UIFlag::ui_dance_base, {"transforLeaderBtn", "m_memberGrid/#1"}, {}, members},
        {UIFlag::ui_dance_base, {"applySetBtn", "applySetCtrl/addBtn"}},
        {UIFlag::ui_dance_regiment_group_mail, {}, {"inputTitle", "input"}},
        {UIFlag::ui_add_dg_post, {}, {"posNameInput", "posCountInput"}, ParamAddTitle{eTitleType::AddTitle, 0}},
        {UIFlag::ui_yacht_createroom, {"m_AddGem"}, {"partyNoticeInput", "timeInput_H"}},
        {UIFlag::ui_create_room, {}, {"m_RoomName", "m_Password"}},
        {UIFlag::ui_service, {}, {"m_InputSuggestion"}},
        {UIFlag::ui_fix_name, {}, {"m_NewNickName"}},
        {UIFlag::ui_honor, {"m_suitEntry", "pokedexItemArray0", "m_nextSuits"}},
    };
    for (const auto& [window, touches, fields, data] : cases) {
        const std::string root(NameOf(window));
        CAPTURE(root);
        CAPTURE(touches.size());
        game.Open(window, {.data = data});
        for (const std::string& touch : touches)
            game.Touch(root + "/" + touch);
        for (const std::string& field : fields)
            game.Type(root + "/" + field, "23");
        game.Wait(1);
        // Besides the typed fields this text holds whatever the touches have opened or chosen, so
        // the comparison covers both.
        const std::string before = game.TextOf(root);
        game.Open(UIFlag::ui_rank);
        // If the rank page did not hide the window, the check below would prove nothing.
        REQUIRE_FALSE(game.Sees(root));
        // Only the covering page is closed; the window has to come back by itself, as it is not
        // opened again.
        UIManager::HideUIWnd(UIFlag::ui_rank);
        game.Wait(1);
        CHECK(game.TextOf(root) == before);
        // Several cases use the same window, so it is closed to keep one case's input out of the
        // next.
        UIManager::HideUIWnd(window);
        game.Frames(2);
    }
}

TEST_CASE("a longer text that is being written outlasts a lost link, unless the player closes its window herself")
{
    using Profile = UI_PersonalInfoNewWnd;
    InGame game("rich");
    // m_way is a button to touch before the field can be found; where it is empty, the field is
    // there on opening.
    const struct {
        UIFlag m_window;
        std::string m_field, m_way = {};
        std::any m_data = {};
    } cases[] = {
        {UIFlag::ui_dance_regiment_group_mail, "inputTitle"},
        {UIFlag::ui_dance_regiment_group_mail, "input"},
        {UIFlag::ui_dance_base, "editNoticeCtrl/input", "noticeTitleGo"},
        {UIFlag::ui_lover_diary_writing, "m_input"},
        {UIFlag::ui_service, "m_InputSuggestion"},
        {UIFlag::ui_personal_info_new, "m_SignInput"},
        {UIFlag::ui_personal_info_new, "m_inputCrewNotice", "", Profile::Content{Profile::TagType::Crew}},
        {UIFlag::ui_personal_info_new, "m_inputLoveDeclaration1", "", Profile::Content{Profile::TagType::Couple}},
    };
    for (const auto& [window, field, way, data] : cases) {
        const std::string root(NameOf(window)), input = root + "/" + field;
        CAPTURE(input);
        // Opens the window, goes to the field and reads it before anything is typed in this
        // opening.
        const auto textAtFirst = [&, window = window, way = way, data = data] {
            game.Open(window, {.data = data});
            if (!way.empty())
                game.Touch(root + "/" + way);
            game.Find(input);
            return game.TextOf(input);
        };
        // An untouched field may show some text of its own, so its first text is kept for
        // comparison and not taken to be empty.
        const std::string fresh = textAtFirst();
        game.Type(input, "Quick one");
        game.Reconnect();
        CHECK(textAtFirst() == "Quick one");
        // Hiding the window while the link is up counts as the player's own closing and drops the
        // draft, so the next opening shows the first text again.
        UIManager::HideUIWnd(window);
        game.Frames(2);
        CHECK(textAtFirst() == fresh);
        UIManager::HideUIWnd(window);
        game.Frames(2);
    }
}

TEST_CASE("a half-written text waits for the group, the partner and the player for whom it was written")
{
    InGame game("rich");
    // Both lambdas open their window and read its field, which serves for the untouched text as
    // well as for the later comparison.
    const auto mail = [&] {
        game.Open(UIFlag::ui_dance_regiment_group_mail);
        return game.TextOf("ui_dance_regiment_group_mail/input");
    };
    const auto entry = [&] {
        game.Open(UIFlag::ui_lover_diary_writing);
        return game.TextOf("ui_lover_diary_writing/m_input");
    };
    const std::string noMail = mail();
    game.Type("ui_dance_regiment_group_mail/input", "For the group");
    const std::string noEntry = entry();
    game.Type("ui_lover_diary_writing/m_input", "For Kai");
    // The lost link comes first, so that there are kept drafts which could reach the new group or
    // partner.
    game.Reconnect();

    JoinOthers(game);
    CHECK(mail() == noMail);
    CHECK(entry() == noEntry);
}

TEST_CASE("what a player writes in her profile to a group or a partner is not offered to the next one")
{
    using Profile = UI_PersonalInfoNewWnd;
    InGame game("rich");
    const auto textIn = [&](Profile::TagType tab, const std::string& field) {
        game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{tab}});
        game.Find("ui_personal_info_new/" + field);
        return game.TextOf("ui_personal_info_new/" + field);
    };
    // These first calls are made to open the right tab before typing; their result is not needed.
    textIn(Profile::TagType::Crew, "m_inputCrewNotice");
    game.Type("ui_personal_info_new/m_inputCrewNotice", "For the group");
    textIn(Profile::TagType::Couple, "m_inputLoveDeclaration1");
    game.Type("ui_personal_info_new/m_inputLoveDeclaration1", "For Kai");
    JoinOthers(game);
    // The new partner or group may have a text of its own, so the checks ask that the old draft is
    // gone and not that the field is empty.
    CHECK(textIn(Profile::TagType::Couple, "m_inputLoveDeclaration1") != "For Kai");
    CHECK(textIn(Profile::TagType::Crew, "m_inputCrewNotice") != "For the group");
}

TEST_CASE("a syllable that the input method has not settled is kept when a scene's end closes the window")
{
    InGame game;
    for (const auto& [window, field] :
        {std::pair{UIFlag::ui_service, "ui_service/m_InputSuggestion"}, std::pair{UIFlag::ui_chat, "ui_chat/m_InputContent"}}) {
        game.Open(window);
        game.Type(field, "안녕");
        // The field is touched again so that it has the focus when the syllable is composed.
        game.Touch(field);
        UIKeyboard::Compose("하");
        game.Frames(2);
        // The windows are closed while the last syllable is still being composed, so closing
        // itself must add it to the two settled ones.
        UIManager::CleanAllWnd();
        game.Open(window);
        game.Find(field);
        CHECK(game.TextOf(field) == "안녕하");
    }
}

TEST_CASE("whoever logs in next reads nothing that another player was writing, and she finds it again")
{
    InGame game("rich");
    const std::pair<UIFlag, std::string> fields[] = {
        {UIFlag::ui_service, "ui_service/m_InputSuggestion"},
        {UIFlag::ui_chat, "ui_chat/m_InputContent"},
    };
    // Logs in, opens both windows and joins their values in the order of the fields. Value gives
    // what is in the input, where a hint shown in an empty field could pass for text.
    const auto textsOf = [&](const std::string& account) {
        game.LogInAgain(account);
        std::string texts;
        for (const auto& [window, field] : fields) {
            game.Open(window);
            texts += game.Find(field).Get<UIInput>()->Value();
        }
        return texts;
    };
    for (const auto& [window, field] : fields) {
        game.Open(window);
        game.Type(field, "Secret");
    }
    // The order matters: the other account logs in between, so the last check shows that its login
    // has not wiped the first player's drafts.
    CHECK(textsOf("new").empty());
    CHECK(textsOf("rich") == "SecretSecret");
}
