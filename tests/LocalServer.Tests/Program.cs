using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

// "serve FOLDER TABLES" is a server that says its port and runs until it is killed or nobody listens to it any more.
if (args is ["serve", var folder, var tablesFolder])
{
    var tables = GameTables.FromCsv(tablesFolder, Console.Error.WriteLine);
    await using var server = Server.Start(new ServerOptions(folder, tables) { LoginPatience = LongWait.Time });
    Console.WriteLine(server.GameAddress.Port);
    Console.In.Read();
    return 0;
}

return args.Any(argument => argument is "--server" or "--internal-msbuild-node")
    ? await TestPlatformTestFramework.RunAsync(args, SelfRegisteredExtensions.AddSelfRegisteredExtensions)
    : await ConsoleRunner.Run(args);
