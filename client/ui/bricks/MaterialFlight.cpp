/*
 * Shows materials being used up in two halves tied by one flight time: Start sends a trail from
 * material to product, and MaterialsArrive waits that time before the product bursts.
 */
#include "client/ui/bricks/MaterialFlight.h"

#include "client/ui/requests/Masks.h"
#include "engine/ui/UITweens.h"

namespace {

constexpr float kFlightSeconds = 0.5f;

} // namespace

void MaterialFlight::Start(SceneObject& material, SceneObject& carrier, const SceneObject& product)
{
    // The carrier must stand on the material before its flight begins.
    carrier.SetPosition(material.Position());
    m_burst.Show(EffectAssetHelp::Subfolder_UI, "UIFX_MFGF_Boom1", material, {.m_seconds = 1.5f});
    m_trail.Show(EffectAssetHelp::Subfolder_UI, "UIFX_MFGF_Trail", carrier, {.m_seconds = 1});
    TweenPosition::Begin(carrier, kFlightSeconds, product.Position(), true).m_delay = 0.1f;
}

Task<> MaterialsArrive(Ref<SceneObject> product)
{
    // Lives as long as the coroutine, so it covers both waits, 1.5 seconds in all.
    const Modules::UI::EmptyMask noInput;
    EffectSlot burst;
    co_await Seconds(kFlightSeconds);
    burst.Show(EffectAssetHelp::Subfolder_UI, "UIFX_MFGF_Boom2", *product);
    co_await Seconds(1);
}
