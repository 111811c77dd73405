using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop.Gallery;

/// <summary>
/// The gallery: shows all elements of which screens are made, so that developers can look at them and try them out.
/// </summary>
static class GalleryScene
{
    [DevelopmentScene("gallery")]
    static void Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });
        var owner = new SceneObject("Gallery");
        var canvas = owner.AddCanvas(new Canvas { HeightWeight = Canvas.FitWholeReference });
        canvas.Add(new Backdrop(Backdrop.Blue, Colours.QuickMatch, 0, hasPitchLines: false));
        (string Name, GalleryPage Page)[] pages =
        [
            ("Parts", new PartsPage()),
            ("Controls", new ControlsPage()),
            ("Windows", new WindowsPage(owner)),
            ("World", new WorldPage()),
        ];
        var tabs = pages
            .Select((p, i) => canvas.Add(new Tab(Place.TopLeft(56 + i * 240, 28, 224, 68), p.Name, Colours.Career)))
            .ToArray();
        for (int i = 0; i < pages.Length; i++)
        {
            int number = i;
            canvas.Add(pages[i].Page);
            tabs[i].Clicked += () => Open(number);
        }
        Open(0);

        void Open(int number)
        {
            for (int i = 0; i < pages.Length; i++)
            {
                pages[i].Page.Close();
                tabs[i].Selected = i == number;
            }
            pages[number].Page.Shown = true;
            canvas.MainButton = pages[number].Page.InitialFocus;
        }
    }
}
