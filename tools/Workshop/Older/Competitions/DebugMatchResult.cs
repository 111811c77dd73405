using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Text field in which a developer enters a match result, with a button that passes the result to a callback.
/// </summary>
sealed class DebugMatchResult : Panel
{
    readonly TextField inputField;
    Action<string>? _callback;

    public DebugMatchResult(Place place)
        : base(place)
    {
        inputField = Add(new TextField(Place.Left(44, 0, 260, 80), "2-1"));
        this.AddIconButton(Place.Right(44, 0, 96, 80), "check", 40, Submit, Colours.Claim);
    }

    public void SetCallback(Action<string> callback) => _callback = callback;

    void Submit() => _callback?.Invoke(inputField.Text);
}
