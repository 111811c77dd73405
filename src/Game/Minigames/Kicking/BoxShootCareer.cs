using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>
/// Free kicks past sliding dummies at a stack of boxes. The first box that the ball hits throws its neighbours away.
/// The glowing box stands still for a second and then throws all boxes away.
/// </summary>
public sealed class BoxShootCareer : KnockDownGame
{
    const int HighestMultiplier = 8;
    const float BoxMass = 3;
    const float SpecialMass = 50;
    const float BlastPerSpeed = 1.5f;
    const float BlastRadius = 10;
    const float BlastLift = 2;
    const float MegaFactor = 10;
    const float MegaRadius = 15;
    const float MegaPush = 30;
    const float FuseSeconds = 1;
    const float SpinPerSpeed = .2f;

    /// <summary>
    /// Maximum speed of a box in units per second. A faster box would leave the picture before the player sees it fly.
    /// </summary>
    const float FastestBox = 42;

    /// <summary>Minimum seconds that the boxes have to fly away after the glowing box explodes.</summary>
    const float MegaSeconds = 1.5f;

    static readonly LayerMask props = LayerMask.Of(Layers.Fluff);

    /// <summary>Position of each box, from bottom to top. The last two boxes never glow.</summary>
    public required Transform[] posTransforms;
    public required SlidingDummies panaks;

    /// <summary>Particles around the glowing box.</summary>
    public required ParticleSystem glitter;
    public required ParticleSystem blast;
    public required ParticleSystem megaBlast;

    bool firstExplosion;
    bool megaExplosion;
    bool glowActive;
    int scoreMultiplier;

    public Target SpecialTarget { get; private set; } = null!;

    protected override float LongestSeconds => 3;

    public override void UpdateCounter(Vector3 position)
    {
        if (blockAll || _challengeType == LevelChallengeType.Attempts)
        {
            return;
        }
        CountKnock(position, IsTimed ? 1 : scoreMultiplier * KnockPoints);
        scoreMultiplier = Math.Min(2 * scoreMultiplier, HighestMultiplier);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Ball.Object || !station.WasKicked || firstExplosion)
        {
            return;
        }
        firstExplosion = true;
        glitter.Stop();
        float force = BlastPerSpeed * BallVelocity.Length();
        if (checkpoint.Object.GetInParents<Target>() == SpecialTarget)
        {
            Run(MegaExplosion(SpecialTarget.Get<RigidBody>()!, MegaFactor * force));
        }
        else
        {
            Explode(blast, force, Ball.Position, BlastRadius);
        }
    }

    protected override void ResetTargets(bool isNewSeries)
    {
        StopRoutines();
        firstExplosion = false;
        megaExplosion = false;
        scoreMultiplier = 1;
        for (int i = 0; i < targets.Length; i++)
        {
            targets[i].Enabled = true;
            targets[i].Get<RigidBody>()!.Mass = BoxMass;
            targets[i].SetDefaultPos(posTransforms[i].Position, posTransforms[i].LocalAngles, blockMark: false);
            SetGlow(targets[i], Vector4.Zero);
        }
        panaks.InitPanaks(outwards: _pratcise.ActualObjectives % 2 == 0);
        SetMaterials();
    }

    /// <summary>Chooses the box that glows.</summary>
    void SetMaterials()
    {
        SpecialTarget = targets[Chance.Range(0, targets.Length - 2)];
        glowActive = true;
        glitter.Transform.Position = SpecialTarget.Transform.Position;
        glitter.Play();
        Run(MegaBox(SpecialTarget.Get<RigidBody>()!));
    }

    protected override void JudgeAttempt() => Fail();

    protected override void UpdateAttempt()
    {
        panaks.UpdatePanaks();
        base.UpdateAttempt();
    }

    protected override void WatchShot()
    {
        if (!megaExplosion)
        {
            base.WatchShot();
        }
    }

    protected override void OnLateUpdate()
    {
        if (glowActive && !megaExplosion)
        {
            GlowUpdate(pace: 1, redness: 0);
        }
    }

    static void SetGlow(Target box, Vector4 glow) => box.Get<PropRenderer>()!.Material.SetVector("_Glow", glow);

    void Explode(ParticleSystem look, float force, Vector3 centre, float radius)
    {
        Physics.Explode(force, centre, radius, BlastLift, props);
        foreach (var box in targets)
        {
            var body = box.Get<RigidBody>()!;
            body.Velocity = body.Velocity.Unit() * MathF.Min(body.Velocity.Length(), FastestBox);
            body.AngularVelocity += Vector3.Cross(Vector3.UnitY, body.Velocity) * SpinPerSpeed;
        }
        look.Transform.Position = centre;
        look.Play();
        GameSounds.Play(SoundType.Kick);
    }

    /// <summary>Makes the glowing box too heavy for an ordinary explosion, once the stack has come to rest.</summary>
    static IEnumerator<Wait> MegaBox(RigidBody rbBox)
    {
        yield return Wait.FrameEnd;
        yield return Wait.Until(() => rbBox.IsSleeping);
        rbBox.Mass = SpecialMass;
    }

    void GlowUpdate(float pace, float redness) =>
        SetGlow(
            SpecialTarget,
            new(2.5f * redness, 2.5f * (1 - redness), 0, .3f + Maths.PingPong((float)Time.Now * pace, .4f))
        );

    IEnumerator<Wait> MegaExplosion(RigidBody rbBox, float force)
    {
        var velocity = rbBox.Velocity;
        megaExplosion = true;

        // An active target would release its body again in the next frame.
        SpecialTarget.Enabled = false;
        rbBox.Velocity = Vector3.Zero;
        rbBox.IsKinematic = true;
        for (float burnt = 0; burnt < FuseSeconds; burnt += Time.Delta)
        {
            GlowUpdate(pace: 4, redness: burnt / FuseSeconds);
            yield return Wait.Frame;
        }
        SpecialTarget.Enabled = true;
        SpecialTarget.ForceUpdateCounter();
        glowActive = false;
        SetGlow(SpecialTarget, Vector4.Zero);
        rbBox.IsKinematic = false;
        rbBox.Mass = BoxMass;
        rbBox.Velocity = velocity * MegaPush;
        Explode(megaBlast, force, rbBox.Transform.Position + Vector3.UnitX, MegaRadius);
        GameSounds.Play(SoundType.GoalCheer);
        endTimer = MathF.Min(endTimer, LongestSeconds - MegaSeconds);
        megaExplosion = false;
    }
}
