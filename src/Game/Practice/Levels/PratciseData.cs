namespace Strikora.Practice;

/// <summary>
/// What the host asks of a level. The host counts attempts and judges the whole; a level places its figures, watches one
/// attempt and reports how it ended. Levels derive from <see cref="PratciseWithEmotions"/>, which has the usual answers.
/// </summary>
public class PratciseData : Component
{
    /// <summary>Once, before the first <see cref="Restart"/>.</summary>
    public virtual void Init(PratciseDefinition def) { }

    /// <summary>Prepares an attempt.</summary>
    /// <param name="first">It is the first of a run: the level has just been loaded, or is retried.</param>
    public virtual void Restart(bool first) { }

    /// <summary>False uses up the tap that would have started play.</summary>
    public virtual bool Prepare() => true;

    public virtual void Play() { }

    public virtual void Success() => Success(checkpoint: false);

    /// <param name="checkpoint">An event within a run, such as a gate passed, and not the end of an attempt.</param>
    public virtual void Success(bool checkpoint) { }

    public virtual void Fail() => Fail(checkpoint: false);

    public virtual void Fail(bool checkpoint) { }

    /// <summary>A set piece has been struck. A penalty also calls this when its run-up begins.</summary>
    public virtual void Next() { }

    /// <summary>Emócie: the figures' joy or despair.</summary>
    public virtual void StartEmocie(bool winner) { }

    public virtual void StopEmocie() { }

    /// <summary>The ball went into a goal, behind a goal line or over a touch line.</summary>
    public virtual void CheckFlags(bool goal, bool behindGoal, bool aut) => Fail();

    /// <summary>A figure, the ball or the ball's pick-up sphere has entered a zone.</summary>
    public virtual void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) { }

    public virtual void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) { }

    /// <summary>The ball has a new owner.</summary>
    public virtual void UpdateOnOwnerChanged(SceneObject soccerPlayer) { }

    /// <summary>A <see cref="Target"/> has been knocked out of its place.</summary>
    public virtual void UpdateCounter(Vector3 position) { }

    /// <summary>Follows <see cref="UpdateCounter"/> with the target's object.</summary>
    public virtual void UpdateObject(SceneObject obj) { }

    public virtual void ResetSprint() { }
}
