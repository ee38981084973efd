#include "client/player/costume/ModelPart.h"

#include "client/config/items/CostumeTables.h"
#include "client/player/costume/Garment.h"

namespace NewPlayer {

void ModelPart::LoadAssets()
{
    if (itemAsset)
        return;
    if (!equipConfig) {
        Log::Error("# equip config is null, id: {0}", ItemID);
        return OnLoaded();
    }
    itemAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Equip, equipConfig->f_Model);
    itemAsset->Load(m_life([this] { OnLoaded(); }));
}

bool ModelPart::Instantiate()
{
    if (!itemAsset || !itemAsset->Prefab())
        return false;
    CostumeObj = &engine::Instantiate(*itemAsset->Prefab());
    FillRamps(*CostumeObj);
    return true;
}

void ModelPart::Destroy()
{
    m_life.End();
    PutOff();
    engine::Destroy(std::exchange(CostumeObj, nullptr).Get()); // A mount may have been built without a rider.
    if (itemAsset)
        Retire(std::move(itemAsset)); // Its load may be what has called us.
}

} // namespace NewPlayer
