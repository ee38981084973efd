/*
 * Parses a glTF file and gives checked access to its numbers, pictures and nodes. ReadTree comes
 * first and checks the JSON, since the parser relies on types and ranges that it does not test
 * itself. BufferFiles then names the other files to load, and the constructor hands everything to
 * the parser and places the scene's nodes. Later reads go from accessor to view to buffer, with
 * the bounds tested in View. Whatever grows with the file's contents is charged to one shared
 * budget by Spend, and each failure throws.
 */
#include "engine/model/GltfFile.h"

#include <cmath>
#include <cstring>
#include <limits>

#include <nlohmann/json.hpp>
#include <tiny_gltf.h>

#include "engine/draw/DrawnPicture.h"
#include "engine/io/Files.h"
#include "engine/model/Model.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 256 << 20; // of all that one file is turned into
// Also bounds the recursion of PlaceChildren, and with it the stack that it needs.
constexpr std::size_t kDeepestNode = 100;
constexpr std::size_t kMostNodes = 20000;

[[noreturn]] void Refuse(const std::string& reason) { throw std::runtime_error(reason); }

enum class Type : u8 { List, Object, Text, Index, Number };

/// The parser passes over values of a wrong type as if they were missing; we refuse them. No parent: any.
constexpr struct {
    // The key "indices" needs its parent, because it is a number in a primitive but an object in a
    // sparse accessor. "scale" is likewise a list in a node.
    std::string_view m_parent, m_key;
    Type m_type;
} kTypes[] = {
    {"", "name", Type::Text},
    {"", "uri", Type::Text},
    {"", "scene", Type::Index},
    {"", "index", Type::Index},
    {"", "mesh", Type::Index},
    {"", "skin", Type::Index},
    {"", "material", Type::Index},
    {"", "source", Type::Index},
    {"", "buffer", Type::Index},
    {"", "bufferView", Type::Index},
    {"", "byteOffset", Type::Index},
    {"", "byteLength", Type::Index},
    {"", "count", Type::Index},
    {"primitives", "indices", Type::Index},
    {"", "primitives", Type::List},
    {"", "nodes", Type::List},
    {"", "children", Type::List},
    {"", "buffers", Type::List},
    {"", "bufferViews", Type::List},
    {"", "attributes", Type::Object},
    {"", "extensions", Type::Object},
    {"", "pbrMetallicRoughness", Type::Object},
    {"normalTexture", "scale", Type::Number},
};

bool IsOfType(const Json& value, Type type)
{
    switch (type) {
    case Type::List: return value.is_array();
    case Type::Object: return value.is_object();
    case Type::Text: return value.is_string();
    // An index must fit an int, as the parser stores it in one: 2147483647 passes, while
    // 2147483648 and -1 do not.
    case Type::Index: return value.is_number_unsigned() && value.get<u64>() <= std::numeric_limits<int>::max();
    case Type::Number: return value.is_number();
    }
    return false;
}

// Walks the whole tree, where `parent` is the key under which the value stands. The elements of a
// list keep the key of the list, so an object in "primitives" is checked with that parent.
void CheckTypes(const Json& value, std::string_view parent)
{
    if (value.is_array())
        for (const Json& element : value)
            CheckTypes(element, parent);
    if (!value.is_object())
        return;
    for (auto entry = value.begin(); entry != value.end(); ++entry) {
        const std::string& key = entry.key();
        bool isRight = parent != "extensions" || entry->is_object();
        for (const auto& row : kTypes)
            if (row.m_key == key && (row.m_parent.empty() || row.m_parent == parent))
                isRight &= IsOfType(*entry, row.m_type);
        if (!isRight)
            Refuse(Format("its '{0}' has a value of the wrong type", key));
        // Extras are free in form and each extension has its own keys, so a "name" or "count" in
        // there may rightly be of another type.
        if (key != "extras" && parent != "extensions")
            CheckTypes(*entry, key);
    }
}

const Json& ListIn(const Json& tree, const char* key)
{
    // Static, because a reference to it is returned. Callers can loop over a missing list as over
    // an empty one.
    static const Json none = Json::array();
    const auto found = tree.find(key);
    return found != tree.end() && found->is_array() ? *found : none;
}

