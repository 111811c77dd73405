namespace Strikora.Foundation;

/// <summary>The languages that the game tells apart.</summary>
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
