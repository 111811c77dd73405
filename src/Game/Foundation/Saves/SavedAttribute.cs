namespace Strikora.Foundation;

/// <summary>
/// The class may stand in save files, under its own name. Its instance fields are stored by name, public or not, with
/// those of its base classes; fields marked <see cref="NonSerializedAttribute"/> are left out. It needs a constructor
/// without arguments, which may be private. Fields that a file lacks keep what that constructor gives them.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SavedAttribute : Attribute;
