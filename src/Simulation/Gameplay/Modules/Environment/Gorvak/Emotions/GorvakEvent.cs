using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Something that the giant can have feelings about: one of these.</summary>
/// <param name="group">A group that has just ended its attack on the point.</param>
/// <param name="caster">The side for which the match itself has cast a skill, as it does for the giant.</param>
/// <param name="isActionDone">Whether something has happened that he wanted to do.</param>
internal readonly record struct GorvakEvent(PointInfo? point = null, UnitGroup? group = null, Player? winner = null, Player? caster = null,
    bool isActionDone = false);
