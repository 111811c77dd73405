using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Strikora.Progression;

/// <summary>Helpers for simulated results, random shots, time formats and digests.</summary>
public static class Utils
{
    // These salts only form the names of stored values. If a salt changes, the values that are stored under the old
    // names are lost.
    const string EnergyHashSalt = "q7Tz2mWc9LrX4vKd";
    const string CoinsHashSalt = "Hn5bY8sJf3GpR6wE";
    const string UserIdHashSalt = "u4AeD9xQk7VtM2Zh";

    /// <summary>Simulates a match between two teams. Returns false and the score 0:0 if one of them doesn't exist.</summary>
    public static bool AutoPlayGame(int aId, int bId, out int scoreA, out int scoreB)
    {
        scoreA = 0;
        scoreB = 0;
        if (
            aId <= 0
            || bId <= 0
            || Database.Teams.GetTeamById(aId) is not { } a
            || Database.Teams.GetTeamById(bId) is not { } b
        )
        {
            return false;
        }
        scoreA = SimulateGoals(a.Stats, b.Stats);
        scoreB = SimulateGoals(b.Stats, a.Stats);
        return true;
    }

    static int SimulateGoals(TeamAttributes team, TeamAttributes opponent)
    {
        int chances = Math.Clamp((team.Midfield - opponent.Defense) / 4 + 8, 2, 14);
        int threshold = Math.Clamp((team.Attack - opponent.Defense) / 2 + 25, 5, 50);
        int goals = 0;
        for (int i = 0; i < chances; i++)
        {
            if (GameRandom.Range(0, 100) + 1 < threshold)
            {
                goals++;
            }
        }
        return goals;
    }

    /// <summary>Returns a random number of goals for one side in a penalty shoot-out.</summary>
    public static int RandomPenaltyScore() => PickWithFallingProbability(4, 5, 6, 3, 2);

    public static int RandomScore() => PickWithFallingProbability(0, 1, 2, 3, 4);

    static int PickWithFallingProbability(int first, int second, int third, int fourth, int last)
    {
        int r = GameRandom.Range(0, 100);
        if (r < 66)
        {
            return r < 33 ? first : second;
        }
        int s = GameRandom.Range(0, 100);
        return s < 60 ? third
            : s < 90 ? fourth
            : last;
    }

    /// <summary>Returns a random aim for a penalty: degrees to the side, and degrees upwards.</summary>
    public static Vector2 RandomPenaltyShootingAngle(bool miss) =>
        miss
            ? new(GameRandom.Range(-30f, 30f), GameRandom.Range(5f, 45f))
            : new(GameRandom.Range(-27f, 27f), GameRandom.Range(5f, 22f));

    public static Vector2 RandomCornerShootingAngle(bool miss) =>
        new(GameRandom.Range(-22.5f, 22.5f), GameRandom.Range(5f, 45f));

    public static string FormatTime(int minutes, int seconds) => $"{minutes:D2}:{seconds:D2}";

    public static string FormatTime(int hours, int minutes, int seconds) => $"{hours:D2}:{minutes:D2}:{seconds:D2}";

    /// <summary>Formats a time in seconds as minutes and seconds, at most 99:59.</summary>
    public static string FormatTime(float time, out int minutes, out int seconds)
    {
        minutes = (int)time / 60;
        seconds = (int)time % 60;
        if (minutes >= 100)
        {
            minutes = 99;
            seconds = 59;
        }
        return FormatTime(minutes, seconds);
    }

    public static string WhiteBold(int s) => string.Format(CultureInfo.InvariantCulture, Core.WhiteBoldRichText, s);

    public static string WhiteBold(object s) => string.Format(CultureInfo.InvariantCulture, Core.WhiteBoldRichText, s);

    /// <summary>Reads a score that is written as "2 1".</summary>
    public static bool ParseScoreFromText(string? value, out int home, out int away)
    {
        home = 0;
        away = 0;
        return value?.Split(' ') is [var first, var second]
            && int.TryParse(first, out home) & int.TryParse(second, out away);
    }

    /// <summary>Shuffles the first elements of an array, or all elements if the given size is 0.</summary>
    public static void Reshuffle<T>(T[] elements, int maxSize = 0)
    {
        if (maxSize <= 0)
        {
            maxSize = elements.Length;
        }
        for (int i = 0; i < maxSize; i++)
        {
            int other = GameRandom.Range(i, maxSize);
            (elements[i], elements[other]) = (elements[other], elements[i]);
        }
    }

    /// <summary>Computes the MD5 digest of a text, as 32 lowercase hexadecimal digits.</summary>
    [SuppressMessage("Security", "CA5351", Justification = "Stored check sums have this format.")]
    public static bool Md5Sum(string? strToEncrypt, out string hash)
    {
        hash = strToEncrypt == null ? "" : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(strToEncrypt)));
        return strToEncrypt != null;
    }

    public static bool EnergyHash(string strToEncrypt, out string hash) =>
        Md5Sum(EnergyHashSalt + strToEncrypt + EnergyHashSalt, out hash);

    public static bool CoinsHash(string strToEncrypt, out string hash) =>
        Md5Sum(CoinsHashSalt + strToEncrypt + CoinsHashSalt, out hash);

    public static bool UserIdHash(string strToEncrypt, out string hash) =>
        Md5Sum(UserIdHashSalt + strToEncrypt + UserIdHashSalt, out hash);

    public static double TimeInSeconds => (Clock.Now - DateTime.UnixEpoch).TotalSeconds;
    public static int UniqueID => (int)(Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;
    public static bool IsIOS => OperatingSystem.IsIOS() || OperatingSystem.IsMacOS();

    /// <summary>Stores that the game should ask for a rating, unless the player has already given one.</summary>
    public static void HandleRateDialog()
    {
        int sessions = GameData.GetInt(Core.SessionsStartedSinceRate, out int s) ? s : 0;
        if (GameData.GetInt(Core.RateDialogSubmittedKey, out int submitted) && submitted != 0)
        {
            return;
        }
        if (sessions >= Core.FirstRateDialogSessionNum)
        {
            GameData.SetInt(Core.ShowRateDialogKey, 1);
        }
    }
}
