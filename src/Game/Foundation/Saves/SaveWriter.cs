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
    enum Record : byte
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
    const byte IsNumber = 0;
    const byte IsText = 1;
    const byte IsSystemClass = 3;
    const byte IsClass = 4;
    const byte IsTextArray = 6;
    const byte IsNumberArray = 7;

    const int Root = 1;
    const int Ours = 2;
    const string Framework = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    static readonly Dictionary<Type, byte> numbers = new()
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
    readonly BinaryWriter to;
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    readonly Queue<object> waiting = new();

    /// <summary>
    /// For each class, the ID of its first object. Only the record of that object lists the members; later records
    /// refer to it.
    /// </summary>
    readonly Dictionary<string, int> described = [];
    int lastId = Ours;

    SaveWriter() => to = new(stream, new UTF8Encoding(false));

    public static byte[] Write(object root)
    {
        var writer = new SaveWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    void WriteAll(object root)
    {
        Start(Record.Header);
        foreach (int v in new[] { Root, -1, 1, 0 })
        {
            to.Write(v);
        }
        Start(Record.Library);
        to.Write(Ours);
        to.Write(typeof(SaveWriter).Assembly.FullName!);
        ids[root] = Root;
        waiting.Enqueue(root);
        while (waiting.TryDequeue(out var next))
        {
            WriteObject(next, ids[next]);
        }
        Start(Record.End);
    }

    void WriteObject(object one, int id)
    {
        var type = one.GetType();
        if (one is Array array)
        {
            WriteArray(array, id);
        }
        else if (one is IDictionary table)
        {
            WriteTable(table, id);
        }
        else if (one is IList list)
        {
            WriteList(list, id);
        }
        else if (SavedTypes.Has(type))
        {
            var fields = SavedTypes.FieldsOf(type);
            Begin(id, type, [.. fields.Select(f => (f.Name, f.Field.FieldType))]);
            foreach (var saved in fields)
            {
                WriteValue(saved.Field.GetValue(one), saved.Field.FieldType);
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
        Begin(id, list.GetType(), [("_items", items.GetType()), ("_size", typeof(int)), ("_version", typeof(int))]);
        WriteValue(items, items.GetType());
        to.Write(list.Count);
        to.Write(0);
    }

    void WriteTable(IDictionary table, int id)
    {
        var type = table.GetType();
        var of = type.GetGenericArguments();
        var pair = typeof(KeyValuePair<,>).MakeGenericType(of);
        var comparer = typeof(GenericEqualityComparer<>).MakeGenericType(of[0]);
        int comparerId = ++lastId;
        int pairsId = table.Count > 0 ? ++lastId : 0;
        (string, Type)[] members = [("Version", typeof(int)), ("Comparer", comparer), ("HashSize", typeof(int))];
        // An empty dictionary has no member for its pairs, so its list of members has to be written separately.
        Begin(
            id,
            type,
            table.Count > 0 ? [.. members, ("KeyValuePairs", pair.MakeArrayType())] : members,
            table.Count > 0 ? "" : "empty"
        );
        to.Write(0);
        Refer(comparerId);
        to.Write(table.Count);
        if (table.Count > 0)
        {
            Refer(pairsId);
        }

        Begin(comparerId, comparer, []);
        if (table.Count == 0)
        {
            return;
        }
        BeginArray(pairsId, table.Count, pair);
        foreach (DictionaryEntry entry in table)
        {
            Begin(++lastId, pair, [("key", of[0]), ("value", of[1])]);
            WriteValue(entry.Key, of[0]);
            WriteValue(entry.Value, of[1]);
        }
    }

    void WriteArray(Array array, int id)
    {
        var of = array.GetType().GetElementType()!;
        if (numbers.TryGetValue(of, out byte number))
        {
            Start(Record.NumberArray);
            to.Write(id);
            to.Write(array.Length);
            to.Write(number);
        }
        else if (of == typeof(string))
        {
            Start(Record.TextArray);
            to.Write(id);
            to.Write(array.Length);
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

    void BeginArray(int id, int length, Type of)
    {
        Start(Record.Array);
        to.Write(id);
        to.Write((byte)0); // one-dimensional
        to.Write(1);
        to.Write(length);
        to.Write(KindOf(of));
        Describe(of);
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
                Start(Record.Null);
                break;
            case bool v:
                to.Write(v);
                break;
            case byte v:
                to.Write(v);
                break;
            case short v:
                to.Write(v);
                break;
            case int v:
                to.Write(v);
                break;
            case long v:
                to.Write(v);
                break;
            case float v:
                to.Write(v);
                break;
            case double v:
                to.Write(v);
                break;
            case string v:
                Start(Record.Text);
                to.Write(++lastId);
                to.Write(v);
                break;
            case Enum v:
                Begin(++lastId, type, [("value__", typeof(int))]);
                to.Write(Convert.ToInt32(v, CultureInfo.InvariantCulture));
                break;
            default:
                if (!ids.TryGetValue(value, out int id))
                {
                    ids[value] = id = ++lastId;
                    waiting.Enqueue(value);
                }
                Refer(id);
                break;
        }
    }

    void Start(Record record) => to.Write((byte)record);

    void Refer(int id)
    {
        Start(Record.Reference);
        to.Write(id);
    }

    void Begin(int id, Type type, (string Name, Type Type)[] members, string variant = "")
    {
        string name = NameOf(type);
        if (described.TryGetValue(name + variant, out int first))
        {
            Start(Record.ClassWithId);
            to.Write(id);
            to.Write(first);
            return;
        }
        described[name + variant] = id;
        Start(IsOurs(type) ? Record.Class : Record.SystemClass);
        to.Write(id);
        to.Write(name);
        to.Write(members.Length);
        foreach (var member in members)
        {
            to.Write(member.Name);
        }
        foreach (var member in members)
        {
            to.Write(KindOf(member.Type));
        }
        foreach (var member in members)
        {
            Describe(member.Type);
        }
        if (IsOurs(type))
        {
            to.Write(Ours);
        }
    }

    static byte KindOf(Type type) =>
        numbers.ContainsKey(type) ? IsNumber
        : type == typeof(string) ? IsText
        : type == typeof(string[]) ? IsTextArray
        : type.IsArray && numbers.ContainsKey(type.GetElementType()!) ? IsNumberArray
        : IsOurs(type) ? IsClass
        : IsSystemClass;

    void Describe(Type type)
    {
        switch (KindOf(type))
        {
            case IsNumber:
                to.Write(numbers[type]);
                break;
            case IsNumberArray:
                to.Write(numbers[type.GetElementType()!]);
                break;
            case IsSystemClass:
                to.Write(NameOf(type));
                break;
            case IsClass:
                to.Write(NameOf(type));
                to.Write(Ours);
                break;
        }
    }

    static bool IsOurs(Type type) =>
        type.IsArray ? IsOurs(type.GetElementType()!) : type.IsEnum || SavedTypes.Has(type);

    static readonly ConcurrentDictionary<Type, string> names = [];

    static string NameOf(Type type) =>
        names.TryGetValue(type, out string? known) ? known : names[type] = MakeName(type);

    static string MakeName(Type type)
    {
        if (type.IsArray)
        {
            return NameOf(type.GetElementType()!) + "[]";
        }
        if (!type.IsGenericType)
        {
            return type.FullName!;
        }
        var of = type.GetGenericArguments()
            .Select(t => $"[{NameOf(t)}, {(IsOurs(t) ? t.Assembly.FullName : Framework)}]");
        return $"System.Collections.Generic.{type.Name}[{string.Join(',', of)}]";
    }

    /// <summary>
    /// Placeholder for the comparer that the format expects in every dictionary. Only the name of the class is written.
    /// </summary>
    sealed class GenericEqualityComparer<T>;
}
