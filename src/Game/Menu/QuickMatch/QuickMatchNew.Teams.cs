using Engine.Interface;

namespace Strikora.Menu;

// The lists of teams, the draw, and who plays for the chosen ones.
partial class QuickMatchNew
{
    const int Columns = 3;
    const float Gap = 10;
    const float Margin = 5;

    public required QuickMatchSide home;
    public required QuickMatchSide away;
    TeamType _teamType;

    IEnumerable<QuickMatchSide> Sides => [home, away];

    /// <summary>
    /// Puts both teams on the screen. Later than at first the player keeps the kit that he is given, and the other side wears
    /// one that doesn't clash with it.
    /// </summary>
    void SetTeamsByID(
        int homeTeamID,
        KitType homeKitType,
        int homeKitId,
        int awayTeamID,
        KitType awayKitType,
        int awayKitId,
        TeamType teamType,
        bool onInit,
        bool isPlayerHome
    )
    {
        _teamType = teamType;
        // The first kit is the player's, also when he plays away.
        var (player, opponent) = isPlayerHome || onInit ? (home.model, away.model) : (away.model, home.model);
        var mine = Owned(player, homeKitType, homeKitId, KitType.Home);
        var theirs = Owned(opponent, awayKitType, awayKitId, KitType.Away);
        TeamDefinition? homeTeam = Database.Teams.GetTeamById(homeTeamID);
        TeamDefinition? awayTeam = Database.Teams.GetTeamById(awayTeamID);
        if (onInit)
        {
            home.model.SetCurrentKit(mine.Type, mine.Index);
            away.model.SetCurrentKit(theirs.Type, theirs.Index);
        }
        else if (homeTeam != null && awayTeam != null && Layer == 0)
        {
            var (playerTeam, other) = isPlayerHome ? (homeTeam, awayTeam) : (awayTeam, homeTeam);
            player.SetCurrentKit(mine.Type, mine.Index);
            var worn = mine.Type switch
            {
                KitType.Alternative => player.GetCurrentKit()?.Type,
                KitType.Away => playerTeam.AwayJersey.Type,
                _ => playerTeam.HomeJersey.Type,
            };
            if (theirs.Type == KitType.Alternative)
            {
                opponent.SetCurrentKit(theirs.Type, theirs.Index);
            }
            else
            {
                opponent.SetCurrentKit(
                    theirs.Type != KitType.Away || worn != other.AwayJersey.Type ? KitType.Away : KitType.Home,
                    0
                );
            }
        }
        if (homeTeam != null)
        {
            PlaceTeam(home, homeTeam);
        }
        if (awayTeam != null)
        {
            PlaceTeam(away, awayTeam);
        }
    }

    /// <summary>A kit of the shop that the player doesn't own any more is exchanged.</summary>
    static (KitType Type, int Index) Owned(QuickMatchPlayerModel model, KitType type, int kitId, KitType otherwise)
    {
        if (type != KitType.Alternative || kitId <= 0)
        {
            return (type, 0);
        }
        int index = model.GetAlternativeKitIndex(kitId);
        return index < 0 ? (otherwise, 0) : (type, index);
    }

    void PlaceTeam(QuickMatchSide side, TeamDefinition team)
    {
        if (!QuickMatchSide.GroupsOf(team).Any())
        {
            return;
        }
        side.SetFilter(QuickMatchSide.GroupsOf(team).Last());
        side.isSetup = true;
        SetupTeamList(side, team.ID, false);
        SetRoster(side);
    }

    /// <param name="stayOnRoster">The layer stays as it is.</param>
    public void SetupType(TeamType type, bool stayOnRoster, bool audio, bool random)
    {
        if (!stayOnRoster)
        {
            _rosterShown = false;
        }
        if (type != _teamType)
        {
            _teamType = type;
            home.isSetup = away.isSetup = false;
        }
        if (init && !random && !stayOnRoster)
        {
            Layer = TeamsLayer;
        }
        if (audio)
        {
            AudioManager.Click();
        }
        if (!stayOnRoster)
        {
            ShowLayer(TeamsShown);
        }
        ShowTeamType(!stayOnRoster || (!_rosterShown && init));
        foreach (var side in Sides)
        {
            if (!side.isSetup)
            {
                SetupTeamList(side, 0, random);
            }
            side.isSetup = true;
        }
        init = true;
    }

