using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Delays the skills of players by adding its own duration to their cooldowns. The duration has to be finite.</summary>
public sealed class PlayersSilence : SkillPlayersModificatorInfoBase
{
    /// <summary>The slots whose skills are delayed; empty for all slots.</summary>
    public int[] slotIndexes = [];

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersSilence info) : PlayersModificatorBase(info)
    {
        /// <summary>The skill that has silenced a slot of the player, or null.</summary>
        public static SkillItem? FindSource(Player player, int slotIndex)
            => FindActive<Modificator>(player).FirstOrDefault(effect => effect.Reaches(slotIndex))?.skillElement.skillItem;

        public override bool Use() => float.IsFinite(skillElement.maxDuration) && base.Use();

        protected override void Apply(Player player)
        {
            foreach (var skill in battle.skills.items)
            {
                if (skill.owner != player || !Reaches(skill.values.slotIndex)) continue;
                skill.values.cooldown = float.Max(skill.cooldown, 0) + skillElement.maxDuration;
                skill.values.ignoreSuddenDeath = true;
            }
        }

        protected override void Undo(Player player)
        {
            foreach (var skill in battle.skills.items)
                if (skill.owner == player) skill.values.ignoreSuddenDeath = FindSource(player, skill.values.slotIndex) != null;
        }

        private bool Reaches(int slotIndex) => info.slotIndexes.Length == 0 || info.slotIndexes.Contains(slotIndex);
    }
}
