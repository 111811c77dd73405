using System.Text;
using Engine.Interface;

namespace Strikora.Match;

/// <summary>
/// Shows the names of the user's player and of an opponent with the ball, and the seconds for which a goalkeeper may
/// still hold it. They are visible only while the camera follows the play and the user takes part in it.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.LateMarkers)]
public sealed class PlayerNameDisplay : Component
{
    const string DoubleSpace = "  ";
    const string NameInitialSpace = ". ";
    const string NoName = "Nemam Meno";
    const int FullTimer = 6;

    /// <summary>
    /// Distance in pixels of the layout between the countdown and the marker over the goalkeeper's head.
    /// </summary>
    const float TimerAboveMark = 64;

    static readonly StringBuilder sb = new(32);

    public required Label playerName;
    public required Label enemyPlayerName;
    public required Canvas brankarTimerCanvas;
    public required Element brankarTimerPlate;
    public required Label brankarTimerText;
    public bool showPlayerNumber;

    // Distance in pixels of the layout between a player's position on the screen and his name below it.
    public float positionOffset = 60;
    public float gkPositionOffset = 60;

    int _brankarTimer;
    int shownTimer = -1;
    bool brankarTimerEnable = true;
    bool ownNameIsLower;
    bool _cameraIsValid;
    CameraFollowTarget? _camera;
    Ball? _ball;
    BallOwner? _trackedPlayer;
    BallOwner? _trackedEnemy;
    readonly Dictionary<int, string> _namesCache = new(22);

    public int BrankarTimer
    {
        set => _brankarTimer = value;
    }
    public bool TimerEnable
    {
        get => brankarTimerEnable;
        set => brankarTimerEnable = value;
    }

    public void ToggleTimer(bool t)
    {
        brankarTimerCanvas.Shown = t;
        brankarTimerText.Shown = t;
    }

    protected override void OnEnabled()
    {
        _camera = _camera.Alive() ?? World.Find<CameraFollowTarget>();
        FollowBall();
        Game.PlayerSwitched += PlayerSwitched;
        CameraFollowTarget.CameraChanged += CameraChanged;
        if (_camera is { modes.Length: > 0 } camera)
        {
            CameraChanged(camera.CurrentMode, camera.CurrentIndex);
        }
        else
        {
            UpdateActive();
        }
    }

    /// <summary>Subscribes once more, since the ball may wake after this component.</summary>
    protected override void OnStart() => FollowBall();

    void FollowBall()
    {
        if (_ball.Alive() != null || Ball.Instance is not { } ball)
        {
            return;
        }
        _ball = ball;
        ball.OwnerChanged += BallOwnerChanged;
    }

    protected override void OnDisabled()
    {
        _ball?.OwnerChanged -= BallOwnerChanged;
        _ball = null;
        Game.PlayerSwitched -= PlayerSwitched;
        CameraFollowTarget.CameraChanged -= CameraChanged;
    }

    public void CameraChanged(CameraMode mode, int index)
    {
        // While a scorer celebrates, the banner already shows his name.
        bool showsScorer = index is Core.CameraModeMatchGoalHome or Core.CameraModeMatchGoalAway;
        _cameraIsValid = mode.Type == CameraFollowType.Moving && !showsScorer;
        UpdateActive();
    }

    public void PlayerSwitched(BallOwner player) => UpdateActive();

    public void BallOwnerChanged(BallOwner? owner) => UpdateActive();

    /// <summary>
    /// Stores the name that is shown for a player. If an ID is registered twice, its first name stays.
    /// </summary>
    public void RegisterPlayer(TeamPlayerDefinition playerDef)
    {
        if (_namesCache.ContainsKey(playerDef.PlayerId))
        {
            return;
        }
        var (number, first, last) = TeamCustomizationProgress.NamesOf(playerDef);
        _namesCache[playerDef.PlayerId] = NameOf(showPlayerNumber ? number : null, first, last);
    }

    internal static string NameOf(int? number, string first, string last)
    {
        if (number is { } n)
        {
            sb.Append(n).Append(DoubleSpace);
        }
        if (first.Length > 0)
        {
            sb.Append(first[0]).Append(NameInitialSpace);
        }
        string name = sb.Append(last).ToString();
        sb.Clear();
        return name;
    }

    public void UpdateActive()
    {
        _trackedPlayer = null;
        _trackedEnemy = null;
        var steered = Game.Instance?.ControlledPlayer;
        if (_cameraIsValid && steered is not { IsPlayerControlled: false })
        {
            if (_ball.Alive()?.Owner is { } owner)
            {
                if (owner.ParentTeam is { IsPlayerControlled: true })
                {
                    _trackedPlayer = owner;
                }
                else
                {
                    _trackedEnemy = owner;
                }
            }
            _trackedPlayer ??= steered;
        }
        Show(playerName, _trackedPlayer);
        Show(enemyPlayerName, _trackedEnemy);
    }

    void Show(Label label, BallOwner? who)
    {
        label.Shown = who is not null;
        if (who is not null)
        {
            label.Text = _namesCache.GetValueOrDefault(who.ID, NoName);
        }
    }

    protected override void OnLateUpdate()
    {
        if (
            (_trackedPlayer.Alive() is null && playerName.Shown)
            || (_trackedEnemy.Alive() is null && enemyPlayerName.Shown)
        )
        {
            UpdateActive();
        }
        bool keeper = _trackedPlayer is { Type: FieldObjectType.Goalkeeper, BallInHands: true };
        ToggleTimer(keeper && (_brankarTimer == FullTimer || brankarTimerEnable));
        if (keeper)
        {
            UpdateTimer(_trackedPlayer!);
        }
        Follow(playerName, _trackedPlayer);
        Follow(enemyPlayerName, _trackedEnemy);
        if (playerName.Shown && enemyPlayerName.Shown)
        {
            NameTag.KeepApart(playerName, enemyPlayerName, ref ownNameIsLower);
        }
        NameTag.ShowBall(playerName);
        NameTag.ShowBall(enemyPlayerName);
    }

    void UpdateTimer(BallOwner keeper)
    {
        if (shownTimer != _brankarTimer)
        {
            shownTimer = _brankarTimer;
            brankarTimerText.Text = shownTimer.ToString(CultureInfo.InvariantCulture);
        }
        if (brankarTimerCanvas.Find(keeper.Controller.selectorTransform?.Position ?? keeper.Position) is { } mark)
        {
            var half = brankarTimerPlate.Size / 2;
            var at = Vector2.Clamp(mark - new Vector2(0, TimerAboveMark), half, brankarTimerCanvas.Size - half);
            brankarTimerPlate.Position = at;
        }
    }

    void Follow(Label label, BallOwner? who)
    {
        if (label.Shown && who is not null)
        {
            NameTag.Put(
                label,
                who,
                who is { Type: FieldObjectType.Goalkeeper, Generation: PlayerGeneration.First }
                    ? gkPositionOffset
                    : positionOffset
            );
        }
    }
}
