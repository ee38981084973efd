"""The characters who live in the towns. Each stands 1.9 m tall and faces z, and has the clips "idle" and "jiaoliu" (talking).

FOLK tells what each looks like: fur, clothes, trimming, ears, and the function that adds what is theirs alone.
"""
from kit import *
from spirits import BLUSH, CREAM, HEAD, INK, bow, cheeks, ears, eyes, flower, muzzle, on, pointed_ear, round_ear, smile

SCALE = 1.32  # metres for one unit of a spirit, whose head they have


def cap(color, trim, badge="gold"):
    """A sailor's cap with a peak."""
    with at((0, .27, .03), pitch=-10):
        lathe([(.235, -.03), (.24, .05), (.31, .1), (.29, .15), (0, .17)], (0, 0, 0), color, 18)
        lathe([(.242, -.02), (.247, .04)], (0, 0, 0), trim, 18)
        with at((0, -.015, .2), pitch=16):
            ball((.17, .018, .12), (0, 0, .03), trim, sides=14)
        ball((.035, .035, .02), (0, .045, .25), badge, sides=10)


def straw_hat(ribbon):
    with at((0, .25, .0), pitch=-12):
        lathe([(.0, 0), (.46, -.02), (.48, .0), (.46, .02), (.26, .03), (.25, .15), (.18, .2), (0, .21)], (0, 0, 0), "#f2cf7e", 20)
        lathe([(.262, .03), (.256, .08)], (0, 0, 0), ribbon, 20)


def blossoms(color, *turns):
    """Flowers on the head, above these places around it."""
    for turn in turns:
        with on(HEAD, turn, 42, 1.02):
            flower(color, "gold", 1.7)


