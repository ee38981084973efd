/*
 * Puts together the player's profile card from a background photo, a combination and a chat
 * bubble, and lets the player replace the photo. A combination with a picture takes the background
 * from the photo, which is kept in m_photo and returns when the combination is taken off. A new
 * photo is shown at once and uploaded under a wait mask; the pending settings change only if the
 * upload succeeds. Init must come first in both classes, since it stores the references that the
 * photo and combination methods use.
 */
#include "client/player/profile/cards/UI_BeautifyCardNewCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/player/ProfileTables.h"
#include "client/figures/preview/controls/UIPlayerCtrl.h"
#include "client/player/profile/album/CardBgLoadHelper.h"
#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/player/profile/cards/BeautifyPages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"

namespace Modules::UI {

COMPONENT(UI_BeautifyCardNewCtrl)
COMPONENT(UI_BeautyPersonalBgCtrl)

UI_BeautifyCardNewCtrl::UI_BeautifyCardNewCtrl() = default;
UI_BeautifyCardNewCtrl::~UI_BeautifyCardNewCtrl() = default;

void UI_BeautifyCardNewCtrl::Init(const ClientBeautify::Decorations& dic, PreviewHolder& figure)
{
    // Stored first because SetCombination draws through it.
    m_characterCtrl = &figure;
    if (const u16* card = dic.Find(EBeautifySetting::CardMerge))
        SetCombination(Config_t_beautify_card::Singleton().GetConfig(*card));
}

void UI_BeautifyCardNewCtrl::SetCombination(Row<Item_t_beautify_card> card)
{
    // A null row gives an empty name. A card with both an f_Resource and an f_Effect shows only
    // the picture from f_Resource.
    const std::string name(!card ? Cell() : card->f_Resource.empty() ? card->f_Effect : card->f_Resource);
    // The same name again changes nothing, so repeated previews of a combination don't load it
    // anew.
    if (std::exchange(m_combinationName, name) == name)
        return;
    m_combinationAsset = nullptr;
    m_combinationEffectObj.Clear();
    if (name.empty())
        return m_characterCtrl->Ctrl().AddPostEffect_CameraBg(m_photo);
    if (card->f_Resource.empty())
        return m_combinationEffectObj.Show(effectPath, name, *m_combination);
    m_combinationAsset = New<ImageAssetItem>(m_CombinationPath, name);
    m_combinationAsset->Load(m_life([this] { m_characterCtrl->Ctrl().AddPostEffect_CameraBg(m_combinationAsset->TexObject()); }));
}

void UI_BeautifyCardNewCtrl::SetPhoto(Shared<const Texture> photo)
{
    m_photo = std::move(photo);
    // A combination with only an effect leaves m_combinationAsset null, so the photo still shows
    // along with it.
    if (!m_combinationAsset)
        m_characterCtrl->Ctrl().AddPostEffect_CameraBg(m_photo);
}

void UI_BeautifyCardNewCtrl::SetChat(std::string_view name)
{
    m_chatBg->Object().SetActive(true);
    m_chatBg->SetSprite(name);
}

void UI_BeautifyCardNewCtrl::HideChat() { m_chatBg->Object().SetActive(false); }

void UI_BeautyPersonalBgCtrl::Init(UI_BeautifyCardNewCtrl& card, UI_DecorateNewCtrl& combinations)
{
    m_card = &card;
    m_combinations = &combinations;
    Messenger::AddListener(
        PhotoCreatHelp::OnBeautyPersonalInfoBg_TakePhotoOver, {this, &UI_BeautyPersonalBgCtrl::OnTakePhotoOver});
    LoadStored();
}

void UI_BeautyPersonalBgCtrl::LoadStored()
{
    if (ClientBeautify::Singleton().GetUsedDecorateId(EBeautifySetting::CardBackground) != 0) // It takes the photo's place.
        return m_card->SetPhoto(nullptr);
    CardBgLoadHelper::LoadCardBg(ClientPlayer::Singleton().RoleID(), m_life, {m_card.Get(), &UI_BeautifyCardNewCtrl::SetPhoto});
}

void UI_BeautyPersonalBgCtrl::Pick(bool isCamera)
{
    // For server 3 and role 1001 the folder is beauty_3 and the file 3_1001_personal_info_bg.jpg,
    // so roles and servers get separate pictures.
    const u32 server = CommonPlayerInfo::SereverID();
    const std::string folder = Format("beauty_{0}", server);
    const std::string file = Format("{0}_{1}_personal_info_bg.jpg", server, ClientPlayer::Singleton().RoleID());
    PhotoCreatHelp::instance()
        .SetIndex(CardBgLoadHelper::CardBgIndex)
        .SetSize(m_photoSize)
        .SetPhotoType(PhotoType::PersonalInfoBg)
        .SetAvartar(isCamera, folder, file);
}

// The picture must not be null, since it is dereferenced for the upload.
void UI_BeautyPersonalBgCtrl::OnTakePhotoOver(Shared<const Texture> picture)
{
    const u16* used = ClientBeautify::Singleton().mineNewDecorateDic.Find(EBeautifySetting::CardMerge);
    const Row<Item_t_beautify_card> combination = Config_t_beautify_card::Singleton().GetConfig(used ? *used : 0);
    // Read from the pending setting, not from the preview. A combination with only an effect
    // doesn't hide the photo and may stay.
    const bool isCovered = combination && !combination->f_Resource.empty();
    m_card->SetPhoto(picture);
    m_combinations->Reset(*m_card); // One that was only looked at goes, too.
    if (isCovered)
        m_card->SetCombination(nullptr);
    CardBgLoadHelper::UploadCardBg(*picture, m_life([this, isCovered, mask = Hold<WaitMask>(m_life)](bool isStored) {
        mask->End();
        ClientBeautify::Decorations& chosen = ClientBeautify::Singleton().mineNewDecorateDic;
        if (isStored)
            chosen.Set(EBeautifySetting::CardBackground, 0);
        if (isStored && isCovered)
            chosen.Set(EBeautifySetting::CardMerge, 0);
        // Reset previews the pending settings, so they are changed before it. After a success a
        // covering combination stays off; after a failure it returns, and LoadStored brings back
        // the earlier background.
        m_combinations->Reset(*m_card);
        if (isStored)
            return;
        UIMessageMgr::ShowMessageTipsById(UI_Cell_PhotoNew::kServerFailedKey);
        LoadStored();
    }));
}

} // namespace Modules::UI
