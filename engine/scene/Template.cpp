/*
 * Turns JSON descriptions into live objects and live objects back into JSON. Instantiate runs a
 * Builder in fixed order: Build creates the whole tree inactive, Bind hands out attachments and
 * members, MissingMember checks layouts, and Wake delivers the settings hook and activates. TreeOf
 * writes the same keys that the Builder reads, so copying an object means making a Template of it
 * and building that. The Find functions collect paths and file names from the JSON without
 * creating anything. The Builder keeps pointers into the JSON, so the template must outlive it.
 */
#include "engine/scene/Template.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

// Without the key the value keeps what the caller put in, which serves as the default.
void Read(const Json& tree, const char* key, Vec3& value)
{
    if (const auto found = tree.find(key); found != tree.end()) {
        JsonReader reader(*found);
        reader.Floats(&value.x, 3);
    }
}

/// The list under a key; an empty one when there is none.
const Json& ListOf(const Json& tree, const char* key)
{
    // Static, because the caller gets a reference and Fill even keeps the addresses of list items.
    // A value that is not an array counts as an empty list.
    static const Json none = Json::array();
    const auto found = tree.find(key);
    return found != tree.end() && found->is_array() ? *found : none;
}

/// Components wait until the whole tree stands: they take their attachments and members first, then all wake.
class Builder {
public:
    SceneObject& Build(const Json& tree, const Template& from, SceneObject* parent)
    {
        SceneObject& object = SceneObject::Create(JsonText(tree, "name"), parent);
        // Components added to an inactive object do not wake, so none acts on a tree that is half
        // built.
        object.SetActive(false);
        object.SetTag(JsonText(tree, "tag"));
        // Without a layer of its own a node takes that of its parent, or 0 as a root. Values
        // outside are clamped: 40 becomes 31.
        object.SetLayer(static_cast<int>(std::clamp(JsonNumber(tree, "layer", parent ? parent->Layer() : 0), 0.0, 31.0)));
        Place(tree, object);
        Fill(tree, from, object);
        // Only noted here, since activation waits for Wake. Fill has built the children by now,
        // which puts them ahead of this object in the list.
        if (JsonFlag(tree, "active", true))
            m_active.emplace_back(&object);
        return object;
    }

    void Bind() const
    {
        for (const Made& one : m_made)
            if (one.m_attachment)
                one.m_attachment->GiveTo(*one.m_component);
        for (const Made& one : m_made)
            if (one.m_component) {
                // Null stands for no paths at all; BindMembers then searches for each member by
                // its name.
                const auto paths = one.m_settings->find("bind");
                BindMembers(*one.m_component, paths == one.m_settings->end() ? nullptr : &*paths);
            }
    }

    /// The first member without which its class cannot work; empty when none is missing.
    std::string MissingMember() const
    {
        for (const Made& one : m_made) {
            if (!one.m_component)
                continue;
            // Optional members are passed over, and in a list each place counts by itself: a row
            // m_stars with a gap at 2 is reported as 'm_stars2'.
            for (const BoundBase* member : one.m_component->Bindings())
                for (int i = 0; i < member->Count() && !member->IsOptional(); ++i)
                    if (!member->IsBound(i))
                        return Format("'{0}' of '{1}'", member->PlaceName(i), one.m_component->Object().Path());
        }
        return {};
    }

    void Wake() const
    {
        // All components get OnSettings before the first object turns active, so hooks that run on
        // waking find every component prepared. The references are checked because a hook may
        // destroy others.
        for (const Made& one : m_made)
            if (one.m_component)
                Loop::Guarded("the settings of a component", [&] { one.m_component->OnSettings(); });
        for (const Ref<SceneObject>& object : m_active) // the root comes last: then everything wakes in order
            if (object)
                object->SetActive(true);
    }

private:
    // The settings and the attachment belong to the template; only the component is watched for
    // its end.
    struct Made {
        Ref<Component> m_component;
        const Json* m_settings;
        const Attachment* m_attachment;
    };

    static void Place(const Json& tree, SceneObject& object)
    {
        Vec3 position(0), angles(0), scale(1);
        Read(tree, "position", position);
        Read(tree, "angles", angles);
        Read(tree, "scale", scale);
        object.SetLocalPosition(position);
        object.SetLocalScale(scale);
        const auto rotation = tree.find("rotation");
        // A "rotation" wins over "angles", which are used only when it is absent.
        if (rotation == tree.end())
            return object.SetLocalAngles(angles);
        // The list holds x, y, z, w, while the constructor of Quat wants w first. Normalizing
        // keeps a list of another length from scaling the object: 0, 0, 0, 2 becomes 0, 0, 0, 1.
        Vec4 parts(0, 0, 0, 1);
        JsonReader(*rotation).Floats(&parts.x, 4);
        object.SetLocalRotation(glm::normalize(Quat(parts.w, Vec3(parts))));
    }

