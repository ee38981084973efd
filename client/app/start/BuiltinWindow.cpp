/*
 * Loads a window template from the built-in assets and adds a copy of it below the object of the
 * UI camera, logging the path if there is none.
 */
#include "client/app/start/BuiltinWindow.h"

#include "client/ui/windows/QVUIRoot.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIWidget.h"

SceneObject* ShowBuiltinWindow(std::string_view path)
{
    const Shared<const Template> original = Assets::Builtin<Template>(path);
    if (!original) {
        Log::Error("the built-in window '{0}' is missing in '{1}'", path, Assets::BuiltinFolder());
        return nullptr;
    }
    return &AddChild(Quovella::QVUIRoot::Singleton().UICamera()->Object(), *original);
}
