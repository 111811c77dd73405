namespace Strikora.Foundation;

/// <summary>
/// The class may stand in save files, under its own name, with its fields and properties and those of its base classes
/// (a property <c>LevelId</c> stands there as "levelId"). What is marked <see cref="NonSerializedAttribute"/> stays out;
/// for a property that is <c>[field: NonSerialized]</c>. It needs a constructor without arguments, which may be private:
/// what a file lacks keeps the value that it gives.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SavedAttribute : Attribute;
