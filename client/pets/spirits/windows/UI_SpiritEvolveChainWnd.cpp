/*
 * Shows the forms of a spirit group as a chain and lets the player try the skills of a form. The
 * chain window gets a group number, collects and sorts that group's rows, then loads their picture
 * in a coroutine before it reports itself ready. A form's skill button passes that form's spirit
 * ID to the second window, which puts the spirit beside an avatar and switches its skills on and
 * off, at most one at a time.
 */
#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/pets/spirits/preview/SpiritStages.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/Aside.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

namespace {

// Zeros are dropped, so they don't count as skills: {2, 0, 4} becomes {2, 4}, and {0} becomes an
// empty list, for which HasSkill answers false.
std::vector<u32> FullSkillsOf(const Item_t_spirit& row)
{
    std::vector<u32> skills = TableText::ParseUIntArray(row.f_SkillType);
    std::erase(skills, 0u);
    return skills;
}

} // namespace

// ---- The chain

/// All forms of a spirit, from the first to the last, and how to get the first.
class UI_SpiritEvolveChainWnd : public UI_PopupWnd {
    WIDGET(UITexture, txModel);
    WIDGETS(UIButton, btnSkillPreview, 3);
    WIDGETS(UILabel, m_formNames, 3);
    WIDGETS(SceneObject, m_arrows, 2);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblPath);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowChain(const UIWndData& wndData);
    void LeaveChain();
    Task<> AsyncShow();
    bool HasSkill(int index) const;
    void OnClickOpenSkillPreview(int index);

    // Sorted by rising star. An index means the same form here, in m_formNames and in
    // btnSkillPreview.
    Rows<Item_t_spirit> m_spiritList;
    Own<SpiritEvolveChainController> m_evolveCtrl;
    // Separate from m_shown, because OnAskedAgain has to stop a load while the window stays open.
    Lifetime m_loading;
};

WINDOW(UI_SpiritEvolveChainWnd, ui_spirit_evolve_chain, ui_spirit)

void UI_SpiritEvolveChainWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    for (int i = 0; i < btnSkillPreview.size(); ++i)
        btnSkillPreview[i].OnClick(m_life([this, i] { OnClickOpenSkillPreview(i); }));
}

void UI_SpiritEvolveChainWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // AsyncShow sets this to true at its end, once the picture, names and buttons match the chain.
    SetReadyShow(false);
    ShowChain(wndData);
}

void UI_SpiritEvolveChainWnd::OnAskedAgain(const UIWndData& wndData)
{
    UI_PopupWnd::OnAskedAgain(wndData);
    // Must come before ShowChain: a suspended AsyncShow still uses m_evolveCtrl and m_spiritList
    // after its co_await, and both are about to be replaced.
    LeaveChain();
    ShowChain(wndData);
}

void UI_SpiritEvolveChainWnd::ShowChain(const UIWndData& wndData)
{
    const u32 group = wndData.Number<u32>().value_or(0);
    m_spiritList = Config_t_spirit::Singleton().KeyedRowsWhere([&](const Item_t_spirit& row) { return row.f_Group == group; });
    // AsyncShow takes front() as the first form, so the order matters: stars 3, 1, 2 become 1, 2,
    // 3. Rows with equal stars keep the order in which they were found.
    std::ranges::stable_sort(m_spiritList, {}, &Item_t_spirit::f_SpiritStar);
    m_loading.Run(AsyncShow());
}

Task<> UI_SpiritEvolveChainWnd::AsyncShow()
{
    // An empty group loads nothing, but the steps below still run, so the buttons and arrows are
    // hidden and the window still becomes ready.
    if (!m_spiritList.empty()) {
        m_evolveCtrl = New<SpiritEvolveChainController>(m_spiritList);
        co_await m_evolveCtrl->Load();
        txModel->SetTexture(m_evolveCtrl->Picture());
        lblName->SetText(m_spiritList.front()->f_SpiritName());
        lblPath->SetText(ItemCommonDef::GetItemGainPathString(m_spiritList.front()->f_GainPath));
    }
    // With two forms, the third name is emptied, the first arrow shows (0 + 1 < 2) and the second
    // is hidden (1 + 1 < 2 fails).
    const auto count = static_cast<int>(m_spiritList.size());
    for (int i = 0; i < btnSkillPreview.size(); ++i) {
        btnSkillPreview[i].Object().SetActive(HasSkill(i));
        m_formNames[i].SetText(i < count ? m_spiritList.at(i)->f_SpiritName() : std::string());
    }
    for (int i = 0; i < m_arrows.size(); ++i)
        m_arrows[i].SetActive(i + 1 < count);
    SetReadyShow(true);
}

