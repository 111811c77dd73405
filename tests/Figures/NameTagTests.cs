using Engine.Interface;

namespace Strikora.Tests.Figures;

public sealed class NameTagTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(40, -12)]
    [InlineData(-310, 20)]
    public void Two_names_in_a_duel_stand_on_lines_of_their_own(float right, float down)
    {
        var own = new Label(Place.TopLeft(900, 500, 320, 40), Role.Label, 28, "");
        var other = new Label(Place.TopLeft(900 + right, 500 + down, 320, 40), Role.Label, 28, "");

        bool ownIsLower = false;
        NameTag.KeepApart(own, other, ref ownIsLower);

        Assert.InRange(MathF.Abs(own.Position.Y - other.Position.Y), 30, 40);
    }

    [Fact]
    public void Names_keep_their_order_while_two_men_circle_each_other()
    {
        bool ownIsLower = false;
        foreach (float down in new float[] { 40, 20, 5, -5, 5, -20, 10 })
        {
            var own = new Label(Place.TopLeft(900, 500, 320, 40), Role.Label, 28, "");
            var other = new Label(Place.TopLeft(900, 500 + down, 320, 40), Role.Label, 28, "");

            NameTag.KeepApart(own, other, ref ownIsLower);

            Assert.True(own.Position.Y < other.Position.Y);
        }
    }
}
