#pragma once
#include <algorithm>
#include <array>
#include <cstring>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Types.h"

/// FIELDS(a, b, c) declares the one operation of a record, Fields(Archive&). Encoder, decoder, log, scripts,
/// table rows and templates are archives. Their order is the order named here, not that of the members.
/// A member that is wider or narrower than its wire form is written As<u8>(m_member).
#define FIELDS(...)                                                                \
    void Fields(engine::Archive& archive_) { archive_.Record(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); }
#define NO_FIELDS                                                                  \
    void Fields(engine::Archive&) {}

namespace engine {

enum class NumberKind : u8 { Bool, U8, I8, U16, I16, U32, I32, U64, I64, F32, F64 };

template <class T>
constexpr NumberKind KindOf()
{
    if constexpr (std::is_enum_v<T>)
        return KindOf<std::underlying_type_t<T>>();
    else if constexpr (std::is_same_v<T, bool>)
        return NumberKind::Bool;
    else if constexpr (std::is_floating_point_v<T>)
        return sizeof(T) == 4 ? NumberKind::F32 : NumberKind::F64;
    else
        return static_cast<NumberKind>((sizeof(T) == 1   ? 1
                                        : sizeof(T) == 2 ? 3
                                        : sizeof(T) == 4 ? 5
                                                         : 7) +
                                       std::is_signed_v<T>);
}

template <class T>
concept Scalar = std::is_arithmetic_v<T> || std::is_enum_v<T>;

/// A member held as another type than the one it travels as.
template <class Wire, class T>
struct AsWire {
    T& m_member;
};
template <class Wire, class T>
AsWire<Wire, T> As(T& member) { return {member}; }

/// Visits the fields of a record: writes them, reads them, or shows them to somebody.
/// Binary readers and writers hand in a window of bytes, so that numbers cost a copy and no call.
class Archive {
public:
    enum class Mode : u8 { Reading, Writing, Visiting };

    virtual ~Archive() = default;

    Mode GetMode() const { return m_mode; }
    bool IsReading() const { return m_mode == Mode::Reading; }

    /// False from the first field on that did not fit or could not be read: loops stop.
    bool Ok() const { return m_ok; }
    void Fail() { m_ok = false; }

    template <class... T>
    void Record(const char* names, T&&... fields)
    {
        if (m_mode != Mode::Visiting) {
            if constexpr ((Scalar<std::remove_reference_t<T>> && ...))
                if (Numbers(fields...))
                    return;
            (One(fields), ...);
            return;
        }
        EnterFields(names);
        ((NextField(), One(fields)), ...);
        LeaveFields();
    }

    /// For records that write their own Fields: the next fields in order.
    template <class... T>
    void operator()(T&&... fields) { (One(fields), ...); }

    template <Scalar T>
    void One(T& value)
    {
        if (m_mode != Mode::Visiting && Numbers(value)) [[likely]]
            return;
        if constexpr (NamedEnum<T>)
            if (m_mode == Mode::Visiting)
                return Named(&value, KindOf<T>(), TableOf<T>());
        Number(&value, KindOf<T>());
    }

    template <class Wire, class T>
    void One(AsWire<Wire, T>& field)
    {
        Wire wire = static_cast<Wire>(field.m_member);
        One(wire);
        if (m_mode != Mode::Writing)
            field.m_member = static_cast<T>(wire);
    }
    template <class Wire, class T>
    void One(AsWire<Wire, T>&& field) { One(field); }

    void One(std::string& value) { Text(value); }
    void One(std::string_view& value) { View(value); }
    void One(Vec2& value) { Floats(&value.x, 2); }
    void One(Vec3& value) { Floats(&value.x, 3); }
    void One(Vec4& value) { Floats(&value.x, 4); }
    void One(Color& value) { Floats(&value.r, 4); }

    /// Raw bytes without a count.
    template <std::size_t N>
    void One(std::array<u8, N>& value) { Raw(value.data(), N); }

    /// A count, then the bytes.
    void One(Bytes& value)
    {
        const std::size_t count = EnterList(value.size());
        if (m_mode != Mode::Writing)
            value.resize(count);
        Raw(value.data(), count);
        LeaveList();
    }

    template <class T, std::size_t N>
    void One(std::array<T, N>& values)
    {
        EnterFixed(N);
        for (T& value : values) {
            NextElement();
            One(value);
        }
        LeaveList();
    }

    template <class T>
    void One(std::vector<T>& values)
    {
        const std::size_t count = EnterList(values.size());
        if (m_mode == Mode::Reading) {
            values.clear();
            values.reserve(std::min(count, kTrusted));
        } else {
            values.resize(count);                              // a writer may have to cut, a visitor may set the size
        }
        for (std::size_t i = 0; i < count && m_ok; ++i) {
            NextElement();
            if constexpr (std::is_same_v<T, bool>) {
                bool value = i < values.size() && values[i];
                One(value);
                if (i < values.size())
                    values[i] = value;
                else
                    values.push_back(value);
            } else {
                if (i == values.size())
                    values.emplace_back();
                One(values[i]);
            }
        }
        LeaveList();
    }

