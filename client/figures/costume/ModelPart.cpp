#include "client/figures/costume/ModelPart.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/costume/Garment.h"

namespace NewPlayer {

void ModelPart::LoadAssets()
{
    if (m_itemAsset)
        return;
    if (!equipConfig) {
        Log::Error("# equip config is null, id: {0}", ItemID);
        return OnLoaded();
    }
    m_itemAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Equip, equipConfig->f_Model);
    m_itemAsset->Load(m_life([this] { OnLoaded(); }));
}

bool ModelPart::Instantiate()
{
    if (!m_itemAsset || !m_itemAsset->Prefab())
        return false;
    CostumeObj = &engine::Instantiate(*m_itemAsset->Prefab());
    FillRamps(*CostumeObj);
    return true;
}

void ModelPart::Destroy()
{
    m_life.End();
    PutOff();
    engine::Destroy(std::exchange(CostumeObj, nullptr).Get()); // A mount may have been built without a rider.
    if (m_itemAsset)
        Retire(std::move(m_itemAsset)); // Its load may be what has called us.
}

} // namespace NewPlayer
