/*
 * Lays the children out in one row around the object's origin, once at the start and later on
 * request.
 */
#include "client/ui/widgets/lists/UICenterGrid.h"

#include <algorithm>

COMPONENT(UICenterGrid)

void UICenterGrid::Start()
{
    Reposition();
    SetEnabled(false);
}

void UICenterGrid::Reposition() { ResetPosition(GetChildList()); }

void UICenterGrid::ResetPosition(const std::vector<SceneObject*>& list)
{
    // Three children 50 wide begin at 50 * (1 - 3) / 2 = -50 and lie at -50, 0 and 50.
    float place = cellWidth * (1 - static_cast<float>(list.size())) / 2;
    for (SceneObject* child : list) {
        child->SetLocalPosition({place, 0, 0});
        place += cellWidth;
    }
}

std::vector<SceneObject*> UICenterGrid::GetChildList() const
{
    std::vector<SceneObject*> list = Object().Children();
    if (hideInactive)
        std::erase_if(list, [](const SceneObject* child) { return !child->ActiveSelf(); });
    if (isSortByName)
        std::ranges::stable_sort(list, UIGrid::IsNameBefore);
    return list;
}
