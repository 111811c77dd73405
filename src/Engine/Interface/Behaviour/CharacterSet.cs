namespace Engine.Interface;

/// <summary>Which characters a text field takes.</summary>
public enum CharacterSet
{
    Any,
    Letters,
    LettersAndDigits,
    Digits,
}
