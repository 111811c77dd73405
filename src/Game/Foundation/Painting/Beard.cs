namespace Strikora.Foundation.Painting;

/// <summary>The beard that is painted on a footballer's face.</summary>
public enum Beard
{
    None,
    Stubble,
    Goatee,
    Full,
}
