using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using static VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase;
using Looks = System.Collections.Generic.Dictionary<VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase,
    VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase.VisualEffects[]>;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>How skills look when their heroes wear something else than at first. The match itself plays on with the usual ones.</summary>
internal sealed class SkillDress
{
    private readonly Func<Player, Looks> getLooks;

    public SkillDress(Battle battle) => getLooks = MemorizeTool.Create<Player, Looks>(player => Read(battle, player));

    public VisualEffects[] Get(SkillModificatorInfoBase effect, Player owner)
        => owner.userInfo?.hero.skinHeroIndex > 0 && getLooks(owner).TryGetValue(effect, out var own) ? own : effect.visualEffects;

    private static Looks Read(Battle battle, Player player)
    {
        var (looks, replacements) = (new Looks(), player.GetLook()?.effects?.replacements ?? []);
        foreach (var item in battle.skills.items)
        {
            if (item.owner != player || item.skillInfo is not { } card) continue;
            var dressed = card.GetSkillData(player.userInfo!.hero.skinHeroIndex, player.customRules.skills.GetUpgrades(card));
            foreach (var (usual, other) in item.skillData.items.Zip(dressed?.items ?? []))
                foreach (var (effect, own) in usual.modificators.Zip(other.modificators))
                    looks[effect] = [.. own.visualEffects.Select(seen => Replace(seen, replacements))];
        }
        return looks;
    }

    private static VisualEffects Replace(VisualEffects seen, SkinEffects.Replacement[] replacements)
    {
        if (replacements.Length == 0) return seen;
        var own = PartsCopy.Of(seen);
        own.rangeEffect = Find(own.rangeEffect);
        own.everyObjectEffect = Find(own.everyObjectEffect);
        own.everyObjectRangeEffect = Find(own.everyObjectRangeEffect);
        own.armyEffect = Find(own.armyEffect);
        own.skillObjectEffect = Find(own.skillObjectEffect);
        own.movingEffect = Find(own.movingEffect);
        own.hudEffect = Find(own.hudEffect);
        own.spanEffects = Array.ConvertAll(own.spanEffects, effect => Find(effect)!);
        return own;

        SkillVisualEffect? Find(SkillVisualEffect? usual)
            => usual is null ? null : Array.Find(replacements, replacement => replacement.usual == usual).effect ?? usual;
    }
}
