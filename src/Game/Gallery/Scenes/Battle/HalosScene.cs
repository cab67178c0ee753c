/*
 * Sends 36 units from one building to another and marks them by their ids. Open starts the battle
 * and gives the order before it hands the battle to the node. Update then passes every unit in the
 * battle's groups to Mark.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>An army with all that skills can leave on units, kind after kind. Those at its end hide.</summary>
internal sealed class HalosScene(VL2.Gameplay.Battle battle) : Node
{
    private const int UnitsOfKind = 3, Army = 36;

    private readonly SkillEffectInfo.EffectType[] kinds = Enum.GetValues<SkillEffectInfo.EffectType>();

    [GalleryScene("battle/halos")]
    public static Node Open(Pictures pictures)
    {
        var battle = MatchScenes.Show(pictures, MatchScenes.Prepare()).battle;
        battle.Start();
        var points = battle.gameplay.points;
        points[0].garrison.Add(Army);
        points[0].garrison.Go(points[1], Army);
        return new HalosScene(battle);
    }

    protected override void Update(float elapsed)
    {
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) Mark(unit, unit.values.uniqueId / UnitsOfKind);
    }

    /// <summary>
    /// Ids 0 to 2 give kind 0, and ids 3 to 5 give kind 1. A kind past the last enum value hides
    /// the unit.
    /// </summary>
    private void Mark(Unit unit, int kind)
    {
        if (kind < kinds.Length) unit.values.halos.Add(kinds[kind]);
        else unit.values.invisibleTimer = 1;
    }
}
