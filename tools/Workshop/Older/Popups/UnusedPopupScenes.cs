/*
 * Each scene waits for the home screen and then assembles one popup in a frame: contents first,
 * then the window with its state machine, then the buttons. The window is added to the canvas's
 * owner, shown and set up, in that order. Closing only starts the hide animation; the state
 * machine's onHidden callback completes it.
 */
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Development scenes with the three popups that the game never opens, each over the home screen. Except on the
/// buttons, their texts are in English only.
/// </summary>
static class UnusedPopupScenes
{
    const int StarCount = 5;

    [DevelopmentScene("rate popup")]
    static void BuildRateScene(Scene scene) => PersistentCoroutine.RunInMenu(_ => OpenRatePopup());

    [DevelopmentScene("offer popup")]
    static void BuildOfferScene(Scene scene) => PersistentCoroutine.RunInMenu(_ => OpenOfferPopup());

    [DevelopmentScene("promotion popup")]
    static void BuildPromotionScene(Scene scene) => PersistentCoroutine.RunInMenu(_ => OpenPromotionPopup());

    static void OpenRatePopup()
    {
        var frame = NewFrame("Rate");
        var ratePage = frame.Panel.Add(new Element(Place.Fill()));
        var thanksPage = frame.Panel.Add(new Element(Place.Fill()));
        AddTitle(ratePage, "How do you like Strikora?");
        thanksPage.AddLabel(Place.Fill(), TextStyle.Headline, TextAlign.Centre).Text = "Thank you!";
        // The stars are created in the order of their ratings, so index 0 belongs to rating 1.
        // RateStar(3) therefore colours the indices 0 to 2.
        var window = new RateWindow
        {
            mainCanvas = frame.Canvas,
            rateWindow = ratePage,
            thanksWindow = thanksPage,
            stars = [.. Enumerable.Range(1, StarCount).Select(rating => AddStar(ratePage, rating))],
            animator = frame.AddStateMachine<RateWindow>(onHidden: popup =>
            {
                // The client is told before the window is hidden; HideFinished does not hide this
                // popup itself.
                popup.HideFinished();
                popup.Hide();
            }),
        };
        // The stars are not reachable through MainButton; here it is the close button, which
        // leaves without a rating.
        frame.Canvas.MainButton = ratePage.AddIconButton(CloseButtonPlace, "close", 28, window.Cancel);
        // Show makes the window visible and lets it take input; Setup then greys the stars and
        // starts the show animation.
        frame.Canvas.Owner.Add(window).Show();
        // Without a client, HideFinished simply notifies nobody.
        window.Setup(client: null);
    }

    static void OpenOfferPopup()
    {
        var frame = NewFrame("Offer");
        AddTitle(frame.Panel, "New kits in the shop");
        // Needs at least one cosmetic item in the shop database, as index 0 fails on an empty
        // list.
        frame.Panel.Add(new Image(Place.Centre(0, -10, 280, 280), Database.Shop.Cosmetics[0].ShopSprite));
        var window = new AdPopup
        {
            mainCanvas = frame.Canvas,
            animator = frame.AddStateMachine<AdPopup>(onHidden: popup =>
            {
                popup.HideFinished();
                popup.Hide();
            }),
        };
        AddButtons(frame, "label_toshop", window.ButtonClicked, window.Cancel);
        frame.Canvas.Owner.Add(window).Show();
        window.Setup(client: null);
    }

    static void OpenPromotionPopup()
    {
        var frame = NewFrame("Promotion");
        AddTitle(frame.Panel, "More to play");
        // Unlike the other two popups, this one hides itself in HideFinished, so its callback has
        // no separate call of Hide.
        var window = new CrossPromo
        {
            mainCanvas = frame.Canvas,
            mainImage = frame.Panel.Add(new Image(Place.Centre(0, -10, 280, 280))),
            promoImgA = "Divisions/3",
            promoImgB = "Divisions/4",
            animator = frame.AddStateMachine<CrossPromo>(onHidden: popup => popup.HideFinished()),
        };
        AddButtons(frame, "label_ok", window.ButtonClicked, window.Cancel);
        // Setup starts a coroutine on the window, so the window joins its scene object first.
        frame.Canvas.Owner.Add(window).Show();
        window.Setup();
    }

    static Place CloseButtonPlace => Place.TopRight(32, 34, 76, 64);

    static PopupFrame NewFrame(string name) =>
        new(new SceneObject(name), CanvasOrder.Popup, Place.Centre(0, 0, 1100, 620));

    static void AddTitle(Element page, string text) =>
        page.AddLabel(Place.TopRow(34, 120, 120, 72), TextStyle.PanelTitle, TextAlign.Centre).Text = text;

    /// <summary>
    /// Accepting is the main button here, and the icon in the corner cancels. Both handlers come
    /// from the window, so it must exist before this call.
    /// </summary>
    static void AddButtons(PopupFrame frame, string key, Action accept, Action cancel)
    {
        var place = Place.Bottom(0, Spacing.PanelPadding, 480, Spacing.MainButtonHeight);
        frame.Canvas.MainButton = frame.Panel.AddButton(place, key, ButtonStyle.Primary(Colours.Shop), accept);
        frame.Panel.AddIconButton(CloseButtonPlace, "close", 28, cancel);
    }

    static Image AddStar(Element page, int rating)
    {
        // Rating 3 is in the middle: the ratings 1 to 5 give X offsets of -360, -180, 0, 180 and
        // 360. The 3 is tied to a StarCount of 5, so another count would put the row off centre.
        // Areas 170 wide at steps of 180 leave gaps of 10.
        var area = page.Add(new PressArea(Place.Centre((rating - 3) * 180, 40, 170, 170)) { Slant = 0 });
        // The stars are made while the window's initializer is still running, so there is no
        // instance to capture yet. The action names the window's type instead and receives the
        // window when it runs.
        area.Clicked += page.MakeWindowAction((RateWindow window) => window.RateStar(rating));
        area.Add(new Shape(Place.Fill(), Colour.White.ScaleAlpha(.25f), radius: 12));
        // Returns the picture and not the press area, because the window recolours the picture to
        // show the rating.
        return area.Add(new Image(Place.Centre(0, 0, 130, 130), "star"));
    }
}
