/*
 * Checks how a card (SlotSkillInfo) combines its base skill record with its changes into the
 * SkillData that GetSkillData returns. The tests with a card mostly get it from CreateCard, set
 * mods or replaceModificators, and then read the result through Find and Filter, which look only
 * at the first item of the skill. The base record behind skillDescription.skillResource has to
 * stay as it was, because it is the starting point of the next calculation. One test needs no
 * card: it uses reflection to check the interfaces through which effects offer their numbers to
 * upgrades.
 */
using System.Reflection;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using static VL2.Database.EnergySkills.SkillDataModificatorBase;
using static VL2.Gameplay.Modules.PlayersModule;
using ValueType = VL2.Database.EnergySkills.SkillDataModificatorBase.ValueType;

namespace Simulation.Tests.Battles.Skills;

public class UpgradeTests
{
    /// <summary>All upgrades, each with its result for a skill in which all numbers are 5.</summary>
    public static TheoryData<SkillDataModificatorBase, Func<SkillData, object>, object> upgrades => new()
    {
        { new SkillCooldown { operation = Operation.Multiply, value = 0.5f }, skill => skill.cooldown.value, 2.5f },
        { new SkillTimeout { operation = Operation.Add, value = 3 }, skill => Find<SkillModificatorConditionTimeout>(skill).time, 8f },
        { new SkillRange { operation = Operation.Multiply, value = 3 }, skill => Filter(skill).inRange, 15f },
        { new SkillUnitsCountInFilter { operation = Operation.Multiply, value = 1.5f }, skill => Filter(skill).maxCount, 8 },
        { new SkillOwnerFilter { filter = PlayersFilter.Enemies }, skill => Filter(skill).ownerFilter, PlayersFilter.Enemies },
        { new SkillChance { value = 0.3f }, skill => Find<UnitsGravity>(skill).killProbability, 0.3f },
        { new SkillUnitsSpeed { operation = Operation.Add, value = 1 }, skill => Find<UnitsRage>(skill).speedCoefficient.value, 6f },
        { new SkillEffectForce { value = 2, operation = Operation.Multiply }, skill => Find<UnitsRage>(skill).attackCoefficient.value, 10f },
        { new SkillActivationDelay { value = 1 }, skill => Find<UnitsRage>(skill).additionalActivationDelay, 1f },
        { Duration(ValueType.Single), Durations, (6f, 6f, 6f, 6f) },
        { Duration(ValueType.Range), Durations, (8f, 8f, 7f, 8f) },
        { Duration(ValueType.Both), Durations, (6f, 6f, 7f, 8f) },
    };

    /// <summary>
    /// Rows without an operation expect the bare value, so a chance of 0.3 gives 0.3. The count row
    /// calculates 5 * 1.5 = 7.5 and expects 8, so a count must not simply be cut off.
    /// </summary>
    [Theory]
    [MemberData(nameof(upgrades))]
    public void AnUpgradeChangesOnlyTheSkillOfItsMatch(SkillDataModificatorBase upgrade, Func<SkillData, object> find, object expected)
    {
        var card = CreateCard();
        var record = card.skillDescription!.skillResource!;
        // Read before the upgrade is added, to compare with the record at the end.
        var before = find(record);
        card.mods = [upgrade];
        Assert.Equal(expected, find(card.GetSkillData(0)!));
        // A second call must give the same result. If changes piled up, the cooldown would go from
        // 2.5 to 1.25.
        Assert.Equal(expected, find(card.GetSkillData(0)!));
        Assert.Equal(before, find(record));
        // Guards the table itself: a row whose expected value equals the old one would pass even
        // if the upgrade did nothing.
        Assert.NotEqual(before, expected);
    }

    [Fact]
    public void SkillLevelCanReplaceEffectsOfSameType()
    {
        var card = CreateCard();
        // The replacement starts at 2 and the upgrade adds 1, so 3 proves that the upgrade works
        // on the replacement; on the replaced effect it would give 6. The replacement itself must
        // stay at 2, like a base record.
        var rage = new UnitsRage { speedCoefficient = TestSkill.Times(2) };
        (card.replaceModificators, card.mods) = ([rage], [new SkillUnitsSpeed { operation = Operation.Add, value = 1 }]);
        Assert.Equal(3, Find<UnitsRage>(card.GetSkillData(0)!).speedCoefficient.value);
        Assert.Equal(2, rage.speedCoefficient.value);
    }

