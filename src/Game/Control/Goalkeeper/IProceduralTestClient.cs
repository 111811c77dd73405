using Engine.Animation;

namespace Strikora.Control;

/// <summary>A controller whose recorded dives or turns the preview tool can show.</summary>
public interface IProceduralTestClient
{
    ProceduralAnimation? GetAnimationByHash(int hash);
    float GetEventTime(Clip clip, float clipSpeed);
}
