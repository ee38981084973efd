#include "client/app/start/BuiltinWindow.h"

#include "client/ui/QVUIRoot.h"
#include "client/ui/UIWndBase.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

SceneObject* ShowBuiltinWindow(std::string_view path)
{
    const Shared<const Template> original = Assets::Builtin<Template>(path);
    if (!original) {
        Log::Error("the built-in window '{0}' is missing in '{1}'", path, Assets::BuiltinFolder());
        return nullptr;
    }
    Quovella::QVUIRoot& root = Quovella::QVUIRoot::Singleton();
    SceneObject& object = Instantiate(*original, &root.UICamera()->Object());
    object.SetLocalPosition(Vec3(0));
    object.SetLocalScale(Vec3(1));
    Modules::UI::QVWnd::SetUIDepth(object, Modules::UI::QVWnd::GetUIMaxDepth(root.Object()) + 1);
    return &object;
}
