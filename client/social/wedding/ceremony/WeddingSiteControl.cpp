/*
 * Directs a wedding from loading to the return to the room. Load readies the seats and runs
 * LoadScene, which brings in songs, stage and characters and then sets up tracks, ring and name
 * plates. The course, a timeline, starts when FinishLoading is broadcast; after that the animation
 * fires named events, and OnMarryEventTigger turns each known one into a step, such as moving the
 * characters or a message to the wedding window. m_characterList is indexed by seat throughout.
 * EndWedding, also used after a failed load, leads through the module to Destroy.
 */
#include "client/social/wedding/ceremony/WeddingSiteControl.h"

#include <set>

#include "client/assets/AssetItems.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/OrElse.h"
#include "client/core/scene/CameraLayer.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/core/scene/Named.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/wedding/WeddingEvents.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/social/wedding/ceremony/MarryAnimEvent.h"
#include "client/social/wedding/ceremony/WeddingCharacter.h"
#include "client/social/wedding/ceremony/WeddingSiteTimeline.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/plates/PlateSpacing.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/draw/TextLayout.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/UILabel.h"

namespace WeddingSite {

using Modules::UI::PlateSpacing;
using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;
namespace Events = MessengerEventDef;

namespace {

// Seats 2 and 3 lie between the couple and the guests: EachGuest passes them over and they get no
// petals button, but OnPlaySelfSaHua includes them. The number of seats follows the names that the
// timeline knows.
constexpr std::size_t kBride = 0, kGroom = 1, kFirstNpc = 2, kFirstGuestSeat = 4,
                      kSeatCount = std::size(WeddingSiteTimeline::PlayerTagName);

std::string SongName(u32 setting)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(setting);
    return row ? std::string(row->f_value) : std::string();
}

} // namespace

WeddingSiteControl::WeddingSiteControl() = default;
WeddingSiteControl::~WeddingSiteControl() = default;

// ---- Who is there

Shared<RoomPlayerData> WeddingSiteControl::GetPlayerDataByPosition(std::size_t pos) const
{
    // Searches by rolePos, not by index, so the order of the list does not matter and a seat
    // without a player gives null.
    const auto found = std::ranges::find(
        m_playerDataList, static_cast<i32>(pos), [](const Shared<RoomPlayerData>& player) { return player->rolePos; });
    return found == m_playerDataList.end() ? nullptr : *found;
}

bool WeddingSiteControl::IsSelf(std::size_t seat) const
{
    const Shared<RoomPlayerData> player = GetPlayerDataByPosition(seat);
    return player && player->roleId == ClientPlayer::Singleton().RoleID();
}

// Hands each guest over with a number from 0: seat 4 becomes 0 and seat 6 becomes 2, as in the
// names StepOnePos_0 and StepTwoPos_2. The loop ends with the list, so seats without a character
// are left out.
template <class Visit>
void WeddingSiteControl::EachGuest(const Visit& visit) const
{
    for (std::size_t seat = kFirstGuestSeat; seat < m_characterList.size(); ++seat)
        visit(*m_characterList[seat], static_cast<int>(seat - kFirstGuestSeat));
}

// ---- Loading

void WeddingSiteControl::Load(Players players)
{
    m_playerDataList = std::move(players);
    const Shared<RoomPlayerData> one = GetPlayerDataByPosition(kBride), other = GetPlayerDataByPosition(kGroom);
    // Swaps just when the first is a boy and the second is not; two boys or two girls keep their
    // seats. The records are shared, so other holders of them see the new positions too.
    if (one && other && one->sextype == Sex_Type::Boy && other->sextype != Sex_Type::Boy)
        std::swap(one->rolePos, other->rolePos); // The bride's place is the first.
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    AudioManager::Dispose();
    Messenger::AddListener(Events::FinishLoading, {this, &WeddingSiteControl::OnHideLoading});
    Messenger::AddListener(Events::OnPlaySelfPlayerSaHua, {this, &WeddingSiteControl::OnPlaySelfSaHua});
    Messenger::AddListener(Events::WeddingReturnToRoom, {this, &WeddingSiteControl::EndWedding});
    UIMessageMgr::ShowLoadingWnd(10, true);
    UIManager::CleanAllWnd();
    AppInterface::GetGUIModule().DestroyWorldMap();
    InitCharacter();
    // An error in the task leads to LeaveFailedScene as well. The task runs on m_life, so Destroy
    // stops it when the wedding ends during loading.
    m_life.Run(OrElse("the wedding", LoadScene(), {this, &WeddingSiteControl::LeaveFailedScene}));
}

