using VL2.Online;

namespace Desktop;

/// <summary>The command line options.</summary>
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

    /// <summary>Whether the tools for developers are available. This doesn't depend on the build configuration.</summary>
    public bool isDeveloper { get; private init; }

    public bool opensGallery { get; private init; }

    /// <summary>The name of the scene with which the gallery opens; null for the list of scenes.</summary>
    public string? scene { get; private init; }

    /// <summary>The name of another player on this machine; null for the default player.</summary>
    public string? player { get; private init; }

    /// <summary>The link to open first; null if the game was started without a link.</summary>
    public string? link { get; private init; }

    /// <exception cref="ArgumentException">An argument is unknown or incomplete.</exception>
    public static StartOptions Read(params string[] arguments)
    {
        var options = new StartOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var argument = arguments[i];
            // Everything from the link on is part of the link. Otherwise, web pages could pass options to the game in their links.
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
        => Array.Exists([ShareLink.Scheme, ShareLink.OldScheme], scheme => argument.StartsWith($"{scheme}:", StringComparison.OrdinalIgnoreCase));
}
