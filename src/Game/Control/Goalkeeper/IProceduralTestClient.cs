using Engine.Animation;

namespace Strikora.Control;

public interface IProceduralTestClient
{
    ProceduralAnimation? GetAnimationByHash(int hash);
    float GetEventTime(Clip clip, float clipSpeed);
}
