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

          --port N         listens there (4670)
          --data FOLDER    keeps all people there (the system's folder for such data)
          --open           also answers others in the network, not only this machine
          --accounts       wants a name and a password of everybody; newcomers register by signing in, and are asked first
          --address URL    by this others reach it, such as "https://play.example.org", when something stands between it and them
          --web-server IP  the web server that stands before it, if that runs on another machine
          --statistics     asks players whether their games may tell how they play; "statistics" beside the people has what they tell
          --help           shows these lines

        What travels between the game and this server isn't encrypted. On the way through the internet, let a web server
        with a certificate stand before it, and name it with --address. Matches don't go through that: they need port N at the
        same name.

        Games know guests again when a server moves, if it knows both addresses: those of this machine, and the one that --address names.
        Whoever moves a server that others reach by another one, such as that of a router, names it before and after.

        News for all who play here are files in the folder "news" beside the people, such as 2026-12-31-cup.json:
          { "date": "2026-12-31", "picture": "icon/cup", "en": { "title": "Cup", "text": ["We meet at eight."] } }
        "ru" for Russian, "link" to a page of the web, or "place" to one in the game such as "season", and "until" for the end of something can
        stand there, too. "reward": { "gold": 500 } brings something to all who were there on that date, or with a link to those who open that
        page; "for": ["Ann"] only to these.

        What all who are there shall read at once stands in the file "announcement.json" beside the people:
          { "en": "We get a new roof tonight.", "from": "2026-12-31T20:00", "until": "2026-12-31T22:00" }
        From then on nobody new comes in, and matches end in peace. Without "from" there are only the words. It ends when the file is gone.

        Texts, pictures, cards, maps, prices and rewards can be different here: files in the folder "content" beside the people have the same
        names as those of the game, and say only what differs, such as economy/quests.json: { "daily.rewards.0.gold": 40 }
        Players write to you when something goes wrong if texts/en.json there has { "Links|SUPPORT": "help@example.org" }

        Whoever looks after the server stands in the file "administrators.txt" beside the people: you, and those who help you. Enter first, or
        somebody else may take the name. Everybody reads that on their profile, and can write to them, and they to everybody, without being
        friends.

        Whoever disturbs others can be kept from it: write their name into the file "silenced.txt" beside the people, and they can't
        write or talk to others any more, or into "removed.txt", and they can't play here. Each name has a line of its own. It counts
        at once, also if they take another name, and ends when the line is gone. Behind the number that the server adds to it you can write
        why, such as "Ann #17 insults others": whoever is removed reads that.

        Whoever has forgotten their password gets back in by a word: write it behind their name into the file "forgotten.txt" beside
        the people, such as
          Ann blue-goose
        and tell it to them. It has 8 letters or more, and opens once within a week. In a moment the server writes behind it by which
        name they enter: that can be another than they are called now, so tell it to them, too.
        """;

    public int port { get; init; } = Constants.UsualPort;
    public string folder { get; init; } = DataFolder.Path;
    public bool isOpen { get; init; }
    public bool wantsAccounts { get; init; }

    /// <summary>Whether the owner wants usage statistics.</summary>
    public bool wantsStatistics { get; init; }

    /// <summary>The address by which players reach the server. Null if they connect to this machine directly.</summary>
    public Uri? address { get; init; }

    /// <summary>The host name or IP address by which clients reach this machine directly.</summary>
    public string host { get; init; } = "localhost";

    /// <inheritdoc cref="KnownServer.mostPeople"/>
    public int mostPeople { get; init; } = int.MaxValue;

    /// <summary>The address of the web server in front of this server. Null if that web server runs on this machine, or if there is none.</summary>
    public IPAddress? webServer { get; init; }

    /// <summary>Whether it runs inside a game.</summary>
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
                "--address" => throw new ArgumentException("--address needs a whole one, such as \"https://play.example.org\""),
                "--web-server" when IPAddress.TryParse(Value(), out var place) => options with { webServer = place },
                _ => throw new ArgumentException($"There is no option \"{argument}\", or not with this value"),
            };
        return options;

        string Value() => rest.TryDequeue(out var value) ? value : throw new ArgumentException("The last option needs a value");
    }
}
