using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>The members of a class that JSON can set, found by reflection.</summary>
sealed class JsonClass
{
    public sealed record Member(byte[] Name, Type Type, FieldInfo? Field, int ParameterIndex = -1);

    static readonly ConcurrentDictionary<Type, JsonClass> cache = [];

    readonly Type type;
    readonly List<Member> members = [];
    readonly ConstructorInfo? constructor;

    JsonClass(Type type)
    {
        this.type = type;
        // If the class has a single constructor with parameters, JSON fields set these parameters first.
        if (type.GetConstructors() is [var only] && only.GetParameters() is { Length: > 0 } parameters)
        {
            constructor = only;
            DefaultArguments =
            [
                .. parameters.Select(p =>
                    p.HasDefaultValue ? p.DefaultValue
                    : p.ParameterType.IsValueType ? Activator.CreateInstance(p.ParameterType)
                    : null
                ),
            ];
            for (int i = 0; i < parameters.Length; i++)
            {
                members.Add(new(JsonName(parameters[i].Name!), parameters[i].ParameterType, null, i));
            }
        }
        foreach (var property in type.GetProperties())
        {
            if (property.SetMethod is not { IsPublic: true } || property.IsDefined(typeof(JsonIgnoreAttribute)))
            {
                continue;
            }
            var name = property.GetCustomAttribute<JsonPropertyNameAttribute>() is { } given
                ? Encoding.UTF8.GetBytes(given.Name)
                : JsonName(property.Name);
            if (members.Exists(m => m.Name.AsSpan().SequenceEqual(name)))
            {
                continue;
            }
            // The backing field is used, since calling the property by reflection takes longer to prepare.
            var field = property.DeclaringType!.GetField(
                $"<{property.Name}>k__BackingField",
                BindingFlags.Instance | BindingFlags.NonPublic
            );
            members.Add(
                new(
                    name,
                    property.PropertyType,
                    field ?? throw new NotSupportedException($"{type.Name}.{property.Name} has no backing field.")
                )
            );
        }
    }

    public static JsonClass ForType(Type type) => cache.GetOrAdd(type, static t => new(t));

    static byte[] JsonName(string name) => Encoding.UTF8.GetBytes(JsonNamingPolicy.CamelCase.ConvertName(name));

    public string Name => type.Name;

    /// <summary>
    /// Default arguments for constructor parameters that the data doesn't set. Null if the constructor has no parameters.
    /// </summary>
    public object?[]? DefaultArguments { get; }

    public object CreateInstance(object?[]? arguments) =>
        constructor == null ? Activator.CreateInstance(type)! : constructor.Invoke(arguments);

    /// <summary>
    /// Finds a member by its JSON name. Fields are usually in order, so the search resumes after the last match.
    /// </summary>
    public Member? FindMember(ref Utf8JsonReader json, ref int nextIndex)
    {
        for (int i = 0; i < members.Count; i++)
        {
            int at = (nextIndex + i) % members.Count;
            if (!json.ValueTextEquals(members[at].Name))
            {
                continue;
            }
            nextIndex = at + 1;
            return members[at];
        }
        return null;
    }
}
