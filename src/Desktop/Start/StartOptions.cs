using VL2.Online;

namespace Desktop;

/// <summary>What the program was asked for on its command line.</summary>
public sealed record StartOptions
{
    public const string Help = """
        Velmora, a real-time strategy game

          Velmora                    plays the game, or brings it forward if it runs already
          Velmora gallery [SCENE]    shows all components and screens, or one of them
          Velmora --player NAME      plays as somebody else, with everything of their own
          Velmora --developer        plays with what only developers may do: the gallery is open from the first screen,
                                     the key below Escape opens a console,
                                     and a file "local.xml" in the current folder chooses the server
          Velmora LINK               opens what a link such as velmora://match/17 shows, in the game that runs already if there is one
          Velmora --help             shows these lines
        """;

    public bool wantsHelp { get; private init; }

    /// <summary>Never follows from the kind of build: players can have any, and developers measure the fast one.</summary>
    public bool isDeveloper { get; private init; }

    public bool opensGallery { get; private init; }

    /// <summary>The scene that the gallery opens with; without one it shows its list.</summary>
    public string? scene { get; private init; }

    /// <summary>Somebody else who plays on this machine; without a name the one who always does.</summary>
    public string? player { get; private init; }

    /// <summary>What the player shall see first.</summary>
    public string? link { get; private init; }

    /// <exception cref="ArgumentException">Something was asked for that there isn't.</exception>
    public static StartOptions Read(params string[] arguments)
    {
        var options = new StartOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var argument = arguments[i];
            // Any page in a browser can have written it: whatever follows is a part of the link, and no option.
            if (IsLink(argument)) return options with { link = string.Join(' ', arguments[i..]) };
            options = argument switch
            {
                "--help" or "-h" => options with { wantsHelp = true },
                "--player" when i + 1 < arguments.Length => options with { player = arguments[++i] },
                "--developer" => options with { isDeveloper = true },
                "gallery" when !options.opensGallery => options with { opensGallery = true },
                _ when options is { opensGallery: true, scene: null } && !argument.StartsWith('-') => options with { scene = argument },
                _ => throw new ArgumentException($"There is no option \"{argument}\""),
            };
        }
        return options;
    }

    private static bool IsLink(string argument)
        => Array.Exists([GameLink.Scheme, GameLink.OldScheme], scheme => argument.StartsWith($"{scheme}:", StringComparison.OrdinalIgnoreCase));
}
