using System.Globalization;
using System.Net;
using KX.Engine;
using Server.Machines;
using VL2.ServerApi;

namespace Server.Web;

/// <summary>The options of a server, from its command line or from the game.</summary>
public sealed record ServerOptions
{
    public const string Help = """
        The game server of Velmora

          --port N         the port for games (4670)
          --data FOLDER    the data folder, with all players (by default the system's folder for such data)
          --open           lets games on other machines connect, not only those on this machine
          --accounts       requires a name and a password from everybody; new players choose them when they sign in for the first time
          --address URL    the address for games, such as "https://play.example.org", if they connect through a web server or a router
          --web-server IP  the address of that web server, if it runs on another machine
          --statistics     asks players whether their games may send usage statistics, which are written to the folder "statistics"
          --help           shows this text

        The connection isn't encrypted. On the internet, put a web server with a certificate in front of this server, and pass its address
        with --address. Matches don't go through the web server. They need port N at the same name, and are encrypted if the address begins
        with https.

        If the server moves to another address, games recognise their guest accounts if the server knows both addresses. It always knows
        those of its machine. If games connect through another address, such as that of a router, pass it with --address before and after
        the move.

        All of the following files and folders belong into the data folder.

        News are files in the folder "news", such as 2026-12-31-cup.json:
          { "date": "2026-12-31", "picture": "icon/cup", "en": { "title": "Cup", "text": ["We meet at eight."] } }
        Add "ru" for Russian, "link" for a web page, "place" for a page of the game such as "season", and "until" for the end of something.
        "reward": { "gold": 500 } is given to everybody who already played on that date, or together with a link to everybody who opens the
        page. "for": ["Ann"] limits the reward to some players. Those who are online get it at once.

        An announcement to all players is written in the file "announcement.json":
          { "en": "We get a new roof tonight.", "from": "2026-12-31T20:00", "until": "2026-12-31T22:00" }
        With "from" the server closes at this time: nobody else can sign in, and running matches go on to their end. Without it, players
        only see the text. Delete the file to end the announcement.

        Texts, pictures, cards, maps, prices and rewards can be changed by files in the folder "content". They have the same names as those
        of the game, and contain only what differs, such as economy/quests.json: { "daily.rewards.0.gold": 40 }
        With { "Links|SUPPORT": "help@example.org" } in texts/en.json, players can write to you when something goes wrong.

        Administrators are listed in the file "administrators.txt", one name on each line. Sign in with these names first, or somebody else
        may take them. Players see on the profile of an administrator that they are one. Administrators and players can write to each other
        without being friends.

        To silence a player, write their name into the file "silenced.txt". To remove a player from the server, write it into "removed.txt".
        Each name needs its own line. This takes effect at once, also if the player changes their name, and ends when you delete the line.
        The server adds a number to each name. You can write a reason behind it, such as "Ann #17 insults others": removed players see it.

        If a player has forgotten their password, write their name and a word into the file "forgotten.txt", such as
          Ann blue-goose
        and tell them the word. It needs at least 8 letters, and works once, within a week. The server soon adds the name with which the
        player signs in. It can differ from the name that others see, so tell it to the player, too.
        """;

    public int port { get; init; } = Constants.DefaultPort;
    public string folder { get; init; } = DataFolder.Path;
    public bool isOpen { get; init; }
    public bool wantsAccounts { get; init; }

    /// <summary>Whether the owner wants usage statistics.</summary>
    public bool wantsStatistics { get; init; }

    /// <summary>The address by which players reach the server. Null if they connect to this machine directly.</summary>
    public Uri? address { get; init; }

    /// <summary>The host name or IP address by which clients reach this machine directly.</summary>
    public string host { get; init; } = "localhost";

    /// <inheritdoc cref="ServerInfo.mostPeople"/>
    public int mostPeople { get; init; } = int.MaxValue;

    /// <summary>The address of the web server in front of this server. Null if that web server runs on this machine, or if there is none.</summary>
    public IPAddress? webServer { get; init; }

    /// <summary>Whether the server runs inside the game.</summary>
    public bool isHome { get; init; }

    public bool wantsHelp { get; private init; }

    /// <exception cref="ArgumentException">An option is unknown, or has an invalid value.</exception>
    public static ServerOptions Read(params string[] arguments)
    {
        var options = new ServerOptions();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var argument))
            options = argument switch
            {
                "--help" or "-h" => options with { wantsHelp = true },
                "--open" => options with { isOpen = true },
                "--accounts" => options with { wantsAccounts = true },
                "--statistics" => options with { wantsStatistics = true },
                "--data" when Value() is { Length: > 0 } folder => options with { folder = Path.GetFullPath(folder) },
                "--port" when ushort.TryParse(Value(), CultureInfo.InvariantCulture, out var port) => options with { port = port },
                "--address" when Uri.TryCreate(Value(), UriKind.Absolute, out var address) && address.Scheme.StartsWith("http")
                    => options with { address = address },
                "--address" => throw new ArgumentException("--address needs a complete address, such as \"https://play.example.org\""),
                "--web-server" when IPAddress.TryParse(Value(), out var place) => options with { webServer = place },
                _ => throw new ArgumentException($"There is no option \"{argument}\", or its value is invalid"),
            };
        return options;

        string Value() => rest.TryDequeue(out var value) ? value : throw new ArgumentException("The last option has no value");
    }
}
