/*
 * Lists the places that use one piece of content and, if asked, puts another name there. Run reads
 * the name and the options, Choose settles which kind is meant, the finder searches, and each
 * certain Use rewrites its own line. The checks of the options and names come before the first
 * replacement, so a command that they refuse changes no file.
 */
using KX.Engine;

namespace Tools.Uses;

internal sealed class UsesCommand : ICommand
{
    public string name => "uses";

    public string usage => """
        NAME [--kind picture|sound|text|record] [--replace OTHER]
            lists where a picture, a sound, a text or a record is used. "perhaps" marks places that could mean something else with the same name
            --kind: chooses one if several things have this name; --replace: uses another one instead, except in the places marked with "perhaps"
        """;

    public int Run(string[] arguments)
    {
        if (arguments is not [var wanted, .. var rest]) throw new UsageException("\"uses\" needs a name");
        var options = Options.Read(rest);
        if (options.Keys.FirstOrDefault(key => key is not ("--kind" or "--replace")) is { } unknown)
            throw new UsageException($"There is no option \"{unknown}\"");
        var root = Path.GetFullPath(Path.Combine(ContentFolder.Path, ".."));
        var finder = new ContentUseFinder(root);
        var kind = Choose([.. finder.FindKinds(wanted)], wanted, options.GetValueOrDefault("--kind"));
        var other = options.GetValueOrDefault("--replace");
        // The other name must exist as the same kind, or the changed places would name something
        // that is missing.
        if (other != null && !finder.FindKinds(other).Contains(kind)) throw new UsageException($"There is no {Name(kind)} \"{other}\"");
        var uses = finder.Find(kind, wanted);
        // Replace returns false for uncertain places, so these show "perhaps" and no "changed".
        foreach (var use in uses) Console.WriteLine($"{use}{(other != null && use.Replace(root, wanted, other) ? " changed" : "")}");
        Console.WriteLine($"The {Name(kind)} \"{wanted}\" is named in {uses.Count} places");
        return 0;
    }

    private static ContentKind Choose(ContentKind[] kinds, string name, string? asked)
    {
        // This also guards the parsing below, which then gets only the name of a kind that was
        // found. Case matters: "Picture" is refused, "picture" is not.
        if (asked != null && !Array.Exists(kinds, kind => Name(kind) == asked)) throw new UsageException($"There is no {asked} \"{name}\"");
        if (asked != null) return Enum.Parse<ContentKind>(asked, ignoreCase: true);
        return kinds switch
        {
            [] => throw new UsageException($"There is nothing called \"{name}\""),
            [var only] => only,
            _ => throw new UsageException($"\"{name}\" is a {string.Join(" and a ", kinds.Select(Name))}: choose one with --kind"),
        };
    }

    private static string Name(ContentKind kind) => $"{kind}".ToLowerInvariant();
}
