using System.Globalization;
using System.Text;
using Tracora;

namespace Server.Usage;

/// <summary>The usage statistics that clients send if their players agree: a file for each day, a line for each event, and no names.</summary>
/// <param name="server">The number of this server. Servers that share the folder have separate files.</param>
public sealed class UsageStatisticsLog(string folder, int server = 0)
{
    /// <summary>How many bytes of one player are stored each day, so that nobody can fill the disk alone.</summary>
    private const int MaxBytesPerPlayer = 1 << 20;

    /// <summary>
    /// How many bytes all players together can send in a day. Without this limit, somebody could fill the disk with many guest accounts.
    /// </summary>
    private const long MaxBytesPerDay = 256 << 20;

    /// <summary>
    /// If a request has more damaged lines than this, the rest of it is ignored. Recognizing such lines takes long, and other players wait meanwhile.
    /// </summary>
    private const int MaxDamagedLines = 20;

    private readonly Dictionary<long, int> sizes = [];
    private string day = "";

    /// <summary>Writes the lines of a client to the file. Invalid lines are left out, and so is everything that exceeds the limits.</summary>
    /// <param name="person">The sender, who is only needed for the limit.</param>
    /// <param name="now">In milliseconds since 1970.</param>
    /// <exception cref="IOException">The file can't be written.</exception>
    public void Add(long person, string lines, long now)
    {
        var text = new StringBuilder();
        lock (sizes)
        {
            var today = DateTimeOffset.FromUnixTimeMilliseconds(now).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            if (day != today) sizes.Clear();
            day = today;
            var size = sizes.GetValueOrDefault(person);
            var file = new FileInfo(Path.Combine(folder, $"{day}{(server == 0 ? "" : $" {server}")}.txt"));
            var whole = file.Exists ? file.Length : 0;
            var damaged = 0;
            foreach (var line in lines.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            {
                if (damaged > MaxDamagedLines) break;
                if (TracoraEventData.Decode(line) is not { } told)
                {
                    damaged++;
                    continue;
                }
                // reports use the latest date of all to calculate who has come back, and a single date from the future would distort them
                var clean = (told with { Timestamp = long.Min(told.Timestamp, now / 1000) }).Encode();
                if (size + text.Length + clean.Length >= MaxBytesPerPlayer || whole + text.Length + clean.Length >= MaxBytesPerDay) break;
                text.Append(clean).Append('\n');
            }
            if (text.Length == 0) return;
            Directory.CreateDirectory(folder);
            File.AppendAllText(file.FullName, $"{text}");
            sizes[person] = size + text.Length;
        }
    }
}
