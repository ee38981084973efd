#pragma once
#include "client/core/Core.h"

namespace engine {
class Texture;
class UITexture;
} // namespace engine

namespace Common {

/// The photo server's pictures of one kind of group. Each operation has a page of its own there.
class GroupPictures : public Owner {
public:
    struct Pages {
        std::string_view m_load, m_store, m_erase;
    };

    explicit GroupPictures(const Pages& pages) : m_pages(pages) {}

    /// The callback gets null if the server has no such picture or cannot be reached.
    void Load(u32 serverID, u32 groupID, Callback<Shared<const Texture>> callback);
    void Store(u32 serverID, u32 groupID, const Texture& picture, Callback<> onStored);
    void Erase(u32 serverID, u32 groupID);

private:
    const Pages m_pages;
};

/// Shows a group's picture in a texture widget. Only the newest request counts.
class GroupPictureSlot : public Owner {
protected:
    /// Empties the widget. The callback fills it.
    Callback<Shared<const Texture>> Begin(UITexture& widget);
};

} // namespace Common
