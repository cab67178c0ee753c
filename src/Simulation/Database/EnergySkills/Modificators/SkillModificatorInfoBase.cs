using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The data of an effect. All players who cast the skill share it, so whatever changes during a match belongs to the <see cref="ModificatorBase"/>
/// that it creates for each use.
/// </summary>
public abstract class SkillModificatorInfoBase
{
    /// <summary>The looks of the effect. The first one that is meant for the viewer is shown.</summary>
    public VisualEffects[] visualEffects = [];

    /// <summary>Whether the effect never prevents other skills from being cast on its building.</summary>
    public bool ignoreModificatorFilterTest;

    /// <summary>Whether the effect ends when its building changes places with another.</summary>
    public bool deactivateOnSwap = true;

    /// <summary>Whether the effect occurs only with the chance below, from 0 to 1.</summary>
    public bool chance;
    public float chanceValue;

    /// <summary>Whether another filter removes some of the targets that the skill has chosen.</summary>
    public bool executeFilterEnabled;
    public SkillFilterBase? executeFilter;

    /// <summary>Whether the following effects of the skill are left out if this effect finds no targets.</summary>
    public bool breakAllModificatorsIfNoObjects;

    /// <summary>Whether an artifact has added the effect.</summary>
    public bool isArtifactItem;

    /// <summary>Whether the effect has the same targets as the effect before it.</summary>
    public bool getDefaultPointForArtifact;

    /// <summary>Whether only the filter above chooses the targets, without the filter of the skill.</summary>
    public bool ignoreSkillFilter;

    /// <summary>Gives the range of the skill to <see cref="executeFilter"/>; null if that keeps its own range.</summary>
    public SkillFilterCopierBase? skillCopier;

    /// <summary>The radius in which the grass catches fire; below 0 it doesn't.</summary>
    public float grassBurnRadiusOnUse = -1;

    /// <summary>Seconds between the cast and the moment when the effect is applied.</summary>
    public float additionalActivationDelay;

    /// <summary>The radius in which the effect itself acts around its buildings; 0 if only filters determine its range.</summary>
    public virtual float reach => 0;

    /// <summary>The effect's own filter; null if it isn't used.</summary>
    public SkillFilterBase? activeExecuteFilter => executeFilterEnabled ? executeFilter : null;

    public abstract ModificatorBase Create();

    /// <summary>Called once for each player who brings the skill into a match.</summary>
    /// <param name="filter">The filter of the part of the skill to which the effect belongs.</param>
    public virtual void OnBattleStarted(Gameplay.Player skillOwner, SkillFilterBase? filter) { }

    /// <summary>Whether the effect could do anything now, wherever its skill is cast.</summary>
    public virtual bool CanBegin(SkillItem skill) => true;

    /// <summary>Returns the targets of the effect; null if a random choice has found no candidates.</summary>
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
    internal bool IsDrawn(RandomModule random) => !chance || random.GetBool(chanceValue);

    /// <summary>The looks of an effect for some of the players who see it.</summary>
    public sealed class VisualEffects
    {
        public PlayersModule.PlayersFilter visibleFilter;

        /// <summary>Shown where the skill was cast, as large as its range.</summary>
        public SkillVisualEffect? rangeEffect;

        /// <summary>Shown at each target; for a player, at each of their buildings.</summary>
        public SkillVisualEffect? everyObjectEffect;

        /// <summary>Shown at each building that the effect has hit, as large as the skill's range.</summary>
        public SkillVisualEffect? everyObjectRangeEffect;

        /// <summary>How the label with the number of units of each building shows the effect.</summary>
        public CountEffect? countEffect;

        /// <summary>Shown at each unit of an army that the effect has created or changed, as long as the unit marches.</summary>
        public SkillVisualEffect? armyEffect;

        /// <summary>The look of each object that the effect has put on the map, such as a wave.</summary>
        public SkillVisualEffect? skillObjectEffect;

        /// <summary>The look of the object that moves with the effect, such as a whirlwind.</summary>
        public SkillVisualEffect? movingEffect;

        /// <summary>
        /// The looks that alternate on the line between two places, such as the parts of a wall, and the distance from one to the next.
        /// </summary>
        public SkillVisualEffect[] spanEffects = [];
        public float spanStep = 20;

        /// <summary>How far these looks stand to the side of the straight line, alternately left and right.</summary>
        public float spanSway;

        /// <summary>Seconds until the next of these looks appears. At 0 all appear at once.</summary>
        public float spanPause;

        /// <summary>Shown above everything else, for the whole match.</summary>
        public SkillVisualEffect? hudEffect;
    }
}

/// <summary>An effect on a place instead of targets.</summary>
public abstract class SkillPlaceHolderModificatorInfoBase : SkillModificatorInfoBase;