void WeddingSiteControl::InitCharacter()
{
    const Rows<Item_t_marry_npc>& npcs = Config_t_marry_npc::Singleton().listConfig();
    for (std::size_t seat = 0; seat < kSeatCount; ++seat) {
        if (const Shared<RoomPlayerData> player = GetPlayerDataByPosition(seat)) {
            m_characterList.push_back(New<WeddingCharacter>(*player));
            continue;
        }
        // The couple is always there, so a table without enough residents only leaves guests out.
        const std::size_t npc = seat < kFirstNpc ? seat : seat - kFirstNpc;
        // Ends the loop instead of skipping the seat, because the list's index is the seat number
        // and must have no gap. With players in seats 0 and 1 alone and three residents, seats 2,
        // 3 and 4 get rows 0, 1 and 2, and seat 5 ends the list.
        if (npc >= npcs.size())
            break;
        m_characterList.push_back(New<WeddingCharacter>(
            npcs[npc]->f_Model, TableText::ParseUIntArray(npcs[npc]->f_Fashion), Quovella::QVPinchFace::Data()));
    }
}

Task<> WeddingSiteControl::LoadScene()
{
    // Opened here, after Load has cleared the windows, so that it is there for the first event of
    // the course.
    UIManager::Open(UIFlag::ui_wedding);
    std::size_t songs = 0;
    Lifetime waiting; // It ends with this task, also when an error ends that.
    const std::set<std::string> names{SongName(SystemSetting::kFirstWeddingSong),
        SongName(SystemSetting::kSecondWeddingSong)}; // The table may name one song twice.
    // The lifetime is declared after the counter and so ends before it; a song that arrives late
    // cannot count into a variable that is gone.
    for (const std::string& name : names)
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Music, name, waiting([&songs] { ++songs; }));
    ModelAssetItem& scene =
        m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_StageWedding, SceneAssetHelp::MarrySceneName));
    m_loads.Start();
    while (!m_loads.IsDone() || songs < names.size()) {
        UIMessageMgr::ShowLoadingWnd(10 + 70 * scene.Progress(), true);
        co_await NextFrame();
    }
    // After LeaveFailedScene the wedding has been destroyed, so the task has to return at once and
    // touch no member.
    if (!scene.Prefab())
        co_return LeaveFailedScene();
    UIMessageMgr::ShowLoadingWnd(80, true);
    m_goStage = &Instantiate(*scene.Prefab());
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->BeginLoad({});
    co_await Until([this] { return std::ranges::all_of(m_characterList, &WeddingCharacter::IsDone); });
    UIMessageMgr::ShowLoadingWnd(90, true);
    const bool isComplete = co_await WeddingSiteTimeline::HaveAllLoaded(m_goStage);
    if (!isComplete)
        co_return LeaveFailedScene();
    SetUpStage();
    // The ring is not waited for. It attaches itself when it arrives, and the ceremony can go on
    // without it.
    LoadRing();
    MakePlates();
    // The course does not start here but in OnHideLoading, once FinishLoading is broadcast.
    UIMessageMgr::ShowLoadingWnd(100, true);
}

void WeddingSiteControl::SetUpStage()
{
    SceneObject& stage = *m_goStage;
    const auto find = [&stage](std::string_view name) { return Ref<SceneObject>(stage.Child(name)); };
    m_weddingCamera = find("WeddingCamera")->Get<Camera>();
    m_animEvent = find("AnimEvent")->Get<MarryAnimEvent>();
    m_animEvent->OnEventTigger = {this, &WeddingSiteControl::OnMarryEventTigger};
    m_sahuaAnimCtrl = find("SahuaCtrl")->Get<Animation>();
    m_sahuaAnimCtrlNv = find("SahuaCtrlNv")->Get<Animation>();
    m_petals = find("SahuaCtrl")->Child("Effect_Sahua");
    m_muShiTopTrans = find("Timeline2")->Child("Other/mushi/Bip001");
    Quovella::LightFollowCamera::InitStageLight(&stage, m_weddingCamera.Get());

    // The tracks of the course are named after what they switch, and its shots after their cameras.
    m_course = find("Timeline")->Get<TimelinePlayer>();
    // Binds each direct child under its own name, so renaming an object in the scene cuts it off
    // from its track.
    for (SceneObject* part : stage.Children())
        m_course->Bind(part->Name(), part);
    for (VirtualCamera* camera : stage.AllBelow<VirtualCamera>(Inactive::Include))
        m_course->BindShot(camera->Object().Name(), camera);
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->SetParent(*find("Timeline"));
    std::vector<WeddingSiteTimeline::Seat> seats;
    for (std::size_t seat = 0; seat < m_characterList.size(); ++seat) {
        // The second name has the sex in front: the same seat is known by girl_ or boy_ plus its
        // tag, depending on who sits there. The characters are passed as plain pointers and stay
        // owned by m_characterList.
        const std::string name(WeddingSiteTimeline::PlayerTagName[seat]);
        seats.push_back({name, {(m_characterList[seat]->IsGirl() ? "girl_" : "boy_") + name}, m_characterList[seat].get()});
    }
    for (const std::string_view name : {"Timeline1", "Timeline2", "Timeline3"})
        m_parts.emplace_back(*find(name)->Get<TimelinePlayer>(), seats);
    m_characterList.at(kBride)->SetRingObjActive(false); // She gets it from the groom.
}

