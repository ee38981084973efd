#pragma once
#include <algorithm>
#include <array>
#include <bit>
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
#define FIELDS(...)                                                                                                              \
    void Fields(engine::Archive& archive_) { archive_.Record(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); }
#define NO_FIELDS                                                                                                                \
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
        return static_cast<NumberKind>((sizeof(T) == 1 ? 1 : sizeof(T) == 2 ? 3 : sizeof(T) == 4 ? 5 : 7) + std::is_signed_v<T>);
}

template <class T>
concept Scalar = std::is_arithmetic_v<T> || std::is_enum_v<T>;
static_assert(sizeof(bool) == 1 && std::endian::native == std::endian::little, "numbers travel as they lie in memory");

/// A member held as another type than the one it travels as.
template <class Wire, class T>
struct AsWire {
    T& m_member;
};
template <class Wire, class T>
AsWire<Wire, T> As(T& member)
{
    return {member};
}

/// Visits the fields of a record to write, read or display them. Binary readers and writers supply a window of bytes, so that
/// numbers cost a copy and no call.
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
    [[gnu::always_inline]] void Record(const char* names, T&&... fields)
    {
        if (m_mode == Mode::Reading)
            Copy<Mode::Reading>(fields...);
        else if (m_mode == Mode::Writing)
            Copy<Mode::Writing>(fields...);
        else
            Visit(names, fields...);
    }

    /// For records that write their own Fields: the next fields in order.
    template <class... T>
    void operator()(T&&... fields)
    {
        (One(fields), ...);
    }

    template <Scalar T>
    void One(T& value)
    {
        if (m_mode == Mode::Reading)
            Copy<Mode::Reading>(value);
        else if (m_mode == Mode::Writing)
            Copy<Mode::Writing>(value);
        else
            VisitOne(value);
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
    void One(AsWire<Wire, T>&& field)
    {
        One(field);
    }

    void One(std::string& value) { Text(value); }
    void One(std::string_view& value) { View(value); }
    void One(Vec2& value) { Floats(&value.x, 2); }
    void One(Vec3& value) { Floats(&value.x, 3); }
    void One(Vec4& value) { Floats(&value.x, 4); }
    void One(Color& value) { Floats(&value.r, 4); }

    /// Raw bytes without a count.
    template <std::size_t N>
    void One(std::array<u8, N>& value)
    {
        Raw(value.data(), N);
    }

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
        if constexpr (Scalar<T> && !std::is_same_v<T, bool>) {
            if (m_mode != Mode::Visiting) { // their memory layout equals their wire layout
                if (!HasRoom(count * sizeof(T)))
                    return RunOut();
                values.resize(count);
                return Raw(reinterpret_cast<u8*>(values.data()), count * sizeof(T));
            }
        }
        if (m_mode == Mode::Reading) {
            values.clear();
            values.reserve(std::min(count, kTrusted));
        } else {
            values.resize(count); // a visitor may set the size
        }
        for (std::size_t i = 0; i < count && m_ok; ++i) {
            if (m_mode == Mode::Visiting)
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
        if (m_mode == Mode::Visiting)
            LeaveList();
    }

    template <class K, class V, OnRepeat Policy>
    void One(OrderedMap<K, V, Policy>& map)
    {
        Map(map, Policy == OnRepeat::Reject);
    }
    template <class K, class V>
    void One(std::map<K, V>& map)
    {
        Map(map, false);
    }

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
    // elements that follow. The hooks for numbers, names and elements matter in Mode::Visiting only.
    virtual void Number(void* /*value*/, NumberKind) {}
    virtual void Named(void* value, NumberKind kind, const EnumTable&) { Number(value, kind); }
    virtual void Text(std::string& value) = 0;
    virtual void View(std::string_view& value); // text that lies in the source; others refuse it
    virtual void Floats(float* values, int count);
    virtual void Raw(u8* bytes, std::size_t count) = 0;
    virtual std::size_t EnterList(std::size_t count) = 0;
    virtual void EnterFixed(std::size_t) {}
    virtual void Repeated() { Fail(); } // a key came twice in a map that rejects it
    virtual void NextElement() {}
    virtual void LeaveList() {}
    virtual void EnterRecord() {}
    virtual void LeaveRecord() {}
    virtual void EnterFields(const char* /*names*/) {}
    virtual void NextField() {}
    virtual void LeaveFields() {}

protected:
    explicit Archive(Mode mode) : m_mode(mode) {}

    /// Reads or writes fields. The room is looked at once for all numbers among them, and again behind each field whose
    /// size is not known before.
    template <Mode kMode, class... T>
    [[gnu::always_inline]] void Copy(T&... fields)
    {
        u8* at = m_at;
        std::size_t numbers = (std::size_t{0} + ... + (Scalar<T> ? sizeof(T) : 0)); // their bytes that are still to come
        if (HasRoom(numbers) && (CopyNext<kMode>(at, numbers, fields) && ...)) [[likely]]
            m_at = at;
        else
            RunOut();
    }

    bool HasRoom(std::size_t count) const { return count <= static_cast<std::size_t>(m_end - m_at); }
    void RunOut()
    {
        m_end = m_at; // so that no later, smaller field succeeds
        m_hasRunOut = true;
        Fail();
    }

    u8* m_at = nullptr; // readers and writers: the next byte
    u8* m_end = nullptr; // and the end of what they may touch
    const Mode m_mode;
    bool m_ok = true;
    bool m_hasRunOut = false;

private:
    static constexpr std::size_t kTrusted = 64; // so much memory a count gets before its elements are there

    template <class... T>
    [[gnu::noinline]] void Visit(const char* names, T&... fields)
    {
        EnterFields(names);
        ((NextField(), VisitOne(fields)), ...);
        LeaveFields();
    }

    template <class T>
    void VisitOne(T& field)
    {
        if constexpr (NamedEnum<T>)
            Named(&field, KindOf<T>(), TableOf<T>());
        else if constexpr (Scalar<T>)
            Number(&field, KindOf<T>());
        else
            One(field);
    }

    template <Mode kMode, class T>
    [[gnu::always_inline]] bool CopyNext(u8*& at, std::size_t& numbers, T& field)
    {
        if constexpr (Scalar<T>) {
            if constexpr (kMode == Mode::Writing)
                std::memcpy(at, &field, sizeof field);
            else if constexpr (std::is_same_v<T, bool>)
                field = *at != 0;
            else
                std::memcpy(&field, at, sizeof field);
            at += sizeof field;
            numbers -= sizeof field;
            return true;
        } else {
            m_at = at;
            One(field);
            at = m_at;
            return HasRoom(numbers);
        }
    }

    template <class M>
    void Map(M& map, bool rejectRepeats)
    {
        const std::size_t count = EnterList(map.size());
        if (m_mode == Mode::Reading)
            ReadMap(map, count, rejectRepeats);
        else if (m_mode == Mode::Writing)
            WriteMap(map);
        else
            VisitMap(map, count, rejectRepeats);
    }

    template <class M, class K = typename M::key_type, class V = typename M::mapped_type>
    [[gnu::flatten]] void ReadMap(M& map, std::size_t count, bool rejectRepeats)
    {
        if (!map.empty())
            map = M();
        if constexpr (requires { map.Reserve(count); })
            map.Reserve(std::min(count, kTrusted));
        for (std::size_t i = 0; i < count; ++i) {
            K key{};
            Copy<Mode::Reading>(key);
            if (!m_ok)
                return;
            const std::size_t before = map.size();
            V& value = map[key];
            const bool isRepeat = map.size() == before;
            if (isRepeat)
                value = V{};
            Copy<Mode::Reading>(value);
            if (isRepeat && rejectRepeats && m_ok)
                Repeated();
        }
    }

    template <class M, class K = typename M::key_type, class V = typename M::mapped_type>
    void WriteMap(const M& map)
    {
        if constexpr (Scalar<K> && Scalar<V>) {
            std::size_t numbers = map.size() * (sizeof(K) + sizeof(V));
            if (!HasRoom(numbers))
                return RunOut();
            u8* at = std::exchange(m_at, m_at + numbers);
            for (const auto& [key, value] : map) {
                CopyNext<Mode::Writing>(at, numbers, key);
                CopyNext<Mode::Writing>(at, numbers, value);
            }
            return;
        }
        for (const auto& [key, value] : map)
            Copy<Mode::Writing>(const_cast<K&>(key), const_cast<V&>(value));
    }

    template <class M, class K = typename M::key_type, class V = typename M::mapped_type>
    [[gnu::noinline]] void VisitMap(M& map, std::size_t count, bool rejectRepeats)
    {
        M visited;
        auto at = map.begin();
        for (std::size_t i = 0; i < count && m_ok; ++i) {
            K key{};
            V value{};
            if (at != map.end()) {
                key = at->first;
                value = at->second;
                ++at;
            }
            NextElement();
            EnterFixed(2);
            NextElement();
            VisitOne(key);
            NextElement();
            VisitOne(value);
            LeaveList();
            if (!m_ok)
                break;
            const std::size_t before = visited.size();
            visited[key] = std::move(value);
            if (visited.size() == before && rejectRepeats)
                Repeated();
        }
        map = std::move(visited);
        LeaveList();
    }
};

/// Splits the text of a FIELDS list into the members' names: "m_nID, As<u8>(m_bOpen)" gives m_nID and m_bOpen.
std::vector<std::string_view> FieldNames(const char* names);

} // namespace engine
