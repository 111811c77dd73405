using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Shows a player's state above the player's head, and a marker: yellow for the home team, green for the away team.
/// </summary>
sealed class PlayerDebugLocal : Component
{
    static readonly Colour home = new(255, 235, 4);
    static readonly Colour away = new(0, 255, 0);

    public required WorldText label;
    public required SpriteRenderer marker;

    SoccerPlayer player = null!;

    protected override void OnWake() => player = Object.GetInParents<SoccerPlayer>()!;

    protected override void OnEnabled()
    {
        player.LocalPlayerChanged += ShowState;
        player.PlayerStartedPlaying += ShowSide;
    }

    protected override void OnDisabled()
    {
        player.LocalPlayerChanged -= ShowState;
        player.PlayerStartedPlaying -= ShowSide;
    }

    void ShowState() => label.Text = player.State.ToString();

    void ShowSide() => marker.Colour = player.ParentTeam.TeamSide == TeamSide.Home ? home : away;

    protected override void OnLateUpdate()
    {
        if (Camera.Main is { } camera)
        {
            Transform.Rotation = Maths.Look(Transform.Position - camera.Transform.Position);
        }
    }
}
