using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>
/// Paints the texture of a footballer's head, body, hair and boots. Its panels are those of art/footballer/atlas.py.
/// </summary>
static class SkinPainter
{
    const int SheetSize = 1024;
    const int HeadHeightPixels = 640;

    /// <summary>
    /// Each panel is painted this many pixels beyond its edges, so that neighbouring panels don't show at the seams.
    /// </summary>
    const float BleedPixels = 7;

    static readonly Vector4 BodyPanel = new(8, 656, 300, 360);
    static readonly Vector4 HairPanel = new(324, 656, 300, 360);
    static readonly Vector4 BootPanel = new(640, 656, 376, 360);

    public static Raster Paint(Skin skin, int size)
    {
        var sheet = new Raster(size, size);
        var tone = Colour.Parse(skin.Tone);
        sheet.Fill(Shapes.Box(0, 0, size, size), tone);

        var head = new HeadPainter(skin, size / 2, size * HeadHeightPixels / SheetSize);
        sheet.Draw(head.PaintBareHead(), 0, 0);
        sheet.Draw(head.AddFacialFeatures(), size / 2, 0);

        var elbowsAndKnees = PanelPart(sheet, BodyPanel, 0, .14f, 1, .17f)
            .Add(PanelPart(sheet, BodyPanel, 0, .78f, 1, .84f));
        sheet.Spray(elbowsAndKnees, tone.Lerp(new(214, 70, 60), .3f), blur: 14f * size / SheetSize, strength: .4f);
        PaintHair(sheet, Colour.Parse(skin.Hair), tone);
        PaintBoot(sheet, leather: Colour.Parse(skin.Boots[0]), stripeColour: Colour.Parse(skin.Boots[1]));
        return sheet;
    }

    /// <summary>
    /// Paints the hair's colours from top to bottom: lighter tips, the hair's own colour, then stubble on the skin.
    /// </summary>
    static void PaintHair(Raster sheet, Colour hair, Colour tone)
    {
        const int Bands = 60;
        var tips = hair.Lerp(new(255, 214, 160), .13f);
        var stubble = tone.Lerp(hair, .5f);
        for (int i = 0; i < Bands; i++)
        {
            float down = (float)i / Bands;
            var ink = down < .5f ? tips.Lerp(hair, down * 2) : hair.Lerp(stubble, Math.Max(0, down - .62f) / .38f);
            float top = i == 0 ? -BleedPixels / HairPanel.W : down;
            sheet.Fill(PanelPart(sheet, HairPanel, -.02f, top, 1.02f, down + 2f / Bands), ink);
        }
    }

    /// <summary>
    /// Paints a boot. From left to right the texture runs once around the foot, beginning under the sole. From top to
    /// bottom it runs from heel to toe.
    /// </summary>
    static void PaintBoot(Raster sheet, Colour leather, Colour stripeColour)
    {
        const int Laces = 5;
        float bleed = BleedPixels / BootPanel.Z;
        sheet.Fill(PanelPart(sheet, BootPanel, -bleed, -bleed, 1 + bleed, 1 + bleed), leather);
        sheet.Fill(
            PanelPart(sheet, BootPanel, -bleed, 0, .13f, 1).Add(PanelPart(sheet, BootPanel, .87f, 0, 1 + bleed, 1)),
            stripeColour
        );
        sheet.Fill(PanelPart(sheet, BootPanel, .3f, 0, .7f, .05f), stripeColour);
        var sides = Shapes.Parse("M .15,.42 L .34,.58 .34,.68 .15,.56 M .85,.42 L .85,.56 .66,.68 .66,.58");
        sheet.Fill(PlaceOnPanel(sheet, BootPanel, sides), stripeColour);
        for (int i = 0; i < Laces; i++)
        {
            float down = .433f + .055f * i;
            sheet.Fill(PanelPart(sheet, BootPanel, .44f, down, .56f, down + .014f), new(240, 240, 240));
        }
    }

    /// <summary>Returns a rectangle on the sheet, whose edges are given as fractions of a panel.</summary>
    static Outline PanelPart(Raster sheet, Vector4 panel, float left, float top, float right, float bottom) =>
        PlaceOnPanel(sheet, panel, Shapes.Box(left, top, right - left, bottom - top));

    static Outline PlaceOnPanel(Raster sheet, Vector4 panel, Outline shape) =>
        shape.Transform(new Matrix3x2(panel.Z, 0, 0, panel.W, panel.X, panel.Y) * ((float)sheet.Width / SheetSize));
}
