using System.CommandLine;
using Engine.Drawing;
using Engine.Host;
using Strikora.Content;

namespace Strikora.Stage;

/// <summary>The options given on the command line, by the names that <see cref="Commands"/> defines.</summary>
sealed class Options(ParseResult parsed)
{
    const int MaxSidePixels = 8192;

    public string Argument => parsed.GetRequiredValue((Argument<string>)parsed.CommandResult.Command.Arguments[0]);

    public string? this[string name] => parsed.GetValue<string>("--" + name);

    public bool Has(string name) =>
        parsed.GetResult("--" + name) is System.CommandLine.Parsing.OptionResult { Implicit: false };

    public int Number(string name, int defaultValue) => parsed.GetValue<int?>("--" + name) ?? defaultValue;

    /// <summary>
    /// Opens the window for pictures that people look at. Unless --quality cheap is given, they show what a player with a
    /// graphics card sees.
    /// </summary>
    public void OpenWindowForPictures(bool hidden = true)
    {
        var (width, height) = Size("size", 1920, 1080);
        GraphicsQuality.Current = GraphicsQuality.Rich;
        GraphicsQuality.IsPresetLocked = true;
        ApplyQuality();
        QualityChooser.UsesAntialiasing = GraphicsQuality.Current.IsRich;
        GameHost.Open("Strikora", width, height, hidden);
    }

    /// <summary>Sets the drawing quality that --quality names, if it is given.</summary>
    public void ApplyQuality()
    {
        if (this["quality"] is { } name)
        {
            GraphicsQuality.Current =
                GraphicsQuality.FindByName(name)
                ?? throw new UsageException("The option --quality takes cheap or rich.");
            GraphicsQuality.IsPresetLocked = true;
        }
    }

    /// <summary>The weather that --weather names.</summary>
    public WeatherType Weather(WeatherType defaultWeather) =>
        this["weather"] is not { } name ? defaultWeather
        : Enum.TryParse(name, ignoreCase: true, out WeatherType weather) ? weather
        : throw new UsageException("The option --weather takes sunny, rain or snow.");

    /// <summary>Loads the development scene that --scene names, or otherwise the game's first scene.</summary>
    public void LoadScene()
    {
        if (this["scene"] is not { } scene)
        {
            Scenes.Load(GameScenes.First);
        }
        else if (!DevelopmentScenes.Load(scene))
        {
            throw new UsageException(
                $"There is no scene \"{scene}\". There are: {string.Join(", ", DevelopmentScenes.Names)}."
            );
        }
    }

    /// <summary>The screens that --only names, or all, each with the method that opens it.</summary>
    public Dictionary<string, Action<GameDriver>> SelectedScreens
    {
        get
        {
            string[] beginnings = (this["only"] ?? "").Split(',');
            var rows = ScreenTable
                .OpenersByScreenName.Where(row =>
                    beginnings.Any(start => row.Key.StartsWith(start, StringComparison.Ordinal))
                )
                .ToDictionary();
            return rows.Count > 0
                ? rows
                : throw new UsageException(
                    $"There is no such screen. There are: {string.Join(", ", ScreenTable.OpenersByScreenName.Keys)}."
                );
        }
    }

    public (int Width, int Height) Size(string name, int width, int height)
    {
        if (this[name] is not { } text)
        {
            return (width, height);
        }
        if (text.Split('x') is [var first, var second] && IsSide(first, out width) && IsSide(second, out height))
        {
            return (width, height);
        }
        throw new UsageException($"--{name} needs a size such as 1280x720, not \"{text}\".");

        static bool IsSide(string text, out int pixels) =>
            int.TryParse(text, CultureInfo.InvariantCulture, out pixels) && pixels is > 0 and <= MaxSidePixels;
    }
}
