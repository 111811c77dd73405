using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>
/// The base of every screen, popup and overlay: canvases, widgets and a background that are shown and hidden together. The
/// component itself stays enabled.
/// </summary>
public class GameWindow : Component
{
    /// <summary>
    /// Main canvas of the window. While it is hidden, the whole window counts as hidden. Only <c>MainMenu</c>, which is
    /// never shown itself, has no main canvas.
    /// </summary>
    public Canvas mainCanvas = null!;
    public Canvas[]? subCanvases;
    public GameWindowChild[]? children;
    public Image? bgImage;
    public Sprite? bgSprite;
    public bool bgSpriteIsTiled;
    protected bool _presetupDone;

    public virtual bool IsHidden => mainCanvas is not { Shown: true };

    protected override void OnStart()
    {
        if (!_presetupDone)
        {
            PreSetup();
        }
    }

    public virtual void PreSetup() => _presetupDone = true;

    public virtual void Show()
    {
        SetShown(on: true);
        if (bgImage == null)
        {
            return;
        }
        bgImage.Shown = true;
        if (bgSprite == null)
        {
            return;
        }
        bgImage.Sprite = bgSprite;
        if (bgSpriteIsTiled)
        {
            bgImage.Kind = ImageKind.Tiled;
        }
    }

    public virtual void SetBgImage(Image i) => bgImage = i;

    public virtual void Hide() => SetShown(on: false);

    void SetShown(bool on)
    {
        foreach (var child in children ?? [])
        {
            child.Enabled = on;
        }
        mainCanvas?.Shown = on;
        foreach (var canvas in subCanvases ?? [])
        {
            canvas.Shown = on;
        }
    }
}
