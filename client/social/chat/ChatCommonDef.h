#pragma once
#include "client/core/events/Messenger.h"
#include "client/role/others/ChatParam.h"
#include "client/social/chat/ChatRecords.h"

namespace engine {
struct TextMetrics;
}

/// The constants and text rules that all chat windows share.
struct ChatCommonDef {
    static constexpr std::size_t ChatChannel_MaxLine = 200;
    // What arrives is cut to these widths, which no honest client exceeds. A Latin character is 1 wide, any other 2.
    static constexpr i32 kWidestName = ChatParam::kWidestName, kWidestLine = 600;
    static constexpr std::string_view BBColorRed = "[fe6476]";
    static constexpr std::string_view NameColor_World[] = {"[5dbcf9]", "[fe7ea7]"};
    static constexpr std::string_view NameColor_Chat[] = {"[2F92FF]", "[FF86BD]"};
    static constexpr std::string_view ReplaceSpace = "　　"; // It keeps the place of an emoji.

    static constexpr Event<std::string> Str_AddSymbolName{"AddSymbolName"};
    static constexpr Event<const ChatParam&> Str_OnShowPrivChatWnd{"OnShowPrivChatWnd"};
    static constexpr Event<std::string> Str_RefreshAutoHornVoiceMsg{"Str_RefreshAutoHornVoiceMsg"}; // Only scripts raise it.

    static std::string GetChannelName(eChatChannel channel, HornType hornType);
    static std::string GetChatTagName(eChatTagType tag);
    static std::string GetHornName(HornType type);
    static std::string GetChannelBGSpriteName(eChatChannel channel);
    static u32 GetHornID(HornType type); // It returns 0 for a type without an item.
    /// Returns the name in the colour of the sex, with its own colour codes out of force.
    static std::string ColoredName(const std::string_view (&colors)[2], Sex_Type sex, std::string_view name);

    /// Reads a token such as "#112#": one digit for the set, then the emoji's number in it.
    static bool CheckSymbolValid(std::string_view token, u32& id, u32& num);
    /// Breaks a text without markup into lines of that width, and puts a gap in the place of each emoji.
    static std::string CalculateSymbolSize(
        const TextMetrics& metrics, float lineWidth, std::string_view text, std::vector<SymbolInfo>& symbols);

    /// Appends a line, and drops the oldest when the list is full.
    static void AddLine(ClientData::ChatLines& lines, Shared<ClientData::ChatInfo> line);
};
