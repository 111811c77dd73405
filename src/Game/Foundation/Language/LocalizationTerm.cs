namespace Strikora.Foundation;

public sealed class LocalizationTerm(string key, string value)
{
    public string Key { get; set; } = key;
    public string Value { get; set; } = value;
}
