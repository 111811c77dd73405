using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>One name of a team carousel.</summary>
sealed class TeamSelectName(Place place, TeamDefinition team)
    : Label(place, TextStyle.Title.Role, TextStyle.Title.Size, team.Name.ToUpperInvariant(), TextAlign.Centre)
{
    public int TeamId => team.ID;

    public void UpdateText() => Text = team.Name.ToUpperInvariant();
}
