/*
 * Drives one dancer on the stage, from loading its model to gliding it between places. InitModel
 * builds either a baby or a player, and m_figure gives both the same access to model and
 * animation. Once the body stands, the matching load handler sets up the name plate, where there
 * is one, and only then runs the caller's callback. Update steps the model first, then the choice
 * of clips, then the face. Destroy gives back clips and plates before it destroys the model.
 */
#include "client/dance/dancers/DancerController.h"

#include "client/config/TableText.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/emotion/DanceEmotionController.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_Baby.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/pets/babies/BabyDancer.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "client/ui/plates/PlateSpacing.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/sound/Sound.h"

namespace Dance {

namespace {

// Lets a Player be driven through the dancer interface without owning it. The body is fixed at
// construction, so Body answers even before there is a model. The Play methods test only ModelObj,
// which is enough for a missing avatar too, since it returns null for one.
class AvatarDancer : public IDancerController {
public:
    explicit AvatarDancer(NewPlayer::Player& avatar)
        : m_avatar(&avatar), m_body(avatar.IsGirl() ? DanceBody::Female : DanceBody::Male)
    {}

    DanceBody Body() const override { return m_body; }
    SceneObject* ModelObj() const override { return m_avatar ? m_avatar->ModelObj() : nullptr; }
    Animation* ModelAnim() const override { return m_avatar ? m_avatar->CharacterAim() : nullptr; }
    void LoadShadow() override
    {
        if (ModelObj())
            m_avatar->LoadShadow();
    }
    void PlayDanceAnim(const Shared<const DanceAnim::DanceAnimData>& animConfig, float animTime, float bpm,
        Behavior::IDanceAnimController& animCtrl) override
    {
        if (ModelObj())
            m_avatar->PlayDanceAnim(animConfig, animTime, bpm, &animCtrl);
    }
    void PlayDanceIdleAnim() override
    {
        if (ModelObj())
            m_avatar->PlayDanceIdleAnim();
    }
    void PlayDanceMissAnim(Behavior::IDanceAnimController& animCtrl) override
    {
        if (ModelObj())
            m_avatar->PlayDanceMissAnim(&animCtrl);
    }
    void PlayIntervalAnim(std::string_view name, float intervalTime) override
    {
        if (ModelObj())
            m_avatar->PlayIntervalAnim(name, intervalTime);
    }

private:
    const Ref<NewPlayer::Player> m_avatar;
    const DanceBody m_body;
};

/// What a baby does when its player would play the other clip.
std::string_view BabyClipFor(std::string_view animName)
{
    // A name that is not in the table gives an empty clip. Child_xuanmei stands for itself, so a
    // caller may name that baby clip directly.
    constexpr std::pair<std::string_view, std::string_view> kClips[] = {
        {AnimationDefine::xm_victory, AnimationDefine::Child_shengli}, {AnimationDefine::defeated, AnimationDefine::Child_shibai},
        {AnimationDefine::Child_xuanmei, AnimationDefine::Child_xuanmei},
        {AnimationDefine::congratulate, AnimationDefine::Child_zhuhe}};
    const auto found = std::ranges::find(kClips, animName, &std::pair<std::string_view, std::string_view>::first);
    return found == std::end(kClips) ? "" : found->second;
}

} // namespace

Own<IDancerController> AsDancer(NewPlayer::Player& avatar) { return New<AvatarDancer>(avatar); }

// Both names are in the table of BabyClipFor, so a baby has its own answer to either result.
std::string_view SoloResultClip(bool hasWon) { return hasWon ? AnimationDefine::xm_victory : AnimationDefine::congratulate; }

// Even places take the clip ending in L and odd ones that ending in R. Dancers 2 and 3 thus make a
// couple, 2 with L and 3 with R.
std::string_view CoupleResultClip(bool hasWon, std::size_t index)
{
    if (hasWon)
        return index % 2 == 0 ? "qinglv_shengli_L" : "qinglv_shengli_R";
    return index % 2 == 0 ? "qinglv_shibai_L" : "qinglv_shibai_R";
}

DancerController::DancerController(Shared<RoomPlayerData> data) : playerData(std::move(data)) {}

DancerController::DancerController(Shared<RoomPlayerData> data, std::string modeRes)
    : playerData(std::move(data)), m_modeResName(std::move(modeRes))
{}

DancerController::~DancerController() { Destroy(); }

u32 DancerController::RoleId() const { return playerData->roleId; }
// Id 0 does not count as the local player, even while ClientPlayer's own id is 0 as well.
bool DancerController::IsLocal() const { return RoleId() != 0 && RoleId() == ClientPlayer::Singleton().RoleID(); }

/// The table of partners holds pairs of rows, the boy's first. A dancer whose row is missing keeps the default look.
void DancerController::DressAsPartner(u32 draw)
{
    const Config_t_dance_partner& partners = Config_t_dance_partner::Singleton();
    // The number of pairs comes from the last row's index, which takes the rows as numbered from
    // 1. With a last index of 10 and a draw of 7, the pair is 7 % 5 + 1 = 3, so a boy gets row 5
    // and a girl row 6. The max keeps the divisor above 0 when the table is empty or has a single
    // row.
    const u32 last = partners.Array.empty() ? 0 : partners.Array.back().f_Index, pair = draw % std::max(last / 2, 1u) + 1;
    const Row<Item_t_dance_partner> row = partners.GetConfig(2 * pair - (playerData->sextype == Sex_Type::Boy));
    // Clothes and face are written into playerData, so this has to run before InitModel, which
    // reads both when it starts the load.
    playerData->equipIdList = row ? TableText::ParseUIntArray(row->f_Fashion) : std::vector<u32>();
    if (const Row<Item_t_default_fashion> look = Config_t_default_fashion::Singleton().GetConfig(playerData->modelIndex))
        playerData->DataPinchFace = {.PinchData = TableText::ParseDic(look->f_PinchFace)};
}

// ---- Loading

void DancerController::InitModel(const std::vector<std::string>& dancerAnimList, Callback<> callback, bool canBabyDance)
{
    m_loadCallback = std::move(callback);
    // The flag decides which of player and m_baby is built. The other methods here test those
    // pointers, not the flag.
    IsBabyModel = canBabyDance && playerData->IsBabyView();
    if (IsBabyModel)
        return LoadBaby();
    const RoomPlayerData& data = *playerData;
    player = m_modeResName.empty() ? New<NewPlayer::Player>(data.modelIndex, dancerAnimList)
                                   : New<NewPlayer::Player>(m_modeResName, static_cast<u8>(data.sextype), dancerAnimList, true);
    m_figure = AsDancer(*player);
    player->RoleId = data.roleId;
    player->IsOpenOptimize = ClientSetting::Singleton().IsOpenClothOptimize();
    player->ResetAnimCards(data.m_nAnimCardIndexStand, data.m_nAnimCardIndexIdle, data.m_nAnimCardIndexWalk,
        data.m_nAnimCardIndexRun, data.m_nAnimCardIndexDanceStart, data.m_nAnimCardIndexEnterRoom);
    // The local player's face and dyes come from the room's own data, not from the record this
    // dancer was given. Outfit makes the same distinction for the clothes.
    const Shared<RoomPlayerData> looks = IsLocal() ? ClientRoom::Singleton().GetSelfRoomData() : playerData;
    player->BeginLoad({this, &DancerController::OnLoadPlayerFinished}, looks->DataPinchFace,
        NewPlayer::DiscolorCustomData::Of(Outfit(), looks->equipDiscolors), true, nullptr);
}

void DancerController::LoadBaby()
{
    const RoomBaby& carried = *playerData->roomBaby;
    m_baby = New<Baby>(carried.m_nModelID, playerData->roleId);
    m_baby->IsOpenOptimize = ClientSetting::Singleton().IsOpenClothOptimize();
    m_figure = AsDancer(*m_baby);
    // The list is copied, so that taking out the mounts leaves the room's record as it is.
    std::vector<u32> clothes = carried.m_listCothType;
    std::erase_if(clothes, IsMount);
    m_baby->BeginLoad(clothes, {this, &DancerController::OnLoadBabyFinished});
}

void DancerController::OnLoadBabyFinished()
{
    Camera& camera = Quovella::QVDanceRoot::Singleton().MainCamera();
    // The plate hangs on the head bone, so it can be set up only now that the body has loaded.
    m_babyTopUI = &AppInterface::GetGUIModule().BillboardUI().GetBabyTopUI(m_baby->GetHeadTopBone(), &camera);
    m_babyTopUI->Show(playerData->roomBaby->m_strName, m_baby->BabySex());
    m_babyTopUI->UsingBabyView(true, playerData->roleName);
    m_loadCallback();
}

Shared<ClientSpiritData> DancerController::Spirit() const
{
    return IsLocal() ? CarriedSpirit::Data() : playerData->leadingSpirit;
}

std::vector<u32> DancerController::Outfit() const
{
    std::vector<u32> items = IsLocal() ? ClientClothGroups::Singleton().GetCurrentEquipedClothByID() : playerData->equipIdList;
    std::erase_if(items, IsMount); // Nobody dances on a mount.
    const Shared<ClientSpiritData> spirit = Spirit();
    // A spirit whose used skill is Zoarium adds its own clothes for the dancer's sex, behind the
    // worn ones. This asks player, which is why InitModel creates the player before it calls for
    // the outfit.
    if (spirit && spirit->configData && spirit->GetUsedSkillType() == eSpiritSkillType::Zoarium)
        for (const u32 itemId : player->IsGirl() ? spirit->configData->ClothArrayF() : spirit->configData->ClothArrayM())
            items.push_back(itemId);
    return items;
}

void DancerController::OnLoadPlayerFinished()
{
    // A dancer without a name gets no plate, so code that uses m_playerTopUI has to allow for
    // null.
    if (!playerData->roleName.empty())
        ShowPlate();
    if (const Shared<ClientSpiritData> spirit = Spirit(); spirit && spirit->IsUseSkillByType(eSpiritSkillType::Illusion))
        player->SpiritBeginIllusion();
    player->Nav()->SetEnabled(false); // A stage has no walkable mesh.
    if (player->PinchFace)
        player->PinchFace->IsOnNavMesh = false;
    m_loadCallback();
}

void DancerController::ShowPlate()
{
    const RoomPlayerData& data = *playerData;
    Camera& camera = Quovella::QVDanceRoot::Singleton().MainCamera();
    m_playerTopUI = &AppInterface::GetGUIModule().BillboardUI().GetCharacterTopUI(BoneHead(), &camera);
    m_playerTopUI->Show({data.roleId, static_cast<u8>(data.sextype), data.roleName, data.roleLevel, data.vipLevel, data.isHideVip,
        data.danceGroupId, data.danceGroupName, data.titleId});
}

// A baby has no steps in between, so its progress jumps from 0 to 1. With neither model, as before
// InitModel, this returns 1 and IsDone returns true, so both tell something about loading only
// after that call.
float DancerController::Progress() const { return m_baby ? (IsDone() ? 1.0f : 0.0f) : player ? player->Progress() : 1; }

bool DancerController::IsDone() const { return m_baby ? m_baby->IsDone() : !player || player->IsDone(); }

// This can run twice, once by hand and again from the destructor. The exchange clears each plate
// pointer, so a plate is given back only once.
void DancerController::Destroy()
{
    m_life.End();
    m_move.End();
    // The clip controller takes its clips and props off the figure, so it has to go while the
    // model is still there.
    if (playerDanceCtrl)
        playerDanceCtrl->Dispose();
    if (m_playerTopUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleCharacterUI(std::exchange(m_playerTopUI, nullptr));
    if (m_babyTopUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleBabyUI(std::exchange(m_babyTopUI, nullptr));
    if (player)
        player->Destroy();
    if (m_baby)
        m_baby->Destroy();
}

// ---- Dancing

void DancerController::Update()
{
    // A baby is stepped from the start, but a player only once its model stands. ModelTrans is
    // also null when there is no player, so the test covers that pointer as well.
    if (m_baby) {
        m_baby->Update();
        m_baby->LateUpdate();
    } else if (ModelTrans()) {
        player->Update();
    }
    if (playerDanceCtrl)
        playerDanceCtrl->UpdateState();
    if (m_emotions && ModelTrans())
        m_emotions->Update();
}

void DancerController::CreateCharacterEmotionCtrl(const Shared<const DanceEmotionConfig>& track)
{
    // Returning here leaves m_emotions null, which Update and SetIsUseDanceEmotion take as a face
    // without song expressions. A baby dancer has no player and ends here too.
    if (!track || !player || !DanceEmotionController::Suits(*player))
        return;
    m_emotions = std::make_unique<DanceEmotionController>();
    // The face gets the source of the BGM channel, the one on which DanceSong::Play starts the
    // song.
    m_emotions->Init(*player, AudioManager::GetAudioSource(eAudioChannel::BGM).Get());
    m_emotions->BeginEmotion(track);
}

void DancerController::SetIsUseDanceEmotion(bool isUse)
{
    // The sense turns round here: using the song's expressions means switching the character's own
    // ones off. Since m_emotions is made only for a player, player needs no test of its own.
    if (m_emotions)
        player->SetIsUseCharacterEmotion(!isUse);
}

void DancerController::BeginDance()
{
    const ICoreGame* round = AppInterface::GetDanceModule().DanceLogic();
    // Without a round there is nothing to cover the dancers, so the plates show.
    const bool isPlateSeen = !round || !round->AreDancersCovered();
    if (m_babyTopUI)
        m_babyTopUI->Object().SetActive(isPlateSeen);
    if (m_playerTopUI) {
        m_playerTopUI->Object().SetTag(
            std::string(Modules::UI::PlateSpacing::kDancer)); // Titles would draw the eye from the notes.
        m_playerTopUI->Object().SetActive(isPlateSeen);
    }
    if (playerDanceCtrl)
        playerDanceCtrl->BeginDance();
}

void DancerController::SuspendToDanceMiss()
{
    // Further misses are dropped while the player is still in the miss state, so the clip does not
    // start over with each one. A baby has no player, so the call does nothing for it.
    if (player && playerDanceCtrl && player->CurrentState() != eCharState::DanceMiss)
        playerDanceCtrl->SuspendToDanceMiss();
}

void DancerController::PlayDanceOnceAnim(std::string_view animName)
{
    // When a baby has no clip for the name, the second branch is tried, but player is null for a
    // baby and nothing plays.
    if (const std::string_view clip = m_baby ? BabyClipFor(animName) : ""; !clip.empty())
        m_baby->PlayOnceAnim(clip);
    else if (player && ModelTrans())
        player->PlayDanceOnceAnim(animName);
}

void DancerController::PlayModelLoopAnim(std::string_view animName, float holdTime)
{
    if (player && ModelTrans())
        player->PlayLoopAnim(animName, holdTime);
}

void DancerController::ChangeTopUICamera(Camera& targetCa)
{
    if (m_playerTopUI)
        m_playerTopUI->FollowPos().targetCa = &targetCa;
}

void DancerController::SwitchOptimize(bool isOpen)
{
    if (player)
        player->SwitchOptimize(isOpen);
    if (m_playerTopUI)
        m_playerTopUI->SwithOptimize(isOpen);
    if (m_baby)
        m_baby->SwitchOptimize(isOpen);
}

// ---- The model and its place

SceneObject* DancerController::ModelTrans() const { return m_figure ? m_figure->ModelObj() : nullptr; }
Animation* DancerController::ModelAnim() const { return m_figure ? m_figure->ModelAnim() : nullptr; }
SceneObject* DancerController::BoneFoot() const
{
    // The model is tested first because both branches dereference their pointer. A model implies
    // that m_baby or player is set.
    return !ModelTrans() ? nullptr : m_baby ? &m_baby->FootTrans() : &player->FootTrans();
}

SceneObject* DancerController::BoneRoot() const
{
    return m_baby ? m_baby->GetBone("Bip001") : player ? player->Bip001() : nullptr;
}

SceneObject* DancerController::BoneHead() const
{
    return m_baby ? m_baby->GetHeadTopBone() : player ? player->BipHead() : nullptr;
}
// Before the model stands, this is the planned place. Afterwards it is the model's real position,
// which differs from Place during a glide and includes the shoe height and any sinking.
Vec3 DancerController::LocalPosition() const { return ModelTrans() ? ModelTrans()->LocalPosition() : m_place; }

void DancerController::Stand(const Vec3& position)
{
    // The given height is ignored. A foot offset of 0.1 and a depth of 5 put the model at -4.9; a
    // baby has no offset and would stand at -5.
    if (SceneObject* model = ModelTrans())
        model->SetLocalPosition({position.x, (player ? player->GetFootOffset() : 0) - m_depth, position.z});
}

void DancerController::SetLocalPosition(const Vec3& position)
{
    // The glide has to end first, or its next frame would move the dancer off the new place again.
    // The place is kept even without a model, so LocalPosition can already answer with it.
    m_move.End();
    m_place = {position.x, 0, position.z};
    Stand(m_place);
}

void DancerController::Sink(float depth)
{
    m_depth = depth;
    // Standing on the same spot again applies the depth at once. Depths do not add up, because
    // Stand works out the height afresh: Sink(5) and then Sink(2) leave the dancer 2 below. A
    // glide under way carries on at the new depth.
    Stand(LocalPosition());
}

void DancerController::MoveToNewPos(const Vec3& newPos)
{
    const Vec3 place{newPos.x, 0, newPos.z};
    // Asking for the same goal again does not restart a glide that is on its way there. The new
    // goal is stored before Glide starts, since Glide reads it from m_place. Heights were dropped
    // above, so places that differ only in height count as equal.
    if (std::exchange(m_place, place) == place)
        return;
    m_move.End();
    m_move.Run(Glide(LocalPosition()));
}

Task<> DancerController::Glide(Vec3 from)
{
    constexpr int kFrames = 15;
    constexpr float kStep = 0.066f; // of the whole way
    // The steps count frames, not seconds, so the glide lasts a quarter of a second at 60 frames
    // per second and twice that at 30. Fifteen steps of 0.066 cover 0.99 of the way: over 3 units
    // the first frame reaches 0.198 and the last 2.97. The Stand after the loop closes the rest.
    for (int frame = 1; frame <= kFrames; ++frame) {
        Stand(glm::mix(from, m_place, kStep * static_cast<float>(frame)));
        co_await NextFrame();
    }
    Stand(m_place);
}

} // namespace Dance
