/*
 * Scripts two tours of the chat: one through the chat window's main features, the other through
 * channels, horns, private lines and speech bubbles. Lines reach the client in two ways:
 * ResidentSays and the pushed messages make them arrive as if from the server, while SayInChat
 * types and sends them through the window. UntilChatShows then waits for the words in a given part
 * of the interface. Stations build on what earlier ones left behind, such as an open window, a
 * pushed line or a new friend, so their order matters. Late in the second tour the client logs in
 * as another player.
 */
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/others/Friends.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/Words.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/NewLogin.h"

namespace World {

namespace {

// Pushes a chat line to the client with the resident as its sender. The resident takes no action,
// so this works even while residents are switched off. The horn type is filled in whatever the
// channel is.
void ResidentSays(Tour& tour, std::size_t resident, eChatChannel channel, const std::string& text)
{
    GameMsg_S2C_Chat line;
    line.m_playerSender = tour.Resident(resident).Info();
    line.m_nChannel = static_cast<u8>(channel);
    line.m_nHornType = static_cast<u8>(HornType::BigHorn);
    line.m_strText = text;
    tour.Push(line);
}

const std::vector<Station> kChatStations = {
    {"strip", "lines and a horn show on the strip",
        [](Tour& tour) {
            ResidentSays(tour, 0, eChatChannel::Current, "Who is up for a round? #15#");
            ResidentSays(tour, 1, eChatChannel::World, "Party on the rooftop tonight, everybody is welcome #122#");
            tour.Touch("ui_world_chat_ctrl/m_BtnExpand");
        },
        true},
    {"emoji", "she picks an emoji for her answer",
        [](Tour& tour) {
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            // The text ends in a space so that the emoji picked below stands apart from it. The
            // line stays unsent until the next station.
            tour.Type("ui_chat/m_InputContent", "Count me in, I only need to change my shoes first ");
            tour.Touch("ui_chat/m_BtnSymbol");
            tour.Touch("ui_chat_symbol/m_symbolGrid/3");
        }},
    {"said", "her line comes back",
        [](Tour& tour) {
            tour.Touch("ui_chat/m_BtnSendContent");
            // Looks for the opening words alone, which leaves out the emoji at the end.
            tour.Read("Count me in");
        }},
    {"contacts", "she opens the card of a friend",
        [](Tour& tour) {
            tour.Touch("ui_chat/m_BtnOpenExtend");
            tour.Touch("ui_chat/m_contactGrid/#1");
        }},
    {"private", "the friend answers in private",
        [](Tour& tour) {
            tour.Touch("ui_chat/btn_Chat");
            tour.Type("ui_chat/m_InputContent", "Are you coming too?");
            tour.Touch("ui_chat/m_BtnSendContent");
            // A plain wait gives the friend time to answer; no particular reply is checked.
            tour.Wait(2);
        }},
    {"automatic horn", "she sets up the automatic horn",
        [](Tour& tour) {
            tour.Touch("ui_chat/m_BtnAutoVoice");
            tour.Type("ui_chat_auto_horn/m_InputContent", "Dancers wanted");
        }},
    {"horns", "its line shows among the horns",
        [](Tour& tour) {
            tour.Touch("ui_chat_auto_horn/m_BtnOK");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Touch("ui_chat/m_tabs/Tab2");
            // The line shows with "(1)" after it, so the expected text differs from what was
            // typed.
            tour.Read("Dancers wanted(1)");
        }},
};
const Chapter kChatChapter("chat", "rich", kChatStations);

// Needs the chat window to be open and sends to whatever is selected there: a channel, a private
// partner or, after a choice from the horn menu, a horn.
void SayInChat(Tour& tour, const std::string& text)
{
    tour.Type("ui_chat/m_InputContent", text);
    tour.Touch("ui_chat/m_BtnSendContent");
}

// Waits until the words occur in the text found at the path, which may be a whole list of lines.
// The words also serve as the description of the wait.
void UntilChatShows(Tour& tour, const std::string& path, const std::string& text)
{
    tour.Until(text, [&] { return Words::AreIn(Tour::TextOf(path), text); });
}

const std::vector<Station> kChannelStations = {
    {"shortcuts", "the strip shows a group's line, a family's invitation and the world tour's event",
        [](Tour& tour) {
            // This line is needed again two stations later, where "Rehearsal" is looked for in the
            // chat window.
            ResidentSays(tour, 2, eChatChannel::DanceGroup, "Rehearsal at eight");
            GameMsg_S2C_RecvFamilyApplication invitation;
            invitation.m_playerInfo = tour.Resident(0).Info();
            tour.Push(invitation);
            for (const char* button : {"m_BtnGroup", "m_BtnRecvFamilyApply", "BtnPlane"})
                tour.Find(Format("ui_world_chat_ctrl/{0}", button));
        },
        true},
    {"family", "she reads the invitation",
        [](Tour& tour) {
            tour.Touch("ui_world_chat_ctrl/m_BtnRecvFamilyApply");
            tour.Read("invites you to join their family");
        }},
    {"every channel", "she declines, and the window holds a line of every channel",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox_Accept/m_BtnCancel");
            // The button on the strip has to go once the invitation is declined, which shows that
            // the refusal took effect.
            tour.UntilGone("ui_world_chat_ctrl/m_BtnRecvFamilyApply");
            ResidentSays(tour, 3, eChatChannel::Idol, "Our next show is on Friday");
            ResidentSays(tour, 1, eChatChannel::Private, "Psst, over here");
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            SayInChat(tour, "Good evening #11#");
            // The four lines come from different places: the group's from the first station, two
            // pushed just above and one typed by her. Her own is sought without its "#11#".
            for (const char* line : {"Rehearsal", "next show", "Psst", "Good evening"})
                UntilChatShows(tour, "ui_chat/commonDFSScrollView", line);
        }},
    {"system", "the system's tab holds its own lines, and an announcement runs across the screen",
        [](Tour& tour) {
            GameMsg_S2C_Chat notice;
            notice.m_nChannel = static_cast<u8>(eChatChannel::Admin);
            notice.m_strText = "The fireworks begin at eight.";
            tour.Push(notice);
            tour.Touch("ui_chat/m_tabs/Tab5");
            // This welcome line is not pushed here; it has to be among the system's lines already.
            // The notice pushed above is checked separately by the reading that follows.
            UntilChatShows(tour, "ui_chat/commonDFSScrollView", "Welcome to Quovella!");
            tour.Read(notice.m_strText);
        },
        false, 60},
    {"horns", "she blows a small horn and a big one",
        [](Tour& tour) {
            tour.Touch("ui_chat/m_tabs/Tab2");
            // The first pair names its type so that the second can be plain braces. The choice
            // becomes part of the path: 1 gives "#1", the small horn, and 2 gives "#2", the big
            // one.
            for (const auto& [choice, text] : {std::pair(1, "A small hello"), {2, "A big hello"}}) {
                tour.Touch("ui_chat/m_BtnHorn");
                tour.Touch(Format("ui_chat/m_BtnHorn/m_choiceGrid/#{0}", choice));
                SayInChat(tour, text);
                UntilChatShows(tour, "ui_chat/m_HornChatRoot", text);
            }
        }},
    {"voice", "a voice message has its bars",
        [](Tour& tour) {
            GameMsg_S2C_Chat line;
            line.m_playerSender = tour.Resident(0).Info();
            line.m_nChannel = static_cast<u8>(eChatChannel::Current);
            // The message carries no text, so the check is for the voice sign and not for words.
            line.m_bIsVoice = true;
            tour.Touch("ui_chat/m_tabs/Tab1");
            tour.Push(line);
            tour.Until("the bars", [] { return Tour::Sees("ui_chat/m_voiceSign"); });
        }},
    {"absent", "she writes to a friend who is away",
        [](Tour& tour) {
            tour.Touch("ui_chat/m_BtnClose");
            GameMsg_C2S_FriendApplication application;
            application.m_RoleID = tour.Me().Id();
            // The request comes from the other player and names her as the one to befriend, so
            // that she has something to accept.
            tour.Prepare("richboy").Ask(application);
            // Accepts one application per round until he is among her friends. The pause lets an
            // acceptance take effect before the list is looked at again.
            while (!Friends::GetFriend(tour.Prepare("richboy").Id())) { // Others ask before him.
                tour.Until("an application", [] { return Tour::Sees("ui_friend_apply_box"); });
                tour.Touch("ui_friend_apply_box/okBtn");
                tour.Wait(1);
            }
            // The friend can be dereferenced because the loop above ends only when he is found.
            // The private chat is opened directly for him.
            Modules::UI::UI_ChatWnd::Create(Friends::GetFriend(tour.Prepare("richboy").Id())->AsPartner());
            SayInChat(tour, "See you at the fireworks");
            UntilChatShows(tour, "ui_chat/priveDFSScrollView", "See you at the fireworks");
        }},
    {"waiting", "the line waits for him when he logs in",
        [](Tour& tour) {
            // From here on the client plays richboy, so the private window shows from his side the
            // line that was sent to him.
            LogInAnew(tour, "richboy");
            tour.Touch("ui_world_chat_ctrl/m_BtnPrivate");
            UntilChatShows(tour, "ui_chat/priveDFSScrollView", "See you at the fireworks");
        }},
    {"bubble", "in a room his line and the answer show over their heads",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false); // Another line of hers would take the bubble.
            // The previous station leaves the chat window open, yet the touch is made only if it
            // is there, so this station also works without it.
            if (Tour::Sees("ui_chat"))
                tour.Touch("ui_chat/m_BtnClose");
            HostRoom(tour, 2);
            tour.Wait(4);
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            tour.Touch("ui_chat/m_tabs/Tab1");
            SayInChat(tour, "Ready? #11#");
            // The window is closed before the answer arrives, leaving the view to the bubbles.
            tour.Touch("ui_chat/m_BtnClose");
            ResidentSays(tour, 0, eChatChannel::Current, "Always! #123#");
            // Both lines are looked for in the bubbles, not in the chat's list, and without the
            // codes between hash signs.
            for (const char* line : {"Ready?", "Always!"})
                UntilChatShows(tour, "ui_chat_bubble", line);
        },
        true},
};
const Chapter kChannelsChapter("channels", "rich", kChannelStations);

} // namespace

} // namespace World
