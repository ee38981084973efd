#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// A wrap list whose owner makes and fills the rows. It does nothing when it starts, and it is always bounded.
class UIWrapContentEx : public UIWrapContent {
public:
    UIPanel* CachedPanel(); // null while the list lies in no scroll view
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
