#pragma once
#include <concepts>

#include "client/core/Core.h"
#include "engine/io/Files.h"

/// Whose a setting is. What suits the device or the player's taste, such as the volume, holds on all servers. What a server's
/// own things are part of, what the player has agreed to there, and whatever belongs to a role is kept for each server.
enum class SettingScope : u8 { Device, Server, Role };

/// The place of a setting in the preferences.
class SettingKey {
public:
    constexpr SettingKey(std::string_view key, SettingScope scope) : m_key(key), m_scope(scope)
    {
        if (scope == SettingScope::Role && key.find("{0}") == std::string_view::npos)
            throw std::invalid_argument("the key of a role's setting has no place for the role's id");
    }

    bool IsSet() const { return Preferences::Has(Name()); }
    void Clear() const { Preferences::Remove(Name()); }

protected:
    std::string Name() const;

    std::string_view m_key;
    SettingScope m_scope;
    u32 m_subject = 0;
};

/// A small value that the device keeps. The feature that uses it declares it in its own .cpp file:
///
///   constexpr Setting<bool> kShowsTips("FishingTips", true);
///   constexpr Setting<u32> kChapter("{0}_IdolRoad_ChapterID", 1, SettingScope::Role);
///
/// A key is never changed, since devices have values under it. In the key of a role, {0} stands for the role's id and {1}
/// for the server's. What is kept for each title, photo or other subject has {2} in its key, and is used through For.
template <class T>
class Setting : public SettingKey {
    static_assert(std::is_same_v<T, std::string> || sizeof(T) <= 4, "the preferences hold numbers of 32 bits");
    using Value = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;

public:
    explicit constexpr Setting(std::string_view key, Value fallback = {}, SettingScope scope = SettingScope::Device)
        : SettingKey(key, scope), m_fallback(fallback)
    {}

    constexpr Setting For(u32 subject) const
    {
        Setting one = *this;
        one.m_subject = subject;
        return one;
    }

    T Get() const
    {
        if constexpr (std::is_same_v<T, std::string>)
            return Preferences::GetString(Name(), m_fallback);
        else if constexpr (std::is_same_v<T, bool>)
            return Preferences::GetInt(Name(), m_fallback) == 1;
        else if constexpr (std::floating_point<T>)
            return Preferences::GetFloat(Name(), m_fallback);
        else
            return static_cast<T>(Preferences::GetInt(Name(), static_cast<int>(m_fallback)));
    }

    void Set(Value value) const
    {
        if constexpr (std::is_same_v<T, std::string>)
            Preferences::SetString(Name(), value);
        else if constexpr (std::floating_point<T>)
            Preferences::SetFloat(Name(), value);
        else
            Preferences::SetInt(Name(), static_cast<int>(value));
    }

private:
    Value m_fallback;
};
