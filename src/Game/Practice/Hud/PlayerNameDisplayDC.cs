using Engine.Interface;

namespace Strikora.Practice;

/// <summary>
/// In daily challenges, shows the user's name below the player whom the user controls, but only while the camera follows the
/// play.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.MarkersLateUpdate)]
public sealed class PlayerNameDisplayDC : Component
{
    public required Label playerName;

    // Distance in pixels of the layout between a player's position on the screen and the name below it.
    public float positionOffset = 60;
    public float gkPositionOffset = 60;

    /// <summary>Whether a name has been set.</summary>
    public bool isActive;

    bool _cameraIsValid;
    BallOwner? _trackedPlayer;

    protected override void OnEnabled()
    {
        CameraFollowTarget.CameraChanged += CameraChanged;
        if (World.Find<CameraFollowTarget>() is { modes.Length: > 0 } camera)
        {
            CameraChanged(camera.CurrentMode, camera.CurrentIndex);
        }
        else
        {
            UpdateActive();
        }
    }

    protected override void OnDisabled() => CameraFollowTarget.CameraChanged -= CameraChanged;

    public void SetPlayerName(string pName)
    {
        playerName.Text = pName;
        isActive = true;
        UpdateActive();
    }

    public void CameraChanged(CameraMode mode, int index)
    {
        _cameraIsValid = mode.Type == CameraFollowType.Moving;
        UpdateActive();
    }

    /// <summary>
    /// Decides whether the name is shown, and below which player. Called when another player gets the ball or the user's
    /// control.
    /// </summary>
    public void UpdateActive()
    {
        _trackedPlayer =
            !isActive || !_cameraIsValid ? null
            : Ball.Instance?.Owner is { ParentTeam: { IsPlayerControlled: true } } owner ? owner
            : GameBase.Current?.ControlledPlayer.IfAlive();
        playerName.Shown = _trackedPlayer is not null;
    }

    protected override void OnLateUpdate()
    {
        if (!playerName.Shown)
        {
            return;
        }
        if (_trackedPlayer.IfAlive() is not { } player)
        {
            UpdateActive();
        }
        else
        {
            NameTag.PlaceBelow(
                playerName,
                player,
                player.Type == FieldObjectType.Goalkeeper ? gkPositionOffset : positionOffset
            );
        }
    }
}