/// The parser itself reads through views without looking at their ends.
void CheckViews(const Json& tree)
{
    const Json& buffers = ListIn(tree, "buffers");
    for (const Json& buffer : buffers)
        if (JsonNumber(buffer, "byteLength") < 1 || buffers.size() > 64)
            Refuse("it has an empty buffer, or too many");
    for (const Json& view : ListIn(tree, "bufferViews")) {
        const auto buffer = static_cast<std::size_t>(JsonNumber(view, "buffer"));
        const double length = JsonNumber(view, "byteLength");
        // The buffer's index is tested before it is used. The sum is made in double, where two
        // numbers of the size of an int cannot wrap around.
        if (buffer >= buffers.size() || length < 1 ||
            JsonNumber(view, "byteOffset") + length > JsonNumber(buffers[buffer], "byteLength"))
            Refuse("a buffer view lies outside its buffer");
    }
}

u32 WordAt(std::string_view bytes, std::size_t at)
{
    u32 word = 0;
    if (at + sizeof word > bytes.size())
        Refuse("it is cut off");
    // Copied instead of cast, because the word may lie at an unaligned address.
    std::memcpy(&word, bytes.data() + at, sizeof word);
    return word;
}

// Finds the JSON in either form of the file. A text file is JSON as a whole; in a binary one it is
// the first chunk.
std::string_view JsonOf(std::string_view bytes)
{
    if (!IsBinaryModel(bytes))
        return bytes;
    constexpr std::size_t kJsonStart = 20, kChunkHead = 8;
    // The header takes 12 bytes, then come the chunk's length and its type with 4 bytes each, and
    // the JSON starts at 20. With 100 bytes of JSON the next chunk starts at 120.
    const std::size_t jsonEnd = kJsonStart + WordAt(bytes, 12);
    const bool hasData = jsonEnd < bytes.size();
    // Word 8 is the length of the whole file. If more follows the JSON, the head and the contents
    // of that second chunk must fit too: at 120 with 50 bytes of data, the file needs at least
    // 178.
    if (WordAt(bytes, 8) != bytes.size() || (hasData ? jsonEnd + kChunkHead + WordAt(bytes, jsonEnd) : jsonEnd) > bytes.size())
        Refuse("it is cut off, or its lengths are wrong");
    return bytes.substr(kJsonStart, jsonEnd - kJsonStart);
}

/// The parser sees only the files that it was handed, and never the disk.
tinygltf::FsCallbacks FilesOf(const GltfFile::Buffers& buffers)
{
    // The map comes in through the parser's user pointer, so it must live until the parsing is
    // done. It is only read.
    static constexpr auto find = [](const std::string& path, void* all) -> const Bytes* {
        const auto& files = *static_cast<const GltfFile::Buffers*>(all);
        // Only the last part of the path counts: "a/b.bin" looks for "b.bin". Without a slash,
        // rfind gives npos, and adding 1 wraps it to 0, which keeps the whole name.
        const auto found = files.find(path.substr(path.rfind('/') + 1));
        return found == files.end() ? nullptr : &found->second;
    };
    return {[](const std::string& path, void* all) { return find(path, all) != nullptr; },
        [](const std::string& path, void*) { return path; },
        [](std::vector<unsigned char>* out, std::string*, const std::string& path, void* all) {
            const Bytes* bytes = find(path, all);
            if (bytes)
                out->assign(bytes->begin(), bytes->end());
            return bytes != nullptr;
        },
        [](std::string*, const std::string&, const std::vector<unsigned char>&, void*) { return false; },
        const_cast<GltfFile::Buffers*>(&buffers)};
}

/// Pictures are decoded when a material wants them. Those in a view can be read again then.
bool KeepPictureBytes(
    tinygltf::Image* image, int, std::string*, std::string*, int, int, const unsigned char* bytes, int size, void*)
{
    // Bytes from outside a view are gone after this call, so they must be copied. Picture() later
    // decodes either these or the view.
    if (image->bufferView < 0)
        image->image.assign(bytes, bytes + size);
    return true;
}

template <class T>
double NumberAt(const u8* bytes, bool isNormalized)
{
    T value;
    std::memcpy(&value, bytes, sizeof value);
    // Signed types have one more negative value than positive ones: the byte -128 gives -1.008,
    // which is raised to -1. An unsigned 255 gives 1.
    return isNormalized ? std::max(static_cast<double>(value) / std::numeric_limits<T>::max(), -1.0) : static_cast<double>(value);
}

struct ComponentType {
    int m_code;
    std::size_t m_size;
    double (*m_read)(const u8*, bool);
};

