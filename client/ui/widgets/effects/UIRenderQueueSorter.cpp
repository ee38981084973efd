/*
 * Gives materials their draw queues so that meshes and particles land among the widgets, and shows
 * effects for a limited time. UIRenderQueueSorter copies its widget's queue plus an offset in each
 * LateUpdate. UIParticlesEffectAutoSort collects materials once in Start and joins the panel above
 * it; whoever sets its first queue can then ask how many queues it takes. The timed UIParticleCtrl
 * works independently of both.
 */
#include "client/ui/widgets/effects/UIRenderQueueSorter.h"

#include <algorithm>

#include "engine/scene/Clock.h"

COMPONENT(UIRenderQueueSorter)
COMPONENT(UIParticlesEffectAutoSort)
COMPONENT(UISelfParticalEffectAutoSort)
COMPONENT(UIParticleCtrl)

// ---- UIRenderQueueSorter

void UIRenderQueueSorter::Initialize()
{
    const std::vector<ObjectRenderer*> below = Object().AllBelow<ObjectRenderer>(Inactive::Include);
    m_renderers.assign(below.begin(), below.end());
}

void UIRenderQueueSorter::AddRenderer(ObjectRenderer* renderer)
{
    if (std::ranges::find(m_renderers, renderer) == m_renderers.end())
        m_renderers.emplace_back(renderer);
}

void UIRenderQueueSorter::LateUpdate()
{
    // Without a source this is -1, and the materials keep the queue they had.
    const int queue = m_source ? m_source->DrawQueue() : -1;
    for (const Ref<ObjectRenderer>& renderer : m_renderers)
        if (const Shared<Material> material = queue >= 0 && renderer ? renderer->SharedMaterial() : nullptr)
            material->SetQueue(queue + m_offset);
}

// ---- UIParticlesEffectAutoSort

void UIParticlesEffectAutoSort::Start()
{
    m_panel = Object().GetAbove<UIPanel>();
    if (!m_panel) {
        SetEnabled(false);
        return;
    }
    for (ObjectRenderer* renderer : Object().AllBelow<ObjectRenderer>(Inactive::Include))
        for (int i = 0; i < std::ssize(renderer->Materials()); ++i)
            if (Shared<Material> material = MaterialOf(*renderer, i))
                m_mats.push_back(std::move(material));
    // Equal queues must be neighbours for the grouping in UpdateRendererQueue.
    std::ranges::stable_sort(m_mats, {}, [](const Shared<Material>& material) { return material->Queue(); });
    m_panel->AddEffect(*this);
}

void UIParticlesEffectAutoSort::OnDestroy()
{
    if (m_panel)
        m_panel->RemoveEffect(*this);
}

int UIParticlesEffectAutoSort::UpdateRendererQueue(int rq)
{
    // The test itself stores the new start, so a repeated one costs nothing.
    if (!m_panel || m_mats.empty() || std::exchange(m_beginRenderQ, rq) == rq)
        return m_totalRenderQ;
    int last = -1, groups = 0;
    for (const Shared<Material>& material : m_mats) { // those that shared a queue go on sharing one
        // The old queue is read before it is replaced. Three different materials at 3000, 3000 and
        // 3005 with rq 3100 get 3101, 3101 and 3102; the result is 3, since rq itself counts too.
        groups += std::exchange(last, material->Queue()) != material->Queue();
        material->SetQueue(rq + groups);
    }
    return m_totalRenderQ = groups + 1;
}

// ---- UIParticleCtrl

void UIParticleCtrl::Play(float duration)
{
    m_isPlay = true;
    // Going off and on starts the effect over even if it is already showing.
    Object().SetActive(false);
    Object().SetActive(true);
    m_endTime = Clock::Time() + duration;
}

void UIParticleCtrl::HideImmediate()
{
    m_isPlay = false;
    Object().SetActive(false);
}

void UIParticleCtrl::Update()
{
    if (!m_isPlay || Clock::Time() < m_endTime)
        return;
    // Hiding comes first, so a listener may call Play again without its new run being ended here.
    HideImmediate();
    finishCallback(this);
}
