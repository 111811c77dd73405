namespace Engine.Interface;

/// <summary>Which characters a text field takes.</summary>
public enum EntryRule
{
    Any,
    Letters,
    LettersAndDigits,
    Digits,
}
