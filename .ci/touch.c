// A module for the Wayland desktop "weston" that emulates a touch screen. The pipe TOUCH_SCREEN says what the fingers do, one
// line each: "down ID X Y", "move ID X Y", "up ID", or "cancel" when the desktop takes all fingers for a gesture of its own.
#include <fcntl.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <time.h>
#include <libweston/libweston.h>

// Weston exports these functions for its own drivers, but declares them in no public header.
struct weston_point2d_device_normalized;
void weston_seat_init(struct weston_seat *, struct weston_compositor *, const char *name);
int weston_seat_init_touch(struct weston_seat *);
struct weston_touch_device *weston_touch_create_touch_device(
    struct weston_touch *, const char *path, void *data, const struct weston_touch_device_ops *);
void notify_touch_normalized(struct weston_touch_device *, const struct timespec *, int finger, double x, double y,
    const struct weston_point2d_device_normalized *, int event);
void notify_touch_frame(struct weston_touch_device *);

static struct weston_touch *fingers;
static struct weston_touch_device *screen;

static int read_line(int pipe, uint32_t mask, void *lines)
{
    char line[64], what[8];
    int finger = 0;
    double x = 0, y = 0;
    struct timespec now;
    if (!fgets(line, sizeof line, lines) || sscanf(line, "%7s %d %lf %lf", what, &finger, &x, &y) < 1) return 0;
    if (!strcmp(what, "cancel")) {
        struct wl_resource *game;
        wl_resource_for_each(game, &fingers->focus_resource_list) wl_touch_send_cancel(game);
        fingers->num_tp = 0;
        return 1;
    }
    int event = !strcmp(what, "down") ? WL_TOUCH_DOWN : !strcmp(what, "up") ? WL_TOUCH_UP : WL_TOUCH_MOTION;
    clock_gettime(CLOCK_MONOTONIC, &now);
    notify_touch_normalized(screen, &now, finger, x, y, NULL, event);
    notify_touch_frame(screen);
    return 1;
}

WL_EXPORT int wet_module_init(struct weston_compositor *desktop, int *count, char *arguments[])
{
    struct weston_seat *seat = calloc(1, sizeof *seat);
    weston_seat_init(seat, desktop, "default");
    weston_seat_init_touch(seat);
    fingers = weston_seat_get_touch(seat);
    screen = weston_touch_create_touch_device(fingers, "emulated", NULL, NULL);
    int pipe = open(getenv("TOUCH_SCREEN"), O_RDWR | O_NONBLOCK);
    FILE *lines = fdopen(pipe, "r");
    setvbuf(lines, NULL, _IONBF, 0); // a line that waits in a buffer would wake nobody
    wl_event_loop_add_fd(wl_display_get_event_loop(desktop->wl_display), pipe, WL_EVENT_READABLE, read_line, lines);
    return 0;
}
