/*
 * Orders siblings by their position along one axis, hands a renderer its sorting order on Awake,
 * and empties the paired lists of NotEditable.
 */
#include "client/app/unused/UISortContainer.h"

#include <algorithm>

#include "engine/draw/ObjectRenderer.h"

namespace DravikUISystem {

COMPONENT(UISortContainer)
COMPONENT(SortingOrderSetter)
COMPONENT(NotEditable)

void UISortContainer::Sort()
{
    // Sorting a copy leaves the list that callers fill in its own order.
    std::vector<Ref<SceneObject>> sorted = m_rectTransformList;
    std::ranges::stable_sort(sorted, {}, [this](const Ref<SceneObject>& object) {
        const float place = object->LocalPosition()[static_cast<int>(sortAxis)];
        // Negating for Descending, instead of reversing the result, keeps objects at equal places
        // in list order both ways.
        return order == OrderType::Ascending ? place : -place;
    });
    for (int i = 0; i < std::ssize(sorted); ++i)
        sorted[static_cast<std::size_t>(i)]->SetSiblingIndex(i);
}

void SortingOrderSetter::Awake()
{
    if (ObjectRenderer* renderer = target ? target->Get<ObjectRenderer>() : nullptr)
        renderer->m_sortingOrder = sortOrder;
}

void NotEditable::Clear()
{
    ComponentList.clear();
    EditableFlagList.clear();
}

} // namespace DravikUISystem
