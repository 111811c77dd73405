using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Dribbles through the centre of the gate. A player beside the gate first runs to a point in front of it, to get round the
/// cone.
/// </summary>
sealed class ConesRunCareerBot : Bot<ConesRunCareer>
{
    protected override IEnumerable Play()
    {
        var gate = Level.gate.Transform;
        var place = gate.Position;
        var middle = SeenPosition(gate);
        var off = Me.Position - middle;
        float across = Vector3.Dot(off, gate.Forward);
        bool isBeside = MathF.Abs(Vector3.Dot(off, gate.Right)) > MathF.Max(4, 2 * MathF.Abs(across));
        var aim = middle + gate.Forward * MathF.Sign(across) * (isBeside ? 5 : -1);
        yield return Steer(aim - EstimateOwnPosition());
        if (gate.Position != place)
        {
            yield return WaitForReaction();
        }
    }
}
