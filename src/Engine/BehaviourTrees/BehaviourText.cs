using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Pimm.Engine;

/// <summary>
/// Reads calls of an agent's members: <c>setWaitTimeMs(getAttackWaitTime)</c>, <c>m_Wait = 0</c>, and conditions:
/// <c>not IsSleeping and GetCurEnergy atleast 1</c>. Throws <see cref="FormatException"/> with what is wrong.
/// </summary>
internal sealed partial class BehaviourText
{
    private static readonly string[] Comparisons = ["is", "above", "below", "atleast", "atmost"];

    private readonly Type _agent;
    private readonly string _text;
    private readonly Queue<string> _words;

    private BehaviourText(string text, Type agent)
    {
        (_agent, _text) = (agent, text);
        _words = new Queue<string>(Words().Matches(text).Select(match => match.Value));
    }

    public static Func<BehaviourAgent, object?> ReadAction(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        return reader.ToEnd(reader.ReadAssignment() ?? reader.ReadValue(null).Get);
    }

    public static Func<BehaviourAgent, object?> ReadCondition(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        var parts = new List<Func<BehaviourAgent, object?>>();
        do
        {
            parts.Add(reader.ReadComparison());
        }
        while (reader.Take("and"));

        return reader.ToEnd(parts.Count == 1 ? parts[0] : agent => parts.TrueForAll(part => part(agent) is true));
    }

    public static Func<BehaviourAgent, object?> ReadNumber(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        return reader.ToEnd(reader.ReadValue(typeof(float)).Get);
    }

    [GeneratedRegex(@"'[^']*'|-?\d+(\.\d+)?|\w+|\S")]
    private static partial Regex Words();

    private static object? Fit(object? value, Type type)
    {
        if (value is null || type.IsInstanceOfType(value))
        {
            return value;
        }

        // Rules cut integers made from reals towards zero.
        return type == typeof(int) && value is float real ? (int)real : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }

    private Func<BehaviourAgent, object?> ReadComparison()
    {
        var wanted = !Take("not");
        var (type, get) = ReadValue(null);
        if (!_words.TryPeek(out var word) || !Comparisons.Contains(word))
        {
            return type == typeof(bool) ? agent => get(agent) is true == wanted : throw new FormatException($"{_text} is neither true nor false");
        }

        _words.Dequeue();
        if (type == typeof(bool) || type == typeof(string))
        {
            var other = ReadValue(type).Get;
            return word == "is" ? agent => Equals(get(agent), other(agent)) == wanted : throw new FormatException($"{_text} compares what has no order");
        }

        var limit = ReadValue(typeof(float)).Get;
        return agent =>
        {
            var order = ((float)Fit(get(agent), typeof(float))!).CompareTo((float)limit(agent)!);
            return word switch
            {
                "is" => order == 0,
                "above" => order > 0,
                "below" => order < 0,
                "atleast" => order >= 0,
                _ => order <= 0,
            } == wanted;
        };
    }

    private Func<BehaviourAgent, object?>? ReadAssignment()
    {
        if (_words.ElementAtOrDefault(1) != "=")
        {
            return null;
        }

        var name = _words.Dequeue();
        _words.Dequeue();
        if (ValueMember.Of(_agent, name) is not { CanSet: true } member || member.Name != name)
        {
            throw new FormatException($"{_agent.Name} has no value {name} that can be set");
        }

        var value = ReadValue(member.Type).Get;
        return agent =>
        {
            member.Set(agent, value(agent));
            return null;
        };
    }

    /// <param name="wanted">The type that the place needs; null for any.</param>
    private (Type Type, Func<BehaviourAgent, object?> Get) ReadValue(Type? wanted)
    {
        if (!_words.TryDequeue(out var word))
        {
            throw new FormatException($"{_text} ends too early");
        }

        if (word == "[")
        {
            return ReadList(wanted);
        }

        if (word is "true" or "false")
        {
            return Constant(word == "true", wanted);
        }

        if (word[0] == '\'')
        {
            return Constant(word.Trim('\''), wanted);
        }

        if (float.TryParse(word, CultureInfo.InvariantCulture, out var number))
        {
            return Constant(number, wanted);
        }

        var arguments = Take("(") ? CountArguments() : 0;
        if (Operations.Find(_agent, word, arguments) is { } method)
        {
            return ReadCall(method, wanted);
        }

        if (arguments == 0 && ValueMember.Of(_agent, word) is { } member && member.Name == word)
        {
            return Converted(member.Type, member.Get, wanted, word);
        }

        // Names of clips need no quotation marks.
        return arguments == 0 && wanted == typeof(string)
            ? Constant(word, wanted)
            : throw new FormatException($"{_agent.Name} has no {word} with {arguments} arguments");
    }

