using System.Collections.Concurrent;
using System.Text.Json;

namespace Playthrough;

/// <summary>
/// Reports on the standard output how far a player is, and waits on the standard input until the process that runs the test lets them continue. When
/// that input ends, something has gone wrong elsewhere.
/// </summary>
internal sealed class ParentProcess
{
    private readonly CancellationTokenSource calledOff = new();
    private readonly ConcurrentQueue<string> answers = new();

    public ParentProcess() => new Thread(Listen) { IsBackground = true }.Start();

    public CancellationToken end => calledOff.Token;

    /// <returns>What the player needs to know to continue; can be empty.</returns>
    public string Tell<T>(SimulatedPerson person, T news)
    {
        Console.WriteLine(JsonSerializer.Serialize(news));
        var answer = "";
        person.WaitUntil("the other players had reached this step", () => answers.TryDequeue(out answer!));
        return answer;
    }

    private void Listen()
    {
        while (Console.ReadLine() is { } line) answers.Enqueue(line);
        calledOff.Cancel();
    }
}
