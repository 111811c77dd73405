using Engine.Drawing;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Takes each practice's picture for the maps from the level itself, while its bot plays it.</summary>
static class LevelPhotographer
{
    const int Width = 768;
    const int Height = 432;

    /// <summary>Its red kit stands out against the grass.</summary>
    const int Club = 17;

    /// <summary>Taken larger and made smaller: smooth edges on every machine.</summary>
    const int Finer = 2;

    /// <summary>How far into the first attempt the picture is taken, and at the latest.</summary>
    const float Moment = .3f;
    const float LatestSeconds = 6;

    /// <summary>A little closer than the player sees it, since the picture is small.</summary>
    const float Zoom = .86f;

    public static void Take(string folder, Func<LevelNode, bool> isWanted, bool withMatch)
    {
        Host.Open("Strikora", Width * Finer, Height * Finer, hidden: true);
        Quality.Current = Quality.Rich;
        foreach (
            var node in LevelNode
                .All.Where(node => node.HasLayout && isWanted(node))
                .DistinctBy(node => node.Practice.Id)
        )
        {
            float seconds = MathF.Min(LatestSeconds, Play(node, float.PositiveInfinity, folder) * Moment);
            Play(node, seconds, folder);
        }
        if (withMatch)
        {
            using var game = new GameDriver();
            Host.Paints = true;
            game.OpenMatch(info => info.SetGameParams(1, 1, 1, SpecialMode.None));
            Host.Paints = false;
            game.KickOff();
            game.Seconds(3);
            Save(game, folder, Database.Pratcises.Pratcises.First(practice => practice.MatchId > 0).Image);
        }
        Host.Close();
    }

    /// <returns>The seconds that the first attempt took.</returns>
    static float Play(LevelNode node, float secondsUntilPicture, string folder)
    {
        using var game = new GameDriver();
        foreach (
            string key in (string[])
                [
                    Core.SelectedCareerTeamIDKey,
                    Core.SelectedCopaTeamIDKey,
                    Core.SelectedEuroTeamIDKey,
                    Core.SelectedLoCTeamIDKey,
                ]
        )
        {
            GameData.SetInt(key, Club);
        }
        Host.Paints = false;
        game.OpenLevel(node, WeatherType.Sunny);
        var run = new LevelRun(game, Skill.Good) { BannerSeconds = 0 };
        game.BeforeFrame = () =>
        {
            if (run.AttemptSeconds >= secondsUntilPicture)
            {
                game.BeforeFrame = null;
                Save(game, folder, node.Practice.Image);
            }
        };
        run.PlayAttempt();
        return run.Seconds;
    }

    static void Save(GameDriver game, string folder, string name)
    {
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            canvas.Alpha = 0;
        }
        Engine.Drawing.Camera.Main!.FieldOfView *= Zoom;
        string file = Path.Combine(folder, name.ToLowerInvariant() + ".jpg");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Host.Paints = true;
        Screen.Finished += Look;
        game.Frames();
        Screen.Finished -= Look;
        Host.Paints = false;
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            canvas.Alpha = 1;
        }
        Console.WriteLine(file);

        void Look() => Snapshot.Shrink(Snapshot.Take(), Width).Save(file);
    }
}
