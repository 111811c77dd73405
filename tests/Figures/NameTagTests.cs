using Engine.Interface;

namespace Strikora.Tests.Figures;

public sealed class NameTagTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(40, -12)]
    [InlineData(-310, 20)]
    public void The_names_of_two_players_close_together_stand_on_separate_lines(float right, float down)
    {
        var own = new Label(Place.TopLeft(900, 500, 320, 40), TextRole.Label, 28, "");
        var other = new Label(Place.TopLeft(900 + right, 500 + down, 320, 40), TextRole.Label, 28, "");

        bool ownIsLower = false;
        NameTag.KeepApart(own, other, ref ownIsLower);

        Assert.InRange(MathF.Abs(own.Position.Y - other.Position.Y), 30, 40);
    }

    [Fact]
    public void Names_keep_their_order_while_two_players_circle_each_other()
    {
        bool ownIsLower = false;
        foreach (float down in new float[] { 40, 20, 5, -5, 5, -20, 10 })
        {
            var own = new Label(Place.TopLeft(900, 500, 320, 40), TextRole.Label, 28, "");
            var other = new Label(Place.TopLeft(900, 500 + down, 320, 40), TextRole.Label, 28, "");

            NameTag.KeepApart(own, other, ref ownIsLower);

            Assert.True(own.Position.Y < other.Position.Y);
        }
    }
}
