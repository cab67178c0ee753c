using Tools.Apprentice;
using Tools.Campaign;
using Tools.FirstBattles;
using Tools.League;
using Tools.Loudness;
using Tools.Openings;
using Tools.Packs;
using Tools.Players;
using Tools.Report;
using Tools.Uses;

namespace Tools;

/// <summary>Runs the command named by the first argument. Add new commands to the list here.</summary>
internal static class Commands
{
    private const int BadArguments = 2;

    private static readonly ICommand[] all =
    [
        new PictureCommand(), new LoudnessCommand(), new CheckCommand(), new RoutesCommand(), new MatchCommand(), new LeagueCommand(),
        new CampaignCommand(), new PlayersCommand(), new FirstBattlesCommand(), new UsesCommand(), new RandomMapsCheckCommand(),
        new ApprenticeCommand(), new OpeningsCommand(), new PackFuzzCommand(), new ReadmeCommand(), new ReportCommand(),
    ];

    public static int Run(string[] arguments)
    {
        var command = Array.Find(all, command => command.name == arguments.FirstOrDefault());
        try
        {
            if (command == null)
                throw new UsageException(arguments.Length == 0 ? "Choose a command" : $"There is no command \"{arguments[0]}\"");
            return command.Run(arguments[1..]);
        }
        catch (UsageException error)
        {
            Console.Error.WriteLine($"{error.Message}\n\nCommands:");
            foreach (var one in command == null ? all : [command]) Console.Error.WriteLine($"  {one.name} {one.usage}");
            return BadArguments;
        }
    }
}