void WeddingSiteControl::LoadRing()
{
    // A bride from the table of residents has no player data, so the loop has nothing to do and no
    // ring is loaded.
    const Shared<RoomPlayerData> bride = GetPlayerDataByPosition(kBride);
    for (const u32 id : bride ? bride->equipIdList : std::vector<u32>()) {
        const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(id);
        const Row<Item_t_equip> equip = Config_t_equip::Singleton().GetConfig(id);
        if (!item || !equip || item->f_Type2 != static_cast<u32>(ItemCloth_3rdType::Ring))
            continue;
        m_ringAsset = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Equip, equip->f_Model));
        // Returns with the first ring found. The callback may run long after this method, so it
        // looks the vows up anew and is bound to m_life, which ends before the stage is destroyed.
        return m_ringAsset->Load(m_life([this] {
            SceneObject* vows = m_goStage->Child("Timeline2");
            if (!m_ringAsset->Prefab() || !vows)
                return;
            m_ringObj = &Instantiate(*m_ringAsset->Prefab(), vows);
            m_ringObj->SetActive(false);
            vows->Get<TimelinePlayer>()->Bind("ring", m_ringObj.Get());
        }));
    }
}

void WeddingSiteControl::MakePlates()
{
    constexpr Vec3 kOverHead{0, 0.12f, 0};
    SceneObject* billboards = Quovella::QVUIRoot::Singleton().Billboard();
    m_weddingTopUIRoot = &SceneObject::Create("Wedding3D_UIRoot", billboards);
    m_weddingTopUIRoot->SetLayer(billboards->Layer());
    m_weddingTopUIRoot->Add<PlateSpacing>();
    const Shared<const Template> prefab = AppInterface::GetGUIModule().BillboardUI().PrefabWeddingTop();
    for (std::size_t seat = 0; prefab && seat < m_characterList.size(); ++seat) {
        const Shared<RoomPlayerData> player = GetPlayerDataByPosition(seat);
        if (!player)
            continue;
        SceneObject& plate = AddChild(*m_weddingTopUIRoot, *prefab);
        UIFollow3DPosition& follow = plate.Need<UIFollow3DPosition>();
        follow.targetTrans = m_characterList[seat]->BipHead();
        follow.targetCa = m_weddingCamera;
        follow.offsetPos = kOverHead;
        follow.isAutoScale = true;
        Named<UILabel>(plate, "Root/_@Label_Name").SetText(PlainText(player->roleName));
        plate.SetActive(true);
    }
}

// ---- The course

void WeddingSiteControl::OnHideLoading()
{
    // FinishLoading may come before SetUpStage has found the course, or again while it plays;
    // neither may start it.
    if (!m_course || m_course->IsPlaying())
        return;
    m_course->Play();
    AudioManager::PlayAudio(SongName(SystemSetting::kFirstWeddingSong), eAudioChannel::BGM);
}

void WeddingSiteControl::Update()
{
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->Update();
    if (!m_course || !m_course->IsPlaying())
        return;
    const auto playing = std::ranges::find_if(m_parts, &WeddingSiteTimeline::IsPlaying);
    if (playing != m_parts.end())
        playing->CheckFaces();
}

