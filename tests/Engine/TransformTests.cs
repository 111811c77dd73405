namespace Strikora.Tests.Engine;

/// <summary>
/// The engine calculates rotations and positions in its own way, to round alike on every system. The results must still be
/// correct.
/// </summary>
public class TransformTests
{
    static readonly Vector3 localPosition = new(1, -2, 3);

    static Transform CreateChildOfScaledParent(Vector3 scale)
    {
        var parent = new SceneObject("parent").Transform;
        parent.SetPositionAndRotation(new(10, 20, 30), Maths.Rotation(20, 130, -40));
        parent.LocalScale = scale;
        var child = new SceneObject("child").Transform;
        child.SetParent(parent, keepWorld: false);
        child.SetPositionAndRotation(new(-4, 5, 6), Maths.Rotation(70, -10, 15));
        return child;
    }

    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(2, .5f, 3)]
    [InlineData(-1, 1, 1)]
    [InlineData(.001f, .001f, .001f)]
    public void A_local_position_converts_to_the_world_and_back(float scaleX, float scaleY, float scaleZ)
    {
        var child = CreateChildOfScaledParent(new(scaleX, scaleY, scaleZ));
        var world = child.ToWorld(localPosition);
        Assert.InRange(Vector3.Distance(Vector3.Transform(localPosition, child.ToWorldMatrix), world), 0, 1e-4f);
        Assert.InRange(Vector3.Distance(localPosition, child.ToLocal(world)), 0, .02f);
    }

    [Theory, InlineData(0, 0, 0), InlineData(1, 0, 1)]
    public void With_a_scale_of_zero_every_local_position_is_zero(float scaleX, float scaleY, float scaleZ)
    {
        var parent = CreateChildOfScaledParent(new(scaleX, scaleY, scaleZ)).Parent!;
        Assert.Equal(Vector3.Zero, parent.ToLocal(localPosition));
    }

    [Fact]
    public void Rotations_equal_those_of_the_system_library()
    {
        var random = new Random(1);
        for (int i = 0; i < 1000; i++)
        {
            var (a, degreesA) = Draw();
            var (b, _) = Draw();
            var radians = degreesA * Maths.ToRadians;
            AssertSame(Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z), a);
            float t = i % 11 / 10f;
            AssertSame(Quaternion.Slerp(a, b, t), Maths.Slerp(a, b, t));
            AssertSame(a, Maths.Slerp(a, -a, t));
        }

        (Quaternion Turn, Vector3 Degrees) Draw()
        {
            var degrees = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 720;
            return (Maths.Rotation(degrees), degrees);
        }

        // A quaternion and its negative describe the same rotation.
        static void AssertSame(Quaternion expected, Quaternion found) =>
            Assert.InRange(MathF.Abs(Quaternion.Dot(expected, found)), .99999f, 1.00001f);
    }
}
