/*
 * Keeps the signs and buttons of a fish in line with its record, and turns presses into holding. A
 * press only sets flags; Update counts the time and calls StopMove or ChangeNextState on the fish.
 * Pressing and deleting are wired up in the own aquarium alone, while a visitor can just click the
 * gift. Requests go out through ClientFish.
 */
#include "client/pets/aquarium/UI_Aquarium_FishOpObj.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Aquarium_FishOpObj)

namespace {

constexpr u32 kHungry = 50;
constexpr float kHoldAfter = 1, kReleaseAfter = 5; // Seconds since the press began.

} // namespace

void UI_Aquarium_FishOpObj::Init(AquariumFishCtrl& fish, u32 ownerID)
{
    m_fishCtrl = &fish;
    m_familyID = ownerID;
    // From here on the fish swims and moves this control along, since its Update waits for one.
    fish.SetUICtrl(this);
    Object().SetLocalPosition(fish.Pos());
    m_BtnDel->SetActive(false);
    OnClick(*m_Btn_Gif, {this, &UI_Aquarium_FishOpObj::OnClickGif});
    if (m_familyID == 0) {
        UIEventListener::Get(*m_ObjRoot).m_onPress.Set(m_life([this](SceneObject*, bool isDown) { OnPressStart(isDown); }));
        OnClick(*m_BtnDel, {this, &UI_Aquarium_FishOpObj::OnClickDel});
    }
    UpdateFishHangerInfo();
    UpdateFishGiftInfo();
}

void UI_Aquarium_FishOpObj::UpdateFishHangerInfo() { m_Sprite_Hanger->SetActive(m_fishCtrl->fishInfo.m_nHungary < kHungry); }
void UI_Aquarium_FishOpObj::UpdateFishGiftInfo() { m_Btn_Gif->SetActive(HasGift()); }

/// A visitor may take one gift a day from each fish.
bool UI_Aquarium_FishOpObj::HasGift() const
{
    const FishInfo& info = m_fishCtrl->fishInfo;
    if (info.m_listDrop.empty() || m_familyID == 0)
        return !info.m_listDrop.empty();
    if (ClientFish::Singleton().HasCollected(info.m_nFishID))
        return false;
    const u32* last = info.m_mapCollect.Find(ClientPlayer::Singleton().RoleID());
    // Days are compared, not hours: a gift taken at 23:50 is open again at 0:10. A visitor without
    // an entry has not collected yet.
    return !last || CommonFunc::ConvertIntDateTime(*last).Date() < ServerClock::CurDtServerTime().Date();
}

void UI_Aquarium_FishOpObj::EatFoodRes(u32 hunger)
{
    ClientFish::Eat(m_fishCtrl->fishInfo, hunger);
    UpdateFishHangerInfo();
}

// ---- Holding

void UI_Aquarium_FishOpObj::OnPressStart(bool isDown)
{
    m_isStartPress = isDown;
    // Lifting the finger does not stop the count, which leaves time to reach the delete button.
    m_isCounting = m_isCounting || isDown;
}

void UI_Aquarium_FishOpObj::Update()
{
    if (!m_isCounting || !m_fishCtrl)
        return;
    m_pressTime += Clock::Delta();
    if (m_isStartPress && !m_isHovered && m_pressTime >= kHoldAfter) {
        m_isHovered = true;
        m_BtnDel->SetActive(true);
        m_fishCtrl->StopMove(true);
    }
    // Letting go before the hold begins is a tap and sends the fish off at once. A held fish goes
    // free 5 seconds after the press began, whether the finger left after 2 seconds or is still
    // down.
    const bool isTap = !m_isStartPress && !m_isHovered;
    if (!isTap && !(m_isHovered && m_pressTime >= kReleaseAfter))
        return;
    m_isCounting = m_isHovered = false;
    m_pressTime = 0;
    m_BtnDel->SetActive(false);
    m_fishCtrl->ChangeNextState();
}

void UI_Aquarium_FishOpObj::OnClickDel()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("删除后将消失，是否继续?"), m_life([this] {
        // The fish may have gone while the question was open.
        if (m_fishCtrl)
            ClientFish::Singleton().SendDelFish(m_fishCtrl->fishInfo.m_nFishID);
    }));
}

void UI_Aquarium_FishOpObj::OnClickGif()
{
    const i64 fishID = m_fishCtrl->fishInfo.m_nFishID;
    if (m_familyID != 0)
        return ClientFish::Singleton().SendFishCollect(m_familyID, fishID);
    m_Btn_Gif->SetActive(false);
    ClientFish::Singleton().SendFishReward(fishID);
}

} // namespace Modules::UI
