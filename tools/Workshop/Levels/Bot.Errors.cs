using System.Collections;

namespace Strikora.Workshop;

// How bots make mistakes. All bots make the same kinds of mistakes; their skill says how large these are.
partial class Bot
{
    /// <summary>Fraction of the bot's actions that are slips, whose error is multiplied by `SlipErrorFactor`.</summary>
    const float SlipFraction = .125f;
    const float SlipErrorFactor = 3.5f;

    /// <summary>Factor by which the bot's directions are less exact while running than when aiming a kick.</summary>
    const float SteeringErrorFactor = 3;

    /// <summary>
    /// Growth of the timing error with each second that the bot looks ahead, as a multiple of the initial error.
    /// </summary>
    const float TimingErrorGrowthPerSecond = 2;

    /// <summary>Seconds for which the bot keeps a misjudgement before it makes a new one.</summary>
    const float MisjudgementSeconds = 1;

    /// <summary>Average number of seconds between two late reactions while running.</summary>
    const float SecondsBetweenLateReactions = 3;

    /// <summary>Time between two corrections of the stick, as a fraction of the bot's reaction time.</summary>
    const float CorrectionIntervalFraction = .6f;

    /// <summary>Units by which the bot misjudges positions, for each degree of its aim error.</summary>
    const float PositionErrorPerDegree = .4f;

    float timingError;
    Vector3 positionError;
    double lastMisjudgementTime = double.NegativeInfinity;

    /// <summary>
    /// Returns a random error with this standard deviation. Now and then the error is a slip, which is several times as
    /// large.
    /// </summary>
    protected static float RandomError(float deviation)
    {
        float bell = 2 * (GameRandom.Value + GameRandom.Value + GameRandom.Value) - 3;
        return deviation * bell * (GameRandom.Value < SlipFraction ? SlipErrorFactor : 1);
    }

    /// <summary>Returns by how many seconds the bot misjudges the time of a future event.</summary>
    protected float TimingErrorAt(float secondsAhead)
    {
        UpdateMisjudgement();
        return timingError * (1 + TimingErrorGrowthPerSecond * secondsAhead);
    }

    /// <summary>Returns where the bot believes its player to be in relation to the objects nearby.</summary>
    protected Vector3 EstimateOwnPosition()
    {
        UpdateMisjudgement();
        return Me.Position + positionError;
    }

    /// <summary>Waits for the bot's reaction time on average: never less than half of it, and sometimes much more.</summary>
    protected IEnumerable WaitForReaction() =>
        Pause(Skill.ReactionSeconds * (1 - Maths.Log(1 - .99f * GameRandom.Value)) / 2);

    /// <summary>Waits as long as a choice takes: one reaction to see the possibilities, and one to choose.</summary>
    protected IEnumerable WaitForChoice()
    {
        yield return WaitForReaction();
        yield return WaitForReaction();
    }

    protected void RunRoughlyTowards(Vector3 direction) =>
        Run(Vector3.Transform(direction, Maths.Yaw(RandomError(SteeringErrorFactor * Skill.AimErrorDegrees))));

    /// <summary>
    /// Runs roughly in a direction until the next correction of the stick, which now and then comes late by one
    /// reaction time.
    /// </summary>
    protected IEnumerable Steer(Vector3 direction)
    {
        RunRoughlyTowards(direction);
        float seconds = CorrectionIntervalFraction * Skill.ReactionSeconds;
        bool isLapse = GameRandom.Value < seconds / SecondsBetweenLateReactions;
        return Pause(isLapse ? seconds + Skill.ReactionSeconds : seconds);
    }

    void UpdateMisjudgement()
    {
        if (Time.Now < lastMisjudgementTime + MisjudgementSeconds)
        {
            return;
        }
        lastMisjudgementTime = Time.Now;
        timingError = RandomError(Skill.ReleaseErrorSeconds);
        positionError =
            new Vector3(RandomError(Skill.AimErrorDegrees), 0, RandomError(Skill.AimErrorDegrees))
            * PositionErrorPerDegree;
    }
}
