using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Pimm.Game.Tests;

public class StaticsTests
{
    /// <summary>
    /// A static that keeps something from one game to the next makes battles and tests differ by what ran before.
    /// Read-only arrays pass as tables of constants.
    /// </summary>
    [Fact]
    public void Every_static_begins_anew_with_each_host()
    {
        var fields =
            from assembly in GameCode.Assemblies
            from type in assembly.GetTypes()
            where !type.Name.StartsWith('<') && !type.IsDefined(typeof(OutlivesGameAttribute))
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where !field.IsLiteral && !field.IsDefined(typeof(OutlivesGameAttribute)) && !(field.IsInitOnly && IsConstant(field.FieldType, []))
            select $"{type.FullName}.{field.Name} is neither constant, nor a Static<T>, nor marked [OutlivesGame]";

        Assert.Equal("", string.Join('\n', fields));
    }

    private static bool IsConstant(Type type, HashSet<Type> seen)
    {
        if (type.IsArray)
        {
            return IsConstant(type.GetElementType()!, seen);
        }

        if (type.IsPrimitive || type.IsEnum || type.IsPointer || type == typeof(string) || !seen.Add(type)
            || type.IsSubclassOf(typeof(Delegate)) || typeof(MemberInfo).IsAssignableFrom(type) || type == typeof(Regex)
            || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Static<>)))
        {
            return true;
        }

        var isOurs = type.Assembly.GetName().Name!.StartsWith("Pimm", StringComparison.Ordinal);
        if (type.IsInterface || (!isOurs && type.IsClass))
        {
            return !typeof(IEnumerable).IsAssignableFrom(type)
                ? type.Name.Contains("Compar", StringComparison.Ordinal) || type == typeof(System.Text.Encoding)
                : type.Name.StartsWith("IReadOnly", StringComparison.Ordinal)
                    || type.Namespace is "System.Collections.Frozen" or "System.Collections.Immutable";
        }

        return type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .All(field => (type.IsValueType || field.IsInitOnly) && IsConstant(field.FieldType, seen));
    }
}