void WeddingSiteControl::OnMarryEventTigger(const std::string& eventName)
{
    using W = WeddingSiteControl;
    // The table is static and outlives a ceremony, so its functions hold no wedding and are given
    // the current one. Names it lacks are ignored.
    static const std::map<std::string_view, void (*)(W&)> effects{
        {"ChangeStepOne", [](W& wedding) { wedding.ShowCharacters(false); }},
        {"StepOneShowPlayer", [](W& wedding) { wedding.ShowCharacters(true); }},
        {"ChangeStepOnePos", [](W& wedding) { wedding.SeatGuestsAtAisle(); }},
        {"BeginSaHua1", [](W& wedding) { wedding.OpenSaHuaBtn(12); }},
        {"ChangeStepTwo", [](W& wedding) { wedding.BeginVows(); }},
        {"SetRingActive",
            [](W& wedding) {
                // The ring is missing if the bride wears none or it has not arrived yet.
                if (wedding.m_ringObj)
                    wedding.m_ringObj->SetActive(true);
                wedding.EachGuest([](WeddingCharacter& guest, int) { guest.EndIKLookAt(); });
            }},
        {"ShowMuShiAskXinLang", [](W& wedding) { wedding.AskPartner(true); }},
        {"OnXinLangShowYesIDo", [](W& wedding) { wedding.AnswerPriest(true); }},
        {"ShowMuShiAskXinNiang", [](W& wedding) { wedding.AskPartner(false); }},
        {"OnXinNiangShowYesIDo", [](W& wedding) { wedding.AnswerPriest(false); }},
        {"ShowMushiEnd",
            [](W& wedding) {
                wedding.ResetCoupleScale();
                Messenger::Broadcast(Events::OnShowMushiEndDialog);
            }},
        {"ChangeStepThree", [](W& wedding) { wedding.GoOutside(); }},
        {"ChangeXinlangScale",
            [](W& wedding) {
                wedding.ResetCoupleScale();
                wedding.m_weddingTopUIRoot->SetActive(false);
            }},
        {"PhotoGraph", [](W& wedding) { Messenger::Broadcast(Events::OnShowWeddingPhotoGraph, wedding.m_weddingCamera.Get()); }},
        {"MarryFinish", [](W&) { Messenger::Broadcast(Events::OnWeddingEnd); }},
    };
    if (const auto effect = effects.find(eventName); effect != effects.end())
        effect->second(*this);
}

void WeddingSiteControl::ShowCharacters(bool isShown)
{
    for (const Own<WeddingCharacter>& character : m_characterList) {
        character->Root().SetActive(isShown);
        if (isShown)
            character->ChangeBoyBoneScale();
    }
    m_weddingTopUIRoot->SetActive(isShown);
}

/// From now on each guest stays where he has been put, whatever the timeline has for him.
void WeddingSiteControl::SeatGuestsAtAisle()
{
    TimelinePlayer& walk = *Named(*m_goStage, "Timeline1").Get<TimelinePlayer>();
    // Unbinds the player tracks first; as long as the timeline held the guests, it would move them
    // away from their places.
    for (const Timeline::Track& track : walk.GetTimeline()->tracks)
        if (track.name.starts_with("player"))
            walk.Bind(track.name, nullptr);
    EachGuest([this](WeddingCharacter& guest, int index) {
        if (SceneObject* place = m_animEvent->StepOnePos(index))
            guest.SetParent(*place);
        // Girls and boys take clips from different objects. The random speed between 0.7 and 1
        // keeps the guests from moving in step.
        if (const Ref<Animation>& clips = guest.IsGirl() ? m_sahuaAnimCtrlNv : m_sahuaAnimCtrl)
            guest.PlayClipsOf(*clips, Random::Range(0.7f, 1.0f));
        guest.BeginIKLookAt(*m_characterList.at(kGroom));
    });
}

void WeddingSiteControl::BeginVows()
{
    SceneObject& vows = Named(*m_goStage, "Timeline2");
    // Moves everybody first and the guests once more after that, so a guest without a place of his
    // own still stands in this part of the stage.
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->SetParent(vows);
    EachGuest([this](WeddingCharacter& guest, int index) {
        if (SceneObject* place = m_animEvent->StepTwoPos(index))
            guest.SetParent(*place);
    });
    AudioManager::FadePlayBGMAudio(SongName(SystemSetting::kSecondWeddingSong));
    OpenSaHuaBtn(30);
}

