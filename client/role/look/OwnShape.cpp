/*
 * Keeps a player's body details apart from the face details, which are stored for each face item.
 * Store files each change on its side, and ForOthers joins the body with the worn face again. As
 * long as FaceData is unset, PinchData holds both sides.
 */
#include "client/role/look/OwnShape.h"

namespace Quovella::OwnShape {

using Details = PinchValues::Details;

namespace {

/// Before the first change there is one face for all items. It becomes that of the item that is worn.
Details& FaceOf(PinchValues& shape, u32 item)
{
    if (!shape.FaceData) {
        // The face must be copied out before the next line cuts PinchData down to the body, or its
        // details would be lost.
        shape.FaceData.emplace()[item] = SideOf(shape.PinchData, true);
        shape.PinchData = SideOf(shape.PinchData, false);
    }
    return (*shape.FaceData)[item];
}

} // namespace

Details SideOf(const Details& details, bool isFace)
{
    Details side;
    for (const auto& [detail, value] : details)
        if (PinchValues::IsFaceDetail(detail) == isFace)
            side.Set(detail, value);
    return side;
}

void Store(PinchValues& shape, const Details& changes, std::optional<u32> wornFace)
{
    for (const auto& [detail, value] : changes)
        (wornFace && PinchValues::IsFaceDetail(detail) ? FaceOf(shape, *wornFace) : shape.PinchData).Set(detail, value);
}

Details ForOthers(const PinchValues& shape, std::optional<u32> wornFace)
{
    if (!shape.FaceData)
        return shape.PinchData;
    Details all = SideOf(shape.PinchData, false);
    // Without a worn face, or with one that has no record, others get the body alone.
    if (const Details* face = wornFace ? shape.FaceData->Find(*wornFace) : nullptr)
        for (const auto& [detail, value] : *face)
            all.Set(detail, value);
    return all;
}

} // namespace Quovella::OwnShape
