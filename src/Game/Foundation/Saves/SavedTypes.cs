using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Text.Json;

namespace Strikora.Foundation;

/// <summary>
/// The types that save files may contain, with their stored names. No other type is ever created from a file.
/// </summary>
static class SavedTypes
{
    const string BackingFieldEnding = "k__BackingField";

    static readonly Dictionary<string, Type> typeByName = [];
    static readonly ConcurrentDictionary<Type, SavedField[]> fieldsOfType = [];
    static readonly ConcurrentDictionary<Type, bool> marked = [];

    static SavedTypes() => Add(typeof(SavedTypes).Assembly);

    public static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsEnum || type.IsDefined(typeof(SavedAttribute), inherit: false))
            {
                typeByName.TryAdd(type.Name, type);
            }
        }
    }

    public static bool Has(Type type)
    {
        if (!marked.TryGetValue(type, out bool has))
        {
            marked[type] = has = type.IsDefined(typeof(SavedAttribute), inherit: false);
        }
        return has;
    }

    /// <summary>Returns the saved fields of a type: first its own, then those of its base classes.</summary>
    public static SavedField[] FieldsOf(Type type)
    {
        if (fieldsOfType.TryGetValue(type, out var known))
        {
            return known;
        }
        var all = new List<SavedField>();
        var nullability = new NullabilityInfoContext();
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            foreach (
                var field in t.GetFields(
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                )
            )
            {
                if (!field.IsDefined(typeof(NonSerializedAttribute), inherit: false) && StoredNameOf(field) is { } name)
                {
                    var nulls = nullability.Create(field);
                    var items = nulls.ElementType ?? nulls.GenericTypeArguments.LastOrDefault();
                    all.Add(new(field, name, IsNullable(nulls), items != null && IsNullable(items)));
                }
            }
        }
        return fieldsOfType[type] = [.. all];
    }

    static bool IsNullable(NullabilityInfo info) => info.ReadState != NullabilityState.NotNull;

    /// <summary>
    /// Returns the name under which a field is saved, or null for compiler-generated fields other than those of
    /// properties.
    /// </summary>
    static string? StoredNameOf(FieldInfo field) =>
        !field.Name.StartsWith('<') ? field.Name
        : field.Name.EndsWith(BackingFieldEnding, StringComparison.Ordinal)
            ? JsonNamingPolicy.CamelCase.ConvertName(field.Name[1..field.Name.IndexOf('>')])
        : null;

    /// <summary>
    /// Finds the type that a file names: a saved class or enumeration of the game, a number, a text, or a list,
    /// dictionary or array of these.
    /// </summary>
    public static Type FindType(TypeName name)
    {
        if (name.IsSZArray)
        {
            return FindType(name.GetElementType()).MakeArrayType();
        }
        if (name.IsConstructedGenericType)
        {
            Type[] of = [.. name.GetGenericArguments().Select(FindType)];
            return name.GetGenericTypeDefinition().FullName switch
            {
                "System.Collections.Generic.List`1" => typeof(List<>).MakeGenericType(of),
                "System.Collections.Generic.Dictionary`2" => typeof(Dictionary<,>).MakeGenericType(of),
                _ => throw CreateUnknownTypeException(name),
            };
        }
        return name.FullName switch
        {
            "System.Int32" => typeof(int),
            "System.String" => typeof(string),
            "System.Boolean" => typeof(bool),
            "System.Single" => typeof(float),
            "System.Int64" => typeof(long),
            _ => typeByName.GetValueOrDefault(name.Name) ?? throw CreateUnknownTypeException(name),
        };
    }

    static InvalidDataException CreateUnknownTypeException(TypeName name) =>
        new($"A save file can't hold {name.FullName}.");
}

/// <summary>
/// A field of a saved class, its name in the file, and whether the field or the items of its list may be null.
/// </summary>
sealed record SavedField(FieldInfo Field, string Name, bool MayBeNull, bool ItemsMayBeNull);
