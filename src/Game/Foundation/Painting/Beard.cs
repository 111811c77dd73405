namespace Strikora.Foundation.Painting;

public enum Beard
{
    None,
    Stubble,
    Goatee,
    Full,
}
