using System.Collections;
using System.Collections.Concurrent;
using System.Text;

namespace Strikora.Foundation;

/// <summary>
/// Writes an object and everything it refers to in the published format MS-NRBF, so that other programs can read the
/// save files, too.
/// </summary>
sealed class SaveWriter
{
    /// <summary>The format's codes for the types of records.</summary>
    enum RecordType : byte
    {
        Header = 0,
        ClassWithId = 1,
        SystemClass = 4,
        Class = 5,
        Text = 6,
        Array = 7,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        NumberArray = 15,
        TextArray = 17,
    }

    // The format's codes for the types of members.
    const byte NumberMemberCode = 0;
    const byte TextMemberCode = 1;
    const byte SystemClassMemberCode = 3;
    const byte ClassMemberCode = 4;
    const byte TextArrayMemberCode = 6;
    const byte NumberArrayMemberCode = 7;

    const int RootId = 1;
    const int GameAssemblyId = 2;
    const string FrameworkAssembly = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    static readonly Dictionary<Type, byte> numberTypeCodes = new()
    {
        [typeof(bool)] = 1,
        [typeof(byte)] = 2,
        [typeof(double)] = 6,
        [typeof(short)] = 7,
        [typeof(int)] = 8,
        [typeof(long)] = 9,
        [typeof(float)] = 11,
    };

    readonly MemoryStream stream = new();
    readonly BinaryWriter output;
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    readonly Queue<object> pendingObjects = new();

    /// <summary>
    /// For each class, the ID of its first object. Only that object's record lists the members of the class. Later records
    /// give this ID instead.
    /// </summary>
    readonly Dictionary<string, int> firstIdOfClass = [];
    int lastId = GameAssemblyId;

    SaveWriter() => output = new(stream, new UTF8Encoding(false));

