/*
 * Shows one marching army whose units differ only in the mark that a callback puts on them. The
 * private Open starts a match, fills the first point with exactly as many units as the marks need
 * and sends them to the second point. Update then applies the callback to every unit again on each
 * frame, and the unit's uniqueId decides what it gets.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Shows how units look under the effects of skills, or in a snowstorm.</summary>
internal sealed class UnitHalosScene(VL2.Gameplay.Battle battle, Action<Unit> mark) : Node
{
    private const int UnitsOfKind = 3;

    private static readonly SkillEffectInfo.EffectType[] kinds = Enum.GetValues<SkillEffectInfo.EffectType>();
    /// <summary>
    /// This must stay below kinds, because static fields are initialised in textual order. The
    /// extra group of three is for invisibility.
    /// </summary>
    private static readonly int army = UnitsOfKind * (kinds.Length + 1);

    [GalleryScene("battle/halos")]
    public static Node Open(Pictures pictures) => Open(pictures, unit => Mark(unit, unit.values.uniqueId / UnitsOfKind));

    /// <summary>An army that a snowstorm has hurt, each unit more than the one before it.</summary>
    [GalleryScene("battle/freezing")]
    public static Node OpenFreezing(Pictures pictures)
        => Open(pictures, unit => unit.values.blizzardHealth = 1 - (float)unit.values.uniqueId / army);

    private static UnitHalosScene Open(Pictures pictures, Action<Unit> mark)
    {
        var battle = MatchScenes.Show(pictures, MatchScenes.Prepare()).battle;
        battle.Start();
        var points = battle.gameplay.points;
        points[0].garrison.Add(army);
        points[0].garrison.Go(points[1], army);
        return new(battle, mark);
    }

    protected override void Update(float elapsed)
    {
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) mark(unit);
    }

    private static void Mark(Unit unit, int kind)
    {
        // Ids 0 to 2 give kind 0, ids 3 to 5 kind 1. Numbers past the last effect make the unit
        // invisible instead.
        if (kind < kinds.Length) unit.values.halos.Add(kinds[kind]);
        else unit.values.invisibleTimer = 1;
    }
}
