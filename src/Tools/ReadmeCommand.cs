namespace Tools;

/// <summary>Draws the pictures for the project's README.</summary>
internal sealed class ReadmeCommand : ICommand
{
    /// <summary>The file's name, the scene, and the seconds after which it is drawn.</summary>
    private static readonly (string file, string scene, string seconds)[] pictures =
        [("home", "screens/main", "0"), ("battle", "battle/attack", "2"), ("room", "screens/room", "0"), ("event", "screens/event", "0")];

    public string name => "readme";

    public string usage => """
        [FOLDER]
            renders the pictures of the project's README again. They are written to the folder "readme", or to the given one
        """;

    public int Run(string[] arguments)
    {
        var folder = Directory.CreateDirectory(arguments.ElementAtOrDefault(0) ?? "readme").FullName;
        foreach (var (file, scene, seconds) in pictures)
            new PictureCommand().Run([scene, Path.Combine(folder, $"{file}.jpg"), "--at", seconds]);
        return 0;
    }
}
