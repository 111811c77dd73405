using System.Collections;

namespace Strikora.Workshop;

/// <summary>
/// Plays a level with stick and buttons, knowing only what a person would see on the screen. The play is a coroutine:
/// <c>yield return null</c> waits for one frame, and <c>yield return</c> with another coroutine plays that one to its
/// end.
/// </summary>
abstract partial class Bot
{
    readonly Stack<IEnumerator> scripts = new();

    protected Skill Skill { get; private set; } = Skill.Fair;

    protected static PratciseGame CurrentGame => PratciseGame.Instance!;

    protected static Ball Ball => CurrentGame.Ball;

    /// <summary>The footballer whom the bot controls at present.</summary>
    protected static SoccerPlayer Me => (SoccerPlayer)CurrentGame.ControlledPlayer!;

    /// <summary>Centre of the goal at +x.</summary>
    protected static Vector3 Goal => new(PitchDimensions.HalfLength, 0, 0);

    /// <summary>
    /// Creates the bot whose class derives from <see cref="Bot{TLevel}"/> for the level's class or its nearest base class.
    /// Returns null if there is none.
    /// </summary>
    public static Bot? CreateFor(PratciseData level)
    {
        var bots = typeof(Bot)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Bot)) && !type.IsAbstract)
            .ToArray();
        for (var kind = level.GetType(); kind != typeof(PratciseData); kind = kind.BaseType!)
        {
            if (Array.Find(bots, typeof(Bot<>).MakeGenericType(kind).IsAssignableFrom) is { } found)
            {
                return (Bot)Activator.CreateInstance(found)!;
            }
        }
        return null;
    }

    public void TakeControls(ScriptedInput input, Skill skill)
    {
        scriptedInput = input;
        Skill = skill;
    }

    /// <summary>
    /// Releases all keys and ends the present script. The next attempt starts the script anew, after one reaction time.
    /// </summary>
    public void EndAttempt()
    {
        scripts.Clear();
        scripts.Push(Pause(Skill.ReactionSeconds).GetEnumerator());
        recordedPositions.Clear();
        scriptedInput.ReleaseAll();
    }

    /// <summary>Plays one frame of an attempt.</summary>
    public void Update()
    {
        RecordPositions();
        bool hasBegunAnew = false;
        while (scripts.Count > 0 || !hasBegunAnew)
        {
            if (scripts.Count == 0)
            {
                hasBegunAnew = true;
                scripts.Push(Play().GetEnumerator());
            }
            var script = scripts.Peek();
            if (!script.MoveNext())
            {
                scripts.Pop();
            }
            else if (script.Current is IEnumerable inner)
            {
                scripts.Push(inner.GetEnumerator());
            }
            else
            {
                return;
            }
        }
    }

    /// <summary>Plays one attempt. If this script ends before the attempt does, it starts again.</summary>
    protected abstract IEnumerable Play();

    protected static IEnumerable Pause(float seconds)
    {
        for (float left = seconds; left > 0; left -= GameDriver.FrameSeconds)
        {
            yield return null;
        }
    }

    protected static IEnumerable WaitUntil(Func<bool> condition, float maxSeconds = float.PositiveInfinity)
    {
        for (float left = maxSeconds; left > 0 && !condition(); left -= GameDriver.FrameSeconds)
        {
            yield return null;
        }
    }
}

/// <summary>Base of the bot for one class of levels. <see cref="Bot.CreateFor"/> finds bots by this base class.</summary>
abstract class Bot<TLevel> : Bot
    where TLevel : PratciseData
{
    protected static TLevel Level => (TLevel)CurrentGame.Data!;
}