    void Fill(const Json& tree, const Template& from, SceneObject& object)
    {
        // The model's components and children go into this same object, ahead of the node's own.
        // Name, tag, layer, place and activity come from the node; those at the root of the model
        // are not read.
        if (const Template* model = from.ModelOf(tree))
            Fill(model->Tree(), *model, object);
        for (const Json& settings : ListOf(tree, "components")) {
            Component* component = object.Add(JsonText(settings, "kind"));
            if (!component)
                continue;
            // Without the key the component stays as its class made it.
            if (settings.contains("enabled"))
                component->SetEnabled(JsonFlag(settings, "enabled"));
            try {
                JsonReader reader(settings);
                component->Settings(reader);
            } catch (const std::exception& error) {
                // The component stays, with whatever it had read before the error, and is still
                // bound and woken.
                Loop::Report(("template '" + object.Path() + "'").c_str(), error);
            }
            // An attachment is a number within one template, so it is looked up in the template
            // that this JSON came from, which inside a model is the model.
            m_made.push_back({component, &settings, from.AttachmentOf(settings)});
        }
        for (const Json& child : ListOf(tree, "children"))
            Build(child, from, &object);
    }

    std::vector<Made> m_made;
    std::vector<Ref<SceneObject>> m_active; // children before their parents
};

// The path is one shared stack of names, copied at each hit. A model's root adds no name: if
// "List" below "Window" uses a model with a child "Item", a hit there reads Window, List, Item.
// Two components of the kind on one node give the same path twice.
void FindPaths(const Json& tree, const Template& from, std::string_view kind, std::vector<std::string>& path,
    std::vector<std::vector<std::string>>& found)
{
    if (const Template* model = from.ModelOf(tree))
        FindPaths(model->Tree(), *model, kind, path, found);
    for (const Json& component : ListOf(tree, "components"))
        if (JsonText(component, "kind") == kind)
            found.push_back(path);
    for (const Json& child : ListOf(tree, "children")) {
        path.push_back(JsonText(child, "name"));
        FindPaths(child, from, kind, path, found);
        path.pop_back();
    }
}

void NoteOnce(std::string text, std::vector<std::string>& found)
{
    if (!text.empty() && std::ranges::find(found, text) == found.end())
        found.push_back(std::move(text));
}

// Reads the names in this tree alone and does not enter the models, whose own files have to be
// asked of them.
void FindModels(const Json& tree, std::vector<std::string>& files)
{
    NoteOnce(JsonText(tree, "model"), files);
    for (const Json& child : ListOf(tree, "children"))
        FindModels(child, files);
}

// Pictures used inside a model are not included, since only this tree's own components are read.
void FindPictures(const Json& tree, std::vector<std::string>& found)
{
    for (const Json& component : ListOf(tree, "components"))
        NoteOnce(JsonText(component, "m_textureName"), found);
    for (const Json& child : ListOf(tree, "children"))
        FindPictures(child, found);
}

/// The path is ".", or names with slashes between them. It may begin with steps up: "../../List".
SceneObject* Follow(SceneObject& from, std::string_view path)
{
    if (path == "." || path.empty())
        return &from;
    if (path != ".." && !path.starts_with("../"))
        return from.Child(path);
    // Each step up cuts three characters: "../../List" becomes "../List", then "List". A bare ".."
    // has only two, so the rest is empty and means the parent itself. Steps beyond the root give
    // null.
    return from.Parent() ? Follow(*from.Parent(), path.substr(std::min<std::size_t>(3, path.size()))) : nullptr;
}

std::string PathBelow(const SceneObject& object, const SceneObject& root)
{
    if (&object == &root)
        return ".";
    const std::string path = object.Path();
    // Needs an object below the root. The one extra character is the slash: "Window/Panel/Title"
    // below "Window" is cut at 7 and gives "Panel/Title".
    return path.substr(root.Path().size() + 1);
}

Json TreeOf(const SceneObject& object, const SceneObject& root, Template::Attachments& attachments)
{
    Json tree;
    tree["name"] = object.Name();
    if (!object.Tag().empty())
        tree["tag"] = object.Tag();
    tree["layer"] = object.Layer();
    tree["active"] = object.ActiveSelf();
    const auto write = [&](const char* key, Vec3 value) { tree[key] = {value.x, value.y, value.z}; };
    write("position", object.LocalPosition());
    const Quat& rotation = object.LocalRotation();
    tree["rotation"] = {rotation.x, rotation.y, rotation.z, rotation.w};
    write("scale", object.LocalScale());
    for (const Own<Component>& component : object.Components()) {
        const Component& whole = *component;
        // Asked through a reference, typeid gives the class of the actual object and not
        // Component.
        const Kind* kind = Kind::Find(typeid(whole));
        if (!kind)
            continue; // added by code alone: it is added to the copy by code
        Json settings{{"kind", kind->m_name}, {"enabled", component->IsEnabled()}};
        JsonWriter writer(settings);
        component->Settings(writer);
        if (const auto* source = dynamic_cast<const AttachmentSource*>(&whole)) {
            // The number is the size before the push, which is the place the attachment is about
            // to take. One list serves the whole tree, so numbers do not repeat between objects.
            settings["attachment"] = attachments.size();
            attachments.push_back(source->MakeAttachment(root));
        }
        for (const BoundBase* binding : component->Bindings())
            for (int i = 0; i < binding->Count(); ++i)
                if (const SceneObject* bound = binding->BoundObject(i); bound && bound->IsBelow(object))
                    settings["bind"][binding->PlaceName(i)] = PathBelow(*bound, object);
        tree["components"].push_back(std::move(settings));
    }
    for (const SceneObject* child : object.Children())
        tree["children"].push_back(TreeOf(*child, root, attachments));
    return tree;
}

} // namespace

