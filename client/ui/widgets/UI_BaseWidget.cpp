#include "client/ui/widgets/UI_BaseWidget.h"

#include "engine/scene/Template.h"

SceneObject& UI_BaseWidget::CopyObject(SceneObject& parent) const
{
    SceneObject& copy = Instantiate(Object(), &parent);
    copy.SetName(Object().Name());
    copy.SetLayerOfTree(parent.Layer());
    copy.SetLocalPosition(Vec3(0));
    copy.SetLocalAngles(Vec3(0));
    copy.SetLocalScale(Vec3(1));
    return copy;
}
