using VL2.Gameplay;
using VL2.Gameplay.SkillVariants;

namespace VL2.Database;

/// <summary>The talent of a hero, and which cards it allows in the other slots.</summary>
public sealed class HeroTalentSkillHeader : HeroSkillHeader<HeroTalentSkillHeader>
{
    /// <summary>The cards that each slot accepts, in the order of the slots.</summary>
    public SkillSlotProperty[]? slotRestrictions;
    public SkillVariant[] variants = [];

    /// <summary>Other forms of the talent can leave out some values. This copies them from the usual form.</summary>
    public override void OnRead()
    {
        base.OnRead();
        if (skill?.skillDescription is not { } own) return;
        foreach (var variant in variants)
        {
            if (variant.skill?.skillDescription is not { } card) continue;
            card.skillResource ??= own.skillResource;
            if (card.description.IsNone()) card.description = own.description;
            if (card.iconResource.isEmpty) card.iconResource = own.iconResource;
            if (card.cost == 0) card.cost = own.cost;
        }
    }

    public struct SkillSlotProperty
    {
        public SkillSlotType slot;
    }

    /// <summary>Another form that the talent takes during a match.</summary>
    public sealed class SkillVariant
    {
        public ISkillVariantFilter filter = new AlwaysTrue();
        public SlotSkillInfo? skill;
        public bool IsAvailable = true;

        public bool IsValid(Player player) => IsAvailable && filter.Execute(player);
    }
}
