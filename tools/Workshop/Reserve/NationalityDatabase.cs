namespace Strikora.Workshop;

public sealed class NationalityDatabase
{
    public NationalityDefinition[] Nationalities { get; init; } = [];

    public NationalityDefinition GetRandomNationality => Nationalities[GameRandom.Range(0, Nationalities.Length)];

    public NationalityDefinition? GetNationalityById(int id) => Array.Find(Nationalities, n => n.ID == id);
}
