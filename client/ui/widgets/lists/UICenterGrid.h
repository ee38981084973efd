#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// Centres one row of children. Call Reposition after adding or removing children.
class UICenterGrid : public Component {
public:
    float cellWidth = 50;
    bool hideInactive = false; // inactive ones take no place
    bool isSortByName = false;
    SETTINGS(cellWidth, hideInactive, isSortByName)

    void Start() override;
    virtual void Reposition();
    virtual void ResetPosition(const std::vector<SceneObject*>& list);
    std::vector<SceneObject*> GetChildList() const;
};
