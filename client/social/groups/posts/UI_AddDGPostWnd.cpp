/*
 * Runs the dialog that creates a post of a group or edits an existing one. OnShowWnd decides from
 * the ParamAddTitle whether the post is new, fixed or custom and shows the matching parts, then
 * ShowOriginInfo fills them from a working copy of the title. Which parts are visible is also
 * state: ClickOkBtn reads it to learn which inputs count. Icon clicks write to the working copy at
 * once, while name, number, rank and rights are read only on confirmation. ClickOkBtn then sends
 * an add or an update request, and either reply arrives at Finish.
 */
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/posts/Ctrl_Right.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One right that a post can carry.
class Cell_PosRightContent : public Component {
    WIDGET(UIToggle, checkBox);
    WIDGET(UILabel, conetentLbl);

public:
    void InitItem(ePosJurisdiction right, bool isTicked)
    {
        // The key is built from the right's name, so a new entry in kRights needs a text under its
        // own key.
        conetentLbl->SetKey(Format("DanceGroup_Right_{0}", NameOf(right)));
        checkBox->Set(isTicked, false);
    }
    bool isSelect() const { return checkBox->Value(); }
};
COMPONENT(Cell_PosRightContent)

/// One icon to choose.
class TitleIconCtrl : public Component {
    WIDGET(UISprite, iconSpr);
    WIDGET(SceneObject, selecyFlag);

public:
    void ShowUI(i32 iconId)
    {
        IconId = iconId;
        iconSpr->SetSprite(Format(ClientDanceRegiment::titleIconPath, iconId));
        // A click does not mark the cell here. The cell sends itself along, and the window's
        // RefreshTitleIconStatus sets the mark of each cell, so the previous choice loses its
        // mark.
        OnClick(Object(), m_life([this] { Messenger::Broadcast(MessengerEventDef::RefreshTitleIconStatus, this); }));
    }
    void SetSelected(bool isSelected) { selecyFlag->SetActive(isSelected); }

    i32 IconId = 1;
};
COMPONENT(TitleIconCtrl)

/// The editor of posts. It opens with a ParamAddTitle. Of the three fixed posts only the names can be changed, and how many may
/// be vice leaders.
class UI_AddDGPostWnd : public QVNormalWnd {
    WIDGET(SceneObject, bottomNode);
    WIDGET(SceneObject, m_fixedNote);
    WIDGET(SceneObject, posNumNode);
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, cancelBtn);
    WIDGET(UIButton, okBtn);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, m_rankLabel);
    WIDGET(UIInput, posNameInput);
    WIDGET(UIInput, posCountInput);
    WIDGET(UISlider, posLevelSlider);
    WIDGET(SceneObject, posJusContentGrid);
    WIDGET(SceneObject, posRightContentItem);
    WIDGET(SceneObject, iconGrid);
    WIDGET(SceneObject, m_iconPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    i32 selectLevel() const; // From 3, the highest rank of a custom post, to 9.

private:
    // The order ties cells to rights: cell i stands for kRights[i] both when ShowOriginInfo fills
    // the list and when ClickOkBtn reads it.
    static constexpr ePosJurisdiction kRights[] = {ePosJurisdiction::KickMember, ePosJurisdiction::ReplyApply,
        ePosJurisdiction::Rename, ePosJurisdiction::UpdateAnnouncement};
    // The slider's range from 0 to 1 is spread over these ranks in six steps. ShowOriginInfo and
    // selectLevel use the same bounds, so they stay inverse to each other.
    static constexpr i32 kFirstRank = 3, kLastRank = 9;

    void ShowOriginInfo();
    void RefreshTitleIconStatus(TitleIconCtrl* icon);
    void ClickOkBtn();
    void Finish(u32 code);

    // A showing without a ParamAddTitle leaves the previous one in place.
    ParamAddTitle m_currParamAddTitle;
    // The working copy of the title. It also carries the id and the icon into the request.
    DanceGroupTitle m_currTitleInfo;
    CellList<Cell_PosRightContent> m_posRightList;
    CellList<TitleIconCtrl> m_listTitleIconCtrl;
};
WINDOW(UI_AddDGPostWnd, ui_add_dg_post, ui_dance_regiment)

