#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Types.h"

namespace engine {

/// The client's files. A write goes to a temporary file that then replaces the old one, so a crash leaves one of the two intact.
class Files {
public:
    static std::optional<std::string> Read(const std::string& path);
    /// Makes missing folders; logs a failure. Only the user can read the file.
    static bool Write(const std::string& path, std::string_view content);
    /// The same for what must outlast a power cut. It waits for the disk, so it is nothing for the client's frames.
    static bool WriteToDisk(const std::string& path, std::string_view content);
    static bool Exists(const std::string& path);
    static bool Remove(const std::string& path);

    /// Where the client keeps what must last: its data folder, made on first use.
    static std::string DataFolder();
    static void SetDataFolder(std::string folder);

    /// A path in the data folder. An error when the name would leave it.
    static std::string InData(std::string_view name);

    /// A name without separators, control characters and dots that lead out: fit to be one file's name.
    static bool IsPlainName(std::string_view name);
    /// Plain names with "/" between them: fit to be a place below some folder.
    static bool IsPlainPath(std::string_view path);
};

/// Small values that last: settings, the selected server. Kept in the data folder.
class Preferences {
public:
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string_view fallback = {});
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static bool Has(std::string_view key);
    static void Remove(std::string_view key);
    static void Save(); // now; else at the end of the frame that changed one
};

/// Passwords by name, in the system's Secret Service, or where there is none in a file only its owner can read.
class SecretStore {
public:
    static std::string Get(std::string_view name); // empty when there is none
    static bool Set(std::string_view name, std::string_view secret);
    static void Remove(std::string_view name);
    static bool IsProtected(); // false: the file; the log says so once
};

} // namespace engine
