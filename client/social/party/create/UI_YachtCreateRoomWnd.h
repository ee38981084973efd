#pragma once
#include "client/core/time/DateTime.h"
#include "client/protocol/room/PartyRecords.h"
#include "client/social/party/PartyTerms.h"
#include "client/social/party/create/PartyFriendPicker.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIInput.h"

namespace GMClient {
struct GameMsg_S2C_Party_BuyRes;
struct GameMsg_S2C_Party_CreateRes;
struct GameMsg_S2C_Party_SetRes;
} // namespace GMClient

namespace Modules::UI {

/// Plans a party on the yacht, or changes the player's own one. It is opened with true for a new party and with false for a
/// change. The bill and the requests are in PartyBill.cpp.
class UI_YachtCreateRoomWnd : public QVNormalWnd {
    WIDGET(UILabel, _title);
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_CreateBtn);
    WIDGET(UILabel, m_SureBtnLabel);
    WIDGET(UIButton, m_CancelBtn);
    WIDGET(UIButton, m_BuyRoomBtn);
    WIDGET(SceneObject, gameTips);
    // The kind and the host
    WIDGETS(UIToggle, roomModeArray, 2);
    WIDGETS(UIToggle, hostNameArray, 2);
    WIDGET(UIButton, m_HostNameBtn);
    WIDGET(UILabel, m_ChooseNameLabel);
    WIDGET(PersonCell, m_B_Head);
    WIDGET(PersonCell, m_M_Head1);
    WIDGET(PersonCell, m_M_Head2);
    WIDGET(SceneObject, m_couple);
    // When and for how long
    WIDGETS(UIToggle, openTimeArray, 3);
    WIDGETS(UILabel, m_dayLabels, 3);
    WIDGET(UIInput, timeInput_H);
    WIDGET(UIInput, timeInput_M);
    WIDGETS(UIToggle, partyCostArray, 3);
    WIDGETS(UILabel, m_roomKeepTimeLabel, 3);
    WIDGETS(UILabel, m_dayCosts, 3);
    WIDGETS(UISprite, m_dayCurrencies, 3);
    WIDGETS(SceneObject, m_blackLine, 3);
    // Who may come, what they read, and what they can win
    WIDGETS(UIToggle, roomPowerArray, 3);
    WIDGET(UIButton, m_ChooseFriendPowerBtn);
    WIDGET(UILabel, m_ChoosePowerLabel);
    WIDGET(UIInput, partyNoticeInput);
    WIDGET(UIInput, goldInput);
    WIDGET(UIInput, gemInput);
    WIDGET(SceneObject, m_AddGold);
    WIDGET(SceneObject, m_AddGem);
    WIDGET(UIToggle, gameRewardArray); // Whether there are gems to win.
    WIDGET(PartyFriendPicker, m_HostPopPanel);
    WIDGET(PartyFriendPicker, m_FriendPopPanel);
    // The bill
    WIDGET(SceneObject, m_PayCostPanel);
    WIDGET(UIButton, m_ClosePayBtn);
    WIDGET(UIButton, m_PayBtn);
    WIDGET(UILabel, m_PayRoomType);
    WIDGET(UILabel, m_PayRoomHoster);
    WIDGET(UILabel, m_PayRoomTime);
    WIDGET(UILabel, m_RoomCost);
    WIDGET(UISprite, m_RoomCostSprite);
    WIDGET(UILabel, m_RewardGemCost);
    WIDGET(UILabel, m_RewardGlodCost);
    WIDGET(UILabel, m_AllGemCost);
    WIDGET(UILabel, m_AllGoldCost);
    WIDGET(UILabel, m_AllPtCost);
    WIDGET(SceneObject, m_AllPtObj);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowNewParty();
    void ShowMyParty();
    void ShowPrices();
    void ShowRewards(const PartyPot& start);

    void SetHost(bool isSelf);
    void SetKind(bool isBirthday);
    void ShowHeads();
    void ShowSelfHeadInfo();
    void ShowFriendHeadInfo();
    void TakeFriend(const Shared<OtherPlayerInfo>& profile);
    void ShowDefaults();
    void PickHost();
    void PickGuests();

    void SetOpenTime(const DateTime& time);
    void TakeTypedTime();
    void TakeNotice();
    void SetRewards(const PartyPot& pot);
    void SwitchGemReward();
    void OnGemReward();

    bool IsRoomFree() const;
    u32 RoomCost() const;
    PartyPot Reward() const;
    PartyPot AddedReward() const;
    u32 HostId() const;

    void OpenBill();
    void ShowHostNames();
    void PayPartyCost();
    bool RefusedBill();
    void Refuse(std::string_view key, bool closesBill);
    PartySetting Setting() const;
    void SendParty();
    void AskToCancel();
    void CancelParty();
    void OnCreated(const GameMsg_S2C_Party_CreateRes& reply);
    void OnChanged(const GameMsg_S2C_Party_SetRes& reply);
    void OnYachtBought(const GameMsg_S2C_Party_BuyRes& reply);

    bool m_isCreate = true, m_isBirth = true, m_isSelfRoom = true;
    EPartyAccessType m_ePartyPower{};
    PartyInfo m_myParty; // The player's party as it was when the window opened.
    DateTime m_today; // The first day on offer.
    i32 m_openDay = 0; // 0 to 2.
    DateTime m_chooseTime;
    PartyRoomRate m_length; // For how long, and what that costs.
    CountPicker m_goldCount, m_gemCount;
    u32 m_tempgem = 0; // The gems that come back when the player offers some again.
    FriendList m_friendList;
    Shared<FriendInfo> m_hostFriendInfo;
    std::set<u32> m_roomPowerList;
    Shared<OtherPlayerInfo> m_myFriend1; // The friend who is the host, once the profile has come.
    std::shared_ptr<Endable> m_sending; // The wait mask.
};

} // namespace Modules::UI
