using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.ServerApi;

namespace VL2.Gameplay;

/// <summary>
/// Opens matches for parts of the game that don't depend on the match screens, such as the campaign. Exactly one class derives from this one.
/// </summary>
public abstract class MatchLauncher
{
    private static readonly MatchLauncher instance = (MatchLauncher)Activator.CreateInstance(typeof(MatchLauncher).Assembly.GetTypes()
        .Single(type => type.IsSubclassOf(typeof(MatchLauncher))))!;

    /// <summary>Opens a match. The current window stays open until the match is visible.</summary>
    /// <param name="onSeen">Called when the match covers the screen. It isn't called if the player goes back before that.</param>
    public static void Enter(Pictures pictures, BattleSetup setup, Action? onSeen = null) => instance.Open(pictures, setup, onSeen);

    /// <summary>Starts a battle on this map at once, with the players at this machine and computer players.</summary>
    /// <param name="mode">The rules for winning; null for the default ones of the map.</param>
    public static void Try(Pictures pictures, MapHeader map, ModType? mode = null) => instance.Begin(pictures, map, mode ?? map.defaultMode);

    /// <summary>Opens a match of other players as a spectator.</summary>
    public static void Watch(Pictures pictures, SpectateTO request) => instance.OpenSpectated(pictures, request);

    protected abstract void Open(Pictures pictures, BattleSetup setup, Action? onSeen);

    protected abstract void Begin(Pictures pictures, MapHeader map, ModType mode);

    protected abstract void OpenSpectated(Pictures pictures, SpectateTO request);
}
