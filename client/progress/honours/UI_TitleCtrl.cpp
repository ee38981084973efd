/*
 * Lists the player's titles next to a preview avatar, lets one be tried on, and asks the server to
 * equip or remove one. A tap on a row travels as the ChangeCharacterTitle message to the panel,
 * while the row's buttons run callbacks that the panel sets in RefreshTitleList. Two states stay
 * apart: m_selected is the title being tried on, and the worn one is read from HonorTitles. The
 * highlight is kept in the TitleInfo as well as on the row, so both change together through
 * RefreshItemBG.
 */
#include "client/progress/honours/UI_TitleCtrl.h"

#include "client/figures/avatar/Player.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/protocol/progress/AchievementMessages.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_TitleInfoCtrl)
COMPONENT(TitlePathTipsCtrl)
COMPONENT(UI_TitleItemCtrl)
COMPONENT(UI_TitleCtrl)

// ---- The parts of the panel

void UI_TitleInfoCtrl::Refresh(const Shared<TitleInfo>& titleInfo)
{
    // For this f_TitleType the field f_TextBG names a model to load; for the others it names the
    // sprite behind the text.
    constexpr u32 kEffect = 1;
    // Cleared before the cases part, so that neither a text title nor null leaves the former
    // effect on show.
    m_effect.Clear();
    const bool isText = titleInfo && titleInfo->config->f_TitleType != kEffect;
    titleBG->Object().SetActive(isText);
    if (isText) {
        titleBG->SetSprite(titleInfo->config->f_TextBG);
        titleName->SetKey(titleInfo->config->f_TitleName_old);
    } else if (titleInfo && !titleInfo->config->f_TextBG.empty()) {
        m_effect.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, titleInfo->config->f_TextBG), Object());
    }
}

void TitlePathTipsCtrl::ShowTips(std::string_view path, float pos_x, float pos_y)
{
    body->SetActive(true);
    pathLbl->SetText(path);
    Object().SetPosition({pos_x, pos_y, 0}); // The bubble lies beside it.
    body->Get<TweenAlpha>()->PlayForward();
}

// Runs the tween of ShowTips backwards and leaves the body active; the next ShowTips plays it
// forward again.
void TitlePathTipsCtrl::Hide() { body->Get<TweenAlpha>()->PlayReverse(); }

void UI_TitleItemCtrl::Awake()
{
    OnClick(Object(), m_life([this] { Messenger::Broadcast(MessengerEventDef::ChangeCharacterTitle, this); }));
    OnClick(*btnPath, m_life([this] { m_onPath(); }));
    if (m_heldPath)
        UIEventListener::Get(*m_heldPath).m_onPress.Set(m_life([this](SceneObject*, bool isPressed) {
            OnPressPathBtn(isPressed);
        }));
    OnClick(*equipBtn, m_life([this] { m_onEquip(); }));
    OnClick(*unEquip, m_life([this] { m_onUnEquip(); }));
}

// A press runs m_onPath and a release m_onPathEnd, so the hint lasts as long as the finger stays
// down.
void UI_TitleItemCtrl::OnPressPathBtn(bool show) { (show ? m_onPath : m_onPathEnd)(); }

// Needs a non-null info and has to run before RefreshItemBG, which works on the stored m_info.
void UI_TitleItemCtrl::ShowUI(const Shared<TitleInfo>& info)
{
    m_info = info;
    m_look->Refresh(info);
    bool isOverdue = false;
    // A title not yet owned shows how long it would last, taken from its configuration. For an
    // owned one the expiry time decides: 0 means forever, and another value is turned into the
    // time left. The record's data is read only once IsGot() holds.
    if (!info->IsGot())
        timeLbl->SetText(HonorTitles::GetStringDurationTime(info->config->f_TitleTime));
    else if (info->data->m_nExpireTime == 0)
        timeLbl->SetText(Format("[62DCFF]{0}[-]", Localization::Get("ItemBag_Forever")));
    else
        timeLbl->SetText(Format("[1F9FF2]{0}[-]", HonorTitles::GetStringOfLeftTime(info->data->m_nExpireTime, isOverdue)));
    // The three conditions exclude each other, so one button shows at a time: the hint for a title
    // not owned, equip for an owned one, and unequip for the one that is worn.
    btnPath->SetActive(!info->IsGot());
    equipBtn->SetActive(info->IsGot() && !info->IsEquiped());
    unEquip->SetActive(info->IsGot() && info->IsEquiped());
    // A refilled row takes its highlight from the record, not from the title it showed before.
    RefreshItemBG(info->IsSelected);
    Object().SetActive(true);
}

void UI_TitleItemCtrl::RefreshItemBG(bool isSelected)
{
    // Written to the record too, because ShowUI reads it back when the list is built again.
    m_info->IsSelected = isSelected;
    bgSpr->SetSprite(isSelected ? "s_select" : "s_bg_pink");
    // Only a title that is neither owned nor selected is dimmed; trying on one that is not owned
    // brightens its row.
    bgSpr->SetColor(m_info->IsGot() || isSelected ? Color(1, 1, 1, 1) : Color(0.55f, 0.55f, 0.6f, 1));
}

// ---- The panel

void UI_TitleCtrl::Awake()
{
    m_titleItemCtrlList.Make(*m_titleGrid, *m_title);
    OnClick(*btnClosePathTips, {this, &UI_TitleCtrl::HidePathTips});
    OnClick(*refreshBtn, m_life([this] { ChangeTitle(nullptr); }));
}

void UI_TitleCtrl::SetNodeState(bool state)
{
    if (state)
        HonorTitles::Singleton().DeleteAllNewTitle();
    Object().SetActive(state);
}

