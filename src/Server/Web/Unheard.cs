namespace Server.Web;

/// <summary>
/// What waits for clients of matches that listen slowly, or not at all. Each may be told much at once, such as a long match to which it comes back;
/// but all together take only so much memory. Then the one for whom most waits loses the line.
/// </summary>
/// <param name="most">Bytes of all.</param>
internal sealed class Unheard(long most = 256 << 20)
{
    /// <summary>So exactly they are counted. Almost all lines have nothing that waits, and cost nothing here.</summary>
    public const long Step = 64 << 10;

    private readonly Dictionary<ClientLine, long> lines = [];
    private long total;

    /// <param name="bytes">That wait for this client now.</param>
    public void Set(ClientLine line, long bytes)
    {
        ClientLine? slowest = null;
        lock (lines)
        {
            total += bytes - lines.GetValueOrDefault(line);
            if (bytes > 0) lines[line] = bytes;
            else lines.Remove(line);
            if (total > most)
            {
                slowest = lines.MaxBy(other => other.Value).Key;
                total -= lines[slowest];
                lines.Remove(slowest);
            }
        }
        slowest?.GiveUp();
    }
}
