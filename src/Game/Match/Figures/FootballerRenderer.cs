using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>
/// Draws a footballer with kit, skin and hair. The material is the shirt, with name and number printed on it.
/// </summary>
public sealed class FootballerRenderer : SkinnedRenderer
{
    /// <summary>
    /// Height of the footballer, as a fraction (0 to 1) of the picture, above which the detailed model with the moving
    /// face is drawn.
    /// </summary>
    const float CloseWhenRich = .2f;
    const float CloseWhenCheap = .3f;

    static readonly Skin anybody = new("#c6967a", "#3a2418", "#5c4428", ["#1e2026", "#ffffff"]);

    // The detailed model's shaders for kit, skin and face. A driver takes long to compile each of them at its first
    // use. So the first figures on a pitch use them behind the loading screen, and no close view has to wait later.
    static readonly ShaderDebut inPortrait = new(shaders: 3);
    static readonly ShaderDebut onPitch = new(shaders: 3);

    Skin looks = anybody;
    bool isKeeper;
    bool isCaptain;
    CloseModel? closeParts;

    /// <summary>Hair and facial features. They have to match the texture in <see cref="Skin"/>.</summary>
    public Skin Looks
    {
        get => looks;
        set => Change(ref looks, value);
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
    internal Face Face { get; } = new();

    void Change<T>(ref T now, T then)
    {
        if (Equals(now, then))
        {
            return;
        }
        now = then;
        Mesh = null;
        FarMesh = null;
        closeParts = null;
    }

    public override void Draw(View view)
    {
        FarMesh ??= FootballerModel.Body(looks.HairStyle, isKeeper, isCaptain, far: true);
        float height = view.Size(Transform.Position) * Sheet.FigureHeight;
        if (
            (!onPitch.IsOver && !view.HasOwnLight)
            || height > (Quality.Current.IsRich ? CloseWhenRich : CloseWhenCheap)
        )
        {
            DrawClose(view);
            return;
        }
        Mesh ??= FootballerModel.Body(looks.HairStyle, isKeeper, isCaptain, far: false);
        base.Draw(view);
    }

    void DrawClose(View view)
    {
        if (Figure == null || Material == null || !view.Sees(Transform.Position, Radius))
        {
            return;
        }
        int shaders = (view.HasOwnLight ? inPortrait : onPitch).Advance();
        closeParts ??= FootballerModel.CloseParts(looks, isKeeper, isCaptain);
        var place = Transform.ToWorldMatrix;

        var kit = Use(Quality.Current.IsRich ? "CLOSE RIM" : "CLOSE");
        foreach (var part in closeParts.Kit)
        {
            kit.Draw(part, place, Figure.BonesAt(Transform));
        }
        if (shaders < 2)
        {
            return;
        }

        var skin = Use("CLOSE SKIN");
        Face.Show(skin, looks, Figure);
        foreach (var part in closeParts.Skin)
        {
            skin.Draw(part, place, Figure.BonesAt(Transform));
        }
        if (shaders < 3)
        {
            return;
        }

        var face = Use("CLOSE SKIN FACE");
        Face.Show(face, looks, Figure);
        face.Draw(closeParts.Face, place, Figure.BonesAt(Transform));

        Effect Use(string variant)
        {
            var effect = Material.Use(view, variant);
            effect.Set("here", view.LightAt(Transform.Position));
            Prepare(effect);
            return effect;
        }
    }

    protected override void Prepare(Effect effect) => effect.Set("_SkinTex", Skin ?? Unpainted);

    /// <summary>Creates the material of a plain shirt, on which name and number can be printed.</summary>
    public static Material NewShirt()
    {
        var shirt = new Material("figure") { Name = "shirt" };
        shirt.SetTexture("_Detail", Clear);
        shirt.SetColour("_TextColor", Colour.White);
        shirt.SetVector("_Back", new Vector4(633, 165, 270, 306) / 1024);
        shirt.SetVector("_Chest", new Vector4(279, 219, 63, 63) / 1024);
        return shirt;
    }

    /// <summary>Plain skin, used until the footballer's own skin has been painted.</summary>
    static readonly Texture Unpainted = new(1, 1, [198, 150, 122, 255]);
    static readonly Texture Clear = new(1, 1, [255, 255, 255, 0]);
}
