using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on players, as the data describes it.</summary>
public abstract class SkillPlayersModificatorInfoBase : SkillModificatorInfoBase;

/// <summary>An effect that lies on players for as long as it lasts.</summary>
public abstract class PlayersModificatorBase(SkillModificatorInfoBase infoBase) : ModificatorBase(infoBase)
{
    /// <summary>The players on whom the effect lies.</summary>
    public List<Player> players => battle.skills.links.GetTargetsOf<Player>(this);

    /// <summary>The buildings to which the effect has come as well; mostly none.</summary>
    public List<PointInfo> points => battle.skills.links.GetTargetsOf<PointInfo>(this);

    public override bool OnActivate(List<IModifiable>? targets)
    {
        if (!base.OnActivate(targets)) return false;
        foreach (var target in targets!)
            if (target is Player player) player.AddModificator(this);
        return true;
    }

    public override bool Use()
    {
        if (!base.Use()) return false;
        foreach (var player in players) Apply(player);
        return true;
    }

    /// <summary>The buildings at which one sees what is done to the players, who are nowhere themselves: mostly all that they have.</summary>
    public virtual IEnumerable<PointInfo> FindShownPoints() => battle.gameplay.points.Where(point => LiesOn(point.owner));

    /// <summary>Once for each player, when the effect takes hold.</summary>
    protected virtual void Apply(Player player) { }

    /// <summary>Takes back what was done to the player. <see cref="FindActive{T}"/> tells whether others go on with it.</summary>
    protected virtual void Undo(Player player) { }

    /// <summary>Hears that a player on whom the effect lies has lost a building, or taken one.</summary>
    public virtual void OnAfterCaught(Player oldOwner, PointInfo point, bool isGameEnd) { }

    /// <summary>Whether the players on whom the effect lies see how many units are in a building, whoever owns it.</summary>
    public virtual bool IsShowingCount(PointInfo point) => false;

    protected override void OnDeactivate()
    {
        foreach (var player in players)
        {
            if (values.isUsed) Undo(player);
            player.RemoveModificator(this);
        }
    }

    /// <summary>The effects of a kind that act on a player. One that only takes hold now, or ends, is not among them.</summary>
    protected static IEnumerable<T> FindActive<T>(Player player) where T : PlayersModificatorBase
        => player.modificators.OfType<T>().Where(effect => effect.values.isUsed);

    /// <summary>What the effect remembers of one of its players.</summary>
    protected ref float ValueOf(Player player) => ref battle.skills.links.GetLink(this, true, player.index).value;

    /// <summary>What the effect remembers of one of its buildings.</summary>
    protected ref float ValueOf(PointInfo point) => ref battle.skills.links.GetLink(this, false, point.index).value;
}
