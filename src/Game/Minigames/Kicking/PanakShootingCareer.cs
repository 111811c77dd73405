namespace Strikora.Minigames;

/// <summary>
/// A shooting gallery of dummies ("panáci" in Slovak). They change their positions for every shot, far dummies more than
/// near ones.
/// </summary>
public sealed class PanakShootingCareer : GalleryGame
{
    const float FirstDummyX = 25;
    const float DummySpacingX = 7.5f;
    const float ExtraSideOffsetPerDummy = 2.5f;

    public string yellowPanakMesh = PropModels.Dummy;
    public string redPanakMesh = PropModels.KnockedOverDummy;

    protected override void SetUpTarget(Target target, int index)
    {
        float stray = ExtraSideOffsetPerDummy * (index + 1);
        var place = new Vector3(
            FirstDummyX + DummySpacingX * index,
            PropModels.DummyOriginHeight,
            GameRandom.Range(-stray, stray)
        );
        target.SetDefaultPos(place, new(0, Maths.YawOf(BallSpot - place), 0), blockMark: true);
        target.Get<PropRenderer>()!.Model = yellowPanakMesh;
    }

    protected override void KnockOver(Target target)
    {
        base.KnockOver(target);
        target.Get<PropRenderer>()!.Model = redPanakMesh;
    }
}