void WeddingSiteControl::GoOutside()
{
    m_characterList.at(kBride)->SetRingObjActive(true);
    SceneObject& yard = Named(*m_goStage, "Timeline3");
    for (const Own<WeddingCharacter>& character : m_characterList)
        character->SetParent(yard);
    EachGuest([](WeddingCharacter& guest, int) { guest.StopClips(); }); // From now on the timeline has a part for them.
    // Enlarges the groom again if ShowMushiEnd has taken him back to normal size; for a girl the
    // call does nothing.
    for (const std::size_t seat : {kBride, kGroom})
        m_characterList.at(seat)->ChangeBoyBoneScale();
}

void WeddingSiteControl::ResetCoupleScale()
{
    for (const std::size_t seat : {kBride, kGroom})
        m_characterList.at(seat)->ResetBoneScale();
}

void WeddingSiteControl::AskPartner(bool isXinLang) const
{
    // The question names the one to be married: with true the groom is asked and the bride's name
    // is read out. If that seat has no player, nothing is asked.
    if (const Shared<RoomPlayerData> partner = GetPlayerDataByPosition(isXinLang ? kBride : kGroom))
        Messenger::Broadcast(Events::OnShowMushiAskDialog, partner->roleName, partner->sextype, isXinLang, m_weddingCamera.Get(),
            m_muShiTopTrans.Get());
}

void WeddingSiteControl::AnswerPriest(bool isXinLang) const
{
    const std::size_t seat = isXinLang ? kGroom : kBride;
    // The sex passed here follows the role, not the player's record, because the window chooses
    // the bubble by it. With two girls the groom's seat still gets the groom's bubble. IsSelf
    // gives the button to the one who answers.
    Messenger::Broadcast(Events::OnShowWeddingBtnYesIDo, isXinLang ? Sex_Type::Boy : Sex_Type::Girl, IsSelf(seat),
        m_weddingCamera.Get(), m_characterList.at(seat)->BipHead());
}

// ---- Petals

void WeddingSiteControl::OpenSaHuaBtn(i32 cdTime) const
{
    // The message goes out just if the local player sits in a guest's seat, so the couple and
    // seats 2 and 3 see no button.
    for (std::size_t seat = kFirstGuestSeat; seat < kSeatCount; ++seat)
        if (IsSelf(seat))
            Messenger::Broadcast(Events::OnShowWeddingBtnSaHua, cdTime);
}

void WeddingSiteControl::OnPlaySelfSaHua()
{
    for (std::size_t seat = kFirstNpc; seat < kSeatCount; ++seat)
        if (IsSelf(seat))
            PlayEffectSahua(seat);
}

void WeddingSiteControl::PlayEffectSahua(std::size_t seat)
{
    constexpr float kPetalsFall = 4;
    if (seat >= m_characterList.size() || !m_petals)
        return;
    m_characterList[seat]->Trigger("sahua");
    // Each throw gets its own copy, so a new one does not cut off petals that are still falling.
    // The window lets a click through after a pause of 1 second and petals last 4, so up to four
    // copies can exist at once.
    const Ref<SceneObject> petals(&Instantiate(*m_petals, &m_characterList[seat]->Root()));
    petals->SetActive(true);
    After(kPetalsFall, m_life([petals] { engine::Destroy(petals.Get()); }));
}

// ---- The end

void WeddingSiteControl::LeaveFailedScene()
{
    Modules::UI::TellKey("Stage_LoadFailed", Modules::UI::Tell::Tip);
    EndWedding();
}

void WeddingSiteControl::EndWedding()
{
    // EndWeddingSite runs Destroy and gives this object up, so no member may be used below. The
    // room is entered afterwards, when stage and characters are gone.
    AppInterface::GetWeddingSiteModule().EndWeddingSite();
    AppInterface::GetRoomModule().EnterRoom(Room::eRoomModel::MarryRoom, {.m_StageName = "HunLi_Waiting"});
}

void WeddingSiteControl::Destroy()
{
    // The task and the callbacks stop first, so that none of them meets a stage that is being
    // taken down. The parts go before the characters they refer to, and the loaded assets after
    // the objects made from them.
    m_life.End();
    m_parts.clear();
    m_characterList.clear();
    engine::Destroy(m_weddingTopUIRoot.Get());
    engine::Destroy(m_goStage.Get()); // With the ring.
    m_loads.Clear();
    AudioManager::Dispose();
    AppInterface::GetBGMModule().GetBGM().SetActive(true);
}

} // namespace WeddingSite
