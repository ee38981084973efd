/*
 * Stages a party's ceremony: it casts room members and residents into named seats, loads their
 * figures together with a timeline scene, plays it and takes everything down again. BeginRite
 * fills the cast and starts the LoadScene task, which ends in SetUpScene or in GiveUp. The
 * timeline starts when FinishLoading reaches OnHideLoading; from then on, animation events steer
 * the effects and the end. Success and failure both report through str_OnPartyRiteOver, while the
 * release of what was loaded is left to Destroy. The seats and the timeline parts refer to the
 * characters, so the characters have to outlive both.
 */
#include "client/social/party/rite/PartyRiteCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/OrElse.h"
#include "client/core/scene/CameraLayer.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/core/scene/Named.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/social/party/ClientParty.h"
#include "client/social/wedding/ceremony/MarryAnimEvent.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/Aside.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"

namespace Room {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;
using WeddingSite::WeddingCharacter;

PartyRiteCtrl::PartyRiteCtrl() = default;
PartyRiteCtrl::~PartyRiteCtrl() = default;

void PartyRiteCtrl::ShowAvatar(const RoomBase& room, const RoomPlayer& participant, bool isShown)
{
    // Hiding works through the layer, so the object stays active. A companion is moved with its
    // whole tree, and one without a loaded object is passed over.
    const int layer = static_cast<int>(isShown ? CameraLayer::Character : CameraLayer::DisableShow);
    participant.player->SetLayer(layer);
    if (const RoomBabyInfo* baby = room.BabyControl().GetRoomBabyInfo(participant.roleId); baby && baby->baby->gameObject)
        baby->baby->gameObject->SetLayerOfTree(layer);
}

void PartyRiteCtrl::BeginRite(const SceneObject& stage, std::vector<Shared<RoomPlayerData>> playerList)
{
    m_playerDataList = std::move(playerList);
    m_place = stage.Position();
    m_isBirthday = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Birthday);
    // The listener is in place before loading starts, so that the signal which starts the timeline
    // can't be missed.
    Messenger::AddListener(MessengerEventDef::FinishLoading, {this, &PartyRiteCtrl::OnHideLoading});
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    AudioManager::Dispose();
    // The cast must be complete before LoadScene runs: that waits for the characters in the list,
    // and an empty list would count as loaded at once. The owner's sex also decides which variant
    // of the ride is loaded.
    InitCharacter();
    const Callback<> onError = m_life([this] { GiveUp(); });
    m_life.Run(OrElse("the party's ceremony", LoadScene(), onError));
}

// ---- Who is there

/// The hosts have their own seats. Everybody else is the next guest, and the last ones only watch when a host is missing.
/// What anybody does in a seat stands in the track of its name, and what only a girl or a boy does there in "2_left_g" or
/// "2_left_b".
void PartyRiteCtrl::InitCharacter()
{
    constexpr std::size_t kGuestSeats = 12;
    const Shared<PartyInfo> party = ClientParty::Singleton().CurrentParty;
    const Rows<Item_t_marry_npc>& npcs = Config_t_marry_npc::Singleton().listConfig();
    // One host and 12 guests make 13 on a birthday, two hosts and 12 guests make 14 otherwise.
    // Players beyond that number get no character.
    const std::size_t castSize = m_isBirthday ? 13 : 14;
    std::size_t guests = 0;
    for (std::size_t number = 0; number < castSize; ++number) {
        u32 roleId = 0;
        if (number < m_playerDataList.size()) {
            const RoomPlayerData& player = *m_playerDataList[number];
            roleId = player.roleId;
            m_characterList.push_back(New<WeddingCharacter>(player));
        } else if (!npcs.empty()) {
            // The row follows the place in the cast, not the count of residents. With 3 players
            // and 5 rows, place 3 takes row 3, place 4 row 4, and place 5 starts again at row 0.
            const Item_t_marry_npc& npc = *npcs[number % npcs.size()];
            m_characterList.push_back(
                New<WeddingCharacter>(npc.f_Model, TableText::ParseUIntArray(npc.f_Fashion), Quovella::QVPinchFace::Data()));
        } else {
            // Without any resident rows the cast ends with the players, and the remaining seats
            // stay empty.
            break;
        }
        WeddingCharacter& character = *m_characterList.back();
        const auto sit = [&](const std::string& seat) {
            // For a boy in "play3" this gives the place "play3_place" and the tracks "play3" and
            // "play3_b". The seat keeps a plain pointer, which stays valid while m_characterList
            // grows because the list holds owners and not the characters themselves.
            m_seats.push_back({seat + "_place", {seat, seat + (character.IsGirl() ? "_g" : "_b")}, &character});
        };
        // A resident keeps role id 0. The test for 0 stops him from being taken for a host when
        // the party has no id entered for one.
        if (party && roleId != 0 && roleId == party->m_nOwnerID) {
            m_mainPlayer1 = &character;
            sit(m_isBirthday ? "1" : "2_left");
        } else if (party && roleId != 0 && roleId == party->m_nOhterID) {
            // On a birthday this player gets no seat and uses up no guest number either.
            // SetUpScene then switches the character off.
            if (!m_isBirthday)
                sit("2_right");
        } else if (guests < kGuestSeats) {
            sit(Format("play{0}", ++guests));
        }
    }
}

