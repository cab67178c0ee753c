using Desktop;
using KX.Engine;

ConsoleLog.Connect();
using var logFile = new LogFile(DataFolder.Path);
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
