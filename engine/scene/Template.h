#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// What a component takes from a template beside its settings, because JSON cannot hold it: meshes, materials, clips.
class Attachment {
public:
    virtual ~Attachment() = default;
    /// The whole tree stands by now, and no component has heard of its settings yet.
    virtual void GiveTo(Component& component) const = 0;
};

/// A component whose copies need an attachment.
class AttachmentSource {
public:
    virtual ~AttachmentSource() = default;
    /// For a copy of the tree below the root. It may be null.
    virtual Shared<const Attachment> MakeAttachment(const SceneObject& root) const = 0;
};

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
/// "rotation" (a quaternion: x, y, z, w) may stand in place of "angles". An object with "model": "tree.glb" takes the
/// components and children of that model's root before its own. A model file is a template too (engine/model/Model.h).
class Template {
public:
    using Attachments = std::vector<Shared<const Attachment>>; // a component names its own as "attachment": index

    explicit Template(Json tree, Attachments attachments = {});
    ~Template();
    static Shared<const Template> Parse(std::string_view text);
    static Shared<const Template> Of(const SceneObject& object);

    std::string Name() const;
    const Json& Tree() const { return *m_tree; }

    /// For each component of this kind, parents first: the names of the objects from the root down to its object.
    std::vector<std::vector<std::string>> PathsOf(std::string_view kind) const;

    std::vector<std::string> ModelFiles() const; // each once
    std::vector<std::string> Pictures() const; // the addresses that its components name, each once
    void SetModel(const std::string& file, Shared<const Template> model) { m_models[file] = std::move(model); }
    const Template* ModelOf(const Json& node) const;
    const Attachment* AttachmentOf(const Json& component) const;

private:
    std::unique_ptr<const Json> m_tree;
    Attachments m_attachments;
    std::map<std::string, Shared<const Template>> m_models;
};

/// Builds the tree below the parent, then wakes its components. The copy has the template's name.
SceneObject& Instantiate(const Template& original, SceneObject* parent = nullptr);

/// Copies a living tree with its settings. The copy is called "<name>(Clone)".
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);

/// Fills a component's members from the tree below its object; places already filled stay.
void BindMembers(Component& component, const Json* paths = nullptr);

} // namespace engine
