using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Lists which flags a cell of the AI's grid has.</summary>
sealed class RegionFlagsInfoDebug()
    : RegionInfoDebug(
        (width, height) => Place.TopRight(20, 130, width, height),
        [.. _flagNames.Select(f => f.ToString())]
    )
{
    static readonly RegionFlags[] _flagNames = Enum.GetValues<RegionFlags>()[1..];

    public void SetInfo(RegionFlags flags)
    {
        for (int i = 0; i < _rows.Length; i++)
        {
            _rows[i].SetValue(flags.HasFlag(_flagNames[i]));
        }
    }
}
