using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The data of an effect. Several players can share it, so it must not change during a match.</summary>
public abstract class SkillModificatorInfoBase
{
    /// <summary>The visual effects, for different viewers. Only the first entry that applies to the viewer is shown.</summary>
    public VisualEffects[] visualEffects = [];

    /// <summary>Whether the effect never prevents other skills from being cast on its building.</summary>
    public bool ignoreModificatorFilterTest;

    /// <summary>Whether the effect ends when its building changes places with another.</summary>
    public bool deactivateOnSwap = true;

    /// <summary>Whether the effect occurs only by chance, and the probability from 0 to 1.</summary>
    public bool chance;
    public float chanceValue;

    /// <summary>Whether the effect uses a filter of its own, and this filter.</summary>
    public bool executeFilterEnabled;
    public SkillFilterBase? executeFilter;

    /// <summary>Whether the following effects of the skill are left out if this effect can't start.</summary>
    public bool breakAllModificatorsIfNoObjects;

    /// <summary>Whether an artifact has added the effect.</summary>
    public bool isArtifactItem;

    /// <summary>Whether the effect has the same targets as the effect before it.</summary>
    public bool getDefaultPointForArtifact;

    /// <summary>Whether only <see cref="executeFilter"/> chooses the targets, without the filter of the skill.</summary>
    public bool ignoreSkillFilter;

    /// <summary>Gives <see cref="executeFilter"/> the range of the skill; null if the filter keeps its own.</summary>
    public SkillFilterCopierBase? skillCopier;

    /// <summary>The radius in which the grass catches fire; below 0 it doesn't.</summary>
    public float grassBurnRadiusOnUse = -1;

    /// <summary>Seconds between the cast and the moment when the effect is applied.</summary>
    public float additionalActivationDelay;

    /// <summary>The radius in which the effect acts; 0 if it is the range of the filter that chooses the targets.</summary>
    public virtual float reach => 0;

    /// <summary>The effect's own filter; null if it isn't used.</summary>
    public SkillFilterBase? activeExecuteFilter => executeFilterEnabled ? executeFilter : null;

    public abstract ModificatorBase Create();

    /// <summary>Called when a match begins, for each player who has the skill.</summary>
    /// <param name="filter">The filter of the part of the skill to which the effect belongs.</param>
    public virtual void OnBattleStarted(Gameplay.Player skillOwner, SkillFilterBase? filter) { }

    /// <summary>False if the effect can't do anything now, wherever its skill is cast.</summary>
    public virtual bool CanBegin(SkillItem skill) => true;

    /// <summary>Returns the targets of the effect; null if a filter fails, such as a random choice without candidates.</summary>
    public List<IModifiable>? GetObjects(SkillDataElement element, in SkillCast cast)
    {
        List<IModifiable> result = [];
        return Find(result, element, cast) ? result : null;
    }

    /// <summary>Finds the targets of the effect, and puts them into an existing list.</summary>
    public bool Find(List<IModifiable> result, SkillDataElement element, in SkillCast cast)
    {
        result.Clear();
        var own = activeExecuteFilter;
        if (ignoreSkillFilter && own != null) return (skillCopier == null ? own : skillCopier.ApplyToCopy(own, element))?.Find(result, cast) == true;
        if (element.filter?.Find(result, cast) == false) return false;
        if (own != null) Keep(result, own.GetObjects(cast));
        return true;
    }

    private static void Keep(List<IModifiable> result, List<IModifiable>? allowed) => result.RemoveAll(target => allowed?.Contains(target) != true);

    /// <summary>Decides whether the effect occurs at all. Draws a random number only if the effect depends on chance.</summary>
    internal bool RollChance(RandomModule random) => !chance || random.GetBool(chanceValue);

    /// <summary>The looks of an effect for some of the players who see it.</summary>
    public sealed class VisualEffects
    {
        public PlayersModule.PlayersFilter visibleFilter;

        /// <summary>Shown at the position of the skill. Its size can depend on the effect's range.</summary>
        public SkillVisualEffect? rangeEffect;

        /// <summary>Shown at each target. An effect on a player is usually shown at all of the player's buildings.</summary>
        public SkillVisualEffect? everyObjectEffect;

        /// <summary>Shown at each affected building. Its size can depend on the effect's range.</summary>
        public SkillVisualEffect? everyObjectRangeEffect;

        /// <summary>How the number of units at each affected building flashes or changes its size.</summary>
        public UnitCountFlash? countEffect;

        /// <summary>Shown at each unit of a group that has got its shape from the effect, even after the skill has ended.</summary>
        public SkillVisualEffect? armyEffect;

        /// <summary>The look of each object that the effect has put on the map, such as a wave.</summary>
        public SkillVisualEffect? skillObjectEffect;

        /// <summary>The look of the object that moves with the effect, such as a whirlwind.</summary>
        public SkillVisualEffect? movingEffect;

        /// <summary>The alternating parts of a line between two places, such as a wall, and the distance from one part to the next.</summary>
        public SkillVisualEffect[] spanEffects = [];
        public float spanStep = 20;

        /// <summary>The largest distance of these parts from the straight line, to either side.</summary>
        public float spanSway;

        /// <summary>Seconds until the next part appears; 0 to show all at once.</summary>
        public float spanPause;

        /// <summary>Shown in the middle of the screen.</summary>
        public SkillVisualEffect? hudEffect;
    }
}

/// <summary>The data of an effect on a place.</summary>
public abstract class SkillPlaceHolderModificatorInfoBase : SkillModificatorInfoBase;
