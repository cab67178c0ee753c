using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.ServerApi;

namespace VL2.Gameplay;

/// <summary>
/// The way into a match, for subjects such as the campaign that know nothing of what lies on it. Whoever leads there is found by this base.
/// </summary>
public abstract class MatchDoor
{
    private static readonly MatchDoor door = (MatchDoor)Activator.CreateInstance(typeof(MatchDoor).Assembly.GetTypes()
        .Single(type => type.IsSubclassOf(typeof(MatchDoor))))!;

    /// <summary>Leads into a match. Whatever window is open stays until the match is seen.</summary>
    /// <param name="onSeen">Called when the match covers all that was open. It isn't if the player turns back before.</param>
    public static void Enter(Pictures pictures, BattleSetup setup, Action? onSeen = null) => door.Lead(pictures, setup, onSeen);

    /// <summary>Begins a battle on this map at once, with everybody who is at this machine, and against computer players.</summary>
    /// <param name="way">How the battle is won; in the usual way of the map if nobody says.</param>
    public static void Try(Pictures pictures, MapHeader map, ModType? way = null) => door.Begin(pictures, map, way ?? map.usualMode);

    /// <summary>Leads to a match that others play, to look on.</summary>
    public static void Watch(Pictures pictures, SpectateTO wish) => door.Lead(pictures, wish);

    protected abstract void Lead(Pictures pictures, BattleSetup setup, Action? onSeen);

    protected abstract void Begin(Pictures pictures, MapHeader map, ModType way);

    protected abstract void Lead(Pictures pictures, SpectateTO wish);
}
