#pragma once
#include "client/social/chat/ChatRecords.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One emoji, still or animated.
class UI_Cell_ChatSymbol : public Component {
    WIDGET(UISprite, m_Sprite);

public:
    void Show(u32 set, u32 number);
    void Update() override;

private:
    std::string m_framePrefix; // It is empty for a still emoji.
    int m_frame = 1;
    float m_time = 0;
};

/// A label that shows what a player wrote: without markup, in one paragraph, with sensitive words masked and with emoji.
class ChatText : public Component {
    WIDGET(UILabel, m_chatLabel);
    WIDGET(SceneObject, m_symbolPattern);

public:
    struct Look {
        std::string m_lead; // The speaker, in front of the text, with codes out of force.
        std::string_view m_leadColor;
        std::string_view m_color;
        bool m_isNotice = false; // The server's own words keep their lines, and nothing in them is masked.
    };

    /// Returns the size of the printed text.
    Vec2 Show(std::string_view text, const Look& look);
    Vec2 Show(std::string_view text) { return Show(text, Look()); }
    UILabel& Label() const { return *m_chatLabel; }

private:
    CellList<UI_Cell_ChatSymbol> m_ListSymbol;
};

/// Returns the words of a line; a voice line has only a placeholder.
std::string WordsOf(const ChatInfo& line);
/// Returns the text of a line's channel badge.
std::string BadgeOf(const ChatInfo& line);
/// Applies to the dance group that a group horn advertises, or tells the player why not.
void OnClickApplyJoinDanceGroup(const ChatInfo& line, Lifetime& life);
/// Opens the small card of a player, unless a dance is running.
void OpenPlayerBoard(u32 roleID);

} // namespace Modules::UI
