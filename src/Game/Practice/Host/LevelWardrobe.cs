using Engine.Drawing;

namespace Strikora.Practice;

/// <summary>
/// Dresses a level's figures as players of the user's club, with faces, names and armband. The opponents wear the
/// club's other kit.
/// </summary>
public sealed class LevelWardrobe : Component
{
    const int DefaultTeamId = 3;
    const int LineUpSize = 11;

    public required PlayerNameRender playerNameRender;

    readonly List<Texture> shirtPrints = [];
    readonly HashSet<AssetReference<Texture>> loaded = [];

    /// <summary>The kit of the user's team, followed by the opponents' kit.</summary>
    TeamJersey[] kits = [];

    /// <summary>
    /// The players whose names and faces the figures get: the goalkeeper, the captain, then the others from the
    /// forwards to the defenders.
    /// </summary>
    TeamPlayerDefinition[] _pDefs = [];
    int _captainId;
    int _defCounter = 1;
    int pendingTextureCount;

    public TeamDefinition? SelectedTeam { get; private set; }

    /// <summary>Whether all requested kits and faces have been loaded and put on.</summary>
    public bool IsReady => pendingTextureCount == 0;

    public static int GetChosenTeamId(GameType gameType)
    {
        string? key = gameType switch
        {
            GameType.Copa => Core.SelectedCopaTeamIDKey,
            GameType.LoC => Core.SelectedLoCTeamIDKey,
            GameType.Euro => Core.SelectedEuroTeamIDKey,
            GameType.Pratcise or GameType.DailyChallenge => Core.SelectedCareerTeamIDKey,
            _ => null,
        };
        return key != null && GameData.GetInt(key, out int id) && id != 0 ? id : DefaultTeamId;
    }

    /// <summary>Chooses the two kits and the line-up, and starts to load the kits.</summary>
    public void LoadKits(int teamId, KitType kit, int kitId)
    {
        SelectedTeam = Database.Teams.GetTeamById(teamId);
        if (SelectedTeam is not { } team)
        {
            return;
        }
        var own = KitChoice.GetKit(team, kit, kitId);
        kits = [own, KitChoice.GetKit(team, KitChoice.OpponentKitType(own, team), 0)];
        foreach (var worn in kits)
        {
            Load(worn.RefTexture, _ => { });
        }
        InitPlayerDefinitions(team.ID);
    }

    /// <param name="withName">
    /// Whether to print a name and number on the shirt. Printing takes a moment, so figures that appear during play have
    /// neither.
    /// </param>
    public void Dress(SoccerPlayer player, bool isPlayerTeam, bool withName)
    {
        var entry = _pDefs.ElementAtOrDefault(player.IsGoalkeeper ? 0 : _defCounter);
        var kit = kits.ElementAtOrDefault(isPlayerTeam ? 0 : 1);
        var nameColour = player.IsGoalkeeper ? Colour.Black : kit?.NameColor ?? Colour.White;
        var shirt =
            withName && entry != null ? PrintShirt(entry, nameColour) : FootballerRenderer.CreateShirtMaterial();
        player.SetMaterialTexture(shirt, kit?.Texture);
        player.SetCaptainRenderer(entry?.PlayerId == _captainId);
        var cloth = player.IsGoalkeeper
            ? Database.Teams.GetRandomGoalieJersey(out _, -1, player.Generation, kits)
            : kit?.RefTexture;
        Load(cloth, texture => shirt.MainTexture = texture);
        if (ChooseFace(entry, player) is { } face)
        {
            Load(face, skin => ApplyFace(player, skin, face.Key));
        }
        if (!player.IsGoalkeeper)
        {
            _defCounter = _defCounter % (LineUpSize - 1) + 1;
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var print in shirtPrints)
        {
            print.Dispose();
        }
        foreach (var picture in loaded)
        {
            picture.Release();
        }
    }

    void InitPlayerDefinitions(int teamId)
    {
        var players = Database.Players;
        _captainId = players.GetTeamCaptainId(teamId);
        if (players.GetPlayerByTeamId(teamId, 1) is not { } keeper)
        {
            return;
        }
        var others = players
            .GetPlayersByTeamId(teamId, reverse: true)
            .Where(slot => slot.PlayerId > 0 && slot.PlayerId != keeper.PlayerId)
            .OrderByDescending(slot => slot.PlayerId == _captainId);
        _pDefs = [keeper, .. others.Take(LineUpSize - 1)];
    }

    Material PrintShirt(TeamPlayerDefinition entry, Colour colour)
    {
        var (number, _, name) = TeamCustomizationProgress.GetNumberAndNames(entry);
        var shirt = playerNameRender.GetMaterial(home: true, name.ToUpperInvariant(), number, colour, out var print);
        shirtPrints.Add(print);
        return shirt;
    }

    AssetReference<Texture>? ChooseFace(TeamPlayerDefinition? entry, SoccerPlayer player)
    {
        var faces = Database.Faces;
        int teamFace =
            SelectedTeam is { SelectionFaceId: > 0 } && !player.IsGoalkeeper && player.ParentTeam.IsPlayerControlled
                ? SelectedTeam.SelectionFaceId
                : SelectedTeam?.FaceId ?? 0;
        return faces.GetRandomFace(entry?.FaceId ?? 0) ?? faces.GetRandomFace(teamFace) ?? faces.DefaultHomeSkin;
    }

    static void ApplyFace(SoccerPlayer player, Texture skin, string face)
    {
        if (player.look.IfAlive() is { } look)
        {
            look.SkinTexture = skin;
            look.Appearance = Pictures.GetSkin(face);
        }
    }

    /// <summary>
    /// Loads a texture and passes it to <paramref name="use"/>. If it can't be loaded, the figure keeps its appearance.
    /// </summary>
    void Load(AssetReference<Texture>? picture, Action<Texture> use)
    {
        if (picture is { IsValid: true })
        {
            loaded.Add(picture);
            Run(WaitForTexture(picture.CurrentLoad ?? picture.Load(), use));
        }
    }

    IEnumerator<Wait> WaitForTexture(AssetLoad<Texture> load, Action<Texture> use)
    {
        pendingTextureCount++;
        while (!load.IsDone)
        {
            yield return Wait.NextFrame;
        }
        pendingTextureCount--;
        if (load.Result is { } texture)
        {
            use(texture);
        }
    }
}
