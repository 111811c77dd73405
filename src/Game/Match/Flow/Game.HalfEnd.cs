namespace Strikora.Match;

// The time is up, but nobody blows the whistle in the middle of an attack.
partial class Game
{
    bool _canWaitForOwnerChange;
    bool _waitForBallOwnerChange;
    bool _ballOwnerChanged;
    float _ballChangeTimer;
    float _matchFinishingTimer;

    public bool GameShouldFinish => uiGameTime.ShouldFinish && gameCanFinish;

    void ForgetOwnerChange()
    {
        _canWaitForOwnerChange = false;
        _waitForBallOwnerChange = false;
        _ballOwnerChanged = false;
        _ballChangeTimer = 0;
    }

    public bool gameCanFinish
    {
        get
        {
            if (!IsPlaying)
            {
                return false;
            }
            if (_ball.Owner is { } owner)
            {
                return CanFinishWith(owner);
            }
            if (!_ball.IsMoving)
            {
                return (!_stadium.IsInAttackingPosition(_ball.Position) || _ball.IsInactive) && !_canWaitForOwnerChange;
            }
            if (_canWaitForOwnerChange && !_waitForBallOwnerChange)
            {
                // A set piece in added time runs until somebody receives the ball.
                ForgetOwnerChange();
                _waitForBallOwnerChange = true;
            }
            return false;
        }
    }

    bool CanFinishWith(BallOwner owner)
    {
        if (_ballOwnerChanged)
        {
            _ballChangeTimer += Time.Delta;
            if (_ballChangeTimer <= .5f)
            {
                return false;
            }
            _ballOwnerChanged = false;
            _ballChangeTimer = 0;
            return true;
        }
        if (owner.IsLocked)
        {
            return false;
        }
        if (owner.Type == FieldObjectType.Goalkeeper)
        {
            return true;
        }
        if (!_stadium.IsInAttackingPosition(owner.Position, owner.ParentTeam.FieldSide))
        {
            return true;
        }
        return owner.Controller.IsInactive && !_canWaitForOwnerChange;
    }

    public void UpdateCanGameFinish()
    {
        uiGameTime.PausePlaying();
        _gameIsRunning = false;
        isPlaying = false;
        _isWaitingForTap = false;
        CameraFollow.Freeze();
        _audio.PlaySoundOfType(SoundType.WhistleShortLong, 0);
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
            team.DoSatne();
        }
        _ball.HideTargetMarker();
        TurnOffControlledPlayer();
        EnterFinishing();
    }
}
