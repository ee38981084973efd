#include "engine/scene/Template.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

struct Place {
    std::string m_name;
    std::string m_tag;
    int m_layer = 0;
    Vec3 m_position{0};
    Vec3 m_angles{0};
    Vec3 m_scale{1};
};

void Read(const Json& tree, const char* key, Vec3& value)
{
    if (const auto found = tree.find(key); found != tree.end()) {
        JsonReader reader(*found);
        reader.Floats(&value.x, 3);
    }
}

/// Components wait until the whole tree stands: their members are bound first, then all wake.
struct Made {
    Ref<Component> m_component;
    const Json* m_settings;
};

SceneObject& Build(const Json& tree, SceneObject* parent, std::vector<Made>& made)
{
    SceneObject& object = SceneObject::Create(JsonText(tree, "name"), parent);
    object.SetActive(false);
    object.SetTag(JsonText(tree, "tag"));
    object.SetLayer(static_cast<int>(JsonNumber(tree, "layer", parent ? parent->Layer() : 0)));
    Vec3 position(0), angles(0), scale(1);
    Read(tree, "position", position);
    Read(tree, "angles", angles);
    Read(tree, "scale", scale);
    object.SetLocalPosition(position);
    object.SetLocalAngles(angles);
    object.SetLocalScale(scale);
    if (const auto components = tree.find("components"); components != tree.end())
        for (const Json& settings : *components) {
            Component* component = object.Add(JsonText(settings, "kind"));
            if (!component)
                continue;
            if (settings.contains("enabled"))
                component->SetEnabled(JsonFlag(settings, "enabled"));
            try {
                JsonReader reader(settings);
                component->Settings(reader);
            } catch (const std::exception& error) {
                Loop::Report(("template '" + object.Path() + "'").c_str(), error);
            }
            made.push_back({component, &settings});
        }
    if (const auto children = tree.find("children"); children != tree.end())
        for (const Json& child : *children)
            Build(child, &object, made);
    return object;
}

void SetActivity(const Json& tree, SceneObject& object)
{
    if (const auto children = tree.find("children"); children != tree.end())
        for (std::size_t i = 0; i < children->size(); ++i)
            SetActivity((*children)[i], object.ChildAt(static_cast<int>(i)));
    object.SetActive(JsonFlag(tree, "active", true)); // the root comes last: then everything wakes in order
}

std::string PathBelow(const SceneObject& object, const SceneObject& root)
{
    if (&object == &root)
        return ".";
    const std::string path = object.Path();
    return path.substr(root.Path().size() + 1);
}

Json TreeOf(const SceneObject& object)
{
    Json tree;
    tree["name"] = object.Name();
    if (!object.Tag().empty())
        tree["tag"] = object.Tag();
    tree["layer"] = object.Layer();
    tree["active"] = object.ActiveSelf();
    const auto write = [&](const char* key, Vec3 value) { tree[key] = {value.x, value.y, value.z}; };
    write("position", object.LocalPosition());
    write("angles", object.LocalAngles());
    write("scale", object.LocalScale());
    for (const Own<Component>& component : object.Components()) {
        const Component& whole = *component;
        const Kind* kind = Kind::Find(typeid(whole));
        if (!kind)
            continue; // added by code alone: it is added to the copy by code
        Json settings{{"kind", kind->m_name}, {"enabled", component->IsEnabled()}};
        JsonWriter writer(settings);
        component->Settings(writer);
        for (const BoundBase* binding : component->Bindings())
            for (int i = 0; i < binding->Count(); ++i)
                if (const SceneObject* bound = binding->BoundObject(i); bound && bound->IsBelow(object))
                    settings["bind"][binding->PlaceName(i)] = PathBelow(*bound, object);
        tree["components"].push_back(std::move(settings));
    }
    for (const SceneObject* child : object.Children())
        tree["children"].push_back(TreeOf(*child));
    return tree;
}

} // namespace

Template::Template(Json tree) : m_tree(std::make_unique<const Json>(std::move(tree))) {}
Template::~Template() = default;

Shared<const Template> Template::Parse(std::string_view text) { return std::make_shared<const Template>(ParseJson(text)); }
Shared<const Template> Template::Of(const SceneObject& object) { return std::make_shared<const Template>(TreeOf(object)); }
std::string Template::Name() const { return JsonText(*m_tree, "name"); }

void BindMembers(Component& component, const Json* paths)
{
    for (BoundBase* binding : component.Bindings())
        for (int i = 0; i < binding->Count(); ++i) {
            if (binding->IsBound(i))
                continue;
            const std::string name = binding->PlaceName(i);
            const std::string path = paths ? JsonText(*paths, name) : std::string();
            SceneObject* place = path == "."    ? &component.Object()
                                 : path.empty() ? component.Object().FindBelow(name)
                                                : component.Object().Child(path);
            if (place && !binding->Bind(i, *place))
                Log::Warning("'{0}' is not what {1} of '{2}' wants", place->Path(), name, component.Object().Path());
            else if (!place && !path.empty())
                Log::Warning("'{0}' has no '{1}' for {2}", component.Object().Path(), path, name);
        }
}

SceneObject& Instantiate(const Template& original, SceneObject* parent)
{
    std::vector<Made> made;
    SceneObject& object = Build(original.Tree(), parent, made);
    for (const Made& one : made)
        if (one.m_component) {
            const auto paths = one.m_settings->find("bind");
            BindMembers(*one.m_component, paths == one.m_settings->end() ? nullptr : &*paths);
            Loop::Guarded("the settings of a component", [&] { one.m_component->OnSettings(); });
        }
    SetActivity(original.Tree(), object);
    return object;
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent)
{
    SceneObject& copy = Instantiate(*Template::Of(original), parent);
    copy.SetName(original.Name() + "(Clone)");
    return copy;
}

} // namespace engine
