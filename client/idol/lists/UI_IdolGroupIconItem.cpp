/*
 * Fills one cell of the playoff bracket and answers taps on it. Init copies the group, draws its
 * logo and name, and stores a closure that asks the bracket for the opponent's index. A later tap
 * runs that closure through Opponent and, if it finds a group, asks ClientIdol for the messages of
 * the match between the two.
 */
#include "client/idol/lists/UI_IdolGroupIconItem.h"

#include "client/core/UIFlag.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/ui/requests/Refusals.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_IdolGroupIconItem)

namespace {

constexpr Color kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1}, kOwn{1, 0, 0.4f, 1}, kBlack{0, 0, 0, 1};

/// Returns the stage that a group must have reached to be still in.
EIdolBattleStage StageToBeIn(IdolCompeteType type)
{
    using enum IdolCompeteType;
    using enum GMClient::EIdolBattleStage;
    // A round and its end share one stage: at Playoff_2 and PlayoffEnd_2 a group must have reached
    // EIdolBattleStage_Four. Types without a case ask just for EIdolBattleStage_Reset.
    switch (type) {
    case Playoff_4:
    case PlayoffEnd_4: return EIdolBattleStage_Eight;
    case Playoff_2:
    case PlayoffEnd_2: return EIdolBattleStage_Four;
    case Playoff_1:
    case PlayoffEnd_1: return EIdolBattleStage_Two;
    case PlayoffEnd: return EIdolBattleStage_Champion;
    default: return EIdolBattleStage_Reset;
    }
}

} // namespace

void UI_IdolGroupIconItem::Init(
    i32 index, const ClientIdolPlayoffGroupInfo& info, IdolCompeteType competeType, const IIdolBracket& manager)
{
    const ClientIdol& idol = ClientIdol::Singleton();
    m_item = info;
    m_competeType = competeType;
    // The bracket is captured by reference, so it must outlive this closure.
    m_findMatch = [&manager, competeType, index] { return manager.GetMatchIndex(competeType, index); };
    // Measured against the contest's present type, not this cell's, so a group that is out turns
    // grey in the cells of earlier rounds too.
    const bool isWin = info.stage >= StageToBeIn(idol.m_competeType);
    if (UISprite* frame = Object().Get<UISprite>())
        frame->SetSprite(info.isCustomLogo ? "headicon" : "");
    m_logo.SetGroupLogo(*m_textureDefaultIcon, info.isCustomLogo, info.groupId, true);
    m_textureDefaultIcon->SetColor(isWin ? kWhite : kGrey);
    if (m_labelGroupName) {
        m_labelGroupName->SetText(PlainText(info.groupName));
        // Grey wins over the own group's colour.
        m_labelGroupName->SetColor(!isWin ? kGrey : info.groupId == idol.mineGroupId() ? kOwn : kBlack);
    }
    if (competeType != IdolCompeteType::PlayoffEnd)
        OnClick(Object(), {this, &UI_IdolGroupIconItem::OnClickedShowBattleMessage});
    if (m_btnMember)
        OnClick(*m_btnMember, m_life([this] { m_search.Show(m_item.groupId, UIFlag::ui_idol_playoff); }));
}

const ClientIdolPlayoffGroupInfo* UI_IdolGroupIconItem::Opponent() const
{
    const std::vector<ClientIdolPlayoffGroupInfo>& groups = ClientIdol::Singleton().m_playoffGroupList;
    const i32 match = m_findMatch ? m_findMatch() : -1;
    // The pointer leads into ClientIdol's list, so use it at once and do not keep it.
    return match >= 0 && match < std::ssize(groups) ? &groups[static_cast<std::size_t>(match)] : nullptr;
}

void UI_IdolGroupIconItem::OnClickedShowBattleMessage()
{
    // isHaveMatch makes sure that Opponent is not null below.
    if (!Refused({{!isHaveMatch(), "IdolNoBattleMessage"}}))
        ClientIdol::Singleton().SendMsgSearchBattleGroupMessage(
            {m_item.groupId, Opponent()->groupId}, ClientIdol::CompeteType2BattleStage(m_competeType));
}

} // namespace Modules::UI