    /// <summary>The lists' kind stands out among the buttons while they show.</summary>
    void ShowTeamType(bool on)
    {
        nationsButton.Tint = on && _teamType == TeamType.Nation ? Engine.Drawing.Colour.White : null;
        clubsButton.Tint = on && _teamType == TeamType.Club ? Engine.Drawing.Colour.White : null;
    }

    void SetupTeamList(QuickMatchSide side, int teamID, bool random)
    {
        var sorted = Database
            .Teams.GetTeamsByType(_teamType, side.Group)
            .OrderBy(t => t.Name, StringComparer.CurrentCulture)
            .ToArray();
        const float Wide = QuickMatchTeam.Width + Gap;
        const float High = QuickMatchTeam.Height + Gap;
        for (int i = 0; i < sorted.Length; i++)
        {
            if (i == side.teams.Count)
            {
                side.teams.Add(side.list.Content.Add(new QuickMatchTeam(TeamClicked)));
            }
            var entry = side.teams[i];
            entry.Place = Place.Top(
                (i % Columns - 1) * Wide,
                i / Columns * High + Margin,
                QuickMatchTeam.Width,
                QuickMatchTeam.Height
            );
            entry.Setup(sorted[i], mainMenu?.TeamLogoDatabase?.GetLogo(sorted[i].ID), side.Type, false);
            entry.Shown = true;
        }
        for (int i = sorted.Length; i < side.teams.Count; i++)
        {
            side.teams[i].ClearLogo();
            side.teams[i].Shown = false;
        }
        side.teamsLength = sorted.Length;
        int rows = (sorted.Length + Columns - 1) / Columns;
        side.list.Content.Place = side.list.Content.Place with
        {
            Size = side.list.Content.Place.Size with { Y = rows * High + 2 * Margin },
        };

        if (Shown(side).FirstOrDefault(e => e.TeamID == teamID) is { } known)
        {
            SetupTeamID(side, known);
            side.list.ScrollToCenter(side.selector, 1);
        }
        else if (!random)
        {
            SetupDefaultTeam(side);
        }
    }

    static IEnumerable<QuickMatchTeam> Shown(QuickMatchSide side) => side.teams.Take(side.teamsLength);

    /// <summary>The first of the list, or the second for the opponent.</summary>
    void SetupDefaultTeam(QuickMatchSide side)
    {
        if (Shown(side).ElementAtOrDefault(side.IsHome ? 0 : 1) is { } entry)
        {
            side.model.SetCurrentKit(side.FirstKit, 0);
            SetupTeamID(side, entry);
        }
        side.list.Stop();
        side.list.Offset = default;
    }

    void SetupTeamID(QuickMatchSide side, QuickMatchTeam entry)
    {
        foreach (var other in side.teams)
        {
            other.Selected = other == entry;
        }
        side.selector.Place = entry.Place;
        side.selector.Shown = true;
        side.TeamId = entry.TeamID;
        side.selected.Setup(entry.TeamDef!);
        Dress(side, entry.TeamDef!);
    }

    /// <summary>Its captain stands on the screen, with his name on the shirt.</summary>
    void Dress(QuickMatchSide side, TeamDefinition team)
    {
        TeamPlayerDefinition? player = null;
        bool isCaptain = Database.Players.GetTeamCaptain(team.ID, out player);
        side.model.TeamChanged(player, team, isCaptain, true);
        var (name, number) = PrintOf(player);
        mainMenu?.PlayerNameRender?.UpdatePlayerName(name, number, side.IsHome);
    }

