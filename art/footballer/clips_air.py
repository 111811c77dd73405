"""Clips for balls that come through the air: controlled with the chest, or headed.

None of them moves the player, who keeps running or stands meanwhile. Of the first two, the game uses only what is
above the hips.
"""
import math

from .clips_field import add_action

GRAVITY = 9.8

# Chest control: with the arms wide, the chest moves towards the ball and gives way under it. The eyes follow the
# ball.
add_action("chest", .62, {
    "hips_rot": [(0, 5, 0, 0), (.20, -6, 0, 0), (.32, 4, 0, 0), (.62, 6, 0, 0)],
    "spine": [(0, 2, 0, 0), (.11, -9, 0, 0), (.20, -15, 0, 0), (.29, -2, 0, 0), (.42, 9, 0, 0), (.62, 5, 0, 0)],
    "chest": [(0, 2, 0, 0), (.11, -12, 0, 0), (.20, -17, 0, 0), (.28, 3, 0, 0), (.40, 11, 0, 0), (.62, 4, 0, 0)],
    "look": [(0, -12, 0, 0), (.12, -4, 0, 0), (.20, 26, 0, 0), (.30, 38, 0, 0), (.46, 36, 0, 0), (.62, 24, 0, 0)],
    "arm_L": [(0, 4, 20, 44, 16), (.12, -16, 62, 56, 4), (.20, -26, 74, 52, 0), (.30, 8, 62, 58, 4), (.44, 10, 46, 60, 10),
              (.62, 6, 24, 56, 16)],
    "arm_R": [(0, 4, 20, 44, 16), (.12, -16, 62, 56, 4), (.20, -26, 74, 52, 0), (.30, 8, 62, 58, 4), (.44, 10, 46, 60, 10),
              (.62, 6, 24, 56, 16)],
}, events={"touch": .20})

# A header around the moment of contact (time 0): the trunk bends back, then the forehead strikes the ball.
_HEADER_TRACKS = {
    "spine": [(-.16, 2, 0, 0), (-.07, -13, 0, 0), (0, 5, 0, 0), (.08, 15, 0, 0), (.22, 8, 0, 0), (.36, 4, 0, 0)],
    "chest": [(-.16, 2, 0, 0), (-.07, -13, 0, 0), (0, 6, 0, 0), (.08, 13, 0, 0), (.22, 6, 0, 0), (.36, 3, 0, 0)],
    "look": [(-.16, -18, 0, 0), (-.07, -28, 0, 0), (0, -6, 0, 0), (.07, 16, 0, 0), (.20, 30, 0, 0), (.36, 20, 0, 0)],
    "arm_L": [(-.16, 8, 26, 50, 14), (-.07, 44, 58, 52, 4), (0, 4, 56, 70, 0), (.08, -30, 44, 78, 0), (.22, -8, 34, 66, 8),
              (.36, 6, 22, 52, 16)],
    "arm_R": [(-.16, 8, 26, 50, 14), (-.07, 40, 62, 52, 4), (0, 2, 58, 70, 0), (.08, -30, 46, 78, 0), (.22, -6, 34, 66, 8),
              (.36, 6, 22, 52, 16)],
}


def _delayed(delay, tracks):
    return {name: [(round(delay + t, 3), *row) for t, *row in rows] for name, rows in tracks.items()}


add_action("header", .52, {**_delayed(.16, _HEADER_TRACKS), "hips_rot": [(0, 5, 0, 0), (.52, 5, 0, 0)]}, events={"touch": .16})


def add_jumping_header(name, height, touch=.34, length=.74):
    """A header at the highest point of a jump. height: how far the body rises in metres, which also decides how long it
    stays in the air. touch: time of the header."""
    rise = math.sqrt(2 * height / GRAVITY)
    off, land = touch - rise, touch + rise

    def up(t):
        return max(0, height - GRAVITY / 2 * (t - touch) ** 2)

    air = [off + (land - off) * k / 8 for k in range(9)]
    feet = lambda s, tuck, back: (
        [(0, s * .12, 0, 0, 0, s * 6), (off - .01, s * .12, 0, 0, 44, s * 4)]
        + [(t, s * .11, up(t) + tuck * math.sin(math.pi * k / 8), back * math.sin(math.pi * k / 8), 44 - 40 * k / 8, s * 4)
           for k, t in list(enumerate(air))[1:-1]]
        + [(land, s * .13, 0, 0, 0, s * 6), (length, s * .13, 0, 0, 0, s * 8)])
    add_action(name, length, {
        **_delayed(touch, _HEADER_TRACKS),
        "hips": [(0, 0, -.05, 0), (off * .5, 0, -.15, 0)] + [(t, 0, up(t) - .02, 0) for t in air[:-1]]
            + [(land, 0, -.05, 0), (min(land + .07, length - .03), 0, -.15, 0), (length, 0, -.06, 0)],
        "hips_rot": [(0, 8, 0, 0), (off, 4, 0, 0), (touch - .08, -10, 0, 0), (touch + .05, 6, 0, 0), (land, 10, 0, 0),
                     (length, 6, 0, 0)],
        "foot_L": feet(1, .10, -.34), "foot_R": feet(-1, .24, -.10),
    }, events={"touch": touch})


add_jumping_header("header_hop", .12)
add_jumping_header("header_leap", .58)
