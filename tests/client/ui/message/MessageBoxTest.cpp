/*
 * Opens message boxes of each kind and touches their buttons, then reads the answers that the
 * actions wrote down. Boxes are asked for through UIMessageMgr, or by a broadcast for the ones
 * with a currency or an invitation. The answers are bound to the fixture's owner, which lets a
 * test end the asker's life while its question is open. Further tests look at scrolling, at a
 * foreign widget in place of the text, and at where the currency's icon is put.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UISprite.h"
#include "tests/client/ui/DemoInterface.h"

using Modules::UI::UI_MessageBoxWnd;
using Modules::UI::UIMessageMgr;

namespace {

struct BoxGame : DemoInterface {
    Owner m_owner;
    std::string m_answers;

    // Adds its text and a space to the record, so that the record shows the order as well as the
    // number of calls. It is bound to the owner and ends with it.
    Callback<> Answer(const std::string& text)
    {
        return m_owner.GetLife()([this, text] { m_answers += text + " "; });
    }
    void ShowWithCurrency(const std::string& text)
    {
        Messenger::Broadcast(MessengerEventDef::ShowMsgBoxAndCurrency, MsgBoxType::OKAndCancel, text,
            MallCurrencyType::MallCurrencyType_Gold, Answer("ok"), Answer("cancel"));
        // One frame lets the text be laid out and the icon take its place before either is read.
        Frames(1);
    }
};

} // namespace

TEST_CASE("each button of the message box runs the action that its kind of box asks for, and that one may open the next box")
{
    BoxGame game;
    // The close button has no action of its own here: it means OK where OK is the sole answer,
    // also for the kind None, and cancel where there are two. A scroll tip runs nothing. The word
    // next comes from the second box, which the first action opens.
    const struct {
        MsgBoxType m_type;
        const char* m_button;
        const char* m_answers;
    } cases[] = {
        {MsgBoxType::OK, "m_BtnOnlyOK", "ok next "},
        {MsgBoxType::OK, "m_Close", "ok next "},
        {MsgBoxType::None, "m_Close", "ok next "},
        {MsgBoxType::OKAndCancel, "m_BtnOK", "ok next "},
        {MsgBoxType::OKAndCancel, "m_BtnCancel", "cancel next "},
        {MsgBoxType::OKAndCancel, "m_Close", "cancel next "},
        {MsgBoxType::ScrollTip, "m_Close", ""},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_type);
        CAPTURE(one.m_button);
        // The action opens another box while the first is still handling the touch. The first must
        // be closed before its action runs, or it would close the new question along with itself.
        const auto andThen = [&](const char* answer) {
            return Callback<>(game.m_owner.GetLife()([&game, answer] {
                game.m_answers += std::string(answer) + " ";
                UIMessageMgr::ShowMessageBoxOnlyOK("Another question", game.Answer("next"));
            }));
        };
        // Replaced before anyone answers. Its action must not run, neither now nor later, so the
        // word old is in none of the expected answers.
        UIMessageMgr::ShowMessageBox(MsgBoxType::OK, "Old", "It is replaced", game.Answer("old"));
        UIMessageMgr::ShowMessageBox(one.m_type, "Title", "Question", andThen("ok"), andThen("cancel"));
        game.Frames(1);
        CHECK(game.TextOf("UI_MessageBox/m_Tip") == "Title");
        game.Touch("UI_MessageBox/" + std::string(one.m_button));
        // A scroll tip has no action and so opens no second box; the other kinds do.
        if (UI_MessageBoxWnd::IsShowing()) {
            CHECK(game.TextOf("UI_MessageBox/m_Content") == "[505050]Another question[-]");
            game.Touch("UI_MessageBox/m_BtnOnlyOK");
        }
        CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
        CHECK(std::exchange(game.m_answers, {}) == one.m_answers);
    }
}

TEST_CASE("a message box without a title is a notice; hidden from outside it runs nothing")
{
    BoxGame game;
    // This call takes no title, and the box puts in its own. An empty title given on purpose to
    // the scroll box below stays empty.
    UIMessageMgr::ShowMessageBoxOKCancel("Text", game.Answer("ok"), game.Answer("cancel"));
    CHECK(game.TextOf("UI_MessageBox/m_Tip") == "Notice");
    // Takes effect without a frame, and counts as no answer: neither ok nor cancel may be written
    // down.
    UIMessageMgr::HideMessageBoxImmediate();
    CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
    UIMessageMgr::ShowScrollMessageBox("", "Long text");
    CHECK(game.TextOf("UI_MessageBox/m_Tip").empty());
    CHECK(game.TextOf("UI_MessageBox/ScrollTipContent") == "Long text");
    CHECK(game.m_answers.empty());
}

TEST_CASE("a question closes when the one who asked it has gone, and a notice stays")
{
    for (const auto& [type, stays] : {std::pair(MsgBoxType::OKAndCancel, false), {MsgBoxType::OK, true}}) {
        BoxGame game;
        UIMessageMgr::ShowMessageBox(type, "Text", game.Answer("ok"));
        game.Frames(1);
        CHECK(UI_MessageBoxWnd::IsShowing());
        // Ends the life the answer is bound to. A question nobody can take an answer for any more
        // closes by the next frame, while a box with just an OK still has something to tell. Each
        // pass needs a game of its own, with an owner still alive.
        game.m_owner.GetLife().End();
        game.Frames(1);
        CHECK(UI_MessageBoxWnd::IsShowing() == stays);
    }
}

TEST_CASE("a long text is read by dragging it, and the next one begins at its top")
{
    BoxGame game;
    std::string text;
    for (int i = 0; i < 40; ++i)
        text += "Be kind to those who are new.\n";
    UIMessageMgr::ShowScrollMessageBox("Rules", text);
    game.Frames(2);
    UIScrollView& view = *game.Find("UI_MessageBox/m_ScrollView").Get<UIScrollView>();
    const float start = view.Object().LocalPosition().y;
    UITouches::Press(-1, {640, 300});
    // Goes up in ten steps of 20, with a frame after each, so that the view sees a drag and not a
    // jump. The finger travels 200; a little may be lost before the drag takes hold, so more than
    // 150 is asked for.
    for (int y = 320; y <= 500; y += 20) {
        UITouches::Move(-1, {640, static_cast<float>(y)});
        game.Frames(1);
    }
    UITouches::Release(-1, {640, 500});
    game.Frames(1);
    CHECK(view.Object().LocalPosition().y > start + 150);
    UIMessageMgr::ShowScrollMessageBox("Rules", text + "And dance!");
    game.Frames(1);
    // The new text differs just in its last line. The view still has to begin at the top, not
    // where the last reader stopped.
    CHECK(view.Object().LocalPosition().y == doctest::Approx(start));
}

TEST_CASE("a message box shows somebody else's widget in place of the text, and only the last one")
{
    BoxGame game;
    // A Ref turns empty when its object is destroyed, which is how the test can tell a widget
    // thrown away from one merely hidden.
    Ref<SceneObject> first(&SceneObject::Create("first")), second(&SceneObject::Create("second"));
    second->SetActive(false);
    UIMessageMgr::ShowMessageBoxOnlyOK("", {}, first.Get());
    // Given the same widget again, the box must not destroy it as the old one and then show what
    // is gone.
    UIMessageMgr::ShowMessageBoxOnlyOK("", {}, first.Get()); // the same once more
    CHECK(first->IsActive());
    // A new widget takes the place of the first, which is destroyed at once; the new one is
    // switched on by the box, having been handed over inactive.
    UIMessageMgr::ShowMessageBoxOnlyOK("", {}, second.Get());
    CHECK_FALSE(first);
    CHECK(second->IsActive());
    CHECK_FALSE(game.IsSeen("UI_MessageBox/m_Content"));
    UIMessageMgr::ShowMessageBoxOnlyOK("Text");
    CHECK_FALSE(second->IsActive());
    CHECK(game.IsSeen("UI_MessageBox/m_Content"));
}

TEST_CASE("the currency's icon stands behind the last word before its mark")
{
    BoxGame game;
    const auto iconPlace = [&](const std::string& text) {
        game.ShowWithCurrency(text);
        CHECK(game.TextOf("UI_MessageBox/m_Content").find('#') == std::string::npos);
        // -1000 stands for an icon that is not seen, far left of the places it can take in the
        // box. The mark itself must be gone from the text in either case.
        return game.IsSeen("UI_MessageBox/m_Currency") ? game.Find("UI_MessageBox/m_Currency").LocalPosition().x : -1000;
    };
    CHECK(iconPlace("no mark") == -1000);
    // A mark with no word before it has nothing to stand behind, so there is no icon.
    CHECK(iconPlace("#### first") == -1000);
    const float one = iconPlace("200 ####, for a new name");
    const float two = iconPlace("200 ####, or 300 #### for two");
    CHECK(one > -250);
    // With two marks the last one counts, so the icon stands behind 300 and thus well to the right
    // of where it stood behind 200.
    CHECK(two > one + 100);
    CHECK(game.Find("UI_MessageBox/m_Currency").Get<UISprite>()->m_spriteName == "new/gold");
    game.Touch("UI_MessageBox/m_BtnCancel");
    CHECK(game.m_answers == "cancel ");
}

TEST_CASE("the currency's icon stays inside the box and off the letters, wherever the line breaks")
{
    BoxGame game;
    UILabel& label = *game.Find("UI_MessageBox/m_Content").Get<UILabel>();
    const UISprite& icon = *game.Find("UI_MessageBox/m_Currency").Get<UISprite>();
    // Grows the text by two characters a time, from 22 to 62, so that the line break wanders past
    // the mark in 21 passes.
    for (std::string words = "Do you want this dress"; words.size() < 64; words += " i") {
        CAPTURE(words);
        game.ShowWithCurrency(words + " ####120?");
        const Vec2 place(icon.Object().LocalPosition());
        // Measured from the middle of the box: the icon's distance plus its own half width must
        // not pass the half width of the label.
        CHECK(std::abs(place.x) + icon.LocalMax().x <= label.LocalMax().x);
        CHECK(std::ranges::none_of(label.Layout().m_glyphs, [&](const Glyph& glyph) {
            // Moves the middle of a letter from the layout into the label's space, then compares
            // its distance to the icon's middle with the icon's half width.
            return glm::distance(label.TextOrigin() + (glyph.m_min + glyph.m_max) / 2.0f, place) < icon.LocalMax().x;
        }));
    }
}

TEST_CASE("an invitation has an action for each of its three buttons")
{
    BoxGame game;
    for (const std::string button : {"m_BtnOK", "m_BtnCancel", "m_Close"}) {
        // Unlike the plain box, the close button here has a third action of its own. The empty
        // title becomes Notice.
        Messenger::Broadcast(MessengerEventDef::ShowMsgBoxAccept, std::string(), std::string("Join us"), game.Answer("m_BtnOK"),
            game.Answer("m_BtnCancel"), game.Answer("m_Close"));
        game.Frames(1);
        CHECK(game.TextOf("UI_MessageBox_Accept/m_Tip") == "Notice");
        game.Touch("UI_MessageBox_Accept/" + button);
        CHECK_FALSE(game.IsSeen("UI_MessageBox_Accept/m_Root"));
        CHECK(std::exchange(game.m_answers, {}) == button + " ");
    }
}