    /// <summary>From its second level on, this skill also freezes units, and in a larger area.</summary>
    [Fact]
    public void HigherLevelsKeepTheEffectsOfLowerOnes()
    {
        var first = CreateCard();
        var frost = new UnitsFreeze();
        // These levels have only their own changes and no skill description. OnRead has to run
        // before their GetSkillData, as it passes on what the lower levels have.
        SlotSkillInfo[] later =
        [
            new() { mods = [new SkillCooldown { value = 4 },
                new SkillNews { text = "Frost", effects = [frost], upgrades = [new SkillRange { value = 8 }] }] },
            new() { mods = [new SkillCooldown { value = 3 }, new SkillNews { text = "Thaw" }] },
        ];
        new HeroEquipSkillHeader
        {
            levels = [.. later.Prepend(first)
            .Select((skill, index) => new HeroEquipSkillHeader.LevelItem { level = index + 1, skill = skill })]
        }.OnRead();
        Assert.Equal([[], ["Frost"], ["Frost", "Thaw"]], later.Prepend(first).Select(level => level.news.Select(news => news.text.key)));
        // The third level has its own cooldown of 3, which wins over the 4 of the second, while
        // the range of 8 and the freezing come from the news of the second level.
        var skill = later[1].GetSkillData(0)!;
        Assert.Equal((3, 8), (skill.cooldown.value, Filter(skill).inRange));
        // The result holds a copy of the effect, and the first level must not gain it through a
        // shared list.
        Assert.NotSame(frost, Find<UnitsFreeze>(skill));
        Assert.DoesNotContain(first.GetSkillData(0)!.items[0].modificators, effect => effect is UnitsFreeze);
    }

    [Fact]
    public void UpgradeCanApplyToOneSkinOnly()
    {
        var card = CreateCard();
        card.mods = [new SkillSfx { skinIndex = 2, sfxOnUse = "bells" }];
        Assert.Equal(["horns", "bells"], new[] { 1, 2 }.Select(skin => card.GetSkillData(skin)!.sfxOnUse.ToString()));
    }

    /// <summary>Allies see snow and a crown, all others only snow.</summary>
    [Fact]
    public void VisualEffectsCanDifferByViewer()
    {
        SkillVisualEffect snow = new(), crown = new(), flames = new(), feather = new();
        var card = CreateCard();
        Find<UnitsRage>(card.skillDescription!.skillResource!).visualEffects =
            [new() { visibleFilter = PlayersFilter.AlliesAndMe, rangeEffect = snow, everyObjectEffect = crown }, new() { rangeEffect = snow }];
        // Looks are matched by their visibleFilter and not by their position, so the lists have
        // opposite orders here. Only the effects that an upgrade sets are replaced: allies keep
        // the snow and get a feather for the crown, while the entry without a filter changes from
        // snow to flames.
        card.mods = [new SkillActiveVisualEffect { visualEffects = [new() { rangeEffect = flames, movingEffect = feather },
            new() { visibleFilter = PlayersFilter.AlliesAndMe, everyObjectEffect = feather }] }];
        Assert.Equal([(snow, feather, null), (flames, null, feather)],
            Find<UnitsRage>(card.GetSkillData(0)!).visualEffects.Select(looks => (looks.rangeEffect, looks.everyObjectEffect, looks.movingEffect)));
    }