def lani():
    blossoms("#ff6f9c", 42)
    with at((0, -.36, 0)):
        for turn in range(-100, 101, 25):
            with at(around(turn, .215, -.035 * np.cos(np.radians(turn))), turn):
                flower(("#ff6f9c", "#ffd25a", "white")[turn // 25 % 3], "gold", 1.4)


def momo():
    """A folded towel, as after a bath."""
    with at((0, .34, .05), pitch=12):
        for n in range(2):
            cushion((.34 - .03 * n, .07, .24), (0, .07 * n, 0), ("white", "#8fe0ea")[n])


def bo():
    with at((0, .34, 0)):
        tube([(0, -.02, 0), (0, .08, 0)], .02, "#4f9a50", 6)
        for side in (-1, 1):
            with at((0, .07, 0), roll=-side * 58):
                ball((.055, .11, .02), (0, .1, 0), "#62c05a", "#b8f08a", sides=12)


def sumi():
    blossoms("#ff9cc4", -40, 40)
    with at((0, -.62, -.25), yaw=180):
        bow("#d8486c", 2.4)


def kenta():
    turn = np.linspace(0, TAU, 25)
    tube(np.stack([np.sin(turn) * .4, .14 + .02 * np.cos(turn), np.cos(turn) * .345], -1), .032, "white", 8)
    with on(HEAD, 0, 24, 1.03):
        ball((.04, .04, .02), (0, 0, .02), "red", sides=12)


def fay():
    blossoms("#ffd25a", -60, -20, 20, 60)
    blossoms("#c8a0ff", -40, 0, 40)


def bram():
    """A drum on a strap."""
    with at((0, -.78, .27), pitch=68):
        lathe([(0, -.1), (.15, -.1), (.15, .1), (0, .1)], (0, 0, 0), "#d8483c", 16)
        for y in (-.1, .08):
            lathe([(.155, y), (.155, y + .025)], (0, 0, 0), "gold", 16)
        lathe([(.135, .103), (0, .104)], (0, 0, 0), CREAM, 16)


def priest():
    with at((0, -.36, 0)):
        for side in (-1, 1):
            tube([(side * .17, 0, .1), (side * .1, -.1, .22), (side * .09, -.42, .275)], .032, "#ff9ab8", 6)


FOLK = dict(
    npc_lani=("#ffd8a0", "#3fc48a", CREAM, "cat", lani),
    npc_koa=("#b88860", "#4f8fe8", CREAM, "bear", lambda: straw_hat("#e8563c")),
    npc_momo=("#fffafc", "#3a98a8", "#d6f6f4", "rabbit", momo),
    npc_bo=("#c08858", "#5a9a58", "#ffe9a8", "bear", bo),
    npc_marina=("#ffe0c8", "#38b8d8", "white", "rabbit", lambda: cap("white", "#38b8d8")),
    npc_skip=("#c89868", "#38488c", "gold", "bear", lambda: cap("white", "#38488c")),
    npc_fay=("#ffe0f0", "#9a6bff", "#ffd8f0", "rabbit", fay),
    npc_bram=("#d8b890", "#4a9a5a", "gold", "bear", bram),
    npc_sumi=("#fffafc", "#ff8fb8", "#d8486c", "rabbit", sumi),
    npc_kenta=("#f0b070", "#3f68c8", "white", "cat", kenta),
    priest=("#f4e0cc", "#fffdfa", "gold", "bear", priest))
HATTED = "npc_koa", "npc_skip"  # Their ears are at the sides of the head, below the hat.


def clothed(clothes, trim):
    """A smock down to the feet, with a hem and a belt."""
    dark = mix(clothes, "#402060", np.array(.1))
    lathe([(0, .14), (.285, .15), (.3, .2)], (0, 0, 0), trim, 20)
    lathe([(.298, .2), (.275, .32), (.235, .44)], (0, 0, 0), dark, 20)
    lathe([(.238, .44), (.236, .49)], (0, 0, 0), trim, 20)
    lathe([(.232, .49), (.2, .6), (.15, .7), (0, .72)], (0, 0, 0), clothes, 20)


def person(name):
    """Draws a character into the open node."""
    fur, clothes, trim, kind, more = FOLK[name]

    def nod(degrees, seconds):
        return "Head", "rotation", [[0, 0, 0, -degrees], [seconds / 2, degrees, 0, degrees], [seconds, 0, 0, -degrees]]

    def swing(low, high, seconds):
        return "Arm", "rotation", [[0, 0, 0, low], [seconds / 2, 0, 0, high], [seconds, 0, 0, low]]

    def sleeve(side):
        ball((.075, .13, .075), (side * .045, -.07, 0), clothes, sides=10)
        ball((.062, .062, .062), (side * .07, -.19, .01), fur, sides=10)

    current().node.extras["components"] = [animation(clip("idle", nod(3, 3), swing(0, 8, 3)), clip("jiaoliu", nod(7, 1.2), swing(80, 125, 1.2))),
                                           dict(kind="CapsuleCollider", m_center=[0, .95, 0], m_radius=.45, m_height=1.9)]
    with at(scale=SCALE):
        for side in (-1, 1):
            ball((.1, .08, .14), (side * .13, .07, .04), fur, sides=12)
        clothed(clothes, trim)
        with at((-.19, .62, .02)):
            sleeve(-1)
        with node("Arm", (.19, .62, .02)):
            sleeve(1)
        with node("Head", (0, .98, .02)):
            ball(HEAD, (0, 0, 0), fur, mix(fur, "white", np.array(.25)), sides=20)
            muzzle(HEAD, mix(fur, "white", np.array(.6)), .95)
            smile(HEAD * 1.07, nose=INK if kind != "rabbit" else "#e86a90")
            eyes(HEAD, 27, 1, 1.04, dict(cat="#3f9a6a", bear="#7a4a2a", rabbit="#c05a90")[kind])
            cheeks(HEAD, 48, -15, BLUSH)
            inner = "#ffb0c4" if kind != "bear" else mix(fur, "#ffe0c0", np.array(.5))
            ears(dict(cat=pointed_ear(fur, inner, .2, .12), bear=round_ear(fur, inner, .12), rabbit=pointed_ear(fur, inner, .34, .085))[kind],
                 *((58, 17, 50) if name in HATTED else (26, 62, -10)))
            more()
