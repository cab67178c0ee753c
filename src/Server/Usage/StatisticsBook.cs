using System.Globalization;
using System.Text;
using Tracora;

namespace Server.Usage;

/// <summary>What games tell of themselves if their players agree: a file for each day, a line for each event, and nobody's name.</summary>
/// <param name="server">The number of this server: each that writes into this folder has files of its own.</param>
public sealed class StatisticsBook(string folder, int server = 0)
{
    /// <summary>How many bytes one person can tell on one day. Nobody who plays tells more, and nobody else should fill the disk.</summary>
    private const int Most = 1 << 20;

    /// <summary>How many bytes all together can tell on one day: guests are easily made.</summary>
    private const long MostOfAll = 256 << 20;

    /// <summary>
    /// How many lines of a text can be damaged. A game has one where its disk was full. To find out that a line is none takes long, and meanwhile
    /// others wait.
    /// </summary>
    private const int MostDamaged = 20;

    private readonly Dictionary<long, int> sizes = [];
    private string day = "";

    /// <summary>Takes down what a game tells. It leaves out what isn't such a line, and what is too much.</summary>
    /// <param name="person">Who sends it. It is only counted.</param>
    /// <param name="now">In milliseconds since 1970.</param>
    /// <exception cref="IOException">Nothing of it has been taken down.</exception>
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
                if (damaged > MostDamaged) break;
                if (TracoraEventData.Decode(line) is not { } told)
                {
                    damaged++;
                    continue;
                }
                // by the last day of all a report reckons who has come back, and one wrong clock would move it
                var clean = (told with { Timestamp = long.Min(told.Timestamp, now / 1000) }).Encode();
                if (size + text.Length + clean.Length >= Most || whole + text.Length + clean.Length >= MostOfAll) break;
                text.Append(clean).Append('\n');
            }
            if (text.Length == 0) return;
            Directory.CreateDirectory(folder);
            File.AppendAllText(file.FullName, $"{text}");
            sizes[person] = size + text.Length;
        }
    }
}
