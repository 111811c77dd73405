namespace Strikora.Foundation;

/// <summary>The languages that the game supports.</summary>
public enum SystemLanguage
{
    Unknown,
    English,
    German,
    Spanish,
    French,
    Italian,
    Portuguese,
    Russian,
}
