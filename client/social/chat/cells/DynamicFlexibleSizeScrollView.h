#pragma once
#include <deque>

#include "client/core/events/Messenger.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// A row of a chat list. Its content hangs down from the top edge of its widget.
class DFSItemCtrl : public Component {
public:
    /// Shows the line and returns the height that it takes.
    virtual float SetData(const Shared<ChatInfo>& line) = 0;
};

/// A scrolling list of chat lines of different heights, with the newest at the bottom. Only the rows near the view exist.
class DynamicFlexibleSizeScrollView : public Component, public LanguageFollower {
    WIDGET(UIScrollView, m_chatView);
    WIDGET(DFSItemCtrl, m_chatRow); // The pattern.
    /// A list that has it begins with a whole line. Then there may be room below the newest one, which this fills.
    OPTIONAL_WIDGET(UIWidget, m_ground);

public:
    float offset = 6; // The gap between rows.
    SETTINGS(offset)

    /// Every active list with rows says in each frame whether it has unread lines, and how many.
    static constexpr Event<bool, i32> Str_RefreshTipCount{"Str_RefreshTipCount"};
    /// Sends every active list to its newest line.
    static constexpr Event<> Str_ChatReposion{"Str_ChatReposion"};

    /// Returns how many lines have come since the reader scrolled away from the newest.
    int UnreadCount() const { return m_unread; }
    /// Returns the line at a place of the screen, in pixels, or null.
    Shared<ChatInfo> LineAt(const Vec2& pixel) const;

    void ShowAllItems(ChatLines lines);
    /// Adds a line, and follows it unless the reader has scrolled back and it is another player's.
    void ShowSingleItem(const Shared<ChatInfo>& line);
    void ResetPanelStatus();
    /// Changes the height of the view; its lower edge stays.
    void SetMaxHeight(float height);

    void OnEnable() override;
    void Update() override;
    void OnLanguageSwitched() override { ResetPanelStatus(); }

private:
    struct LiveRow {
        Ref<DFSItemCtrl> m_cell;
        int m_index = 0; // It is below 0 when the line has been dropped from the list.
        float m_top = 0, m_height = 0;
    };

    std::pair<float, float> ViewEdges() const; // The bottom and the top.
    bool IsLock() const;
    LiveRow TakeRow(int index);
    void Place(LiveRow& row, float top) const;
    void Recycle(const LiveRow& row);
    void RestOnNewest();
    void FillView();

    ChatLines m_itemDataList;
    std::deque<LiveRow> m_itemList; // From the top down.
    std::vector<Ref<DFSItemCtrl>> m_free;
    int m_unread = 0;
};

} // namespace Modules::UI