    template <class K, class V, OnRepeat Policy>
    void One(OrderedMap<K, V, Policy>& map) { Map(map, Policy == OnRepeat::Reject); }
    template <class K, class V>
    void One(std::map<K, V>& map) { Map(map, false); }

    /// Records, and whatever else brings its own Fields.
    template <class T>
        requires(!Scalar<T>) && requires(T& record, Archive& archive) { record.Fields(archive); }
    void One(T& record)
    {
        if (m_mode == Mode::Visiting)
            EnterRecord();
        record.Fields(*this);
        if (m_mode == Mode::Visiting)
            LeaveRecord();
    }

    // What an archive does with each kind of field. Lists give their size and get the number of
    // elements that follow. The name and element hooks are called in Mode::Visiting only.
    virtual void Number(void* value, NumberKind kind) = 0;
    virtual void Named(void* value, NumberKind kind, const EnumTable&) { Number(value, kind); }
    virtual void Text(std::string& value) = 0;
    virtual void View(std::string_view& value);                // text that lies in the source; others refuse it
    virtual void Floats(float* values, int count);
    virtual void Raw(u8* bytes, std::size_t count) = 0;
    virtual std::size_t EnterList(std::size_t count) = 0;
    virtual void EnterFixed(std::size_t) {}
    virtual void Repeated() { Fail(); }                        // a key came twice in a map that rejects it
    virtual void NextElement() {}
    virtual void LeaveList() {}
    virtual void EnterRecord() {}
    virtual void LeaveRecord() {}
    virtual void EnterFields(const char* /*names*/) {}
    virtual void NextField() {}
    virtual void LeaveFields() {}

protected:
    explicit Archive(Mode mode) : m_mode(mode) {}

    u8* m_at = nullptr;                                        // readers and writers: the next byte
    u8* m_end = nullptr;                                       // and the end of what they may touch
    const Mode m_mode;
    bool m_ok = true;

private:
    static constexpr std::size_t kTrusted = 64;                // so much memory a count gets before its elements are there

    template <Scalar T>
    static constexpr std::size_t kSizeOf = std::is_same_v<T, bool> ? 1 : sizeof(T);

    /// Records of numbers only are the most frequent: one look at the room for all of them.
    template <Scalar... T>
    bool Numbers(T&... values)
    {
        if (static_cast<std::size_t>(m_end - m_at) < (std::size_t{0} + ... + kSizeOf<T>))
            return false;
        u8* at = m_at;
        if (m_mode == Mode::Reading)
            (Read(at, values), ...);
        else
            (Write(at, values), ...);
        m_at = at;
        return true;
    }
    template <Scalar T>
    static void Read(u8*& at, T& value)
    {
        if constexpr (std::is_same_v<T, bool>)
            value = *at != 0;
        else
            std::memcpy(&value, at, sizeof value);
        at += kSizeOf<T>;
    }
    template <Scalar T>
    static void Write(u8*& at, T value)
    {
        if constexpr (std::is_same_v<T, bool>)
            *at = value ? 1 : 0;
        else
            std::memcpy(at, &value, sizeof value);
        at += kSizeOf<T>;
    }

    template <class M>
    void Map(M& map, bool rejectRepeats)
    {
        using K = typename M::key_type;
        using V = typename M::mapped_type;
        const std::size_t count = EnterList(map.size());
        if (m_mode == Mode::Writing) {
            std::size_t left = count;
            for (const auto& [key, value] : map) {
                if (left-- == 0)
                    break;
                One(const_cast<K&>(key));
                One(const_cast<V&>(value));
            }
        } else {
            M read;
            if constexpr (requires { read.Reserve(count); })
                read.Reserve(std::min(count, kTrusted));
            auto at = map.begin();
            for (std::size_t i = 0; i < count && m_ok; ++i) {
                K key{};
                V value{};
                if (m_mode == Mode::Visiting && at != map.end()) {
                    key = at->first;
                    value = at->second;
                    ++at;
                }
                if (m_mode == Mode::Visiting) {
                    NextElement();
                    EnterFixed(2);
                    NextElement();
                    One(key);
                    NextElement();
                    One(value);
                    LeaveList();
                } else {
                    One(key);
                    One(value);
                }
                if (!m_ok)
                    break;                                     // the key may not even be the one that was sent
                if (!Put(read, std::move(key), std::move(value)) && rejectRepeats)
                    Repeated();
            }
            map = std::move(read);
        }
        LeaveList();
    }

    /// False when the key was there already.
    template <class K, class V, OnRepeat Policy>
    static bool Put(OrderedMap<K, V, Policy>& map, K key, V value) { return map.Set(std::move(key), std::move(value)); }
    template <class K, class V>
    static bool Put(std::map<K, V>& map, K key, V value) { return map.insert_or_assign(std::move(key), std::move(value)).second; }
};

/// Splits the text of a FIELDS list into the members' names: "m_nID, As<u8>(m_bOpen)" gives m_nID and m_bOpen.
std::vector<std::string_view> FieldNames(const char* names);

} // namespace engine
