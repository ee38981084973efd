// The rows of the chat window and of the chat strip.

#include "client/social/chat/cells/ChatLineCells.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/DateTime.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/cells/ChatText.h"
#include "client/social/chat/cells/DynamicFlexibleSizeScrollView.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

Person SpeakerOf(const ChatInfo& line)
{
    if (line.IsSenderSelf)
        return Person::Self();
    return {line.SenderRoleID, line.SenderRoleSex, line.SenderRoleName, 0, line.IsVIP() ? line.VIPLevel : u16(0), line.FrameID};
}

u32 PlayerBehind(const ChatInfo& line) { return line.IsOfPlayer() ? SpeakerOf(line).m_roleID : 0; }

float ShowSpokenLine(ChatText& text, UI_VIPIcon& badge, const ChatInfo& line)
{
    constexpr std::string_view StrVipSpace = "　　　", StrColon = ": | ：";
    const Person speaker = line.IsOfPlayer() ? SpeakerOf(line) : Person();
    badge.Object().SetActive(speaker.m_vipLevel != 0);
    badge.SetVipLevel(speaker.m_vipLevel);
    if (!line.IsOfPlayer()) {
        const eChatChannel channel = line.DisplayChannel();
        ChatText::Look look{.m_isNotice = channel == eChatChannel::System};
        if (channel == eChatChannel::System || channel == eChatChannel::Admin) // The notices of a group are plain.
            look.m_color = ChatCommonDef::BBColorRed;
        return text.Show(WordsOf(line), look).y;
    }
    const std::string lead = Format("{0}{1}{2}", speaker.m_vipLevel != 0 ? StrVipSpace : "",
        PlainText(StripMarkup(speaker.m_name)), Localization::Get(StrColon));
    return text.Show(WordsOf(line), {lead, ChatCommonDef::NameColor_World[speaker.m_sex != Sex_Type::Boy]}).y;
}

/// What the two kinds of line have in common: the channel's badge, the text and the button of a group horn.
class ChatLineCell : public DFSItemCtrl {
protected:
    WIDGET(UISprite, m_SpriteChannelBG);
    WIDGET(UILabel, m_LabelChannel);
    WIDGET(ChatText, m_LabelContent);
    OPTIONAL_WIDGET(UIButton, m_BtnApplyJoinDanceGroup);
    OPTIONAL_WIDGET(SceneObject, m_BtnInfo);

    void ShowChannel(const Shared<ChatInfo>& line);
};

void ChatLineCell::ShowChannel(const Shared<ChatInfo>& line)
{
    m_SpriteChannelBG->SetSprite(ChatCommonDef::GetChannelBGSpriteName(line->DisplayChannel()));
    m_LabelChannel->SetText(BadgeOf(*line));
    if (m_BtnApplyJoinDanceGroup) {
        m_BtnApplyJoinDanceGroup->Object().SetActive(line->HornType == HornType::GroupHorn);
        m_BtnApplyJoinDanceGroup->OnClick(m_life([this, line] { OnClickApplyJoinDanceGroup(*line, m_life); }));
    }
    if (m_BtnInfo)
        UIEventListener::Get(*m_BtnInfo).m_onClick.Set(m_life([roleID = PlayerBehind(*line)] { OpenPlayerBoard(roleID); }));
}

/// A line of the chat strip.
class UI_Cell_WorldChat : public ChatLineCell {
    WIDGET(UI_VIPIcon, m_vipIcon);

public:
    float SetData(const Shared<ChatInfo>& line) override;
};
COMPONENT(UI_Cell_WorldChat)

float UI_Cell_WorldChat::SetData(const Shared<ChatInfo>& line)
{
    constexpr float kGap = 4; // It is the gap between the rows of the strip, and as high as the view's soft edge.
    ShowChannel(line);
    // A line of several rows takes the place of as many short ones, so the strip never shows the edge of another.
    const float row = static_cast<float>(m_SpriteChannelBG->m_height) + kGap;
    const float rows = std::max(std::round(ShowSpokenLine(*m_LabelContent, *m_vipIcon, *line) / row), 1.0f);
    return rows * row - kGap;
}

