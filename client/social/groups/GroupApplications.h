#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace ClientData {

/// The player's way into a dance group and out of it, and the applications of others to the player's own.
class GroupApplications : public CSingleton<GroupApplications>, public IClentDataProcesser {
public:
    static constexpr i32 DanceGroupList_PerPageCount = 6;
    static constexpr i32 ApplyUpperLimit = 5;

    static constexpr Event<bool> Str_DGQuickApplyShowOrHide{"Str_DGQuickApplyShowOrHide"}; // Applicants wait for the player.

    void RegisterMessage() override;
    void ClearData() override;

    // Other groups
    i32 DanceGroupList_CurrPage = 0, DanceGroup_CurrApplyCount = 0, DanceGroup_TotalCount = 0; // From the latest list.
    void GetDanceGroupList(i32 page);
    i32 CurrTotalPages() const; // The highest page with groups on it, from 0.
    void SearchDanceGroupById(u32 id);
    void ApplyDanceGroup(const DanceGroupListInfo& group);
    void CancelApplyDanceGroup(const DanceGroupListInfo& group);
    void GetSelfApplyList();
    const std::vector<DanceGroupListInfo>& SelfApplyGroupList() const { return m_selfApplyList; }
    i32 ApplyDanceGroupCount() const { return static_cast<i32>(m_selfApplyList.size()); }
    bool CanApply() const { return ApplyDanceGroupCount() < ApplyUpperLimit; }
    void CreateDanceGroup(const std::string& name);
    void SendMsgQuitDanceGroup();
    void AddApplyInfo(const DanceGroupListInfo& group);
    void RemoveApplyInfo(const DanceGroupListInfo& group);
    void ForgetApplications() { m_selfApplyList.clear(); } // A member has none.

    // Applications to the player's group
    std::vector<DanceGroupApplyInfo> DanceGroupApplyInfoList;
    void SendMsgDanceGroupGetApplyList();
    void SendMsgDanceGroupReplyApply(u32 roleId, bool isAllowed);
    void SendMsgDanceGroupBatchReplyApply(bool isAllowed);
    void SendMsgGetApplySetting();
    void SendMsgDanceGroupUpdateApplySetting(EDanceGroupApplyType type, u16 level);
    bool HavePlayersInAskList(); // It also broadcasts its answer.

private:
    void RemoveApplyInfoById(u32 roleId);

    std::vector<DanceGroupListInfo> m_selfApplyList; // The groups that the player has applied to.
};

} // namespace ClientData
