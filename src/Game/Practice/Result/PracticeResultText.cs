using Engine.Interface;

namespace Strikora.Practice;

/// <summary>One line of the summary, with a label and its value.</summary>
public sealed record PracticeResultText(Element Line, Label Label, Label Value);
