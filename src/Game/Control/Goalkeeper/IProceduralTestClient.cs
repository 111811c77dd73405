using Engine.Animation;

namespace Strikora.Control;

/// <summary>A controller that offers its dive or turn records to the preview tool.</summary>
public interface IProceduralTestClient
{
    ProceduralAnimation? GetAnimationByHash(int hash);
    float GetEventTime(Clip clip, float clipSpeed);
}
