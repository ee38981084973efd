#pragma once
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "tests/InGame.h"

/// Puts a cell's layout in the middle of the screen, above the windows, and returns its component of this class.
template <class Cell>
Cell& AddLooseCell(InGame& game, const std::string& address)
{
    const auto load = Assets::Begin<Template>(address);
    game.Until(address, [&] { return load->IsDone(); });
    SceneObject& holder = SceneObject::Create("loose", &UIRoot::Current()->Object());
    holder.Add<UIPanel>();
    SceneObject& cell = Instantiate(*load->Asset(), &holder);
    holder.SetLayerOfTree(UIRoot::Current()->Object().Layer());
    for (UIPanel* panel : holder.AllBelow<UIPanel>(Inactive::Include))
        panel->m_depth += 200;
    return *cell.GetBelow<Cell>();
}
