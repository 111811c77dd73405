using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Second version of the trophy room: all trophies in one scrolling row, without tabs.</summary>
sealed class Trophies2 : MenuWindow
{
    /// <summary>Seconds between the starts of two neighbouring trophies' slide-in animations.</summary>
    const float SlideInDelaySeconds = .25f;

    public required ScrollView scrollRect;
    public required Trophy[] trophies;

    CareerProgress? _progress;
    Trophy? _nextCompleteTrophy;

    public override bool IsAnimating => trophies.Any(trophy => trophy.IsSliding);

    public void Setup(CareerProgress progress)
    {
        _progress = progress;
        foreach (var trophy in trophies)
        {
            progress.GetProgressById(trophy.definition.CareerId, out var node);
            trophy.Setup(isWon: node is { Completed: true }, isSeen: node is { Seen: true });
        }
        _nextCompleteTrophy = Array.Find(trophies, trophy => trophy.CanBeClaimed);
    }

    public override void Show()
    {
        base.Show();
        scrollRect.Offset = default;
        if (_nextCompleteTrophy is { CanBeClaimed: true } waiting)
        {
            Array.ForEach(trophies, trophy => trophy.ForceOpen());
            scrollRect.ScrollToCenter(waiting.stand, axis: 0);
            mainCanvas.MainButton = waiting.claimButton;
            return;
        }
        foreach (var (index, trophy) in trophies.Index())
        {
            trophy.Open(index * SlideInDelaySeconds);
        }
    }

    public override void Hide()
    {
        Array.ForEach(trophies, trophy => trophy.ForceOpen());
        base.Hide();
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var trophy in trophies)
        {
            trophy.Claimed += TrophyShowComplete;
        }
    }

    void TrophyShowComplete(Trophy trophy)
    {
        if (_progress != null && _progress.GetProgressById(trophy.definition.CareerId, out var node))
        {
            node.Seen = true;
            _progress.SaveProgress();
        }
        mainMenu?.NotificationMarks.SetTrophyMark(updateHome: true);
    }
}
