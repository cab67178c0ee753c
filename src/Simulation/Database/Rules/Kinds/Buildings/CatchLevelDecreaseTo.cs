using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>A building that the player takes falls back to a level, if it was higher.</summary>
public sealed class CatchLevelDecreaseTo : CustomRule
{
    public int level = 1;

    public override void OnCatch(Player newOwner, PointInfo point)
    {
        if (point.level > level) point.baseModule.SetLevel(level);
    }

    public override int GetCaughtLevel(int level) => int.Min(level, this.level);
}