    /// <summary>If an effect returned the same number under two names, an upgrade would change it twice.</summary>
    [Fact]
    public void EveryUpgradableNumberOfAnEffectHasOneName()
    {
        var kinds = typeof(SkillModificatorInfoBase).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(SkillModificatorInfoBase)) && !type.IsAbstract);
        // Counts the numbers found, so that the test fails if the search by interface name finds
        // next to nothing.
        var offers = 0;
        foreach (var kind in kinds)
        {
            var effect = Activator.CreateInstance(kind)!;
            foreach (var field in kind.GetFields())
                if (field.FieldType.IsSubclassOf(typeof(SkillFilterBase)) && !field.FieldType.IsAbstract)
                    field.SetValue(effect, Activator.CreateInstance(field.FieldType)); // upgrades can also change filters
            // Booleans are left out because they can't hold distinct numbers: 1 and 2 would both
            // become true.
            PropertyInfo[] numbers = [.. kind.GetInterfaces().Where(type => type.Name.StartsWith("IModifiable"))
                .SelectMany(type => type.GetProperties())
                .Where(property => property.CanWrite && property.PropertyType.IsPrimitive && property.PropertyType != typeof(bool)
                    && HasOwn(kind, property))];
            // All numbers are written before the first is read. If the first two names led to the
            // same field, the second write would leave 2 there, and the first name would return 2
            // instead of 1.
            for (var i = 0; i < numbers.Length; i++) numbers[i].SetValue(effect, Convert.ChangeType(i + 1, numbers[i].PropertyType));
            for (var i = 0; i < numbers.Length; i++) Assert.Equal((kind, i + 1), (kind, Convert.ToInt32(numbers[i].GetValue(effect))));
            offers += numbers.Length;
        }
        Assert.True(offers > 20);
    }

    private static bool HasOwn(Type kind, PropertyInfo property)
    {
        // The interface map leads from the getter of the interface to the method that implements
        // it, which also works for explicit implementations. If a base class declares that method,
        // the number doesn't count as the type's own.
        var map = kind.GetInterfaceMap(property.DeclaringType!);
        return map.TargetMethods[Array.IndexOf(map.InterfaceMethods, property.GetMethod)].DeclaringType == kind;
    }

    /// <summary>
    /// The three numbers differ to show which one is used. Added to 5, Single gives 6 everywhere;
    /// Range gives 7 for the lower limit and 8 for the upper one and for fixed durations; Both
    /// gives 6 for fixed durations and 7 and 8 for the limits.
    /// </summary>
    private static SkillEffectDuration Duration(ValueType type)
        => new() { operation = Operation.Add, valueType = type, value = 1, minValue = 2, maxValue = 3 };

    /// <summary>The durations of a skill: a fixed one, that of a condition, and the limits of a random one.</summary>
    private static object Durations(SkillData skill)
    {
        var gravity = Find<UnitsGravity>(skill);
        return (Find<UnitsThrowBack>(skill).timeBack, Find<SkillModificatorConditionTimeoutFromDuration>(skill).time, gravity.minFlyDuration,
            gravity.maxFlyDuration);
    }

    private static SkillUnitsFilter Filter(SkillData skill) => (SkillUnitsFilter)skill.items[0].filter!;

    /// <summary>
    /// Compares exact types, so a subclass doesn't count, and throws unless exactly one effect or
    /// condition fits.
    /// </summary>
    private static T Find<T>(SkillData skill)
        => (T)skill.items[0].modificators.Concat<object>(skill.items[0].deactivateConditionsInfo).Single(part => part.GetType() == typeof(T));

    private static SlotSkillInfo CreateCard()
    {
        var card = TestSkill.Card(new SkillUnitsFilter { inRange = 5, maxCount = 5 }, 5,
            new UnitsRage { speedCoefficient = TestSkill.Times(5), attackCoefficient = TestSkill.Times(5) },
            new UnitsGravity { minFlyDuration = 5, maxFlyDuration = 5 },
            new UnitsThrowBack { timeBack = 5 });
        var skill = card.skillDescription!.skillResource!;
        skill.sfxOnUse = "horns";
        // Appends to the existing conditions, because the timeout upgrade is checked on one that
        // TestSkill.Card has already put there.
        skill.items[0].deactivateConditionsInfo = [.. skill.items[0].deactivateConditionsInfo,
            new SkillModificatorConditionTimeoutFromDuration { time = 5 }];
        return card;
    }
}
