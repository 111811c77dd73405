using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// A text field of the team editor. It changes colour while it is edited, and while the captain's armband is held over its
/// row.
/// </summary>
public sealed class InputFieldCustom(Place place) : TextField(place)
{
    /// <summary>Whether the armband is held over this field's row.</summary>
    public bool IsHighlighted { get; private set; }
    public bool IsCaptain { get; private set; }

    protected override Colour TargetBackgroundColour =>
        IsHighlighted || (IsCaptain && IsEditing) ? Colours.Captain
        : IsEditing || PressProgress.Target > 0 ? Colours.Active
        : Colours.InputField;

    public void SetStateCaptain(bool isLit, bool isCaptain)
    {
        IsHighlighted = isLit;
        IsCaptain = isCaptain;
    }

    /// <summary>Restricts the field to a name: letters, with a space, a hyphen or an apostrophe between them.</summary>
    public void SetValidation()
    {
        AllowedCharacters = CharacterSet.Letters;
        ValidateInput = Validate;
    }

    static bool IsSeparator(char letter) => letter is ' ' or '-' or '\'';

    char Validate(string text, int charIndex, char addedChar)
    {
        if (!IsSeparator(addedChar))
        {
            return KeepIfAllowed(addedChar);
        }
        bool followsLetter = charIndex > 0 && !IsSeparator(text[charIndex - 1]);
        bool precedesJoint = charIndex < text.Length && IsSeparator(text[charIndex]);
        bool isSecond = addedChar != ' ' && text.Contains(addedChar, StringComparison.Ordinal);
        return followsLetter && !precedesJoint && !isSecond ? addedChar : '\0';
    }
}
