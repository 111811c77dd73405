using Engine.Interface;

namespace Strikora.Match;

/// <summary>
/// In daily challenges: the name under which the player stands in the ladder, above whomever he controls. It shows only
/// while the camera follows the play.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.LateMarkers)]
public sealed class PlayerNameDisplayDC : Component
{
    public required Label playerName;

    // How far below his place on the screen the label sits.
    public float positionOffset = 60;
    public float gkPositionOffset = 60;

    /// <summary>A name was given.</summary>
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

    /// <summary>Also called when the ball or the control goes to somebody else.</summary>
    public void UpdateActive()
    {
        _trackedPlayer =
            !isActive || !_cameraIsValid ? null
            : Ball.Instance?.Owner is { ParentTeam: { IsPlayerControlled: true } } owner ? owner
            : GameBase.Current?.ControlledPlayer.Alive();
        playerName.Shown = _trackedPlayer is not null;
    }

    protected override void OnLateUpdate()
    {
        if (!playerName.Shown)
        {
            return;
        }
        if (_trackedPlayer.Alive() is not { } player)
        {
            UpdateActive();
        }
        else
        {
            NameTag.Put(
                playerName,
                player,
                player.Type == FieldObjectType.Goalkeeper ? gkPositionOffset : positionOffset
            );
        }
    }
}
