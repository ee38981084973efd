/*
 * Turns a Player into a puppet for the ceremony. The constructor makes an empty root and sets
 * aside shape and clothes; BeginLoad hands these over and hangs the loaded body below the root.
 * Update then finishes what depends on late clothes and moves the face. The clip methods borrow
 * animations from objects of the scene: PlayClipsOf sets a loop, Trigger interrupts it and
 * StopClips ends it, with m_loopedClip telling whether there is one.
 */
#include "client/social/wedding/ceremony/WeddingCharacter.h"

#include "client/config/items/ItemTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/emotion/ClientEmotion.h"
#include "client/figures/states/ik/IKActionPatch.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/room/RoomPlayerData.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Loop.h"

namespace WeddingSite {

WeddingCharacter::WeddingCharacter(u32 modelIndex, const std::vector<u32>& clothList, Quovella::QVPinchFace::Data dataPinchFace,
    const OrderedMap<u32, ItemDiscolor>& dyes)
    : Player(modelIndex, {}), m_root(&SceneObject::Create("WeddingCharacter")), m_shape(std::move(dataPinchFace))
{
    DropState();
    SetIsUseCharacterEmotion(false); // The ceremony moves the face.
    std::vector<u32> worn = clothList;
    std::erase_if(worn, IsMount);
    m_needPutOnItems = NewPlayer::DiscolorCustomData::Of(worn, dyes);
}

WeddingCharacter::WeddingCharacter(const RoomPlayerData& player)
    : WeddingCharacter(player.modelIndex, ClientClothGroups::AppendDefaultClothGroup(player.equipIdList, player.modelIndex),
          player.DataPinchFace, player.equipDiscolors)
{}

WeddingCharacter::~WeddingCharacter()
{
    // The body goes first, then the root, which this class has created itself and so has to
    // destroy.
    Destroy();
    engine::Destroy(m_root.Get());
}

void WeddingCharacter::BeginLoad(Callback<> callback)
{
    const auto place = [this, callback] {
        gameObject->SetParent(m_root.Get(), Keep::Local);
        // The layer is set after the body has been attached, so that it reaches the body's parts
        // as well.
        m_root->SetLayerOfTree(static_cast<int>(CameraLayer::Character));
        PinchFace->IsOnNavMesh = false;
        callback();
    };
    // Shape and clothes are moved out, so a character can be loaded just once. m_life keeps the
    // callback from running on a character that is gone.
    Player::BeginLoad(m_life(place), std::move(m_shape), std::move(m_needPutOnItems), false, nullptr);
}

void WeddingCharacter::Update()
{
    if (!IsLoadComplete() || !gameObject)
        return;
    // This step waits for the clothes and the shape, and runs once per character.
    if (!m_isOnGround && IsDone() && PinchFace && PinchFace->IsInited) {
        PinchFace->LetFootCloseGround(false);
        m_isOnGround = true;
    }
    if (!m_isShowRing) // The ring may have arrived late.
        ChangeOneCostumeActive(ItemCloth_3rdType::Ring, false);
    if (m_root->IsActive())
        m_face.Update();
}

void WeddingCharacter::SetParent(SceneObject& parent)
{
    m_root->SetParent(&parent, Keep::Local);
    m_root->SetLocalPosition(Vec3(0));
    m_root->SetLocalAngles(Vec3(0));
}

void WeddingCharacter::SetRingObjActive(bool active)
{
    m_isShowRing = active;
    ChangeOneCostumeActive(ItemCloth_3rdType::Ring, active);
}

// ---- The face

void WeddingCharacter::BeginPlayAnim(std::string_view animName)
{
    m_face.SetAnimatorEmotionData(animName.empty() ? nullptr : ClientEmotion::Singleton().GetEmotion(PlayerSex, animName));
}

void WeddingCharacter::UpdateAnimatorEmotion(float time) { m_face.UpdateFaceEmotionByTime(time); }

void WeddingCharacter::SetSmrFace(MeshRenderer* smr, bool isStatic)
{
    Player::SetSmrFace(smr, isStatic);
    m_face.SetFaceState(isStatic);
}

// ---- The body

void WeddingCharacter::BeginIKLookAt(WeddingCharacter& target)
{
    if (gameObject && target.gameObject)
        gameObject->Need<Dance::Behavior::IKCharacterLookAt>().BeginLookAt(target.gameObject.Get());
}

void WeddingCharacter::EndIKLookAt()
{
    if (auto* look = gameObject ? gameObject->Get<Dance::Behavior::IKCharacterLookAt>() : nullptr)
        look->EndLookAt();
}

void WeddingCharacter::ChangeBoyBoneScale()
{
    constexpr float kLarger = 1.06f;
    // Sets the scale instead of multiplying it, so calling this twice still gives 1.06.
    if (SceneObject* bip = IsGirl() ? nullptr : Bip001())
        bip->SetLocalScale(Vec3(kLarger));
}

void WeddingCharacter::ResetBoneScale()
{
    if (SceneObject* bip = Bip001())
        bip->SetLocalScale(Vec3(1));
}

void WeddingCharacter::PlayClipsOf(const Animation& controller, float speed)
{
    Animation* player = CharacterAim();
    if (!player || controller.States().empty())
        return;
    // Clips are added under the names of their states, and Trigger looks them up by those names.
    for (const Own<AnimationState>& state : controller.States())
        if (state->Clip())
            player->AddClip(state->Clip(), state->Name());
    m_loopedClip = controller.States().front()->Name();
    if (AnimationState* looped = player->State(m_loopedClip)) {
        looped->m_speed = speed;
        player->Play(m_loopedClip);
    }
}

void WeddingCharacter::Trigger(std::string_view clip)
{
    Animation* player = CharacterAim();
    AnimationState* once = player ? player->State(clip) : nullptr;
    // Without a loop there is nothing to return to, so Trigger does nothing before PlayClipsOf or
    // after StopClips.
    if (!once || m_loopedClip.empty())
        return;
    const Callback<> resume{this, &WeddingCharacter::ResumeLoop};
    Cancel(resume); // A clip that is still playing starts anew.
    once->m_time = 0;
    player->CrossFade(clip, kFade);
    // The loop fades in while the clip ends: one of 2 seconds is left at 1.8, and the fade of 0.2
    // fills the rest.
    After(once->Length() - kFade, resume);
}

void WeddingCharacter::ResumeLoop()
{
    if (CharacterAim() && !m_loopedClip.empty())
        CharacterAim()->CrossFade(m_loopedClip, kFade);
}

void WeddingCharacter::StopClips()
{
    // The empty name also stops a ResumeLoop that is still waiting from starting the loop again.
    m_loopedClip.clear();
    if (CharacterAim())
        CharacterAim()->Stop();
}

} // namespace WeddingSite
