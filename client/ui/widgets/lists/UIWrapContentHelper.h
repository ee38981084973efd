#pragma once
#include "client/ui/widgets/lists/UIWrapContentEx.h"

/// The rows of a long list; most windows use it through RowList. The owner makes the rows once (PrepareCell), says how
/// many items there are whenever the data changed (SetItemRange), and then shows the list from its start
/// (ResetPanelAndClildPos) or from where it stands (ResetChildPositions). onInitItem fills a row when it comes into view.
class UIWrapContentHelper : public Component {
public:
    int cellHeight = 200; // from one row to the next
    int maxColumns = 1; // items that one row shows
    int maxRows = 1; // rows that are made: what the view shows and one or two more
    OPTIONAL_WIDGET(UISlider, verticalScrollBar);
    SETTINGS(cellHeight, maxColumns, maxRows)

    /// The row, its place among the rows, its first and its last item. The last ones may lie beyond the data.
    Callback<SceneObject*, int, int, int> onInitItem;

    std::vector<SceneObject*> PrepareCell(const SceneObject& cell);
    std::vector<SceneObject*> PrepareCell(const Template& cell);
    bool WasInitPrefab() const { return !m_list.empty(); }

    void SetItemRange(int maxDataCount);
    void ResetPanelAndClildPos();
    void ResetChildPositions();
    void UpdateAllItem(); // fills every row anew, nothing moves

    float ScrollBarValue() const;
    void SetScrollBarValue(float value);
    void SetScrollBarIsShow(bool isShown);

    UIWrapContentEx& WrapContent();

    void Awake() override { WrapContent(); }
    void Start() override;

private:
    void InitItem(SceneObject* row, int place, int realIndex);
    float EndOfWay(); // how far it scrolls at most
    void OnScrollBar();
    void OnListMoved();

    std::vector<Ref<SceneObject>> m_list; // the rows, from the top
    Ref<UIWrapContentEx> m_wrapContent;
    int m_itemCount = 0;
    float m_maxCellHeight = 0; // of all rows that the data needs
    bool m_ignoreCallbacks = false; // the bar and the list move each other
};
