/*
 * Two windows that each show an aquarium through an AquariumCtrl: the player's own and that of
 * somebody visited. The own one opens the other aquarium windows, asks ClientFish for fresh data
 * at an interval and redraws when messages report a change. The other gets its aquarium as window
 * data, asks separately for the owner's name and shows the day's collections. Handlers read their
 * results from ClientFish, so it has to be up to date before a message goes out. In both,
 * OnShowWnd fills the control and OnHideWnd disposes of it.
 */
#include "client/config/app/HelpTables.h"
#include "client/pets/aquarium/AquariumCtrl.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/ProfileRequest.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

void ShowGifts(const std::vector<RewardItemElem>& gifts)
{
    // Without gifts no reward window opens, so callers can pass a reply's list unchecked.
    if (!gifts.empty())
        UI_ItemRewardWnd::Create(gifts);
}

} // namespace

/// The player's own aquarium, with the buttons to all that belongs to it.
class UI_Aquarium_main : public QVFullScreenWnd {
    WIDGET(AquariumCtrl, aquariumCtrl);
    WIDGET(SceneObject, m_Btn_Return);
    WIDGET(UILabel, m_CapNum);
    WIDGET(SceneObject, m_Btn_AddCap);
    WIDGET(SceneObject, m_Btn_FishHourse);
    WIDGET(SceneObject, m_Btn_Data);
    WIDGET(SceneObject, m_Btn_Visit);
    WIDGET(SceneObject, m_Btn_Exchange);
    WIDGET(SceneObject, HelpBtn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void ShowCup();
    void OpenLog();
    void AddFishRes();
    void DelFishRes(i64 fishID);
    void UpdateFishMessRes();
};
WINDOW(UI_Aquarium_main, ui_aquarium)

void UI_Aquarium_main::InitWndOnAwake()
{
    using enum UIFlag;
    // Pairs each plain button with the window it opens. The array ends with this method, so the
    // handlers capture the flag by value.
    const std::pair<SceneObject*, UIFlag> windows[] = {{m_Btn_AddCap.Get(), ui_aquarium_extend},
        {m_Btn_FishHourse.Get(), ui_aquarium_fishhourse}, {m_Btn_Visit.Get(), ui_aquarium_family},
        {m_Btn_Exchange.Get(), ui_aquarium_fishexchange}};
    for (const auto& [button, window] : windows)
        engine::OnClick(*button, m_life([window] { UIManager::Open(window); }));
    engine::OnClick(*m_Btn_Return, {this, &UI_Aquarium_main::Close});
    engine::OnClick(*m_Btn_Data, {this, &UI_Aquarium_main::OpenLog});
    engine::OnClick(*HelpBtn, m_life([] { UIManager::Open(ui_help, {.data = HelpType::Aquarium}); }));
}

void UI_Aquarium_main::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::str_OnAquariumCapChange, {m_shown, this, &UI_Aquarium_main::ShowCup});
    Messenger::AddListener(Events::str_OnAquariumDelFish, {m_shown, this, &UI_Aquarium_main::DelFishRes});
    Messenger::AddListener(Events::str_OnAquariumEnWater, {m_shown, this, &UI_Aquarium_main::AddFishRes});
    Messenger::AddListener(Events::str_OnAquariumUpdateInfo, {m_shown, this, &UI_Aquarium_main::UpdateFishMessRes});
    Messenger::AddListener(Events::str_OnAquariumRewards, m_shown([] { ShowGifts(ClientFish::Singleton().rewardItemList); }));
}

void UI_Aquarium_main::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kRefreshTime = 300;
    QVFullScreenWnd::OnShowWnd(wndData);
    ShowCup();
    // Draws what ClientFish already holds, without waiting for the request below; newer data comes
    // in through UpdateFishMessRes. The 0 is passed where UI_Aquarium_Others gives the owner's
    // role ID.
    aquariumCtrl->Show(ClientFish::Singleton().MyAquariumFishDir(), 0);
    Every(0, kRefreshTime, m_shown([] { ClientFish::Singleton().GetSelfAquariumInfo(); }));
}

void UI_Aquarium_main::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    aquariumCtrl->OnDispose();
}

