// The clips, the costume animations and the face of Player.

#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/emotion/ClientEmotion.h"
#include "engine/base/Task.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"

namespace NewPlayer {

namespace {

constexpr float kDefaultSpeed = 1.5f;
constexpr int kExpressionShapes = 16; // The face's shapes after these belong to the pinched face.

// Each row ties a card type to the field that keeps its clip name. ResetAnimCards reads the rows
// by position, so they must stay in the order of its parameters. The types have a gap: 16 is
// followed by 19.
constexpr std::pair<int, std::string Player::*> kCardClips[] = {
    {12, &Player::m_animCard_Stand},
    {13, &Player::m_animCard_Idle},
    {14, &Player::m_animCard_Walk},
    {15, &Player::m_animCard_Run},
    {16, &Player::m_animCard_DanceStart},
    {19, &Player::m_animCard_EnterRoom},
};

} // namespace

// ---- Clips

AnimationState* Player::CharacterCrossAnim(std::string_view animName, float fadeLength)
{
    // With an empty name, no Animation or no such clip, nothing changes and the caller gets the
    // state that was current before.
    if (AnimationState* state = m_charAnim && !animName.empty() ? m_charAnim->State(animName) : nullptr) {
        m_charAnim->m_defaultClip = animName;
        m_charAnim->m_playsAutomatically = true;
        m_charAnim->CrossFade(animName, fadeLength > 0 ? fadeLength : Animation::kDefaultFade);
        m_currentAnim = state;
        // The expression is tied to the state of the clip just started, and a static face or a
        // switched-off emotion gets none.
        if (m_isUseEmotion && m_smrFace && !IsStaticFace)
            m_emotionCtrl.SetEmotionData(state, ClientEmotion::Singleton().GetEmotion(PlayerSex, animName));
    }
    return CurrentAnimState();
}

void Player::PlayCommonAnim(std::string_view animName)
{
    // The name is copied into the callback because the view may be gone by the time the clip is
    // ready.
    PrepareAnim(animName, m_life([this, name = std::string(animName)] { CharacterCrossAnim(name); }));
}

void Player::StopAnim()
{
    ForgetClips();
    if (!m_charAnim)
        return;
    m_charAnim->Stop();
    m_charAnim->Play(AnimationDefine::idle);
}

bool Player::IsAnimPlay(std::string_view name) const { return m_charAnim && m_charAnim->IsPlaying(name); }

void Player::ResetAnimCards(u16 stand, u16 idle, u16 walk, u16 run, u16 danceStart, u16 enterRoom)
{
    const u16 indices[] = {stand, idle, walk, run, danceStart, enterRoom};
    // The position pairs index with type, so enterRoom, the sixth value, goes to type 19.
    for (std::size_t i = 0; i < std::size(kCardClips); ++i)
        ResetAnimCard(kCardClips[i].first, indices[i]);
}

void Player::ResetAnimCard(int type, u16 index)
{
    // A type that the table lacks changes nothing.
    for (const auto& [cardType, clip] : kCardClips)
        if (cardType == type)
            this->*clip = Config_t_animation_card::Singleton().GetAnimOfCard(type, index, static_cast<Sex_Type>(PlayerSex));
}

// ---- The face

void Player::SetIsUseCharacterEmotion(bool isUsed)
{
    m_isUseEmotion = isUsed;
    // The shapes are zeroed on switching on as well as off, so no half-finished expression stays
    // on the face.
    CleaAllEmotionState();
}

MeshRenderer* Player::FaceRenderer() const { return m_smrFace.Get(); }

void Player::SetSmrFace(MeshRenderer* smr, bool isStatic)
{
    m_smrFace = smr;
    IsStaticFace = isStatic;
    m_emotionCtrl.SetFaceState(isStatic);
}

void Player::SetEmotionState(int index, float value)
{
    // The index is checked against the mesh's own shapes, so a caller may pass more than it has:
    // on a mesh with 10 shapes, 10 to 15 are ignored.
    if (!IsStaticFace && m_smrFace && m_smrFace->GetMesh() && index >= 0 &&
        index < std::ssize(m_smrFace->GetMesh()->BlendShapes()))
        m_smrFace->SetBlendShapeWeight(index, value);
}

void Player::CleaAllEmotionState()
{
    // Shapes from 16 up keep their weights, or clearing an expression would undo the pinched face.
    for (int index = 0; index < kExpressionShapes; ++index)
        SetEmotionState(index, 0);
}

// ---- The animations that costumes bring

void Player::ChangeCostumesAnimType(u32 itemID, bool isPuton)
{
    for (const eCostumesAnimType type : m_costumeAnims.Change(itemID, isPuton)) {
        // An entrance that is still running belongs to the costume being taken off, so it ends
        // before the change is announced.
        if (type == eCostumesAnimType::CostumeAnim_Enter && !isPuton)
            StopEnterCostumesAnim();
        OnCostumeAnimChanged(type, isPuton);
    }
}

u32 Player::GetUsingCostumesAnimID(eCostumesAnimType animType) const
{
    const CostumesAnimData* used = m_costumeAnims.Used(animType);
    return used ? used->CostumeID : 0;
}

std::string Player::GetUsingCostumesAnimName(eCostumesAnimType animType, std::string_view originName) const
{
    const CostumesAnimData* used = m_costumeAnims.Used(animType);
    // With costume 1203 in use, "sc" becomes "fs_1203_sc"; with none it stays "sc".
    return used ? Format("fs_{0}_{1}", used->CostumeID, originName) : std::string(originName);
}

float Player::CurrentAnimMoveSpeed() const
{
    const CostumesAnimData* used = m_costumeAnims.Used(eCostumesAnimType::CostumeAnim_Move);
    // A costume's positive speed counts as it is, without the ratio. Otherwise a ratio of 0.8
    // gives 1.5 * 0.8 = 1.2.
    return used && used->MoveSpeed > 0 ? used->MoveSpeed : kDefaultSpeed * m_defaultSpeedRatio;
}

std::string Player::CurrentEnterAnimEffectName() const
{
    const CostumesAnimData* used = m_costumeAnims.Used(eCostumesAnimType::CostumeAnim_Enter);
    return used ? used->EnterEffectName : std::string();
}

void Player::PlayEnterCostumesAnim()
{
    if (!gameObject || !IsUsingCostumesAnim(eCostumesAnimType::CostumeAnim_Enter))
        return;
    ForgetClips();
    SetPlayingEnterEffect(true);
    // The clean-up is registered before Enter is started, so it is in place however early the
    // entrance ends.
    m_entrance.AtEnd([this] {
        m_enterEffect.Clear();
        SetPlayingEnterEffect(false);
        EndOnceAnim();
    });
    m_entrance.Run(Enter());
}

Task<> Player::Enter()
{
    const std::string clip = GetUsingCostumesAnimName(eCostumesAnimType::CostumeAnim_Enter, "sc");
    PrepareAnim(clip);
    // A costume without an effect has nothing to wait for, so its effect counts as ended from the
    // start.
    bool hasEffectEnded = CurrentEnterAnimEffectName().empty();
    if (!hasEffectEnded) {
        m_enterEffect.Show(EffectAssetHelp::Subfolder_Cloth, CurrentEnterAnimEffectName(), *gameObject,
            {.m_onShown = m_entrance([&] { hasEffectEnded = true; })});
        // The effect stays hidden while clip and effect load; Restart below begins it together
        // with the clip.
        m_enterEffect.Hide();
    }
    co_await Until([&] { return hasEffectEnded && m_clips.HasEnded(clip); });
    // A load can end without giving a clip. The entrance is then skipped and goes straight to its
    // stop.
    if (m_charAnim && m_charAnim->State(clip)) {
        m_enterEffect.Restart();
        PlayEntrance(clip);
        co_await Until([this] { return !IsInOnceAnim(); });
    }
    StopEnterCostumesAnim();
}

void Player::SetPlayingEnterEffect(bool isPlaying)
{
    // The flag is set first because SwitchOptimize makes the cloths follow the wearer's flags.
    IsPlayingEnterEffect = isPlaying;
    for (const auto& [slot, part] : CurrentCostumeDic())
        if (part->CostumeType == eCostumeType::Cloth)
            part->SwitchOptimize();
}

} // namespace NewPlayer