Template::Template(Json tree, Attachments attachments)
    : m_tree(std::make_unique<const Json>(std::move(tree))), m_attachments(std::move(attachments))
{}
Template::~Template() = default;

Shared<const Template> Template::Parse(std::string_view text) { return std::make_shared<const Template>(ParseJson(text)); }
std::string Template::Name() const { return JsonText(*m_tree, "name"); }

Shared<const Template> Template::Of(const SceneObject& object)
{
    Attachments attachments;
    Json tree = TreeOf(object, object, attachments);
    return std::make_shared<const Template>(std::move(tree), std::move(attachments));
}

std::vector<std::vector<std::string>> Template::PathsOf(std::string_view kind) const
{
    // Begins with the root's own name, so every path found starts there.
    std::vector<std::string> path{Name()};
    std::vector<std::vector<std::string>> found;
    FindPaths(*m_tree, *this, kind, path, found);
    return found;
}

std::vector<std::string> Template::ModelFiles() const
{
    std::vector<std::string> files;
    FindModels(*m_tree, files);
    return files;
}

std::vector<std::string> Template::Pictures() const
{
    std::vector<std::string> found;
    FindPictures(*m_tree, found);
    return found;
}

const Template* Template::ModelOf(const Json& node) const
{
    const auto found = m_models.empty() ? m_models.end() : m_models.find(JsonText(node, "model"));
    return found == m_models.end() ? nullptr : found->second.get();
}

const Attachment* Template::AttachmentOf(const Json& component) const
{
    // The range is checked before the cast to an unsigned index, so the -1 for a missing key and a
    // number past the end both give null. With two attachments, 0 and 1 are known.
    const double index = JsonNumber(component, "attachment", -1);
    const bool isKnown = index >= 0 && index < static_cast<double>(m_attachments.size());
    return isKnown ? m_attachments[static_cast<std::size_t>(index)].get() : nullptr;
}

void BindMembers(Component& component, const Json* paths)
{
    for (BoundBase* binding : component.Bindings())
        for (int i = 0; i < binding->Count(); ++i) {
            // Members that already have their object, for instance from an attachment, are left
            // alone.
            if (binding->IsBound(i))
                continue;
            const std::string name = binding->PlaceName(i);
            const std::string path = paths ? JsonText(*paths, name) : std::string();
            // FindBelow does not look at the object itself, so a member that sits on the
            // component's own object needs the path ".".
            SceneObject* place = path.empty() ? component.Object().FindBelow(name) : Follow(component.Object(), path);
            // A wrong kind of object is always reported, but a missing one only if a path was
            // given. For layouts MissingMember catches the rest.
            if (place && !binding->Bind(i, *place))
                Log::Warning("'{0}' is not what {1} of '{2}' wants", place->Path(), name, component.Object().Path());
            else if (!place && !path.empty())
                Log::Warning("'{0}' has no '{1}' for {2}", component.Object().Path(), path, name);
        }
}

/// The classes in a window's layout rely on their members, so one that lacks a member is not made.
SceneObject& Instantiate(const Template& original, SceneObject* parent)
{
    Builder builder;
    SceneObject& object = builder.Build(original.Tree(), original, parent);
    // Comes after the whole Build, because a member may point to any branch, also one built later
    // than its component.
    builder.Bind();
    // Checked before Wake, so a layout that is turned down has not had OnSettings called and was
    // never active.
    if (const std::string missing = JsonFlag(original.Tree(), "layout") ? builder.MissingMember() : std::string();
        !missing.empty()) {
        // The tree already hangs below its parent and would stay there after the throw.
        Destroy(&object);
        throw std::runtime_error(Format("the layout has no element for {0}", missing));
    }
    builder.Wake();
    return object;
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent)
{
    // The temporary template lives until the end of this statement, which covers the Builder's
    // pointers into it.
    SceneObject& copy = Instantiate(*Template::Of(original), parent);
    // The copy has woken by now, so hooks that ran on waking saw the name of the original.
    copy.SetName(original.Name() + "(Clone)");
    return copy;
}

} // namespace engine
