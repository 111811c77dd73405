using System.Collections;

namespace Strikora.Workshop;

/// <summary>
/// Plays a level with stick and buttons, from what the picture shows. His play is a script: <c>yield return null</c> waits
/// a frame, and <c>yield return</c> another script plays that one to its end.
/// </summary>
abstract partial class Bot
{
    readonly Stack<IEnumerator> scripts = new();

    protected Skill Skill { get; private set; } = Skill.Fair;

    protected static PratciseGame Host => PratciseGame.Instance!;

    protected static Ball Ball => Host.Ball;

    /// <summary>The figure that he steers now.</summary>
    protected static SoccerPlayer Me => (SoccerPlayer)Host.ControlledPlayer!;

    /// <summary>The middle of the goal at +x.</summary>
    protected static Vector3 Goal => new(Sheet.HalfLength, 0, 0);

    /// <summary>The bot whose class derives from <see cref="Bot{TLevel}"/> for this level's class or its nearest base.</summary>
    public static Bot? For(PratciseData level)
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

    public void SitDown(ScriptedInput input, Skill skill)
    {
        hand = input;
        Skill = skill;
    }

    /// <summary>He lets go of everything; the next frame of play begins his script anew.</summary>
    public void EndAttempt()
    {
        scripts.Clear();
        scripts.Push(Pause(Skill.Reaction).GetEnumerator());
        trails.Clear();
        hand.ReleaseAll();
    }

    /// <summary>One frame of an attempt.</summary>
    public void Update()
    {
        Look();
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

    /// <summary>One attempt. A script that ends before the attempt does begins again.</summary>
    protected abstract IEnumerable Play();

    protected static IEnumerable Pause(float seconds)
    {
        for (float left = seconds; left > 0; left -= GameDriver.FrameSeconds)
        {
            yield return null;
        }
    }

    protected static IEnumerable Until(Func<bool> condition, float limit = float.PositiveInfinity)
    {
        for (float left = limit; left > 0 && !condition(); left -= GameDriver.FrameSeconds)
        {
            yield return null;
        }
    }
}

/// <summary>The bot of one class of level. It is found by its base class; no list names it.</summary>
abstract class Bot<TLevel> : Bot
    where TLevel : PratciseData
{
    protected static TLevel Level => (TLevel)Host.Data!;
}
