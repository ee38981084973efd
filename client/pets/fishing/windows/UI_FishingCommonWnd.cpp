/*
 * Carries a cast from the throw to its result. OnStarted arms m_cast and starts the timer, Update
 * opens the pull or gives the cast up, and Pull ends it. Both ends clear m_cast before they report
 * through ClientFish, so a cast is reported once at most. The answer arrives in OnEnded, which
 * plays the animation and opens the reward window over this one. From there the player casts again
 * or cancels by broadcast, and the next start event arms this window anew.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/Occupied.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/pets/aquarium/AquariumDef.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/fishing/FishNames.h"
#include "client/pets/fishing/FishingEvents.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/sound/AudioManager.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/Aside.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The player holds the rod. A ring closes until the fish bites, and then the player has to pull. It stays open between casts.
class UI_FishingCommonWnd : public QVNormalWnd, public ShowsQuests {
    WIDGET(SceneObject, m_Close);
    WIDGET(SceneObject, m_RightBack);
    WIDGET(UISprite, m_Btn_EndFish_Normal); // The second button is for rare fish.
    WIDGET(UISprite, m_Btn_EndFish_Purpuse);
    WIDGET(UISprite, m_Obj_Cell);
    WIDGET(SceneObject, m_waiting); // It shows until the float lies in the water.
    WIDGET(UILabel, m_hint);
    WIDGET(SceneObject, m_Obj_QuestRoot);
    WIDGET(UILabel, m_LabFish);
    WIDGET(UISprite, m_BtnGet);
    WIDGET(SceneObject, m_spriteTick);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;

private:
    void OnStarted();
    void Pull();
    void Leave();
    void ShowRing(bool isShown);
    void SetReadyToPull(bool isReady);
    bool CheckIsGetFish(float time) const;
    void OnEnded(u32 fishType);
    void ShowQuest();
    void SubmitQuest();
    void OnSubmitted(const GameMsg_S2C_SubmitQuestRes& reply);

    float m_timer = 0; // Since the ring began to close.
    // Its presence is the state of the window: Update and Pull do nothing while it is empty.
    std::optional<Occupied> m_cast; // It waits for its pull.
    // It is set once per cast, by Update, and every start or end of a cast clears it.
    bool m_canFish = false; // The fish has bitten.
    // It is null while there is no fishing quest.
    Shared<ClientQuestData> m_curQuest;
    std::optional<Aside> m_menu; // The town's menu makes way meanwhile.
};
WINDOW(UI_FishingCommonWnd, ui_fishing_common, ui_fishing)

void UI_FishingCommonWnd::InitWndOnAwake()
{
    for (SceneObject* button : {m_Close.Get(), m_RightBack.Get()})
        engine::OnClick(*button, {this, &UI_FishingCommonWnd::Leave});
    for (UISprite* button : {m_Btn_EndFish_Normal.Get(), m_Btn_EndFish_Purpuse.Get()})
        engine::OnClick(button->Object(), {this, &UI_FishingCommonWnd::Pull});
    engine::OnClick(m_BtnGet->Object(), {this, &UI_FishingCommonWnd::SubmitQuest});
}

void UI_FishingCommonWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // This test comes before m_menu is filled, so the early way out has not moved the menu aside.
    if (ClientFish::Singleton().fishingFoodID == 0) // It was called off while the window was loading.
        return Close();
    m_menu.emplace(UIFlag::ui_world);
    m_canFish = false;
    ShowRing(false);
    m_hint->SetKey("正在抛竿…");
    ShowQuest();
    // This has to come last, because OnStarted replaces the hidden ring and the hint that were set
    // just above.
    if (ClientFish::Singleton().FishingType() != StartFishType()) // The answer came while the window was loading.
        OnStarted();
}

void UI_FishingCommonWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Without a cast Update stays idle, so hiding the window in the middle of a cast sends no
    // result from here.
    m_cast.reset();
    m_menu.reset();
}

void UI_FishingCommonWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::str_OnAquariumStartFishType, {m_shown, this, &UI_FishingCommonWnd::OnStarted});
    Messenger::AddListener(Events::str_OnAquariumEndFishRes, {m_shown, this, &UI_FishingCommonWnd::OnEnded});
    Messenger::AddListener(Events::str_OnFishNoFood, {m_shown, this, &UI_FishingCommonWnd::Leave});
    Messenger::AddListener(Events::Str_IsShowFishUI, m_shown([this](bool isFishing) {
        if (!isFishing)
            Close();
    }));
    Messenger::AddListener(Events::SubmitQuestRes, {m_shown, this, &UI_FishingCommonWnd::OnSubmitted});
    Messenger::AddListener(Events::RefreshTaskInfo, {m_shown, this, &UI_FishingCommonWnd::ShowQuest});
}

void UI_FishingCommonWnd::ShowRing(bool isShown)
{
    // The parent is switched, so whatever surrounds the ring goes with it. The waiting sign is
    // always the opposite of the ring.
    m_Obj_Cell->Object().Parent()->SetActive(isShown);
    m_waiting->SetActive(!isShown);
}

void UI_FishingCommonWnd::SetReadyToPull(bool isReady)
{
    // The colour is only a sign. A tap on a dimmed button still reaches Pull, which turns it away
    // by m_canFish.
    const Color color = isReady ? Color(1, 1, 1, 1) : Color(0.58f, 0.58f, 0.7f, 1);
    m_Btn_EndFish_Normal->SetColor(color);
    m_Btn_EndFish_Purpuse->SetColor(color);
}

void UI_FishingCommonWnd::OnStarted()
{
    constexpr Vec3 kClosed{0.6f, 0.6f, 1};
    const ClientFish& fish = ClientFish::Singleton();
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(static_cast<u32>(fish.FishingType()));
    // A fish without an item row is treated as a common one.
    const bool isRare = row && row->f_EffectOfItemFrame == 1;
    m_timer = 0;
    m_cast.emplace(Occupied::Popups::Come); // She may claim a reward on a page, below which the cast does not end.
    m_canFish = false;
    ShowRing(true);
    // The last cast left the ring at 0.6 of its size, so it has to be opened again before the
    // tween starts.
    m_Obj_Cell->Object().SetLocalScale(Vec3(1));
    // The tween lasts exactly as long as Update waits for the bite, so the ring is closed when the
    // pull opens.
    TweenScale::Begin(m_Obj_Cell->Object(), fish.FishSecond(), kClosed);
    m_Obj_Cell->SetSprite(isRare ? "quanlv_2" : "quanlv_1");
    m_Btn_EndFish_Normal->Object().SetActive(!isRare);
    m_Btn_EndFish_Purpuse->Object().SetActive(isRare);
    m_hint->SetKey(isRare ? "有稀有的鱼靠近了！" : "等光圈收拢再拉竿");
    SetReadyToPull(false);
}

void UI_FishingCommonWnd::Update()
{
    if (!m_cast)
        return;
    m_timer += Clock::Delta();
    // The limit counts from the start of the ring, not from the bite, so FishSecond() has to be
    // below it for a pull to be possible. It is tested first: with a bite at 2 and a limit of 5, a
    // long frame that takes the timer from 1.9 to 5.1 ends the cast without offering a pull.
    if (m_timer > AquariumDef::fishOutTime) {
        m_cast.reset();
        m_canFish = false;
        ShowRing(false);
        ClientFish::Singleton().SendEndFish(false);
    } else if (!m_canFish && m_timer > ClientFish::Singleton().FishSecond()) {
        // The flag keeps this branch to one run per cast, so the sound plays once.
        m_canFish = true;
        SetReadyToPull(true);
        m_hint->SetKey("快拉竿！");
        AudioManager::PlayAudio("fish_bites", eAudioChannel::Sound_Effect);
    }
}

bool UI_FishingCommonWnd::CheckIsGetFish(float time) const
{
    // Both bounds count as a catch. Pull gets here only after Update has brought the timer between
    // them.
    return ClientFish::Singleton().FishSecond() <= time && time <= AquariumDef::fishOutTime;
}

void UI_FishingCommonWnd::Pull()
{
    // The first pull empties m_cast, so a second tap on the button sends nothing.
    if (!m_cast || !m_canFish)
        return;
    m_cast.reset();
    m_canFish = false;
    SetReadyToPull(false);
    // The timer is still that of the ended cast, since only OnStarted sets it back.
    ClientFish::Singleton().SendEndFish(CheckIsGetFish(m_timer));
}

// A fishType of 0 means that nothing was caught. It picks the animation here and the failure panel
// in the reward window.
void UI_FishingCommonWnd::OnEnded(u32 fishType)
{
    ShowRing(false);
    m_hint->SetText("");
    Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    // Without a room or a local player only the animation is left out. The reward window still
    // opens.
    if (room && room->LocalPlayer())
        room->LocalPlayer()->player->FishingComplete(
            fishType != 0 ? AnimationDefine::Fishing_Suc : AnimationDefine::Fishing_Fill, fishType != 0);
    // The reward window reads this data back as a u32, so the type must be the same on both sides.
    UIManager::Open(UIFlag::ui_fish_endfishreward, {.data = fishType, .previous = PreUIID()});
}

/// The room ends the fishing, and its event closes this window.
void UI_FishingCommonWnd::Leave() { Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelFish); }

// ---- The quest

void UI_FishingCommonWnd::ShowQuest()
{
    // Only the first quest of the list is shown. If there is none, or it has been claimed, the
    // whole block is hidden and its labels are left as they were.
    const QuestList& quests = ClientTask::Singleton().FishQuestList();
    m_curQuest = quests.empty() ? nullptr : quests.front();
    m_Obj_QuestRoot->SetActive(m_curQuest && !m_curQuest->IsClaimed());
    if (!m_curQuest || m_curQuest->IsClaimed())
        return;
    const Row<Item_t_quest> row = m_curQuest->ConfigData();
    m_LabFish->SetText(Format("{0}({1}/{2})", row->f_Describe(), m_curQuest->Progress(), row->f_Value));
    m_BtnGet->SetColor(m_curQuest->IsClaimable() ? Color(1, 1, 1, 1) : Color(0.32f, 0.32f, 0.42f, 1));
    // The tick follows the progress alone, while the button's colour follows IsClaimable(). With 2
    // of 5 the label ends in (2/5) and there is no tick; with 5 of 5 the tick appears.
    m_spriteTick->SetActive(m_curQuest->Progress() >= row->f_Value);
}

void UI_FishingCommonWnd::SubmitQuest()
{
    // The button takes taps even when it is dimmed, so the quest is tested again here.
    if (m_curQuest && m_curQuest->IsClaimable())
        ClientTask::Singleton().Claim(m_curQuest->QuestID(), Tell::Box);
}

void UI_FishingCommonWnd::OnSubmitted(const GameMsg_S2C_SubmitQuestRes& reply)
{
    // Zero is success. After any other code the quest stays on show as it was.
    if (reply.m_nMsgCode == 0)
        ShowQuest();
}

/// Shows what the cast has brought. A tap on it casts again while there is bait, and a button ends the fishing.
class UI_FishingRewardWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Mode_Success);
    WIDGET(SceneObject, m_Mode_Falid);
    WIDGET(UITexture, m_Tex_Fish);
    WIDGET(UILabel, m_Label_Res);
    WIDGET(UILabel, m_next);
    WIDGET(SceneObject, m_Bg_Grey);
    WIDGET(SceneObject, m_stop);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void Continue();
    void Stop();

    ImageSlot m_icon;
};
WINDOW(UI_FishingRewardWnd, ui_fish_endfishreward, ui_fishing)

void UI_FishingRewardWnd::InitWndOnAwake()
{
    engine::OnClick(*m_Bg_Grey, {this, &UI_FishingRewardWnd::Continue});
    engine::OnClick(*m_stop, {this, &UI_FishingRewardWnd::Stop});
}

void UI_FishingRewardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // There are three cases: no value is an error, 0 is a failed cast, and any other number is the
    // id of the fish.
    const std::optional<u32> fishType = wndData.Number<u32>();
    if (!fishType)
        Log::Error("DataError");
    const Row<Item_t_item> row = fishType && *fishType != 0 ? Config_t_item::Singleton().GetConfig(*fishType) : nullptr;
    m_Mode_Success->SetActive(static_cast<bool>(row));
    // An empty optional does not equal 0, so missing data shows neither panel. An id without an
    // item row does the same.
    m_Mode_Falid->SetActive(fishType == 0u);
    // It is set before the return below, because a failed cast may be followed by another one too.
    m_next->SetKey(ClientFish::Singleton().FishFoodCount() > 0 ? "点击继续钓鱼" : "鱼饵用完了");
    if (!row)
        return;
    m_icon.Show(*m_Tex_Fish, ItemPicture(row));
    m_Label_Res->SetText(Format("[FFFFFFFF]{0}[-]{1}", Localization::Get("钓到了"), FishName(*row)));
}

// There are three ways on. Without a spot the fishing is cancelled, with bait the player goes back
// to the same spot, and without bait str_OnFishNoFood makes UI_FishingCommonWnd leave, which ends
// in the same cancel broadcast.
void UI_FishingRewardWnd::Continue()
{
    namespace Events = MessengerEventDef;
    const ClientFish& fish = ClientFish::Singleton();
    // The copy keeps the spot alive through Close and the broadcast, even if a listener replaces
    // curFishParame.
    const Shared<ClientData::FishingParameter> spot = fish.curFishParame;
    const bool hasBait = fish.FishFoodCount() > 0;
    Close();
    if (!spot)
        Messenger::Broadcast(Events::Str_LocalPlayerCancelFish);
    else if (hasBait)
        Messenger::Broadcast(Events::Str_LocalPlayerGoToFish, spot->index);
    else
        Messenger::Broadcast(Events::str_OnFishNoFood);
}

void UI_FishingRewardWnd::Stop()
{
    Close();
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelFish);
}

} // namespace Modules::UI
