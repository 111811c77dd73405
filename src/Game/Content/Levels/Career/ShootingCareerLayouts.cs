using Strikora.CareerLevels;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Layouts of four levels in which the user shoots at the goal at +x.</summary>
static class ShootingCareerLayouts
{
    const float HalfGoalWidth = PitchDimensions.GoalWidth / 2;
    const float ThirdOfGoalWidth = PitchDimensions.GoalWidth / 3;

    public static void BuildOpenGoalLevel(SceneObject root) =>
        root.Add(
            new ShootingCareer1
            {
                playerPos = AddCameraTarget(root),
                aimLine = AddAimLine(),
                pc = root.AddGoalZone(0).WithGroundMark(),
                arrow = root.AddArrow(86, 0),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );

    public static void BuildGoalPartsLevel(SceneObject root)
    {
        const float FirstMargin = 1;
        root.AddNetZone(AimedShot.MissZoneCode);
        root.Add(
            new ShootingCareer2
            {
                playerPos = AddCameraTarget(root),
                aimLine = AddAimLine(),
                // No target lies where the player faces at first, so each shot has to be aimed.
                checkpoints =
                [
                    Part((HalfGoalWidth + FirstMargin) / 2, HalfGoalWidth - FirstMargin),
                    Part((FirstMargin - HalfGoalWidth) / 2, HalfGoalWidth + FirstMargin),
                ],
                checkpoints2 =
                [
                    Part(0, ThirdOfGoalWidth),
                    Part(ThirdOfGoalWidth, ThirdOfGoalWidth),
                    Part(-ThirdOfGoalWidth, ThirdOfGoalWidth),
                ],
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );

        PratciseCheckpoint Part(float z, float width) => root.AddGoalZone(0, z, width).WithGroundMark();
    }

    public static void BuildMovingTargetLevel(SceneObject root)
    {
        root.AddNetZone(AimedShot.MissZoneCode);
        root.Add(
            new ShootingCareer3
            {
                playerPos = AddCameraTarget(root),
                aimLine = AddAimLine(),
                targetCheckpoint = root.AddUprightZone(
                        AimedShot.TargetZoneCode,
                        new(PitchDimensions.HalfLength, 0, 0),
                        width: 6,
                        height: 5.5f
                    )
                    .WithGroundMark(),
                targetSpeed = 1.5f,
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );
    }

    /// <summary>
    /// Each objective adds a dummy to a row without gaps. In the end the row hides more than half of the goal.
    /// </summary>
    public static void BuildDummyRowLevel(SceneObject root)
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
                failCheckpoint = root.AddZone(ShootingCareer4.ShootingAreaCode, 66, 0, 18, 30).WithCones(),
                pc = root.AddGoalZone(0).WithGroundMark(),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );

        SceneObject AddDummy(float z)
        {
            var zone = row.AddZone(
                    ShootingCareer4.DummyZoneCode,
                    0,
                    z,
                    ZoneLength,
                    Gap,
                    height: 2 * PropModels.DummyOriginHeight
                )
                .MakeRed();
            zone.Object.AddDummy(0, 0);
            return zone.Object;
        }
    }

    static Transform AddCameraTarget(SceneObject root) => root.AddSpot(80, 3);

    /// <summary>Adds the aiming line. It hardly fades along its length, since the user aims with its far end.</summary>
    static TackleLine AddAimLine()
    {
        var aimLine = AimArrow.CreateLine("Aiming line", Colours.Career, width: .9f);
        aimLine.line.StartColour = Colours.Career.ScaleAlpha(.7f);
        return aimLine;
    }
}
