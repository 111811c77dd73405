namespace Strikora.Stage;

/// <summary>Looks for wrong movements of interface elements, in menus as well as in matches.</summary>
abstract class ScreenJudge : Judge
{
    public abstract void Watch(Glass seen);

    protected void Tell(Glass seen, Piece piece, float size, FormattableString text)
    {
        if (Begins(piece, seen.Frame))
        {
            string name = Names.Of(piece.Element);
            string what = FormattableString.Invariant(text);
            Tell(new Find(Kind, seen.Frame - 1, seen.Frame, null, size, $"{name} {what}", name));
        }
    }
}
