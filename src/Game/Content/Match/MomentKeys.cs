namespace Strikora.Content;

/// <summary>
/// A match by keys: 1 and 2 corner (lower and upper flag), 3 goal kick, 4 and 5 throw-in (lower and upper line), 6 goal,
/// 7 own goal of the others, 8 end of the half, 9 full time. With 0 held it is the opponents'. The line-ups are skipped.
/// </summary>
sealed class MomentKeys : Component
{
    [DevelopmentScene("moments")]
    static void Build(Scene scene)
    {
        new SceneObject("Keys").Add<MomentKeys>();
        MatchScene.Try(scene);
    }

    protected override void OnWake() => Object.Keep();

    protected override void OnUpdate()
    {
        if (Game.Instance is not { teamA: { } user, teamB: { } others } match) return;
        if (match.ShowsLineUps) match.MatchPreviewFinished(true);
        if (!match.IsPlaying) return;
        var team = Input.Held(Key.D0) ? others : user;
        if (Input.Pressed(Key.D1)) Moments.Corner(match, team, top: false);
        if (Input.Pressed(Key.D2)) Moments.Corner(match, team, top: true);
        if (Input.Pressed(Key.D3)) Moments.GoalKick(match, team);
        if (Input.Pressed(Key.D4)) Moments.ThrowIn(match, team, top: false);
        if (Input.Pressed(Key.D5)) Moments.ThrowIn(match, team, top: true);
        if (Input.Pressed(Key.D6)) Moments.Goal(match, team);
        if (Input.Pressed(Key.D7)) Moments.Goal(match, team, own: true);
        if (Input.Pressed(Key.D9) && match.UIGameTime is { IsFirstHalf: true } clock) clock.SetHalfTime();
        if (Input.Pressed(Key.D8) || Input.Pressed(Key.D9)) Moments.EndHalf(match);
    }
}
