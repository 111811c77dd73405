namespace Strikora.CareerLevels;

/// <summary>The user passes between sliding walls and between bars that rotate around the passer.</summary>
public sealed class PassCareer4 : PassPastWalls
{
    public const float BarDegreesPerSecond = 40;

    public required Transform rotatingColliders;

    public override void Restart(bool first)
    {
        base.Restart(first);
        rotatingColliders.Position = playersPos[PasserIndex].Position;
        for (int i = 0; i < playersPos.Length; i++)
        {
            playersPos[i].WhiteColors();
            playersPos[i].Object.SetActive(i != PasserIndex);
        }
    }

    /// <summary>Fails the attempt when the ball touches a bar or a dummy. The two players may touch them.</summary>
    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer != Passer.Object && soccerPlayer != Receiver.Object)
        {
            base.UpdateProgress(checkpoint, soccerPlayer);
        }
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        rotatingColliders.Rotation = Maths.Yaw(rotatingColliders.Angles.Y + BarDegreesPerSecond * Time.Delta);
    }
}
