using System.Diagnostics;
using KX;
using KX.Engine;
using Server.Store;
using VL2.Online;

namespace Tools.Players;

internal sealed class PlayersCommand : ICommand
{
    public string name => "players";

    public string usage => """
        [--days 90] [--each 100] [--save FOLDER]
            simulates lazy, normal and eager players on a server, and prints the median progress of each kind. Also prints how long
            players had nothing to improve, how much money they had left, and how often they got gold instead of the reward that the
            game had shown, which is a bug
            --each: players of each kind; --save: saves a normal player, whose last day is today. To go on playing as this player, start the
            game with XDG_DATA_HOME=FOLDER
        """;

    public int Run(string[] arguments)
    {
        var (days, each, folder) = (90, 100, "");
        foreach (var (option, value) in Options.Read(arguments))
        {
            if (option == "--save") folder = value;
            else if (option == "--days") days = Options.ReadCount(option, value);
            else if (option == "--each") each = Options.ReadCount(option, value);
            else throw new UsageException($"There is no option \"{option}\"");
        }
        var watch = Stopwatch.StartNew();
        using var simulatedPlayers = new SimulatedPlayers(each, folder == "" ? null : DateTime.Today.AddDays(-days).AddHours(8));
        var table = new PlayersTable(simulatedPlayers, days);
        for (var day = 1; day <= days; day++)
        {
            simulatedPlayers.Live();
            table.Note(day);
        }
        table.Print();
        if (folder != "") SavedPlayer.Write(simulatedPlayers.players.First(player => player.kind.name == "Normal"), folder);
        Console.WriteLine($"\nSimulated {simulatedPlayers.players.Length} players for {days} days in {watch.Elapsed.TotalSeconds:0} seconds");
        return 0;
    }
}

/// <summary>Saves a simulated player as game data, so that anyone can go on playing as this player.</summary>
internal static class SavedPlayer
{
    /// <summary>The names of the game's data folder and of its subfolder for the server that runs in the game.</summary>
    private const string Game = "Velmora", OwnServer = "server";

    /// <param name="folder">The folder that will contain the game's data folder.</param>
    public static void Write(Player player, string folder)
    {
        DataFolder.Path = Path.Combine(folder, Game);
        DeviceSecret.Set(player.secret);
        PlayerPrefs.SaveAndWait();
        using var store = new SqliteStore(Directory.CreateDirectory(Path.Combine(DataFolder.Path, OwnServer)).FullName);
        store.Write(Change.Of(player.person)).Wait();
    }
}
