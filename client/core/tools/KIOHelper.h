#pragma once

#include <string>
#include <string_view>

#include "engine/json/Json.h"

namespace selvarn {

/// The game's local files. A file is replaced whole or not at all. What the file system or the JSON reader cannot do
/// is thrown to the caller.
class KIOHelper {
public:
    KIOHelper() = delete;

    static bool IsFileExists(const std::string& path);
    static bool IsDirectoryExists(const std::string& path);

    /// With any missing parents.
    static void CreateDirectory(const std::string& path);
    /// Empties the directory, if there is one. The directory itself stays.
    static void DeleteDirectory(const std::string& path);
    /// Deletes the file, if there is one.
    static void DeleteFile(const std::string& path);
    /// `dir` must end in "/".
    static void DeleteFile(const std::string& dir, const std::string& file);

    static void CreateFile(const std::string& path, std::string_view content);
    /// Makes the file's directory, even where a file has its name.
    static void WriteData(const std::string& path, std::string_view bytes);
    static void CopyData(const std::string& oldPath, const std::string& newPath);

    /// The text of a file that ships with the game, by its whole path or address; empty when it cannot be read.
    static std::string LoadFromStreamAssets(const std::string& path);

    /// Compact JSON; the empty text for an empty handle.
    template <class T>
    static std::string SerializeObject(const T& object) {
        const Json json = ToJson(object);
        return json.IsNull() ? "" : json.Dump();
    }

    /// None for the empty text.
    template <class T>
    static Shared<T> DeserializeObject(std::string_view text) {
        return text.empty() ? nullptr : ParseJson<Shared<T>>(text);
    }

    /// Writes the record as the file `name` in `dir`, and returns that path.
    template <class T>
    static std::string SetFileData(const std::string& dir, const std::string& name, const T& object) {
        const std::string path = dir + "/" + name;
        CreateFile(path, SerializeObject(object));
        return path;
    }

    /// None when there is no such file.
    template <class T>
    static Shared<T> GetFileData(const std::string& path) {
        return DeserializeObject<T>(LoadText(path));
    }
    template <class T>
    static Shared<T> GetFileData(const std::string& dir, const std::string& name) {
        return GetFileData<T>(dir + "/" + name);
    }
    template <class T>
    static Shared<T> GetFileDataFromStreamAssets(const std::string& path) {
        return DeserializeObject<T>(LoadFromStreamAssets(path));
    }

private:
    /// In UTF-8, whatever the file's byte-order mark says; empty when there is no such file.
    static std::string LoadText(const std::string& path);
};

}  // namespace selvarn
