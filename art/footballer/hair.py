"""Hair and beards: a layer on the skull inside a hairline, and locks that lie on it."""
import math
import random

import numpy as np

from .atlas import SKIN, uv
from .clay import ball, blend, both_sides, ease, limb, outline, sculpt, soft_max
from .head import SKULL

_CENTRE, _RADII = np.array((0, 1.722, -.004)), np.array((.091, .101, .107))
_METRES_PER_DEGREE = .0017
_LOCK, _SPIKE = (.75, .95, 1, .96, .82, .58, 0), (1, 1, .92, .78, .58, .36, 0)      # widths from root to tip


def _region(points):
    """An area of the head from points (degrees from the front, height), the same on both sides."""
    inside = outline([(a * _METRES_PER_DEGREE, y) for a, y in points])
    return lambda p: inside(np.degrees(np.arctan2(np.abs(p[:, 0]), p[:, 2])) * _METRES_PER_DEGREE, p[:, 1])


_SCALP = _region([(-40, 1.772), (0, 1.770), (30, 1.773), (47, 1.776), (51, 1.752), (60, 1.730), (72, 1.716), (75, 1.678), (86, 1.676),
                  (87, 1.712), (100, 1.716), (113, 1.698), (120, 1.655), (140, 1.622), (180, 1.614), (230, 1.614), (230, 2.2), (-40, 2.2)])


def _layer(region, thickness):
    return lambda p: soft_max(SKULL(p) - thickness(p), region(p), .005)


def _cap(sides, top):
    return _layer(_SCALP, lambda p: sides + (top - sides) * ease(1.725, 1.80, p[:, 1]))


def _over(across, back, lift):
    """A point over the skull: degrees from the crown to his left, degrees from the forehead backwards."""
    a, b = math.radians(across), math.radians(back)
    direction = np.array((math.sin(a), math.cos(a) * math.sin(b), math.cos(a) * math.cos(b)))
    return _CENTRE + direction * (_RADII + lift)


def _lock(root, middle, tip, radius, point=.22, widths=_LOCK):
    """A curved lock through three places (across, back, lift), thick in the middle and pointed at the tip."""
    root, middle, tip = (np.array(place, float) for place in (root, middle, tip))
    bend = 2 * middle - (root + tip) / 2
    return limb(*[(*_over(*((1 - t) ** 2 * root + 2 * t * (1 - t) * bend + t * t * tip)), radius * max(width, point))
                  for t, width in zip(np.linspace(0, 1, len(widths)), widths)])


def _down_the_back(lift, end):
    return [_lock((a * .4, 112, lift), (a * .85, 145, lift), (a, end + 8 * (i % 2), -.002), .014) for i, a in enumerate(range(-48, 49, 16))]


def _short():
    """A side parting, the fringe combed across."""
    across = [_lock((34, b, .002), (0, b - 2, .014 + .004 * (i % 2)), (-58 - 5 * (i % 2), b + (b - 70) * .35 + 6, .006), .0165)
              for i, b in enumerate((36, 48, 62, 76, 91, 106))]
    fringe = [_lock((30, 38, .004), (6, 29, .012), (-26, 21, .006), .012), _lock((2, 36, .006), (-26, 29, .012), (-50, 19, .004), .012)]
    parted = [_lock((42, b, .002), (54, b + 8, .006), (72, b + 34, .002), .0125) for b in (42, 62, 82, 102)]
    return blend(.005, _cap(.006, .011), *across, *fringe, *parted, *_down_the_back(.007, 180))


def _quiff():
    """Short at the sides, swept up and back from the forehead."""
    front = [_lock((a, 35, -.002), (a * 1.05 - 4, 45, .030 - abs(a) * .00042), (a - 12, 80, .036 - abs(a) * .0006), .0175) for a in range(-36, 37, 12)]
    top = [_lock((a, 62, .004), (a - 3, 92, .016 - abs(a) * .0002), (a * .9 - 4, 132, .010), .016) for a in range(-42, 43, 14)]
    return blend(.005, _cap(.003, .010), *front, *top)