const ComponentType& ComponentTypeOf(int code)
{
    // The reader of floats ignores the normalized flag, since dividing by the largest float would
    // leave almost nothing.
    static constexpr ComponentType kAll[] = {
        {TINYGLTF_COMPONENT_TYPE_BYTE, 1, NumberAt<i8>},
        {TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE, 1, NumberAt<u8>},
        {TINYGLTF_COMPONENT_TYPE_SHORT, 2, NumberAt<i16>},
        {TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT, 2, NumberAt<u16>},
        {TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT, 4, NumberAt<u32>},
        {TINYGLTF_COMPONENT_TYPE_FLOAT, 4, [](const u8* bytes, bool) { return NumberAt<float>(bytes, false); }},
    };
    const auto found = std::ranges::find(kAll, code, &ComponentType::m_code);
    if (found == std::end(kAll))
        Refuse(Format("it has numbers of the unknown type {0}", code));
    return *found;
}

} // namespace

bool IsBinaryModel(std::string_view bytes) { return bytes.starts_with("glTF"); }

Json GltfFile::ReadTree(std::string_view bytes)
{
    // Tested before parsing, so that an oversized file costs no further memory.
    if (bytes.size() > kMostBytes)
        Refuse("it is too large");
    Json tree = ParseJson(JsonOf(bytes));
    // The types must be checked first, because CheckViews does sums with the numbers.
    CheckTypes(tree, "file");
    CheckViews(tree);
    // A required extension changes how the file must be read, so an unknown one refuses the file.
    // Extensions that are merely used do not matter here.
    for (const Json& extension : ListIn(tree, "extensionsRequired"))
        if (extension != "KHR_materials_unlit")
            Refuse(Format("it needs the extension {0}", extension.dump()));
    return tree;
}

std::vector<std::string> GltfFile::BufferFiles(const Json& tree)
{
    std::vector<std::string> files;
    for (const Json& buffer : ListIn(tree, "buffers")) {
        const std::string uri = JsonText(buffer, "uri");
        // A buffer without a uri has its bytes in the binary file itself, and a "data:" uri
        // carries them along. Neither needs loading, and a file that is named twice is listed
        // once.
        if (uri.empty() || uri.starts_with("data:") || std::ranges::find(files, uri) != files.end())
            continue;
        if (!Files::IsPlainName(uri))
            Refuse("it names a buffer outside its folder");
        files.push_back(uri);
    }
    return files;
}

// The tree must come from ReadTree on the same bytes: its checks protect the parser, and Extras
// looks up entries in it by the indices of the parsed model.
GltfFile::GltfFile(std::string_view bytes, Json tree, const Buffers& buffers)
    : m_tree(std::make_unique<const Json>(std::move(tree))), m_model(std::make_unique<tinygltf::Model>())
{
    tinygltf::TinyGLTF parser;
    parser.SetFsCallbacks(FilesOf(buffers));
    parser.SetImageLoader(KeepPictureBytes, nullptr);
    std::string error, warning;
    const auto size = static_cast<unsigned>(bytes.size());
    const bool isRead =
        IsBinaryModel(bytes)
            ? parser.LoadBinaryFromMemory(m_model.get(), &error, &warning, reinterpret_cast<const u8*>(bytes.data()), size)
            : parser.LoadASCIIFromString(m_model.get(), &error, &warning, bytes.data(), size, "");
    // Only the first line of the parser's message is kept, up to 200 characters. If it has no line
    // break, find gives npos and the 200 wins.
    if (!isRead)
        Refuse(error.empty() ? "it is no glTF file" : error.substr(0, std::min<std::size_t>(error.find('\n'), 200)));
    PlaceNodes();
}

// Defined here because the header only declares tinygltf::Model, and unique_ptr needs the whole
// type to delete it.
GltfFile::~GltfFile() = default;

// An index out of range also gives the empty object, so callers may pass the -1 of a missing
// material. The result lives as long as this GltfFile or longer.
const Json& GltfFile::Extras(const char* list, int index) const
{
    static const Json none = Json::object();
    const Json& entries = ListIn(*m_tree, list);
    if (index < 0 || static_cast<std::size_t>(index) >= entries.size())
        return none;
    const Json& entry = entries[static_cast<std::size_t>(index)];
    const auto found = entry.find("extras");
    return found != entry.end() && found->is_object() ? *found : none;
}

void GltfFile::Spend(std::size_t bytes)
{
    // Written as a subtraction because m_spent + bytes could overflow. The difference cannot go
    // below zero, as m_spent never passes the limit.
    if (bytes > kMostBytes - m_spent)
        Refuse("it describes more data than a model may have");
    m_spent += bytes;
}

// ---- Numbers

