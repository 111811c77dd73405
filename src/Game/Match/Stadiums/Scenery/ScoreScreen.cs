using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>
/// The picture on the stadium's big screens. It is painted again in the background when score or minute change.
/// </summary>
sealed class ScoreScreen : IDisposable
{
    const int Width = 512;
    const int Height = 192;

    static readonly Colour backgroundColour = new(10, 16, 36);
    static readonly Colour minuteColour = new(255, 206, 60);

    readonly Raster canvas = new(Width, Height);
    (int, int, int) shown = (0, 0, -1);
    Task? paintingTask;

    public Texture Picture { get; } = new(Width, Height) { HasMipmaps = true };

    /// <summary>Updates the picture to the match's score and minute. Without a match, it shows the game's name.</summary>
    public void Show(Game? match)
    {
        if (paintingTask is { IsCompletedSuccessfully: true })
        {
            canvas.Pixels.CopyTo(Picture.Pixels, 0);
            Picture.MarkChanged();
            paintingTask = null;
        }
        (int home, int guests, int minute) now = match is null
            ? (-1, -1, 0)
            : (match.UIGameScore.HomeScore, match.UIGameScore.AwayScore, match.UIGameTime.GameMinutes);
        if (paintingTask == null && shown != now)
        {
            shown = now;
            StartPainting(now.home, now.guests, now.minute);
        }
    }

    // This is a separate method, because in <c>Show</c> the lambda's captured variables would be allocated in every frame.
    void StartPainting(int homeGoals, int awayGoals, int minute)
    {
        TeamDefinition? a = Database.Teams.GetTeamById(GameInfo.Instance.HomeTeamId);
        TeamDefinition? b = Database.Teams.GetTeamById(GameInfo.Instance.AwayTeamId);
        paintingTask =
            homeGoals < 0 || a == null || b == null
                ? Task.Run(() =>
                    Paint("", backgroundColour, "", backgroundColour, Device.ProductName.ToUpperInvariant(), "")
                )
                : Task.Run(() =>
                    Paint(
                        a.ShortestName,
                        a.FlagColor.WithAlpha(1),
                        b.ShortestName,
                        b.FlagColor.WithAlpha(1),
                        $"{homeGoals} : {awayGoals}",
                        $"{minute}'"
                    )
                );
    }

    void Paint(string homeName, Colour homeColour, string awayName, Colour awayColour, string score, string minute)
    {
        const int side = 150;
        canvas.Fill(Shapes.Box(0, 0, Width, Height), backgroundColour);
        canvas.Fill(Shapes.Box(0, 0, side, Height), homeColour);
        canvas.Fill(Shapes.Box(Width - side, 0, side, Height), awayColour);
        SignWriter.WriteCentred(canvas, homeName, side / 2, Height / 2, 72, TextColourOn(homeColour));
        SignWriter.WriteCentred(canvas, awayName, Width - side / 2, Height / 2, 72, TextColourOn(awayColour));
        SignWriter.WriteCentred(canvas, score, Width / 2, minute == "" ? Height / 2 : 78, 112, Colour.White);
        SignWriter.WriteCentred(canvas, minute, Width / 2, 156, 46, minuteColour);
    }

    static Colour TextColourOn(Colour background) =>
        background.R * .3f + background.G * .59f + background.B * .11f > 160 ? backgroundColour : Colour.White;

    public void Dispose() => Picture.Dispose();
}
