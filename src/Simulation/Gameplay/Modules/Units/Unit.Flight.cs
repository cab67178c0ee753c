using VL2.Database;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>Above the ground. Its position has it already.</summary>
    public float height => GetHeight(group.route, values.currentDistance, battle.parameters.units) + (holder?.GetHeight(values) ?? 0);

    /// <summary>Units that fly rise at the beginning of their way and sink at its end.</summary>
    internal static float GetHeight(Route route, float distance, BattleParametersInfo.Units parameters)
    {
        if (!route.isFlying) return 0;
        var fromEnd = MathF.Min(distance, route.spline.length - distance);
        if (fromEnd >= parameters.takeOffDistance) return parameters.flyHeight;
        var part = fromEnd / parameters.takeOffDistance;
        return (parameters.takeOffCurve?.Evaluate(part) ?? part) * parameters.flyHeight;
    }
}
