/*
 * Draws one entrance card of the hall and decides where its tap leads. InitInfo stores the kind
 * and the open state that ClickBG and SetIdolCompeteTimeTip depend on, so it has to run first. The
 * election card asks ClientIdol for the state under a wait mask, and the other cards broadcast
 * their kind for the hall to open.
 */
#include "client/progress/challenge/MainItemCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/progress/challenge/ChallengeEvents.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(MainItemCtrl)

void MainItemCtrl::Awake() { OnClick(Object(), {this, &MainItemCtrl::ClickBG}); }

void MainItemCtrl::ClickBG()
{
    if (Refused({{!m_isOpenActivity, "Challenge_NotOpen"}}))
        return;
    if (m_currType != eChangeType::IdolCompete)
        return Messenger::Broadcast(MessengerEventDef::ShowChallengeDetailInfo, m_currType);
    if (!ElectionRules::IsLevelEnough())
        return;
    // The mask stays in m_asking after this method returns. The hall calls SetIdolCompeteTimeTip
    // on success and on failure alike, and that releases it.
    m_asking = Hold<WaitMask>(ActiveLife());
    ClientIdol::Singleton().EnterElection();
}

void MainItemCtrl::SetIdolCompeteTimeTip()
{
    // This comes before the choice of a tip, so the mask goes even when no tip is shown.
    m_asking.reset();
    using enum IdolCompeteType;
    constexpr std::pair<IdolCompeteType, std::string_view> kTips[] = {{SignUp, "IdolSignTimeTip"},
        {Compete, "IdolCompeteTimeTip"}, {CompeteEnd, "IdolCompeteEndTimeTip"}, {Playoff_8, "IdolPlayoffTimeTip_8"},
        {PlayoffEnd_8, "IdolPlayoffEndTimeTip_8"}, {Playoff_4, "IdolPlayoffTimeTip_4"}, {PlayoffEnd_4, "IdolPlayoffEndTimeTip_4"},
        {Playoff_2, "IdolPlayoffTimeTip_2"}, {PlayoffEnd_2, "IdolPlayoffEndTimeTip_2"}, {Playoff_1, "IdolPlayoffTimeTip_1"},
        {PlayoffEnd_1, "IdolPlayoffEndTimeTip_1"}, {PlayoffEnd, "IdolCompeteNextTimeTip"},
        {CompeteCancel, "IdolCompeteNextTimeTip"}};
    const ClientIdol& idol = ClientIdol::Singleton();
    const auto tip = std::ranges::find(kTips, idol.m_competeType, &std::pair<IdolCompeteType, std::string_view>::first);
    // InitInfo calls this for cards of every kind, so the kind is tested here. A stage that the
    // table lacks hides the count too.
    if (tip == std::end(kTips) || m_currType != eChangeType::IdolCompete || !m_isOpenActivity)
        m_labelTimeCountDown->Hide();
    else
        m_labelTimeCountDown->Show(Localization::Get(tip->second), static_cast<float>(idol.remainTime()), true, true);
}

void MainItemCtrl::InitInfo(eChangeType changeType, bool isOpen)
{
    m_currType = changeType;
    m_isOpenActivity = isOpen;
    m_picture.Show(*itemTex, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, NameOf(changeType)));
    itemTex->SetColor(isOpen ? Color(1, 1, 1) : Color(0.35f, 0.35f, 0.45f));
    closedMark->SetActive(!isOpen);
    nameLbl->SetKey(NameOf(changeType));
    timeLbl->SetText(changeType == eChangeType::DanceGather ? ClientChallenge::Singleton().GetCurrShowTimeRange() : "");
    // The tip reads m_currType and m_isOpenActivity, so it comes after both are set.
    SetIdolCompeteTimeTip();
}

} // namespace Modules::UI
