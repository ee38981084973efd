/*
 * Runs a tank from Show to OnDispose: a camera, a lane with a fish for each record, and a control
 * for each fish whose model has loaded. Feeding is a round trip: a click asks the server, the
 * answer drops a crumb, Update sinks it, and the fish that reaches it calls HaveEat, whose answer
 * goes to the control of that fish. The listeners hang on m_visit, which OnDispose ends. Fish and
 * crumbs are held by Ref, so the lists can contain entries whose object is gone and have to be
 * checked.
 */
#include "client/pets/aquarium/AquariumCtrl.h"

#include "client/core/scene/CameraLayer.h"
#include "client/pets/aquarium/AquariumDef.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/ScreenPicture.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"

COMPONENT(AquariumCtrl)

void AquariumCtrl::Awake() { engine::OnClick(*m_Btn_Feed, {this, &AquariumCtrl::Feed}); }

// The server's messages name the real owner, so the 0 of the own tank is replaced by the player's
// role id before anything is sent or compared.
u32 AquariumCtrl::OwnerID() const { return m_familyID != 0 ? m_familyID : ClientPlayer::Singleton().RoleID(); }

AquariumFishCtrl* AquariumCtrl::Find(i64 fishID) const
{
    for (const Ref<AquariumFishCtrl>& fish : m_allFishObj)
        if (fish && fish->fishInfo.m_nFishID == fishID)
            return fish.Get();
    return nullptr;
}

// ---- The fish

void AquariumCtrl::Show(const OrderedMap<i64, FishInfo>& fish, u32 ownerID, Callback<> onLoaded)
{
    // The former visit has to end first; ending m_visit further down would cut off the new
    // listeners as well.
    OnDispose();
    m_familyID = ownerID;
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::str_OnAquariumFeedFish, {m_visit, this, &AquariumCtrl::AddFoodRes});
    Messenger::AddListener(Events::str_OnAquariumFishEat, {m_visit, this, &AquariumCtrl::FishEatRes});
    FollowBag({m_visit, this, &AquariumCtrl::UpdateFoodCount});
    OpenCamera();
    if (fish.empty())
        return onLoaded();
    // All copies of the callback share one counter. With three fish it falls from 3 to 0, and the
    // last one to report calls onLoaded, so a fish without a model must report too.
    const auto onFish = [left = std::make_shared<std::size_t>(fish.size()), onLoaded] {
        if (--*left == 0)
            onLoaded();
    };
    for (const auto& [id, info] : fish)
        AddFish(info, m_visit(onFish));
}

/// The camera sees nothing but the fish. Their places are those of the interface.
void AquariumCtrl::OpenCamera()
{
    constexpr float kDepth = 8;
    m_FishCamera = &SceneObject::Create("FishCamera", m_FishsContent.Get()).Add<Camera>();
    m_FishCamera->m_isOrthographic = true;
    m_FishCamera->m_size = 1; // The root shows two units of the world from the top to the bottom.
    m_FishCamera->m_near = -kDepth;
    m_FishCamera->m_far = kDepth;
    m_FishCamera->m_order = -2;
    m_FishCamera->m_background = {0, 0, 0, 0};
    // AquariumFishCtrl puts its loaded model on this same layer; on another one the camera would
    // not draw it.
    m_FishCamera->m_layers = LayerMask({CameraLayer::UIModel});
    m_FishCamera->Object().Add<ScreenPicture>().ShowOn(*m_ShowTexture);
}

void AquariumCtrl::OnDispose()
{
    m_visit.End();
    for (const Ref<AquariumFishCtrl>& fish : m_allFishObj)
        if (fish)
            DelFish(Ref(fish)->fishInfo.m_nFishID);
    for (const Ref<SceneObject>& food : m_foodObjs)
        Destroy(food.Get());
    m_allFishObj.clear();
    m_foodObjs.clear();
    m_ShowTexture->SetTexture(nullptr);
    if (m_FishCamera)
        Destroy(&m_FishCamera->Object());
}

/// Each fish swims in a lane of its own behind or before the others, so that no two can touch.
void AquariumCtrl::AddFish(const FishInfo& info, Callback<> onLoaded)
{
    constexpr int kLanes = 24;
    constexpr float kLaneWidth = 90;
    SceneObject& lane = SceneObject::Create("Lane", m_FishsContent.Get());
    // The lanes run from -12 to 11 times 90, so from -1080 to 990. They are shifted in depth
    // alone, which keeps a fish's Pos() comparable with the places of the controls and crumbs.
    lane.SetLocalPosition({0, 0, kLaneWidth * static_cast<float>(m_lane++ % kLanes - kLanes / 2)});
    AquariumFishCtrl& fish = SceneObject::Create(std::to_string(info.m_nFishID), &lane).Add<AquariumFishCtrl>();
    m_allFishObj.emplace_back(&fish);
    fish.Init(*this, info, fish.GetLife()([this, &fish, onLoaded] {
        if (fish.HasModel()) {
            SceneObject& control = Instantiate(m_FishOpObj->Object(), m_FishOpRoot.Get());
            control.SetActive(true);
            control.Get<Modules::UI::UI_Aquarium_FishOpObj>()->Init(fish, m_familyID);
        }
        onLoaded();
    }));
}

