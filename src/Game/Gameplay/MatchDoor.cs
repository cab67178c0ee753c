using Stage.Drawing;

namespace VL2.Gameplay;

/// <summary>
/// The way into a match on this machine, for subjects such as the campaign that know nothing of what lies on it. Whoever leads there is found by
/// this base.
/// </summary>
public abstract class MatchDoor
{
    private static readonly MatchDoor door = (MatchDoor)Activator.CreateInstance(typeof(MatchDoor).Assembly.GetTypes().Single(type => type.IsSubclassOf(typeof(MatchDoor))))!;

    /// <summary>Whatever is open stays until the match is seen.</summary>
    public static void Enter(Pictures pictures, BattleSetup setup) => door.Lead(pictures, setup);

    protected abstract void Lead(Pictures pictures, BattleSetup setup);
}
