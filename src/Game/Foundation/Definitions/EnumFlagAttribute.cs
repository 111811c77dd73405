namespace Strikora.Foundation;

/// <summary>Several values of the enumeration may be chosen at once: for whoever edits the data.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class EnumFlagAttribute(string enumName = "") : Attribute
{
    public string EnumName { get; } = enumName;
}
