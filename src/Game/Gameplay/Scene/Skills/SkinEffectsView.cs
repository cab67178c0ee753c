using KX;
using VL2.Database;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>What heroes show of their clothes in a battle: something on their roofs, and something wherever they cast a skill.</summary>
internal sealed class SkinEffectsView(GameplayComponent root)
{
    /// <summary>Seconds for which a cast is young enough to begin what belongs to it.</summary>
    private const float CastTime = 0.5f;

    private readonly ShownEffects shown = new(root, root.layers.above);
    private readonly Func<Player, SkinEffects?> getEffects = MemorizeTool.Create<Player, SkinEffects?>(player => player.GetLook()?.effects);

    public void Update()
    {
        if (!UsersManager.instance.settings.colorblind.enabled) ShowRoofs(); // else the roofs say whose they are
        ShowCasts();
        shown.Paint();
    }

    private void ShowRoofs()
    {
        foreach (var point in root.points)
            if (point.visual.view.roof is { } roof && getEffects(point.visual.currentVisualOwner)?.roofEffect is { } thing)
                shown.Show(new(0, thing, point.info.index), point.info.position + roof, 0,
                    point.visual.currentVisualOwner.info.GetPalette()!.flagColor);
    }

    private void ShowCasts()
    {
        foreach (var used in root.battle.skills.history.all)
        {
            if (root.battle.clock.GetTimeSince(used.tick) > CastTime) break;
            var skill = root.battle.skills.GetItem(used.item);
            var owner = skill.owner;
            if (getEffects(owner)?.castEffect is { } sign && root.perception.IsNoticed(skill, used.position))
                shown.Show(new(0, sign, part: used.tick), used.position, 0, owner.info.GetPalette()!.flagColor);
        }
    }
}