void UI_Aquarium_main::ShowCup()
{
    const ClientFish& fish = ClientFish::Singleton();
    m_CapNum->SetText(Format("{0}:{1}/{2}", Localization::Get("容量"), fish.FishCount(), fish.AquariumCapCount()));
    // At the maximum there is no place left to buy, so the way to the extension window is hidden.
    m_Btn_AddCap->SetActive(fish.AquariumCapCount() < ClientFish::AquariumMaxCapCount());
}

void UI_Aquarium_main::OpenLog()
{
    ClientFish::Singleton().GetFishDataInfo(
        m_shown([mask = Hold<WaitMask>(m_shown)](const std::string& error, const std::vector<FishDayData>& days) {
            // Ended before the branch, so neither success nor failure leaves the mask standing. An
            // empty error text means success.
            mask->End();
            if (error.empty())
                return UIManager::Open(UIFlag::ui_aquarium_data, {.data = days});
            Log::Warning("Error:{0}", error);
            TellKey("Photo_ServerFailed", Tell::Tip);
        }));
}

void UI_Aquarium_main::AddFishRes()
{
    // Reports the number of fish in ClientFish::enWaterFishList, not the number chosen in the fish
    // house window.
    TellText(Format(Localization::Get("成功放入{0}条鱼"), ClientFish::Singleton().enWaterFishList.size()), Tell::Tip);
    UpdateFishMessRes();
}

void UI_Aquarium_main::DelFishRes(i64 fishID)
{
    // Takes out the one fish and leaves the others as they are, whereas UpdateFishMessRes hands
    // over the whole collection. The count in the label has changed in both cases.
    aquariumCtrl->DelFish(fishID);
    ShowCup();
}

void UI_Aquarium_main::UpdateFishMessRes()
{
    aquariumCtrl->Refresh(ClientFish::Singleton().MyAquariumFishDir());
    ShowCup();
}

/// Another player's aquarium. The visitor may feed the fish, and collect a gift from each of them once a day.
class UI_Aquarium_Others : public QVFullScreenWnd {
    WIDGET(AquariumCtrl, aCtrl);
    WIDGET(SceneObject, m_Btn_Return);
    WIDGET(UILabel, m_Label_OwnerName);
    WIDGET(UILabel, m_Label_AllTimes);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void ShowTimes();
    void OnCollectRes();

    // Kept as a member so that OnHideWnd can cancel a name request still under way.
    ProfileRequest m_owner;
};
WINDOW(UI_Aquarium_Others, ui_aquarium_other, ui_aquarium)

void UI_Aquarium_Others::InitWndOnAwake() { engine::OnClick(*m_Btn_Return, {this, &UI_Aquarium_Others::Close}); }

void UI_Aquarium_Others::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::str_OnAquariumCollect, {m_shown, this, &UI_Aquarium_Others::OnCollectRes});
}

void UI_Aquarium_Others::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const OtherRolerFish* visited = wndData.Get<OtherRolerFish>();
    // Without an aquarium in the window data there is nothing to show, and the lines below would
    // read through a null pointer.
    if (!visited)
        return Close();
    aCtrl->Show(visited->m_mapFish, visited->m_nRoleID);
    // Clears the name of the last owner until the answer for this one arrives.
    m_Label_OwnerName->SetText("");
    m_owner.Ask(visited->m_nRoleID,
        m_shown([this](const Shared<OtherPlayerInfo>& owner) { m_Label_OwnerName->SetText(PlainText(owner->Name())); }));
    ShowTimes();
}

void UI_Aquarium_Others::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    aCtrl->OnDispose();
    // A late answer could otherwise put this owner's name on the next aquarium visited.
    m_owner.Cancel();
    ClientFish::Singleton().ClearCollectData();
}

void UI_Aquarium_Others::ShowTimes()
{
    // The colour tags enclose only the numbers, so 3 collections out of 20 show a coloured "3/20"
    // after the plain caption.
    m_Label_AllTimes->SetText(Format("{0}[FFED3BFF]{1}/{2}[-]", Localization::Get("每日收集次数:"),
        ClientFish::Singleton().CurCollectCountOfFriamy(), ClientFish::MaxCollectCount()));
}

void UI_Aquarium_Others::OnCollectRes()
{
    // Even when the reply brought no gifts, the marks on the fish and the day's count are
    // refreshed.
    ShowGifts(ClientFish::Singleton().collectRewardItems);
    aCtrl->UpdateGifts();
    ShowTimes();
}

} // namespace Modules::UI
