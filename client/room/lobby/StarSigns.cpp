#include "client/room/lobby/StarSigns.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"

Rows<Item_t_star_sign> OpenStarSigns()
{
    Rows<Item_t_star_sign> open;
    for (const Item_t_star_sign& sign : Config_t_star_sign::Singleton().Array)
        if (sign.f_FrontID == 0)
            open.emplace_back(&sign);
    return open;
}

u32 CurrentStarSignId()
{
    const Rows<Item_t_star_sign> open = OpenStarSigns();
    return open.empty() ? 0 : open.back()->f_StarSignID;
}

Own<ImageAssetItem> StarSignPicture(u32 signId)
{
    return New<ImageAssetItem>("StarSignImage/", Format("StarSign_S_{0}", signId));
}
