#include "client/idol/logos/IdolLogo.h"

#include "client/app/web/WebServer.h"
#include "client/assets/AssetItems.h"
#include "client/player/photos/PhotoLoadHelp.h"
#include "client/player/record/CommonPlayerInfo.h"
#include "client/ui/TextureFolders.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UITexture.h"

namespace Common {

namespace {

constexpr std::string_view kPage = "photo";
constexpr std::size_t kLargestLogo = 1 << 20;
constexpr int kLargestSide = 1024;

WebServer::Form FormOf(u32 server, u32 group) { return {{"serverid", server}, {"groupid", group}}; }

} // namespace

IdolIconLoadHelp::IdolIconLoadHelp() = default;
IdolIconLoadHelp::~IdolIconLoadHelp() = default;

void IdolIconLoadHelp::LoadIdolIconFromWeb(u32 _serverID, u32 _groupID, OnLogo _callback)
{
    const auto onAnswer = [_callback](const HttpResult& answer) {
        const bool isPicture = answer.Ok() && answer.m_body.size() <= kLargestLogo;
        _callback(isPicture ? DecodePicture(answer.m_body, kLargestSide) : nullptr);
    };
    WebServer::instance().Post(kPage, "downloadidolicon", FormOf(_serverID, _groupID), {m_life, onAnswer});
}

void IdolIconLoadHelp::UploadIdolIconItemToWeb(u32 _serverID, u32 _groupID, const Texture& _texture, Callback<> onStored)
{
    const auto answered = [onStored](const HttpResult& answer) { PhotoLoadHelp::GoOnIfStored(answer, onStored); };
    WebServer::instance().PostFile(kPage, "uploadidolicon", FormOf(_serverID, _groupID), EncodeJpeg(_texture),
                                   {m_life, answered});
}

void IdolIconLoadHelp::DeleteIdolIconItemFromWeb(u32 _serverID, u32 _groupID)
{
    WebServer::instance().Post(kPage, "deleteidolicon", FormOf(_serverID, _groupID), {});
}

void IdolIconLoadHelp::GetDefaultIdolIcon(OnLogo _callback, bool isBig)
{
    Own<ImageAssetItem>& logo = m_defaults[isBig];
    if (!logo)
        logo =
            New<ImageAssetItem>(Modules::UI::TextureFolders::Str_IdolIconFolderName, isBig ? "icon_idol_big" : "icon_idol_small");
    logo->Load({m_life, [&logo, _callback] { _callback(logo->TexObject()); }});
}

} // namespace Common

void IdolLogo::Show(UITexture& widget, bool isCustomLogo, u32 groupId, bool isBig)
{
    m_life.End();
    m_widget = &widget;
    widget.SetTexture(nullptr);
    const auto showDefault = [this, isBig] {
        const auto show = [this](const Shared<const Texture>& logo) {
            if (m_widget)
                m_widget->SetTexture(logo);
        };
        IdolIconLoadHelp::Instance().GetDefaultIdolIcon({m_life, show}, isBig);
    };
    if (!isCustomLogo)
        return showDefault();
    const auto showOwn = [this, showDefault](const Shared<const Texture>& logo) {
        if (!logo)
            showDefault();
        else if (m_widget)
            m_widget->SetTexture(logo);
    };
    IdolIconLoadHelp::Instance().LoadIdolIconFromWeb(CommonPlayerInfo::SereverID(), groupId, {m_life, showOwn});
}
