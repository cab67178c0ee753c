using System.Runtime.InteropServices;
using Desktop;
using KX.Engine;
using VL2;

ConsoleLog.Connect();
using var logFile = new LogFile(DataFolder.Path);
Log.Info($"Velmora {ProductInfo.VERSION} on {RuntimeInformation.OSDescription}, {DateTime.UtcNow.ToLocalTime():yyyy-MM-dd}");
try
{
    using var game = new GameLoop(args);
    game.Run();
    return 0;
}
catch (Exception error)
{
    Log.Error("The game has to end", error);
    return 1;
}
