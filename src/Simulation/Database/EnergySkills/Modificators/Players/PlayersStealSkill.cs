using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Steals a skill that another player has cast. The stolen skill replaces this one for a single use.</summary>
public sealed class PlayersStealSkill : SkillPlayersModificatorInfoBase, IModifiableItemLevel
{
    /// <summary>The last slot whose skill can be stolen; -1 for any.</summary>
    public int maxSlotIndex = 3;

    int IModifiableItemLevel.itemLevel { get => maxSlotIndex; set => maxSlotIndex = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public override bool CanBegin(SkillItem skill)
        => skill.battle.skills.theft.FindStolenSkill(skill.owner, skill.values.slotIndex, maxSlotIndex) != null;

    public sealed class Modificator(PlayersStealSkill info) : PlayersModificatorBase(info)
    {
        public int slotIndex => skillElement.skillItem.values.slotIndex;

        public override bool Use()
            => base.Use() && !FindActive<Modificator>(owner).Any() && battle.skills.theft.StealSkill(owner, slotIndex, info.maxSlotIndex);

        /// <summary>Ends the theft when the stolen skill is cast.</summary>
        public override void OnAnotherModificatorActivated(ModificatorBase other)
        {
            if (values.isUsed && other.skillElement.skillItem == battle.skills.FindItemBySlotIndex(owner, slotIndex)) skillElement.Deactivate(this);
        }

        protected override void Undo(Player player) => battle.skills.theft.ClearSkillOverride(owner, slotIndex);
    }
}