void AquariumCtrl::DelFish(i64 fishID)
{
    AquariumFishCtrl* fish = Find(fishID);
    if (!fish)
        return;
    // The control hangs under m_FishOpRoot and not under the fish, so it is destroyed separately.
    // The fish itself goes with its lane.
    if (fish->UICtrl())
        Destroy(&fish->UICtrl()->Object());
    Destroy(fish->Object().Parent());
}

void AquariumCtrl::Refresh(const OrderedMap<i64, FishInfo>& fish)
{
    // DelFish leaves its entry in the list, so empty ones are dropped before the loop uses them
    // unchecked. With fish 1, 2 and 3 shown and records of 2, 3 and 4, fish 1 goes, 2 and 3 take
    // over their records, and 4 is added.
    std::erase_if(m_allFishObj, [](const Ref<AquariumFishCtrl>& shown) { return !shown; });
    for (const Ref<AquariumFishCtrl>& shown : std::vector(m_allFishObj)) {
        const FishInfo* info = fish.Find(shown->fishInfo.m_nFishID);
        if (!info) {
            DelFish(shown->fishInfo.m_nFishID);
            continue;
        }
        shown->fishInfo = *info;
        if (Modules::UI::UI_Aquarium_FishOpObj* control = shown->UICtrl()) {
            control->UpdateFishHangerInfo();
            control->UpdateFishGiftInfo();
        }
    }
    for (const auto& [id, info] : fish)
        if (!Find(id))
            AddFish(info);
}

void AquariumCtrl::UpdateGifts()
{
    for (const Ref<AquariumFishCtrl>& fish : m_allFishObj)
        if (fish && fish->UICtrl())
            fish->UICtrl()->UpdateFishGiftInfo();
}

// ---- The food

void AquariumCtrl::Update()
{
    constexpr float kSinking = 0.5f; // In units of the world for each second.
    const float bottom = -GameHelper::GetWidgetSize().y / 2;
    if (m_clickTime < feedCD)
        m_feedFill->SetFillAmount((m_clickTime += Clock::Delta()) / feedCD);
    for (const Ref<SceneObject>& food : m_foodObjs) {
        if (!food)
            continue;
        // Dividing by WorldUnit turns the step into units of the interface. At half a unit a
        // second, the two units of the screen's height take 4 seconds.
        food->SetLocalPosition(food->LocalPosition() - Vec3(0, kSinking * Clock::Delta() / UIRoot::Current()->WorldUnit(), 0));
        if (food->LocalPosition().y < bottom)
            Destroy(food.Get());
    }
    std::erase_if(m_foodObjs, [](const Ref<SceneObject>& food) { return !food; });
}

void AquariumCtrl::UpdateFoodCount() { m_Label_AllFoodCount->SetText(std::to_string(ClientFish::AquariumFoodCount())); }

void AquariumCtrl::Feed()
{
    if (m_clickTime < feedCD)
        return;
    if (ClientFish::AquariumFoodCount() == 0)
        return Modules::UI::TellKey("饲料不足!", Modules::UI::Tell::Tip);
    // Nothing falls yet: the crumb and the new cooldown come with the answer, in AddFoodRes.
    ClientFish::Singleton().SendFeedFish(OwnerID());
}

void AquariumCtrl::AddFoodRes(u32 ownerID)
{
    if (ownerID != OwnerID())
        return;
    m_clickTime = 0;
    SceneObject& food = Instantiate(m_FoodPreObj->Object(), m_FishOpRoot.Get());
    food.SetActive(true);
    food.SetLocalPosition(GetFoodStartPos());
    m_foodObjs.emplace_back(&food);
}

/// The food falls above the hungriest fish.
Vec3 AquariumCtrl::GetFoodStartPos() const
{
    constexpr float kAboveScreen = 100;
    // A lower value means a hungrier fish. Of 80, 30 and 30 the second fish wins, as an equal
    // value does not replace it. With no fish below 200 the crumb falls in the middle.
    u32 least = 200;
    float x = 0;
    for (const Ref<AquariumFishCtrl>& fish : m_allFishObj)
        if (fish && fish->fishInfo.m_nHungary < least) {
            least = fish->fishInfo.m_nHungary;
            x = fish->Pos().x;
        }
    return {x, GameHelper::GetWidgetSize().y / 2 + kAboveScreen, 0};
}

void AquariumCtrl::HaveEat(SceneObject& food, i64 fishID)
{
    Destroy(&food); // Nobody else can eat it now.
    ClientFish::Singleton().SendFishEat(OwnerID(), fishID);
}

void AquariumCtrl::FishEatRes(const GameMsg_S2C_EatRes& reply)
{
    // An answer for another tank, or for a fish that has gone meanwhile, is dropped.
    AquariumFishCtrl* fish = reply.m_nOwnerID == OwnerID() ? Find(reply.m_nFishID) : nullptr;
    if (fish && fish->UICtrl())
        fish->UICtrl()->EatFoodRes(reply.m_nAddValue);
}