std::span<const u8> GltfFile::View(int index, std::size_t offset, std::size_t count, std::size_t size, std::size_t& stride) const
{
    const tinygltf::BufferView& view = At(m_model->bufferViews, index, "buffer view");
    const std::vector<unsigned char>& data = At(m_model->buffers, view.buffer, "buffer").data;
    // A stride of 0 means that the elements are packed, so they lie `size` bytes apart. For 3
    // elements of 12 bytes at stride 16 and offset 4, the view must have 4 + 2 * 16 + 12 = 48
    // bytes.
    stride = std::max(view.byteStride, size);
    // No sum overflows: ReadTree has seen that each of these numbers fits an int, and the parser limits the stride.
    if (view.byteOffset + view.byteLength > data.size() || count == 0 || offset + (count - 1) * stride + size > view.byteLength)
        Refuse(Format("it reads beyond the end of buffer view {0}", index));
    // The span starts at the first element and runs to the end of the view, so it can be longer
    // than the elements asked for.
    return std::span(data).subspan(view.byteOffset + offset, view.byteLength - offset);
}

// Reads an accessor into a flat list of `width` numbers for each element. The plain values come
// first and the sparse ones replace some of them. A leastWidth of 0 demands exactly `width`.
template <class T>
std::vector<T> GltfFile::Read(int index, int width, int leastWidth)
{
    const tinygltf::Accessor& accessor = At(m_model->accessors, index, "accessor");
    const int parts = tinygltf::GetNumComponentsInType(static_cast<u32>(accessor.type));
    if (parts > width || parts < (leastWidth > 0 ? leastWidth : width))
        Refuse(Format("accessor {0} has {1} numbers in an element instead of {2}", index, parts, width));
    const ComponentType& type = ComponentTypeOf(accessor.componentType);
    const auto have = static_cast<std::size_t>(parts), want = static_cast<std::size_t>(width);
    // Charged before the list is made, so that a huge count is refused without allocating.
    Spend(accessor.count * want * sizeof(T));
    // The parts that `read` does not reach keep the 1: a colour of 3 numbers read with width 4
    // gets an alpha of 1.
    std::vector<T> values(accessor.count * want, have < want ? T{1} : T{0});
    const auto read = [&](const u8* from, std::size_t element) {
        for (std::size_t part = 0; part < have; ++part) {
            const double value = type.m_read(from + part * type.m_size, accessor.normalized);
            // Converting a negative or too large double to an integer is undefined, so these are
            // refused before the cast.
            if (!std::isfinite(value) || (std::is_integral_v<T> && (value < 0 || value > std::numeric_limits<u32>::max())))
                Refuse(Format("accessor {0} holds a number that cannot be used", index));
            values[element * want + part] = static_cast<T>(value);
        }
    };
    std::size_t stride = 0;
    if (accessor.bufferView >= 0) {
        const u8* from = View(accessor.bufferView, accessor.byteOffset, accessor.count, have * type.m_size, stride).data();
        for (std::size_t i = 0; i < accessor.count; ++i)
            read(from + i * stride, i);
    }
    if (const auto& sparse = accessor.sparse; sparse.isSparse) {
        const ComponentType& placeType = ComponentTypeOf(sparse.indices.componentType);
        // A negative int turns into a large number below 2^32 rather than one near 2^64. The sums
        // in View therefore do not wrap, and its test refuses it.
        const auto whole = [](int number) { return static_cast<std::size_t>(static_cast<u32>(number)); };
        const std::size_t count = whole(sparse.count);
        std::size_t placeStride = 0;
        const u8* places =
            View(sparse.indices.bufferView, whole(sparse.indices.byteOffset), count, placeType.m_size, placeStride).data();
        const u8* from =
            View(sparse.values.bufferView, whole(sparse.values.byteOffset), count, have * type.m_size, stride).data();
        // Nothing is allocated here, but the work of replacing elements counts as well.
        Spend(count * want * sizeof(T));
        for (std::size_t i = 0; i < count; ++i) {
            const double place = placeType.m_read(places + i * placeStride, false);
            // Written with a negation so that NaN, which fails every comparison, is refused too.
            if (!(place >= 0 && place < static_cast<double>(accessor.count)))
                Refuse(Format("accessor {0} replaces an element that it does not have", index));
            read(from + i * stride, static_cast<std::size_t>(place));
        }
    }
    return values;
}

std::vector<float> GltfFile::Numbers(int accessor, int width, int leastWidth) { return Read<float>(accessor, width, leastWidth); }
std::vector<u32> GltfFile::Indices(int accessor) { return Read<u32>(accessor, 1, 0); }

