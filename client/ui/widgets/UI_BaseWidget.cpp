/*
 * Clones the widget's object for Copy, which then picks the component.
 */
#include "client/ui/widgets/UI_BaseWidget.h"

#include "engine/ui/UIWidget.h"

SceneObject& UI_BaseWidget::CopyObject(SceneObject& parent) const { return AddChild(parent, Object()); }
