using Stage.Windows;
using VL2.Features;
using VL2.MapEditor;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Tutorials;

/// <summary>What has to be so before a lesson in the menus begins.</summary>
public abstract class MenuLessonCondition
{
    public abstract bool IsValid(LocalProfile player);
}

/// <summary>A hero can have their next level.</summary>
public sealed class CraftScreenCheckUpgrade : MenuLessonCondition
{
    /// <summary>The number of the hero; 0 for the one who leads the player.</summary>
    public int heroId;

    /// <inheritdoc cref="ProfileHero.IsUpgradeAvailable" path="/param[@name='canBuyInShop']"/>
    public bool canBuyInShop;

    public override bool IsValid(LocalProfile player)
        => player.GetHeroItem(heroId > 0 ? heroId : HeroesManager.instance.leader.clientId)?.IsUpgradeAvailable(player, canBuyInShop) == true;
}

/// <summary>None of the player's heroes has grown yet.</summary>
public sealed class NobodyHasGrown : MenuLessonCondition
{
    public override bool IsValid(LocalProfile player) => player.heroes.TrueForAll(hero => hero.level <= 1);
}

/// <summary>Any hero of the player can have their next level.</summary>
public sealed class CraftScreenCheckUpgradeAny : MenuLessonCondition
{
    /// <inheritdoc cref="CraftScreenCheckUpgrade.canBuyInShop"/>
    public bool canBuyInShop;

    public override bool IsValid(LocalProfile player) => player.heroes.Exists(hero => hero.IsUpgradeAvailable(player, canBuyInShop));
}

/// <summary>A part of the game is open to the player.</summary>
public sealed class FeatureIsOpen : MenuLessonCondition
{
    public FeatureId feature;

    public override bool IsValid(LocalProfile player) => FeaturesManager.IsAvailable(feature);
}

/// <summary>The player has done something often enough, and not too often.</summary>
public sealed class CounterIsBetween : MenuLessonCondition
{
    public TutorialCounterId counter;
    public int from;

    /// <summary>The highest count with which the lesson begins.</summary>
    public int to = int.MaxValue;

    public override bool IsValid(LocalProfile player) => TutorialCounter.Get(counter) is var count && count >= from && count <= to;
}

/// <summary>The player is making a land, and has kept none before.</summary>
public sealed class MakesFirstLand : MenuLessonCondition
{
    /// <summary>Whether they have already changed something in the land.</summary>
    public bool isChanged;

    public override bool IsValid(LocalProfile player)
        => WindowSystem.Current is EditorHUDScreen { isFirst: true } screen && screen.edited.canUndo == isChanged;
}
