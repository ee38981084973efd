/*
 * Lets the player open gift boxes one after another, the first for free and the rest at rising
 * positions in a price list. A click remembers the box and sends the request, after a payment
 * check if needed; the server's answer shows the rewards and hides that box. Closing the rewards
 * decides whether the panel is finished. The angel and demon variants share all this and differ
 * through m_look.
 */
#include "client/pets/catching/destiny/UI_Spirit_OpenBox.h"

#include "client/assets/AssetItems.h"
#include "client/config/SystemConfigTable.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Spirit_OpenAngleBox)
COMPONENT(UI_Spirit_OpenDemonBox)

void UI_Spirit_OpenBox::Awake()
{
    for (int box = 0; box < txBoxs.size(); ++box)
        engine::OnClick(txBoxs[box].Object(), m_life([this, box] { OnClickBox(box); }));
}

void UI_Spirit_OpenBox::OnEnable()
{
    // Both variants listen for the same message. Tying the listener to the active time keeps the
    // idle panel from handling the other's answer.
    Messenger::AddListener(ClientSpirit::Str_OpenDestinyBoxRes, {ActiveLife(), this, &UI_Spirit_OpenBox::OnOpenBoxRes});
}

void UI_Spirit_OpenBox::OnShow(Callback<> onEnd)
{
    m_onEnd = std::move(onEnd);
    // The panel can be shown again, so the free opening is restored and the boxes hidden by
    // earlier answers come back below.
    m_openCount = 0;
    Object().SetActive(true);
    m_pictures[0].Show(*txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_Common"));
    m_pictures[1].Show(*txFigure, New<ImageAssetItem>(TextureFolders::Str_SpiritImageTxFolderName, m_look.m_figure));
    m_pictures[2].Show(*txLight, New<ImageAssetItem>(TextureFolders::Str_SpiritImageTxFolderName, "BG_Light"));
    m_pictures[3].Show(*txFont, New<ImageAssetItem>(TextureFolders::Str_SpiritImageTxFolderName, m_look.m_title, true, true));
    for (int box = 0; box < txBoxs.size(); ++box) {
        txBoxs[box].Object().SetActive(true);
        m_boxPictures[static_cast<std::size_t>(box)].Show(
            txBoxs[box], New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, "item_red_gifts4"));
    }
    const Row<Item_t_system_config> paid = Config_t_system_config::Singleton().GetConfig(m_look.m_countSetting);
    // The setting counts the paid openings, and the free one is added: a setting of 2 shows 3.
    lblLeftCountTips->SetText(
        Format(Localization::Get("还可开箱[00ff00]{0}[-]次，本次开箱免费"), ParseOrZero<i32>(paid ? paid->f_value : "") + 1));
    spCurrency->Object().SetActive(false);
}

void UI_Spirit_OpenBox::OnHideWnd()
{
    for (ImageSlot& picture : m_pictures)
        picture.Clear();
    for (ImageSlot& picture : m_boxPictures)
        picture.Clear();
}

void UI_Spirit_OpenBox::OnClickBox(int box)
{
    m_chooseIndex = box;
    const Callback<> open = ActiveLife()([] { ClientSpirit::Singleton().SendMsgOpenDestinyBox(); });
    if (m_openCount == 0)
        return open();
    // The first paid opening follows the free one, so a count of 1 takes price 0. Declining runs
    // the same check as closing the rewards: with boxes left and no chip, the panel stays open.
    PayForTry(TryPrice(m_look.m_price, m_openCount - 1), open, {ActiveLife(), this, &UI_Spirit_OpenBox::OnCloseRewardWnd});
}

void UI_Spirit_OpenBox::OnOpenBoxRes(const GameMsg_S2C_Sprite_DestinyOpenBoxRes& res)
{
    if (res.m_nRes != ESpriteDestinyOpenBoxRes::ESpriteDestinyOpenBoxRes_Success)
        return TellResult(TextOf(res.m_nRes), Tell::Box);
    // The old count is used and then raised. After the free box this reads price 0, the same entry
    // that the next click will ask for. A refused opening returns earlier and leaves the count
    // alone.
    const TryPrice next(m_look.m_price, m_openCount++);
    m_leftCount = res.m_nLeftCount;
    // Both this flag and m_leftCount must be set before the reward window is created, because its
    // closing callback reads them.
    m_isDropChips = std::ranges::any_of(res.m_listItems, ClientSpirit::IsChip, &RewardItemElem::m_nItemID);
    AudioManager::PlayAudio(AudioDefine::Effect_UI_Begin, eAudioChannel::Sound_UI);
    UI_ItemRewardWnd::Create(res.m_listItems, {this, &UI_Spirit_OpenBox::OnCloseRewardWnd});
    if (m_leftCount > 0) {
        lblLeftCountTips->SetText(
            Format(Localization::Get("还可开箱[00ff00]{0}[-]次，本次开箱[00ff00]{0}[-]"), m_leftCount, next.m_amount));
        spCurrency->SetSprite(CommonClass::GetCurrencySpriteName(next.m_currency));
        spCurrency->Object().SetActive(true);
    }
    // An opened box disappears, so it cannot be chosen twice.
    txBoxs[m_chooseIndex].Object().SetActive(false);
}

void UI_Spirit_OpenBox::OnCloseRewardWnd()
{
    // A chip ends the opening even if boxes are left.
    if (m_leftCount == 0 || m_isDropChips)
        m_onEnd();
}

} // namespace Modules::UI
