/*
 * Shows the waiting screen for maps of different sizes and for a team match. Each scene calls
 * Wait, which seats the local user in an emulated match on the named map and opens the screen over
 * a land background.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace VL2.Gallery.Scenes;

/// <summary>What lies before a match.</summary>
internal static class FlowScenes
{
    [GalleryScene("screens/waiting/two")]
    public static Node WaitForTwo(Pictures pictures) => Wait(pictures, "two-fords");

    [GalleryScene("screens/waiting/four")]
    public static Node WaitForFour(Pictures pictures) => Wait(pictures, "frozen-ring");

    [GalleryScene("screens/waiting/teams")]
    public static Node WaitForTeams(Pictures pictures) => Wait(pictures, "market-cross", Mode.COOP);

    private static Node Wait(Pictures pictures, string name, Mode mode = Mode.FFA)
    {
        var map = MapScenes.Find(name);
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchesManager.instance.Seat(map, 1, parameters, new() { id = PeopleHere.UserId });
        // The mode is set after seating but before the screen receives the match, so that the
        // screen finds the right one.
        match.mode = mode;
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match));
        return new Land();
    }
}
