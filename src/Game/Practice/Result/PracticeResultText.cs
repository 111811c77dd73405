using Engine.Interface;

namespace Strikora.Practice;

/// <summary>One line of figures: what is counted, and how much.</summary>
public sealed record PracticeResultText(Element Line, Label Label, Label Value);
