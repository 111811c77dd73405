namespace Strikora.Tests.Match;

public sealed class SlidingTackleTests : IDisposable
{
    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    /// <param name="directionDegrees">
    /// Side from which the slide comes, in degrees: 0 is in front of the player with the ball, 180 behind.
    /// </param>
    /// <param name="minWins">Minimum number of slides, out of ten, that win the ball.</param>
    /// <param name="maxWins">Maximum number of slides, out of ten, that win the ball.</param>
    [Theory]
    [InlineData(0, 8, 10)]
    [InlineData(90, 8, 10)]
    [InlineData(-90, 8, 10)]
    [InlineData(180, 0, 4)]
    public void A_slide_wins_the_ball_before_it_is_passed_on_except_from_behind(
        float directionDegrees,
        int minWins,
        int maxWins
    )
    {
        const float distance = 6;
        game.ChooseMatch().Open().KickOff();
        game.Match.GameSettings.SlideSkipProbability = 0;
        int won = 0;
        for (int number = 1; number <= 10; number++)
        {
            game.Match.KickOff.RestartWithKickOff(game.OpponentTeam);
            game.RunFrames(40);
            var carrier = game.OpponentTeam.GetPlayer(number)!;
            var slider = game.UserTeam.GetPlayer(8)!;
            carrier.GiveBall(game.Ball);
            game.RunFrames(12);
            var way = Vector3.Transform(carrier.Transform.Forward, Maths.Yaw(directionDegrees));
            slider.SetPosition(game.Ball.Position + distance * way, useDefaultY: true);
            slider.Controller.LookAt(game.Ball.Position);
            slider.TacklePlayer(slide: true);
            game.WaitUntil(() => !slider.IsLocked);
            if (game.Ball.PreviousOwner == slider)
            {
                won++;
            }
        }
        Assert.InRange(won, minWins, maxWins);
    }
}
