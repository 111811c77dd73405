using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Four players against four for the <see cref="AiTest"/>, seen from above.</summary>
static class SteeringScene
{
    const float Speed = 14;

    static readonly AITeamFormation formation = new([
        null,
        new(TeamPositionType.Attacker, TeamPositionSide.Center, new(10, 0, 0), new(-75, 0, 0)),
        new(TeamPositionType.Midfielder, TeamPositionSide.Left, new(40, 0, -25), new(-45, 0, -30)),
        new(TeamPositionType.Midfielder, TeamPositionSide.Right, new(40, 0, 25), new(-45, 0, 30)),
        new(TeamPositionType.Defender, TeamPositionSide.Center, new(70, 0, 0), new(5, 0, 0)),
    ]);

    [DevelopmentScene("steering")]
    static void Build(Scene scene)
    {
        FigureScene.AddSurroundings();
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(0, 120, -60);
        eye.Transform.Rotation = Maths.Look(-eye.Transform.Position);
        eye.Add(new Camera { IsMain = true });
        new SceneObject("Test bed").Add(
            new AiTest
            {
                ball = NewMarker("Ball", Colour.White, radius: 1.2f, height: 5).Add<AiTestBall>(),
                teams = [NewTeam(FieldSide.Right, new(220, 50, 50)), NewTeam(FieldSide.Left, new(50, 90, 230))],
            }
        );
    }

    static AiTestTeam NewTeam(FieldSide side, Colour colour)
    {
        return new SceneObject($"{side} team").Add(
            new AiTestTeam
            {
                side = side,
                formation = formation,
                players = [.. formation.Positions.Select(NewPlayer)],
            }
        );

        AiTestPlayer NewPlayer(TeamFormationPosition slot)
        {
            var player = NewMarker($"{slot.Side} {slot.Type}", colour, radius: 2, height: 2);
            player.Transform.Position = slot.DefendingPosition * (side == FieldSide.Left ? -1 : 1);
            return player.Add(new AiTestPlayer { speed = Speed });
        }
    }

    static SceneObject NewMarker(string name, Colour colour, float radius, float height)
    {
        var mesh = new MeshBuilder();
        mesh.AddSphere(new(0, height, 0), radius, 10, 14, colour, MeshBuilder.FullyLit);
        var marker = new SceneObject(name);
        marker.Add(new MeshRenderer { Mesh = mesh.ToMesh(), Material = new Material("plain") });
        return marker;
    }
}
