using Stage.Windows;
using VL2.Features;
using VL2.MapEditor;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Tutorials;

/// <summary>A condition for the start of a lesson in the menus.</summary>
public abstract class MenuLessonCondition
{
    public abstract bool IsValid(LocalProfile player);
}

/// <summary>The next level of a hero is available.</summary>
public sealed class CraftScreenCheckUpgrade : MenuLessonCondition
{
    /// <summary>The id of the hero; 0 for the player's hero for online matches.</summary>
    public int heroId;

    /// <inheritdoc cref="ProfileHero.IsUpgradeAvailable" path="/param[@name='canBuyInShop']"/>
    public bool canBuyInShop;

    public override bool IsValid(LocalProfile player)
        => player.GetHeroItem(heroId > 0 ? heroId : HeroesManager.instance.leader.clientId)?.IsUpgradeAvailable(player, canBuyInShop) == true;
}

/// <summary>None of the player's heroes has reached level 2.</summary>
public sealed class NobodyHasGrown : MenuLessonCondition
{
    public override bool IsValid(LocalProfile player) => player.heroes.TrueForAll(hero => hero.level <= 1);
}

/// <summary>The next level of at least one hero is available.</summary>
public sealed class CraftScreenCheckUpgradeAny : MenuLessonCondition
{
    /// <inheritdoc cref="CraftScreenCheckUpgrade.canBuyInShop"/>
    public bool canBuyInShop;

    public override bool IsValid(LocalProfile player) => player.heroes.Exists(hero => hero.IsUpgradeAvailable(player, canBuyInShop));
}

/// <summary>A feature is unlocked, and the player hasn't used it yet.</summary>
public sealed class FeatureIsNew : MenuLessonCondition
{
    public FeatureId feature;

    public override bool IsValid(LocalProfile player) => FeaturesManager.IsNew(feature);
}

/// <summary>A counter is within a range.</summary>
public sealed class CounterIsBetween : MenuLessonCondition
{
    public TutorialCounterId counter;
    public int from;

    /// <summary>The highest value with which the lesson starts.</summary>
    public int to = int.MaxValue;

    public override bool IsValid(LocalProfile player) => TutorialCounter.Get(counter) is var count && count >= from && count <= to;
}

/// <summary>The player is in the map editor, and had no maps of their own when they opened it.</summary>
public sealed class MakesFirstLand : MenuLessonCondition
{
    /// <summary>Whether the player must have changed the map already. If false, the map must be unchanged.</summary>
    public bool isChanged;

    public override bool IsValid(LocalProfile player)
        => WindowSystem.Current is EditorHUDScreen { isFirst: true } screen && screen.edited.canUndo == isChanged;
}
