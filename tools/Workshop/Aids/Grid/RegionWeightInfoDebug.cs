using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Lists the parts that add up to the weight of a cell of the AI's grid.</summary>
sealed class RegionWeightInfoDebug()
    : RegionInfoDebug((width, height) => Place.TopLeft(20, 130, width, height), Enum.GetNames<RegionWeightType>()[1..])
{
    public void SetInfo(Regions grid, Region r)
    {
        for (int i = 0; i < _rows.Length; i++)
        {
            _rows[i].SetValue(grid.WeightTypeInfo(r.Index, (RegionWeightType)(i + 1)));
        }
    }
}
