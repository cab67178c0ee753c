using System.Globalization;
using Npgsql;
using Server.Web;

namespace Cluster;

/// <summary>The options of a server that stores its players in a PostgreSQL database.</summary>
internal sealed record ClusterOptions
{
    public const string Help = $"""
        The game server of Velmora, with its people in a database of PostgreSQL

          --database TEXT  where that is, such as "Host=db.example.org;Database=velmora;Username=velmora"
          --from FOLDER    first brings the people of a server that has kept them there into this database, which is still empty
          --host NAME      by this name games and the other servers reach this machine itself (its address, as the database sees it)
          --people N       when so many have the game open at this machine, newcomers go to the next one (3000)
          --restored       the database is an older one that was put back, and people shall hear so

        Everybody on this machine can read its command lines, so the password rather stands in the file that PGPASSFILE names, as
        db.example.org:5432:velmora:velmora:PASSWORD. The same line on a second machine joins this one, and both serve the same people.

        All else is as for a server that keeps them in a folder. Here only what the owner writes lies there: news, content, and who is silenced or
        removed. Let all servers see the same folder, or give each of them the same files.

        {ServerOptions.Help}
        """;

    public string database { get; private init; } = "";

    /// <summary>The data folder of a server without PostgreSQL, whose players are imported at the start. Null to import nobody.</summary>
    public string? box { get; private init; }

    /// <summary>The name under which games and other servers reach this machine; null for the address that the database sees.</summary>
    public string? host { get; private init; }

    public bool isRestored { get; private init; }

    public required ServerOptions server { get; init; }

    /// <summary>Where people are stored, as text for the log. It contains no password.</summary>
    public string place => $"the database on {new NpgsqlConnectionStringBuilder(database).Host}";

    /// <exception cref="ArgumentException">An option is unknown, or has no valid value.</exception>
    public static ClusterOptions Read(string[] arguments)
    {
        var rest = arguments.ToList();
        if (!int.TryParse(Take("--people") ?? "3000", CultureInfo.InvariantCulture, out var mostPeople) || mostPeople < 1)
            throw new ArgumentException("--people needs a number");
        var options = new ClusterOptions
        {
            database = Take("--database") ?? "", box = Take("--from"), host = Take("--host"),
            isRestored = rest.Remove("--restored"), server = ServerOptions.Read([.. rest]) with { mostPeople = mostPeople },
        };
        _ = new NpgsqlConnectionStringBuilder(options.database); // throws if the text is invalid
        return options.server.wantsHelp || options.database != "" ? options : throw new ArgumentException("Which database?");

        string? Take(string name)
        {
            var place = rest.IndexOf(name);
            if (place < 0) return null;
            if (place + 1 == rest.Count) throw new ArgumentException($"{name} needs a value");
            var value = rest[place + 1];
            rest.RemoveRange(place, 2);
            return value;
        }
    }
}
