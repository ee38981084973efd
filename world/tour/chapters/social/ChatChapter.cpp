#include "client/protocol/social/ChatMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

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
         tour.Type("ui_chat/m_InputContent", "Count me in, I only need to change my shoes first ");
         tour.Touch("ui_chat/m_BtnSymbol");
         tour.Touch("ui_chat_symbol/m_symbolGrid/3");
     }},
    {"said", "her line comes back",
     [](Tour& tour) {
         tour.HoldKey("Escape");
         tour.Touch("ui_chat/m_BtnSendContent");
         tour.Read("Count me in");
     }},
    {"contacts", "she opens the card of a friend",
     [](Tour& tour) {
         tour.Touch("ui_chat/m_BtnOpenExtend");
         tour.Touch("ui_chat/m_contactGrid/0");
     }},
    {"private", "the friend answers in private",
     [](Tour& tour) {
         tour.Touch("ui_chat/btn_Chat");
         tour.Type("ui_chat/m_InputContent", "Are you coming too?");
         tour.Touch("ui_chat/m_BtnSendContent");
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
         tour.Read("Dancers wanted(1)");
     }},
};
const Chapter kChatChapter("chat", "rich", kChatStations);

} // namespace

} // namespace World
