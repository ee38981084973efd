/*
 * Loads the love tree's model, places it out of sight and plays its effect on request. LoadModel
 * starts the load and OnLoaded ends it, after which the scene stays inactive until someone shows
 * it. Dispose returns everything to the start, so that the tree can be loaded again.
 */
#include "client/social/couples/tree/LoveTreeController.h"

#include "client/core/scene/CameraLayer.h"
#include "client/ui/requests/Refusals.h"
#include "engine/scene/Template.h"

void LoveTreeController::LoadModel()
{
    // The asset is kept after a failure too, so a new attempt needs Dispose first.
    if (m_modelAsset)
        return;
    m_modelAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, "Taoshu");
    m_modelAsset->Load({this, &LoveTreeController::OnLoaded});
}

void LoveTreeController::OnLoaded()
{
    constexpr Vec3 kPlace{-200, 0, 0}; // Far from every other scene.
    // Set before the check, so that whoever waits for the load also goes on after a failure.
    m_isLoadModelFinished = true;
    if (!m_modelAsset->Prefab())
        return Modules::UI::TellKey("Window_LoadFailed", Modules::UI::Tell::Tip);
    m_modelRoot = &Instantiate(*m_modelAsset->Prefab());
    m_modelRoot->SetLocalPosition(kPlace);
    m_modelRoot->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    m_animObj = m_modelRoot->FindBelow("Taoshu_FX");
    HideAnim();
    m_modelRoot->SetActive(false);
}

Task<> LoveTreeController::ShowAnim()
{
    constexpr float kSeconds = 1.5f;
    if (!m_animObj)
        co_return;
    m_animObj->SetActive(true);
    co_await Seconds(kSeconds);
    HideAnim();
}

void LoveTreeController::HideAnim()
{
    if (m_animObj)
        m_animObj->SetActive(false);
}

void LoveTreeController::Dispose()
{
    Retire(std::move(m_modelAsset));
    engine::Destroy(std::exchange(m_modelRoot, nullptr).Get());
    m_isLoadModelFinished = false;
}
