/*
 * Small helpers: finding objects by path, colours as hexadecimal text, a string buffer kept for
 * reuse, and an action run at a scope's end. The cache works as a cycle: Acquire takes the one
 * kept buffer out, Release puts a buffer back, and GetStringAndRelease does so after copying the
 * text.
 */
#include "client/app/unused/Help.h"

#include <charconv>
#include <cmath>

#include "engine/base/Singleton.h"
#include "engine/scene/Loop.h"

namespace Help {

SceneObject& UI::Place(SceneObject* obj, std::string_view path)
{
    if (!obj)
        throw std::invalid_argument(" GetComponent obj is null");
    if (path.empty())
        throw std::invalid_argument(" GetComponent path is null");
    if (SceneObject* place = obj->Child(path))
        return *place;
    throw std::invalid_argument("transform  transform is null");
}

std::string Color::ColorToHex(const engine::Color& color)
{
    std::string hex;
    for (float channel : {color.r, color.g, color.b, color.a}) {
        // Clamping keeps the value within 0 to 255, which two digits can hold; 0.5 becomes 128,
        // which is 8 * 16 + 0, so "80".
        const int value = static_cast<int>(std::lround(std::clamp(channel, 0.0f, 1.0f) * 255));
        hex += "0123456789ABCDEF"[value / 16];
        hex += "0123456789ABCDEF"[value % 16];
    }
    return hex;
}

engine::Color Color::HexToColor(std::string_view hex)
{
    float channels[4];
    for (std::size_t i = 0; i < 4; ++i) {
        // The start is held to the text's length, since substr throws an error of its own beyond
        // it; a short text then gives a short pair and fails the check below.
        const std::string_view pair = hex.substr(std::min(i * 2, hex.size()), 2);
        u8 value = 0;
        const auto [end, error] = std::from_chars(pair.data(), pair.data() + pair.size(), value, 16);
        if (pair.size() < 2 || error != std::errc{} || end != pair.data() + 2)
            throw std::invalid_argument(Format("a colour of eight hexadecimal digits was wanted, found \"{0}\"", hex));
        channels[i] = value / 255.0f;
    }
    return {channels[0], channels[1], channels[2], channels[3]};
}

namespace {

struct Cache {
    std::string m_builder;
};

} // namespace

std::string StringBuilderCache::Acquire(std::size_t capacity)
{
    std::string sb;
    // Swapping takes the buffer out of the cache, so a second Acquire before Release gets another
    // one.
    if (std::string& cached = Single<Cache>().m_builder; cached.capacity() >= capacity)
        sb.swap(cached);
    sb.clear();
    sb.reserve(capacity);
    return sb;
}

void StringBuilderCache::Release(std::string&& sb)
{
    if (sb.capacity() <= MaxStringBuilderSize)
        Single<Cache>().m_builder = std::move(sb);
}

std::string StringBuilderCache::GetStringAndRelease(std::string&& sb)
{
    std::string text = sb;
    Release(std::move(sb));
    return text;
}

} // namespace Help

UsingHelper::UsingHelper(const DVoid& onCreate, DVoid onDispose) : m_onDispose(std::move(onDispose))
{
    if (onCreate)
        onCreate();
}

void UsingHelper::Dispose()
{
    // Emptying the member first makes a second call, or the destructor after an early Dispose, do
    // nothing.
    if (const DVoid onDispose = std::exchange(m_onDispose, nullptr))
        Loop::Guarded("the end of a scope", onDispose);
}

std::string TransformExtend::GetTransformPathOfParent(const SceneObject& t)
{
    std::string path = t.Name();
    for (const SceneObject* above = t.Parent(); above && above->Parent(); above = above->Parent())
        path = above->Name() + "/" + path;
    return path;
}
