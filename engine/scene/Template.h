#pragma once
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// An object tree as data: windows, cells, stages. The text form is JSON:
///
///   { "name": "ui_login", "tag": "", "layer": 8, "active": true,
///     "position": [0, 0, 0], "angles": [0, 0, 0], "scale": [1, 1, 1],
///     "components": [ { "kind": "UIPanel", "m_depth": 3 },
///                     { "kind": "UI_LoginWnd", "bind": { "m_input": "Panel/Input" } } ],
///     "children": [ … ] }
///
/// Everything but the name may be left out. A component's other keys are its settings; what "bind" does not
/// name is looked for below the component's object under the member's own name.
class Template {
public:
    explicit Template(Json tree);
    ~Template();
    static Shared<const Template> Parse(std::string_view text);
    static Shared<const Template> Of(const SceneObject& object);

    std::string Name() const;
    const Json& Tree() const { return *m_tree; }

private:
    std::unique_ptr<const Json> m_tree;
};

/// Builds the tree below the parent, then wakes its components. The copy has the template's name.
SceneObject& Instantiate(const Template& original, SceneObject* parent = nullptr);

/// Copies a living tree with its settings. The copy is called "<name>(Clone)".
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);

/// Fills a component's members from the tree below its object; places already filled stay.
void BindMembers(Component& component, const Json* paths = nullptr);

} // namespace engine
