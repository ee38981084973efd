#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// One row of children around the middle. Who adds or removes some calls Reposition.
class UICenterGrid : public Component, public UIScrollContent {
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
