/*
 * Turns the raw words of a chat line into a label with emoji sprites laid over gaps in its text,
 * and answers a few questions and taps that belong to a line. ChatText::Show cleans and masks the
 * words, has ChatCommonDef lay them out and list the emoji, prints the result and then puts a
 * pooled UI_Cell_ChatSymbol on each gap. The printing must come before the placing, because the
 * places are read back from the printed label. Animated emoji then run by themselves in Update.
 */
#include "client/social/chat/cells/ChatText.h"

#include "client/config/social/ChatTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/TextMetrics.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ChatSymbol)
COMPONENT(ChatText)

void UI_Cell_ChatSymbol::Show(u32 set, u32 number)
{
    const Row<Item_t_symbol> row = Config_t_symbol::Singleton().GetConfig(set);
    const std::string name = Format("{0}/{1}", set, number);
    // For set 2 and number 5, a still emoji uses the sprite "2/5", while an animated one gets the
    // prefix "2/5/" and starts at "2/5/1". A set without a row in the table counts as still.
    m_framePrefix = row && row->f_bGIF == 1 ? name + "/" : "";
    m_frame = 1;
    m_Sprite->SetSprite(m_framePrefix.empty() ? name : m_framePrefix + "1");
}

void UI_Cell_ChatSymbol::Update()
{
    constexpr float kFrameSeconds = 0.5f;
    // Time adds up for animated emoji alone, since an empty prefix ends the test first.
    if (m_framePrefix.empty() || (m_time += Clock::UnscaledDelta()) < kFrameSeconds)
        return;
    m_time = 0;
    m_Sprite->SetSprite(m_framePrefix + std::to_string(++m_frame));
    // The number of frames is stored nowhere. When no sprite exists under the next number, the
    // sequence has ended and begins again at 1.
    if (!m_Sprite->Sprite())
        m_Sprite->SetSprite(m_framePrefix + std::to_string(m_frame = 1));
}

Vec2 ChatText::Show(std::string_view text, const Look& look)
{
    constexpr float kSlack = 4; // The label must find no reason to break a line once more.
    std::string words(Trim(StripMarkup(text), "\r\n")), found;
    if (!look.m_isNotice) { // In one paragraph, nobody can begin a line that looks like another's.
        words = Replace(words, "\n", " ");
        if (std::string masked = words; FilterSensitiveWords::IsContainSensitiveWords(masked, found))
            words = masked;
    }
    std::vector<SymbolInfo> symbols;
    const TextMetrics metrics = TextMetrics::Of(*m_chatLabel);
    const std::string laidOut =
        ChatCommonDef::CalculateSymbolSize(metrics, m_chatLabel->m_width - kSlack, look.m_lead + PlainText(words), symbols);
    // If the layout has altered the lead, for instance by breaking a line inside it, it can't be
    // split off by its length. The size is then 0 and the whole text takes the colour of the
    // words.
    const std::size_t leadSize = laidOut.starts_with(look.m_lead) ? look.m_lead.size() : 0;
    const std::string begin = Format("{0}{1}[-]{2}", look.m_leadColor, laidOut.substr(0, leadSize), look.m_color);
    m_chatLabel->SetText(begin + laidOut.substr(leadSize));
    // The index of a symbol counts in laidOut, but the label holds colour codes as well. With a
    // lead of 6 characters and two colour codes of 8, begin has 8 + 6 + 3 + 8 = 25 characters, so
    // an index moves by 25 - 6 = 19, and then by half a gap to reach its middle.
    const int middle = static_cast<int>(begin.size() - leadSize + ChatCommonDef::ReplaceSpace.size() / 2); // of a gap
    for (SymbolInfo& symbol : symbols) // The label may set other scripts otherwise than they were measured.
        symbol.pos =
            CaretPlace(m_chatLabel->Text(), m_chatLabel->Style(), symbol.index + middle) - Vec2(0, metrics.m_lineHeight / 2);

    if (!m_ListSymbol.IsMade())
        m_ListSymbol.Make(m_chatLabel->Object(), *m_symbolPattern);
    m_ListSymbol.Show(symbols.size(), [&](UI_Cell_ChatSymbol& cell, int i) {
        cell.Show(symbols[i].id, symbols[i].num);
        cell.Object().SetLocalPosition(Vec3(m_chatLabel->TextOrigin() + symbols[i].pos, 0));
    });
    return m_chatLabel->PrintedSize();
}

std::string WordsOf(const ChatInfo& line) { return line.IsVoice ? Localization::Get("语音消息") : line.OriginContent; }

std::string BadgeOf(const ChatInfo& line)
{
    return line.isOffline ? Localization::Get("留言") : ChatCommonDef::GetChannelName(line.DisplayChannel(), line.HornType);
}

void OnClickApplyJoinDanceGroup(const ChatInfo& line, Lifetime& life)
{
    if (Refused({{ClientDanceRegiment::Singleton().IsJoinDanceGroup(), "Chat_JoinedInDanceGroup"},
            {!FuncOpenManager::IsEnabled(eFuncOpenKey::DanceGroup), "NoEnoughLevelCantJoinDG"}}))
        return;
    GameMsg_C2S_DanceGroup_Apply msg;
    msg.m_nDanceGroupID = line.danceGroupId;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupApply(msg, Ask(life, [] {}));
}

void OpenPlayerBoard(u32 roleID)
{
    // The blessing that matters is the player's own, not that of the role whose card is asked for.
    // A roleID of 0, as a system line has, opens nothing.
    const bool isBlessing = GroupBlessing::Singleton().CheckIsBlessingByRoleId(ClientPlayer::Singleton().RoleID());
    if (roleID != 0 && !AppInterface::GetDanceModule().DanceLogic() && !isBlessing)
        UI_Chat_PlayerBoardWnd::CreateUI(roleID, UIManager::IsUIShowing(UIFlag::ui_chat) ? UIFlag::ui_chat : UIFlag::ui_world);
}

} // namespace Modules::UI
