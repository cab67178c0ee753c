using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The player has taken a building from the giant's side, though no beacon.</summary>
public sealed class EmotionBotPointCaptured : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened is { point: { } point, group: { } group }
            ? point.type != PointInfo.Type.Domination && point.owner == gorvak.player && group.owner == gorvak.player
                && point.baseModule.values.oldOwner == gorvak.bot.index
            : null;
}
