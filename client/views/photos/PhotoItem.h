#pragma once
#include "client/core/Core.h"

namespace engine {
class Texture;
}

namespace ClientData {

/// One picture of a player: an album photo, the head icon or the big head picture.
class PhotoItem {
public:
    u32 serverID = 0;
    u32 playerID = 0;
    u32 index = 0; // The album slot, from 1; 0 for the head pictures.
    bool isHeadIcon = false;
    bool isLocalSave = false; // The device keeps it as a file.
    bool isBigHeadIcon = false;
    Shared<const Texture> texture;
    double lastLoadTime = 0;

    bool IsSamePhoto(const PhotoItem& other) const;
    /// Returns the path of its file. The path is made of numbers only.
    std::string LocalPath() const;
    static std::string GetTextureName(u32 serverID, u32 playerID, u32 index, bool isHeadicon);
};

} // namespace ClientData
