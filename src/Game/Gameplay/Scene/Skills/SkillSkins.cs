using KX;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Managers;
using VL2.Views;
using static VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// The visual effects and sounds of skills for heroes with a skin other than the default one. The simulation ignores them, so that skins never
/// influence a match.
/// </summary>
internal sealed class SkillSkins
{
    private readonly Func<Player, Looks> getLooks;

    public SkillSkins(Battle battle) => getLooks = MemorizeTool.Create<Player, Looks>(player => Read(battle, player));

    public VisualEffects[] Get(SkillModificatorInfoBase effect, Player owner)
        => HasSkin(owner) && getLooks(owner).effects.TryGetValue(effect, out var own) ? own : effect.visualEffects;

    /// <summary>The skill with the sounds and the aiming effects of the skin.</summary>
    public SkillData Get(SkillItem item)
        => HasSkin(item.owner) && getLooks(item.owner).skills.TryGetValue(item.skillData, out var own) ? own : item.skillData;

    private static bool HasSkin(Player owner) => owner.userInfo?.hero.skinHeroIndex > 0;

    private static Looks Read(Battle battle, Player player)
    {
        var (looks, replacements) = (new Looks([], []), player.GetLook()?.effects?.replacements ?? []);
        foreach (var item in battle.skills.items)
        {
            if (item.owner != player || item.skillInfo is not { } card) continue;
            if (card.GetSkillData(player.userInfo!.hero.skinHeroIndex, player.customRules.skills.GetUpgrades(card)) is not { } dressed) continue;
            if (dressed.items.Length == item.skillData.items.Length) looks.skills[item.skillData] = dressed;
            foreach (var (usual, other) in item.skillData.items.Zip(dressed.items))
                foreach (var (effect, own) in usual.modificators.Zip(other.modificators))
                    looks.effects[effect] = [.. own.visualEffects.Select(seen => Replace(seen, replacements))];
        }
        return looks;
    }

    private static VisualEffects Replace(VisualEffects seen, SkinEffects.EffectReplacement[] replacements)
    {
        if (replacements.Length == 0) return seen;
        var own = DeepCopy.Of(seen);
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

    /// <summary>The replacements, by the default skills and effects.</summary>
    private sealed record Looks(Dictionary<SkillData, SkillData> skills, Dictionary<SkillModificatorInfoBase, VisualEffects[]> effects);
}

/// <summary>
/// Shows the effects that a hero's skin adds to a match: one on the roofs of the player's buildings, and one where the player casts a skill.
/// </summary>
internal sealed class SkinEffectsView(GameplayComponent root)
{
    /// <summary>Seconds after a cast in which its effect can still begin.</summary>
    private const float CastTime = 0.5f;

    private readonly ShownEffects shown = new(root, root.layers.above);
    private readonly Func<Player, SkinEffects?> getEffects = MemorizeTool.Create<Player, SkinEffects?>(player => player.GetLook()?.effects);

    public void Update()
    {
        if (!UsersManager.instance.settings.colorblind.enabled) ShowRoofs(); // otherwise the roofs show emblems
        ShowCasts();
        shown.Paint();
    }

    private void ShowRoofs()
    {
        foreach (var point in root.points)
            if (point.visual.view.roof is { } roof && getEffects(point.visual.currentVisualOwner)?.roofEffect is { } thing)
                shown.Show(new(0, thing, point.info.index), point.info.position + roof, 0,
                    point.visual.currentVisualOwner.info.GetPalette()!.flagColor);
    }

    private void ShowCasts()
    {
        foreach (var used in root.battle.skills.history.all)
        {
            if (root.battle.clock.GetTimeSince(used.tick) > CastTime) break;
            var skill = root.battle.skills.GetItem(used.item);
            var owner = skill.owner;
            if (getEffects(owner)?.castEffect is { } sign && root.perception.IsNoticed(skill, used.position))
                shown.Show(new(0, sign, part: used.tick), used.position, 0, owner.info.GetPalette()!.flagColor);
        }
    }
}
