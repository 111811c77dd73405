using Strikora.CareerLevels;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Layouts of four levels in which the user shoots at the goal at +x.</summary>
static class ShootingCareerLayouts
{
    const float Half = Sheet.GoalWidth / 2;
    const float Third = Sheet.GoalWidth / 3;

    public static void OpenGoal(SceneObject root) =>
        root.Add(
            new ShootingCareer1
            {
                playerPos = AddView(root),
                aimLine = AddAimLine(),
                pc = root.AddGoalZone(0).WithApron(),
                arrow = root.AddArrow(86, 0),
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );

    public static void GreenPart(SceneObject root)
    {
        const float FirstMargin = 1;
        root.AddNetZone(AimedShot.MissZone);
        root.Add(
            new ShootingCareer2
            {
                playerPos = AddView(root),
                aimLine = AddAimLine(),
                // No target lies where the player faces at first, so each shot has to be aimed.
                checkpoints =
                [
                    Part((Half + FirstMargin) / 2, Half - FirstMargin),
                    Part((FirstMargin - Half) / 2, Half + FirstMargin),
                ],
                checkpoints2 = [Part(0, Third), Part(Third, Third), Part(-Third, Third)],
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );

        PratciseCheckpoint Part(float z, float width) => root.AddGoalZone(0, z, width).WithApron();
    }

    public static void WanderingTarget(SceneObject root)
    {
        root.AddNetZone(AimedShot.MissZone);
        root.Add(
            new ShootingCareer3
            {
                playerPos = AddView(root),
                aimLine = AddAimLine(),
                targetCheckpoint = root.AddUprightZone(
                        AimedShot.TargetZone,
                        new(Sheet.HalfLength, 0, 0),
                        width: 6,
                        height: 5.5f
                    )
                    .WithApron(),
                targetSpeed = 1.5f,
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );
    }

    /// <summary>
    /// The row of dummies grows from its centre and has no gaps. At the end it hides more than half of the goal.
    /// </summary>
    public static void Dummies(SceneObject root)
    {
        const float Gap = 3.8f;
        const float ZoneLength = 2.6f;
        var row = root.AddGroup(80, 0);
        float[] places = [-.5f, .5f, -1.5f, 1.5f];
        root.Add(
            new ShootingCareer4
            {
                panaciTr = row.Transform,
                panaci = [.. places.Select(place => AddDummy(place * Gap))],
                failCheckpoint = root.AddZone(ShootingCareer4.ShootingArea, 66, 0, 18, 30).WithCones(),
                pc = root.AddGoalZone(0).WithApron(),
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );

        SceneObject AddDummy(float z)
        {
            var zone = row.AddZone(ShootingCareer4.DummyZone, 0, z, ZoneLength, Gap, height: 2 * PropModels.DummyMiddle)
                .Red();
            zone.Object.AddDummy(0, 0);
            return zone.Object;
        }
    }

    static Transform AddView(SceneObject root) => root.AddSpot(80, 3);

    /// <summary>
    /// Adds the aiming line. It hardly fades along its length, since its far end is the one to aim with.
    /// </summary>
    static TackleLine AddAimLine()
    {
        var aimLine = AimArrow.AddLine("Aiming line", Colours.Career, width: .9f);
        aimLine.line.StartColour = Colours.Career.Fade(.7f);
        return aimLine;
    }
}
