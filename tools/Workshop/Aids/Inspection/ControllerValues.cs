using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Writes the values of a player's controller into the labels of a <see cref="DebugAnimator"/>.</summary>
static class ControllerValues
{
    public static void UpdateDebugParam(
        this NewPlayerController controller,
        DebugAnimatorParam param,
        DebugAnimatorParamType type,
        Label target
    )
    {
        if (type == DebugAnimatorParamType.Bool)
        {
            target.Text = ReadFlag(controller, param) ? "YES" : "no";
        }
        else if (type == DebugAnimatorParamType.Float)
        {
            target.Text = ReadNumber(controller, param).ToString("0.00", CultureInfo.InvariantCulture);
        }
    }

    static bool ReadFlag(NewPlayerController controller, DebugAnimatorParam param) =>
        param switch
        {
            DebugAnimatorParam.Passing => controller.IsPassingFull,
            DebugAnimatorParam.Shooting => controller.IsShootingFull,
            DebugAnimatorParam.Trick => controller.IsTrickFull,
            DebugAnimatorParam.IdlePivot => controller.IsInIdlePivot
                || controller.IsInIdleTransitionFrom
                || controller.IsInIdleTransitionBack,
            DebugAnimatorParam.LocomotionPivot => controller.IsInLocomotionPivot
                || controller.IsInLocomotionTransitionFrom
                || controller.IsInLocomotionTransitionBack,
            DebugAnimatorParam.Vybeh => controller.IsInVybehFull,
            _ => false,
        };

    static float ReadNumber(NewPlayerController controller, DebugAnimatorParam param) =>
        param switch
        {
            DebugAnimatorParam.Direction => controller.animator[FigureParameters.CurveDirection],
            DebugAnimatorParam.Speed => controller.animator[FigureParameters.Speed],
            DebugAnimatorParam.Angle => controller.animator[FigureParameters.TurnAngle],
            DebugAnimatorParam.TurnDot => controller.Turning.HeadingCosine,
            DebugAnimatorParam.XDot => controller.animator[FigureParameters.StrafeForwardSpeed],
            DebugAnimatorParam.ZDot => controller.animator[FigureParameters.StrafeRightSpeed],
            _ => 0,
        };
}