/// A line of the chat window: the speaker, and the text in a bubble of its size.
class UI_Cell_ChatInfo : public ChatLineCell {
    WIDGET(UISprite, m_SpriteContentBG);
    WIDGET(SceneObject, m_voiceSign);
    OPTIONAL_WIDGET(PersonCell, m_speaker);
    OPTIONAL_WIDGET(UILabel, m_LabelName);
    OPTIONAL_WIDGET(UILabel, m_LabelTime);

public:
    float SetData(const Shared<ChatInfo>& line) override;

private:
    std::optional<Vec3> m_bubbleHome; // The bubble's top left corner in the layout.
    int m_widestBubble = 0;
};
COMPONENT(UI_Cell_ChatInfo)

float UI_Cell_ChatInfo::SetData(const Shared<ChatInfo>& line)
{
    static constexpr std::string_view kInk[] = {
        "[000000]", "[F9649B]", "[168EEA]", "[BB16EA]", "[FF647A]", "[10B35C]", "[000000]", "[FF7297]", "[FF7297]"};
    constexpr Vec2 kPadding{28, 18};
    ShowChannel(line);
    if (m_speaker) {
        const Person speaker = SpeakerOf(*line);
        m_speaker->Show(speaker);
        m_LabelName->SetText(ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, speaker.m_sex, speaker.m_name));
        const DateTime written = CommonFunc::ConvertIntDateTime(line->offlineTime);
        m_LabelTime->SetText(line->isOffline ? Format("{0}-{1}-{2}", written.Year(), written.Month(), written.Day()) : "");
    }
    const eChatChannel channel = line->DisplayChannel();
    const std::string_view ink = kInk[channel < eChatChannel::Max ? static_cast<int>(channel) : 0];
    m_voiceSign->SetActive(line->IsVoice);
    const std::string words = Format("{0}{1}", line->IsVoice ? ChatCommonDef::ReplaceSpace : "", WordsOf(*line));
    const Vec2 size = m_LabelContent->Show(words, {.m_color = ink, .m_isNotice = channel == eChatChannel::System}) + kPadding;

    SceneObject& bubble = m_SpriteContentBG->Object();
    if (!m_bubbleHome) {
        m_bubbleHome = bubble.LocalPosition();
        m_widestBubble = m_SpriteContentBG->m_width;
    }
    m_SpriteContentBG->SetSize(std::lround(size.x), std::lround(size.y));
    bubble.SetLocalPosition(*m_bubbleHome + Vec3(line->IsSenderSelf ? m_widestBubble - size.x : 0, 0, 0));
    const UIWidget& frame = Object().Need<UIWidget>();
    return std::max<float>(frame.m_height, frame.LocalMax().y - Object().ToLocal(bubble.Position()).y + size.y);
}

/// A row of the chat window. It shows the one of its three cells that fits the line.
class Chat_Item_Ctrl : public DFSItemCtrl {
    WIDGET(UI_Cell_ChatInfo, selfChatInfo);
    WIDGET(UI_Cell_ChatInfo, otherChatInfo);
    WIDGET(UI_Cell_ChatInfo, systemChatInfo);

public:
    float SetData(const Shared<ChatInfo>& line) override;
};
COMPONENT(Chat_Item_Ctrl)

float Chat_Item_Ctrl::SetData(const Shared<ChatInfo>& line)
{
    UI_Cell_ChatInfo& shown = line->IsSenderSelf ? *selfChatInfo : line->IsOfPlayer() ? *otherChatInfo : *systemChatInfo;
    for (UI_Cell_ChatInfo* cell : {selfChatInfo.Get(), otherChatInfo.Get(), systemChatInfo.Get()})
        cell->Object().SetActive(cell == &shown);
    return shown.SetData(line);
}

} // namespace Modules::UI
