using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Strikora.Tests;

/// <summary>
/// Finds the string literals that can reach a parameter, so that tests can check them. It follows them through locals,
/// arguments, fields, return values and arrays, but not through collections or strings that are put together at run time.
/// </summary>
sealed class StringLiteralFinder
{
    public sealed record Literal(string Text, string Location);

    /// <summary>
    /// For each variable, parameter, field or return value: the literals that are stored in it, and the other variables
    /// whose values it receives.
    /// </summary>
    readonly Dictionary<object, HashSet<object>> sources = [];
    readonly List<Literal> literals = [];
    readonly HashSet<string> ownAssemblies;

    public StringLiteralFinder(params Type[] oneTypeOfEachAssembly)
    {
        ownAssemblies = [.. oneTypeOfEachAssembly.Select(type => type.Assembly.GetName().Name!)];
        foreach (var type in oneTypeOfEachAssembly)
        {
            using var module = ModuleDefinition.ReadModule(type.Assembly.Location);
            foreach (var method in module.GetTypes().SelectMany(one => one.Methods).Where(one => one.HasBody))
            {
                TraceMethod(method);
            }
        }
    }

    public IReadOnlyList<Literal> All => literals;

    /// <summary>Finds the literals that are passed to any method with this name, as the parameter with this index.</summary>
    public IEnumerable<Literal> LiteralsPassedTo(Type type, string method, int parameter = 0)
    {
        var reached = sources
            .Keys.Where(place =>
                place is Parameter one && (one.Type, one.Name, one.Index) == (type.FullName, method, parameter)
            )
            .ToHashSet();
        var open = new Queue<object>(reached);
        while (open.TryDequeue(out var place))
        {
            foreach (var source in (sources.GetValueOrDefault(place) ?? []).Where(reached.Add))
            {
                open.Enqueue(source);
            }
        }
        return reached.OfType<Literal>();
    }

    sealed record Parameter(string Type, string Name, string Signature, int Index);

    /// <summary>Identifies a parameter of a method. Index -1 stands for its return value.</summary>
    static Parameter KeyOf(MethodReference method, int index) =>
        new(
            method.DeclaringType.GetElementType().FullName,
            method.Name,
            string.Join(',', method.GetElementMethod().Parameters.Select(one => one.ParameterType.Name)),
            index
        );

    static string KeyOf(FieldReference field) => $"{field.DeclaringType.GetElementType().FullName}.{field.Name}";

    bool IsFromOwnAssembly(TypeReference type) =>
        type.Scope is ModuleDefinition || ownAssemblies.Contains(type.Scope.Name);

    void AddSource(object? target, object? value)
    {
        if (target != null && value != null)
        {
            sources.TryAdd(target, []);
            sources[target].Add(value);
        }
    }

    void TraceMethod(MethodDefinition method)
    {
        var stack = new Stack<object?>();
        var stacksAtTargets = new Dictionary<Instruction, object?[]>();
        bool fallsThrough = true;
        foreach (var instruction in method.Body.Instructions)
        {
            if (stacksAtTargets.TryGetValue(instruction, out var slots))
            {
                if (fallsThrough)
                {
                    JumpTo(instruction);
                }
                stack = new(slots.Reverse());
            }
            TraceInstruction(instruction, method, stack);
            foreach (var target in instruction.Operand as Instruction[] ?? [(instruction.Operand as Instruction)!])
            {
                if (target != null)
                {
                    JumpTo(target);
                }
            }
            fallsThrough =
                instruction.OpCode.FlowControl is not (FlowControl.Branch or FlowControl.Return or FlowControl.Throw);
            if (!fallsThrough)
            {
                stack.Clear();
            }
        }

        // Where two branches meet, a value on the evaluation stack can come from either of them.
        void JumpTo(Instruction target)
        {
            stacksAtTargets.TryAdd(target, [.. stack.Select(_ => new object())]);
            foreach (var (slot, value) in stacksAtTargets[target].Zip(stack))
            {
                AddSource(slot, value);
            }
        }
    }

    void TraceInstruction(Instruction instruction, MethodDefinition method, Stack<object?> stack)
    {
        string name = instruction.OpCode.Name;
        switch (name.Split('.')[0], instruction.Operand)
        {
            case ("ldstr", string text):
                literals.Add(new(text, $"{method.DeclaringType.FullName}.{method.Name}"));
                stack.Push(literals[^1]);
                break;
            case ("ldloc" or "ldarg", _):
                stack.Push(VariableOf(instruction, method));
                break;
            case ("stloc" or "starg", _):
                AddSource(VariableOf(instruction, method), Pop());
                break;
            case ("ldfld" or "ldsfld", FieldReference field):
                Drop(name == "ldfld" ? 1 : 0);
                stack.Push(IsFromOwnAssembly(field.DeclaringType) ? KeyOf(field) : null);
                break;
            case ("stfld" or "stsfld", FieldReference field):
                AddSource(KeyOf(field), Pop());
                Drop(name == "stfld" ? 1 : 0);
                break;
            case ("newarr", _):
                Drop(1);
                stack.Push(new object());
                break;
            case ("stelem", _):
                var element = Pop();
                Drop(1);
                AddSource(Pop(), element);
                break;
            case ("ldelem", _):
                // In this trace an array stands for its elements, so it stays on the stack, and only the index is removed.
                Drop(1);
                break;
            case ("dup", _):
                stack.Push(stack.FirstOrDefault());
                break;
            case ("ret", _):
                AddSource(KeyOf(method, -1), Pop());
                break;
            case ("call" or "callvirt" or "newobj", MethodReference callee):
                for (int i = callee.Parameters.Count - 1; i >= 0; i--)
                {
                    AddSource(KeyOf(callee, i), Pop());
                }
                Drop(callee.HasThis && name != "newobj" ? 1 : 0);
                if (name == "newobj" || callee.ReturnType.MetadataType != MetadataType.Void)
                {
                    stack.Push(
                        callee.ReturnType.Name.StartsWith("String", StringComparison.Ordinal)
                        && IsFromOwnAssembly(callee.DeclaringType)
                            ? KeyOf(callee, -1)
                            : null
                    );
                }
                break;
            default:
                Drop(OperandCount(instruction.OpCode.StackBehaviourPop));
                for (int i = OperandCount(instruction.OpCode.StackBehaviourPush); i > 0; i--)
                {
                    stack.Push(null);
                }
                break;
        }

        object? Pop() => stack.TryPop(out var top) ? top : null;

        void Drop(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Pop();
            }
        }
    }

    /// <summary>
    /// Number of values that an instruction takes from the stack or puts on it. A behaviour such as "Popref_popi" has
    /// one word for each value.
    /// </summary>
    static int OperandCount(StackBehaviour behaviour) =>
        behaviour is StackBehaviour.Pop0 or StackBehaviour.Push0 ? 0 : behaviour.ToString().Split('_').Length;

    static object? VariableOf(Instruction instruction, MethodDefinition method)
    {
        string name = instruction.OpCode.Name;
        int shortIndex = name[^1] - '0';
        if (name.Contains("loc", StringComparison.Ordinal))
        {
            return instruction.Operand ?? method.Body.Variables[shortIndex];
        }
        int index = (instruction.Operand as ParameterDefinition)?.Index ?? shortIndex - (method.HasThis ? 1 : 0);
        return index < 0 ? null : KeyOf(method, index);
    }
}
