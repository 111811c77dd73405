namespace Strikora.Match;

// Before a match the teams are presented. A tap skips it.
partial class Game
{
    /// <summary>The teams are presented before the match.</summary>
    public bool ShowsLineUps => State == GameState.MatchPreview && uiMatchDayWindow.Alive() != null;

    IEnumerator<Wait> LoadMatchday()
    {
        yield return Wait.For(Scenes.LoadAdditive(Core.SceneMatchDay));
        if (State == GameState.MatchPreview)
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeMatchPreview);
        }
    }

    public void SetupMatchDay(MatchDay md)
    {
        md.SetTeams(teamADef, teamBDef, teamACaptain, teamBCaptain);
        uiMatchDayWindow = md;
        md.Init();
        Run(WaitAndVybeh(.5f));
        Run(ShowMatchDay(3.2f));
    }

    public IEnumerator<Wait> WaitAndVybeh(float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (State != GameState.MatchPreview)
        {
            yield break;
        }
        foreach (var team in BothTeams)
        {
            team.Vybeh(_stadium.FieldEntryPosition(team.FieldSide).Position);
        }
    }

    IEnumerator<Wait> ShowMatchDay(float seconds)
    {
        yield return Wait.Seconds(seconds);
        uiMatchDayWindow.Alive()?.ShowWindow();
    }

    void UpdatePreview()
    {
        if (_phase.Is(PhaseFlags.WipePeaked))
        {
            MatchPreviewFinished(tap: true);
        }
        else if (Tapped)
        {
            TapPreview();
        }
    }

    /// <summary>The last tap ends the line-ups, behind the wipe.</summary>
    void TapPreview()
    {
        if (!IsPaused && !IsWiping && uiMatchDayWindow.Alive() is { } intro && intro.Tap())
        {
            _phase.CloseWipe();
            transitionScreen.Play();
        }
    }

    /// <summary>Brings a time of the camera's flight into the picture, for a player who taps faster than it flies.</summary>
    public void CutPreview(float flightTime)
    {
        if (!CameraFollow.CutPreview(flightTime))
        {
            return;
        }
        var (lens, turn) = CameraFlights.At(CameraFlights.PreviewStops, flightTime);
        foreach (var team in BothTeams)
        {
            team.EndVybeh();
            team.LeaveLens(lens, Vector3.Transform(Vector3.UnitZ, turn));
        }
    }

    /// <summary>The intro's end, the camera's end or an impatient player; only the first one counts.</summary>
    public void MatchPreviewFinished(bool tap)
    {
        if (State != GameState.MatchPreview)
        {
            return;
        }
        if (tap)
        {
            foreach (var team in BothTeams)
            {
                team.StopVybeh();
                team.ResetAllPlayers();
            }
        }
        FlyToKickOff();
    }

    public void ClosePreview()
    {
        if (!IsWiping)
        {
            transitionScreen.Play();
        }
    }

    public void MatchPreviewResetPlayers()
    {
        foreach (var team in BothTeams)
        {
            team.StopVybeh();
            team.ResetAllPlayers();
            team.StartPlaying();
        }
        _stadium.FieldEntryBanner?.SetActive(true);
        PlaceForKickoff();
    }

    IEnumerator<Wait> UnloadMatchday()
    {
        uiMatchDayWindow = null;
        yield return Wait.For(Scenes.Unload(Core.SceneMatchDay));
        yield return Wait.For(Scenes.ReleaseUnused());
    }
}