    private (Type Type, Func<BehaviourAgent, object?> Get) ReadCall(MethodInfo method, Type? wanted)
    {
        var arguments = new List<Func<BehaviourAgent, object?>>();
        foreach (var parameter in method.GetParameters())
        {
            arguments.Add(ReadValue(parameter.ParameterType).Get);
            if (!Take(",") && !Take(")"))
            {
                throw new FormatException($"{_text} lacks a bracket");
            }
        }

        var invoker = MethodInvoker.Create(method);
        return Converted(
            method.ReturnType,
            agent => arguments switch
            {
                [] => invoker.Invoke(agent),
                [var only] => invoker.Invoke(agent, only((BehaviourAgent)agent)),
                _ => invoker.Invoke(agent, arguments.Select(argument => argument((BehaviourAgent)agent)).ToArray().AsSpan()),
            },
            wanted,
            method.Name);
    }

    private (Type Type, Func<BehaviourAgent, object?> Get) ReadList(Type? wanted)
    {
        var itemType = wanted?.IsArray == true ? wanted.GetElementType()! : wanted?.GenericTypeArguments.FirstOrDefault() ?? typeof(float);
        var items = new List<Func<BehaviourAgent, object?>>();
        while (!Take("]"))
        {
            items.Add(ReadValue(itemType).Get);
            Take(",");
        }

        // A new one for each call: members may keep and change what they get.
        var isList = wanted?.IsArray == false && typeof(IList).IsAssignableFrom(wanted);
        return (isList ? wanted! : itemType.MakeArrayType(), agent =>
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (var i = 0; i < items.Count; i++)
            {
                array.SetValue(items[i](agent), i);
            }

            return isList ? Activator.CreateInstance(wanted!, array) : array;
        });
    }

    private (Type Type, Func<BehaviourAgent, object?> Get) Constant(object value, Type? wanted)
    {
        try
        {
            var fitted = wanted is null ? value : wanted.IsEnum ? Enum.Parse(wanted, (string)value, ignoreCase: true) : Fit(value, wanted);
            return (fitted!.GetType(), _ => fitted);
        }
        catch (Exception exception) when (exception is FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            throw new FormatException($"{value} in {_text} is no {wanted!.Name}", exception);
        }
    }

    private (Type Type, Func<BehaviourAgent, object?> Get) Converted(Type type, Func<object, object?> get, Type? wanted, string name)
    {
        var numbers = IsNumber(type) && wanted is not null && IsNumber(wanted);
        if (wanted is null || wanted.IsAssignableFrom(type))
        {
            return (type, get);
        }

        return numbers ? (wanted, agent => Fit(get(agent), wanted)) : throw new FormatException($"{name} in {_text} gives no {wanted.Name}");

        static bool IsNumber(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;
    }

    /// <summary>How many arguments follow an opened bracket.</summary>
    private int CountArguments()
    {
        if (Take(")"))
        {
            return 0;
        }

        var (count, depth) = (1, 0);
        foreach (var word in _words)
        {
            depth += word is "(" or "[" ? 1 : word is ")" or "]" ? -1 : 0;
            if (depth < 0)
            {
                return count;
            }

            count += word == "," && depth == 0 ? 1 : 0;
        }

        throw new FormatException($"{_text} lacks a bracket");
    }

    private bool Take(string word) => _words.TryPeek(out var next) && next == word && _words.TryDequeue(out _);

    private Func<BehaviourAgent, object?> ToEnd(Func<BehaviourAgent, object?> read) =>
        _words.Count == 0 ? read : throw new FormatException($"Nothing is known of {_words.Peek()} in {_text}");
}
