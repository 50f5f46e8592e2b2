using System.Collections;
using System.Globalization;
using System.Linq.Expressions;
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

    private readonly Type _type;
    private readonly string _text;
    private readonly Queue<string> _words;
    private readonly ParameterExpression _caller = Expression.Parameter(typeof(BehaviourAgent));
    private readonly Expression _agent;

    private BehaviourText(string text, Type agent)
    {
        (_type, _text) = (agent, text);
        _agent = Expression.Convert(_caller, agent);
        _words = new Queue<string>(Words().Matches(text).Select(match => match.Value));
    }

    public static BehaviourCall<BehaviourStatus> ReadAction(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        return reader.ToEnd<BehaviourStatus>(AsStatus(reader.ReadAssignment() ?? reader.ReadValue(null)));
    }

    public static BehaviourCall<bool> ReadCondition(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        var condition = reader.ReadComparison();
        while (reader.Take("and"))
        {
            condition = Expression.AndAlso(condition, reader.ReadComparison());
        }

        return reader.ToEnd<bool>(condition);
    }

    public static BehaviourCall<float> ReadNumber(string text, Type agent)
    {
        var reader = new BehaviourText(text, agent);
        return reader.ToEnd<float>(reader.ReadValue(typeof(float)));
    }

    [GeneratedRegex(@"'[^']*'|-?\d+(\.\d+)?|\w+|\S")]
    private static partial Regex Words();

    /// <summary>False is a failure; an answer that is neither true, false nor a status a success.</summary>
    private static Expression AsStatus(Expression call)
    {
        var success = Expression.Constant(BehaviourStatus.Success);
        return call.Type == typeof(BehaviourStatus) ? call
            : call.Type == typeof(bool) ? Expression.Condition(call, success, Expression.Constant(BehaviourStatus.Failure))
            : Expression.Block(call, success);
    }

    private static bool IsNumber(Type type) => !type.IsEnum && Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;

    private Expression ReadComparison()
    {
        var negated = Take("not");
        var condition = ReadComparison(ReadValue(null));
        return negated ? Expression.Not(condition) : condition;
    }

    private Expression ReadComparison(Expression value)
    {
        if (!_words.TryPeek(out var word) || !Comparisons.Contains(word))
        {
            return value.Type == typeof(bool) ? value : throw new FormatException($"{_text} is neither true nor false");
        }

        _words.Dequeue();
        if (!IsNumber(value.Type))
        {
            return word == "is"
                ? Expression.Equal(value, ReadValue(value.Type))
                : throw new FormatException($"{_text} compares what has no order");
        }

        var (number, limit) = (Expression.Convert(value, typeof(float)), ReadValue(typeof(float)));
        return word switch
        {
            "is" => Expression.Equal(number, limit),
            "above" => Expression.GreaterThan(number, limit),
            "below" => Expression.LessThan(number, limit),
            "atleast" => Expression.GreaterThanOrEqual(number, limit),
            _ => Expression.LessThanOrEqual(number, limit),
        };
    }

    private Expression? ReadAssignment()
    {
        if (_words.ElementAtOrDefault(1) != "=")
        {
            return null;
        }

        var name = _words.Dequeue();
        _words.Dequeue();
        return Value(name) is { Member.CanSet: true } value
            ? Expression.Assign(value.Get, ReadValue(value.Get.Type))
            : throw new FormatException($"{_type.Name} has no value {name} that can be set");
    }

    /// <param name="wanted">The type that the place needs; null for any.</param>
    private Expression ReadValue(Type? wanted)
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
        if (Operations.Find(_type, word, arguments) is { } method)
        {
            return Converted(ReadCall(method), wanted, word);
        }

        if (arguments == 0 && Value(word) is { } value)
        {
            return Converted(value.Get, wanted, word);
        }

        // Names of clips need no quotation marks.
        return arguments == 0 && wanted == typeof(string)
            ? Constant(word, wanted)
            : throw new FormatException($"{_type.Name} has no {word} with {arguments} arguments");
    }

    private (ValueMember Member, Expression Get)? Value(string name) =>
        ValueMember.Of(_type, name) is { } member && member.Name == name ? (member, Expression.PropertyOrField(_agent, name)) : null;

    private MethodCallExpression ReadCall(MethodInfo method)
    {
        var arguments = new List<Expression>();
        foreach (var parameter in method.GetParameters())
        {
            arguments.Add(ReadValue(parameter.ParameterType));
            if (!Take(",") && !Take(")"))
            {
                throw new FormatException($"{_text} lacks a bracket");
            }
        }

        return Expression.Call(_agent, method, arguments);
    }

    private Expression ReadList(Type? wanted)
    {
        var itemType = wanted?.IsArray == true ? wanted.GetElementType()! : wanted?.GenericTypeArguments.FirstOrDefault() ?? typeof(float);
        var items = new List<Expression>();
        while (!Take("]"))
        {
            items.Add(ReadValue(itemType));
            Take(",");
        }

        // A new one for each call: members may keep and change what they get.
        var array = Expression.NewArrayInit(itemType, items);
        return wanted?.IsArray == false && typeof(IList).IsAssignableFrom(wanted)
            ? Expression.New(wanted.GetConstructor([typeof(IEnumerable<>).MakeGenericType(itemType)])!, array)
            : array;
    }

    private ConstantExpression Constant(object value, Type? wanted)
    {
        try
        {
            return wanted is null || wanted.IsInstanceOfType(value) ? Expression.Constant(value)
                : wanted.IsEnum ? Expression.Constant(Enum.Parse(wanted, (string)value, ignoreCase: true))
                : wanted == typeof(int) && value is float real ? Expression.Constant((int)real)
                : Expression.Constant(Convert.ChangeType(value, wanted, CultureInfo.InvariantCulture));
        }
        catch (Exception exception) when (exception is FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            throw new FormatException($"{value} in {_text} is no {wanted!.Name}", exception);
        }
    }

    /// <summary>Numbers become each other, and reals are cut towards zero.</summary>
    private Expression Converted(Expression value, Type? wanted, string name) =>
        wanted is null || value.Type == wanted ? value
        : wanted.IsAssignableFrom(value.Type) || (IsNumber(value.Type) && IsNumber(wanted)) ? Expression.Convert(value, wanted)
        : throw new FormatException($"{name} in {_text} gives no {wanted.Name}");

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

    private BehaviourCall<T> ToEnd<T>(Expression read) => _words.Count == 0
        ? new BehaviourCall<T>(Expression.Lambda<Func<BehaviourAgent, T>>(read, _caller))
        : throw new FormatException($"Nothing is known of {_words.Peek()} in {_text}");
}
