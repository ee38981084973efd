#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// A wrap list whose rows somebody else makes and fills: it does nothing by itself when it starts. It always has an end.
class UIWrapContentEx : public UIWrapContent {
public:
    UIPanel* CachedPanel(); // none while the list lies in no scroll view
    UIScrollView* CachedView();

    void SetItemCount(int count); // the rows that there may be, from the start on
    Vec3 PlaceOf(int item) const; // where the row of this item stands
    float ViewLength(); // what is seen of the list, along its way

    float Scrolled(); // how far it is from its start
    void ScrollTo(float distance);

    void ResetChildPos(); // the view stays, if its place still has a content
    void ResetPanelAndChildPos(); // back to the start; every row is laid out and filled

    void Start() override {}
};
