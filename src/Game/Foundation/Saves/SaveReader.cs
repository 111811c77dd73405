using System.Collections;
using System.Formats.Nrbf;

namespace Strikora.Foundation;

/// <summary>
/// Reads the files that <see cref="SaveWriter"/> writes. A file may be damaged or manipulated, so it can create only saved
/// classes and use only a limited amount of memory.
/// </summary>
sealed class SaveReader
{
    const int MaxFileBytes = 8 << 20;
    const int MaxItems = 1_000_000;
    const int MaxNestingDepth = 32;

    /// <summary>
    /// Largest number that a file may contain. All saved numbers are counts or IDs; larger ones would overflow when
    /// they are added up.
    /// </summary>
    const int MaxNumber = 100_000_000;

    readonly Dictionary<SerializationRecordId, object> objectsById = [];
    long items;
    int nestingDepth;

    public static object Read(byte[] file)
    {
        if (file.Length > MaxFileBytes)
        {
            throw new InvalidDataException("The save file is too large.");
        }
        var root = NrbfDecoder.Decode(new MemoryStream(file));
        return new SaveReader().ConvertValue(root, SavedTypes.FindType(root.TypeName))!;
    }

    object? ConvertValue(object? raw, Type type, bool mayBeNull = false, bool itemsMayBeNull = false) =>
        raw switch
        {
            null when mayBeNull && !type.IsValueType => null,
            SerializationRecord record => BuildValue(record, type, itemsMayBeNull),
            int and (> MaxNumber or < -MaxNumber) => throw CreateUnexpectedValueException(raw, type),
            float number when !(MathF.Abs(number) <= MaxNumber) => throw CreateUnexpectedValueException(raw, type),
            _ when raw?.GetType() == type => raw,
            _ => throw CreateUnexpectedValueException(raw, type),
        };

    object BuildValue(SerializationRecord record, Type type, bool itemsMayBeNull)
    {
        if (objectsById.TryGetValue(record.Id, out var known))
        {
            return type.IsInstanceOfType(known) ? known : throw CreateUnexpectedValueException(known, type);
        }
        if (++nestingDepth > MaxNestingDepth)
        {
            throw new InvalidDataException("The save file is nested too deeply.");
        }
        object one = record switch
        {
            ArrayRecord array when type.IsArray => BuildArray(array, type, itemsMayBeNull),
            ClassRecord list when type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) => BuildList(
                list,
                type,
                itemsMayBeNull
            ),
            ClassRecord table when type.IsGenericType => BuildDictionary(table, type, itemsMayBeNull),
            ClassRecord number when type.IsEnum => Enum.ToObject(type, number.GetInt32("value__")),
            ClassRecord ours => BuildObject(ours, type),
            _ => throw CreateUnexpectedValueException(record, type),
        };
        nestingDepth--;
        return one;
    }

    object BuildObject(ClassRecord record, Type type)
    {
        var own = SavedTypes.FindType(record.TypeName);
        if (!type.IsAssignableFrom(own) || !SavedTypes.Has(own))
        {
            throw CreateUnexpectedValueException(own, type);
        }
        object one = objectsById[record.Id] = Activator.CreateInstance(own, nonPublic: true)!;
        var members = new Dictionary<string, string>();
        // The file may name a private field of a base class as "BaseClass+field".
        foreach (string name in record.MemberNames)
        {
            members.TryAdd(name[(name.LastIndexOf('+') + 1)..], name);
        }
        var fields = SavedTypes.FieldsOf(own);
        foreach (var (field, name, mayBeNull, itemsMayBeNull) in fields)
        {
            if (members.TryGetValue(name, out string? member))
            {
                object? value = ConvertValue(record.GetRawValue(member), field.FieldType, mayBeNull, itemsMayBeNull);
                field.SetValue(one, value);
            }
            else if (
                members.Values.Any(found => DiffersByOneLetter(name, found) && fields.All(known => known.Name != found))
            )
            {
                throw new InvalidDataException($"{own.Name} lacks its member \"{name}\".");
            }
            // If the member is missing, an older version of the game has written the file. The member then keeps its
            // initial value.
        }
        return one;
    }

    /// <summary>
    /// Whether two names differ by exactly one letter. This is a sign of damage, since a single flipped bit changes one
    /// letter.
    /// </summary>
    static bool DiffersByOneLetter(string name, string found) =>
        found.Length == name.Length && found.Zip(name).Count(letters => letters.First != letters.Second) == 1;

    Array BuildArray(ArrayRecord record, Type type, bool itemsMayBeNull)
    {
        // The array's type in the file may be more specific than the field's: an array of one kind of map node, for example.
        var own = SavedTypes.FindType(record.TypeName);
        if (!type.IsAssignableFrom(own))
        {
            throw CreateUnexpectedValueException(own, type);
        }
        if (record.Rank != 1 || (items += record.Lengths[0]) > MaxItems)
        {
            throw new InvalidDataException("The save file contains too many items.");
        }
        var raw = record switch
        {
            SZArrayRecord<SerializationRecord?> objects => objects.GetArray(),
            _ => record.GetArray(own),
        };
        if (raw.GetType() == own)
        {
            return raw;
        }
        var of = own.GetElementType()!;
        var array = Array.CreateInstance(of, raw.Length);
        objectsById[record.Id] = array;
        for (int i = 0; i < raw.Length; i++)
        {
            array.SetValue(ConvertValue(raw.GetValue(i), of, itemsMayBeNull), i);
        }
        return array;
    }

    object BuildList(ClassRecord record, Type type, bool itemsMayBeNull)
    {
        var list = (IList)(objectsById[record.Id] = Activator.CreateInstance(type)!);
        var of = type.GetGenericArguments()[0];
        // The stored array may be longer than the list. The items at its end are then unused.
        var all = (Array)ConvertValue(record.GetRawValue("_items"), of.MakeArrayType(), itemsMayBeNull: true)!;
        for (int i = 0, count = record.GetInt32("_size"); i < count; i++)
        {
            list.Add(all.GetValue(i) ?? (itemsMayBeNull ? null : throw CreateUnexpectedValueException(null, of)));
        }
        return list;
    }

    object BuildDictionary(ClassRecord record, Type type, bool itemsMayBeNull)
    {
        var table = (IDictionary)(objectsById[record.Id] = Activator.CreateInstance(type)!);
        if (record.MemberNames.All(name => name is "Version" or "Comparer" or "HashSize"))
        {
            return table;
        }
        if (record.GetArrayRecord("KeyValuePairs") is not SZArrayRecord<SerializationRecord?> pairs)
        {
            throw new InvalidDataException("A dictionary in the save file lacks its entries.");
        }
        if ((items += pairs.Length) > MaxItems)
        {
            throw new InvalidDataException("The save file contains too many items.");
        }
        var of = type.GetGenericArguments();
        foreach (var pair in pairs.GetArray().Cast<ClassRecord>())
        {
            table.Add(
                ConvertValue(pair.GetRawValue("key"), of[0])!,
                ConvertValue(pair.GetRawValue("value"), of[1], itemsMayBeNull)
            );
        }
        return table;
    }

    static InvalidDataException CreateUnexpectedValueException(object? found, Type expected) =>
        new($"Expected {expected.Name}, but found {found ?? "nothing"}.");
}