def _spiky():
    """Tousled tufts that lean forwards."""
    chance, tufts = random.Random(4), []
    for row, back in enumerate(range(46, 140, 22)):
        for across in range(-36 + 9 * (row % 2), 37, 18):
            a, b = across + chance.uniform(-3, 3), back + chance.uniform(-3, 3)
            high = chance.uniform(.040, .050) - abs(a) * .0004 - row * .004
            tip = (a * .78 + chance.uniform(-7, 7), b - 9, high)
            tufts.append(_lock((a, b + 14, -.008), (a * .95, b - 2, high * .30), tip, .0205, point=.12, widths=_SPIKE))
    return blend(.005, _cap(.003, .010), *tufts)


def _afro():
    """Tight curls, evenly spread."""
    chance, curls, count = random.Random(7), [], 330
    for i in range(count):
        y, turn = 1 - 2 * (i + .5) / count, i * math.pi * (3 - math.sqrt(5))
        direction = np.array((math.cos(turn) * math.sqrt(1 - y * y), y, math.sin(turn) * math.sqrt(1 - y * y)))
        depth = -_SCALP((_CENTRE + direction * _RADII)[None].astype("f4"))[0]
        if depth > .007 and y > -.3:
            lift = .027 * ease(0, .04, depth) * ease(-.4, .4, y) + chance.uniform(-.002, .003)
            curls.append(ball(_CENTRE + direction * (_RADII + lift), chance.uniform(.0125, .0165)))
    body = _layer(_SCALP, lambda p: .005 + .028 * ease(0, .04, -_SCALP(p)) * ease(1.68, 1.76, p[:, 1]))
    return blend(.006, body, *curls)


def _bun():
    """Combed back and tied in a knot."""
    combed = [_lock((a, 38 + abs(a) * .1, -.003), (a * .92, 88, .009), (a * .12, 140, .010), .0125, point=.6) for a in range(-60, 61, 15)]
    combed += [_lock((a, 205 - abs(a) * .5, -.006), (a * .7, 172 - abs(a) * .3, .003), (a * .1, 144, .008), .011, point=.6) for a in range(-60, 61, 20)]
    knot = _over(0, 141, .036)
    coils = [ball(knot + .014 * np.array((math.cos(t), .8 * math.sin(t), .6 * math.sin(t))), .021) for t in np.arange(5) * math.tau / 5]
    return blend(.004, _cap(.005, .009), *combed, *coils)


# style: its shape, and whether the sides are clipped so short that the skin shows through
STYLES = {"short": (_short, False), "quiff": (_quiff, True), "spiky": (_spiky, True), "afro": (_afro, True), "bun": (_bun, False)}

_MOUSTACHE = both_sides(limb((.003, 1.6315, .1025, .0052), (.018, 1.6295, .0985, .0056), (.032, 1.6205, .089, .0042), (.035, 1.600, .083, .0036)))
_FULL = _region([(-20, 1.589), (0, 1.590), (14, 1.588), (25, 1.598), (27, 1.624), (46, 1.626), (66, 1.648), (75, 1.690), (86, 1.690),
                 (89, 1.640), (97, 1.600), (84, 1.572), (50, 1.548), (0, 1.532), (-20, 1.532)])
_CHIN = _region([(-20, 1.589), (0, 1.590), (10, 1.586), (20, 1.594), (22, 1.612), (29, 1.610), (29, 1.570), (20, 1.546), (-20, 1.542)])
BEARDS = {"full": _FULL, "goatee": _CHIN}


def _buried(p):
    return SKULL(p) < -.003


def hair(style):
    return sculpt("hair", "skin", STYLES[style][0](), (-.16, 1.59, -.18), (.16, 1.90, .17), .002, hidden=_buried)


def beard(style):
    def thickness(p):
        combed = .0005 * np.sin(np.arctan2(p[:, 0], p[:, 2]) * 46)
        return .003 + (.006 + combed) * ease(1.63, 1.56, p[:, 1]) * ease(.02, .07, p[:, 2])
    shape = blend(.004, _layer(BEARDS[style], thickness), _MOUSTACHE)
    return sculpt("beard", "skin", shape, (-.11, 1.51, -.04), (.11, 1.71, .14), .0016, hidden=_buried)


def hair_uv(p, clipped):
    """Down the picture hair goes from sunlit tips over its own colour to stubble."""
    if clipped:
        level = p.y + .028 * float(ease(.02, -.10, p.z))
        return uv(SKIN["hair"], .5, float(np.interp(level, (1.67, 1.745, 1.775, 1.87), (1, .68, .5, 0))))
    return uv(SKIN["hair"], .5, float(np.interp(p.y, (1.62, 1.775, 1.87), (.62, .5, 0))))
