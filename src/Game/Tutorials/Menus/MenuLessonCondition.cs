using VL2.Profiles;

namespace VL2.Tutorials;

/// <summary>What has to be so before a lesson in the menus begins.</summary>
public abstract class MenuLessonCondition
{
    public abstract bool IsValid(LocalProfile player);
}

/// <summary>A hero can have their next level.</summary>
public sealed class CraftScreenCheckUpgrade : MenuLessonCondition
{
    /// <summary>0 for the one who leads the player.</summary>
    public int heroId;

    public override bool IsValid(LocalProfile player)
        => player.GetHeroItem(heroId > 0 ? heroId : HeroesManager.instance.leader.clientId)?.IsUpgradeAvailable(player) == true;
}

/// <summary>None of the player's heroes has grown yet.</summary>
public sealed class NobodyHasGrown : MenuLessonCondition
{
    public override bool IsValid(LocalProfile player) => player.heroes.TrueForAll(hero => hero.level <= 1);
}
