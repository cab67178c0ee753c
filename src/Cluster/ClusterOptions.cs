using System.Globalization;
using Npgsql;
using Server.Web;

namespace Cluster;

/// <summary>The options of a server that stores its players in a PostgreSQL database.</summary>
internal sealed record ClusterOptions
{
    public const string Help = $"""
        The game server of Velmora with a PostgreSQL database

          --database TEXT  the connection to the database, such as "Host=db.example.org;Database=velmora;Username=velmora"
          --from FOLDER    first imports the players from the data folder of a server without PostgreSQL. The database must still be empty
          --host NAME      the name or address of this machine for games and for the other servers (by default the address that the database sees)
          --people N       the number of players online from which new ones go to the next server (3000)
          --restored       tells players that a backup of the database was restored

        Other users of this machine can read its command lines. So write the password into the file that PGPASSFILE names, as
        db.example.org:5432:velmora:velmora:PASSWORD. Start the same command on another machine, and both servers serve the same players.

        Everything else is the same as for a server without PostgreSQL. Its data folder then contains only what the owner writes: news, content,
        and the lists of silenced and removed players. Let all servers use the same folder, or give each of them the same files.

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

    /// <exception cref="ArgumentException">An option is unknown or missing, or has no valid value.</exception>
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
        return options.server.wantsHelp || options.database != "" ? options : throw new ArgumentException("--database is missing");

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