// ---- Loading

Task<> PartyRiteCtrl::LoadScene()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    // Outside a birthday no ride is loaded, so its flag starts as true. Otherwise the wait below
    // would never end.
    bool hasMusic = false, hasScene = false, hasRide = !m_isBirthday;
    Shared<const Template> prefab;
    // The callbacks write into locals of this coroutine. Declared after the flags and the prefab,
    // this object goes before them, so a late callback can't write into variables that are gone.
    Lifetime waiting; // It ends with this task, also when an error ends that.
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Music, PartyMusicName, waiting([&hasMusic] { hasMusic = true; }));
    m_assetScene = New<SceneAssetItem>(m_isBirthday ? SceneAssetHelp::BirthdayPartySceneName : SceneAssetHelp::PartySceneName);
    const auto onScene = [&](const Shared<const Template>& loaded) {
        prefab = loaded;
        hasScene = true;
    };
    m_assetScene->Load(waiting(onScene), LoadSceneMode::Additive);
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->BeginLoad({});
    if (m_isBirthday) {
        const u8 sex = m_mainPlayer1 && m_mainPlayer1->IsGirl() ? 1 : 0;
        m_birthdayRide = New<NewPlayer::PlayerVehicle>(NewPlayer::DiscolorCustomData{.itemId = kBirthdayRide, .sexType = sex});
        m_birthdayRide->BeginLoad(waiting([&hasRide] { hasRide = true; }));
    }
    const auto areThere = [this] { return std::ranges::all_of(m_characterList, &WeddingCharacter::IsDone); };
    co_await Until([&] { return hasMusic && hasRide && hasScene && areThere(); });
    bool isComplete = false;
    // A scene that failed to load still sets hasScene but leaves the prefab null. That skips this
    // block, keeps isComplete false and leads to GiveUp.
    if (prefab) {
        UIMessageMgr::ShowLoadingWnd(50, true);
        m_objRoot = &Instantiate(*prefab);
        m_objRoot->SetPosition(m_place);
        isComplete = co_await WeddingSite::WeddingSiteTimeline::HaveAllLoaded(m_objRoot);
    }
    if (!isComplete)
        co_return GiveUp();
    // This has to be done before FinishLoading arrives, since OnHideLoading does nothing while
    // m_mainPD is null.
    SetUpScene();
    UIManager::Open(UIFlag::ui_yacht_partyroom); // The pages above the deck close. Everything else comes back afterwards.
    for (const UIFlag window : UIManager::GetAllShowingUI())
        Modules::UI::Aside::During(m_life, window);
    Messenger::Broadcast(MessengerEventDef::RoomHideQuickOperationPanel);
    UIMessageMgr::ShowLoadingWnd(100, true);
}

void PartyRiteCtrl::GiveUp()
{
    // Reached both from an incomplete scene and from an error in the task. It releases nothing
    // itself.
    UIMessageMgr::ShowLoadingWnd(100, true);
    Modules::UI::TellKey("Stage_LoadFailed", Modules::UI::Tell::Tip);
    Messenger::Broadcast(str_OnPartyRiteOver);
}

