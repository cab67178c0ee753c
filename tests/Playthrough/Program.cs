using System.Collections.Concurrent;
using Desktop;
using KX.Engine;
using Playthrough;
using static VL2.Gameplay.Battle.Results;

// Uses the game in its real window with nothing but a mouse, as somebody who plays for the first time: wins a match by
// conquering the map, goes back to the maps, and loses the next by only watching. Needs a display.
const int MostTries = 4; // the computer players have their lucky days
var folder = Directory.CreateTempSubdirectory("velmora-").FullName;
DataFolder.Path = folder;
var log = new ConcurrentQueue<string>();
var faults = new ConcurrentQueue<string>();
Log.Written += (level, text, error) => (level == LogLevel.Error ? faults : log).Enqueue($"{text} {error}");
try
{
    using var game = new GameLoop(new());
    var match = new Match(new Person(game));
    var tries = 0;
    while (match.Play(conquers: true) != LocalStatus.Victory)
        if (++tries == MostTries) throw new InvalidOperationException($"Not one of {tries} matches could be won");
    if (match.Play(conquers: false) != LocalStatus.Defeat) throw new InvalidOperationException("Who does nothing should lose");
}
catch (Exception error)
{
    faults.Enqueue(error.ToString());
}
finally
{
    Directory.Delete(folder, recursive: true);
}
if (faults.IsEmpty) return 0;
Console.WriteLine($"The real window: {string.Join("\n", faults)}\nThe game's log:\n{string.Join("\n", log)}");
return 1;
