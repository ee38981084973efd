/*
 * Presents the forms of a spirit on tabs and lets the player try skills on an avatar. OnShowWnd
 * turns the given spirit id into the rows of its group and picks the matching tab. OnChooseHandle,
 * reached from there and from the tabs, creates the data of the chosen form in m_currSpiritData.
 * The methods that show the form and its buttons read that pointer without a check, so a form must
 * be chosen before they run. Of the two picture areas, one is cleared and hidden whenever the
 * other is shown.
 */
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_SpiritPreviewWnd, ui_spirit_preview, ui_spirit)

/* static */ void UI_SpiritPreviewWnd::CreateSpiritPreviewWnd(u32 id, u32 level)
{
    UIManager::Open(UIFlag::ui_spirit_preview, {.data = SpiritPreviewExtend{id, level}, .isReturn = true});
}

/* static */ void UI_SpiritPreviewWnd::ExplainItem(const Shared<ClientItemData>& item)
{
    const std::optional<GeneData> gene = item ? item->GetGeneData() : std::nullopt;
    // For a spirit gene, gene2rdType holds the spirit's id and perAddExp the level, whatever their
    // names suggest. A null item opens nothing.
    if (gene && EGeneID{gene->geneId} == EGeneID::SpiritId)
        CreateSpiritPreviewWnd(gene->gene2rdType, gene->perAddExp);
    else if (item)
        UI_ItemInfoWnd::Create(item);
}

void UI_SpiritPreviewWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_SpiritPreviewWnd::Close});
    for (int i = 0; i < m_skillBtns.size(); ++i)
        m_skillBtns[i].OnClick(m_life([this, i] { SpritUseSkill(static_cast<eSpiritSkillType>(i + 1)); }));
    // Shows the avatar afresh and brings back the skill buttons that SpritUseSkill has hidden.
    resetBtn->OnClick(m_life([this] {
        ShowCharacterInfo();
        RefreshSkillBtnStatus();
    }));
    tagManager->onChooseHandle.Add({this, &UI_SpiritPreviewWnd::OnChooseHandle});
}

void UI_SpiritPreviewWnd::RegisterMessage()
{
    Messenger::AddListener(ClientData::ClientSpirit::Str_ShowSpiritSkillPanel,
        m_shown([this](u8 kind) { m_skills->ShowSkillInfoPanel(static_cast<SpiritSkillKind>(kind)); }));
}

void UI_SpiritPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_background.Show(*backgroundTex, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "bg_spirit_preview"));
    const SpiritPreviewExtend* extend = wndData.Get<SpiritPreviewExtend>();
    if (!extend)
        return;
    const Config_t_spirit& spirits = Config_t_spirit::Singleton();
    // A level of 0 counts as 1.
    m_currSpiritLevel = std::max(extend->spiritLevel, 1u);
    m_currSpiritConfigList = spirits.GetSameGroupSpiritDataById(extend->spiritId);
    for (int i = 0; i < m_formNames.size(); ++i) {
        // With two forms, tabs 0 and 1 are on and tab 2 is off.
        const bool isForm = static_cast<std::size_t>(i) < m_currSpiritConfigList.size();
        tagManager->SetTagStatus(i, isForm);
        if (isForm)
            m_formNames[i].SetText(m_currSpiritConfigList.at(i)->f_SpiritName());
    }
    // The place counts from 1 while tabs and rows count from 0, so place 2 selects index 1. At 0
    // or below no form is chosen.
    if (const int place = spirits.GetGroupIndexById(extend->spiritId); place > 0) {
        tagManager->SetSelectedIndex(place - 1);
        OnChooseHandle(place - 1);
    }
}

void UI_SpiritPreviewWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_background.Clear();
    infoTextureCtrl->Clear();
    characterTextureCtrl->Clear();
}

void UI_SpiritPreviewWnd::OnChooseHandle(int index)
{
    // Keeps at() within the list: with two forms, index 2 is ignored and the current form stays.
    if (index < 0 || static_cast<std::size_t>(index) >= m_currSpiritConfigList.size())
        return;
    const Item_t_spirit& row = *m_currSpiritConfigList.at(index);
    m_currSpiritData = ClientSpiritData::CreateSpiritData(row.f_SpiritID);
    nameLbl->SetText(row.f_SpiritName());
    SpiritCommonDef::SetSpiritNameColor(nameLbl.Get(), m_currSpiritData->Quality());
    // With f_SpiritStar at 2, the first two sprites become "spiritStar_1" and the third
    // "spiritStar_2".
    for (int star = 0; star < starArray.size(); ++star)
        starArray[star].SetSprite(star < static_cast<int>(row.f_SpiritStar) ? "spiritStar_1" : "spiritStar_2");
    m_skills->Show(m_currSpiritData, m_currSpiritLevel);
    // Also takes away the reset button if a skill was tried on the form shown before.
    RefreshSkillBtnStatus();
    // A next star ID of 0 marks the last form, which appears with the player's avatar; a form that
    // can still grow appears alone.
    if (row.f_NextStarID != 0)
        ShowSpiritInfo();
    else
        ShowCharacterInfo();
}

void UI_SpiritPreviewWnd::ShowSpiritInfo()
{
    characterTextureCtrl->Clear();
    characterTextureCtrl->Object().SetActive(false);
    infoTextureCtrl->Object().SetActive(true);
    // The callback holds the mask and ends it, so the wait lasts until ShowSpirit reports back.
    infoTextureCtrl->ShowSpirit(m_currSpiritData->ConfigID(), m_shown([mask = Hold<WaitMask>(m_shown)] { mask->End(); }));
}

void UI_SpiritPreviewWnd::ShowCharacterInfo()
{
    infoTextureCtrl->Clear();
    infoTextureCtrl->Object().SetActive(false);
    characterTextureCtrl->Object().SetActive(true);
    // Starts from the player's own look and replaces the leading spirit with the previewed one.
    PreviewHolder::Look look = PreviewHolder::Look::Self().OnFoot();
    look.leadingSpirit = m_currSpiritData;
    look.isPlayCostumsAnim = true;
    characterTextureCtrl->Show(look);
}

/// Only the last form has skills to try.
void UI_SpiritPreviewWnd::RefreshSkillBtnStatus()
{
    const std::vector<u32> skills = TableText::ParseUIntArray(m_currSpiritData->Config()->f_SkillType);
    // The list holds skill numbers from 1: {1, 3} shows buttons 0 and 2, and Reposition below then
    // lays out the grid again.
    for (int i = 0; i < m_skillBtns.size(); ++i)
        m_skillBtns[i].Object().SetActive(std::ranges::count(skills, static_cast<u32>(i + 1)) != 0);
    resetBtn->Object().SetActive(false);
    skillBtnGrid->Reposition();
}

void UI_SpiritPreviewWnd::SpritUseSkill(eSpiritSkillType skill)
{
    // ShowSpiritInfo clears this holder, so there may be no avatar; the tap then changes nothing.
    NewPlayer::UIPlayer* avatar = characterTextureCtrl->Preview();
    if (!avatar)
        return;
    m_shown.Run(avatar->AsyncUseSpiritSkill(static_cast<int>(skill), true));
    // All skill buttons go, including the one tapped, so no second skill can be started until the
    // reset button restores them.
    for (int i = 0; i < m_skillBtns.size(); ++i)
        m_skillBtns[i].Object().SetActive(false);
    resetBtn->Object().SetActive(true);
    skillBtnGrid->Reposition();
}

} // namespace Modules::UI
