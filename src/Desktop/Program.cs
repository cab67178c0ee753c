using Desktop;

ConsoleLog.Connect();
using var game = new GameLoop();
game.Run();
