/*
 * Plays the parachute jump in one window and shows what it brought in a second one. Load fetches
 * the models, and BuildScene puts them before a camera whose picture fills txModels. When the
 * plane's tween ends, BeginGame starts the fall, and Update steers and collects from then on. The
 * end of the coin groups' tween leads through OnPlayOver to the landing, which sends the worth of
 * the coins. The finish message then opens the result window and closes this one.
 */
#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/Occupied.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Player.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/world/JapanNPC.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The parachute jump: the avatar falls past coins, and two buttons steer it. The models stand in a scene of their own,
/// where they follow their holders in the window.
class UI_HawaiiParachutingWnd : public QVNormalWnd {
    WIDGET(UITexture, txBG);
    WIDGET(UITexture, txModels);
    WIDGET(SceneObject, btnLeft);
    WIDGET(SceneObject, btnRight);
    WIDGET(UILabel, lblCoinCount);
    WIDGET(SceneObject, playerRoot);
    WIDGET(TweenPosition, feijiRoot); // The jump begins when the plane has flown in.
    WIDGET(TweenPosition, coinGroupRoot); // Groups of variants of coins. The landing begins when they have passed.
    WIDGET(SceneObject, uiRoot);
    WIDGET(SceneObject, transLimitLeft);
    WIDGET(SceneObject, transLimitRight);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnDestroy() override;
    void Update() override;
    void LateUpdate() override;

    void BeginGame();
    void OnPlayOver();

private:
    // Speed and reach are in the window's units. 80 of those make one unit of the models' scene.
    static constexpr float moveSpeed = 180, kReach = 65, kUnitsPerMetre = 80;
    static constexpr Vec4 kWholeView{0, 0, 1, 1}, kLandingPlace{0.27f, 0, 0.4f, 0.4f}; // Parts of the picture of the beach.
    static constexpr std::string_view kClips[] = {"xiaweiyi_tiaosan_01", "xiaweiyi_tiaosan_02", "xiaweiyi_tiaosan_03"};

    Task<> Load();
    void BuildScene(const Template& plane, const Template& parachute);
    void InitCoin();
    void Play(int phase);
    void OnPress(int direction, bool isPressed);
    void Steer();
    void Collect();
    Task<> FlyCoin(Ref<SceneObject> coin);
    Task<> PlayerLanding();
    Vec3 InRoot(const SceneObject& object) const { return Object().ChildAt(0).ToLocal(object.Position()); }
    // Widened before the multiplication, so that the product is formed in 64 bits.
    static u64 WorthOf(u32 coins)
    {
        return u64{coins} * Config_t_world_constant::Singleton().Array.at(0).f_Parachute_CoinMultiple;
    }

    Loads m_loads;
    Own<NewPlayer::Player> m_playerModel;
    Ref<SceneObject> m_scene, m_jumper, m_objFeiji, m_objPack;
    std::vector<Ref<SceneObject>> m_coinList; // Those that are still to be collected.
    bool m_isBegin = false, m_isEnd = false;
    int m_playerDir = 0; // -1 is to the left, and 1 to the right.
    u32 m_currentCoin = 0, m_flyCoin = 0; // Collected, and arrived at the label.
};
WINDOW(UI_HawaiiParachutingWnd, ui_hawaii_parachuting, ui_travel_world)

void UI_HawaiiParachutingWnd::InitWndOnAwake()
{
    UIEventListener::Get(*btnLeft).m_onPress.Set(m_life([this](SceneObject*, bool isPressed) { OnPress(-1, isPressed); }));
    UIEventListener::Get(*btnRight).m_onPress.Set(m_life([this](SceneObject*, bool isPressed) { OnPress(1, isPressed); }));
    feijiRoot->m_onFinished.Set({this, &UI_HawaiiParachutingWnd::BeginGame});
    coinGroupRoot->m_onFinished.Set({this, &UI_HawaiiParachutingWnd::OnPlayOver});
}

void UI_HawaiiParachutingWnd::RegisterMessage()
{
    // The result shows the count that comes with this message, not the one kept by this window.
    Messenger::AddListener(ClientWorld::Str_ParachutingFinishRes, m_shown([this](u16 count) {
        UIManager::Open(UIFlag::ui_hawaii_parachuting_result, {.data = count});
        Close();
    }));
}

