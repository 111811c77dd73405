using Engine.Drawing;

namespace Strikora.Tests.Engine;

/// <summary>Plays sessions of several minutes with simulated graphics cards.</summary>
public sealed class QualityChooserTests : IDisposable
{
    const int SecondsPerSession = 300;
    const float ShortestFrame = 1 / 60f;

    readonly GraphicsQuality qualityBefore = GraphicsQuality.Current;

    public void Dispose()
    {
        GraphicsQuality.Current = qualityBefore;
        WorldPainter.IsPictureComplete = true;
        WorldPainter.WindowTriangleCount = 0;
    }

    /// <param name="cheap">Milliseconds that the card needs for a cheap picture, without antialiasing.</param>
    /// <param name="rich">Milliseconds for a rich picture, without antialiasing.</param>
    /// <param name="richWithAntialiasing">Milliseconds for a rich picture with antialiasing.</param>
    /// <param name="frame">Milliseconds that the driver lets pass between two pictures, however fast the card is.</param>
    /// <param name="expected">
    /// What the player sees at the end of the first, second and fifth session. "rich+" stands for the rich preset with
    /// antialiasing.
    /// </param>
    /// <param name="maxSlowSeconds">Seconds of all five sessions in which play is slower than it could be.</param>
    [Theory]
    [InlineData("weak", 7, 24, 36, 0, "cheap cheap cheap", 0)]
    [InlineData("middling", 5, 14, 22, 0, "cheap rich rich", 0)]
    [InlineData("strong", 1, 3, 4, 0, "rich+ rich+ rich+", 0)]
    [InlineData("strong, and the driver shows 60 pictures a second", 1, 3, 4, 16.7, "rich+ rich+ rich+", 0)]
    [InlineData("strong, and the driver waits for a screen with 144 Hz", 1, 3, 4, 20.8, "rich+ rich+ rich+", 0)]
    [InlineData("a laptop that shows 30 pictures a second to save power", 3, 7, 10, 33.3, "rich+ rich+ rich+", 0)]
    [InlineData("strong, but busy in its first minute", 1, 3, 4, 0, "cheap rich rich+", 0)]
    [InlineData("middling, but slow once it is hot", 3, 9, 14, 0, "cheap cheap cheap", 30)]
    public void Each_card_gets_the_picture_that_it_can_draw(
        string card,
        double cheap,
        double rich,
        double richWithAntialiasing,
        double frame,
        string expected,
        double maxSlowSeconds
    )
    {
        Preferences.SetInt("antialiasing", 1); // as in the first session of a computer with a graphics card
        var seen = new List<string>();
        double slowSeconds = 0;
        for (int session = 1; session <= 5; session++)
        {
            QualityChooser.ChooseAtStart();
            string visible = "";
            bool isBehindLoadingScreen = true;
            for (double second = 0; second < SecondsPerSession; )
            {
                bool isRich = GraphicsQuality.Current.IsRich;
                double slowness =
                    card.Contains("busy") && session == 1 && second < 60 ? 8
                    : card.Contains("hot") && second > 60 ? 3
                    : 1;
                double needed =
                    slowness
                    * (
                        !isRich ? cheap
                        : QualityChooser.UsesAntialiasing ? richWithAntialiasing
                        : rich
                    );
                double passed = Math.Max(needed, frame) / 1000;
                passed = Math.Max(passed, ShortestFrame);
                second += passed;

                WorldPainter.WindowTriangleCount = 60000;
                WorldPainter.IsPictureComplete = true;
                if (QualityChooser.IsTesting)
                {
                    QualityChooser.AddTestPicture(needed);
                }
                else
                {
                    QualityChooser.AddPicture();
                }
                QualityChooser.AddFrame((float)passed);
                if (!isBehindLoadingScreen)
                {
                    slowSeconds += isRich && needed > 21 ? passed : 0;
                    string now =
                        !isRich ? "cheap "
                        : QualityChooser.UsesAntialiasing ? "rich+ "
                        : "rich ";
                    visible += visible.EndsWith(now, StringComparison.Ordinal) ? "" : now;
                }
                isBehindLoadingScreen &= !WorldPainter.IsPictureComplete;
            }
            string[] pictures = visible.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            Assert.True(pictures.Length <= 2, $"Session {session} went back and forth: {visible}");
            seen.Add(pictures[^1]);
        }
        Assert.Equal(expected, $"{seen[0]} {seen[1]} {seen[4]}");
        Assert.InRange(slowSeconds, 0, maxSlowSeconds);
    }
}
