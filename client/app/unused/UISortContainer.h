#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace DravikUISystem {

/// Puts objects into the order of their places among their siblings.
class UISortContainer : public Component {
public:
    CLASS_ENUM(SortAxisType, int, X, Y, Z)
    CLASS_ENUM(OrderType, int, Ascending, Descending)

    SortAxisType sortAxis = SortAxisType::Z;
    OrderType order = OrderType::Ascending;
    SETTINGS(sortAxis, order)

    std::vector<Ref<SceneObject>>& RectTransformList() { return m_rectTransformList; }
    void Sort();

private:
    std::vector<Ref<SceneObject>> m_rectTransformList;
};

/// Gives another object's renderer its sorting order.
class SortingOrderSetter : public Component {
public:
    int sortOrder = 0;
    OPTIONAL_WIDGET(SceneObject, target);
    SETTINGS(sortOrder)
    void Awake() override;
};

/// Lists the components of an object that no editor shall offer.
class NotEditable : public Component {
public:
    std::vector<Ref<Component>> ComponentList;
    std::vector<bool> EditableFlagList;
    void Clear();
};

} // namespace DravikUISystem
