using System.Text;
using Tmds.DBus.Protocol;

namespace Pimm.Engine;

/// <summary>
/// The keyring of Linux desktops, which speaks the Secret Service protocol over D-Bus. A locked one isn't opened:
/// the game never asks for its password.
/// </summary>
internal sealed class Keyring
{
    private const string Service = "org.freedesktop.secrets";
    private const string ServicePath = "/org/freedesktop/secrets";
    private const string ServiceInterface = "org.freedesktop.Secret.Service";
    private const string ItemInterface = "org.freedesktop.Secret.Item";
    private const string Nothing = "/";

    /// <summary>The system may have to start it first, and gives it 25 seconds for that.</summary>
    private static readonly TimeSpan PatienceAtFirst = TimeSpan.FromSeconds(30), Patience = TimeSpan.FromSeconds(2);

    private readonly DBusConnection _bus;
    private readonly string _session;

    private Keyring(DBusConnection bus, string session) => (_bus, _session) = (bus, session);

    /// <summary>Null when there is no keyring here, or none that answers.</summary>
    public static Keyring? Open() => DBusAddress.Session is { } address
        ? Try(PatienceAtFirst, async () =>
        {
            var bus = new DBusConnection(address);
            await bus.ConnectAsync();
            var session = await Call(bus, ServicePath, ServiceInterface, "OpenSession", "sv", ReadSession, (ref MessageWriter writer) =>
            {
                writer.WriteString("plain");
                writer.WriteVariantString("");
            });
            return new Keyring(bus, session);
        })
        : null;

    public string? Get(string name) => Try(Patience, async () =>
    {
        if ((await Find(name)).FirstOrDefault() is not { } item)
        {
            return null;
        }

        return await Call(_bus, item, ItemInterface, "GetSecret", "o", ReadSecret, (ref MessageWriter writer) => writer.WriteObjectPath(_session));
    });

    /// <summary>False when the keyring doesn't take it, for instance because it is locked.</summary>
    public bool Set(string name, string secret) => Try(Patience, async () =>
    {
        var collection = await Call(
            _bus, ServicePath, ServiceInterface, "ReadAlias", "s", ReadPath, (ref MessageWriter writer) => writer.WriteString("default"));
        if (collection == Nothing)
        {
            return null;
        }

        var item = await Call(_bus, collection, "org.freedesktop.Secret.Collection", "CreateItem", "a{sv}(oayays)b", ReadPath, (ref MessageWriter writer) =>
        {
            writer.WriteDictionary(new Dictionary<string, VariantValue>
            {
                ["org.freedesktop.Secret.Item.Label"] = $"Pimm: {name}",
                ["org.freedesktop.Secret.Item.Attributes"] = new Dict<string, string>(Attributes(name)).AsVariantValue(),
            });
            writer.WriteStructureStart();
            writer.WriteObjectPath(_session);
            writer.WriteArray(Array.Empty<byte>());
            writer.WriteArray(Encoding.UTF8.GetBytes(secret));
            writer.WriteString("text/plain; charset=utf8");
            writer.WriteBool(true);
        });
        return item == Nothing ? null : item;
    }) is not null;

    public void Delete(string name) => Try(Patience, async () =>
    {
        foreach (var item in await Find(name))
        {
            await Call(_bus, item, ItemInterface, "Delete", null, ReadPath, null);
        }

        return name;
    });

    private static Dictionary<string, string> Attributes(string name) => new() { ["application"] = "pimm", ["name"] = name };

    /// <summary>The open items of this name.</summary>
    private Task<string[]> Find(string name) => Call(_bus, ServicePath, ServiceInterface, "SearchItems", "a{ss}", ReadPaths, (ref MessageWriter writer) =>
    {
        var start = writer.WriteDictionaryStart();
        foreach (var (key, value) in Attributes(name))
        {
            writer.WriteDictionaryEntryStart();
            writer.WriteString(key);
            writer.WriteString(value);
        }

        writer.WriteDictionaryEnd(start);
    });

    private static T? Try<T>(TimeSpan patience, Func<Task<T?>> work)
        where T : class
    {
        try
        {
            // Away from the game's thread, to which an await would otherwise want to return.
            return Task.Run(work).WaitAsync(patience).GetAwaiter().GetResult();
        }
        catch (Exception exception) when (exception is DBusConnectionException or DBusErrorReplyException or TimeoutException)
        {
            Log.WarnOnce($"The keyring doesn't answer: {exception.Message}");
            return null;
        }
    }

    private static Task<T> Call<T>(
        DBusConnection bus, string path, string target, string member, string? signature, MessageValueReader<T> read, WriteArguments? write)
    {
        var writer = bus.GetMessageWriter();
        try
        {
            writer.WriteMethodCallHeader(Service, path, target, member, signature);
            write?.Invoke(ref writer);
            return bus.CallMethodAsync(writer.CreateMessage(), read);
        }
        finally
        {
            writer.Dispose();
        }
    }

    private static string ReadSession(Message message, object? state)
    {
        var reader = message.GetBodyReader();
        reader.ReadVariantValue();
        return reader.ReadObjectPathAsString();
    }

    private static string ReadPath(Message message, object? state) => message.GetBodyReader().ReadObjectPathAsString();

    private static string[] ReadPaths(Message message, object? state) =>
        Array.ConvertAll(message.GetBodyReader().ReadArrayOfObjectPath(), path => path.ToString());

    private static string ReadSecret(Message message, object? state)
    {
        var reader = message.GetBodyReader();
        reader.AlignStruct();
        reader.ReadObjectPathAsString();
        reader.ReadArrayOfByte();
        return Encoding.UTF8.GetString(reader.ReadArrayOfByte());
    }

    private delegate void WriteArguments(ref MessageWriter writer);
}