void PartyRiteCtrl::SetUpScene()
{
    const SceneObject& scene = *m_objRoot;
    const SceneObject& camera = Named(scene, "PartyCamera");
    m_beginEffObj = camera.Child("cameraEffect1");
    m_endEffObj = camera.Child("cameraEffect2");
    // The ceremony has cameras of its own. Destroy switches the main camera on again.
    Quovella::QVDanceRoot::Singleton().MainCamera().SetEnabled(false);

    m_mainPD = &Named<TimelinePlayer>(scene, m_isBirthday ? "TimeLine_Main2" : "TimeLine_Main1");
    // Tracks find their objects by name, so renaming a child of the scene or a camera breaks its
    // binding.
    for (SceneObject* part : scene.Children())
        m_mainPD->Bind(part->Name(), part);
    for (VirtualCamera* shot : scene.AllBelow<VirtualCamera>(Inactive::Include))
        m_mainPD->BindShot(shot->Object().Name(), shot);
    for (const WeddingSite::WeddingSiteTimeline::Seat& seat : m_seats)
        seat.m_character->SetParent(m_mainPD->Object());
    // Whoever got no seat would stand idle in the picture. With both hosts absent, a cast of 14
    // fills 12 guest seats and 2 characters are switched off here.
    for (const Own<WeddingCharacter>& character : m_characterList)
        if (std::ranges::none_of(m_seats, [&](const auto& seat) { return seat.m_character == character.get(); }))
            character->Root().SetActive(false);
    if (m_birthdayRide) {
        m_birthdayRide->CreateModel();
        if (SceneObject* ride = m_birthdayRide->CostumeObj.Get())
            ride->SetParent(&m_mainPD->Object(), Keep::Local);
    }
    for (SceneObject* part : scene.Children()) {
        TimelinePlayer* director = part->Name().starts_with("TimeLine") ? part->Get<TimelinePlayer>() : nullptr;
        // The main timeline is already set up above. The other directors become the parts among
        // which Update looks for the one that is playing.
        if (!director || director == m_mainPD.Get())
            continue;
        if (m_birthdayRide)
            director->Bind("ride", m_birthdayRide->CostumeObj.Get());
        m_parts.emplace_back(*director, m_seats);
    }
    m_animEvent = &Named<MarryAnimEvent>(scene, m_isBirthday ? "AnimEvent2" : "AnimEvent1");
    m_animEvent->OnEventTigger = {this, &PartyRiteCtrl::OnPartyEventTigger};
}

// ---- The course

void PartyRiteCtrl::OnHideLoading()
{
    // Returns if loading failed or the timeline is running, so a further FinishLoading doesn't
    // restart the ceremony or its music.
    if (!m_mainPD || m_mainPD->IsPlaying())
        return;
    m_mainPD->Play();
    AudioManager::PlayAudio(PartyMusicName, eAudioChannel::BGM);
}

void PartyRiteCtrl::Update()
{
    // The characters are updated even before the timeline plays; the check of their faces waits
    // until it does.
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->Update();
    if (!m_mainPD || !m_mainPD->IsPlaying())
        return;
    const auto playing = std::ranges::find_if(m_parts, &WeddingSite::WeddingSiteTimeline::IsPlaying);
    if (playing != m_parts.end())
        playing->CheckFaces();
}

void PartyRiteCtrl::OnPartyEventTigger(const std::string& eventName)
{
    const auto show = [](const Ref<SceneObject>& object, bool isShown) {
        // The scene may lack an effect object, and the ride may have no model, so a null reference
        // is passed over. Unknown event names have no effect.
        if (object)
            object->SetActive(isShown);
    };
    if (eventName == "BeginEffect")
        show(m_beginEffObj, true);
    else if (eventName == "EndEffect")
        show(m_endEffObj, true);
    else if (eventName == "HideRide" && m_birthdayRide)
        show(m_birthdayRide->CostumeObj, false);
    else if (eventName == "EndParty")
        Messenger::Broadcast(str_OnPartyRiteOver);
}

void PartyRiteCtrl::Destroy()
{
    // Ending the life comes first, so that nothing bound to it works on members that are being
    // released below.
    m_life.End();
    Quovella::QVDanceRoot::Singleton().MainCamera().SetEnabled(true);
    AudioManager::Dispose();
    // From user to used: the parts were built from the seats, and the seats point at the
    // characters. The scene's copy likewise goes before the asset it was made from.
    m_parts.clear();
    m_seats.clear();
    if (m_birthdayRide) {
        m_birthdayRide->Destroy();
        Retire(std::move(m_birthdayRide));
    }
    m_characterList.clear();
    engine::Destroy(m_objRoot.Get());
    m_assetScene.reset();
    AppInterface::GetBGMModule().GetBGM().SetActive(true);
}

} // namespace Room
