namespace Strikora.Workshop;

/// <summary>
/// Makes lights flare up at random times on league, tournament and practice trophies, one of each kind at a time.
/// </summary>
public sealed class TrophyLights : Component
{
    const float MaxLightScale = .2f;
    const float Speed = 2;
    const int FlareChanceDenominator = 500;
    const int FlareChanceNumerator = 2;

    public Transform[] leagueLights = [];
    public Transform[] tournamentLights = [];
    public Transform[] practiceLights = [];

    readonly Flare leagueFlare = new();
    readonly Flare tournament = new();
    readonly Flare practice = new();

    protected override void OnUpdate()
    {
        leagueFlare.Update(leagueLights);
        tournament.Update(tournamentLights);
        practice.Update(practiceLights);
    }

    sealed class Flare
    {
        Transform? light;
        float time;
        bool scaleUp = true;

        public void Update(Transform[] lights)
        {
            if (light == null)
            {
                if (lights.Length > 0 && GameRandom.Range(0, FlareChanceDenominator) < FlareChanceNumerator)
                {
                    light = lights[GameRandom.Range(0, lights.Length)];
                }
                return;
            }
            time = Maths.MoveTowards(time, scaleUp ? 1 : 0, Speed * Time.Delta);
            light.LocalScale = new(MaxLightScale * time, MaxLightScale * time, 1);
            if (scaleUp ? time < 1 : time > 0)
            {
                return;
            }
            scaleUp = !scaleUp;
            if (scaleUp)
            {
                light = null;
            }
        }
    }
}
