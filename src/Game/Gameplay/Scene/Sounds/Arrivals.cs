using KX.Content;
using Stage.Scene;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Lets one hear that one's own soldiers have come to a building of their side. A single row of them slips in.</summary>
internal sealed class Arrivals(GameplayComponent root) : Node
{
    private static readonly SoundId welcome = "march/welcome";

    /// <summary>Those of whom nobody has arrived yet, and who that was a frame ago.</summary>
    private HashSet<int> marching = [], before = [];

    protected override void Update(float elapsed)
    {
        (marching, before) = (before, marching);
        marching.Clear();
        foreach (var group in root.battle.units.groups)
        {
            if (!root.IsOwn(group.owner)) continue;
            if (group.HasFlag(UnitGroup.GroupFlags.FirstInside)) marching.Add(group.values.uniqueId);
            else if (before.Contains(group.values.uniqueId) && root.battle.players.InAlliance(group.owner, group.toPoint.owner))
                AudioManager.Play(welcome, group.owner, group.toPoint.position);
        }
    }
}
