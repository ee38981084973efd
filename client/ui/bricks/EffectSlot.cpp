/*
 * Loads an effect, puts one copy of it under a parent and hides it when its time is over. Show
 * starts a load, or goes straight to OnLoaded if the copy is already there. OnLoaded applies the
 * options and starts the effect through Restart.
 */
#include "client/ui/bricks/EffectSlot.h"

#include "client/ui/widgets/effects/UIRenderQueueSorter.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"

void EffectSlot::Show(std::string_view folder, std::string_view name, SceneObject& parent, Options options)
{
    Show(New<EffectAssetItem>(folder, name), parent, std::move(options));
}

void EffectSlot::Show(Own<NamedAssetItem<Template>> item, SceneObject& parent, Options options)
{
    // Without a copy, as during a load, even the same asset is cleared and loaded again.
    const bool isSame = m_item && m_copy && m_parent == &parent && m_item->AddressName() == item->AddressName();
    if (!isSame) {
        Clear();
        m_item = std::move(item);
    }
    m_parent = &parent;
    m_options = std::move(options);
    m_isHidden = false;
    if (isSame)
        OnLoaded();
    else
        m_item->Load({this, &EffectSlot::OnLoaded});
}

void EffectSlot::OnLoaded()
{
    if (!m_parent)
        return;
    const Options options = m_options; // The callbacks may show something else in this slot.
    if (!m_item->AssetObj()) {
        options.m_onShown(nullptr);
        options.m_onOver();
        return;
    }
    if (!m_copy) {
        m_copy = &Instantiate(*m_item->AssetObj(), m_parent.Get());
        m_copy->SetLayerOfTree(m_parent->Layer());
        if (m_parent->GetAbove<UIPanel>() && !m_copy->Get<UIParticlesEffectAutoSort>())
            m_copy->Add<UISelfParticalEffectAutoSort>();
    }
    m_copy->SetLocalPosition(options.m_position);
    if (options.m_scale)
        m_copy->SetLocalScale(*options.m_scale);
    // Hide may have been called during the load; the copy is then made but stays off until
    // Restart.
    if (m_isHidden)
        Hide();
    else
        Restart();
    options.m_onShown(m_copy.Get());
}

void EffectSlot::Restart()
{
    // Cancels the running timer, so that the old time can't cut the new run short, and switches
    // the copy off so that it starts anew.
    Hide();
    m_isHidden = false;
    if (!m_copy)
        return;
    m_copy->SetActive(true);
    if (m_options.m_seconds > 0)
        After(m_options.m_seconds, {this, &EffectSlot::OnTimeOver});
}

void EffectSlot::Hide()
{
    m_isHidden = true;
    Cancel({this, &EffectSlot::OnTimeOver});
    if (m_copy)
        m_copy->SetActive(false);
}

void EffectSlot::OnTimeOver()
{
    Hide();
    // A copy, since the callback may call Show and so replace m_options while it runs.
    const Callback<> onOver = m_options.m_onOver;
    onOver();
}

void EffectSlot::Clear()
{
    m_life.End();
    // The copy goes before the item that holds its template.
    Destroy(std::exchange(m_copy, nullptr).Get());
    m_item.reset();
}
