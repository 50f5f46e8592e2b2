/*
 * Reflection turns each public instance field into a key made of the record's name, a dot and the
 * field's name, and saving, loading and deleting all walk that same list. Renaming a field
 * therefore cuts it off from its stored value.
 */
using System.Reflection;

namespace Pimm.Core;

/// <summary>Keeps records in the <see cref="Preferences"/>: each public field that is a text or number has a key of its own.</summary>
public static class PlayerPrefsExtend
{
    public static void Save(string name, object o)
    {
        // Keys come from the object's runtime type, whereas loading and deleting go by T, so the
        // two must declare the same fields.
        foreach (var (key, field) in FieldsOf(name, o.GetType()))
        {
            switch (field.GetValue(o))
            {
                case int number:
                    Preferences.Set(key, number);
                    break;
                case float number:
                    Preferences.Set(key, number);
                    break;
                case string text:
                    Preferences.Set(key, text);
                    break;
                // A null text or a field of another type ends here, leaving its key untouched.
                default:
                    break;
            }
        }
    }

    /// <summary>A record that was never kept has empty texts and zeros.</summary>
    public static T GetValue<T>(string name)
        where T : class, new()
    {
        var o = new T();
        foreach (var (key, field) in FieldsOf(name, typeof(T)))
        {
            object? value = field.FieldType == typeof(int) ? Preferences.GetInt(key)
                : field.FieldType == typeof(float) ? Preferences.GetFloat(key)
                : field.FieldType == typeof(string) ? Preferences.GetString(key)
                : null;
            // Fields of other types keep what the constructor gave them.
            if (value is not null)
            {
                field.SetValue(o, value);
            }
        }

        return o;
    }

    public static void Del<T>(string name)
    {
        foreach (var (key, _) in FieldsOf(name, typeof(T)))
        {
            Preferences.Delete(key);
        }
    }

    /// <summary>
    /// Name "a" with field "b" gives the key "a.b".
    /// </summary>
    private static IEnumerable<(string Key, FieldInfo Field)> FieldsOf(string name, Type type) =>
        type.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => ($"{name}.{field.Name}", field));
}
