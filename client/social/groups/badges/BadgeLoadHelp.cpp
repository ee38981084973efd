#include "client/social/groups/badges/BadgeLoadHelp.h"

#include "client/app/web/WebServer.h"
#include "client/assets/AssetItems.h"
#include "client/player/photos/PhotoLoadHelp.h"
#include "client/player/record/CommonPlayerInfo.h"
#include "client/ui/TextureFolders.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UITexture.h"

namespace Common {

namespace {

constexpr std::string_view kBadgePage = "photo";
constexpr std::size_t kLargestBadge = 1 << 20;
constexpr int kLargestBadgeSide = 1024;

WebServer::Form BadgeForm(u32 serverID, u32 groupID) { return {{"serverid", serverID}, {"groupid", groupID}}; }

} // namespace

BadgeLoadHelp::BadgeLoadHelp() = default;
BadgeLoadHelp::~BadgeLoadHelp() = default;

void BadgeLoadHelp::LoadBadgeFromWeb(u32 serverID, u32 groupID, OnBadge callback)
{
    const std::pair key(serverID, groupID);
    if (const auto known = m_badges.find(key); known != m_badges.end())
        return callback(known->second);
    const auto answered = [this, key, callback](const HttpResult& answer) {
        const Shared<const Texture> badge =
            answer.Ok() && answer.m_body.size() <= kLargestBadge ? DecodePicture(answer.m_body, kLargestBadgeSide) : nullptr;
        if (!badge)
            return GetDefaultBadge(callback);
        m_badges[key] = badge;
        callback(badge);
    };
    WebServer::instance().Post(kBadgePage, "downloaddancegrouptexture", BadgeForm(serverID, groupID), {m_life, answered});
}

void BadgeLoadHelp::UploadBadegeItemToWeb(u32 serverID, u32 groupID, const Shared<const Texture>& badge, Callback<> onStored)
{
    const auto stored = [this, serverID, groupID, badge, onStored] {
        m_badges[{serverID, groupID}] = badge;
        onStored();
    };
    const auto answered = [then = Callback<>{m_life, stored}](const HttpResult& answer) {
        PhotoLoadHelp::GoOnIfStored(answer, then);
    };
    WebServer::instance().PostFile(kBadgePage, "uploaddancegrouptexture", BadgeForm(serverID, groupID), EncodeJpeg(*badge),
                                   {m_life, answered});
}

void BadgeLoadHelp::DeleteBadgeItemFromWeb(u32 serverID, u32 groupID)
{
    m_badges.erase({serverID, groupID});
    WebServer::instance().Post(kBadgePage, "deleteloaddancegrouptexture", BadgeForm(serverID, groupID), {});
}

void BadgeLoadHelp::GetDefaultBadge(OnBadge callback)
{
    if (!m_default)
        m_default = New<ImageAssetItem>(Modules::UI::TextureFolders::Str_DanceGroupIconFolderName, "default");
    m_default->Load({m_life, [this, callback] { callback(m_default->TexObject()); }});
}

void BadgeSlot::Show(UITexture& widget, u32 groupID, bool isCustom)
{
    m_life.End();
    widget.SetTexture(nullptr);
    const BadgeLoadHelp::OnBadge show{m_life, [shown = Ref(&widget)](const Shared<const Texture>& badge) {
                                          if (shown)
                                              shown->SetTexture(badge);
                                      }};
    if (isCustom)
        BadgeLoadHelp::Singleton().LoadBadgeFromWeb(ClientData::CommonPlayerInfo::SereverID(), groupID, show);
    else
        BadgeLoadHelp::Singleton().GetDefaultBadge(show);
}

} // namespace Common
