using Engine.Interface;

namespace Strikora.Practice;

/// <summary>Shows a level's title, difficulty and counters, both in the result and during a pause.</summary>
public sealed class LevelSummary
{
    const float SpaceBeforeDifficulty = 24;

    public required Label title;

    /// <summary>Background of the difficulty, which is placed right after the title.</summary>
    public required Element difficultyPlate;
    public required Label difficulty;
    public required PracticeResultText[] resultTexts;

    int _usedResultTexts;

    /// <param name="showsValue">
    /// Whether to show the time or points. This is false after a loss, except if there were too few points for a star.
    /// </param>
    public void Fill(BaseCareerDefinition? cd, ResultUIData counters, bool paused, bool showsValue)
    {
        WriteTitle(cd);
        _usedResultTexts = 0;
        foreach (var line in resultTexts)
        {
            line.Line.Shown = false;
        }

        string objectives = $"{counters.objectives}/{counters.allObjectives}";
        var challenge = cd as BaseChallengeDefinition;
        bool Has(LevelChallengeTypeFlag flag) => challenge?.HasType(flag) ?? flag != LevelChallengeTypeFlag.Goals;
        bool showsObjectives = challenge?.Type switch
        {
            LevelChallengeType.Score => false,
            LevelChallengeType.Time => !Has(LevelChallengeTypeFlag.Attempts),
            _ => true,
        };
        if (challenge?.Type == LevelChallengeType.Attempts && Has(LevelChallengeTypeFlag.Goals))
        {
            AddResultText(challenge.SuccessesTextKey, $"{counters.objectives}");
        }
        else if (showsObjectives && Has(LevelChallengeTypeFlag.Objectives))
        {
            AddResultText("pratcise_objectives", objectives);
        }
        if (Has(LevelChallengeTypeFlag.Attempts))
        {
            AddResultText("pratcise_attempts", $"{counters.attempts}/{counters.allAttempts}");
        }
        if (challenge?.Type == LevelChallengeType.Score && showsValue)
        {
            AddResultText("challenge_type_score", $"{counters.score}");
        }
        else if (challenge?.Type == LevelChallengeType.Time && showsValue)
        {
            AddResultText(
                "challenge_result_time",
                paused ? Utils.FormatTime(counters.time, out _, out _) : $"{GetRankedResult(challenge, counters)}s"
            );
        }
    }

    /// <summary>Returns the number that is compared with the challenge's thresholds.</summary>
    public static int GetRankedResult(BaseChallengeDefinition challenge, ResultUIData counters) =>
        challenge.Type switch
        {
            LevelChallengeType.Score => counters.score,
            LevelChallengeType.Time => (int)((challenge.GetRank(0)?.Threshold ?? 0) - counters.time),
            _ => challenge.HasType(LevelChallengeTypeFlag.Goals) ? counters.objectives : counters.attempts,
        };

    void WriteTitle(BaseCareerDefinition? cd)
    {
        title.Text = cd?.LocalizedTitle ?? "";
        difficulty.Text = Loc.Get(
            Database.Pratcises.GetPratciseById(cd?.PratciseId ?? 0)?.Difficulty switch
            {
                PratciseDifficulty.Medium => "pratcise_difficulty_medium",
                PratciseDifficulty.Hard => "pratcise_difficulty_hard",
                _ => "pratcise_difficulty_easy",
            }
        );
        float room = title.Parent!.Size.X - difficultyPlate.Size.X - SpaceBeforeDifficulty;
        title.Place = title.Place with
        {
            Size = title.Place.Size with { X = MathF.Min(room, title.Paragraph.PreferredSize.X + 1) },
        };
    }

    void AddResultText(string key, string value)
    {
        if (_usedResultTexts < resultTexts.Length)
        {
            var line = resultTexts[_usedResultTexts++];
            line.Line.Shown = true;
            line.Label.Text = Loc.Get(key);
            line.Value.Text = value;
        }
    }
}
