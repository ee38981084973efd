/*
 * Finds an authoring tool by its name, remembers it with its subject, and later loads its template
 * and adds it to the widget root.
 */
#include "client/ui/tools/AuthoringTool.h"

#include <span>

#include "client/assets/AssetItems.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/assets/Assets.h"
#include "engine/base/Singleton.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIWidget.h"

// The linker defines these two symbols as the bounds of the section "authoring_tools", into which
// AUTHORING_TOOL puts its entries. They are read as one array, so no list has to be kept by hand.
extern "C" const AuthoringTool __start_authoring_tools[], __stop_authoring_tools[];

namespace {

struct ChosenTool {
    const AuthoringTool* m_tool = nullptr;
    std::string m_subject;
};

} // namespace

void AuthoringTool::Choose(std::string_view name, std::string_view subject)
{
    std::string names;
    for (const AuthoringTool& tool : std::span(__start_authoring_tools, __stop_authoring_tools)) {
        if (tool.m_name == name) {
            Single<ChosenTool>() = {&tool, std::string(subject)};
            return;
        }
        // Each name brings its own leading space, which is why the message has none after its last
        // colon: "The tools are: beat stage".
        names += Format(" {0}", tool.m_name);
    }
    throw std::runtime_error(Format("There is no tool '{0}'. The tools are:{1}", name, names));
}

bool AuthoringTool::IsChosen() { return Single<ChosenTool>().m_tool; }
const std::string& AuthoringTool::Subject() { return Single<ChosenTool>().m_subject; }

Task<> AuthoringTool::OpenChosen()
{
    // Choose() must have succeeded before this, since m_tool is null until then; IsChosen() tells.
    const char* address = Single<ChosenTool>().m_tool->m_template;
    const auto load = Assets::Begin<Template>(address);
    co_await Until([&] { return load->IsDone(); });
    if (load->Asset())
        AddChild(WidgetAssetItem::WidgetRoot(), *load->Asset());
    else
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Format("The tool's template {0} cannot be loaded.", address));
}
