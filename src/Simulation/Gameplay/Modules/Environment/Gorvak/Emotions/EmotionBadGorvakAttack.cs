namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>An army of the giant's side, of at least so many units, has attacked for nothing.</summary>
public sealed class EmotionBadGorvakAttack : EmotionCondition
{
    public int unitsLostCount = 20;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened is { point: { } point, group: { } group }
            ? group.owner == gorvak.bot && point.owner != gorvak.bot && group.values.spawnedCount >= unitsLostCount : null;
}
