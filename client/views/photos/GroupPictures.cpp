/*
 * Loads, stores and erases group pictures through forms that carry the server and group numbers. A
 * loaded body goes through DecodePhoto, so a failed request and an unreadable or oversized picture
 * both end in a null texture. Storing leaves the judgement of the answer to PhotoLoadHelp, and
 * erasing does not look at the answer. GroupPictureSlot supplies the callback that puts a loaded
 * picture into a widget.
 */
#include "client/views/photos/GroupPictures.h"

#include "client/platform/web/WebServer.h"
#include "client/views/photos/PhotoDecoder.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/ui/UITexture.h"

namespace Common {

namespace {

constexpr std::string_view kServerPart = "photo";
// Passed by Load alone; 1 << 20 is 1,048,576 bytes.
constexpr HttpLimit kLimit{.m_bytes = 1 << 20, .m_seconds = 0};
constexpr int kLargestSide = 1024;

WebServer::Form FormOf(u32 serverID, u32 groupID) { return {{"serverid", serverID}, {"groupid", groupID}}; }

} // namespace

void GroupPictures::Load(u32 serverID, u32 groupID, Callback<Shared<const Texture>> callback)
{
    const auto onAnswer = [callback](const HttpResult& answer) {
        if (answer.Ok())
            ClientData::DecodePhoto(MakeShared<const std::string>(answer.m_body), kLargestSide, callback);
        else
            callback(nullptr);
    };
    WebServer::instance().Post(kServerPart, m_pages.m_load, FormOf(serverID, groupID), m_life(onAnswer), kLimit);
}

void GroupPictures::Store(u32 serverID, u32 groupID, const Texture& picture, Callback<> onStored)
{
    const auto onAnswer = [onStored](const HttpResult& answer) { PhotoLoadHelp::GoOnIfStored(answer, onStored); };
    WebServer::instance().PostFile(
        kServerPart, m_pages.m_store, FormOf(serverID, groupID), EncodeJpeg(picture), m_life(onAnswer));
}

void GroupPictures::Erase(u32 serverID, u32 groupID)
{
    WebServer::instance().Post(kServerPart, m_pages.m_erase, FormOf(serverID, groupID), {});
}

Callback<Shared<const Texture>> GroupPictureSlot::Begin(UITexture& widget)
{
    // Ends the callback of an earlier Begin, so a late picture of the previous group cannot
    // replace the new one.
    m_life.End();
    widget.SetTexture(nullptr);
    // The widget may be gone when the picture arrives, so the reference is tested first.
    return m_life([shown = Ref(&widget)](const Shared<const Texture>& picture) {
        if (shown)
            shown->SetTexture(picture);
    });
}

} // namespace Common
