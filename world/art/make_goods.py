"""Prices the wardrobe for the demo world's mall, and lets it tell that it is sold there. Rows in config/t_mall_goods/ change these prices and
add other goods."""
import made
from avatars.wardrobe import ITEMS

DEFAULTS = True
GEMS, POINTS, GOLD = 1, 2, 3
GEMS_FOR_GOOD = dict(Hair=180, Coat=200, Pants=160, Shoes=140, All=480, Wing=680, Vehicle=880, Face=240, Top=150, Skin=120, Ring=260)
ALWAYS_IN_GEMS = "All", "Wing", "Vehicle", "Ring"
RATES = {GEMS: 1, POINTS: 10, GOLD: 20}
NEW = {58005, 58006, 18002, 21003, 50006, 10008, 20014, 52007, 12004}
HOT = {58003, 18001, 22002, 50010, 10005, 20013, 53003, 12003, 21002}
NOT_SOLD = {22003}  # Only spirits have it.
SOLD_IN_MALL = 101  # A row of t_guidance_of_growth.
OFFERS = {58004: 70, 21001: 80, 20011: 85, 54006: 75, 14004: 75, 52006: 60, 12007: 60, 22001: 90}


def goods_row(item):
    currency = GEMS if item.slot in ALWAYS_IN_GEMS else (GOLD, GEMS, POINTS, GEMS)[item.id % 4]
    price = (GEMS_FOR_GOOD.get(item.slot, 80) + item.id % 5 * 20) * RATES[currency]
    return dict(f_ItemID=item.id, f_Currency=currency, f_WeekPrice=price // 5, f_MonthPrice=price // 2, f_Price=price,
                f_Discount=OFFERS.get(item.id, 100), f_New=int(item.id in NEW), f_Hot=int(item.id in HOT))


goods = [item for item in ITEMS.values() if item.id not in NOT_SOLD]
made.rows("t_mall_goods", map(goods_row, goods))
made.rows("t_item", [dict(f_ItemID=item.id, f_GainPath=SOLD_IN_MALL) for item in goods])