void UI_HawaiiParachutingWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The window stays back until Load has built the scene and sets this to true.
    SetReadyShow(false);
    Occupied::During(m_shown);
    m_shown.Run(Load());
}

void UI_HawaiiParachutingWnd::OnDestroy()
{
    // The model is missing if the window goes before Load has created it. The scene is no child of
    // the window, so it needs its own Destroy.
    if (m_playerModel)
        m_playerModel->Destroy();
    engine::Destroy(m_scene.Get());
}

Task<> UI_HawaiiParachutingWnd::Load()
{
    // Lives as long as this coroutine, so it covers the whole loading and also goes away on the
    // early return.
    const WaitMask mask;
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    const auto& sky = m_loads.Add(New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_Parachuting"));
    const auto& plane = m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "Hawaii_Feiji"));
    const auto& parachute = m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "Hawaii_Parachute"));
    m_playerModel = New<NewPlayer::Player>(role.m_nModelIndex, std::vector<std::string>(std::begin(kClips), std::end(kClips)));
    // The callback hides the avatar as soon as it is loaded. BuildScene shows it again once it
    // hangs in its place.
    m_playerModel->BeginLoad(m_shown([this] { m_playerModel->gameObject->SetActive(false); }), *role.DataPinchFace(),
        NewPlayer::DiscolorCustomData::Of(ClientClothGroups::Singleton().GetCurrentEquipedCloth()), false, nullptr);
    m_loads.Await(*m_playerModel);
    m_loads.Start();
    co_await m_loads.Ended();
    // Only the avatar, the plane and the parachute decide here. A failed background does not stop
    // the jump.
    if (m_playerModel->IsFailed() || !plane.Prefab() || !parachute.Prefab()) {
        TellKey("Window_LoadFailed", Tell::Tip);
        co_return Close();
    }
    txBG->SetTexture(sky.TexObject());
    BuildScene(*plane.Prefab(), *parachute.Prefab());
    InitCoin();
    SetReadyShow(true);
}

void UI_HawaiiParachutingWnd::BuildScene(const Template& plane, const Template& parachute)
{
    m_scene = &SceneObject::Create("Parachuting");
    m_scene->SetPosition({0, -600, 0});
    m_objFeiji = &Instantiate(plane, m_scene.Get());
    m_jumper = &SceneObject::Create("Jumper", m_scene.Get());
    // Stays hidden until BeginGame, while the plane is still flying in.
    m_jumper->SetActive(false);
    SceneObject& body = *m_playerModel->gameObject;
    m_playerModel->DropState();
    m_playerModel->SwitchOptimize(ClientSetting::Singleton().IsOpenClothOptimize());
    body.SetParent(m_jumper.Get(), Keep::Local);
    body.SetLocalAngles({0, 180, 0});
    body.SetActive(true);
    // As a child of the body, the parachute moves and tilts with the avatar.
    m_objPack = &Instantiate(parachute, &body);

    Camera& camera = SceneObject::Create("Camera", m_scene.Get()).Add<Camera>();
    camera.Object().SetLocalPosition({0, 0, -20});
    camera.m_isOrthographic = true;
    // The size of an orthographic camera is half its visible height. For a picture 720 high this
    // gives 720 / 2 / 80 = 4.5, so models appear exactly where their holders are in the window.
    camera.m_size = static_cast<float>(txModels->m_height) / 2 / kUnitsPerMetre;
    camera.m_far = 40;
    camera.m_order = -2;
    // A clear background lets the picture of the beach show through around the models.
    camera.m_background = {0, 0, 0, 0};
    camera.m_layers = LayerMask({CameraLayer::UIModel});
    camera.SetTarget(Texture::Target(txModels->m_width, txModels->m_height));
    camera.Target()->SetSamples(2);
    txModels->SetTexture(camera.Target());
    // The camera sees this layer only, so it is set after the whole tree has been put together.
    // Anything added later needs the layer too.
    m_scene->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    AppInterface::GetGUIModule().GetUIModelLight(1);
}

