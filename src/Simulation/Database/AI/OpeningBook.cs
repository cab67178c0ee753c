using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database.AI;

/// <summary>Openings from matches on a map, played by the winners. "Tools openings" writes them.</summary>
public sealed class OpeningBook : DataAsset
{
    public Opening[] variants = [];

    /// <summary>The openings that suit a computer player.</summary>
    public Opening[] GetDebutsBy(AIComplexity complexity, RaceInfo.PlayerColor color, ModType modType)
        => Array.FindAll(variants, variant => variant.IsValid(complexity, color, modType));

    public sealed class Opening
    {
        public AIComplexity complexity;
        public RaceInfo.PlayerColor color;
        public ModType modType = ModType.Any;
        public DebutAction[] actions = [];

        public bool IsValid(AIComplexity wanted, RaceInfo.PlayerColor player, ModType mode)
            => (complexity == AIComplexity.Any || complexity == wanted) && color == player && (modType & mode) != 0;
    }
}

/// <summary>One action of an opening.</summary>
public abstract class DebutAction
{
    /// <summary>Seconds after the beginning of the match.</summary>
    public float time;

    /// <summary>The indexes of the buildings that have to belong to the player.</summary>
    public abstract int[] needs { get; }

    /// <summary>Whether the action still makes sense after what other players may have done.</summary>
    public virtual bool IsPossible(Player player) => true;

    public abstract void Do(Player player, List<PointInfo> needed);
}

/// <summary>Sends units from one or more buildings to another. The counts are in the same order as the buildings.</summary>
public sealed class DebutMove : DebutAction
{
    public int[] from = [];
    public int[] counts = [];
    public int to;

    public override int[] needs => from;

    /// <summary>Whether no enemy holds the target. Against an enemy, the recorded numbers of units would no longer fit.</summary>
    public override bool IsPossible(Player player)
        => player.battle.gameplay.GetPointInfo(to)?.owner is { } holder
            && (holder.info.isNeutral || player.battle.players.InAlliance(holder, player));

    public override void Do(Player player, List<PointInfo> needed)
    {
        var target = player.battle.gameplay.GetPointInfo(to)!;
        for (var i = 0; i < needed.Count; i++) player.SendUnits(needed[i], target, counts.ElementAtOrDefault(i));
    }
}

/// <summary>Upgrades or converts buildings.</summary>
public sealed class DebutUpgrade : DebutAction
{
    public int[] points = [];
    public InputAction action = InputAction.UpgradeToNextLevel;

    public override int[] needs => points;

    public override void Do(Player player, List<PointInfo> needed) => player.UpgradeBuildings(needed, action);
}
