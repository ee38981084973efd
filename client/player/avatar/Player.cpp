/*
 * Loads an avatar's model and clips, builds the body once all of them have reported, then dresses
 * and animates it. BeginLoad starts the loads, and OnLoadComplete counts them down, makes
 * gameObject and calls the owner back. Later clips go through PrepareAnim, which adds them to the
 * body when they arrive. Most methods do nothing while there is no body.
 */
#include "client/player/avatar/Player.h"

#include <algorithm>

#include "client/config/SexType.h"
#include "client/config/items/CostumeTables.h"
#include "engine/base/Text.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"

namespace NewPlayer {

void CharacterStateController::Update()
{
    const Animation* clips = m_player.CharacterAim();
    // When the idle clip is not on the body, the cross-fade changes nothing and is simply asked
    // for again at the next step.
    if (clips && clips->IsEnabled() && !clips->IsPlaying())
        m_player.CharacterCrossAnim(Player::kIdleClip);
}

Player::Player(u32 modelIndex, const std::vector<std::string>& animations)
    : m_fashion(Config_t_default_fashion::Singleton().GetConfig(modelIndex))
{
    // Leaving here keeps mDefaultModelAsset empty, which is what IsFailed looks for; NewClip below
    // would also read the missing row.
    if (!m_fashion) {
        Log::Error("the default fashion has no model {0}: there will be no avatar", modelIndex);
        return;
    }
    mDefaultModelAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Char, m_fashion->f_Model);
    for (const std::string& name : animations)
        NewClip(name);
}

Player::~Player() { Destroy(); }

// ---- Loading

void Player::BeginLoad(Callback<> callback, Quovella::QVPinchFace::Data dataPinchFace, std::vector<u32> putOnItems,
                       bool /*addCollider*/, Shared<ClientSpiritData> /*curLeadingSpirit*/)
{
    if (IsFailed())
        return;
    mLoadCallback = std::move(callback);
    m_dataPinchFace = std::move(dataPinchFace);
    mNeedPutOnItems = std::move(putOnItems);
    // The model's own load is counted first. With two clips that finish at once the count goes 1,
    // 2, 1, 2, 1, so it cannot reach 0 before the model has reported.
    m_awaitedLoads = 1;
    for (const auto& [name, clip] : mAnimationAssets) {
        ++m_awaitedLoads;
        clip->Load({this, &Player::OnLoadComplete});
    }
    mDefaultModelAsset->Load({this, &Player::OnLoadComplete});
}

bool Player::IsFailed() const { return !mDefaultModelAsset || mDefaultModelAsset->IsFailed(); }

void Player::OnLoadComplete()
{
    // Failed clips count down too and are skipped by AddClip; only a failed model stops the body
    // from being made.
    if (--m_awaitedLoads > 0 || IsFailed())
        return;
    gameObject = &Instantiate(*mDefaultModelAsset->Prefab());
    PinchFace = &gameObject->Add<Quovella::QVPinchFace>();
    PinchFace->SrcData = m_dataPinchFace;
    for (const auto& [name, clip] : mAnimationAssets)
        AddClip(*clip);
    if (mNeedPutOnItems.empty())
        PutOffAllCostume();
    else
        ChangeAllCostume(mNeedPutOnItems);
    stateController = std::make_unique<CharacterStateController>(*this);
    mLoadCallback();
    m_isLoadComplete = static_cast<bool>(gameObject); // the callback may have ended it
}

// ---- Items

void Player::ChangeAllCostume(const std::vector<u32>& tagetClothes)
{
    if (!gameObject)
        return;
    // Walks down from the body with a stack. A piece whose tag is a number is switched as a whole
    // and not searched further; others are only passed through to their children. For {101} a
    // piece tagged "101" is shown and one tagged "102" hidden.
    std::vector<SceneObject*> pieces = gameObject->Children();
    while (!pieces.empty()) {
        SceneObject& piece = *pieces.back();
        pieces.pop_back();
        if (const std::optional<u32> item = Parse<u32>(piece.Tag()))
            piece.SetActive(std::ranges::count(tagetClothes, *item) > 0);
        else
            std::ranges::copy(piece.Children(), std::back_inserter(pieces));
    }
}

void Player::PutOffAllCostume()
{
    const Item_t_default_fashion& own = *m_fashion;
    ChangeAllCostume({own.f_Hair, own.f_Clothes, own.f_Trousers, own.f_Shoes, own.f_face, own.f_Hands});
}

// ---- Clips

Animation* Player::CharacterAim() const { return gameObject ? gameObject->Get<Animation>() : nullptr; }

AnimAssetItem& Player::NewClip(std::string_view animName)
{
    const bool isGirl = m_fashion->f_Gender == Sex_Type::Girl;
    const std::string name(animName);
    mAnimationAssets.Set(name,
                         New<AnimAssetItem>(isGirl ? AnimAssetHelp::SubFolder_Female : AnimAssetHelp::SubFolder_Male, name));
    return **mAnimationAssets.Find(name);
}

void Player::AddClip(const AnimAssetItem& clip)
{
    if (Animation* clips = CharacterAim(); clips && clip.AnimClip())
        clips->AddClip(clip.AnimClip(), clip.Name());
}

void Player::PrepareAnim(std::string_view animName, Callback<> callback)
{
    if (!gameObject)
        return;
    const Own<AnimAssetItem>* known = mAnimationAssets.Find(animName);
    if (known && (*known)->IsLoadComplete())
        return callback();
    // The clip is already on its way, and a caller with nothing to run must not displace the
    // callback that waits for it.
    if (known && !(*known)->IsFailed() && !callback)
        return;
    AnimAssetItem& clip = known ? **known : NewClip(animName);
    // Set before Load, so that even a load that ends at once finds it. A failed load drops the
    // callback, and the next request loads the clip again.
    clip.ChangeCallback({m_life, [this, &clip, callback] {
                             AddClip(clip);
                             if (clip.IsLoadComplete())
                                 callback();
                         }});
    if (!known || clip.IsFailed())
        clip.Load();
}

AnimationState* Player::CharacterCrossAnim(std::string_view animName, float fadeLength)
{
    // An unknown clip leaves the current one playing, and its state is what the caller gets back.
    if (Animation* clips = CharacterAim(); clips && clips->State(animName)) {
        if (fadeLength > 0)
            clips->CrossFade(animName, fadeLength);
        else
            clips->CrossFade(animName);
        m_currentAnim = animName;
    }
    return CurrentAnimState();
}

void Player::PlayCommonAnim(std::string_view animName)
{
    // The name is copied because the caller's text may be gone when the load ends.
    PrepareAnim(animName, {m_life, [this, name = std::string(animName)] { CharacterCrossAnim(name); }});
}

AnimationState* Player::CurrentAnimState() const
{
    Animation* clips = CharacterAim();
    return clips ? clips->State(m_currentAnim) : nullptr;
}

// ---- Steps

void Player::Update()
{
    if (m_isLoadComplete && gameObject && gameObject->IsActive() && stateController)
        stateController->Update();
}

void Player::Destroy()
{
    // The destructor comes here too, so this must bear a second run and a player that never got a
    // body or a model.
    engine::Destroy(gameObject.Get());
    m_isLoadComplete = false;
    for (const auto& [name, clip] : mAnimationAssets)
        clip->Destroy();
    if (mDefaultModelAsset)
        mDefaultModelAsset->Destroy();
}

} // namespace NewPlayer
