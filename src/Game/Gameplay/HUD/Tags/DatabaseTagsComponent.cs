using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD.Tags;

/// <summary>A debug view next to a building or a player that lists the values marked with <see cref="TagBindAttribute"/>.</summary>
public sealed class DatabaseTagsComponent(object source) : Node
{
    private static readonly TextStyle style = new(13, TextWeight.Bold);

    private TextBlock? block;
    private string written = "";

    /// <summary>Whether the debug view is turned on.</summary>
    public static bool areShown { get; set; }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (areShown && Utilities.Set(ref written, string.Join('\n', TagDataReflection.Describe(source)))) block = Fonts.Layout(written, style);
    }

    protected override void Draw(Painter painter)
    {
        if (!areShown || block == null) return;
        painter.Fill(new(-4, -4, block.size.x + 8, block.size.y + 8), Theme.shade, 6);
        painter.Draw(block, Vector2.zero, Theme.chalk);
    }
}

/// <summary>Reads the properties that are marked with <see cref="TagBindAttribute"/>.</summary>
public static class TagDataReflection
{
    private static readonly ConcurrentDictionary<Type, (string caption, PropertyInfo member)[]> membersCache = new();

    /// <summary>Returns a line for each marked value of the object.</summary>
    public static IEnumerable<string> Describe(object source)
        => GetMembers(source.GetType())
            .Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.caption}: {entry.member.GetValue(source):0.##}"));

    private static (string caption, PropertyInfo member)[] GetMembers(Type type) => membersCache.GetOrAdd(type, type =>
    [
        .. from member in type.GetProperties()
           let tag = member.GetCustomAttribute<TagBindAttribute>()
           where tag != null
           select (tag.caption, member),
    ]);
}

/// <summary>Marks a value for the debug view.</summary>
/// <param name="caption">The name in front of the value.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TagBindAttribute(string caption) : Attribute
{
    public string caption { get; } = caption;
}

/// <summary>The debug values of a building.</summary>
public sealed class BuildingDebugTags(PointInfo building)
{
    [TagBind("No")]
    public int number => building.index;

    [TagBind("Owner")]
    public string owner => $"{building.owner.info.color}";

    [TagBind("Level")]
    public int level => building.level;

    [TagBind("Def")]
    public float strength => building.defence.GetFullDefenseCoefficient();

    [TagBind("Units")]
    public string soldiers => $"{(int)building.garrison.value} of {building.garrison.maxValue}";

    /// <summary>The number of recruits per second.</summary>
    [TagBind("Recruits")]
    public float recruits => building.houseModule.unitsPerSecond;

    /// <summary>For each attacking player: the attack, the defence of the building, and how many defenders each soldier kills.</summary>
    [TagBind("Blow")]
    public string blows => string.Join(", ", building.battle.players.players.Where(IsAttacking).Select(Describe));

    private bool IsAttacking(Player player)
    {
        if (building.battle.players.InAlliance(player, building.owner)) return false;
        foreach (var group in building.battle.units.groups)
            if (group.owner == player && group.toPoint == building) return true;
        return false;
    }

    private string Describe(Player attacker)
    {
        var attack = attacker.strength.GetAttackOn(building);
        return string.Create(CultureInfo.InvariantCulture, $"{attacker.info.color} {attack:0.##}/{strength:0.##}={attack / strength:0.##}");
    }
}

/// <summary>The debug values of a player.</summary>
public sealed class PlayerDebugTags(Player player)
{
    /// <summary>The name of the settings that control a computer player.</summary>
    [TagBind("AI")]
    public string mind => player.aiComplexityInfo?.name ?? "-";

    [TagBind("Att")]
    public float attack => player.strength.wholeAttack;

    [TagBind("Def")]
    public float defence => player.strength.wholeDefence;

    [TagBind("Spd")]
    public float speed => player.strength.wholeSpeed;

    [TagBind("Mrl")]
    public float morale => player.morale.moralePoints;

    [TagBind("Stars")]
    public float stars => player.morale.GetMoraleStarsCount();

    [TagBind("Max. Units")]
    public int mostSoldiers => player.values.army.currentUnitsMaxCount;
}
