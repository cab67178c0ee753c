using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// An effect as the data describes it. Everybody who casts the skill shares it: what changes during a match belongs to the
/// <see cref="ModificatorBase"/> that it creates for each use.
/// </summary>
public abstract class SkillModificatorInfoBase
{
    /// <summary>The looks of the effect. Of several the first counts that is for the one who watches.</summary>
    public VisualEffects[] visualEffects = [];

    /// <summary>Other effects may lie on the same building.</summary>
    public bool ignoreModificatorFilterTest;

    /// <summary>The effect ends when its building trades places with another.</summary>
    public bool deactivateOnSwap = true;

    /// <summary>The effect comes only with the chance below, from 0 to 1.</summary>
    public bool chance;
    public float chanceValue;

    /// <summary>Another filter takes away some of those whom the skill has chosen.</summary>
    public bool executeFilterEnabled;
    public SkillFilterBase? executeFilter;

    /// <summary>If the effect finds nobody to act on, those that follow don't come either.</summary>
    public bool breakAllModificatorsIfNoObjects;

    /// <summary>An artifact has added the effect.</summary>
    public bool isArtifactItem;

    /// <summary>The effect acts on the same as the one before it.</summary>
    public bool getDefaultPointForArtifact;

    /// <summary>The filter above chooses alone.</summary>
    public bool ignoreSkillFilter;

    /// <summary>Gives that filter the skill's own range.</summary>
    public SkillFilterCopierBase? skillCopier;

    /// <summary>How far the grass catches fire; below 0 it doesn't.</summary>
    public float grassBurnRadiusOnUse = -1;

    /// <summary>Seconds between the cast and the moment when the effect takes hold.</summary>
    public float additionalActivationDelay;

    /// <summary>How far around its buildings the effect acts by itself; 0 when its filter says that, or nothing.</summary>
    public virtual float reach => 0;

    /// <summary>The effect's own filter, if it is to be used.</summary>
    public SkillFilterBase? activeExecuteFilter => executeFilterEnabled ? executeFilter : null;

    public abstract ModificatorBase Create();

    /// <summary>Called once for each player who brings the skill into a match.</summary>
    /// <param name="filter">The filter of the part to which the effect belongs.</param>
    public virtual void OnBattleStarted(Gameplay.Player skillOwner, SkillFilterBase? filter) { }

    /// <summary>Whether the effect could do anything now, wherever its skill is cast.</summary>
    public virtual bool CanBegin(SkillItem skill) => true;

    /// <summary>Those on whom the effect acts; none when there is nothing to choose from.</summary>
    public List<IModifiable>? GetObjects(SkillDataElement element, in SkillCast cast)
    {
        List<IModifiable> result = [];
        return Find(result, element, cast) ? result : null;
    }

    /// <summary>Finds those on whom the effect acts, in a list that is at hand.</summary>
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

    /// <summary>Whether the effect comes at all. Chance is asked only where something depends on it.</summary>
    internal bool IsDrawn(RandomModule random) => !chance || random.GetBool(chanceValue);

    /// <summary>How an effect looks to some of those who watch.</summary>
    public sealed class VisualEffects
    {
        public PlayersModule.PlayersFilter visibleFilter;

        /// <summary>What is seen where the skill was cast, as large as its range.</summary>
        public SkillVisualEffect? rangeEffect;

        /// <summary>What is seen at each of those whom the effect has hit. A player is everywhere where they have a building.</summary>
        public SkillVisualEffect? everyObjectEffect;

        /// <summary>What is seen at each building that the effect has hit, as large as the skill's range.</summary>
        public SkillVisualEffect? everyObjectRangeEffect;

        /// <summary>How the number of units of each building tells of the effect.</summary>
        public CountEffect? countEffect;

        /// <summary>What is seen at each unit of an army that the effect has made or changed, as long as the unit marches.</summary>
        public SkillVisualEffect? armyEffect;

        /// <summary>The look of each thing that the effect has put on the map, such as a wave.</summary>
        public SkillVisualEffect? skillObjectEffect;

        /// <summary>The look of what moves with the effect, such as a whirlwind.</summary>
        public SkillVisualEffect? movingEffect;

        /// <summary>The looks that lie in turn between two places, such as the parts of a wall, and the distance from one to the next.</summary>
        public SkillVisualEffect[] spanEffects = [];
        public float spanStep = 20;

        /// <summary>How far these looks stand beside the straight line, now on one side and now on the other.</summary>
        public float spanSway;

        /// <summary>Seconds from one to the next. At 0 all come at once.</summary>
        public float spanPause;

        /// <summary>What is seen above everything, for the whole match.</summary>
        public SkillVisualEffect? hudEffect;
    }
}

/// <summary>An effect on a place rather than on somebody.</summary>
public abstract class SkillPlaceHolderModificatorInfoBase : SkillModificatorInfoBase;