void UI_HawaiiParachutingWnd::InitCoin()
{
    lblCoinCount->SetText("0");
    for (const SceneObject* group : coinGroupRoot->Object().Children()) {
        // An empty group skips the draw, which would have no range to choose from.
        const i32 chosen = group->ChildCount() > 0 ? Random::Range(0, group->ChildCount()) : 0;
        for (SceneObject* variant : group->Children()) {
            // One variant of each group stays visible, and only its coins enter the list. Coins of
            // hidden variants can therefore not be collected.
            variant->SetActive(variant->SiblingIndex() == chosen);
            if (variant->ActiveSelf())
                std::ranges::copy(variant->Children(), std::back_inserter(m_coinList));
        }
    }
    Log::Info("Coin count: {0}", m_coinList.size());
}

// The phase must be from 0 to 2: the fall, the touchdown and what follows it. The avatar's clips
// count from 0 but the canopy's from 1, so phase 0 plays "shanbao_01".
void UI_HawaiiParachutingWnd::Play(int phase)
{
    m_playerModel->CharacterCrossAnim(kClips[phase]);
    if (Animation* canopy = m_objPack->GetBelow<Animation>())
        canopy->CrossFade(Format("shanbao_0{0}", phase + 1));
}

// ---- The fall

void UI_HawaiiParachutingWnd::BeginGame()
{
    m_isBegin = true;
    m_playerDir = 0;
    uiRoot->SetActive(true);
    m_jumper->SetActive(true);
    Play(0);
    // Cleared before the same holder gets its flight out, or the end of that flight could begin
    // the game a second time.
    feijiRoot->m_onFinished.Set({});
    TweenPosition::Begin(feijiRoot->Object(), 2, feijiRoot->m_to + Vec3(1100, 300, 0));
    coinGroupRoot->PlayForward();
}

void UI_HawaiiParachutingWnd::OnPress(int direction, bool isPressed)
{
    // A release counts only for the direction that is steered now. If left is held and right is
    // pressed, letting go of left changes nothing, and letting go of right stops. Presses before
    // the jump are ignored.
    if (m_isBegin && (isPressed || m_playerDir == direction))
        m_playerDir = isPressed ? direction : 0;
}

void UI_HawaiiParachutingWnd::Update()
{
    // Until BuildScene has run, there are no models to move.
    if (!m_scene)
        return;
    if (m_isBegin) {
        // Steering comes before the models are placed below, so they follow their holder within
        // the same frame.
        Steer();
        Collect();
    }
    // The background zooms in as the coins pass. Halfway, the visible part starts at 0.135 and is
    // 0.7 wide and high.
    txBG->SetUv(glm::mix(kWholeView, kLandingPlace, coinGroupRoot->Factor()));
    // Five units nearer to the camera than the jumper, so the plane is drawn in front of him.
    m_objFeiji->SetLocalPosition(InRoot(feijiRoot->Object()) / kUnitsPerMetre - Vec3(0, 0, 5));
    m_jumper->SetLocalPosition(InRoot(*playerRoot) / kUnitsPerMetre);
    m_playerModel->Update();
}

void UI_HawaiiParachutingWnd::LateUpdate()
{
    if (m_scene)
        m_playerModel->LateUpdate();
}

void UI_HawaiiParachutingWnd::Steer()
{
    constexpr float kSinking = 20, kTiltRate = 8;
    const auto direction = static_cast<float>(m_playerDir);
    // At 180 units a second, a frame of 0.02 seconds moves him by 3.6. He sinks only once the
    // landing has begun; before that, the passing coins make the fall.
    Vec3 position = playerRoot->LocalPosition() + Clock::Delta() * Vec3(direction * moveSpeed, m_isEnd ? -kSinking : 0, 0);
    // The left limit must not lie to the right of the other one, as clamp requires.
    position.x = std::clamp(position.x, transLimitLeft->LocalPosition().x, transLimitRight->LocalPosition().x);
    playerRoot->SetLocalPosition(position);
    // He leans into the direction he is steered, and straightens up for the landing whatever is
    // pressed.
    const Quat tilt = RotationOf(m_isEnd ? Vec3(0) : Vec3(0, -20, -10) * direction);
    // The share is capped at 1: a slow frame of 0.2 seconds would give 1.6 and turn him past the
    // goal.
    m_jumper->SetLocalRotation(glm::slerp(m_jumper->LocalRotation(), tilt, std::min(Clock::Delta() * kTiltRate, 1.0f)));
}

