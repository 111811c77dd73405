namespace Strikora.Minigames;

/// <summary>
/// A shooting gallery of dummies ("panáci" in Slovak). They change their positions for every shot, the far ones by the
/// most.
/// </summary>
public sealed class PanakShootingCareer : GalleryGame
{
    const float FirstX = 25;
    const float StepX = 7.5f;
    const float StrayStep = 2.5f;

    public string yellowPanakMesh = PropModels.Dummy;
    public string redPanakMesh = PropModels.KnockedDummy;

    protected override void Stand(Target target, int index)
    {
        float stray = StrayStep * (index + 1);
        var place = new Vector3(FirstX + StepX * index, PropModels.DummyMiddle, Chance.Range(-stray, stray));
        target.SetDefaultPos(place, new(0, Maths.YawOf(Spot - place), 0), blockMark: true);
        target.Get<PropRenderer>()!.Model = yellowPanakMesh;
    }

    protected override void Knock(Target target)
    {
        base.Knock(target);
        target.Get<PropRenderer>()!.Model = redPanakMesh;
    }
}
