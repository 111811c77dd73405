using Engine.Animation;
using Engine.Drawing;
using Engine.Sound;

namespace Strikora.Tests;

/// <summary>
/// Writes down how a match goes, one line for each second in which something happens: who has the ball, what the player
/// does with it, and what appears and sounds. Any change in decisions or flights soon leads to other lines. The last
/// lines tell what the match has counted for achievements and quests.
/// </summary>
sealed class Course : IDisposable
{
    /// <summary>
    /// Seconds between two lines that also give the score, the positions of ball and camera, and the players'
    /// animations.
    /// </summary>
    const int SecondsBetweenPictures = 10;

    readonly List<string> lines = [];
    readonly List<string> events = [];
    readonly Scenery scenery = new();
    readonly SortedDictionary<string, int> heard = new(StringComparer.Ordinal);
    readonly SortedSet<string> seen = new(StringComparer.Ordinal);
    readonly Counting counting = Game.Instance!.Counting;
    double now;
    string? phase;

    /// <param name="quests">Ids of today's quests, whose progress is written down, too.</param>
    public Course(params int[] quests)
    {
        counting.Achievements.Create();
        var today = new DailyQuestsProgressSave();
        foreach (var (place, quest) in quests.Index())
        {
            today.AddItem(place, new(quest, maxProgress: 9999, difficulty: place, 0, 0));
        }
        Core.Save(Core.DailyQuestsProgressSaveFile, today);
        counting.Quests.LoadProgress(force: true);
        Mixer.Started += Hear;
        CameraFollowTarget.CameraChanged += Turn;
        Ball.Instance!.OwnerChanged += Pass;
    }

    public IEnumerable<string> Lines =>
        lines.Concat(seen).Concat(heard.Select(sound => $"heard {sound.Key} {sound.Value} times")).Concat(Counted());

    public void Dispose()
    {
        Mixer.Started -= Hear;
        CameraFollowTarget.CameraChanged -= Turn;
    }

    /// <summary>Notes what has changed in the last frame. Has to be called after every frame.</summary>
    public void Watch(Game match)
    {
        scenery.Watch();
        int second = (int)now;
        now += Time.Delta;
        if (PhaseTable.NameOf(match.State, match.Flags) is { } name && name != phase)
        {
            phase = name;
            events.Add($"[{name}]");
        }
        if ((int)now == second)
        {
            return;
        }
        events.AddRange(Renderer.All.OfType<LineRenderer>().Select(Describe));
        events.AddRange(scenery.Appearances());
        seen.UnionWith(
            Sight.Texts.Where(text => text.Length > 2).Select(text => $"text {text.ReplaceLineEndings(" / ")}")
        );
        if (second % SecondsBetweenPictures == 0)
        {
            events.Add(Picture(match));
        }
        if (events.Count > 0)
        {
            lines.Add($"{second, 3} {string.Join(", ", events)}");
        }
        events.Clear();
    }

    IEnumerable<string> Counted()
    {
        foreach (var achievement in Database.Achievements!.AllAchievements(activeOnly: true))
        {
            if (counting.Achievements.GetProgressById(achievement.Id, out var item) && item.CurrentProgress > 0)
            {
                yield return $"achievement {achievement.Name}: {item.CurrentProgress}";
            }
        }
        foreach (var quest in counting.Quests.Save!.AvailableQuests)
        {
            yield return $"quest {Database.DailyQuests!.GetQuestDefinition(quest.Id)!.Name}: {quest.CurrentProgress}";
        }
    }

    void Hear(SoundClip clip) => heard[clip.Name] = heard.GetValueOrDefault(clip.Name) + 1;

    void Turn(CameraMode mode, int index) => events.Add($"camera {index}");

    void Pass(BallOwner? owner)
    {
        if (owner is SoccerPlayer now)
        {
            events.Add($"{Name(now)} has it");
        }
        else if (Ball.Instance!.PreviousOwner is SoccerPlayer before)
        {
            events.Add($"{Name(before)} {before.State}");
        }
    }

    static string Describe(LineRenderer line) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{line.Object.Name} from {line.Points[0].X:F0} {line.Points[0].Z:F0} to {line.Points[^1].X:F0} {line.Points[^1].Z:F0}"
        );

    static string Name(SoccerPlayer player) => $"{player.ParentTeam.TeamSide} {player.PlayerNumber}";

    static string Picture(Game match)
    {
        var ball = Ball.Instance!.Position;
        var camera = Camera.Main!.Transform;
        var poses = match
            .teamA.Players.Concat(match.teamB.Players)
            .Select(player => player!.Object.Get<Animator>()!.Seen(0).Name)
            .CountBy(name => name)
            .OrderBy(pose => pose.Key, StringComparer.Ordinal)
            .Select(pose => $"{pose.Value} {pose.Key}");
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{match.UIGameScore.HomeScore}-{match.UIGameScore.AwayScore}, ball at {ball.X:F0} {ball.Z:F0}, camera at {camera.Position.X:F0} {camera.Position.Y:F0} {camera.Position.Z:F0}, {string.Join(" ", poses)}"
        );
    }
}
