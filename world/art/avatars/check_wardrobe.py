"""Checks the rows of the wardrobe before anything is made of them."""
import inspect

from avatars.wardrobe import ITEMS, SLOTS
from babies.wardrobe import ITEMS as BABY_ITEMS

faults = []
for item in [*ITEMS.values(), *BABY_ITEMS.values()]:
    if item.slot not in SLOTS:
        faults.append(f"the item {item.id} has no slot '{item.slot}'. There are: {' '.join(SLOTS)}")
    if item.maker and item.slot != "Face":
        try:
            inspect.signature(item.maker).bind(*[item.build] * (item.slot == "Hair"), *item.arguments)
        except TypeError as error:
            faults.append(f"the item {item.id} cannot be made by {item.maker.__name__}: {error}")
if faults:
    raise SystemExit("\n".join(faults))
