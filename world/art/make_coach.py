"""Makes the coach's own hair, face and clothes for the game, where she dances in the lessons. The mall does not sell them."""
import coach
import made
from avatars import make_tables
from avatars.icons import item_icon, with_light_edge
from avatars.make_items import write_garment
from avatars.render import ITEMS

NAMES = {90001: ("Coach's Curls", "教练卷发"), 90002: ("Coach's Look", "教练面容"), 90003: ("Coach's Track Top", "教练运动衫"),
         90004: ("Coach's Tan", "教练肤色")}

items = [ITEMS[number] for number in coach.WORN if number in NAMES]
for item in items:
    if item.slot != "Skin":
        write_garment(item)
    with_light_edge(item_icon(item)).save(made.path(f"image/itemicon/item_{item.id}.png"))
made.rows("t_item", map(make_tables.wardrobe_row, items))
made.rows("t_equip", map(make_tables.equip_row, items))
made.texts("coach", [(f"item_{number}", *names) for number, names in NAMES.items()])
