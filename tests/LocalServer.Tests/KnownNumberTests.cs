using System.Reflection;

namespace Pimm.LocalServer.Tests;

/// <summary>A number on which client and server agree stands in the rules that they share, so that one change reaches both.</summary>
public sealed class KnownNumberTests
{
    [Fact]
    public void No_number_is_written_down_by_client_and_server_under_one_name()
    {
        var assemblies = new[] { typeof(Server).Assembly, typeof(Game.Player.GameManager).Assembly, typeof(KnownNumbers).Assembly };
        var numbers = (
            from type in assemblies.SelectMany(assembly => assembly.GetTypes())
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where field.IsLiteral && field.FieldType == typeof(int)
            group type by (field.Name, Value: (int)field.GetRawConstantValue()!) into same
            where same.DistinctBy(type => type.Assembly).Count() > 1
            select $"{same.Key.Name} = {same.Key.Value}: {string.Join(", ", same.Select(type => type.FullName))}").ToList();

        Assert.True(numbers.Count == 0, string.Join('\n', numbers));
    }
}
