using Engine.Drawing;
using Strikora.Content;

namespace Strikora.Tests.Match;

/// <summary>The crowd and the weather of a match.</summary>
public class StandsTests
{
    static void PlaySeconds(float seconds)
    {
        for (float t = 0; t < seconds; t += 1 / 60f)
        {
            World.RunFrame(1 / 60f);
        }
    }

    static Particles CreateCrowdEffect(CrowdParticleType type, out ParticleSystem system)
    {
        var holder = new SceneObject("thrower");
        system = holder.Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = 5,
                LifetimeSeconds = .2f,
                Loops = type == CrowdParticleType.Smoke,
            }
        );
        return holder.Add(new Particles { type = type });
    }

    [Fact]
    public void Confetti_bursts_again_and_again_until_it_is_stopped()
    {
        var thrower = CreateCrowdEffect(CrowdParticleType.Konfety, out var system);
        int bursts = 0;
        system.Stopped += () => bursts++;
        thrower.Play();
        PlaySeconds(.4f);
        Assert.Equal(0, system.Count); // the first burst comes after half a second at the earliest
        PlaySeconds(12);
        Assert.InRange(bursts, 3, 18);
        thrower.Stop();
        PlaySeconds(1);
        int then = bursts;
        PlaySeconds(5);
        Assert.Equal(then, bursts);
    }

    [Fact]
    public void Confetti_in_the_air_disappears_while_the_next_burst_waits()
    {
        var thrower = CreateCrowdEffect(CrowdParticleType.Konfety, out var system);
        system.Emit(Vector3.Zero, Vector3.UnitY, 1);
        thrower.Play();
        PlaySeconds(.4f);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void Smoke_goes_from_the_clubs_colour_to_grey_and_clears_when_play_begins()
    {
        var thrower = CreateCrowdEffect(CrowdParticleType.Smoke, out var system);
        thrower.Setup(new(10, 20, 30, 80), new(200, 100, 50));
        Assert.Equal(new Colour(200, 100, 50), system.ColourOverLifetime!.ColourAt(0));
        Assert.Equal(new Colour(128, 128, 128, 0), system.ColourOverLifetime.ColourAt(1));
        var crowd = new SceneObject("crowd").Add(new Crowd { smokeParticles = [thrower] });
        crowd.StopParticles(smoke: true, konfety: true, flash: true);
        crowd.PlayParticles(smoke: true, konfety: true, flash: true);
        PlaySeconds(.1f);
        Assert.NotEqual(0, system.Count);
        crowd.StopParticles(smoke: true, konfety: true, flash: true);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void Spectators_are_animated_by_pictures_in_a_loop()
    {
        var pictures = Enumerable.Range(0, 3).Select(_ => new Texture(1, 1)).ToArray();
        var material = new Material("crowd");
        var crowd = new SceneObject("crowd").Add(new Crowd { crowdMaterial = material, crowdAnimation = pictures });
        var seen = new List<Texture?>();
        for (int i = 0; i < 45; i++)
        {
            World.RunFrame(1 / 60f);
            if (seen.LastOrDefault() != material.MainTexture)
            {
                seen.Add(material.MainTexture);
            }
        }
        Assert.Equal([pictures[1], pictures[2], pictures[0], pictures[1]], seen.Take(4));
        crowd.Enabled = false;
        Assert.Same(pictures[0], material.MainTexture);
    }

    [Theory]
    [InlineData(WeatherType.Sunny, false, 1, 2, 205, 0, false)]
    [InlineData(WeatherType.Rain, false, .3f, 1.5f, 255, 1, false)]
    [InlineData(WeatherType.Snow, false, .7f, 1.5f, 223, 2, true)]
    [InlineData(WeatherType.Snow, true, .7f, 1.5f, 223, 2, false)]
    public void Each_weather_has_its_grass_light_and_sky(
        WeatherType type,
        bool practice,
        float grassShininess,
        float lightIntensity,
        byte lightBlue,
        int skyIndex,
        bool hasLamps
    )
    {
        Material grass = new("pitch");
        Material heaven = new("sky");
        var skies = Enumerable.Range(0, 3).Select(_ => new Texture(1, 1)).ToArray();
        var sun = new SceneObject("sun").Add<Light>();
        var weather = new SceneObject("weather").Add(
            new Weather
            {
                hriskoMat = grass,
                skyboxMat = heaven,
                hriskoLight = sun,
                skyboxTextures = skies,
                rainTemplate = new("rain", _ => { }),
                snowTemplate = new("snow", _ => { }),
                nightLightsTemplate = new("lamps", _ => { }),
            }
        );
        weather.SetWeather(WeatherType.Rain, practice);
        weather.SetWeather(type, practice);
        Assert.Equal(
            (grassShininess, lightIntensity, lightBlue),
            (grass.GetFloat("_Shininess"), sun.Intensity, sun.Colour.B)
        );
        Assert.Same(skies[skyIndex], heaven.MainTexture);
        Assert.Equal(
            (type == WeatherType.Rain, type == WeatherType.Snow, hasLamps),
            (
                weather.rain is { IsActiveItself: true },
                weather.snow is { IsActiveItself: true },
                weather.nightLights is { IsActiveItself: true }
            )
        );
        // All matches share these materials, so the weather has to restore them when it is destroyed.
        weather.Object.DestroyNow();
        Assert.Equal(1, grass.GetFloat("_Shininess"));
        Assert.Same(skies[0], heaven.MainTexture);
    }

    /// <summary>
    /// The score is 8:1. An 8 has more bright pixels than a 1, so the test can tell them apart. At half-time the teams
    /// change ends on the pitch, but not on the big screen.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_big_screen_shows_each_team_s_goals_beside_its_colour(bool secondHalf)
    {
        using var game = new RealMatch().ChooseMatch(atHome: !secondHalf).Open().KickOff();
        if (secondHalf)
        {
            game.ChangeEnds();
        }
        game.Score.SetScore(8, 1);
        using var screen = new ScoreScreen();
        Waiting.Until(() =>
        {
            screen.Show(game.Match);
            return screen.Picture.Pixels[^1] > 0;
        });
        int width = screen.Picture.Width;
        Colour[] pixels = [.. screen.Picture.Pixels.Chunk(4).Select(one => new Colour(one[0], one[1], one[2]))];
        Assert.Equal(
            (
                Database.Teams.GetTeamById(17)!.FlagColor.WithAlpha(1),
                Database.Teams.GetTeamById(65)!.FlagColor.WithAlpha(1)
            ),
            (pixels[0], pixels[width - 1])
        );
        Assert.True(Ink(width / 3, width / 2) > Ink(width / 2, width * 2 / 3) * 1.3f, "The screen shows 1 : 8.");

        int Ink(int from, int to) =>
            pixels.Where((one, i) => i % width >= from && i % width < to && one.B > 200).Count();
    }

    [Fact]
    public void Both_stadiums_load_with_their_crowds_without_a_window()
    {
        GameScenes.Define();
        foreach (int number in new[] { Core.SceneStadionKingdom, Core.SceneStadionDruhy })
        {
            Finish(Scenes.Load(number));
            Assert.NotNull(Stadium.Instance);
            Finish(Scenes.LoadAdditive(Stadium.Instance.CrowdSceneId));
            Assert.True(World.Find<Crowd>() is { Enabled: true });
        }
        Assert.Equal(0, Graphics.ResourceCount);

        static void Finish(Operation load) => Waiting.Until(() => load.IsDone);
    }
}
