using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Ends the active skills of all players, and frees units from most effects of skills.</summary>
public sealed class PlayersDespell : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersDespell info) : PlayersModificatorBase(info)
    {
        protected override void OnUsed()
        {
            foreach (var skill in battle.skills.items)
                foreach (var element in skill.elements)
                    if (element.slot != skillElement.slot && element.element.isSpendsEnergy && !element.owner.info.isNeutral) element.Deactivate();
            foreach (var group in battle.units.groups) Free(group);
        }

        /// <summary>Removes most effects of skills from a group. Paper armies vanish, since they are nothing but the effect of a skill.</summary>
        private static void Free(UnitGroup group)
        {
            if (group.isFake) group.rows.Close();
            foreach (var unit in group.units)
                if (unit.values.isDead) continue;
                else if (group.isFake) unit.Vanish();
                else unit.Heal();
        }
    }
}
