namespace Strikora.Minigames;

/// <summary>
/// Dummies ("panáci" in Slovak) that slide along z. A single dummy slides across the centre; two or more stay on their own
/// sides.
/// </summary>
public sealed class SlidingDummies(Transform[] panaksTr)
{
    /// <summary>For each dummy: 1 while it moves towards +z, -1 towards -z.</summary>
    readonly float[] panaksDir = new float[panaksTr.Length];

    public IReadOnlyList<Transform> Dummies => panaksTr;

    bool HasSingleDummy => panaksTr.Length == 1;

    float Speed => HasSingleDummy ? 5 : 3;

    public void InitPanaks(bool outwards)
    {
        for (int i = 0; i < panaksTr.Length; i++)
        {
            panaksDir[i] = outwards ? Side(i) : -Side(i);
            SetZ(i, HasSingleDummy ? GameRandom.Range(-5.5f, 5.5f) : Side(i) * GameRandom.Range(2.5f, 7.5f));
        }
    }

    public void UpdatePanaks()
    {
        var (inner, outer) = HasSingleDummy ? (-7.5f, 7.5f) : (1.5f, 10f);
        for (int i = 0; i < panaksTr.Length; i++)
        {
            float away = Side(i) * (panaksTr[i].LocalPosition.Z + panaksDir[i] * Speed * Time.Delta);
            if (away < inner || away > outer)
            {
                panaksDir[i] = -panaksDir[i];
            }
            SetZ(i, Side(i) * Math.Clamp(away, inner, outer));
        }
    }

    static float Side(int index) => index % 2 == 0 ? 1 : -1;

    void SetZ(int index, float z) => panaksTr[index].LocalPosition = panaksTr[index].LocalPosition with { Z = z };
}
