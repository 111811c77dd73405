using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The description of a level in the level browser's panel.</summary>
sealed class LevelsDebugInfo
{
    public required Label title;
    public required LevelPicture image;
    public required RankRows ranks;

    public void Setup(DailyChallengeDefinition level)
    {
        title.Text = level.LocalizedTitle;
        image.Show(Database.Pratcises.GetPratciseById(level.PratciseId));
        ranks.Show(level);
    }
}