    /// <summary>As the player has renamed him.</summary>
    internal static (string Name, string Number) PrintOf(TeamPlayerDefinition? player) =>
        player == null ? ("", "")
        : TeamCustomizationProgress.Instance.GetPlayerById(player.PlayerId, out var edited)
            ? (edited.LastName.ToUpperInvariant(), edited.JerseyNumber.ToString(CultureInfo.InvariantCulture))
        : (player.LastName.ToUpperInvariant(), player.JerseyNumber.ToString(CultureInfo.InvariantCulture));

    // ---- what the player does

    public void SwitchGroup(QuickMatchSide side, bool increase)
    {
        side.ChangeFilter(increase);
        SetupTeamList(side, 0, false);
        AudioManager.Click();
    }

    public void TeamClicked(QuickMatchTeam team)
    {
        var side = team.Type == TeamSelectType.Home ? home : away;
        // The kit on the screen must belong to the team.
        if (side.model.KitLoading)
        {
            return;
        }
        if (team.TeamID != side.TeamId)
        {
            side.model.SetCurrentKit(side.FirstKit, 0);
            SetupTeamID(side, team);
        }
        ScrollToView(side);
    }

    static void ScrollToView(QuickMatchSide side)
    {
        float top = side.selector.Place.Position.Y - Gap;
        float bottom = top + QuickMatchTeam.Height + 2 * Gap;
        float view = side.list.Size.Y;
        float now = side.list.Offset.Y;
        if (top < now)
        {
            side.list.LerpScroll(new(0, top));
        }
        else if (bottom > now + view)
        {
            side.list.LerpScroll(new(0, bottom - view));
        }
    }

    /// <summary>Any two teams. Only the rosters may change between nations and clubs.</summary>
    public void Randomize()
    {
        randomAnimator.Set("random");
        foreach (var side in Sides)
        {
            var group = QuickMatchSide.AnyGroup;
            if (group == side.Group)
            {
                continue;
            }
            side.SetFilter(group);
            side.isSetup = false;
        }
        SetupType(
            _rosterShown ? (TeamType)Chance.Range(0, 2) : _teamType,
            stayOnRoster: true,
            audio: false,
            random: true
        );
        foreach (var side in Sides)
        {
            RandomTeamFromGroup(side);
            SetRoster(side);
        }
        AudioManager.Click();
        mainMenu?.AchievementUpdate(Core.AchievementQuickMatchUseRandomId, true);
    }

    /// <summary>Another than before, and another than the home team, as long as the list holds one.</summary>
    void RandomTeamFromGroup(QuickMatchSide side)
    {
        bool IsFree(QuickMatchTeam e) => side.IsHome || e.TeamID != home.TeamId;
        QuickMatchTeam[] drawn = [.. Shown(side).Where(e => e.TeamID != side.TeamId && IsFree(e))];
        if (drawn.Length == 0)
        {
            drawn = [.. Shown(side).Where(IsFree)];
        }
        if (drawn.Length == 0)
        {
            return;
        }
        side.model.SetCurrentKit(side.FirstKit, 0);
        SetupTeamID(side, drawn[Chance.Range(0, drawn.Length)]);
        side.list.ScrollToCenter(side.selector, 1);
    }

    // ---- rosters

    public void ShowRosterClicked() => ShowRoster(force: false, audio: true);

    public void ShowRoster(bool force, bool audio)
    {
        if (!force && !_continueActive)
        {
            LocksAnim();
            return;
        }
        Layer = RosterLayer;
        _customizationShown = false;
        ShowTeamType(false);
        foreach (var side in Sides)
        {
            SetRoster(side);
        }
        _rosterShown = true;
        ShowLayer(RosterShown);
        if (audio)
        {
            AudioManager.Click();
        }
    }

    static void SetRoster(QuickMatchSide side)
    {
        foreach (var (index, player) in RosterEntry.OfTeam(side.TeamId).Index())
        {
            string captainName = side.IsHome ? $"{player.Name} (C)" : $"(C) {player.Name}";
            side.roster[index].IsCaptain = player.IsCaptain;
            side.roster[index].Setup($"{player.Number}", player.IsCaptain ? captainName : player.Name, "");
        }
    }
}
