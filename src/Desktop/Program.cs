using Desktop;

ConsoleLog.Connect();
using var game = new GameLoop(args);
game.Run();
