using Bench;
using Playthrough;
using Playthrough.ManyServers;

// Uses the game in its real window as people do, with the mouse, gamepads or a touchscreen. The tests with one player need a display; those with
// several players start displays of their own.
return args switch
{
    [] => Scenario.Run("The real window", BotMatchPlayer.Play),
    ["hands"] => Scenario.Run("Input from the command line", CommandLineInput.Play),
    ["stranger"] => Scenario.Run("The first start", () => FirstStart.Play()),
    ["stranger", "card"] => Scenario.Run("The first start with a graphics card", () => FirstStart.Play(needsCard: true)),
    ["lessons"] => Scenario.Run("The short lessons", LessonPlayer.Play),
    ["campaign"] => Scenario.Run("The campaign", CampaignNewcomer.Play),
    ["duel"] => Scenario.Run("Duel", Duel.Play),
    ["party"] => Scenario.Run("Three friends", RoomOfFriends.Play),
    ["sofa"] => Scenario.Run("Friends at one machine", SharedScreenBattle.Play),
    ["fingers"] => Scenario.Run("Touchscreen", TouchscreenBattle.Play),
    ["back"] => Scenario.Run("Server restart", ServerRestart.Play),
    ["gone"] => Scenario.Run("Lost server", LostServer.Play),
    ["evening", var battles] => Scenario.Run("Long session", () => LongSession.Play(int.Parse(battles), WindowSize.Usual)),
    ["evening", var battles, var size] => Scenario.Run("Long session", () => LongSession.Play(int.Parse(battles), size)),
    ["fall"] => Scenario.Run("Crash", ClientCrash.Play),
    ["town", var database] => Scenario.Run("Many players on three servers", () => SimulatedPlayers.Play(database).GetAwaiter().GetResult()),
    ["newer", .. var arguments] => ClusterServer.RunNewer(arguments),
    ["server", var port, var people] => Scenario.Run("The server", () => ServerRestart.Serve(int.Parse(port), people)),
    [var name, var server, var role, var folder] when Enum.TryParse<ReconnectingPlayer.Role>(role, out var player)
        => Scenario.Run(name, () => ReconnectingPlayer.Play(name, new(server), player), folder),
    [var name, var server, var role, var folder] when Enum.TryParse<RoomFriend.Role>(role, out var guest)
        => Scenario.Run(name, () => RoomFriend.Play(name, new(server), guest), folder),
    [var name, var server, var role, var folder]
        => Scenario.Run(name, () => DuelPlayer.Play(name, new(server), Enum.Parse<DuelPlayer.Role>(role)), folder),
    _ => throw new ArgumentException("Unknown arguments: Program.cs lists the valid ones"),
};