void UI_HawaiiParachutingWnd::Collect()
{
    // The reach is measured from a point 100 above the holder's origin, and in two dimensions, so
    // depth does not matter.
    const Vec2 chest = Vec2(InRoot(*playerRoot)) + Vec2(0, 100);
    std::erase_if(m_coinList, [&](const Ref<SceneObject>& coin) {
        if (glm::distance(Vec2(InRoot(*coin)), chest) >= kReach)
            return false;
        // Counted at once and taken off the list, so a coin that is still flying to the label
        // cannot be collected again. FlyCoin must not touch the list, because it is started while
        // the list is being filtered.
        ++m_currentCoin;
        m_shown.Run(FlyCoin(coin));
        return true;
    });
}

Task<> UI_HawaiiParachutingWnd::FlyCoin(Ref<SceneObject> coin)
{
    constexpr float kSeconds = 0.5f;
    // Taken out of its group, which keeps moving and would carry the coin off its course. The new
    // parent is also the one in whose space InRoot gives the target.
    coin->SetParent(&Object().ChildAt(0));
    TweenPosition::Begin(*coin, kSeconds, InRoot(lblCoinCount->Object()) - Vec3(25, 0, 0));
    TweenScale::Begin(*coin, kSeconds, Vec3(0.6f));
    co_await Seconds(kSeconds);
    coin->SetActive(false);
    // The label shows the worth of the coins that have arrived, so it lags behind m_currentCoin
    // for half a second.
    lblCoinCount->SetText(std::to_string(WorthOf(++m_flyCoin)));
}

void UI_HawaiiParachutingWnd::OnPlayOver()
{
    // The exchange lets the landing start only once, even if the tween reports its end again.
    if (!std::exchange(m_isEnd, true))
        m_shown.Run(PlayerLanding());
}

Task<> UI_HawaiiParachutingWnd::PlayerLanding()
{
    Play(1);
    const AnimationState* touchdown = m_playerModel->ClipState(kClips[1]);
    // The next clip fades in 0.2 seconds before this one ends: a clip of 2 seconds is given 1.8.
    // If the clip is missing, there is no wait.
    const float seconds = touchdown ? touchdown->Length() - 0.2f : 0;
    co_await Seconds(seconds);
    Play(2);
    co_await Seconds(1.5f);
    // Uses the collected count rather than the one on the label, so coins still in flight are
    // included.
    ClientWorld::Singleton().SendMsgParachutingFinish(WorthOf(m_currentCoin), m_shown([this] { Close(); }));
}

// ---- The result

/// Tells what a jump has brought. The window's data is the number of coins.
class UI_HawaiiParachutingResult : public UI_PopupWnd {
    WIDGET(UILabel, lblContent);
    WIDGET(UITexture, txNPC);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnDestroy() override;

private:
    Ref<Room::JapanNPC> m_npc;
};
WINDOW(UI_HawaiiParachutingResult, ui_hawaii_parachuting_result, ui_travel_world)

void UI_HawaiiParachutingResult::OnShowWnd(const UIWndData& wndData)
{
    constexpr u32 kInstructor = 202;
    UI_PopupWnd::OnShowWnd(wndData);
    // Without a number in the data, the label keeps its text.
    if (const std::optional<u16> count = wndData.Number<u16>())
        lblContent->SetText(Format(Localization::Get("收集了{0}枚彩虹币！"), *count));
    // Without such a room there is no one to show, but the text is already set and the window
    // stays open.
    const Room::IWorldWideRoom* room = Room::IWorldWideRoom::Current();
    if (!room)
        return Log::Error("This is not a worldwide room");
    // The row is handed over by its address, so the loop has to go by reference and not over
    // copies.
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (row.f_NpcID == kInstructor)
            m_npc = room->FindNPC(&row);
    if (m_npc)
        txNPC->SetTexture(m_npc->Texture());
    else
        Log::Error("Cann't find worldwide npc...");
}

void UI_HawaiiParachutingResult::OnDestroy()
{
    // If the instructor was found, he is told when the window goes that his speech is over.
    if (m_npc)
        m_npc->OnSpeakFinished();
}

} // namespace Modules::UI
