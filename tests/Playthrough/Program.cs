using System.Collections.Concurrent;
using Desktop;
using KX.Engine;
using Playthrough;
using static VL2.Gameplay.Battle.Results;

// Plays the game in its real window, from the start to the end of a match, with nothing but a mouse. With "win" the person
// conquers the map, with "lose" they only watch. Needs a display without any other windows.
var folder = Directory.CreateTempSubdirectory("velmora-").FullName;
DataFolder.Path = folder; // a person who plays for the first time
var log = new ConcurrentQueue<string>();
var faults = new ConcurrentQueue<string>();
Log.Written += (level, text, error) => (level == LogLevel.Error ? faults : log).Enqueue($"{text} {error}");
try
{
    using var game = new GameLoop([]);
    Console.WriteLine($"The real window: {new Match(new Person(game)).Play(args is ["win"] ? LocalStatus.Victory : LocalStatus.Defeat)}");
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
