using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A field of the team editor. It lights up while it is written in or the armband passes, in its own colour for the captain.</summary>
public sealed class InputFieldCustom(Place place) : TextField(place)
{
    /// <summary>The armband is held over its row.</summary>
    public bool IsLit { get; private set; }
    public bool IsCaptain { get; private set; }

    protected override Colour Wanted =>
        IsLit || (IsCaptain && IsEditing) ? Colours.Captain
        : IsEditing || Down.Target > 0 ? Colours.Active
        : Colours.NameField;

    public void SetStateCaptain(bool isLit, bool isCaptain)
    {
        IsLit = isLit;
        IsCaptain = isCaptain;
    }

    /// <summary>Makes it a field for a name: letters, with a space, a hyphen or an apostrophe between them.</summary>
    public void SetValidation()
    {
        Rule = EntryRule.Letters;
        ValidateInput = Validate;
    }

    static bool IsJoint(char letter) => letter is ' ' or '-' or '\'';

    char Validate(string text, int charIndex, char addedChar)
    {
        if (!IsJoint(addedChar))
        {
            return Allowed(addedChar);
        }
        bool followsLetter = charIndex > 0 && !IsJoint(text[charIndex - 1]);
        bool precedesJoint = charIndex < text.Length && IsJoint(text[charIndex]);
        bool isSecond = addedChar != ' ' && text.Contains(addedChar, StringComparison.Ordinal);
        return followsLetter && !precedesJoint && !isSecond ? addedChar : '\0';
    }
}
