using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// Times at which something happened, wherever <see cref="PastAttribute"/> marks them in a stored record. A clock that was ahead once has
/// left some that are still to come, and until then nothing would grow, arrive or be had again. So they count as now.
/// </summary>
internal static class Past
{
    private static readonly ConcurrentDictionary<Type, (PropertyInfo[] Times, PropertyInfo[] Records)> Known = new();

    public static void Correct(object record, long now)
    {
        var (times, records) = Known.GetOrAdd(record.GetType(), Look);
        foreach (var time in times.Where(time => Convert.ToInt64(time.GetValue(record), CultureInfo.InvariantCulture) > now))
        {
            time.SetValue(record, Convert.ChangeType(now, time.PropertyType, CultureInfo.InvariantCulture));
        }

        foreach (var value in records.Select(member => member.GetValue(record)))
        {
            switch (value)
            {
                case IEnumerable list:
                    foreach (var entry in list)
                    {
                        Correct(entry, now);
                    }

                    break;

                case not null:
                    Correct(value, now);
                    break;
            }
        }
    }

    private static (PropertyInfo[] Times, PropertyInfo[] Records) Look(Type type)
    {
        var members = Array.FindAll(type.GetProperties(), member => member.IsDefined(typeof(ProtoMemberAttribute)));
        return (Array.FindAll(members, member => member.IsDefined(typeof(PastAttribute))), Array.FindAll(members, member => IsRecord(member.PropertyType)));
    }

    private static bool IsRecord(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? IsRecord(type.GenericTypeArguments[0])
            : type.IsDefined(typeof(ProtoContractAttribute)) && type.IsClass;
}
