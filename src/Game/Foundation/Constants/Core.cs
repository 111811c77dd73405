using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>
/// Numbers and names that the whole game shares. Scenes, keys, save files and achievements stand in files of their own
/// beside this one.
/// </summary>
public static partial class Core
{
    // What has just been finished, under the preference "finished". A numbering of its own, not that of GameType.
    public const int
        TypeTournament = 1,
        TypeSeason = 3,
        TypePratcise = 4,
        TypeCopaQualify = 5,
        TypeCopaPlayoff = 6,
        TypeLoCQualify = 7,
        TypeLoCPlayoff = 8,
        TypeEuroQualify = 9,
        TypeEuroPlayoff = 10;

    public const int TournamentStageGroups = 0, TournamentStagePlayOff = 1;
    public const int TournamentNumberOfGroups = 8, TournamentTeamsPerGroup = 4;
    /// <summary>Matches between each pair of teams in a league group.</summary>
    public const int TournamentNumMutualMatches = 2;
    /// <summary>Teams of each group that go through.</summary>
    public const int TournamentNumPlayoffQualifiers = 2;

    /// <summary>Seconds until one more point of energy.</summary>
    public const int EnergyRefillCycle = 300;
    /// <summary>Coins. Each further kit of the shop costs one step more than the one before.</summary>
    public const int cosmeticKitBasePrice = 500, cosmeticKitPriceStep = 250;
    /// <summary>Coins for the three daily quests, in order.</summary>
    public static readonly int[] DailyQuestPrices = [75, 150, 300];
    /// <summary>Energy for playing from a map.</summary>
    public const int LevelEnergyCost = 1, MatchEnergyCost = 2;
    /// <summary>Coins.</summary>
    public const int TeamEditCoinsCost = 500, EntryFeeCoinsCost = 500;
    /// <summary>Coins for new daily challenges before their time.</summary>
    public const int DCCycleCost = 300;
    /// <summary>Coins offered when the saved ones could not be read.</summary>
    public const int DecryptionErrorApologyAmount = 15000;

    public const int
        CopaRequiredStarsToQualify = 16,
        LoCRequiredStarsToQualify = 14,
        EuroRequiredStarsToQualify = 16,
        LastBasicsTrophyId = 7,
        CopaTrophyId = 25,
        LoCTrophyId = 16,
        EuroTrophyId = 18,
        BasicsLastTrophyNodeId = 11,
        CopaFinalLevelId = 24,
        FirstRateDialogSessionNum = 1;

    /// <summary>How many choices each arrow of the quick-match customisation runs through.</summary>
    public const int CustomizationLocations = 2, CustomizationWeathers = 4, CustomizationMatchLengths = 5, CustomizationGameModes = 6;

    // Places in the match camera's list of presets.
    public const int
        CameraModeDefault = 2,
        CameraModeFulltime = 3,
        CameraModeMatchKickoff = 7,
        CameraModeMatchPreview = 8,
        CameraModeMatchGoalHome = 10,
        CameraModeMatchGoalAway = 11,
        CameraModeMatchPreviewInit = 12,
        CameraModePenaltyHome = 13,
        CameraModePenaltyAway = 14,
        CameraModeDefaultNoTiltNoFocus = 15,
        CameraModeCorner = 16,
        CameraModeDefaultNoTilt = 17,
        CameraModeFreeKick = 18,
        CameraModeDefaultNoTiltWithOffset = 20,
        CameraModeTrophyCelebration = 21,
        CameraModeHigherNoTiltWithOffset = 22,
        CameraModeGoalkeeperKickIn = 23;

    public const float BaseTimeScale = 1, BaseGravityY = -9.81f;
    /// <summary>Seconds that the computer takes before a throw-in, and before a corner or penalty.</summary>
    public const float AIThrowinTimeout = .5f, AIPenaltyTimeout = 2;
    /// <summary>Swing of the aiming arrow in a second.</summary>
    public const float ShootingArrowMovementSpeed = 75;
    /// <summary>From how far away a tackle reaches the ball.</summary>
    public const float TackleDist = 3;
    /// <summary>Seconds from one trick to the next.</summary>
    public const float TrickCooldown = 1;
    /// <summary>Where the taker looks, in degrees.</summary>
    public const float CornerKickLeftAngle = -67.5f, CornerKickRightAngle = -112.5f;
    /// <summary>Height of the ball's centre when it lies on the ground.</summary>
    public const float BallZeroY = .25f;
    /// <summary>Turns the distance run into what achievements and quests count.</summary>
    public const float MetersToPixels = .52734f;
    /// <summary>The pitch (Slovak: hrisko).</summary>
    public const string HriskoTag = "Hrisko";

    public static readonly Colour
        QuickMatchColor = new(208, 255, 0),
        SeasonColor = new(0, 230, 235),
        TournamentColor = new(69, 255, 182),
        PratciseColor = new(152, 176, 179),
        CareerColor = new(131, 255, 244);

    public const string WhiteRichText = "<color=white>{0}</color>", WhiteBoldRichText = "<color=white><b>{0}</b></color>", BoldRichText = "<b>{0}</b>";

    public const string LocalizationTemplatePath = "Prefabs/LocalizationManager";
}
