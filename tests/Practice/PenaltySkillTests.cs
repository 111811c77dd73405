using Strikora.Practice;

namespace Strikora.Tests.Practice;

/// <summary>Takes many penalties in a row. Aiming well and diving to the right side must both pay off.</summary>
public class PenaltySkillTests
{
    /// <summary>Number of penalties for each measurement, high enough that luck doesn't decide the result.</summary>
    const int PenaltyCount = 160;
    const int ShootingPracticeId = 10;
    const int GoalkeeperPracticeId = 11;
    const float CarefulShotHoldSeconds = .35f;
    const float FirmShotHoldSeconds = .47f;

    /// <summary>Seconds from the appearance of the arrow to the kick.</summary>
    const float RunUpSeconds = .95f;

    [Fact]
    public void A_kick_at_the_corner_beats_one_at_the_middle()
    {
        int middle = CountSuccesses(ShootingPracticeId, game => Shoot(game, yaw: 0, CarefulShotHoldSeconds));
        int corner = CountSuccesses(ShootingPracticeId, game => Shoot(game, yaw: 20, CarefulShotHoldSeconds));
        int limp = CountSuccesses(ShootingPracticeId, game => Shoot(game, yaw: 20, holdSeconds: .02f));
        int firm = CountSuccesses(ShootingPracticeId, game => Shoot(game, yaw: 24, FirmShotHoldSeconds));
        int full = CountSuccesses(ShootingPracticeId, game => Shoot(game, yaw: 26, holdSeconds: 1));
        Assert.True(corner > middle, $"{corner} goals at the corner, {middle} at the middle");
        Assert.True(corner > limp, $"{corner} goals struck with care, {limp} with a mere touch");
        Assert.InRange(full, PenaltyCount / 3, corner);
        Assert.InRange(firm, corner - PenaltyCount / 10, PenaltyCount * 19 / 20); // even the best kick doesn't always score
    }

    [Fact]
    public void A_dive_to_the_right_side_beats_standing_still()
    {
        int still = CountSuccesses(GoalkeeperPracticeId, _ => { });
        int reads = CountSuccesses(GoalkeeperPracticeId, game => Dive(game, towardsBall: true, RunUpSeconds));
        int wrong = CountSuccesses(GoalkeeperPracticeId, game => Dive(game, towardsBall: false, RunUpSeconds));
        int walks = CountSuccesses(GoalkeeperPracticeId, WalkTowardsBall);
        int early = CountSuccesses(GoalkeeperPracticeId, game => Dive(game, towardsBall: true, RunUpSeconds / 3));
        Assert.True(reads > still + PenaltyCount / 5, $"{reads} saves by diving, {still} by standing still");
        Assert.InRange(wrong, 0, reads - PenaltyCount / 8); // a wrong dive can win, too, since some kicks miss the goal
        Assert.InRange(early, 0, still); // the kicker sees an early dive and shoots to the other side
        Assert.InRange(walks, 0, still + PenaltyCount / 6);
    }

    static int CountSuccesses(int practice, Action<GameDriver> play)
    {
        int successes = 0;
        int attempts = 0;
        for (int seed = 1; attempts < PenaltyCount; seed++)
        {
            using var game = new GameDriver(seed: seed);
            game.OpenLevel(LevelNode.FindByPractice(practice));
            bool isJudged = false;
            game.Level.ReportJudged += (success, _) =>
            {
                isJudged = true;
                attempts++;
                successes += success ? 1 : 0;
            };
            while (game.Level.Phase < LevelPhase.Over && attempts < PenaltyCount)
            {
                game.TapUntil(() => game.Level.Phase == LevelPhase.Playing, "the attempt has begun");
                CloseHint(game);
                isJudged = false;
                play(game);
                game.WaitUntil(() => isJudged);
                game.RunSeconds(.6f);
            }
        }
        return successes;
    }

    static void CloseHint(GameDriver game)
    {
        game.RunFrames(3);
        if (!game.Level.HintBubble.IsHidden)
        {
            game.WaitUntil(() => !game.Level.HintBubble.Animating);
            game.RunSeconds(.5f);
            game.PressKey(Key.H);
            game.WaitUntil(() => game.Level.HintBubble.IsHidden);
        }
    }

    static void Shoot(GameDriver game, float yaw, float holdSeconds)
    {
        game.WaitUntil(() => game.Level.CanShoot);
        game.Level.SetShootingArrow(yaw, game.Level.ShootingAngle.Y);
        game.Controls.Press("Shoot");
        game.RunSeconds(holdSeconds);
        game.Controls.Release("Shoot");
    }

    static void Dive(GameDriver game, bool towardsBall, float secondsAfterArrow)
    {
        game.WaitUntil(() => game.Level.ShootingArrow.arrow.Object.IsActive);
        game.RunSeconds(secondsAfterArrow);
        bool isAimedLeft = game.Level.ShootingAngle.X < 0;
        game.Controls.PressAndRelease(isAimedLeft == towardsBall ? Key.J : Key.K);
    }

    /// <summary>Walks towards the side to which the arrow first points, and waits there.</summary>
    static void WalkTowardsBall(GameDriver game)
    {
        game.WaitUntil(() => game.Level.ShootingArrow.arrow.Object.IsActive);
        game.Controls.TiltStick(MathF.Sign(game.Level.ShootingAngle.X), 0);
        game.RunSeconds(RunUpSeconds);
        game.Controls.TiltStick(0, 0);
    }
}
