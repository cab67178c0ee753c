using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The data of an effect on players.</summary>
public abstract class SkillPlayersModificatorInfoBase : SkillModificatorInfoBase;

/// <summary>An effect that lies on players for as long as it lasts.</summary>
public abstract class PlayersModificatorBase(SkillModificatorInfoBase infoBase) : ModificatorBase(infoBase)
{
    /// <summary>The players on whom the effect lies.</summary>
    public List<Player> players => battle.skills.links.GetTargetsOf<Player>(this);

    /// <summary>The buildings to which the effect has also attached; usually none.</summary>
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

    /// <summary>The buildings at which the effect is shown: by default, all buildings of the players on whom it lies.</summary>
    public virtual IEnumerable<PointInfo> FindShownPoints() => battle.gameplay.points.Where(point => IsAppliedTo(point.owner));

    /// <summary>Called once for each player, when the effect is applied.</summary>
    protected virtual void Apply(Player player) { }

    /// <summary>Undoes the effect on a player. <see cref="FindActive{T}"/> tells whether other effects of its kind are still active.</summary>
    protected virtual void Undo(Player player) { }

    /// <summary>Called when a player with this effect has lost or taken a building.</summary>
    public virtual void OnAfterCaught(Player oldOwner, PointInfo point, bool isGameEnd) { }

    /// <summary>Whether players with this effect see how many units are in a building, whoever owns it.</summary>
    public virtual bool IsShowingCount(PointInfo point) => false;

    protected override void OnDeactivate()
    {
        foreach (var player in players)
        {
            if (values.isUsed) Undo(player);
            player.RemoveModificator(this);
        }
    }

    /// <summary>The active effects of one kind on a player, without those that are just being applied or ending.</summary>
    protected static IEnumerable<T> FindActive<T>(Player player) where T : PlayersModificatorBase
        => player.modificators.OfType<T>().Where(effect => effect.values.isUsed);

    /// <summary>The value that the effect stores for one of its players.</summary>
    protected ref float ValueOf(Player player) => ref battle.skills.links.GetLink(this, true, player.index).value;

    /// <summary>The value that the effect stores for one of its buildings.</summary>
    protected ref float ValueOf(PointInfo point) => ref battle.skills.links.GetLink(this, false, point.index).value;
}
