namespace Strikora.Stage;

/// <summary>One pass: from where to where, by the side that attacks to the left or not, whether it arrived, and how long it was nobody's.</summary>
readonly record struct PassNote(Vector3 From, Vector3 To, bool Leftwards, bool Done, float Seconds);
