using Bench;
using Playthrough;
using Playthrough.ManyServers;

// Uses the game in its real window as people do, with the mouse, gamepads or a touchscreen. The tests with one player need a display; those with
// several players start displays of their own.
return args switch
{
    [] => Trial.Run("The real window", Newcomer.Play),
    ["hands"] => Trial.Run("Somebody at the command line", Hands.Play),
    ["stranger"] => Trial.Run("The first start", () => Stranger.Play()),
    ["stranger", "card"] => Trial.Run("The first start with a graphics card", () => Stranger.Play(needsCard: true)),
    ["lessons"] => Trial.Run("The short lessons", Pupil.Play),
    ["campaign"] => Trial.Run("The campaign", Campaigner.Play),
    ["duel"] => Trial.Run("Two windows", Duel.Play),
    ["party"] => Trial.Run("Three friends", Party.Play),
    ["sofa"] => Trial.Run("Friends at one machine", SofaBattle.Play),
    ["fingers"] => Trial.Run("Fingers alone", Fingers.Play),
    ["back"] => Trial.Run("A server that comes back", Comeback.Play),
    ["gone"] => Trial.Run("A lost server", LostServer.Play),
    ["evening", var battles] => Trial.Run("A long evening", () => Evening.Play(int.Parse(battles), WindowSize.Usual)),
    ["evening", var battles, var size] => Trial.Run("A long evening", () => Evening.Play(int.Parse(battles), size)),
    ["fall"] => Trial.Run("A fall", Fall.Play),
    ["town", var database] => Trial.Run("Many people on three servers", () => Town.Play(database).GetAwaiter().GetResult()),
    ["newer", .. var arguments] => TownServer.RunNewer(arguments),
    ["server", var port, var people] => Trial.Run("The server", () => Comeback.Serve(int.Parse(port), people)),
    [var name, var server, var role, var folder] when Enum.TryParse<Survivor.Role>(role, out var survivor)
        => Trial.Run(name, () => Survivor.Play(name, new(server), survivor), folder),
    [var name, var server, var role, var folder] when Enum.TryParse<Partygoer.Role>(role, out var guest)
        => Trial.Run(name, () => Partygoer.Play(name, new(server), guest), folder),
    [var name, var server, var role, var folder] => Trial.Run(name, () => Duelist.Play(name, new(server), Enum.Parse<Duelist.Role>(role)), folder),
    _ => throw new ArgumentException("There is no such way to play"),
};