void UI_SpiritEvolveChainWnd::OnHideWnd()
{
    UI_PopupWnd::OnHideWnd();
    LeaveChain();
}

// Runs on hiding and before another chain. The load ends first, so that it can't set a picture
// afterwards; then the texture lets go of the picture, and only then is the controller that
// supplied it given up.
void UI_SpiritEvolveChainWnd::LeaveChain()
{
    m_loading.End();
    txModel->SetTexture(nullptr);
    Retire(std::move(m_evolveCtrl));
}

bool UI_SpiritEvolveChainWnd::HasSkill(int index) const
{
    // The bound is checked first, since there are three buttons but perhaps fewer forms, and at()
    // needs an existing index.
    return index < static_cast<int>(m_spiritList.size()) && !FullSkillsOf(*m_spiritList.at(index)).empty();
}

void UI_SpiritEvolveChainWnd::OnClickOpenSkillPreview(int index)
{
    // Also protects at(index) below, as HasSkill is false for an index past the list.
    if (Refused({{!HasSkill(index), "该精灵没有技能"}}))
        return;
    UIManager::Open(UIFlag::ui_spirit_skill_preview,
        {.data = m_spiritList.at(index)->f_SpiritID, .previous = UIFlag::ui_spirit_evolve_chain});
}

// ---- The skills

/// Lets an avatar of the player's body try a spirit's full skills. The chain is hidden meanwhile.
class UI_SpiritSkillPreviewWnd : public QVNormalWnd {
    WIDGET(PreviewHolder, txModel);
    WIDGETS(UIButton, cellSkills, 4); // In the order of eSpiritSkillType.
    WIDGETS(SceneObject, m_inUse, 4);
    WIDGET(UIGrid, centerGrid);
    WIDGET(UIButton, btnClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    Task<> UseSkill(int skillType);

    // 0 while no skill is in use, else 1 to 4, which is one more than the index of its button.
    int m_currentUseSkill = 0;
};

WINDOW(UI_SpiritSkillPreviewWnd, ui_spirit_skill_preview, ui_spirit)

void UI_SpiritSkillPreviewWnd::InitWndOnAwake()
{
    btnClose->OnClick({this, &UI_SpiritSkillPreviewWnd::Close});
    for (int i = 0; i < cellSkills.size(); ++i)
        cellSkills[i].OnClick(m_life([this, i] { m_shown.Run(UseSkill(i + 1)); }));
}

void UI_SpiritSkillPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Shared<ClientSpiritData> spirit = ClientSpiritData::CreateSpiritData(wndData.Number<u32>().value_or(0));
    Aside::During(m_shown, UIFlag::ui_spirit_evolve_chain);
    m_currentUseSkill = 0;
    for (int i = 0; i < cellSkills.size(); ++i) {
        cellSkills[i].Object().SetActive(spirit->WhetherHasFullSkill(static_cast<eSpiritSkillType>(i + 1)));
        m_inUse[i].SetActive(false);
    }
    centerGrid->Reposition();
    PreviewHolder::Look look;
    // Only the model is taken over from the player's own look; what isn't set here keeps the
    // defaults of Look.
    look.modelID = PreviewHolder::Look::Self().modelID;
    look.leadingSpirit = spirit;
    look.isPlayCostumsAnim = true;
    txModel->Show(look);
}

void UI_SpiritSkillPreviewWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    txModel->Clear();
}

/// The skill in use goes off first. Without another one it stays off.
Task<> UI_SpiritSkillPreviewWnd::UseSkill(int skillType)
{
    const Ref<NewPlayer::UIPlayer> avatar = txModel->Preview();
    // Leaves before anything changes, so without an avatar the marks and m_currentUseSkill stay as
    // they were.
    if (!avatar)
        co_return;
    // Lives in the coroutine until it ends and so spans both awaits. A tap in between could change
    // m_currentUseSkill, which is read again after the first one.
    const EmptyMask noInput;
    // A tap on the skill in use turns it off. With 2 in use, tapping 2 gives before = 2 and
    // current = 0; tapping 3 gives before = 2 and current = 3, so 2 goes off and then 3 goes on.
    const int before = std::exchange(m_currentUseSkill, m_currentUseSkill == skillType ? 0 : skillType);
    for (int i = 0; i < m_inUse.size(); ++i)
        m_inUse[i].SetActive(i + 1 == m_currentUseSkill);
    if (before != 0)
        co_await avatar->AsyncUseSpiritSkill(before, false);
    if (m_currentUseSkill != 0)
        co_await avatar->AsyncUseSpiritSkill(m_currentUseSkill, true);
}

} // namespace Modules::UI