void UI_AddDGPostWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_AddDGPostWnd::Close});
    cancelBtn->OnClick({this, &UI_AddDGPostWnd::Close});
    okBtn->OnClick({this, &UI_AddDGPostWnd::ClickOkBtn});
    posLevelSlider->m_onChange.Add(m_life([this] { m_rankLabel->SetText(std::to_string(selectLevel())); }));
    m_posRightList.Make(*posJusContentGrid, *posRightContentItem);
    m_listTitleIconCtrl.Make(*iconGrid, *m_iconPattern);
}

void UI_AddDGPostWnd::RegisterMessage()
{
    namespace events = MessengerEventDef;
    Messenger::AddListener(events::DanceGroupAddTitleRes,
        m_shown([this](const GameMsg_S2C_DanceGroup_AddTitleRes& reply) { Finish(reply.m_nMsgCode); }));
    Messenger::AddListener(events::DanceGroupUpdateTitleRes,
        m_shown([this](const GameMsg_S2C_DanceGroup_UpdateTitleRes& reply) { Finish(reply.m_nMsgCode); }));
    Messenger::AddListener(events::RefreshTitleIconStatus, {m_shown, this, &UI_AddDGPostWnd::RefreshTitleIconStatus});
}

void UI_AddDGPostWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto* param = wndData.Get<ParamAddTitle>())
        m_currParamAddTitle = *param;
    const bool isNew = m_currParamAddTitle.titleType == eTitleType::AddTitle;
    const u32 id = m_currParamAddTitle.titleId;
    // The id only counts for an existing post, so a new one is never fixed, whatever titleId
    // holds.
    const bool isFixed = !isNew && id <= static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_Member);
    titleLbl->SetKey(isNew ? "DanceGroup_TitleAddPost" : "DanceGroup_TitleUpdatePost");
    bottomNode->SetActive(!isFixed);
    m_fixedNote->SetActive(isFixed);
    // Custom posts and the vice leader's have a number to set. ClickOkBtn checks this node's
    // visibility before it reads the number, so hiding it changes the request as well.
    posNumNode->SetActive(!isFixed || id == static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_ViceLeader));
    ShowOriginInfo();
}

void UI_AddDGPostWnd::ShowOriginInfo()
{
    // A new post starts with rank 3 and the first icon. An existing post that is not found starts
    // the same way.
    m_currTitleInfo = {.m_nLevel = kFirstRank, .m_nIcon = 1};
    if (const auto title = ClientDanceRegiment::Singleton().GetTitleInfoFromAllDanceGroupById(m_currParamAddTitle.titleId);
        title && m_currParamAddTitle.titleType != eTitleType::AddTitle)
        m_currTitleInfo = *title;
    posNameInput->SetValue(m_currTitleInfo.m_strName);
    // Without a record of the server, the count of a fixed post is that of its present holders, which is no limit.
    const bool hasLimit = bool(ClientDanceRegiment::Singleton().GetTitleInfoById(m_currTitleInfo.m_nID));
    // An empty input has a meaning: ClickOkBtn reads it as the group's upper limit.
    posCountInput->SetValue(hasLimit ? std::to_string(m_currTitleInfo.m_nCount) : "");
    // Rank 6 gives 3 / 6 = 0.5. A rank below 3 would give a negative value and is put at 0.
    posLevelSlider->Set(std::max(m_currTitleInfo.m_nLevel - kFirstRank, 0) / float(kLastRank - kFirstRank));
    // Set here too, so that the label does not depend on the slider reporting a change.
    m_rankLabel->SetText(std::to_string(selectLevel()));
    m_posRightList.Show(std::size(kRights), [&](Cell_PosRightContent& cell, int i) {
        // The cast relies on both enums giving the same right the same number.
        cell.InitItem(kRights[i], m_currTitleInfo.HasRight(static_cast<EDanceGroupRight>(kRights[i])));
    });
    m_listTitleIconCtrl.Show(ClientDanceRegiment::titleIconCount, [&](TitleIconCtrl& cell, int i) {
        // Icon ids start at 1 and cell indexes at 0, so cell 0 shows icon 1.
        cell.ShowUI(i + 1);
        cell.SetSelected(i + 1 == m_currTitleInfo.m_nIcon);
    });
}

