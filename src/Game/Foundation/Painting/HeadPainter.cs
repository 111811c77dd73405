using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>
/// Paints half of a head as a flat picture, from the nose to the back. The model mirrors it. Positions are given in degrees
/// around the head and metres above the ground, as in art/footballer.
/// </summary>
sealed class HeadPainter(Skin skin, int width, int height)
{
    const float BottomHeightMetres = 1.43f;
    const float TopHeightMetres = 1.84f;

    /// <summary>
    /// Fraction of the picture's width that is a margin at each side, so that neighbouring pictures on the sheet don't show
    /// on the head.
    /// </summary>
    const float MarginFraction = 24 / 512f;

    /// <summary>
    /// Fraction of the picture's width that the front of the head takes: the first 90 degrees from the nose.
    /// </summary>
    const float FrontFraction = .64f;

    static readonly Outline scalp = Shapes.Parse(
        "M -30,1.773 L 30,1.775 43,1.777 48,1.772 53,1.752 62,1.731 73,1.716 77,1.684 85,1.682 87,1.714 100,1.718"
            + " 114,1.699 122,1.657 141,1.626 180,1.618 220,1.618 220,1.9 -30,1.9"
    );
    static readonly Outline fullBeard = Shapes.Parse(
        "M -20,1.591 L 14,1.589 23,1.598 21,1.622 -20,1.626 -20,1.636 14,1.635 28,1.625 46,1.625 66,1.646 76,1.690"
            + " 85,1.690 88,1.640 95,1.602 83,1.574 50,1.551 -20,1.536"
    );
    static readonly Outline goatee = Shapes.Parse(
        "M -20,1.591 L 12,1.587 21,1.596 19,1.622 -20,1.627 -20,1.635 12,1.634 23,1.622 27,1.606 27,1.572 19,1.549 -20,1.545"
    );

    readonly Raster picture = new(width, height);
    readonly Colour skinColour = Colour.Parse(skin.Tone);
    readonly Colour hairColour = Colour.Parse(skin.Hair);

    Colour ShadowColour => skinColour.Lerp(new(70, 22, 22), .4f);

    /// <summary>
    /// Paints the skin, the scalp and the base of a beard. For models seen from near, the shader draws the facial
    /// features on top.
    /// </summary>
    public Raster PaintBareHead()
    {
        var blush = skinColour.Lerp(new(222, 72, 62), .3f);
        picture.Fill(Shapes.Box(0, 0, width, height), skinColour);
        Spray(Oval(21, 1.695f, 13, .014f), ShadowColour, blur: 9, strength: .28f);
        Spray(Oval(31, 1.650f, 13, .015f), blush, blur: 16, strength: .5f);
        Spray(Oval(0, 1.655f, 6, .010f), blush, blur: 7, strength: .55f);
        Spray(Oval(98, 1.682f, 6, .024f), blush, blur: 7, strength: .7f);
        Spray(Oval(5, 1.6425f, 2.4f, .002f), ShadowColour, blur: 2, strength: .9f);
        Spray(scalp, skinColour.Lerp(hairColour, .85f), blur: 4, strength: skin.Scalp);
        if (skin.Beard == Beard.Stubble)
        {
            Spray(fullBeard, hairColour, blur: 7, strength: .3f);
        }
        else if (skin.Beard != Beard.None)
        {
            Spray(skin.Beard == Beard.Full ? fullBeard : goatee, hairColour, blur: 4, strength: .8f);
        }
        return picture;
    }

    /// <summary>Paints the facial features into the picture, for models seen from farther away.</summary>
    public Raster AddFacialFeatures()
    {
        picture.Fill(Unroll(Oval(21.5f, 1.690f, 10, .0095f)), ShadowColour.Lerp(Colour.Black, .5f));
        picture.Fill(Unroll(Oval(21.5f, 1.688f, 9.5f, .008f)), new(240, 238, 232));
        picture.Fill(Unroll(Oval(20.5f, 1.689f, 5.2f, .009f)), Colour.Parse(skin.Eyes).Lerp(Colour.Black, .55f));
        picture.Fill(Unroll(Oval(21.5f, 1.716f, 14, .0045f * skin.Brow)), hairColour.Lerp(Colour.Black, .25f));
        picture.Fill(Unroll(Oval(0, 1.611f, 14, .003f)), ShadowColour.Lerp(new(110, 30, 34), .5f));
        return picture;
    }

    static Outline Oval(float angle, float y, float degrees, float metres) =>
        Shapes.Disc(angle, y, degrees, metres, corners: 24);

    /// <summary>Paints an area with soft edges. The blur is in pixels at a picture width of 512.</summary>
    void Spray(Outline area, Colour ink, float blur, float strength) =>
        picture.Spray(Unroll(area), ink, blur * width / 512, strength);

    Outline Unroll(Outline area) => new Outline().Add(area.Loops[0].Select(Unroll));

    Vector2 Unroll(Vector2 place)
    {
        float quarters = place.X / 90;
        float around = quarters < 1 ? quarters * FrontFraction : FrontFraction + (quarters - 1) * (1 - FrontFraction);
        return new(
            width * (MarginFraction + around * (1 - 2 * MarginFraction)),
            height * (TopHeightMetres - place.Y) / (TopHeightMetres - BottomHeightMetres)
        );
    }
}
