#pragma once
#include <unordered_set>

#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Help {

struct Linq {
    /// The first element of each key, in order.
    template <class List, class Key>
    static auto DistinctBy(const List& enumerable, const Key& func)
    {
        std::vector<typename List::value_type> distinct;
        std::unordered_set<std::decay_t<decltype(func(*std::begin(enumerable)))>> seen;
        for (const auto& element : enumerable)
            if (seen.insert(func(element)).second)
                distinct.push_back(element);
        return distinct;
    }
};

struct UI {
    /// The component on the object at "a/b/c" below this one; added there when it is missing and tryAdd says so.
    template <class T>
    static T* GetComponent(SceneObject* obj, std::string_view path, bool tryAdd = false)
    {
        SceneObject& place = Place(obj, path);
        T* found = place.Get<T>();
        return found || !tryAdd ? found : &place.Add<T>();
    }

private:
    static SceneObject& Place(SceneObject* obj, std::string_view path);
};

struct Color {
    static std::string ColorToHex(const engine::Color& color); // "FF000080": red, green, blue, alpha
    static engine::Color HexToColor(std::string_view hex); // an error when it is no such text
};

/// A reusable buffer for building short texts. Main thread only.
struct StringBuilderCache {
    static constexpr std::size_t MaxStringBuilderSize = 512;

    static std::string Acquire(std::size_t capacity = 256); // empty, with room for so much
    static void Release(std::string&& sb); // a larger one is not kept
    static std::string GetStringAndRelease(std::string&& sb);
    static void Clear(std::string& sb) { sb.clear(); }
};

} // namespace Help

/// Calls one action now and another at the end of the scope, also when a task is ended early.
class UsingHelper {
public:
    using DVoid = std::function<void()>;

    UsingHelper(const DVoid& onCreate, DVoid onDispose);
    UsingHelper(const UsingHelper&) = delete;
    ~UsingHelper() { Dispose(); }

    void Dispose(); // now, and not again at the end

private:
    DVoid m_onDispose;
};

struct TransformExtend {
    /// "Panel/Button" for Root/Panel/Button; the top object's own name only for itself.
    static std::string GetTransformPathOfParent(const SceneObject& t);
};
