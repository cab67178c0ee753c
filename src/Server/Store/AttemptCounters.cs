namespace Server.Store;

/// <summary>Counters in memory, which last as long as the server runs.</summary>
internal sealed class AttemptCounters : IAttemptCounters
{
    /// <summary>If there are more entries than this, expired ones are removed.</summary>
    private const int CleanupThreshold = 10_000;

    private readonly Dictionary<string, long> numbers = [];

    public bool TryAdd(string name, long from, long count, long max)
    {
        lock (numbers)
        {
            var next = Math.Max(from, numbers.GetValueOrDefault(name)) + count;
            if (next > max) return false;
            if (numbers.Count > CleanupThreshold)
                foreach (var (other, number) in numbers)
                    if (number <= from) numbers.Remove(other);
            numbers[name] = next;
            return true;
        }
    }

    public void Subtract(string name, long count)
    {
        lock (numbers)
            if (numbers.TryGetValue(name, out var number)) numbers[name] = number - count;
    }

    public long Get(string name)
    {
        lock (numbers) return numbers.GetValueOrDefault(name);
    }
}
