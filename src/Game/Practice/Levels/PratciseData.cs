namespace Strikora.Practice;

/// <summary>
/// Methods that <see cref="PratciseGame"/> calls on a level. The level places its figures, watches each attempt and reports
/// how it ended. Levels derive from <see cref="PratciseWithEmotions"/>, which has the usual behaviour.
/// </summary>
public class PratciseData : Component
{
    /// <summary>
    /// Whether the run is won, whatever happens now. A level overrides this property if it reports the win only later, for
    /// example when everything has come to rest.
    /// </summary>
    public virtual bool IsWinCertain => false;

    /// <summary>Sets up the level. Called once, before the first <see cref="Restart"/>.</summary>
    public virtual void Init(PratciseDefinition def) { }

    /// <summary>Prepares an attempt.</summary>
    /// <param name="first">
    /// Whether this is the first attempt of a run, because the level has just been loaded or is played again.
    /// </param>
    public virtual void Restart(bool first) { }

    /// <summary>
    /// Called when a tap would start play. If it returns false, the tap is used up and play doesn't start yet.
    /// </summary>
    public virtual bool Prepare() => true;

    public virtual void Play() { }

    public virtual void Success() => Success(checkpoint: false);

    /// <param name="checkpoint">
    /// Whether the success is only an event within the attempt, such as passing a gate, and doesn't end the attempt.
    /// </param>
    public virtual void Success(bool checkpoint) { }

    public virtual void Fail() => Fail(checkpoint: false);

    public virtual void Fail(bool checkpoint) { }

    /// <summary>Called when a set piece has been kicked. For a penalty it is also called when the run-up begins.</summary>
    public virtual void Next() { }

    /// <summary>Makes the figures cheer or despair (Slovak emócie: emotions).</summary>
    public virtual void StartEmocie(bool winner) { }

    public virtual void StopEmocie() { }

    /// <summary>Called when the ball has gone into a goal, behind a goal line or over a touchline.</summary>
    public virtual void CheckFlags(bool goal, bool behindGoal, bool aut) => Fail();

    /// <summary>
    /// Called when a figure, the ball, or the sphere in which players can pick up the ball has entered a zone.
    /// </summary>
    public virtual void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) { }

    public virtual void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) { }

    public virtual void UpdateOnOwnerChanged(SceneObject soccerPlayer) { }

    /// <summary>Called when a <see cref="Target"/> has been knocked over or out of its position.</summary>
    public virtual void UpdateCounter(Vector3 position) { }

    /// <summary>Called after <see cref="UpdateCounter"/>, with the target's object.</summary>
    public virtual void UpdateObject(SceneObject obj) { }

    public virtual void ResetSprint() { }
}
