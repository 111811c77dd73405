using Engine.Drawing;

namespace Strikora.Match;

/// <summary>A footballer as he is dressed. His material is the shirt; name and number are printed on it.</summary>
public sealed class FootballerRenderer : SkinnedRenderer
{
    string hair = "short";
    bool isKeeper;
    bool isCaptain;

    public string Hair
    {
        get => hair;
        set => Change(ref hair, value);
    }
    public bool IsKeeper
    {
        get => isKeeper;
        set => Change(ref isKeeper, value);
    }
    public bool IsCaptain
    {
        get => isCaptain;
        set => Change(ref isCaptain, value);
    }
    public Texture? Skin { get; set; }

    void Change<T>(ref T now, T then)
    {
        if (Equals(now, then))
        {
            return;
        }
        now = then;
        Mesh = null;
        FarMesh = null;
    }

    public override void Draw(View view)
    {
        Mesh ??= FootballerModel.Body(hair, isKeeper, isCaptain, far: false);
        FarMesh ??= FootballerModel.Body(hair, isKeeper, isCaptain, far: true);
        base.Draw(view);
    }

    protected override void Prepare(Effect effect)
    {
        effect.Set("_SkinTex", Skin ?? Unpainted);
        effect.Set("blink", Blink);
    }

    static int made;
    readonly float wakefulness = 2.3f + ++made * .618f % 1 * 2.4f;

    /// <summary>How far his eyes are closed, 0 to 1: for a moment every few seconds, each player in his own time.</summary>
    float Blink
    {
        get
        {
            const float lasts = .16f;
            float t = (float)((Time.UnscaledNow + wakefulness / 2) % wakefulness);
            return t < lasts ? MathF.Min(1, 1.5f * MathF.Sin(t / lasts * MathF.PI)) : 0;
        }
    }

    /// <summary>A plain shirt, to be printed on.</summary>
    public static Material NewShirt()
    {
        var shirt = new Material("figure") { Name = "shirt" };
        shirt.SetTexture("_Detail", Clear);
        shirt.SetColour("_TextColor", Colour.White);
        shirt.SetVector("_Back", new Vector4(633, 165, 270, 306) / 1024);
        shirt.SetVector("_Chest", new Vector4(279, 219, 63, 63) / 1024);
        return shirt;
    }

    /// <summary>Until his face has been painted.</summary>
    static readonly Texture Unpainted = new(1, 1, [198, 150, 122, 255]);
    static readonly Texture Clear = new(1, 1, [255, 255, 255, 0]);
}
