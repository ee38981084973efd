/*
 * Dresses the avatar in tapped items and saves the look as the current outfit. m_FittingClothes
 * holds what is tried on; ClickOnSaveImage sends it, and OnUpdateClothGroupResHandle shows the
 * result and then runs m_afterSave, the step that waited for the save. DiscolorChange sends the
 * same request for a dyed piece and mutes its answer. While the saved outfits window is in front,
 * the avatar is cleared and answers are ignored.
 */
#include "client/assets/AssetHelp.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/ui/message/UI_AssetLoadingTipsWnd.h"
#include "client/ui/requests/Refusals.h"

namespace Modules::UI {

// ShowStage reads the parent of the preview, so it is handed over as a callback instead of being
// called on the next line.
void UI_BagWnd::ShowAvatar() { m_CharacterCtrl->ShowSelf({m_shown, this, &UI_BagWnd::ShowStage}); }

void UI_BagWnd::ShowStage()
{
    m_stage.Clear(); // Each avatar has a place of its own.
    m_stage.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, "shopbg"), *m_CharacterCtrl->Preview()->parent);
}

void UI_BagWnd::ClearAvatar()
{
    m_stage.Clear();
    m_CharacterCtrl->Clear();
}

void UI_BagWnd::ResetTryOn()
{
    m_selectedSingleID = kNoSelection;
    m_FittingClothes.InitData();
    if (!m_isBehindOutfits)
        ShowAvatar();
    RefreshCells();
}

void UI_BagWnd::OnClickItem(UI_Cell_BagItem* cell)
{
    const Shared<ClientItemData> item = cell->ItemData();
    m_selectedSingleID = item->SingleID();
    // Trying on a piece that is already worn takes it off, and then nothing stays selected. Items
    // that are not equipment are only selected.
    if (item->IsEquip() && m_FittingClothes.TryOnCloth(item, *m_CharacterCtrl) == TryClothType::TryOff)
        m_selectedSingleID = kNoSelection;
    RefreshCells();
}

void UI_BagWnd::ClickOnSaveImage()
{
    // Drops a step left over from an earlier save, so that a plain save leads nowhere. LeaveTo
    // must therefore set its step after this call.
    m_afterSave = {};
    if (Refused({{m_FittingClothes.IsHaveOverdue(), "您试穿了过期物品，保存失败！"}}))
        return;
    if (m_FittingClothes.IsChangeByEquiped())
        ClientClothGroups::Singleton().UpdateClothGroup(m_FittingClothes.GetConvertClothGroupInfo());
}

void UI_BagWnd::OnUpdateClothGroupResHandle(bool result)
{
    if (m_isBehindOutfits)
        return;
    // Reading the flag also sets it back, so one muted request silences one answer, even a failed
    // one.
    const bool isTold = std::exchange(m_showUpdateClothNotice, true);
    if (!result || !isTold)
        return;
    TellKey("形象保存成功！", Tell::Tip);
    m_FittingClothes.InitData();
    RefreshCells();
    // Emptied before it runs, so a later answer cannot repeat the step.
    std::exchange(m_afterSave, {})();
}

void UI_BagWnd::DiscolorChange(const Shared<ClientItemData>& item)
{
    if (NewPlayer::Player* avatar = m_CharacterCtrl->Avatar(); avatar && IsTryOnByItem(item)) {
        m_CharacterCtrl->TryOn(item);
        UI_AssetLoadingTipsWnd::Show(avatar, m_CharacterCtrl->Object().Need<UITexture>());
    }
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    // This is the outfit in use, not the look being tried on. A dyed piece that is merely tried on
    // is not sent.
    const SingleIDsBySlot worn = outfits.currentEquipedCloth();
    if (!m_isRoomEnter || std::ranges::count(worn, item->SingleID(), &SingleIDsBySlot::value_type::second) == 0)
        return;
    // Muting the answer also keeps OnUpdateClothGroupResHandle from resetting m_FittingClothes, so
    // an unsaved look outlives the dyeing.
    m_showUpdateClothNotice = false; // The save tells the others in the room.
    outfits.UpdateClothGroup(worn);
}

void UI_BagWnd::OnEnterClothGroups()
{
    m_isBehindOutfits = true;
    ClearAvatar();
    SetIsShow(false);
}

void UI_BagWnd::OnExitClothGroups()
{
    // Must come before ResetTryOn, which leaves the avatar out while the flag is set.
    m_isBehindOutfits = false;
    SetIsShow(true);
    ResetTryOn();
}

} // namespace Modules::UI
