namespace Strikora.Progression;

/// <summary>Marks a field of the data in which several values of the enumeration may be combined.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class EnumFlagAttribute(string enumName = "") : Attribute
{
    public string EnumName { get; } = enumName;
}