i32 UI_AddDGPostWnd::selectLevel() const
{
    // A slider at 0.5 gives 3 + 3 = rank 6. Rounding matters because 5 / 6 times 6 may land just
    // under 5, and cutting it off would turn rank 8 into 7.
    return kFirstRank + static_cast<i32>(std::lround(posLevelSlider->Value() * (kLastRank - kFirstRank)));
}

void UI_AddDGPostWnd::RefreshTitleIconStatus(TitleIconCtrl* icon)
{
    m_currTitleInfo.m_nIcon = static_cast<u8>(icon->IconId);
    m_listTitleIconCtrl.Each([icon](TitleIconCtrl& cell, int) { cell.SetSelected(&cell == icon); });
}

void UI_AddDGPostWnd::ClickOkBtn()
{
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    if (NameRefused(posNameInput->Value(),
            {{NameFault::Empty, "DanceGroup_InputPostName"}, {NameFault::Sensitive, "ContainSensitiveWords"}}))
        return;
    const u32 limit = group.TitleMemberUpperLimit();
    // With a limit of 50, "20" gives 20 and an empty input gives 50. Text that is no number gives
    // 51, so the check against the limit below refuses it. Where the number is hidden, the input
    // is ignored and MostHolders supplies the count.
    const u32 count = !posNumNode->ActiveSelf()        ? MostHolders(m_currTitleInfo)
                      : posCountInput->Value().empty() ? limit
                                                       : Parse<u32>(posCountInput->Value()).value_or(limit + 1);
    const bool isNew = m_currParamAddTitle.titleType == eTitleType::AddTitle;
    // A new post has no holders yet, so its titleId is not looked up.
    const std::size_t holders = isNew ? 0 : group.GetPostMemberListByTitleId(m_currParamAddTitle.titleId).size();
    if (Refused({{count == 0, "DanceGroup_UnderMin"}}))
        return;
    if (count > limit)
        return TellText(Format(Localization::Get("DanceGroup_OverUppler"), limit), Tell::Tip);
    // The number may not fall below the present holders: with five of them, 5 passes and 4 is
    // refused.
    if (count < holders)
        return TellText(Format(Localization::Get("DanceGroup_UnderCurrCount"), holders), Tell::Tip);

    // The edits go into a second copy, which leaves m_currTitleInfo as it was loaded apart from
    // the chosen icon.
    DanceGroupTitle title = m_currTitleInfo;
    title.m_nCount = static_cast<u16>(count);
    title.m_strName = posNameInput->Value();
    if (bottomNode->ActiveSelf()) { // A fixed post keeps its rank and its rights.
        std::vector<i32> rights;
        m_posRightList.Each([&](const Cell_PosRightContent& cell, int i) {
            if (cell.isSelect())
                rights.push_back(static_cast<i32>(kRights[i]));
        });
        title.m_nLevel = static_cast<u8>(selectLevel());
        // The value is built from the ticked cells alone, so nothing of the old m_nRight is merged
        // in.
        title.m_nRight = ClientDanceRegiment::GetRightFromArrayDecimalism(rights);
    }
    if (isNew)
        group.SendMsgDanceGroupAddTitle(title);
    else
        group.SendMsgDanceGroupUpdateTitle(title);
}

void UI_AddDGPostWnd::Finish(u32 code)
{
    if (code != 0)
        TellCode(code, Tell::Tip);
    Close();
}

} // namespace Modules::UI