    public static byte[] Write(object root)
    {
        var writer = new SaveWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    void WriteAll(object root)
    {
        WriteRecordType(RecordType.Header);
        foreach (int v in new[] { RootId, -1, 1, 0 })
        {
            output.Write(v);
        }
        WriteRecordType(RecordType.Library);
        output.Write(GameAssemblyId);
        output.Write(typeof(SaveWriter).Assembly.FullName!);
        ids[root] = RootId;
        pendingObjects.Enqueue(root);
        while (pendingObjects.TryDequeue(out var next))
        {
            WriteObject(next, ids[next]);
        }
        WriteRecordType(RecordType.End);
    }

    void WriteObject(object value, int id)
    {
        var type = value.GetType();
        if (value is Array array)
        {
            WriteArray(array, id);
        }
        else if (value is IDictionary table)
        {
            WriteDictionary(table, id);
        }
        else if (value is IList list)
        {
            WriteList(list, id);
        }
        else if (SavedTypes.Has(type))
        {
            var fields = SavedTypes.FieldsOf(type);
            BeginObject(id, type, [.. fields.Select(f => (f.Name, f.Field.FieldType))]);
            foreach (var saved in fields)
            {
                WriteValue(saved.Field.GetValue(value), saved.Field.FieldType);
            }
        }
        else
        {
            throw new NotSupportedException($"{type.Name} isn't marked as saved.");
        }
    }

    void WriteList(IList list, int id)
    {
        var of = list.GetType().GetGenericArguments()[0];
        var items = Array.CreateInstance(of, list.Count);
        list.CopyTo(items, 0);
        BeginObject(
            id,
            list.GetType(),
            [("_items", items.GetType()), ("_size", typeof(int)), ("_version", typeof(int))]
        );
        WriteValue(items, items.GetType());
        output.Write(list.Count);
        output.Write(0);
    }

    void WriteDictionary(IDictionary dictionary, int id)
    {
        var type = dictionary.GetType();
        var of = type.GetGenericArguments();
        var pair = typeof(KeyValuePair<,>).MakeGenericType(of);
        var comparer = typeof(GenericEqualityComparer<>).MakeGenericType(of[0]);
        int comparerId = ++lastId;
        int pairsId = dictionary.Count > 0 ? ++lastId : 0;
        (string, Type)[] members = [("Version", typeof(int)), ("Comparer", comparer), ("HashSize", typeof(int))];
        // An empty dictionary has no member for its pairs, so the format needs a second list of members for it.
        BeginObject(
            id,
            type,
            dictionary.Count > 0 ? [.. members, ("KeyValuePairs", pair.MakeArrayType())] : members,
            dictionary.Count > 0 ? "" : "empty"
        );
        output.Write(0);
        WriteReference(comparerId);
        output.Write(dictionary.Count);
        if (dictionary.Count > 0)
        {
            WriteReference(pairsId);
        }

        BeginObject(comparerId, comparer, []);
        if (dictionary.Count == 0)
        {
            return;
        }
        BeginArray(pairsId, dictionary.Count, pair);
        foreach (DictionaryEntry entry in dictionary)
        {
            BeginObject(++lastId, pair, [("key", of[0]), ("value", of[1])]);
            WriteValue(entry.Key, of[0]);
            WriteValue(entry.Value, of[1]);
        }
    }

    void WriteArray(Array array, int id)
    {
        var of = array.GetType().GetElementType()!;
        if (numberTypeCodes.TryGetValue(of, out byte number))
        {
            WriteRecordType(RecordType.NumberArray);
            output.Write(id);
            output.Write(array.Length);
            output.Write(number);
        }
        else if (of == typeof(string))
        {
            WriteRecordType(RecordType.TextArray);
            output.Write(id);
            output.Write(array.Length);
        }
        else
        {
            BeginArray(id, array.Length, of);
        }
        foreach (object? item in array)
        {
            WriteValue(item, of);
        }
    }

    void BeginArray(int id, int length, Type itemType)
    {
        WriteRecordType(RecordType.Array);
        output.Write(id);
        output.Write((byte)0); // the code for a one-dimensional array
        output.Write(1);
        output.Write(length);
        output.Write(MemberCodeOf(itemType));
        WriteTypeDetails(itemType);
    }

    /// <summary>
    /// Writes a value. Numbers, texts and enumerations are written in place. For other objects, a reference is written,
    /// and the object follows later.
    /// </summary>
    void WriteValue(object? value, Type type)
    {
        switch (value)
        {
            case null:
                WriteRecordType(RecordType.Null);
                break;
            case bool v:
                output.Write(v);
                break;
            case byte v:
                output.Write(v);
                break;
            case short v:
                output.Write(v);
                break;
            case int v:
                output.Write(v);
                break;
            case long v:
                output.Write(v);
                break;
            case float v:
                output.Write(v);
                break;
            case double v:
                output.Write(v);
                break;
            case string v:
                WriteRecordType(RecordType.Text);
                output.Write(++lastId);
                output.Write(v);
                break;
            case Enum v:
                BeginObject(++lastId, type, [("value__", typeof(int))]);
                output.Write(Convert.ToInt32(v, CultureInfo.InvariantCulture));
                break;
            default:
                if (!ids.TryGetValue(value, out int id))
                {
                    ids[value] = id = ++lastId;
                    pendingObjects.Enqueue(value);
                }
                WriteReference(id);
                break;
        }
    }

    void WriteRecordType(RecordType record) => output.Write((byte)record);

    void WriteReference(int id)
    {
        WriteRecordType(RecordType.Reference);
        output.Write(id);
    }

    void BeginObject(int id, Type type, (string Name, Type Type)[] members, string memberListName = "")
    {
        string name = StoredNameOf(type);
        if (firstIdOfClass.TryGetValue(name + memberListName, out int first))
        {
            WriteRecordType(RecordType.ClassWithId);
            output.Write(id);
            output.Write(first);
            return;
        }
        firstIdOfClass[name + memberListName] = id;
        WriteRecordType(IsGameType(type) ? RecordType.Class : RecordType.SystemClass);
        output.Write(id);
        output.Write(name);
        output.Write(members.Length);
        foreach (var member in members)
        {
            output.Write(member.Name);
        }
        foreach (var member in members)
        {
            output.Write(MemberCodeOf(member.Type));
        }
        foreach (var member in members)
        {
            WriteTypeDetails(member.Type);
        }
        if (IsGameType(type))
        {
            output.Write(GameAssemblyId);
        }
    }

    static byte MemberCodeOf(Type type) =>
        numberTypeCodes.ContainsKey(type) ? NumberMemberCode
        : type == typeof(string) ? TextMemberCode
        : type == typeof(string[]) ? TextArrayMemberCode
        : type.IsArray && numberTypeCodes.ContainsKey(type.GetElementType()!) ? NumberArrayMemberCode
        : IsGameType(type) ? ClassMemberCode
        : SystemClassMemberCode;

    void WriteTypeDetails(Type type)
    {
        switch (MemberCodeOf(type))
        {
            case NumberMemberCode:
                output.Write(numberTypeCodes[type]);
                break;
            case NumberArrayMemberCode:
                output.Write(numberTypeCodes[type.GetElementType()!]);
                break;
            case SystemClassMemberCode:
                output.Write(StoredNameOf(type));
                break;
            case ClassMemberCode:
                output.Write(StoredNameOf(type));
                output.Write(GameAssemblyId);
                break;
        }
    }

    static bool IsGameType(Type type) =>
        type.IsArray ? IsGameType(type.GetElementType()!) : type.IsEnum || SavedTypes.Has(type);

    static readonly ConcurrentDictionary<Type, string> names = [];

    static string StoredNameOf(Type type) =>
        names.TryGetValue(type, out string? known) ? known : names[type] = MakeStoredName(type);

    static string MakeStoredName(Type type)
    {
        if (type.IsArray)
        {
            return StoredNameOf(type.GetElementType()!) + "[]";
        }
        if (!type.IsGenericType)
        {
            return type.FullName!;
        }
        var of = type.GetGenericArguments()
            .Select(t => $"[{StoredNameOf(t)}, {(IsGameType(t) ? t.Assembly.FullName : FrameworkAssembly)}]");
        return $"System.Collections.Generic.{type.Name}[{string.Join(',', of)}]";
    }

    /// <summary>
    /// Placeholder for the comparer that the format expects in every dictionary. Only the name of the class is written.
    /// </summary>
    sealed class GenericEqualityComparer<T>;
}