Shared<const Texture> GltfFile::Picture(int index)
{
    const tinygltf::Image& image = At(m_model->images, index, "image");
    // Materials that share an image get the same texture, which is decoded and charged once.
    if (const auto known = m_pictures.find(index); known != m_pictures.end())
        return known->second;
    std::size_t stride = 0;
    // Asking for one element of one byte at offset 0 checks the view and returns all of it.
    const std::span<const u8> bytes = image.bufferView >= 0 ? View(image.bufferView, 0, 1, 1, stride) : std::span(image.image);
    if (bytes.empty())
        return nullptr;
    const Shared<Texture> picture = DrawnPicture::Decode({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (!picture)
        Refuse(Format("its image {0} is no picture that can be read", index));
    // Counts 4 bytes for each pixel, so a picture of 1024 by 1024 costs 4194304.
    Spend(static_cast<std::size_t>(picture->Width()) * static_cast<std::size_t>(picture->Height()) * 4);
    picture->SetName(image.name);
    return m_pictures[index] = picture;
}

// ---- Nodes

void GltfFile::PlaceNodes()
{
    if (m_model->nodes.size() > kMostNodes)
        Refuse("it has too many nodes");
    m_placeOfNode.assign(m_model->nodes.size(), -1);
    // The parser gives -1 when the file names no default scene; the first one is taken then.
    m_scene = std::max(m_model->defaultScene, 0);
    std::vector<int> top = At(m_model->scenes, m_scene, "scene").nodes;
    // One top node can be flagged in its extras as the root. Without it the top nodes are placed
    // with parent -1, below a root that no node stands for.
    const auto root = std::ranges::find_if(top, [&](int node) { return JsonFlag(Extras("nodes", node), "root"); });
    if (root == top.end())
        return PlaceChildren(top, -1);
    m_rootNode = *root;
    top.erase(root);
    const std::vector<int>& own = At(m_model->nodes, m_rootNode, "node").children;
    // The root's own children go first and the other top nodes follow as its children. If the top
    // is 5, 7 and the root 5 has the children 2, 3, the list becomes 2, 3, 7.
    top.insert(top.begin(), own.begin(), own.end());
    // Marked before its children are placed, so that a root that turns up again below itself is
    // refused.
    m_placeOfNode[static_cast<std::size_t>(m_rootNode)] = 0;
    m_places.push_back({m_rootNode, -1, {}, {}});
    PlaceChildren(top, 0);
}

// Places the nodes depth first, so a parent always stands before its children in m_places.
void GltfFile::PlaceChildren(const std::vector<int>& nodes, int parent)
{
    for (int i = 0; i < std::ssize(nodes); ++i) {
        const int index = nodes[static_cast<std::size_t>(i)];
        const tinygltf::Node& node = At(m_model->nodes, index, "node");
        // Copies the parent's route and path to extend them. A reference would not do, because
        // m_places moves its elements when it grows.
        Place place = parent < 0 ? Place{} : m_places[static_cast<std::size_t>(parent)];
        place.m_node = index;
        place.m_parent = parent;
        // A node "Arm" below "Body" gets "Body/Arm", and an unnamed node 7 is called "node7". This
        // must precede the push to m_route, since an empty route means that no slash is needed.
        place.m_path += (place.m_route.empty() ? "" : "/") + (node.name.empty() ? Format("node{0}", index) : node.name);
        place.m_route.push_back(i);
        // A node that already has a place was reached twice. This also ends a cycle, as each node
        // is marked before its children are visited.
        if (PlaceOf(index) || place.m_route.size() > kDeepestNode)
            Refuse(Format("node {0} has two parents, is its own ancestor or lies too deep", index));
        // Each path repeats the names of all its ancestors, so long names in a deep tree add up.
        Spend(place.m_path.size());
        // The size before the push is the index that the new place will have.
        const int own = m_placeOfNode[static_cast<std::size_t>(index)] = static_cast<int>(m_places.size());
        m_places.push_back(std::move(place));
        PlaceChildren(node.children, own);
    }
}

// The pointer stays valid as long as the GltfFile, because m_places changes only during
// construction. An index outside the node list throws instead of giving null.
const GltfFile::Place* GltfFile::PlaceOf(int node) const
{
    const int place = At(m_placeOfNode, node, "node");
    return place < 0 ? nullptr : &m_places[static_cast<std::size_t>(place)];
}

} // namespace engine
