/*
 * Passes the loading, storing and deleting of group logos on to GroupPictures, and loads the
 * built-in small and big logos on demand. IdolLogo chooses between the two sources and falls back
 * to the built-in one when a group's own logo does not come.
 */
#include "client/idol/logos/IdolLogo.h"

#include "client/assets/AssetItems.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/ui/windows/TextureFolders.h"

namespace Common {

IdolIconLoadHelp::IdolIconLoadHelp() : m_logos({"downloadidolicon", "uploadidolicon", "deleteidolicon"}) {}
IdolIconLoadHelp::~IdolIconLoadHelp() = default;

void IdolIconLoadHelp::LoadIdolIconFromWeb(u32 _serverID, u32 _groupID, OnLogo _callback)
{
    m_logos.Load(_serverID, _groupID, std::move(_callback));
}

void IdolIconLoadHelp::UploadIdolIconItemToWeb(u32 _serverID, u32 _groupID, const Texture& _texture, Callback<> onStored)
{
    m_logos.Store(_serverID, _groupID, _texture, std::move(onStored));
}

void IdolIconLoadHelp::DeleteIdolIconItemFromWeb(u32 _serverID, u32 _groupID) { m_logos.Erase(_serverID, _groupID); }

void IdolIconLoadHelp::GetDefaultIdolIcon(OnLogo _callback, bool isBig)
{
    // The flag is the index: false picks the small logo at 0, true the big one at 1. Each asset
    // item is made on first use and kept.
    Own<ImageAssetItem>& logo = m_defaults[isBig];
    if (!logo)
        logo =
            New<ImageAssetItem>(Modules::UI::TextureFolders::Str_IdolIconFolderName, isBig ? "icon_idol_big" : "icon_idol_small");
    logo->Load(m_life([&logo, _callback] { _callback(logo->TexObject()); }));
}

} // namespace Common

void IdolLogo::SetGroupLogo(UITexture& widget, bool isCustomLogo, u32 groupId, bool isBig)
{
    const IdolIconLoadHelp::OnLogo show = Begin(widget);
    const auto showDefault = [show, isBig] { IdolIconLoadHelp::Instance().GetDefaultIdolIcon(show, isBig); };
    // A null logo means that none came, so the built-in one is shown.
    const auto showOwn = [show, showDefault](const Shared<const Texture>& logo) { logo ? show(logo) : showDefault(); };
    if (isCustomLogo)
        IdolIconLoadHelp::Instance().LoadIdolIconFromWeb(CommonPlayerInfo::SereverID(), groupId, m_life(showOwn));
    else
        showDefault();
}
