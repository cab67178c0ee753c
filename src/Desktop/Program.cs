using Desktop;
using KX.Engine;

ConsoleLog.Connect();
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
