using Engine.Drawing;

namespace Strikora.Match;

partial class Team
{
    /// <summary>Creates and dresses the players over several frames, then tells the match.</summary>
    public void CreatePlayers(FormationSO formation, Template fieldTemplate, Template? keeperTemplate, RegionFactory factory, TeamDefinition teamDef,
        Vector3 startPosition, Texture? goalieJersey, KitType kitType, int kitId, int captainId) => throw new NotImplementedException();

    public void SetupBrankarByFieldSide() => throw new NotImplementedException();
    public void SetupPlayersByFieldSide(bool resetPosition) => throw new NotImplementedException();
    /// <summary>Half time.</summary>
    public void SwitchSide() => throw new NotImplementedException();
}
