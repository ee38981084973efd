#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

class UI_Cell_Server;

/// A row of servers: as many as its template has cells.
class UI_Cell_ServerRow : public Component {
public:
    int Count() const;                                         // of its cells
    void InitData(int row, int servers);                       // the servers of this row, of so many

    void Awake() override;

private:
    std::vector<Ref<UI_Cell_Server>> m_ArrayItem;
};

} // namespace Modules::UI