void UI_TitleCtrl::OnEnable()
{
    // These listeners are added at each enabling and OnDisable removes none of them; their
    // lifetime hangs on ActiveLife() instead.
    Messenger::AddListener(
        MessengerEventDef::ChangeCharacterTitle, ActiveLife()([this](UI_TitleItemCtrl* item) { ChangeTitle(item); }));
    Messenger::AddListener(MessengerEventDef::EquipTitleRes, ActiveLife()([this](const auto& res) { EquipTitleRes(res); }));
    Messenger::AddListener(MessengerEventDef::RefreshTitlePanel, ActiveLife()([this] { RefreshTitleList(false); }));
    btnClosePathTips->SetActive(false);
    // The callback looks the avatar up when it runs and tests it for null; one that is flying is
    // made to land.
    characterCtrl->ShowSelf(m_life([this] {
        if (NewPlayer::Player* avatar = characterCtrl->Avatar(); avatar && avatar->IsFly())
            avatar->Land();
    }));
    ResetCurrTitleInfo();
    RefreshTitleList(true);
}

// A title that was only tried on is forgotten here, so the next opening starts from the worn one.
void UI_TitleCtrl::OnDisable()
{
    ResetAllData();
    m_selected = nullptr;
    characterCtrl->Clear();
    titleInfoCtrl->Refresh(nullptr);
}

void UI_TitleCtrl::RefreshTitleList(bool isResetPanel)
{
    m_currTitleInfoList = HonorTitles::Singleton().RefreshShowTitleDataList();
    // Stable, so titles that compare equal keep the order in which HonorTitles delivered them.
    std::ranges::stable_sort(m_currTitleInfoList, TitleInfoSortCompare::titleInfoSort);
    m_titleItemCtrlList.Show(m_currTitleInfoList.size(), [&](UI_TitleItemCtrl& row, int i) {
        const Shared<TitleInfo>& title = m_currTitleInfoList[static_cast<std::size_t>(i)];
        row.m_onPath = m_life([this, &row] { ShowPathTips(row); });
        row.m_onPathEnd = {this, &UI_TitleCtrl::HidePathTips};
        // The id is copied because the reference points into m_currTitleInfoList, which the next
        // refresh replaces.
        row.m_onEquip = m_life([this, id = title->config->f_TitleID] { EquipTitle(id); });
        // Id 0 asks for no title at all.
        row.m_onUnEquip = m_life([this] { EquipTitle(0); });
        row.ShowUI(title);
    });
    // Only an opening scrolls back to the start; a refresh after an answer leaves the player's
    // place in the list.
    if (isResetPanel)
        m_titleView->ResetPosition();
}

// Resets the records first and then the rows, whose redraw also writes IsSelected as false. It
// leaves m_selected alone, so the callers settle that themselves.
void UI_TitleCtrl::ResetAllData()
{
    for (const Shared<TitleInfo>& title : m_currTitleInfoList)
        title->Dispose();
    m_titleItemCtrlList.Each([](UI_TitleItemCtrl& row, int) { row.RefreshItemBG(false); });
}

void UI_TitleCtrl::ResetCurrTitleInfo() { titleInfoCtrl->Refresh(HonorTitles::Singleton().CurrEquipTitle()); }

/// Tries a title on. A second tap on it, or null, returns to the one that is worn.
void UI_TitleCtrl::ChangeTitle(UI_TitleItemCtrl* item)
{
    ResetAllData();
    // Taking the old choice out first leaves m_selected null on the early return. With A tried on,
    // a tap on A ends with null and the worn title, while a tap on B goes on to select B.
    const Shared<TitleInfo> before = std::exchange(m_selected, nullptr);
    if (!item || item->CurrTitelInfo() == before)
        return ResetCurrTitleInfo();
    m_selected = item->CurrTitelInfo();
    titleInfoCtrl->Refresh(m_selected);
    // Has to follow ResetAllData, which takes the highlight off the rows.
    item->RefreshItemBG(true);
}

void UI_TitleCtrl::EquipTitle(u32 id)
{
    // The mask doubles as the mark that this panel asked; EquipTitleRes reads it to tell its own
    // answer from a change that came unasked.
    m_equipping = Hold<WaitMask>(ActiveLife());
    HonorTitles::Singleton().SendMsgEquipTitle(id);
}

void UI_TitleCtrl::EquipTitleRes(const GameMsg_S2C_EquipTitleRes& res)
{
    // Emptied before the code is checked, so a refusal lifts the mask too. After a refusal the
    // list and the title being tried on stay as they were.
    const bool hasAsked = std::exchange(m_equipping, nullptr) != nullptr;
    if (res.m_nMsgCode != 0)
        return TellCode(res.m_nMsgCode, Tell::Tip);
    if (hasAsked || !m_selected) // A worn title also changes by itself, and she goes on trying another one on.
        ChangeTitle(nullptr);
    RefreshTitleList(false);
}

void UI_TitleCtrl::ShowPathTips(const UI_TitleItemCtrl& item)
{
    const Item_t_title& title = *item.CurrTitelInfo()->config;
    const Vec3 place = item.PathPosition();
    // The configured text is a pattern, and the title's name fills its placeholder.
    pathTipsCtrl->ShowTips(Format(title.f_HowToObtain(), title.f_TitleName()), place.x, place.y);
    btnClosePathTips->SetActive(true);
}

// Serves both the close button and the release of a held hint button.
void UI_TitleCtrl::HidePathTips()
{
    btnClosePathTips->SetActive(false);
    pathTipsCtrl->Hide();
}

} // namespace Modules::UI
