using System.Collections;
using System.Reflection;
using ProtoBuf;

namespace Pimm.LocalServer.Tests;

/// <summary>Requests that no client of the game sends, whatever is in them, leave the server and the player's account in order.</summary>
public sealed class RandomRequestTests
{
    private static readonly int[] Numbers =
        [0, 1, 2, 3, 5, 6, 10, 50, 100, 201, 311, 511, 513, 588, 1001, 1301, 2010, 5001, 5007, 450_000_100, int.MaxValue, int.MinValue, -1];

    private static int Rounds => int.TryParse(Environment.GetEnvironmentVariable("PIMM_REQUESTS"), out var rounds) ? rounds : 5;

    [Fact]
    public async Task No_request_makes_the_server_stumble()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var random = new Random(1);
        var commands = typeof(Server).Assembly.GetTypes().SelectMany(type => type.GetMethods())
            .SelectMany(method => method.GetCustomAttributes<AnswersAttribute>()).Select(answers => answers.Command)
            .Where(command => command != GAMECMD.CMD_RS_AUTH).Distinct().ToArray();
        for (var i = 0; i < Rounds * commands.Length; i++)
        {
            var request = (CSMessage)Make(typeof(CSMessage), random, depth: 0);
            request.iCmd = commands[i % commands.Length];
            client.Send(request);
            server.Time.Ahead += TimeSpan.FromSeconds(random.Next(100));
            client.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
            client.Hear(GAMECMD.CMD_PING);
            Assert.True(server.Log.All(line => !line.Contains("xception")), $"{request.iCmd}: {string.Join('\n', server.Log)}");
        }

        using var back = server.Connect();
        Assert.Equal(0, back.Login(client.Account, client.Token).iResult);
        Assert.NotNull(back.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
            csQueryPlayerDIYMap = new() { iGameRule = RoomGameRule.enRoomGameRule_Commander },
        }).scQueryPlayerDIYMap);
    }

    private static object Make(Type type, Random random, int depth)
    {
        var made = Activator.CreateInstance(type)!;
        foreach (var member in type.GetProperties().Where(member => member.IsDefined(typeof(ProtoMemberAttribute))))
        {
            if (typeof(IList).IsAssignableFrom(member.PropertyType) && member.PropertyType.IsGenericType)
            {
                for (var i = random.Next(4) * (depth < 3 ? 1 : 0); i > 0; i--)
                {
                    var kind = member.PropertyType.GetGenericArguments()[0];
                    ((IList)member.GetValue(made)!).Add(IsRecord(kind) ? Make(kind, random, depth + 1) : Value(kind, random, depth + 1));
                }
            }
            else if (member.CanWrite && (depth < 2 || !IsRecord(member.PropertyType)))
            {
                member.SetValue(made, Value(member.PropertyType, random, depth + 1));
            }
        }

        return made;
    }

    private static bool IsRecord(Type type) => type.IsClass && type != typeof(string) && !type.IsArray;

    private static object? Value(Type type, Random random, int depth)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        var number = Numbers[random.Next(Numbers.Length)];
        return type switch
        {
            _ when type.IsEnum => Enum.ToObject(type, random.Next(4) == 0 ? number : random.Next(12)),
            _ when type == typeof(string) => new[] { "", "1#1#1", "x", "1#2#-50" }[random.Next(4)],
            _ when type == typeof(bool) => random.Next(2) == 0,
            _ when type == typeof(byte[]) => new byte[random.Next(20)],
            _ when type == typeof(float) => new[] { 0, float.NaN, -1e30f, 7 }[random.Next(4)],
            _ when type == typeof(double) => double.NaN,
            _ when type.IsPrimitive => Convert.ChangeType(type == typeof(int) || type == typeof(long) ? number : Math.Clamp(number, 0, 100), type),
            _ when IsRecord(type) => random.Next(8) == 0 ? null : Make(type, random, depth),
            _ => null,
        };
    }
}
